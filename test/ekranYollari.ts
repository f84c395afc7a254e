import type { ekranlar } from '../src/ekranlar'
import type { DuzAnahtar } from '../src/i18n/anahtarlar'

/**
 * What is tapped or seen, the same in every language: a text by its key, or with its word, as
 * `itemAd.okul`, or, behind a =, what stands in the records. A + is the button that adds.
 */
export type Adim = DuzAnahtar | `${string}.${DuzAnahtar}` | `=${string}` | '+'

/** From home to a screen. */
export interface Yol {
  readonly dokun: readonly Adim[]
  readonly gorulen: Adim
  /** Shows a kind of part that no other screen has: it is also seen with very large text and the classic look. */
  readonly yeniParca?: true
  /** Is offered in Turkish only. */
  readonly turkcede?: true
}

/** For a screen that can't be reached before this one, which comes with a later version. */
export interface SonrakiYol {
  readonly sonra: keyof typeof ekranlar
}

/** For a screen that taps alone don't lead to: this test looks at it. */
export interface TesttekiYol {
  readonly test: string
}

/** The ways to the screens of an area, beside which this stands as `ekranYollari.ts`. Type check misses those that are missing. */
export interface EkranYollari<E> {
  /** What the ways need besides the records of `test/ekranlar.test.ts`; runs in the browser, where `veri` is. */
  readonly kayitlar?: () => Promise<unknown>
  readonly ekranlar: { readonly [A in keyof E]: Yol | SonrakiYol | TesttekiYol }
  /** Windows and sheets over them. */
  readonly pencereler?: readonly Yol[]
}
