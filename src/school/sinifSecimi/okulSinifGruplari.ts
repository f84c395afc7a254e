/*
 * Turns flat lists into a tree: schools by name, their classes in natural order, and the students
 * of each class by number. Schools without students drop out, so each group has at least one
 * class.
 */
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Ogrenci, Okul } from '../../model/tablolar'
import { siniflariBul } from '../sinifAdlari'

export interface SinifGrubu {
  readonly okul: string
  /**
   * For display only: an empty class name is replaced by a word here, so this may differ from the
   * students' own sinif.
   */
  readonly ad: string
  readonly ogrenciler: readonly Ogrenci[]
}
export interface OkulSinifGrubu {
  readonly ad: string
  readonly siniflar: readonly SinifGrubu[]
}

/** The classes of each school with their students. Students without a school come last. */
export function okulSinifGruplari(
  okullar: readonly Okul[],
  ogrenciler: readonly Ogrenci[],
): OkulSinifGrubu[] {
  const okulIdleri = new Set(okullar.map(({ id }) => id))
  // Also catches students whose school isn't among those given, so that nobody is lost.
  const okulsuzlar = ogrenciler.filter(({ okulId }) => !okulIdleri.has(okulId))
  return [
    ...okullar
      .toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))
      .map(({ id, ad }) => ({ ad, uyeler: ogrenciler.filter(({ okulId }) => okulId === id) })),
    { ad: yazi('diger'), uyeler: okulsuzlar },
  ]
    .filter(({ uyeler }) => uyeler.length > 0)
    .map(({ ad, uyeler }) => ({
      ad,
      siniflar: siniflariBul(uyeler).map(sinif => ({
        okul: ad,
        ad: sinif || yazi('sinif'),
        ogrenciler: uyeler
          .filter(ogrenci => ogrenci.sinif === sinif)
          .toSorted((a, b) => a.numara - b.numara),
      })),
    }))
}
