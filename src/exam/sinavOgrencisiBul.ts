import type { Kagit, Ogrenci } from '../model/tablolar'
import { numaraOku } from './kagitNumarasi'

/** The students to whom a marked number belongs. */
export function sinavOgrencileriniBul(
  ogrenciler: readonly Ogrenci[],
  numaraMetni: string,
): Ogrenci[] {
  const numara = numaraOku(numaraMetni)
  return numara === undefined ? [] : ogrenciler.filter(ogrenci => ogrenci.numara === numara)
}

/** Whose paper it is: of several students with its number the one whose name it bears, or else the first. */
export function sinavOgrencisiBul(
  ogrenciler: readonly Ogrenci[],
  { numara, adSoyad }: Pick<Kagit, 'numara' | 'adSoyad'>,
): Ogrenci | undefined {
  const bulunanlar = sinavOgrencileriniBul(ogrenciler, numara)
  return bulunanlar.find(ogrenci => ogrenci.adSoyad === adSoyad) ?? bulunanlar[0]
}
