import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { Ogrenci } from '../../model/tablolar'
import type { SutunTuru } from '../mesajAlanlari'
import { kelimeleriBirlestir, type MesajKelimeleri } from '../mesajMetni'

/** All that can be said of a student without an exam. */
const ALANLAR: Partial<Record<SutunTuru, (ogrenci: Ogrenci) => string>> = {
  adSoyad: ({ adSoyad }) => adSoyad,
  sinif: ({ sinif }) => sinif,
  numara: ({ numara }) => yerelRakamliMetin(numara),
}

/** Fields that tell of an exam stay empty. */
export function ogrenciMesajiOlustur(kelimeler: MesajKelimeleri, ogrenci: Ogrenci): string {
  const metinler = kelimeler.map(({ kelime, tur }) =>
    tur ? (ALANLAR[tur]?.(ogrenci) ?? '') : kelime,
  )
  return ` ${kelimeleriBirlestir(metinler)}`
}
