/**
 * A size of letters for a text of so many in its container: very large letters shrink until it fits, but are never
 * smaller than `enAz` points. `pay` is what else needs room there.
 */
export const siganBoy = (harfler: number, enFazla: string, enAz: number, pay = 0): string =>
  `max(${enAz}px, min(${enFazla}, (100cqi - ${pay}px) * ${1.6 / Math.max(harfler, 1)}))`

/** How many letters stand in the longer of two lines, divided where that is shortest. */
export function ikiSatirdakiHarfler(metin: string): number {
  const bosluklar = [...metin.matchAll(/\s/g)].map(({ index }) => index)
  return Math.min(metin.length, ...bosluklar.map(yer => Math.max(yer, metin.length - yer - 1)))
}
