import type { CevapAnahtariSoru } from './tablolar'

/** Every paper's answer counts as right. */
export const DOGRU_SAYILACAK = 1

/**
 * Whether an answer code accepts an option; 0 is the first. Bit 1 stands for it, bit 2 for the second and so
 * on. -1, a cancelled question, accepts them all.
 */
export function yanitKabulEdiyorMu(yanitType: number, secenek: number): boolean {
  if (yanitType === DOGRU_SAYILACAK) return true
  const bit = 2 ** (secenek + 1)
  // Codes have up to 60 bits, too many for & and <<.
  const kalan = yanitType % (2 * bit)
  return (kalan < 0 ? kalan + 2 * bit : kalan) >= bit
}

/** An answer code as a key shows it: "B", "AC" where two are right, "*" where the question counts for all or nobody. */
export function yanitMetni(yanitType: number, harfler: readonly string[]): string {
  if (yanitType === 0) return ''
  if (yanitType === DOGRU_SAYILACAK || yanitType === -1) return '*'
  return harfler.filter((_, secenek) => yanitKabulEdiyorMu(yanitType, secenek)).join('')
}

type Yanitli = Pick<CevapAnahtariSoru, 'yanitType'>
const girildiMi = ({ yanitType }: Yanitli) => yanitType !== 0

export const cevapliAnahtarSayisi = (anahtar: readonly Yanitli[]): number =>
  anahtar.filter(girildiMi).length

/** Whether answers were entered for a booklet beside the first. */
export const kitapcikliCevapVarMi = (anahtar: readonly CevapAnahtariSoru[]): boolean =>
  anahtar.some(soru => girildiMi(soru) && soru.kitapcikType > 0)
