import { grupla } from '../../common/grupla'
import type { PuanTuru, UlusalPuanlar } from '../../exam/grading/ulusalSinavlar'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { artanMi, gore, grupluMu, type RaporSecenekleri } from '../raporSecenekleri'
import {
  dersSonuclari,
  kagitlardakiDersler,
  type SinavDersi,
  type SinavRaporVerisi,
  tekPuan,
} from '../raporVerisi'
import {
  adaGore,
  type Kisi,
  numarayaGore,
  sayiyaGore,
  siniflariKarsilastir,
  sirala,
} from '../tables/siralama'
import {
  BOS_SONUC,
  dersleriTopla,
  type Sonuc,
  sonuclariTopla,
  sonucTopla,
} from '../tables/toplamlar'

/** What a student has reached in the whole exam. */
export interface OgrenciGenelSonucu extends Kisi, UlusalPuanlar {
  readonly kagit: SonucluKagit
  readonly sonuc: Sonuc
  /** By their ids. */
  readonly dersler: ReadonlyMap<number, Sonuc>
}
export interface OgrenciSonucGrubu {
  /** None when the students aren't grouped by class. */
  readonly sinifAdi?: string
  readonly ogrenciler: readonly OgrenciGenelSonucu[]
  readonly dersler: readonly (SinavDersi & { readonly sonuc: Sonuc })[]
  readonly sonuc: Sonuc
  /** The sums of all who have a score of this name. */
  readonly puanTurleri: readonly (PuanTuru & { readonly adet: number })[]
}

export const puanBul = (puanlar: readonly PuanTuru[], ad: string): PuanTuru | undefined =>
  puanlar.find(puan => puan.ad === ad)
/** Who has a result but no score of this name has reached nothing there. */
export const ulusalPuani = (
  { puanlar, yerlestirmePuanlari, sonuc }: OgrenciGenelSonucu,
  ad: string,
): number =>
  puanBul([...puanlar, ...yerlestirmePuanlari], ad)?.deger ?? (sonuc.adet > 0 ? 0 : Number.NaN)

/** What stands for a lesson or a score in the chosen order: it must outlive a change of language. */
export const dersSiralamasi = (dersId: number): string => `ders:${dersId}`
export const puanSiralamasi = (ad: string): string => `puan:${ad}`

/** What decides who is first while the teacher has chosen nothing else. */
export function asilSiralama({ ulusalPuanlar }: SinavRaporVerisi): string {
  const [ornek] = ulusalPuanlar.values()
  return tekPuan(ornek) ? gore.puan : gore.net
}

/** The number by which students are put in order; none when they aren't ordered by one. */
export function siralamaDegeri(
  siralama: string,
): ((ogrenci: OgrenciGenelSonucu) => number) | undefined {
  const [tur, neyin = ''] = siralama.split(/:(.*)/)
  switch (tur) {
    case gore.puan:
      // A national exam with one score has no other.
      return ({ puanlar, sonuc }) => (puanlar.length === 1 ? puanlar[0]!.deger : sonuc.toplam.puan)
    case gore.net:
      return ({ sonuc }) => sonuc.toplam.net
    case 'ders':
      return ({ dersler }) => dersler.get(Number(neyin))?.toplam.net ?? 0
    case 'puan':
      return ogrenci => ulusalPuani(ogrenci, neyin)
    default:
      return undefined
  }
}

function karsilastirici(siralama: string) {
  if (siralama === gore.ad) return adaGore
  if (siralama === gore.numara) return numarayaGore
  const deger = siralamaDegeri(siralama)
  return deger && sayiyaGore(deger)
}

function puanTurleriniTopla(ogrenciler: readonly OgrenciGenelSonucu[]) {
  const turler = grupla(
    ogrenciler.flatMap(({ puanlar }) => puanlar),
    ({ ad }) => ad,
  )
  return [...turler].map(([ad, puanlar]) => ({
    ad,
    adet: puanlar.length,
    deger: puanlar.reduce((toplam, puan) => toplam + puan.deger, 0),
    enFazla: puanlar.reduce((toplam, puan) => toplam + puan.enFazla, 0),
  }))
}

const PUANSIZ: UlusalPuanlar = { puanlar: [], yerlestirmePuanlari: [] }

export function ogrenciSonuclari(
  veri: SinavRaporVerisi,
  dersler: readonly SinavDersi[],
): OgrenciGenelSonucu[] {
  const tamPuanlar = new Map(dersler.map(({ id, tamPuan }) => [id, tamPuan]))
  return veri.kagitlar.map(kagit => {
    const sonuclar = [...dersSonuclari(kagit)]
    const tamPuan = sonuclar.reduce(
      (toplam, [id, sonuc]) => (sonuc ? toplam + tamPuanlar.get(id)! : toplam),
      0,
    )
    const sayilar = sonuclar.map(([, sonuc]) => sonuc)
    return {
      ...PUANSIZ,
      ...veri.ulusalPuanlar.get(kagit.id),
      kagit,
      adSoyad: kagit.adSoyad,
      numara: kagit.numara,
      sinif: kagit.sinif,
      sonuc: dersleriTopla(sayilar, tamPuan),
      dersler: new Map(
        sonuclar.map(([id, sonuc]) => [id, sonucTopla([sonuc], tamPuanlar.get(id)!)]),
      ),
    }
  })
}

/** The results of an exam by class and student, with each lesson. */
export function ogrenciSonucGruplari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): OgrenciSonucGrubu[] {
  const dersler = kagitlardakiDersler(veri)
  const ogrenciler = ogrenciSonuclari(veri, dersler)
  const siniflar = grupla(ogrenciler, ({ sinif }) => (grupluMu(secenekler) ? sinif : undefined))
  const artan = artanMi(secenekler)
  return [...siniflar]
    .toSorted(([a], [b]) => siniflariKarsilastir(a, b))
    .map(([sinifAdi, sinif]) => ({
      sinifAdi,
      ogrenciler: sirala(sinif, karsilastirici(secenekler.siralama), artan),
      dersler: dersler.map(ders => ({
        ...ders,
        sonuc: sonuclariTopla(sinif.map(({ dersler }) => dersler.get(ders.id) ?? BOS_SONUC)),
      })),
      sonuc: sonuclariTopla(sinif.map(({ sonuc }) => sonuc)),
      puanTurleri: puanTurleriniTopla(sinif),
    }))
}
