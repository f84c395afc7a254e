/*
 * Turns finished tables into the nodes from which pages are laid out. tabloSayfalari picks sizes
 * and look once from the font size and the colours, then builds for each table a column with its
 * names above, the data below them and the summary last. Names, headings, cells and summary all
 * get their sizes through olculeriSec, so they change together.
 */
import type { Dugum, TabloBicimi, TabloDugumu } from './dizgi/dugumler'
import { boyutSec } from './pdfDokuman'
import type { RaporRenkSeti } from './raporRenkleri'
import { type RaporTablosu, tabloBasligi } from './raporTablosu'
import { type Renk, SIYAH } from './renkler'

interface Olculer {
  readonly baslik: number
  readonly yazi: number
  readonly bosluk: readonly [yatay: number, dikey: number]
}
/**
 * Not sorted by size: the headings go 12, 10, 14, 8, 16, with cells one or two units smaller.
 */
const OLCULER: readonly Olculer[] = [
  { baslik: 12, yazi: 10, bosluk: [3, 3] },
  { baslik: 10, yazi: 8, bosluk: [3, 2] },
  { baslik: 14, yazi: 12, bosluk: [4, 4] },
  { baslik: 8, yazi: 7, bosluk: [2, 1] },
  { baslik: 16, yazi: 14, bosluk: [5, 5] },
]
const olculeriSec = (yaziBoyutu: number) =>
  boyutSec(OLCULER, yaziBoyutu, { baslik: 12, yazi: 12, bosluk: [3, 4] })

const TABLO_ADI: Renk = [11, 27, 64]

/** The look of a table with its headings on a coloured ground. */
export function veriTablosuBicimi(yaziBoyutu: number, renkler: RaporRenkSeti): TabloBicimi {
  const { baslik, yazi, bosluk } = olculeriSec(yaziBoyutu)
  return {
    baslik: { boyut: baslik, renk: renkler.baslikYazisi, zemin: renkler.baslikZemini },
    boyut: yazi,
    bosluk,
    zeminler: [renkler.tekSatir, renkler.ciftSatir],
    isaret: renkler.isaretli,
    cizgi: { renk: SIYAH, kalinlik: 1 },
    kafes: true,
  }
}

function veriTablosu(tablo: RaporTablosu, bicim: TabloBicimi): TabloDugumu {
  const [baslik = [], ...satirlar] = tablo.satirlar
  // The heading row alone decides how many columns there are; one without an alignment is centred.
  // Marked rows keep their numbers, since the headings are split off already: row 0 with [0, 2]
  // stays row 0 and gets [1, 3].
  return {
    tur: 'tablo',
    soldanSaga: !tablo.sagdanSolaCevrilir,
    sutunlar: baslik.map((_, sira) => ({
      hiza: tablo.hizalamalar[sira] ?? 'orta',
      tekrarlanir: tablo.tekrarlananlar?.includes(sira),
      oncekiyle: tablo.bitisikler?.includes(sira),
    })),
    baslik,
    satirlar,
    // Marks are counted from the second column on.
    isaretliler: new Map(
      [...tablo.isaretliHucreler].map(([satir, sutunlar]) => [satir, sutunlar.map(no => no + 1)]),
    ),
    bicim,
  }
}

/**
 * `renk` colours only the lines; the letters stay black and no cell has a ground. Just the first
 * column is repeated.
 */
function ozetTablosu(tablo: RaporTablosu, boyut: number, renk: Renk): TabloDugumu {
  const [baslik = [], ...satirlar] = tablo.ozetSatirlar
  return {
    tur: 'tablo',
    soldanSaga: !tablo.sagdanSolaCevrilir,
    sutunlar: baslik.map((_, sira) => ({
      hiza: tablo.ozetHizalamalar[sira] ?? 'orta',
      tekrarlanir: sira === 0,
    })),
    baslik,
    satirlar,
    bicim: {
      baslik: { boyut, renk: SIYAH },
      boyut,
      bosluk: [10, 5],
      cizgi: { renk, kalinlik: 0.5 },
      kafes: false,
    },
    yer: 'sag',
  }
}

/** What a table is about, above it. Each value by itself: within an Arabic name, "9-A" would be drawn as "A-9". */
export function tabloAdi(basliklar: readonly string[], yaziBoyutu: number): Dugum | undefined {
  // tabloSayfalari drops empty names first, so a table with nothing but those gets no line above
  // it.
  if (basliklar.length === 0) return undefined
  const boyut = olculeriSec(yaziBoyutu).baslik
  const ogeler = basliklar.map(metin => ({ tur: 'yazi', metin, boyut, renk: TABLO_ADI }) as const)
  return {
    tur: 'sutun',
    ogeler: [
      { tur: 'akis', aralik: boyut / 4, ogeler },
      { tur: 'bosluk', yukseklik: 6 },
    ],
  }
}

/** Each table begins on a page of its own, with its summary below. */
export function tabloSayfalari(
  tablolar: readonly RaporTablosu[],
  yaziBoyutu: number,
  renkler: RaporRenkSeti,
): Dugum[] {
  const { yazi } = olculeriSec(yaziBoyutu)
  const bicim = veriTablosuBicimi(yaziBoyutu, renkler)
  // Breaks stand only between tables: three tables give five nodes. One without rows still gets
  // its column and names, and the gap of 30 comes only with a summary.
  return tablolar.flatMap((tablo, sira): Dugum[] => {
    return [
      ...(sira > 0 ? [{ tur: 'sayfaSonu' } as const] : []),
      {
        tur: 'sutun',
        ad: tabloBasligi(tablo),
        sikisir: true,
        ust: tabloAdi([...tablo.basliklar.values()].filter(Boolean), yaziBoyutu),
        ogeler: [
          ...(tablo.satirlar.length > 0 ? [veriTablosu(tablo, bicim)] : []),
          ...(tablo.ozetSatirlar.length > 0
            ? [
                { tur: 'bosluk', yukseklik: 30 } as const,
                ozetTablosu(tablo, yazi, renkler.baslikZemini),
              ]
            : []),
        ],
      },
    ]
  })
}
