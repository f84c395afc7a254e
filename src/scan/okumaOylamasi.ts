import { BOS, COKLU, COKLU_ISARET, KIRISIK, OKUNDU } from '../../engine/assembly/kodlar'
import type { NativeSonuc } from './optikOkuyucuNative'

// In poor light noise takes a faint mark away in one frame and brings one in the next, but hardly ever twice the same.

/** A mark counts when more than this share of the votes is for it. */
const COGUNLUK = 2 / 3
/** The vote of a reading that sees no mark, or can't tell it: noise hides more than it adds. */
const GORMEYENIN_OYU = 0.5
/** So many readings of a camera are enough. Those before them may be from before the focus settled. */
const YETERLI_OKUMA = 5

function degeriOyla(degerler: readonly number[]): number | undefined {
  const oylar = new Map<number, number>()
  let hepsi = 0
  for (const deger of degerler) {
    const oy = deger < 0 ? GORMEYENIN_OYU : 1
    hepsi += oy
    oylar.set(deger, (oylar.get(deger) ?? 0) + oy)
  }
  return [...oylar].find(([, oy]) => oy > hepsi * COGUNLUK)?.[0]
}

/**
 * What these readings of one sheet say together, in the order of their frames; nothing while more are needed. With
 * `yeterli` of them what they don't agree on is in doubt.
 */
export function okumalariOyla(
  hepsi: readonly NativeSonuc[],
  yeterli = YETERLI_OKUMA,
): NativeSonuc | undefined {
  const okumalar = hepsi.slice(-yeterli)
  const son = okumalar.at(-1)
  if (!son || okumalar.length < 2) return undefined
  const oylanan = son.isaretler.map(({ degerler }, alan) =>
    degerler.map((_, i) => degeriOyla(okumalar.map(okuma => okuma.isaretler[alan]!.degerler[i]!))),
  )
  const degerler = oylanan.flat()
  const acikVar = degerler.includes(undefined)
  if (acikVar && okumalar.length < yeterli) return undefined
  const kusurlar = okumalar.map(({ kod }) => kod).filter(kod => kod !== OKUNDU)
  const kusur = kusurlar.includes(KIRISIK) ? KIRISIK : (kusurlar[0] ?? OKUNDU)
  const belirsizVar = degerler.some(deger => deger !== undefined && deger < BOS)
  return {
    ...son,
    kod: belirsizVar ? kusur : acikVar ? COKLU_ISARET : OKUNDU,
    isaretler: son.isaretler.map((alan, i) => ({
      ...alan,
      degerler: oylanan[i]!.map(deger => deger ?? COKLU),
    })),
  }
}
