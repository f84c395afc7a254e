/*
 * Finds the ends and the line distance of a value axis: it gathers the values, or the sums of a
 * stack, widens them to the asked limits and rounds outward to a step.
 */
import { type GrafikVerisi, grafikTurleri } from './grafikVerisi'

const ADIMLAR = [1, 2, 2.5, 5, 10]
const CIZGI_SAYISI = 5

export interface Eksen {
  readonly min: number
  readonly max: number
  readonly interval: number
}

/** Reaches every value, and what the chart shows at least, with round numbers at its lines. */
export function degerEkseni({ enAz, enFazla, seriler, tur }: GrafikVerisi): Eksen {
  const yigin = tur === grafikTurleri.yigin
  const degerler = yigin
    ? (seriler[0]?.degerler ?? []).flatMap((_, nokta) => {
        const noktadakiler = seriler.map(({ degerler }) => degerler[nokta]!)
        // What is below 0 is stacked downward.
        return [1, -1].map(yon =>
          noktadakiler.reduce((toplam, sayi) => toplam + (sayi * yon > 0 ? sayi : 0), 0),
        )
      })
    : seriler.flatMap(seri => seri.degerler)
  const alt = degerler.reduce((en, deger) => Math.min(en, deger), enAz)
  const ust = degerler.reduce((en, deger) => Math.max(en, deger), enFazla)
  // 0 to 17 gives 3.4, so the step is 5 and the top 20. Equal ends count as 1: the logarithm of 0
  // isn't finite.
  const kaba = (ust - alt || 1) / CIZGI_SAYISI
  const basamak = 10 ** Math.floor(Math.log10(kaba))
  const interval = ADIMLAR.find(adim => adim * basamak >= kaba * 0.999)! * basamak
  // Drops the noise of binary fractions: 3 * 0.1 becomes 0.3.
  const katla = (sayi: number) => Number((sayi * interval).toPrecision(12))
  // The top is at least one step above the bottom, also when all is 0.
  return {
    interval,
    min: katla(Math.floor(alt / interval + 1e-9)),
    max: katla(Math.max(Math.ceil(ust / interval - 1e-9), Math.floor(alt / interval) + 1)),
  }
}
