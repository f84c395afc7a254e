/** The same numbers for the same seed. */
export function rastgeleKur(tohum: number) {
  let durum = Math.imul(tohum + 1, 0x9e3779b1)
  const sayi = () => {
    durum = (durum + 0x6d2b79f5) | 0
    let t = Math.imul(durum ^ (durum >>> 15), 1 | durum)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
  }
  const ara = (enAz: number, enFazla: number) => enAz + (enFazla - enAz) * sayi()
  return {
    ara,
    /** As often below 0 as above, mostly near it. */
    sapma: (boy: number) => boy * (sayi() + sayi() + sayi() - 1.5),
    olasi: (pay: number) => sayi() < pay,
    sec: <T>(liste: readonly T[]): T => liste[Math.floor(sayi() * liste.length)]!,
  }
}
export type Rastgele = ReturnType<typeof rastgeleKur>

/** A soft pattern without direction, from 0 to 1; its spots are about as large as the unit. */
export function desenKur({ ara }: Rastgele) {
  const tablo = Float32Array.from({ length: 65536 }, () => ara(0, 1))
  return (x: number, y: number) => {
    const [x0, y0] = [Math.floor(x), Math.floor(y)]
    const [a, b] = [x - x0, y - y0]
    const [sol, sag] = [x0 & 255, (x0 + 1) & 255]
    const [ust, alt] = [(y0 & 255) << 8, ((y0 + 1) & 255) << 8]
    const u = tablo[ust + sol]! * (1 - a) + tablo[ust + sag]! * a
    return u * (1 - b) + (tablo[alt + sol]! * (1 - a) + tablo[alt + sag]! * a) * b
  }
}

export const sikistir = (deger: number, enAz = 0, enFazla = 1) =>
  deger < enAz ? enAz : Math.min(deger, enFazla)
/** From 0 to 1 while the value goes from one bound to the other. */
export function gecis(bas: number, son: number, deger: number) {
  const t = sikistir((deger - bas) / (son - bas))
  return t * t * (3 - 2 * t)
}
