export interface Kutu {
  readonly x: number
  readonly y: number
  readonly width: number
  readonly height: number
}

/** Between the words, the lit control and the edges of the screen. */
const ARALIK = 16

/** The places beside a lit control, those under and over it first: there lines are longest. */
export function yanindakiYerler(delik: Kutu, ekran: Pick<Kutu, 'width' | 'height'>): Kutu[] {
  const { width, height } = ekran
  const [sag, alt] = [delik.x + delik.width, delik.y + delik.height]
  return [
    { x: 0, y: alt, width, height: height - alt },
    { x: 0, y: 0, width, height: delik.y },
    { x: 0, y: 0, width: delik.x, height },
    { x: sag, y: 0, width: width - sag, height },
  ]
    .map(({ x, y, width, height }) => ({
      x: x + ARALIK,
      y: y + ARALIK,
      width: width - 2 * ARALIK,
      height: height - 2 * ARALIK,
    }))
    .filter(yer => yer.width > 0 && yer.height > 0)
}

/** Narrower lines break within words. */
const EN_DAR = 160

/**
 * Where the words stand whole: `boyu` tells how high they are in a width, at a size of letters. Only where they fit
 * nowhere are the letters made smaller.
 */
export function yaziYeri(
  yerler: readonly Kutu[],
  olcekler: readonly number[],
  boyu: (genislik: number, olcek: number) => number,
): { readonly yer: Kutu; readonly olcek: number } | undefined {
  for (const olcek of olcekler)
    for (const yer of yerler)
      if (yer.width >= EN_DAR && boyu(yer.width, olcek) <= yer.height) return { yer, olcek }
  const [enGenis] = yerler.toSorted((a, b) => b.width * b.height - a.width * a.height)
  return enGenis && { yer: enGenis, olcek: olcekler.at(-1)! }
}
