/*
 * Describes the ready-made forms as short rows of numbers and builds from them the areas an answer
 * key needs. Rows shared by several forms are kept as constants, and the helper genel makes the
 * recipes of one-lesson sheets; all end up in FORMLAR. hazirAnahtarFormu looks a recipe up by its
 * number, fills in what it leaves out and has alanKur make the area records. Positions are cells
 * of the page grid, counted from 0. Texts are not imported except as a type: a name that needs
 * translation is a function that is given yazi by its caller.
 */
import type { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type OptikFormAlanKayit, optikFormAlanTablosu } from '../../model/tablolar'
import { alanTurleri, DIKEY, YATAY } from '../alanOlculeri'
import type { Alfabe } from './hazirDesenler'

// The ready-made forms as data. The database's worker grades by them too, so nothing here knows texts or settings.

type Yazi = typeof yazi

type Yer = readonly [x: number, y: number]
/**
 * The question count is for one block, so 20 with a sutun of 3 makes 60 questions.
 */
type DersSatiri = readonly [
  /** 0: the form has no lessons. */
  ders: number,
  soru: number,
  x: number,
  y: number,
  ekler?: {
    readonly sutun?: number
    readonly bosluklu?: boolean
    /**
     * The number printed at the first question, for a lesson that goes on counting where the one
     * above it stopped. Left out, it is 1.
     */
    readonly ilkSoru?: number
    /** In place of the lesson's name; `null`: goes on below the area above, without a label. */
    readonly baslik?: string | null
  },
]
/**
 * Most fields are left out where the usual value holds: A4, upright, 5 options, and the places in
 * OLAGAN_YERLER. hazirAnahtarFormu fills these in, so a changed default changes every form that
 * relies on it.
 */
interface FormTarifi {
  readonly ad: string | ((yazi: Yazi) => string)
  /** A4 */
  readonly kagitType?: number
  /**
   * The page lies on its long side: A5 is then 38 cells wide with 24 usable lines, as LGS Mini
   * needs for its six lessons side by side.
   */
  readonly yatay?: boolean
  /**
   * tytNetleriniYaz picks its exams by this value: it looks for 2, which the three TYT recipes
   * have.
   */
  readonly denemeType?: number
  /** 5 */
  readonly secenek?: number
  /** Only sheets with a name have a class. `y` may depend on how many letters there are. */
  readonly adSoyad?: readonly [
    harf: number,
    x: number,
    y: number | Readonly<Record<Alfabe, number>>,
  ]
  readonly yerler?: { readonly kitapcik: Yer; readonly numara: Yer; readonly sinif: Yer }
  readonly cevaplar: readonly DersSatiri[]
}

export const A7 = 1
const A6 = 2
const A5 = 3
/**
 * KAGITLAR in alanOlculeri has no entry for 4, so this size comes from the fallback there, 38 by
 * 55 cells.
 */
const A4 = 4
export const OLAGAN_YERLER = { kitapcik: [0, 0], numara: [0, 3], sinif: [6, 0] } as const
/** So that the letters end on the last line of the page in every alphabet. */
const SAYFA_SONUNA_KADAR = { turkce: 22, latin: 25 }
/**
 * 13 columns from x 25 end at 38, the right edge of an upright A4 page.
 */
const SAG_UST = [25, 13, 0] as const
const SOL_ALT = [13, 0, 22] as const

type GenelSatir = readonly [
  kagitType: number,
  secenek: number,
  sutun: number,
  soru: number,
  x: number,
  bosluklu?: boolean,
]
/** A sheet for one lesson is named by how many questions it has. */
const genel =
  (adi: 'standartAdetSoru' | 'gelismisAdetSoru', alanlar: Partial<FormTarifi> = {}) =>
  ([kagitType, secenek, sutun, soru, x, bosluklu]: GenelSatir): FormTarifi => ({
    // The name tells the total, 2 * 10 = 20 for two blocks of 10. The option count is added only
    // when it is not the usual 5, which keeps sheets of equal length apart.
    ad: yazi => {
      const ad = yazi(adi, sutun * soru)
      return secenek === 5 ? ad : `${ad} ${yazi('adetSecenek', secenek)}`
    },
    kagitType,
    secenek,
    ...alanlar,
    cevaplar: [[0, soru, x, kagitType === A7 ? 5 : 0, { sutun, bosluklu }]],
  })
const standart = genel('standartAdetSoru')
/**
 * The name takes the first 14 columns, so the other student areas move to x 15.
 */
const gelismisA5 = genel('gelismisAdetSoru', {
  adSoyad: [14, 0, 0],
  yerler: { kitapcik: [15, 0], numara: [15, 3], sinif: [15, 17] },
})
const gelismisA4 = genel('gelismisAdetSoru', { adSoyad: [19, 0, SAYFA_SONUNA_KADAR] })

const TYT_SOZEL: readonly DersSatiri[] = [
  [2, 40, 14, 0],
  [11, 5, 20, 0],
  [12, 5, 20, 6, { ilkSoru: 6 }],
  [13, 5, 20, 12, { ilkSoru: 11 }],
  [3, 5, 20, 18, { ilkSoru: 16 }],
]
const TYT_SAYISAL: readonly DersSatiri[] = [
  [1, 40, 26, 0],
  [8, 7, 32, 0],
  [9, 7, 32, 8, { ilkSoru: 8 }],
  [10, 6, 32, 16, { ilkSoru: 15 }],
]
const AYT_SOZEL: readonly DersSatiri[] = [
  [14, 24, 14, 0],
  [11, 10, 14, 25, { ilkSoru: 25 }],
  [12, 6, 14, 36, { ilkSoru: 35 }],
  [15, 11, 20, 0],
  [16, 11, 20, 12, { ilkSoru: 12 }],
  [13, 12, 20, 24, { ilkSoru: 23 }],
  [3, 6, 20, 37, { ilkSoru: 35 }],
]
const AYT_SAYISAL: readonly DersSatiri[] = [
  [1, 40, 26, 0],
  [8, 14, 32, 0],
  [9, 13, 32, 15, { ilkSoru: 15 }],
  [10, 13, 32, 29, { ilkSoru: 28 }],
]
/**
 * Shared by ALES and DGS, which add just a name and a denemeType. Without "as const" the rows
 * would be plain number arrays and not fit DersSatiri.
 */
const ALES = {
  adSoyad: [24, 0, 20],
  cevaplar: [
    [18, 50, 25, 0],
    [19, 50, 32, 0],
  ],
} as const
/**
 * Each lesson counts from 1. The lower ones start at 27, one line below the 26 that a label and 25
 * questions take, and end at 53, the last usable line.
 */
const BURSLULUK = {
  denemeType: 11,
  secenek: 4,
  adSoyad: [24, 0, 22],
  cevaplar: [
    [2, 25, 26, 0],
    [7, 25, 26, 27],
    [1, 25, 33, 0],
    [6, 25, 33, 27],
  ],
} as const
/**
 * With 4 options a lesson is 5 cells wide, so the last one, from x 21, ends exactly at the 26
 * cells of A5.
 */
const BURSLULUK_MINI = {
  kagitType: A5,
  denemeType: 11,
  secenek: 4,
  cevaplar: [
    [2, 25, 5, 0],
    [7, 25, 10, 0],
    [1, 25, 16, 0],
    [6, 25, 21, 0],
  ],
} as const

/**
 * Exams refer to a form by its number, which is its place here, and sheets printed years ago are read by it:
 * a new form comes last, and none changes its place or its areas.
 */
export const FORMLAR: readonly FormTarifi[] = [
  // 1
  standart([A7, 5, 2, 10, 0]),
  standart([A6, 5, 2, 23, 5]),
  standart([A5, 5, 3, 35, 8]),
  standart([A4, 5, 5, 52, 8]),
  gelismisA5([A5, 5, 1, 35, 20]),
  gelismisA4([A4, 5, 3, 52, 20]),
  // 7
  standart([A7, 4, 2, 10, 1, true]),
  standart([A6, 4, 2, 23, 7]),
  standart([A5, 4, 4, 35, 6]),
  standart([A4, 4, 6, 52, 8]),
  gelismisA5([A5, 4, 1, 35, 21]),
  gelismisA4([A4, 4, 3, 52, 23]),
  // 13
  standart([A7, 3, 3, 10, 0]),
  standart([A6, 3, 3, 23, 5]),
  standart([A5, 3, 5, 35, 6]),
  standart([A4, 3, 8, 52, 6]),
  gelismisA5([A5, 3, 1, 35, 22]),
  gelismisA4([A4, 3, 4, 52, 22]),
  // 19
  { ad: 'TYT', denemeType: 2, adSoyad: SOL_ALT, cevaplar: [...TYT_SOZEL, ...TYT_SAYISAL] },
  {
    ad: 'TYT Test Bazlı',
    denemeType: 2,
    adSoyad: SOL_ALT,
    cevaplar: [
      [2, 40, 14, 0],
      [11, 5, 20, 0, { baslik: 'Sosyal Bilimler' }],
      [12, 5, 20, 6, { ilkSoru: 6, baslik: null }],
      [13, 5, 20, 11, { ilkSoru: 11, baslik: null }],
      [3, 5, 20, 16, { ilkSoru: 16, baslik: null }],
      [1, 40, 26, 0, { baslik: 'Temel Matematik' }],
      [8, 7, 32, 0, { baslik: 'Fen Bilimleri' }],
      [9, 7, 32, 8, { ilkSoru: 8, baslik: null }],
      [10, 6, 32, 15, { ilkSoru: 15, baslik: null }],
    ],
  },
  {
    ad: 'TYT Ek Sosyal Sorulu',
    denemeType: 2,
    adSoyad: SOL_ALT,
    cevaplar: [...TYT_SOZEL, [17, 5, 20, 24, { ilkSoru: 21 }], ...TYT_SAYISAL],
  },
  // 22
  { ad: 'AYT', denemeType: 3, adSoyad: SOL_ALT, cevaplar: [...AYT_SOZEL, ...AYT_SAYISAL] },
  {
    ad: 'AYT Test Bazlı',
    denemeType: 3,
    adSoyad: SOL_ALT,
    cevaplar: [
      [14, 24, 14, 0, { baslik: 'Edebiyat Sosyal' }],
      [11, 10, 14, 25, { ilkSoru: 25, baslik: null }],
      [12, 6, 14, 35, { ilkSoru: 35, baslik: null }],
      [15, 11, 20, 0, { baslik: 'Sosyal Bilimler 2' }],
      [16, 11, 20, 12, { ilkSoru: 12, baslik: null }],
      [13, 12, 20, 23, { ilkSoru: 23, baslik: null }],
      [3, 6, 20, 35, { ilkSoru: 35, baslik: null }],
      [1, 40, 26, 0],
      [8, 14, 32, 0, { baslik: 'Fen Bilimleri' }],
      [9, 13, 32, 15, { ilkSoru: 15, baslik: null }],
      [10, 13, 32, 28, { ilkSoru: 28, baslik: null }],
    ],
  },
  {
    ad: 'AYT Ek Sosyal Sorulu',
    denemeType: 3,
    adSoyad: SOL_ALT,
    cevaplar: [...AYT_SOZEL, [17, 6, 20, 44, { ilkSoru: 41 }], ...AYT_SAYISAL],
  },
  // 25
  {
    ad: 'LGS',
    denemeType: 1,
    secenek: 4,
    adSoyad: SAG_UST,
    cevaplar: [
      [2, 20, 0, 32],
      [5, 10, 6, 32],
      [3, 10, 12, 32],
      [4, 10, 18, 32],
      [1, 20, 27, 32],
      [6, 20, 33, 32],
    ],
  },
  {
    ad: 'LGS Mini',
    kagitType: A5,
    yatay: true,
    denemeType: 1,
    secenek: 4,
    cevaplar: [
      [2, 20, 6, 0],
      [5, 10, 11, 0],
      [3, 10, 16, 0],
      [4, 10, 21, 0],
      [1, 20, 28, 0],
      [6, 20, 33, 0],
    ],
  },
  { ad: 'YDT', denemeType: 4, adSoyad: [24, 0, 22], cevaplar: [[4, 40, 26, 0, { sutun: 2 }]] },
  {
    ad: yazi => yazi('denemeSinavi'),
    adSoyad: SAG_UST,
    cevaplar: [
      [1, 20, 0, 31],
      [8, 20, 9, 31],
      [9, 20, 16, 31],
      [10, 20, 23, 31],
      [11, 10, 32, 31],
      [12, 10, 32, 42, { ilkSoru: 11 }],
    ],
  },
  // 29
  { ad: 'ALES', denemeType: 5, ...ALES },
  { ad: 'DGS', denemeType: 6, ...ALES },
  {
    ad: 'DGS Eski',
    denemeType: 6,
    adSoyad: SAG_UST,
    cevaplar: [
      [18, 20, 0, 32, { sutun: 3 }],
      [19, 20, 20, 32, { sutun: 3 }],
    ],
  },
  {
    ad: 'KPSS GENEL',
    denemeType: 8,
    adSoyad: SAG_UST,
    cevaplar: [
      [20, 20, 0, 32, { sutun: 3 }],
      [21, 20, 20, 32, { sutun: 3 }],
    ],
  },
  {
    ad: 'KPSS EĞİTİM',
    denemeType: 7,
    adSoyad: SAG_UST,
    cevaplar: [[22, 20, 0, 32, { sutun: 4, bosluklu: true }]],
  },
  { ad: 'TUS', denemeType: 9, adSoyad: SAG_UST, cevaplar: [[24, 20, 0, 32, { sutun: 6 }]] },
  {
    ad: 'KPSS ÖABT',
    denemeType: 10,
    adSoyad: [19, 0, SAYFA_SONUNA_KADAR],
    cevaplar: [[23, 25, 20, 0, { sutun: 3 }]],
  },
  // 36
  { ad: 'Bursluluk İlköğretim', ...BURSLULUK },
  { ad: 'Bursluluk Ortaöğretim', ...BURSLULUK },
  { ad: 'Bursluluk İlköğretim Mini', ...BURSLULUK_MINI },
  { ad: 'Bursluluk Ortaöğretim Mini', ...BURSLULUK_MINI },
  // 40
  standart([A6, 5, 2, 5, 5]),
  standart([A6, 5, 2, 8, 5]),
  standart([A6, 5, 2, 13, 5]),
  standart([A6, 5, 2, 15, 5]),
  standart([A6, 5, 2, 20, 5]),
  // 45
  standart([A6, 4, 2, 5, 6, true]),
  standart([A6, 4, 2, 8, 6, true]),
  standart([A6, 4, 2, 13, 6, true]),
  standart([A6, 4, 2, 15, 6, true]),
  standart([A6, 4, 2, 20, 6, true]),
  // 50
  standart([A6, 3, 2, 5, 8, true]),
  standart([A6, 3, 2, 8, 8, true]),
  standart([A6, 3, 2, 13, 8, true]),
  standart([A6, 3, 2, 15, 8, true]),
  standart([A6, 3, 2, 20, 8, true]),
]

/**
 * The values given come last and win over the defaults, so callers name only what differs from a
 * single block with values running across.
 */
export const alanKur = (
  [x, y]: Yer,
  formAlanType: number,
  degerler: Partial<OptikFormAlanKayit>,
): OptikFormAlanKayit =>
  yeniKayit(optikFormAlanTablosu, {
    formAlanType,
    x,
    y,
    blokSayisi: 1,
    yonType: YATAY,
    ...degerler,
  })

/** What an answer key needs to know of a form: its page, and the areas for booklet and answers, without labels. */
export function hazirAnahtarFormu(no: number) {
  // Numbers start at 1. For 0, or one past the end, there is no recipe and the answer is
  // undefined, which callers have to handle.
  const tarif = FORMLAR[no - 1]
  if (!tarif) return undefined
  const { kagitType = A4, yatay, secenek = 5, yerler = OLAGAN_YERLER, cevaplar } = tarif
  const kitapcik = alanKur(yerler.kitapcik, alanTurleri.kitapcik, {
    bloktakiVeriSayisi: 1,
    desen: 'ABCD',
    // The smallest sheet has room for one line only.
    yonType: kagitType === A7 ? YATAY : DIKEY,
  })
  const cevapAlanlari = cevaplar.map(([dersId, bloktakiVeriSayisi, x, y, ekler = {}]) => {
    // A default also replaces an explicit undefined, which genel passes for bosluklu when its row
    // leaves it out. For baslik, undefined keeps the label and only null hides it.
    const { sutun = 1, bosluklu = false, ilkSoru = 1, baslik } = ekler
    return alanKur([x, y], alanTurleri.cevaplar, {
      dersId,
      blokSayisi: sutun,
      bloktakiVeriSayisi,
      bloklarArasinaBoslukBirak: Number(bosluklu),
      desen: 'ABCDE'.slice(0, secenek),
      etiketiGizle: Number(baslik === null),
      ilkSoruNumarasi: ilkSoru,
      yonType: DIKEY,
    })
  })
  // The first answer row decides for the whole form: lesson 0 gives sinavType 1, without lessons,
  // and any other gives 2. A recipe therefore needs at least one answer row and must not mix the
  // two kinds.
  return {
    kagitType,
    yonType: yatay ? YATAY : DIKEY,
    sinavType: cevaplar[0]![0] ? 2 : 1,
    alanlar: [kitapcik, ...cevapAlanlari],
  }
}
