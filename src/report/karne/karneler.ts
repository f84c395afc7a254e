/*
 * Gathers what each student's sheet shows and sorts it by class. The students' results are
 * computed first and ranked across the whole exam, once overall and once per lesson. Only then are
 * the cards built, since each needs its place among all the others. Grouping by class comes last
 * and changes no place, so a class may well begin with 4/25.
 */
import { grupla } from '../../common/grupla'
import { yazi } from '../../i18n/metinler'
import { yonluSirala } from '../../i18n/siralama'
import {
  asilSiralama,
  dersSiralamasi,
  type OgrenciGenelSonucu,
  ogrenciSonuclari,
  siralamaDegeri,
} from '../kinds/dersSonuclari'
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import { kagitlardakiDersler, type SinavDersi, type SinavRaporVerisi } from '../raporVerisi'
import { adaGore, numarayaGore, sayiyaGore, siniflariKarsilastir } from '../tables/siralama'
import type { Sonuc } from '../tables/toplamlar'
import { cevapGruplari } from './cevapGruplari'
import { type KarneSorusu, soruOkuyucu } from './karneSorulari'
import { type KazanimSayimi, kazanimlariSay } from './kazanimSayimi'

export interface DersSatiri {
  readonly dersId: number
  readonly ad: string
  readonly sonuc: Sonuc
  /** "3/25" */
  readonly sira: string
  readonly sorular: readonly KarneSorusu[]
  readonly kazanimlar: readonly KazanimSayimi[]
}
/**
 * This need not be one lesson: a long lesson is spread over several groups, and a TYT joins
 * lessons into one.
 */
export interface CevapGrubu {
  readonly ad: string
  readonly sorular: readonly KarneSorusu[]
}
/** All that one student takes home. */
export interface OgrenciKarnesi extends OgrenciGenelSonucu {
  /**
   * Written like the place in a lesson, or as a dash when there is no result to rank.
   */
  readonly sira: string
  /** Tells by what that place goes, where the teacher has chosen it. */
  readonly siraBasligi: string
  readonly satirlar: readonly DersSatiri[]
  readonly cevaplar: readonly CevapGrubu[]
}
export interface KarneSinifi {
  readonly sinifAdi: string
  readonly karneler: readonly OgrenciKarnesi[]
}

/** The place of each, the highest value first. Equal ones follow one another; who has no result has none. */
const siralariBul = <K>(kayitlar: readonly K[], deger: (kayit: K) => number): Map<K, number> =>
  new Map(
    yonluSirala(
      kayitlar.filter(kayit => !Number.isNaN(deger(kayit))),
      sayiyaGore(deger),
      false,
    ).map((kayit, yer) => [kayit, yer + 1]),
  )
/**
 * The total counts those who were ranked, not all students: with 25 students, one of them without
 * a result, the third has 3/24.
 */
const siraMetni = <K>(siralar: ReadonlyMap<K, number>, kayit: K) =>
  siralar.has(kayit) ? `${siralar.get(kayit)}/${siralar.size}` : '-'

function siraBasligi(siralama: string, asil: string, dersler: readonly SinavDersi[]): string {
  if (siralama === asil) return yazi('siralama')
  // Splits at the first colon and keeps the rest whole: 'ders:101' gives 'ders' and '101'. A plain
  // '6' has no second part, hence the empty default.
  const [tur, neyin = ''] = siralama.split(/:(.*)/)
  // An order that is not listed, or a lesson that is not found, gives undefined and thus the plain
  // heading. With 'ders:101' the name of that lesson is added in brackets.
  const olcu = {
    [gore.puan]: yazi('puan'),
    [gore.net]: yazi('net'),
    puan: neyin,
    ders: dersler.find(({ id }) => id === Number(neyin))?.ad,
  }[tur!]
  return olcu ? `${yazi('siralama')} (${olcu})` : yazi('siralama')
}

/** The cards of all students by class, with their places in the whole exam. */
export function karneleriOlustur(
  veri: SinavRaporVerisi,
  { siralama }: RaporSecenekleri,
): KarneSinifi[] {
  const dersler = kagitlardakiDersler(veri)
  const ogrenciler = ogrenciSonuclari(veri, dersler)
  // The maps are keyed by the student objects themselves, so a place can be looked up only with
  // these objects, not with the cards made from them. The order passed in must have a value to
  // rank by.
  const siralar = (siralama: string) => siralariBul(ogrenciler, siralamaDegeri(siralama)!)
  const asil = asilSiralama(veri)
  // An order by student number has no such value. The places then go by the exam's usual order,
  // and the chosen one merely arranges the cards within a class.
  const genelSiralar = siralar(siralamaDegeri(siralama) ? siralama : asil)
  const dersSiralari = new Map(dersler.map(({ id }) => [id, siralar(dersSiralamasi(id))]))
  const baslik = siraBasligi(siralama, asil, dersler)
  const sorulariOku = soruOkuyucu(veri)
  const karneler = ogrenciler.map((ogrenci): OgrenciKarnesi => {
    const { kagit } = ogrenci
    const satirlar = dersler.flatMap(({ id, ad }): DersSatiri[] => {
      const sonuc = ogrenci.dersler.get(id)
      // A lesson without a result for this student gets no row, so cards may differ in their
      // number of rows.
      if (!sonuc) return []
      const dersSorulari = sorulariOku(kagit, id)
      return [
        {
          dersId: id,
          ad: ad || yazi('ders'),
          sonuc,
          sira: siraMetni(dersSiralari.get(id)!, ogrenci),
          sorular: dersSorulari,
          kazanimlar: kazanimlariSay(dersSorulari),
        },
      ]
    })
    return {
      ...ogrenci,
      sira: siraMetni(genelSiralar, ogrenci),
      siraBasligi: baslik,
      satirlar,
      cevaplar: cevapGruplari(satirlar, veri.formSeti.optikForm.denemeType),
    }
  })
  // Otherwise the place is read back from its text: "3/25" gives 3. A dash gives NaN, which
  // becomes Infinity and puts those without a place last. Places begin at 1, so no real one is
  // lost to the ||.
  const karsilastir =
    siralama === gore.ad
      ? adaGore
      : siralama === gore.numara
        ? numarayaGore
        : sayiyaGore((karne: OgrenciKarnesi) => Number.parseInt(karne.sira, 10) || Infinity)
  return [...grupla(karneler, ({ sinif }) => sinif)]
    .toSorted(([a], [b]) => siniflariKarsilastir(a, b))
    .map(([sinifAdi, sinif]) => ({ sinifAdi, karneler: sinif.toSorted(karsilastir) }))
}
