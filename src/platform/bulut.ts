/** Analytics and crash reports. This version keeps everything on the phone and sends nothing. */
export interface Bulut {
  olay(ad: string, ozellikler?: Readonly<Record<string, number | string | boolean>>): void
  hataBildir(metin: string, yigin: string | null): void
}
export const bulut: Bulut = {
  olay() {},
  hataBildir() {},
}
