/** Numbers that look random and are the same for the same seed. */
export class Rastgele {
  private durum: number
  constructor(tohum: number) {
    this.durum = Math.imul(tohum + 1, 0x9e3779b1)
  }
  /** From 0 up to 1. */
  sayi = (): number => {
    this.durum = (this.durum + 0x6d2b79f5) | 0
    let t = Math.imul(this.durum ^ (this.durum >>> 15), 1 | this.durum)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
  }
  aralik = (enAz: number, enCok: number): number => enAz + (enCok - enAz) * this.sayi()
  /** A whole number below `ust`. */
  tam = (ust: number): number => Math.floor(this.sayi() * ust)
  sans = (olasilik: number): boolean => this.sayi() < olasilik
  biri = <T>(secenekler: readonly T[]): T => secenekler[this.tam(secenekler.length)]!
  /** Around 0, mostly within 1. */
  cevresinde = (): number => this.sayi() + this.sayi() + this.sayi() + this.sayi() - 2
}
