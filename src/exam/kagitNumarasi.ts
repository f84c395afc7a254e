import type { Kagit } from '../model/tablolar'

/** The student number that was marked: "007" is 7. Nothing when it can't be read; nobody has the number 0. */
export function numaraOku(metin: string): number | undefined {
  const numara = /^\d+$/.test(metin.trim()) ? Number(metin) : 0
  return numara > 0 ? numara : undefined
}

type Numarali = Pick<Kagit, 'numara'>
/** Puts papers in the order of their numbers, those without one first. */
export const numaralariKarsilastir = (a: Numarali, b: Numarali): number =>
  (numaraOku(a.numara) ?? 0) - (numaraOku(b.numara) ?? 0)

/** As other programs put the texts in order: 10 before 9. */
export const numaraMetinleriniKarsilastir = (a: Numarali, b: Numarali): number =>
  a.numara < b.numara ? -1 : Number(a.numara > b.numara)
