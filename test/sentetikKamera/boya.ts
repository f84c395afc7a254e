import type { Kutu, Nokta } from '../../src/document/kutu'
import { isigaCevir, TAM_ISIK } from './isik'
import type { Rastgele } from './rastgele'

/** A form as it lies on the paper: `olcek` points a cell, page corner at 0, 0. */
export interface Sayfa {
  readonly genislik: number
  readonly yukseklik: number
  /** How much light each point sends back, up to `TAM_ISIK`. */
  readonly noktalar: Uint16Array
  readonly olcek: number
}

/** Darkens the points around a place by how much of them lies within a shape. */
export function boya(
  { genislik, yukseklik, noktalar, olcek }: Sayfa,
  kutu: Kutu,
  /** The distance from the shape in cells, below 0 inside. */
  uzaklik: (x: number, y: number) => number,
  koyuluk: number,
): void {
  const yutulan = 1 - isigaCevir(1 - koyuluk)
  const sol = Math.max(0, Math.floor(kutu.x * olcek - 1))
  const sag = Math.min(genislik, Math.ceil((kutu.x + kutu.genislik) * olcek + 1))
  const ust = Math.max(0, Math.floor(kutu.y * olcek - 1))
  const alt = Math.min(yukseklik, Math.ceil((kutu.y + kutu.yukseklik) * olcek + 1))
  for (let y = ust; y < alt; y++)
    for (let x = sol; x < sag; x++) {
      const pay = 0.5 - uzaklik((x + 0.5) / olcek, (y + 0.5) / olcek) * olcek
      if (pay > 0) noktalar[y * genislik + x]! *= 1 - yutulan * Math.min(pay, 1)
    }
}

function cizgiBoya(sayfa: Sayfa, a: Nokta, b: Nokta, kalinlik: number, koyuluk: number) {
  const dx = b.x - a.x
  const dy = b.y - a.y
  const boy = dx * dx + dy * dy || 1
  const kutu = {
    x: Math.min(a.x, b.x) - kalinlik,
    y: Math.min(a.y, b.y) - kalinlik,
    genislik: Math.abs(dx) + 2 * kalinlik,
    yukseklik: Math.abs(dy) + 2 * kalinlik,
  }
  const uzaklik = (x: number, y: number) => {
    const t = Math.min(1, Math.max(0, ((x - a.x) * dx + (y - a.y) * dy) / boy))
    return Math.hypot(x - a.x - t * dx, y - a.y - t * dy) - kalinlik / 2
  }
  boya(sayfa, kutu, uzaklik, koyuluk)
}

/** Something written by hand, which nobody has to make out. */
export function harfYaz(sayfa: Sayfa, merkez: Nokta, boy: number, koyuluk: number, r: Rastgele) {
  const uc = () => ({
    x: merkez.x + r.aralik(-0.3, 0.3) * boy,
    y: merkez.y + r.aralik(-0.45, 0.45) * boy,
  })
  let onceki = uc()
  for (let i = 0; i < 3; i++) {
    const sonraki = uc()
    cizgiBoya(sayfa, onceki, sonraki, 0.09, koyuluk)
    onceki = sonraki
  }
}

/** Lets the print on the back of the sheet shine through: this share of its darkness. */
export function arkayiGoster({ genislik, noktalar }: Sayfa, arka: Uint16Array, pay: number) {
  for (let i = 0; i < noktalar.length; i++) {
    const x = i % genislik
    noktalar[i]! *= 1 - pay * (1 - arka[i - x + genislik - 1 - x]! / TAM_ISIK)
  }
}

/** Folds a strip of the sheet away: where it lay only paper shows, in the shadow of the crease. Tells whether a place is hidden. */
export function katla(
  sayfa: Sayfa,
  merkez: Nokta,
  yon: number,
  [boy, en]: readonly [number, number],
): (nokta: Nokta) => boolean {
  const [c, s] = [Math.cos(yon), Math.sin(yon)]
  const [xler, yler] = [
    (Math.abs(c) * boy + Math.abs(s) * en) / 2,
    (Math.abs(s) * boy + Math.abs(c) * en) / 2,
  ]
  const { genislik, yukseklik, noktalar, olcek } = sayfa
  for (let j = Math.ceil((merkez.y - yler) * olcek); j < (merkez.y + yler) * olcek; j++)
    for (let i = Math.ceil((merkez.x - xler) * olcek); i < (merkez.x + xler) * olcek; i++) {
      const [x, y] = [i / olcek - merkez.x, j / olcek - merkez.y]
      const kenardan = (y * c - x * s) / en + 0.5
      if (Math.abs(x * c + y * s) * 2 > boy || kenardan < 0 || kenardan > 1) continue
      if (i >= 0 && j >= 0 && i < genislik && j < yukseklik)
        noktalar[j * genislik + i] = TAM_ISIK * isigaCevir(1 - 0.3 * kenardan)
    }
  return ({ x, y }) => {
    const [u, v] = [x - merkez.x, y - merkez.y]
    return Math.abs(u * c + v * s) * 2 < boy && Math.abs(v * c - u * s) * 2 < en
  }
}

/** Takes a strip out of the sheet from edge to edge, as a pleat does. */
export function pileYap(sayfa: Sayfa, yer: number, en: number, yatay: boolean): Sayfa {
  const { olcek, noktalar } = sayfa
  const [ilk, eksik] = [Math.round(yer * olcek), Math.round(en * olcek)]
  const genislik = sayfa.genislik - (yatay ? 0 : eksik)
  const yukseklik = sayfa.yukseklik - (yatay ? eksik : 0)
  const kalan = new Uint16Array(genislik * yukseklik)
  for (let y = 0; y < yukseklik; y++)
    for (let x = 0; x < genislik; x++) {
      const kayma = (yatay ? y : x) < ilk ? 0 : eksik
      const nereden = yatay ? (y + kayma) * sayfa.genislik + x : y * sayfa.genislik + x + kayma
      kalan[y * genislik + x] = noktalar[nereden]!
    }
  return { genislik, yukseklik, olcek, noktalar: kalan }
}
