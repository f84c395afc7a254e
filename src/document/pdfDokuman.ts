import type { BelgeSayfasi } from './belge'
import { diz } from './dizgi/dizgi'
import type { Dugum } from './dizgi/dugumler'
import { sayfalaraDiz } from './dizgi/sayfalar'
import { A4, YAZICI_PAYI } from './kagit'
import type { Renk } from './renkler'

/** A document of A4 pages: what stands on every page, and a tree of what follows from one to the next. */
export interface PdfDokuman {
  readonly yatay: boolean
  /** 0: narrow, 1: normal, 2: wide */
  readonly kenarBoslugu: number
  /** 0: normal, 1: small, 2: large, 3: smallest, 4: largest */
  readonly yaziBoyutu: number
  readonly sagdanSola: boolean
  /** At the side where a line begins. */
  readonly ustMetinSol?: string
  readonly ustMetinSag?: string
  /** Stand at the foot of each page, side by side. */
  readonly dipnotlar?: readonly string[]
  readonly altBilgi?: {
    readonly tarih: string
    readonly sayfaKelimesi: string
    /** 0 to 9 in the chosen numerals. */
    readonly rakamlar: string
  }
  readonly icerik: readonly Dugum[]
}

const CM = 72 / 2.54
const kenarGenisligi = (tur: number) => [1.27 * CM, 2 * CM, 2.66 * CM][tur] ?? 2 * CM

/** Sizes of texts by the chosen level. Another level is one of a later version. */
export const boyutSec = <T>(boyutlar: readonly T[], yaziBoyutu: number, digeri: T): T =>
  boyutlar[yaziBoyutu] ?? digeri

const YAZI_RENGI: Renk = [48, 61, 92]
const USTUNDE = { tur: 'bosluk', yukseklik: CM } as const
const ALTINDA = { tur: 'bosluk', yukseklik: 0.2 * CM } as const

const ikiUcta = (bas: string, son: string | readonly string[], boyut: number): Dugum => ({
  tur: 'satir',
  aralik: boyut,
  ogeler: [
    { tur: 'yazi', metin: bas, boyut, renk: YAZI_RENGI },
    { tur: 'yazi', metin: son, boyut, renk: YAZI_RENGI, hiza: 'sag' },
  ],
})

function ustBilgi({ ustMetinSol, ustMetinSag, yaziBoyutu }: PdfDokuman): Dugum {
  if (ustMetinSol === undefined && ustMetinSag === undefined) return { tur: 'sutun', ogeler: [] }
  const boyut = boyutSec([12, 10, 14, 8, 16], yaziBoyutu, 12)
  const satir = ikiUcta(ustMetinSol ?? '', ustMetinSag ?? '', boyut)
  return { tur: 'sutun', ogeler: [USTUNDE, satir, ALTINDA] }
}

function altBilgi(
  { altBilgi, dipnotlar = [], yaziBoyutu, sagdanSola }: PdfDokuman,
  sayfaNo: number,
  sayfaSayisi: number,
): Dugum {
  const boyut = boyutSec([10, 8, 12, 7, 14], yaziBoyutu, 12)
  const notlar: Dugum[] =
    dipnotlar.length === 0
      ? []
      : [
          ALTINDA,
          {
            tur: 'akis',
            aralik: boyut / 2,
            ogeler: dipnotlar.map(
              metin => ({ tur: 'yazi', metin, boyut: boyut * 0.8, renk: YAZI_RENGI }) as const,
            ),
          },
        ]
  if (!altBilgi) return { tur: 'sutun', ogeler: notlar }
  const { tarih, sayfaKelimesi, rakamlar } = altBilgi
  const [no, sayi] = [sayfaNo, sayfaSayisi].map(sayi =>
    `${sayi}`.replace(/\d/g, rakam => [...rakamlar][Number(rakam)]!),
  ) as [string, string]
  const metin = sagdanSola
    ? [sayi, ' \\ ', no, ' ', sayfaKelimesi]
    : [sayfaKelimesi, ' ', no, ' / ', sayi]
  return { tur: 'sutun', ogeler: [...notlar, USTUNDE, ikiUcta(tarih, metin, boyut)] }
}

/** The room for the content of a document that has no header and footer. */
export function icAlan({ yatay, kenarBoslugu }: Pick<PdfDokuman, 'yatay' | 'kenarBoslugu'>) {
  const kenar = kenarGenisligi(kenarBoslugu)
  const [genislik, yukseklik] = yatay ? [A4.yukseklik, A4.genislik] : [A4.genislik, A4.yukseklik]
  return { kenar, genislik: genislik - 2 * kenar, yukseklik: yukseklik - 2 * kenar }
}

/** The pages of a document as drawings. Fonts for its texts are loaded already. */
export function dokumaniDiz(dokuman: PdfDokuman): BelgeSayfasi[] {
  const { kenar, genislik, yukseklik } = icAlan(dokuman)
  const sayfa = { genislik, yukseklik, sagdanSola: dokuman.sagdanSola }
  const ust = diz(ustBilgi(dokuman), genislik, sayfa)
  const altYukseklik = diz(altBilgi(dokuman, 1, 1), genislik, sayfa).yukseklik
  const yer = { ...sayfa, yukseklik: yukseklik - ust.yukseklik - altYukseklik }
  const sayfalar = sayfalaraDiz(dokuman.icerik, yer)
  return sayfalar.map(({ katmanlar, adlar }, sira) => {
    const alt = diz(altBilgi(dokuman, sira + 1, sayfalar.length), genislik, sayfa)
    ust.ciz({ x: 0, y: -ust.yukseklik }, katmanlar)
    alt.ciz({ x: 0, y: yer.yukseklik }, katmanlar)
    const [x, y] = [kenar - YAZICI_PAYI, kenar - YAZICI_PAYI + ust.yukseklik]
    return {
      genislik: genislik + 2 * x,
      yukseklik: yukseklik + 2 * x,
      parcalar: [{ x, y, ...yer, adimlar: katmanlar.adimlar, ad: adlar.join('\n') }],
    }
  })
}

/** All texts: they tell which fonts it takes. */
export function dokumanMetinleri({
  icerik,
  ustMetinSol,
  ustMetinSag,
  dipnotlar = [],
  altBilgi,
}: PdfDokuman) {
  const metinler: (string | undefined)[] = [
    ustMetinSol,
    ustMetinSag,
    ...dipnotlar,
    ...Object.values(altBilgi ?? {}),
  ]
  const ekle = (dugum: Dugum) => {
    if (dugum.tur === 'sutun' && dugum.ust) ekle(dugum.ust)
    if ('ogeler' in dugum) dugum.ogeler.forEach(ekle)
    else if (dugum.tur === 'kutu') ekle(dugum.oge)
    else if (dugum.tur === 'yazi') metinler.push(...[dugum.metin].flat())
    else if (dugum.tur === 'cizim')
      for (const adim of dugum.adimlar) adim.tur === 'yazi' && metinler.push(...[adim.metin].flat())
    else if (dugum.tur === 'tablo')
      for (const satir of [dugum.baslik, ...dugum.satirlar]) metinler.push(...satir)
  }
  icerik.forEach(ekle)
  return metinler.filter(metin => metin !== undefined)
}
