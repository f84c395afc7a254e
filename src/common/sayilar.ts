/** Sums of decimals lose their last digits: of two equal scores one would be 28.7 and the other 28.8. */
const KALINTI = 1 + 1e-12

/** Rounds half away from zero, as grades are rounded; a missing number counts as 0. */
export function ondalikYuvarla(deger: number | null | undefined, basamak = 2): number {
  if (!deger) return 0
  const carpan = 10 ** basamak
  return (Math.sign(deger) * Math.round(Math.abs(deger) * carpan * KALINTI)) / carpan
}

/** The number that was meant. To be asked before numbers are compared: half of the points may be 49.99999999999998 %. */
export const kalintisiz = (deger: number): number => ondalikYuvarla(deger, 6)

/** By the numbers that were meant. Who has none stands with the lowest. */
export const sayilariKarsilastir = (a = Number.NaN, b = Number.NaN): number =>
  Number.isNaN(a) || Number.isNaN(b)
    ? Number(Number.isNaN(b)) - Number(Number.isNaN(a))
    : kalintisiz(a) - kalintisiz(b)
