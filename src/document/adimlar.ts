import type { Cizgi, Kutu, Nokta } from './kutu'
import type { Renk } from './renkler'

/** Filled or drawn with a pen. */
type Boya =
  | { readonly dolgu: string; readonly kalem?: never }
  | { readonly dolgu?: never; readonly kalem: { readonly renk: string; readonly kalinlik: number } }

/** From its own places to those of the drawing, as SVG writes it. */
export type Donusum = readonly [a: number, b: number, c: number, d: number, e: number, f: number]

/** Any shape, told as a path of SVG. */
export type YolAdimi = Boya & {
  readonly tur: 'yol'
  readonly yol: string
  readonly donusum: Donusum
  /** 0: can't be seen */
  readonly opaklik?: number
  /** How long the strokes and gaps of its line are. */
  readonly kesik?: readonly number[]
}

export type SekilAdimi =
  | YolAdimi
  | (Boya & { readonly tur: 'kutu'; readonly kutu: Kutu })
  | (Boya & { readonly tur: 'daire'; readonly merkez: Nokta; readonly yaricap: number })
  | (Boya & { readonly tur: 'cizgi'; readonly yer: Cizgi })

export interface YaziBicimi {
  readonly boyut: number
  readonly renk: Renk
  readonly kalin?: boolean
  readonly hiza?: 'sol' | 'orta' | 'sag'
  /** Reads from below upwards. */
  readonly dik?: boolean
  /** Broken into lines, from the top of its box on. */
  readonly satirli?: boolean
}

/** A text in its box, or parts of one line from left to right. It shrinks until all of it fits. */
export interface YaziAdimi extends YaziBicimi {
  readonly tur: 'yazi'
  readonly metin: string | readonly string[]
  readonly kutu: Kutu
}

/** A picture in the middle of its box, whole and as large as it can be. One that can't be read is left out. */
export interface ResimAdimi {
  readonly tur: 'resim'
  readonly kutu: Kutu
  /** A file is read when its turn comes, and stands in a PDF as it is. */
  readonly baytlar: Uint8Array | Blob
  /** Turned a quarter to the left. */
  readonly dik?: boolean
  /** Drawn first, but only if there is a picture: it covers what the box shows without one. */
  readonly zemin?: SekilAdimi
}

/**
 * One step of a drawing: plain data that needs no font to be made. Canvas and PDF draw the same list, so a page is
 * the same on the screen, in pictures and on paper.
 */
export type Adim = SekilAdimi | YaziAdimi | ResimAdimi

export const yaz = (
  metin: string | readonly string[],
  kutu: Kutu,
  bicim: YaziBicimi,
): YaziAdimi => ({ tur: 'yazi', metin, kutu, ...bicim })
