import type { Adim, YaziBicimi } from '../adimlar'
import type { Boyut } from '../kutu'
import type { Renk } from '../renkler'

// A document as a tree of plain data. Lengths are in points. `sol` is the side on which a line begins: right to left
// everything is laid out mirrored, and nobody who makes a tree has to think of it.

export type Hiza = NonNullable<YaziBicimi['hiza']>

interface Ortak {
  /** Doesn't stay alone at the foot of a page, but moves on with what follows. */
  readonly bagli?: boolean
  /** Told when its first page is drawn. */
  readonly ad?: string
}

/** A text that is broken into lines. Parts stand on one line, always from left to right. */
export interface YaziDugumu extends Ortak {
  readonly tur: 'yazi'
  readonly metin: string | readonly string[]
  readonly boyut?: number
  readonly renk?: Renk
  readonly kalin?: boolean
  readonly hiza?: Hiza
}

/** Side by side. With shares the width is divided by them, else the free room lies in between. */
export interface SatirDugumu extends Ortak {
  readonly tur: 'satir'
  readonly ogeler: readonly Dugum[]
  readonly paylar?: readonly number[]
  readonly aralik?: number
  /** Lower ones stand in the middle of the line, not at its top. */
  readonly ortali?: boolean
}

/** One below the other. */
export interface SutunDugumu extends Ortak {
  readonly tur: 'sutun'
  readonly ogeler: readonly Dugum[]
  /** Stands above them, and again on each page on which they go on. */
  readonly ust?: Dugum
  /** Goes to the next page as a whole. */
  readonly butun?: boolean
  /** Gets a little smaller where it would only just go on to a second page. */
  readonly sikisir?: boolean
  /** The same for each of its parts, where that saves a page. */
  readonly parcalariSikisir?: boolean
}

/** Side by side in as many lines as it takes. */
export interface AkisDugumu extends Ortak {
  readonly tur: 'akis'
  readonly ogeler: readonly Dugum[]
  readonly aralik: number
  /** Between its lines, where it isn't the same. */
  readonly satirAraligi?: number
  /** Lower ones stand in the middle of their line. */
  readonly ortali?: boolean
}

interface KutuDugumu extends Ortak {
  readonly tur: 'kutu'
  readonly oge: Dugum
  readonly bosluk?: number
  readonly genislik?: number
  readonly zemin?: Renk
  readonly kenarlik?: { readonly renk: Renk; readonly kalinlik: number }
  /** Of its round corners. */
  readonly yaricap?: number
}

/** Falls away where a page begins or ends. */
interface BoslukDugumu extends Ortak {
  readonly tur: 'bosluk'
  readonly yukseklik: number
}

/** A drawing; it shrinks where there is less room. */
export interface CizimDugumu extends Ortak, Boyut {
  readonly tur: 'cizim'
  readonly adimlar: readonly Adim[]
  /** As large as the room of a page, and alone on it. */
  readonly sayfaBoyu?: boolean
}

/** A picture alone on a page, in the middle of its room. */
interface ResimDugumu extends Ortak {
  readonly tur: 'resim'
  readonly baytlar: Uint8Array
  /** Its share of the room in both directions. */
  readonly pay?: number
  /** Turned a quarter to the left. */
  readonly dik?: boolean
}

/** What follows begins on a new page. Stands only between the nodes of a document, not within one. */
interface SayfaSonuDugumu extends Ortak {
  readonly tur: 'sayfaSonu'
}

export interface TabloSutunu {
  readonly hiza: Hiza
  /** Stands again wherever the table goes on with further columns. */
  readonly tekrarlanir?: boolean
  /** Not parted from the column before. */
  readonly oncekiyle?: boolean
  /** Has room for an arrow behind each of its texts. */
  readonly oklu?: boolean
}
/** Whether a value has gone up or down. */
export type Ok = 'yukari' | 'asagi'

export interface TabloBicimi {
  readonly baslik: { readonly boyut: number; readonly renk: Renk; readonly zemin?: Renk }
  readonly boyut: number
  readonly renk?: Renk
  /** Within a cell, at the sides and above and below. */
  readonly bosluk: readonly [yatay: number, dikey: number]
  /** Of the first row, of the second, and so on. */
  readonly zeminler?: readonly [tek: Renk, cift: Renk]
  readonly isaret?: Renk
  readonly cizgi: { readonly renk: Renk; readonly kalinlik: number }
  /** Lines around every cell, or only below the rows. */
  readonly kafes: boolean
}

/** Its heading stands again on every page. What is too wide goes on with further columns. */
export interface TabloDugumu extends Ortak {
  readonly tur: 'tablo'
  readonly sutunlar: readonly TabloSutunu[]
  readonly baslik: readonly string[]
  readonly satirlar: readonly (readonly string[])[]
  /** By row, the columns of its marked cells. */
  readonly isaretliler?: ReadonlyMap<number, readonly number[]>
  /** By row and column. */
  readonly oklar?: readonly (readonly (Ok | undefined)[])[]
  readonly bicim: TabloBicimi
  /** Its columns run from left to right in every document. */
  readonly soldanSaga?: boolean
  /** As wide as its texts, at this side; else over the whole width. */
  readonly yer?: Hiza
}

export type Dugum =
  | YaziDugumu
  | SatirDugumu
  | SutunDugumu
  | AkisDugumu
  | KutuDugumu
  | BoslukDugumu
  | CizimDugumu
  | ResimDugumu
  | SayfaSonuDugumu
  | TabloDugumu
