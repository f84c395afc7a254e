/*
 * Works out how scores are spread and lays the result out for the screen and for paper.
 * istatistikHesapla makes the figures, istatistikHucreleri turns them into rows of labels and
 * written values, and istatistikBelgeleri puts those rows on pages. The median and the quartiles
 * rely on the sorting done once in istatistikHesapla. An empty list of scores gives zeros and no
 * mode rather than NaN.
 */
import { kalintisiz, ondalikYuvarla } from '../../common/sayilar'
import type { Dugum } from '../../document/dizgi/dugumler'
import { boyutSec } from '../../document/pdfDokuman'
import { renkSetiSec } from '../../document/raporRenkleri'
import { SIYAH } from '../../document/renkler'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../../i18n/rakamlar'
import { siniflariKoru } from '../../i18n/yerel'
import type { RaporBelgesi } from '../kinds/raporTuru'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { raporSayiMetni } from '../tables/metinler'
import { standartSapmaHesapla } from '../tables/toplamlar'

/** How scores are spread. */
export interface PuanIstatistigi {
  readonly adet: number
  readonly enDusuk: number
  /**
   * Never below 0: scores of -3 and -1 give 0 here, while the lowest stays -3.
   */
  readonly enYuksek: number
  /**
   * The median of the scores strictly below the median, and 0 when there are none, as when all
   * scores are equal. The upper quartile mirrors it.
   */
  readonly altCeyrek: number
  readonly ustCeyrek: number
  /** The scores that occur most often: all of them when none occurs twice. */
  readonly modlar: readonly number[]
  readonly medyan: number
  readonly ortalama: number
  readonly standartSapma: number
}
/** One card: a lesson, or a class of it. */
export interface IstatistikKarti {
  readonly ad: string
  readonly istatistik: PuanIstatistigi
}

/** Of scores in their order. */
function medyanBul(puanlar: readonly number[]): number {
  // A whole number for an odd count, a half for an even one. Five scores give 2, so the third is
  // averaged with itself; four give 1.5, so the second and third are averaged.
  const orta = (puanlar.length - 1) / 2
  return puanlar.length === 0 ? 0 : (puanlar[Math.floor(orta)]! + puanlar[Math.ceil(orta)]!) / 2
}

/** In ascending order: that of the sheets would tell nobody anything. */
function modlariBul(puanlar: readonly number[]): number[] {
  const sayilar = new Map<number, number>()
  for (const puan of puanlar) sayilar.set(puan, (sayilar.get(puan) ?? 0) + 1)
  // Without scores this is -Infinity, which does no harm: there are no entries to compare with it.
  const enCok = Math.max(...sayilar.values())
  // A Map keeps the order of insertion, so sorted scores give sorted modes: 40, 50, 50, 70, 70
  // gives 50 and 70.
  return [...sayilar].flatMap(([puan, sayi]) => (sayi === enCok ? puan : []))
}

/**
 * Scores of 40, 10, 20, 20 are sorted to 10, 20, 20, 40. The median is 20, the quartiles are 10
 * and 40, since both 20s are left out of either half, the mean is 22.5 and the mode is 20. The
 * input array stays as it was, because map makes the copy that is sorted.
 */
export function istatistikHesapla(hamPuanlar: readonly number[]): PuanIstatistigi {
  // Equal scores may differ in their last digits, which depend on the order of the questions.
  const puanlar = hamPuanlar.map(kalintisiz).sort((a, b) => a - b)
  const medyan = medyanBul(puanlar)
  const toplam = puanlar.reduce((toplam, puan) => toplam + puan, 0)
  return {
    adet: puanlar.length,
    modlar: modlariBul(puanlar),
    medyan,
    ortalama: toplam / (puanlar.length || 1),
    enDusuk: puanlar[0] ?? 0,
    enYuksek: Math.max(0, puanlar.at(-1) ?? 0),
    altCeyrek: medyanBul(puanlar.filter(puan => puan < medyan)),
    ustCeyrek: medyanBul(puanlar.filter(puan => puan > medyan)),
    standartSapma: standartSapmaHesapla(puanlar),
  }
}

/**
 * A function that answers a list has its values written side by side in one cell.
 */
type Deger = (istatistik: PuanIstatistigi) => number | readonly number[]
/** What stands side by side. Differences are taken before what is below 0 is hidden. */
const SATIRLAR: readonly (readonly [baslik: DuzAnahtar, deger: Deger])[][] = [
  [
    ['enDusukPuan', i => i.enDusuk],
    ['enYuksekPuan', i => i.enYuksek],
  ],
  [
    ['altCeyrek', i => i.altCeyrek],
    ['ustCeyrek', i => i.ustCeyrek],
  ],
  [
    ['mod', i => i.modlar],
    ['ranj', i => i.enYuksek - i.enDusuk],
  ],
  [
    ['medyan', i => i.medyan],
    ['ceyreklerAcikligi', i => i.ustCeyrek - i.altCeyrek],
  ],
  [
    ['aritmetikOrtalama', i => i.ortalama],
    ['standartSapma', i => i.standartSapma],
  ],
]

export interface IstatistikHucresi {
  readonly etiket: string
  readonly deger: string
}

const BASAMAK = 2

/** The cells of a card, row by row. */
export function istatistikHucreleri(
  istatistik: PuanIstatistigi,
  secenekler: RaporSecenekleri,
  sayiYaz = (sayi: number): string => raporSayiMetni(sayi, secenekler, { enCokBasamak: BASAMAK }),
): IstatistikHucresi[][] {
  return [
    [{ etiket: yazi('itemSayisi', 'kagit'), deger: yerelRakamliMetin(istatistik.adet) }],
    ...SATIRLAR.map(satir =>
      satir.map(([baslik, bul]) => {
        // Single numbers go through `sayiYaz`, which a caller may replace; those of a list go
        // through raporSayiMetni. An empty list joins to an empty text, which becomes a dash.
        const deger = bul(istatistik)
        return {
          etiket: yazi(baslik),
          deger:
            typeof deger === 'number'
              ? sayiYaz(deger)
              : deger.map(mod => raporSayiMetni(mod, secenekler)).join(' , ') || '-',
        }
      }),
    ),
  ]
}

/** With as many decimals as it needs, and one at least. */
function kisaSayi(deger: number): string {
  // Rounding comes before the test for a whole number, so 69.999 becomes 70 and is written 70.0,
  // while 66.666 is written 66.67. The digits are made local last, when the text is complete.
  const sayi = ondalikYuvarla(deger, BASAMAK)
  return yerelRakamlaraCevir(Number.isInteger(sayi) ? sayi.toFixed(1) : `${sayi}`)
}

/** A page for each card. */
export const istatistikBelgeleri = (
  kartlar: readonly IstatistikKarti[],
  secenekler: RaporSecenekleri,
): RaporBelgesi[] => {
  const { kutuZemini: zemin, baslikYazisi: renk } = renkSetiSec(secenekler.sitil)
  const boyut = boyutSec([20, 16, 24, 14, 28], secenekler.fontBoyutu, 24)
  const kutu = ({ etiket, deger }: IstatistikHucresi): Dugum => ({
    tur: 'kutu',
    bosluk: 9,
    zemin,
    yaricap: 15,
    kenarlik: { renk: SIYAH, kalinlik: 1 },
    oge: {
      tur: 'sutun',
      ogeler: [
        { tur: 'yazi', metin: etiket, renk, kalin: true, hiza: 'orta' },
        { tur: 'yazi', metin: deger, boyut, renk, kalin: true, hiza: 'orta' },
      ],
    },
  })
  return kartlar.map(({ ad, istatistik }) => ({
    ad,
    // Each cell has a share of 1, so those in a row are equally wide. The first row has a single
    // cell, the others two.
    icerik: () => [
      { tur: 'yazi', metin: siniflariKoru(ad), boyut, kalin: true, hiza: 'orta', bagli: true },
      ...istatistikHucreleri(istatistik, secenekler, kisaSayi).flatMap((hucreler): Dugum[] => [
        { tur: 'bosluk', yukseklik: 14, bagli: true },
        {
          tur: 'satir',
          aralik: 20,
          paylar: hucreler.map(() => 1),
          ogeler: hucreler.map(kutu),
        },
      ]),
    ],
  }))
}
