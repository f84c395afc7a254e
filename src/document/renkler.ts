import type { Renk } from '../common/sorular/renkSec'

export type { Renk }
export const SIYAH: Renk = [0, 0, 0]
export const BEYAZ: Renk = [255, 255, 255]

/** Reads a colour as settings keep it, "255-0-0". */
export function renkOku(metin: string): Renk {
  const tonlar = metin.split('-')
  if (tonlar.length !== 3) return [255, 0, 0]
  return tonlar.map((ton, i) =>
    /^\d+$/.test(ton) ? Math.min(Number(ton), 255) : [255, 0, 0][i],
  ) as unknown as Renk
}

export const renkMetni = (renk: Renk): string =>
  `#${renk.map(ton => Math.round(ton).toString(16).padStart(2, '0')).join('')}`

/** The colour as it looks on white paper when only this share of it is printed. */
export const acikTon = (renk: Renk, pay: number): Renk =>
  renk.map(ton => 255 - (255 - ton) * pay) as unknown as Renk

function parlaklik(renk: Renk): number {
  const [k, y, m] = renk.map(ton => {
    const oran = ton / 255
    return oran <= 0.04045 ? oran / 12.92 : ((oran + 0.055) / 1.055) ** 2.4
  }) as unknown as Renk
  return 0.2126 * k + 0.7152 * y + 0.0722 * m
}
export function karsitlik(a: Renk, b: Renk): number {
  const [koyu, acik] = [parlaklik(a), parlaklik(b)].toSorted((x, y) => x - y)
  return (acik! + 0.05) / (koyu! + 0.05)
}

/** The shade in which letters can be read on this ground, also when they come from a black-and-white printer. */
export function okunurTon(renk: Renk, zemin: Renk): Renk {
  let ton = renk
  while (karsitlik(ton, zemin) < 4.5) ton = ton.map(t => t * 0.95) as unknown as Renk
  return ton
}
