import { grupla } from '../common/grupla'
import { katla } from '../i18n/harfler'
import type { Kagit, Ogrenci } from '../model/tablolar'
import { type AdUyumu, adKelimeleri, adUyumu } from './adUyumu'
import { numaraOku } from './kagitNumarasi'

/** To whom a paper belongs. While there is no `ogrenci`, only the teacher can tell. */
export interface KagitSahibi {
  /** His paper, for certain. */
  readonly ogrenci?: Ogrenci
  /** Who it may be when that isn't certain. Nobody: it is none of these students'. */
  readonly adaylar: readonly Ogrenci[]
}

export type KagittakiKisi = Pick<Kagit, 'numara' | 'adSoyad' | 'sinif'>
export type SahipBulucu = (kagit: KagittakiKisi) => KagitSahibi

/** Forms have no hyphen: 9A is 9-A. */
const sinifi = ({ sinif }: Pick<Kagit, 'sinif'>) => katla(sinif).replace(/[^\p{L}\p{N}]/gu, '')

interface Aday {
  readonly ogrenci: Ogrenci
  readonly uyum: AdUyumu | undefined
}

/**
 * The one place that knows whose paper is whose, among the students of an exam's school. Number and name tell it
 * together. `okunurken`: the paper lies before the camera, and a name that fits nobody was read wrong. On a stored one
 * it may be that of a child who has left, and whose number somebody else has now.
 */
export function sahipBulucu(
  ogrenciler: readonly Ogrenci[],
  { okunurken = false } = {},
): SahipBulucu {
  const numaralilar = grupla(ogrenciler, ({ numara }) => numara)
  const adlar = new Map(ogrenciler.map(ogrenci => [ogrenci, adKelimeleri(ogrenci.adSoyad)]))
  const adlilar = grupla(ogrenciler, ogrenci => adlar.get(ogrenci)!.join(''))
  const uyumlular = (adaylar: readonly Ogrenci[], kelimeler: readonly string[]): readonly Aday[] =>
    adaylar
      .map(ogrenci => ({ ogrenci, uyum: adUyumu(kelimeler, adlar.get(ogrenci)!) }))
      .filter(({ uyum }) => uyum)
  const adaGore = new Map<string, readonly Ogrenci[]>()
  /** Who has left stands on papers of many exams: each name is compared with the whole school once. */
  function adindakileriBul(kelimeler: readonly string[]): readonly Ogrenci[] {
    const ad = kelimeler.join(' ')
    const bulunanlar =
      adaGore.get(ad) ?? uyumlular(ogrenciler, kelimeler).map(({ ogrenci }) => ogrenci)
    adaGore.set(ad, bulunanlar)
    return bulunanlar
  }

  const kesin = (ogrenci: Ogrenci): KagitSahibi => ({ ogrenci, adaylar: [ogrenci] })
  const supheli = (adaylar: readonly Ogrenci[]): KagitSahibi => ({ adaylar })

  /** Of several with one name the class tells which; records that are alike in all are one child's. */
  function adaslardan(adaslar: readonly Ogrenci[], kagit: KagittakiKisi): KagitSahibi {
    const sinifindakiler = adaslar.filter(ogrenci => sinifi(ogrenci) === sinifi(kagit))
    const [ilk] = adaslar.length === 1 ? adaslar : sinifindakiler
    const biri = sinifindakiler.every(({ numara }) => numara === ilk?.numara)
    return ilk && biri ? kesin(ilk) : supheli(adaslar)
  }

  /** Nobody has its number, or it has none. */
  function adindan(kagit: KagittakiKisi, kelimeler: readonly string[], numarasiz: boolean) {
    const adaslar = kelimeler.length > 0 ? (adlilar.get(kelimeler.join('')) ?? []) : []
    if (adaslar.length === 0) return supheli([])
    // A first name may be that of all who have it.
    if (kelimeler.length === 1 && adindakileriBul(kelimeler).length > adaslar.length)
      return supheli([])
    const sahip = adaslardan(adaslar, kagit)
    // Another number may be that of a namesake.
    const siniftaMi = sahip.ogrenci && sinifi(sahip.ogrenci) === sinifi(kagit)
    return numarasiz || siniftaMi ? sahip : supheli(adaslar)
  }

  return kagit => {
    const kelimeler = adKelimeleri(kagit.adSoyad)
    const numara = numaraOku(kagit.numara)
    const numaradakiler = (numara !== undefined && numaralilar.get(numara)) || []
    if (numaradakiler.length === 0)
      return okunurken ? supheli([]) : adindan(kagit, kelimeler, numara === undefined)

    const [tek, ...digerleri] = numaradakiler
    if (kelimeler.length === 0) return digerleri.length === 0 ? kesin(tek!) : supheli(numaradakiler)

    const uyanlar = uyumlular(numaradakiler, kelimeler)
    const adaslar = uyanlar.flatMap(({ ogrenci, uyum }) => (uyum === 'ayni' ? ogrenci : []))
    if (adaslar.length > 0) return adaslardan(adaslar, kagit)

    const baskalari = adlilar.get(kelimeler.join('')) ?? []
    const [uyan, ...baskaUyanlar] = uyanlar
    if (uyan && baskaUyanlar.length === 0 && (uyan.uyum === 'eksik' || baskalari.length === 0))
      return kesin(uyan.ogrenci)
    if (uyan) return supheli([...new Set([...numaradakiler, ...baskalari])])

    // The name is none of theirs.
    const adindakiler = adindakileriBul(kelimeler)
    const adaBakilmaz = okunurken || kelimeler.length === 1
    return adindakiler.length === 0 && digerleri.length === 0 && adaBakilmaz
      ? kesin(tek!)
      : supheli([...numaradakiler, ...adindakiler])
  }
}
