import type { Anahtar, DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import { type Ders, dersTablosu } from '../../model/tablolar'

/** In the order of their ids, from 1. Those with a key are translated; the others belong to Turkish exams. */
const DERSLER: readonly (readonly [ad: string, anahtar?: DuzAnahtar])[] = [
  ['Matematik', 'matematikDers'],
  ['Türkçe'],
  ['Din Kültürü'],
  ['Yabancı Dil'],
  ['İnkılap Tarihi'],
  ['Fen Bilimleri'],
  ['Sosyal Bilimler'],
  ['Fizik', 'fizikDers'],
  ['Kimya', 'kimyaDers'],
  ['Biyoloji', 'biyolojiDers'],
  ['Tarih', 'tarihDers'],
  ['Coğrafya', 'cografyaDers'],
  ['Felsefe'],
  ['Edebiyat'],
  ['Tarih-2'],
  ['Coğrafya-2'],
  ['Ek Sosyal'],
  ['Sayısal Bölüm'],
  ['Sözel Bölüm'],
  ['Genel Yetenek'],
  ['Genel Kültür'],
  ['Eğitim Bilimleri'],
  ['ÖAB'],
  ['Tıp'],
]

/** The lessons that come with the app, switched on or not, named in its language. */
export const varsayilanDersListesi = (): Ders[] =>
  DERSLER.map(([ad, anahtar], sira) =>
    yeniKayit(dersTablosu, {
      id: sira + 1,
      ad: anahtar && !dilTurkceMi() ? yazi(anahtar) : ad,
      olusturulmaType: 1,
    }),
  )

/** The name that a ready-made lesson has in Turkish exams, whatever the app's language is. */
export const turkceDersAdi = (id: number): string | undefined => DERSLER[id - 1]?.[0]

/** By this name a lesson is known on other phones, and in national exams. */
export const sabitDersAdi = ({ id, ad }: Pick<Ders, 'id' | 'ad'>): string => turkceDersAdi(id) ?? ad

/** For the lessons of one exam: beside "Türkçe", which has no other name, Mathematics is called "Matematik". */
export const tekDildeAdlandir = <D extends Pick<Ders, 'id' | 'ad'>>(
  dersler: readonly D[],
): readonly D[] =>
  dersler.some(({ id }) => DERSLER[id - 1]?.length === 1)
    ? dersler.map(ders => ({ ...ders, ad: sabitDersAdi(ders) }))
    : dersler

export const dersAdiAnahtarlari: readonly DuzAnahtar[] = DERSLER.flatMap(
  ([, anahtar]) => anahtar ?? [],
)

/** What a lesson may be called in a file: that may have been written in another language. */
export const herDildeDersAdlari = (
  ders: Pick<Ders, 'id' | 'ad'>,
  metinler: ReadonlyMap<Anahtar, readonly string[]>,
): readonly string[] => {
  const anahtar = DERSLER[ders.id - 1]?.[1]
  return [ders.ad, sabitDersAdi(ders), ...((anahtar && metinler.get(anahtar)) ?? [])]
}
