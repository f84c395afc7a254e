import type { SayiAdi } from '../tables/toplamlar'

/** Three shades of one hue. */
export interface SeriRenkleri {
  readonly guclu: string
  readonly orta: string
  readonly acik: string
}
export interface GrafikSerisi {
  readonly ad: string
  /** One for each label. */
  readonly degerler: readonly number[]
  readonly renkler: SeriRenkleri
}

export const grafikTurleri = { cizgi: 0, alan: 1, sutun: 2, yigin: 3, pasta: 4 } as const

/** One chart with finished texts: screen and paper draw the same. */
export interface GrafikVerisi {
  readonly baslik: string
  /** One of `grafikTurleri`. */
  readonly tur: number
  readonly koyu: boolean
  /** The least that the axis shows; it reaches every value. */
  readonly enAz: number
  readonly enFazla: number
  /** What a full pie stands for. */
  readonly butun?: number
  readonly etiketler: readonly string[]
  readonly seriler: readonly GrafikSerisi[]
}

const renkler = (guclu: string, orta: string, acik: string): SeriRenkleri => ({ guclu, orta, acik })

export const grafikRenkPaleti: readonly SeriRenkleri[] = [
  renkler('#f25050', '#e68585', '#f0b4b4'),
  renkler('#03fc2c', '#87f599', '#bcf7c6'),
  renkler('#7297ed', '#88a1db', '#bbcaed'),
  renkler('#ebc728', '#fad966', '#f7e297'),
  renkler('#e848c1', '#f78ddd', '#f5c6e9'),
  renkler('#f58f27', '#f7ab5e', '#facb9b'),
  renkler('#9327f5', '#bc78fa', '#dabcf5'),
]
const [KIRMIZI, YESIL, MAVI] = grafikRenkPaleti as [SeriRenkleri, SeriRenkleri, SeriRenkleri]

/** A colour says what it stands for, on every chart alike. */
export const seriRenkleri: Readonly<Record<SayiAdi, SeriRenkleri>> = {
  dogru: YESIL,
  yanlis: KIRMIZI,
  bos: MAVI,
  net: YESIL,
  puan: YESIL,
}
