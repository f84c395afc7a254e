import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { Ogrenci } from '../../model/tablolar'
import type { SutunTuru } from '../mesajAlanlari'
import { type MesajMetni, mesajMetniOlustur, type SablonParcalari } from '../mesajMetni'

/** All that can be said of a student without an exam. */
const ALANLAR: Partial<Record<SutunTuru, (ogrenci: Ogrenci) => string>> = {
  adSoyad: ({ adSoyad }) => adSoyad,
  sinif: ({ sinif }) => sinif,
  numara: ({ numara }) => yerelRakamliMetin(numara || ''),
}

/** Fields that tell of an exam stay empty. */
export function ogrenciMesajiOlustur(sablon: SablonParcalari, ogrenci: Ogrenci): MesajMetni {
  const { mesaj, eksikler } = mesajMetniOlustur(sablon, tur => ALANLAR[tur]?.(ogrenci) ?? '')
  return { mesaj: ` ${mesaj}`, eksikler }
}
