import type { Nokta } from '../../document/kutu'

/** Where the fingers were at one moment, in milliseconds. */
export interface ParmakKaresi {
  readonly an: number
  readonly parmaklar: readonly Nokta[]
}

const EN_AZ_YOL = 60
const EN_UZUN_SURE = 1000
const EN_FAZLA_ARA = 200
/** Fingers that part or close in mean to enlarge something. */
const EN_FAZLA_ACILMA = 30

/** Two fingers beside each other that moved down together, from the first moment to the last. */
export function ikiParmakKaydirmaMi(bas: ParmakKaresi, son: ParmakKaresi): boolean {
  const [a, b] = bas.parmaklar
  const [yeniA, yeniB] = son.parmaklar
  if (!a || !b || !yeniA || !yeniB || bas.parmaklar.length + son.parmaklar.length > 4) return false
  const yollar = [
    { x: yeniA.x - a.x, y: yeniA.y - a.y },
    { x: yeniB.x - b.x, y: yeniB.y - b.y },
  ]
  const acilma = Math.hypot(yeniA.x - yeniB.x, yeniA.y - yeniB.y) - Math.hypot(a.x - b.x, a.y - b.y)
  return (
    son.an - bas.an <= EN_UZUN_SURE &&
    Math.abs(a.y - b.y) <= EN_FAZLA_ARA &&
    Math.abs(acilma) <= EN_FAZLA_ACILMA &&
    yollar.every(({ x, y }) => y >= EN_AZ_YOL && Math.abs(x) < y / 2)
  )
}

/** The finger may begin beside a case. */
const CEKME_KENARI = 20

/** One finger that pulled inwards from the edge at which lines begin. */
export function kenardanCekmeMi(
  bas: ParmakKaresi,
  son: ParmakKaresi,
  genislik: number,
  sagdanSola: boolean,
): boolean {
  const [ilk] = bas.parmaklar
  const [yeni] = son.parmaklar
  if (!ilk || !yeni || bas.parmaklar.length + son.parmaklar.length > 2) return false
  const yol = sagdanSola ? ilk.x - yeni.x : yeni.x - ilk.x
  return (
    (sagdanSola ? genislik - ilk.x : ilk.x) < CEKME_KENARI &&
    yol >= EN_AZ_YOL &&
    Math.abs(yeni.y - ilk.y) < yol / 2
  )
}

const KENAR = 8
const KENAR_SURESI = 500

const boyu = (degerler: readonly number[]) => Math.max(...degerler) - Math.min(...degerler)

/** A short swipe of one finger from the edge at which lines end. */
export function kenardanKaydirmaMi(
  kareler: readonly ParmakKaresi[],
  genislik: number,
  sagdanSola: boolean,
): boolean {
  const [ilk] = kareler
  const son = kareler.at(-1)
  if (!ilk || !son || kareler.some(({ parmaklar }) => parmaklar.length !== 1)) return false
  const noktalar = kareler.map(({ parmaklar }) => parmaklar[0]!)
  const bas = noktalar[0]!.x
  const yatay = boyu(noktalar.map(({ x }) => x))
  return (
    son.an - ilk.an <= KENAR_SURESI &&
    (sagdanSola ? bas : genislik - bas) < KENAR &&
    yatay > 12 &&
    yatay < genislik / 4 &&
    boyu(noktalar.map(({ y }) => y)) < 24
  )
}
