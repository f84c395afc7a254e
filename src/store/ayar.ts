import { AyarDepo, type AyarSahibi, UYGULAMA } from './ayarDepo'

/** A setting by name: its number and default stand in one place. Without an owner it is the whole app's. */
export interface Ayar<D> {
  readonly no: number
  readonly varsayilan: D
  oku(sahip?: AyarSahibi): D
  yaz(deger: D, sahip?: AyarSahibi): void
}

export const ayar = (no: number, varsayilan: number): Ayar<number> => ({
  no,
  varsayilan,
  oku: (sahip = UYGULAMA) => AyarDepo.intAyarOku(no, sahip, varsayilan),
  yaz: (deger, sahip = UYGULAMA) => AyarDepo.ayarYaz(no, deger, sahip),
})

export const boolAyar = (no: number, varsayilan: boolean): Ayar<boolean> => ({
  no,
  varsayilan,
  oku: (sahip = UYGULAMA) => AyarDepo.boolAyarOku(no, sahip, varsayilan),
  yaz: (deger, sahip = UYGULAMA) => AyarDepo.boolAyarYaz(no, deger, sahip),
})

export const metinAyar = (no: number, varsayilan: string): Ayar<string> => ({
  no,
  varsayilan,
  oku: (sahip = UYGULAMA) => AyarDepo.metinAyarOku(no, sahip, varsayilan),
  yaz: (deger, sahip = UYGULAMA) => AyarDepo.ayarYaz(no, deger, sahip),
})
