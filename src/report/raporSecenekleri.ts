import { raporAyarlari } from './raporAyarlari'

/** What the teacher has chosen for a kind of report, as plain values. */
export interface RaporSecenekleri {
  /** 0: upright */
  readonly dokumanYonu: number
  readonly kenarBosluk: number
  readonly fontBoyutu: number
  /** 0: dark colours */
  readonly sitil: number
  /** One of `grafikTurleri`. */
  readonly grafikTuru: number
  /** 1: a table for each class. */
  readonly gruplandirma: number
  /** 1: what is below 0 is shown as 0. */
  readonly negatifPuanlar: number
  /** One of `gore`, or what a kind offers besides. */
  readonly siralama: string
  /** 0: ascending */
  readonly siralamaYonu: number
  /** 0: counts, 1: percentages, 2: averages */
  readonly dataTuru: number
  /** 0: percentages have their sign. */
  readonly yuzdeSembolu: number
  readonly ondalikliSayiBasamakAdedi: number
  /** 0: simple, 1: with all details */
  readonly gorunum: number
  /** How many letters of a masked word stay; -1: nothing is masked. */
  readonly gizlemeTuru: number
  /** 1: names, 2: numbers; joined by commas */
  readonly gizlenecek: string

  // Those that only some kinds have. Each gives them numbers of its own.

  /** Letters of a lesson's name; -1: all. */
  readonly dersHarfSayisi: number
  /** 0: correct, wrong and blank answers are shown too. */
  readonly dogruYanlisBos: number
  /** What stands on a student's sheet; 0: it does. */
  readonly grafik: number
  readonly cevaplar: number
  readonly kazanim: number
  readonly kazanimAnaliz: number
  /** Only papers of this booklet, from 0; -1: all. */
  readonly kitapcikTuru: number
  /** 0: the right answers are marked. */
  readonly cevapAnahtari: number
  readonly basariSiniri: number
  /** 0: those who passed, 1: those who didn't, 2: all */
  readonly durum: number
  readonly ogrenciSayisi: number
  /** Percentage of wrong answers that two papers share. */
  readonly minYanlisCevapBenzerlik: number
  /** Those who took part too. */
  readonly tumOgrenciler: boolean
}

/** What holds until something else is chosen. */
export const VARSAYILAN_SECENEKLER: RaporSecenekleri = {
  ...(Object.fromEntries(
    Object.entries(raporAyarlari).map(([ad, { varsayilan }]) => [ad, varsayilan]),
  ) as Pick<RaporSecenekleri, keyof typeof raporAyarlari>),
  dersHarfSayisi: 3,
  dogruYanlisBos: 0,
  grafik: 0,
  cevaplar: 0,
  kazanim: 0,
  kazanimAnaliz: 0,
  kitapcikTuru: -1,
  cevapAnahtari: 0,
  basariSiniri: 50,
  durum: 0,
  ogrenciSayisi: 3,
  minYanlisCevapBenzerlik: 30,
  tumOgrenciler: false,
}

/** `siralama` */
export const gore = {
  ad: '1',
  numara: '2',
  puan: '3',
  ortalama: '4',
  tarih: '5',
  net: '6',
} as const
/** What is shown stores a 0. */
export const gosterilirMi = (secim: number): boolean => secim === 0

const YUZDE = 1
const ORTALAMA = 2

export const artanMi = ({ siralamaYonu }: RaporSecenekleri): boolean => siralamaYonu === 0
export const grupluMu = ({ gruplandirma }: RaporSecenekleri): boolean => gruplandirma === 1
export const yuzdeliMi = ({ dataTuru }: RaporSecenekleri): boolean => dataTuru === YUZDE
export const ortalamaMi = ({ dataTuru }: RaporSecenekleri): boolean => dataTuru === ORTALAMA
