import { grupla } from '../../common/grupla'
import { dogalKarsilastir } from '../../i18n/siralama'
import { artanMi, gore, grupluMu, type RaporSecenekleri } from '../raporSecenekleri'
import type { KumeKagidi, SinavKumesi } from '../sinavKumesi'
import { adaGore, type Kisi, sayiyaGore, siniflariKarsilastir, sirala } from '../tables/siralama'
import { ortalamaTopla, type Sonuc, sonucTopla } from '../tables/toplamlar'

/** What a student has reached in one exam, in all lessons and in each. */
export interface GelisimSinavKaydi extends Pick<KumeKagidi, 'dersler' | 'sonuc'> {
  readonly sinavNo: number
}
export interface GelisimOgrencisi extends Kisi {
  readonly anahtar: string
  /** His place by the average net: "3/25". None without a result. */
  readonly sira: string
  /** The exams that he sat, by date. */
  readonly sinavlar: readonly GelisimSinavKaydi[]
  readonly sonuc: Sonuc
}
export interface GelisimSinifGrubu {
  /** None when the students aren't grouped by class. */
  readonly sinifAdi?: string
  readonly ogrenciler: readonly GelisimOgrencisi[]
  readonly sonuc: Sonuc
  /** How many exams there are, sat or not. */
  readonly sinavSayisi: number
}
export interface Gelisim {
  readonly siniflar: readonly GelisimSinifGrubu[]
  readonly dersAdlari: ReadonlyMap<number, string>
}

/** What he has reached there in one lesson. */
export function gelisimDersSonucuBul(
  { dersler }: GelisimSinavKaydi,
  dersId: number,
): Sonuc | undefined {
  const sayilar = dersler.get(dersId)
  return sayilar && sonucTopla([sayilar], 0)
}

const nete = sayiyaGore(({ sonuc }: { readonly sonuc: Sonuc }) => sonuc.ortalama.net)
const OGRENCI_SIRALARI: Readonly<
  Record<string, (a: GelisimOgrencisi, b: GelisimOgrencisi) => number>
> = { 1: adaGore, 2: (a, b) => dogalKarsilastir(a.numara, b.numara), 3: nete }

/** How students and classes do from exam to exam. */
export function gelisimSonuclari(
  { sinavlar, dersAdlari }: SinavKumesi,
  secenekler: RaporSecenekleri,
): Gelisim {
  const artan = artanMi(secenekler)
  const kagitlar = sinavlar.flatMap(sinav => sinav.kagitlar.map(kagit => ({ sinav, kagit })))
  const siniflar = [
    ...grupla(kagitlar, ({ kagit }) => (grupluMu(secenekler) ? kagit.sinif : undefined)),
  ].map(([sinifAdi, sinif]): GelisimSinifGrubu => {
    const ogrenciler = [...grupla(sinif, ({ kagit }) => kagit.sahip)].map(([anahtar, girenler]) => {
      const { adSoyad, numara, sinif } = girenler[0]!.kagit
      // Of two papers in one exam the later one counts.
      const sonKagitlar = new Map(girenler.map(({ sinav, kagit }) => [sinav, kagit]))
      const kayitlar = [...sonKagitlar].map(([{ no }, { dersler, sonuc }]) => ({
        sinavNo: no,
        dersler,
        sonuc,
      }))
      return {
        anahtar: `${sinifAdi} ${anahtar}`,
        adSoyad,
        numara,
        sinif,
        sinavlar: kayitlar,
        sonuc: ortalamaTopla(kayitlar.map(({ sonuc }) => sonuc)),
      }
    })
    const siralanan = ogrenciler.filter(({ sonuc }) => sonuc.adet > 0).length
    const sirali = ogrenciler
      .toSorted((a, b) => nete(b, a))
      .map((ogrenci, sira) => ({
        ...ogrenci,
        sira: sira < siralanan ? `${sira + 1}/${siralanan}` : '-',
      }))
    return {
      sinifAdi,
      ogrenciler: sirala(sirali, OGRENCI_SIRALARI[secenekler.siralama], artan),
      sonuc: ortalamaTopla(ogrenciler.map(({ sonuc }) => sonuc)),
      sinavSayisi: sinavlar.length,
    }
  })
  const sinifSirasi =
    secenekler.siralama === gore.puan
      ? nete
      : (a: GelisimSinifGrubu, b: GelisimSinifGrubu) => siniflariKarsilastir(a.sinifAdi, b.sinifAdi)
  return { siniflar: sirala(siniflar, sinifSirasi, artan), dersAdlari }
}

/** The lessons in which a student has a result, in the order in which he first had one. */
export const gelisimDersleriListele = ({ sinavlar }: GelisimOgrencisi): number[] => [
  ...new Set(sinavlar.flatMap(({ dersler }) => [...dersler.keys()])),
]

/** Of those who sat this exam; none when nobody did, and no number when nobody has a result. */
export function sinifSinavOrtalamasi(
  { ogrenciler }: GelisimSinifGrubu,
  sinavNo: number,
  deger: (sonuc: Sonuc) => number,
): number | undefined {
  const girenler = ogrenciler.flatMap(({ sinavlar }) =>
    sinavlar.filter(sinav => sinav.sinavNo === sinavNo),
  )
  const sonuclar = girenler.flatMap(({ sonuc }) => (sonuc.adet > 0 ? deger(sonuc) : []))
  return girenler.length === 0
    ? undefined
    : sonuclar.reduce((toplam, sonuc) => toplam + sonuc, 0) / sonuclar.length
}

export type Egilim = 'artti' | 'azaldi'

/** Whether the last of these values is more or less than the one before it. Those that are missing are passed over. */
export function gelisimEgilimi(degerler: readonly (number | undefined)[]): Egilim | undefined {
  const [son, ...oncekiler] = degerler
    .map(deger => (Number.isNaN(deger) ? undefined : deger))
    .toReversed()
  const onceki = oncekiler.find(deger => deger !== undefined)
  // Sums of decimals differ in their last digits.
  if (son === undefined || onceki === undefined || Math.abs(son - onceki) < 1e-6) return undefined
  return son > onceki ? 'artti' : 'azaldi'
}
