import { grupla } from '../../common/grupla'
import { secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import { type SoruKaydi, soruListeleriniHazirla } from '../../exam/grading/degerlendirme'
import { yazi } from '../../i18n/metinler'
import { yanitKabulEdiyorMu } from '../../model/yanitType'
import {
  dersSiralamasi,
  type OgrenciGenelSonucu,
  ogrenciSonuclari,
  siralamaDegeri,
} from '../kinds/dersSonuclari'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { kagitlardakiDersler, type SinavRaporVerisi } from '../raporVerisi'
import { adaGore, numarayaGore, sayiyaGore, siniflariKarsilastir } from '../tables/siralama'
import type { Sonuc } from '../tables/toplamlar'
import { cevapGruplari } from './cevapGruplari'
import { type KazanimSayimi, kazanimlariSay, soruKazanimlari } from './kazanimSayimi'

/** A question, with the student's mark below its answer. */
export interface KarneSorusu {
  readonly soruNo: number
  /** The accepted letters; empty when none was entered. */
  readonly anahtar: string
  /** The marked letter; empty when there is none. */
  readonly isaret: string
  /** Nothing when the key has no answer. */
  readonly dogruMu?: boolean
  /** What it tests. */
  readonly kazanim?: string
}
export interface DersSatiri {
  readonly dersId: number
  readonly ad: string
  readonly sonuc: Sonuc
  /** "3/25" */
  readonly sira: string
  readonly sorular: readonly KarneSorusu[]
  readonly kazanimlar: readonly KazanimSayimi[]
}
export interface CevapGrubu {
  readonly ad: string
  readonly sorular: readonly KarneSorusu[]
}
/** All that one student takes home. */
export interface OgrenciKarnesi extends OgrenciGenelSonucu {
  readonly sira: string
  readonly satirlar: readonly DersSatiri[]
  readonly cevaplar: readonly CevapGrubu[]
}
export interface KarneSinifi {
  readonly sinifAdi: string
  readonly karneler: readonly OgrenciKarnesi[]
}

/** The place of each, the highest value first. Equal ones follow one another. */
const siralariBul = <K>(kayitlar: readonly K[], deger: (kayit: K) => number): Map<K, number> =>
  new Map(kayitlar.toSorted((a, b) => deger(b) - deger(a)).map((kayit, yer) => [kayit, yer + 1]))
const siraMetni = (sira: number, hepsi: readonly unknown[]) => `${sira}/${hepsi.length}`

/** The answer of the key in as few letters as there are. */
const anahtarMetni = (yanitType: number, harfler: readonly string[]) =>
  yanitType === 0
    ? ''
    : yanitType === 1 || yanitType === -1
      ? '*'
      : harfler.filter((_, secenek) => yanitKabulEdiyorMu(yanitType, secenek)).join('')

/** Finds each question of a paper with its answer. */
function soruBulucu(veri: SinavRaporVerisi) {
  const { anahtar, optikForm } = veri.formSeti
  const yeri = (dersId: number, kitapcikType: number, soruNo: number) =>
    `${dersId} ${kitapcikType} ${soruNo}`
  const cevaplar = new Map(
    anahtar.map(soru => [yeri(soru.dersId, soru.kitapcikType, soru.soruNo), soru]),
  )
  const kazanimi = soruKazanimlari(veri)
  const harfler = new Map<number, readonly string[]>()
  return (dersId: number, { soruNo, yanit }: SoruKaydi, kitapcikType: number): KarneSorusu => {
    if (!harfler.has(dersId)) harfler.set(dersId, secenekHarfleri(optikForm, dersId))
    const dersHarfleri = harfler.get(dersId)!
    const cevap = cevaplar.get(yeri(dersId, kitapcikType, soruNo))
    const yanitType = cevap?.yanitType ?? 0
    return {
      soruNo,
      anahtar: anahtarMetni(yanitType, dersHarfleri),
      isaret: yanit < 0 ? '' : (dersHarfleri[yanit] ?? '?'),
      dogruMu: yanitType === 0 || yanit < 0 ? undefined : yanitKabulEdiyorMu(yanitType, yanit),
      kazanim: kazanimi(dersId, cevap?.referansSoruNo || soruNo),
    }
  }
}

/** The cards of all students by class, with their places in the whole exam. */
export function karneleriOlustur(
  veri: SinavRaporVerisi,
  { siralama }: RaporSecenekleri,
): KarneSinifi[] {
  const dersler = kagitlardakiDersler(veri)
  const ogrenciler = ogrenciSonuclari(veri, dersler)
  const siralar = (siralama: string) => siralariBul(ogrenciler, siralamaDegeri(siralama)!)
  const genelSiralar = siralar(siralamaDegeri(siralama) ? siralama : '6')
  const dersSiralari = new Map(dersler.map(({ id }) => [id, siralar(dersSiralamasi(id))]))
  const soruBul = soruBulucu(veri)
  const { sinav, optikForm } = veri.formSeti
  const karneler = ogrenciler.map((ogrenci): OgrenciKarnesi => {
    const { kagit } = ogrenci
    const listeler = soruListeleriniHazirla(sinav, optikForm, kagit.sonuclar)
    const satirlar = dersler.flatMap(({ id, ad }): DersSatiri[] => {
      const sonuc = ogrenci.dersler.get(id)
      if (!sonuc) return []
      const dersSorulari = listeler
        .filter((_, i) => kagit.sonuclar[i]!.dersId === id)
        .flat()
        .map(soru => soruBul(id, soru, kagit.kitapcikType))
      return [
        {
          dersId: id,
          ad: ad || yazi('ders'),
          sonuc,
          sira: siraMetni(dersSiralari.get(id)!.get(ogrenci)!, ogrenciler),
          sorular: dersSorulari,
          kazanimlar: kazanimlariSay(dersSorulari),
        },
      ]
    })
    return {
      ...ogrenci,
      sira: siraMetni(genelSiralar.get(ogrenci)!, ogrenciler),
      satirlar,
      cevaplar: cevapGruplari(satirlar, optikForm.denemeType),
    }
  })
  const karsilastir =
    siralama === '1'
      ? adaGore
      : siralama === '2'
        ? numarayaGore
        : sayiyaGore((karne: OgrenciKarnesi) => Number.parseInt(karne.sira, 10))
  return [...grupla(karneler, ({ sinif }) => sinif)]
    .toSorted(([a], [b]) => siniflariKarsilastir(a, b))
    .map(([sinifAdi, sinif]) => ({ sinifAdi, karneler: sinif.toSorted(karsilastir) }))
}
