import { guncelleme } from '../platform/guncelleme'
import { UygulamaYapilandirma } from './yapilandirma'

/** Compares two versions such as 1.10.0 number by number. */
export function dahaYeniMi(surum: string, eski: string): boolean {
  const eskiSayilar = eski.split('.').map(Number)
  const farklar = surum.split('.').map((sayi, i) => Number(sayi) - (eskiSayilar[i] ?? 0))
  return (farklar.find(fark => fark !== 0) ?? 0) > 0
}

/** The version that can be loaded in the place of this one, if there is one. */
export async function yeniSurumBul(): Promise<string | undefined> {
  const surum = await guncelleme.sunucudakiSurum().catch(() => undefined)
  return surum && dahaYeniMi(surum, UygulamaYapilandirma.surum) ? surum : undefined
}
