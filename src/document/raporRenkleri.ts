import type { Renk } from './renkler'

const renk = (kod: number): Renk => [kod >> 16, (kod >> 8) & 255, kod & 255]

/** The colours of the tables in a document. */
export interface RaporRenkSeti {
  readonly baslikZemini: Renk
  readonly baslikYazisi: Renk
  /** Of single figures in boxes, with the letters of a heading. */
  readonly kutuZemini: Renk
  /** Of the first row, the third and so on. */
  readonly tekSatir: Renk
  readonly ciftSatir: Renk
  readonly isaretli: Renk
}

const ISARETLI = renk(0xa8e6c7)
export const koyuRenkSeti: RaporRenkSeti = {
  baslikZemini: renk(0x4e38b0),
  baslikYazisi: renk(0xffffff),
  kutuZemini: renk(0x30335c),
  tekSatir: renk(0xd8e6f9),
  ciftSatir: renk(0xf4f4f4),
  isaretli: ISARETLI,
}
export const acikRenkSeti: RaporRenkSeti = {
  baslikZemini: renk(0xe4deff),
  baslikYazisi: renk(0x303d5c),
  kutuZemini: renk(0xeeedf2),
  tekSatir: renk(0xf7f5ff),
  ciftSatir: renk(0xeeedf2),
  isaretli: ISARETLI,
}
/** 0: dark colours. */
export const renkSetiSec = (sitil: number): RaporRenkSeti =>
  sitil === 0 ? koyuRenkSeti : acikRenkSeti
