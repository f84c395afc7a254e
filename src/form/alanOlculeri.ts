import type { Ogrenci, OptikForm, OptikFormAlanKayit } from '../model/tablolar'

// How large pages and areas are, in cells. Everything on a form stands on this grid.

/** [short side, long side] by `kagitType`. */
const KAGITLAR: Record<number, readonly [number, number]> = {
  1: [12, 18],
  2: [17, 26],
  3: [26, 38],
}
const A4 = [38, 55] as const
/** No page has more cells in a row. */
export const EN_UZUN_KENAR = A4[1]

export const YATAY = 1
export const DIKEY = 2
/** `formAlanType` */
export const alanTurleri = { adSoyad: 1, numara: 2, sinif: 3, kitapcik: 4, cevaplar: 5 } as const
/** `tur` of an information area that holds the student's photo; the others hold a text. */
export const FOTOGRAF = 2

/** What tells how large a sheet is, and how it lies. */
export type FormSayfasi = Pick<OptikForm, 'kagitType' | 'yonType'>

const kenarlar = ({ kagitType }: FormSayfasi) => KAGITLAR[kagitType] ?? A4

/** The cells across the form. */
export const sayfaGenisligi = (form: FormSayfasi): number => {
  const [kisa, uzun] = kenarlar(form)
  return form.yonType === DIKEY ? kisa : uzun
}

/** The lines that areas can take; the header has two more. */
export const kullanilabilirYukseklik = (form: FormSayfasi): number => {
  const [kisa, uzun] = kenarlar(form)
  return (form.yonType === DIKEY ? uzun : kisa) - 2
}

/** The symbols that one value can be marked with. */
export const semboller = ({ desen }: OptikFormAlanKayit): string[] => [...desen]

/** Only answers have more than one block; 0 blocks, as old records have, are one. */
export const blokSayisi = ({ formAlanType, blokSayisi }: OptikFormAlanKayit): number =>
  formAlanType === alanTurleri.cevaplar ? blokSayisi || 1 : 1

export const formSoruSayisi = ({ alanlar = [] }: OptikForm): number =>
  alanlar
    .filter(({ formAlanType }) => formAlanType === alanTurleri.cevaplar)
    .reduce((toplam, alan) => toplam + blokSayisi(alan) * alan.bloktakiVeriSayisi, 0)

/** The line of the label above a block. */
export const etiketSatiri = ({ etiketiGizle }: OptikFormAlanKayit): number =>
  etiketiGizle === 1 ? 0 : 1

/** The line or column for question numbers, or for what the student writes. */
export const numaraSatiri = ({ formAlanType }: OptikFormAlanKayit): number =>
  formAlanType === alanTurleri.kitapcik ? 0 : 1

/** Empty cells between two blocks. */
export const blokArasi = ({ bloklarArasinaBoslukBirak }: OptikFormAlanKayit): number =>
  bloklarArasinaBoslukBirak === 1 ? 1 : 0

export const blokSutunSayisi = (alan: OptikFormAlanKayit): number =>
  alan.yonType === DIKEY ? numaraSatiri(alan) + semboller(alan).length : alan.bloktakiVeriSayisi

export const blokSatirSayisi = (alan: OptikFormAlanKayit): number =>
  etiketSatiri(alan) +
  (alan.yonType === DIKEY ? alan.bloktakiVeriSayisi : numaraSatiri(alan) + semboller(alan).length)

const bloklarBoyunca = (alan: OptikFormAlanKayit, blok: number) =>
  blokSayisi(alan) * (blok + blokArasi(alan)) - blokArasi(alan)

/** Blocks stand side by side where values run downward, else one above the other. */
export const alanGenisligi = (alan: OptikFormAlanKayit): number =>
  alan.yonType === DIKEY ? bloklarBoyunca(alan, blokSutunSayisi(alan)) : blokSutunSayisi(alan)

export const alanYuksekligi = (alan: OptikFormAlanKayit): number =>
  alan.yonType === DIKEY ? blokSatirSayisi(alan) : bloklarBoyunca(alan, blokSatirSayisi(alan))

/** A student's number as it is marked. 0 is none: marked, all these students would be one. */
export const numaraMetni = ({ numara }: Pick<Ogrenci, 'numara'>): string =>
  numara ? `${numara}` : ''

/** Whether the form has room for all digits. Cut short, the number would be another student's. */
export const numaraSigarMi = (
  { alanlar = [] }: OptikForm,
  ogrenci: Pick<Ogrenci, 'numara'>,
): boolean =>
  alanlar.every(
    ({ formAlanType, bloktakiVeriSayisi }) =>
      formAlanType !== alanTurleri.numara || numaraMetni(ogrenci).length <= bloktakiVeriSayisi,
  )
