/** How wide something has to be, and how wide it would be on one line. */
export interface Genislik {
  readonly enAz: number
  readonly dogal: number
}

const topla = (sayilar: readonly number[]) => sayilar.reduce((toplam, sayi) => toplam + sayi, 0)

/**
 * The width of each column. There is room for all that they need at least; what is left over goes to those whose
 * texts would be broken, first where little is missing, or to all alike.
 */
export function genislikleriBol(sutunlar: readonly Genislik[], toplam: number): number[] {
  const enAz = topla(sutunlar.map(sutun => sutun.enAz))
  const dogal = topla(sutunlar.map(sutun => sutun.dogal))
  if (dogal <= toplam)
    return sutunlar.map(sutun => sutun.dogal + (toplam - dogal) / sutunlar.length)
  const genislikler = sutunlar.map(sutun => sutun.enAz)
  const eksikler = sutunlar.map((sutun, sira) => ({ sira, eksik: sutun.dogal - sutun.enAz }))
  let kalan = Math.max(0, toplam - enAz)
  for (const [i, { sira, eksik }] of eksikler.sort((a, b) => a.eksik - b.eksik).entries()) {
    const pay = Math.min(eksik, kalan / (eksikler.length - i))
    genislikler[sira]! += pay
    kalan -= pay
  }
  return genislikler
}
