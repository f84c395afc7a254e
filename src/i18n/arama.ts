import { katla } from './harfler'
import { latinRakamlaraCevir } from './rakamlar'

/**
 * What every search compares by: as `katla`, but digits may be those of any numerals, a circumflex may be left out,
 * and so may the blank that phone keyboards put after a word.
 */
export const aramaIcinKatla = (metin: string): string =>
  katla(latinRakamlaraCevir(metin).normalize('NFD').replaceAll('\u0302', '')).trim()
