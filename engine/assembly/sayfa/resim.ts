// The sheet as a straight, upright picture for the teacher.
import { calloc, free, malloc } from '../bellek'
import { resimAl } from '../env'
import { dortKaristir, seviyeSec } from '../goruntu/ornek'
import { Resim, seviye } from '../goruntu/piramit'
import { Ayarlar } from '../yapilar'
import { px, py } from './izdusum'
import { egriNokta } from './kivrim'
import { hucreBoyu } from './sayfa'

/** What is shown outside of the frame, in cells. */
const PAY: f64 = 0.3
/** Longer sides make files that nobody can back up by the thousand. */
const EN_UZUN: f64 = 1600

/** Hands out the picture of the sheet that was just read; the answer is the path of its file, or 0. */
export function sayfaResmiVer(a: Ayarlar, klasor: usize): usize {
  const kenar = a.sembolMerkezUzakligi + PAY
  const sutun = <i32>Math.ceil(a.yatayMesafe + 2 * kenar)
  const satir = <i32>Math.ceil(a.dikeyMesafe + 2 * kenar)
  const hucre = <i32>min(Math.ceil(hucreBoyu), EN_UZUN / max(sutun, satir))
  const no = seviyeSec(hucreBoyu, hucre)
  const genislik = sutun * hucre
  const resim = malloc(genislik * satir * hucre)
  // Where the corners of all cells are in the photograph, in 65536ths of a point.
  const ag = calloc((sutun + 1) * (satir + 1), 8)
  const olcek = <f64>(65536 >> no)
  for (let j = 0; j <= satir; j++) {
    for (let i = 0; i <= sutun; i++) {
      egriNokta(i - kenar, j - kenar)
      const p = ag + (j * (sutun + 1) + i) * 8
      store<i32>(p, <i32>(px * olcek) - 32768)
      store<i32>(p, <i32>(py * olcek) - 32768, 4)
    }
  }
  for (let j = 0; j < satir; j++) {
    for (let i = 0; i < sutun; i++) {
      const p = ag + (j * (sutun + 1) + i) * 8
      const hedef = resim + j * hucre * genislik + i * hucre
      hucreyiCiz(seviye(no), p, p + (sutun + 1) * 8, hedef, hucre, genislik)
    }
  }
  const yol = resimAl(resim, genislik, satir * hucre, klasor)
  free(ag)
  free(resim)
  return yol
}

/** Draws one cell between its corners, two above each other in `ust` and two in `alt`. */
function hucreyiCiz(r: Resim, ust: usize, alt: usize, hedef: usize, n: i32, genislik: i32): void {
  let x0 = load<i32>(ust)
  let y0 = load<i32>(ust, 4)
  let x1 = load<i32>(ust, 8)
  let y1 = load<i32>(ust, 12)
  const solX = (load<i32>(alt) - x0) / n
  const solY = (load<i32>(alt, 4) - y0) / n
  const sagX = (load<i32>(alt, 8) - x1) / n
  const sagY = (load<i32>(alt, 12) - y1) / n
  // Steps to the next point, which change from row to row: a division each would take as long as the row.
  let dx = (x1 - x0) / n
  let dy = (y1 - y0) / n
  const dxFarki = (sagX - solX) / n
  const dyFarki = (sagY - solY) / n
  const enSag = (r.genislik - 1) << 16
  const enAlt = (r.yukseklik - 1) << 16
  for (let j = 0; j < n; j++) {
    let x = x0
    let y = y0
    // A sheet may reach out of the photograph by its margin. Signs tell, for rows and columns are convex.
    const icinde =
      min(x0, x1) >= 0 && min(y0, y1) >= 0 && max(x0, x1) < enSag && max(y0, y1) < enAlt
    if (icinde) satiriCiz(r, hedef, x, y, dx, dy, n)
    else {
      for (let i = 0; i < n; i++, x += dx, y += dy) {
        store<u8>(hedef + i, aradaki(r, min(max(x, 0), enSag - 1), min(max(y, 0), enAlt - 1)))
      }
    }
    hedef += genislik
    x0 += solX
    y0 += solY
    x1 += sagX
    y1 += sagY
    dx += dxFarki
    dy += dyFarki
  }
}

function satiriCiz(r: Resim, hedef: usize, x: i32, y: i32, dx: i32, dy: i32, n: i32): void {
  const noktalar = r.noktalar
  const adim = r.adim
  const son = hedef + n
  let xler = dortAdim(x, dx)
  let yler = dortAdim(y, dy)
  const ileri = i32x4.splat(dx << 2)
  const asagi = i32x4.splat(dy << 2)
  for (; hedef + 4 <= son; hedef += 4) {
    const yerler = i32x4.add(
      i32x4.mul(i32x4.shr_s(yler, 16), i32x4.splat(adim)),
      i32x4.shr_s(xler, 16),
    )
    const dort = dortKaristir(noktalar, adim, yerler, i32x4.shr_s(xler, 9), i32x4.shr_s(yler, 9))
    const bayt = v128.shuffle<u8>(dort, dort, 0, 4, 8, 12, 0, 4, 8, 12, 0, 4, 8, 12, 0, 4, 8, 12)
    store<i32>(hedef, i32x4.extract_lane(bayt, 0))
    xler = i32x4.add(xler, ileri)
    yler = i32x4.add(yler, asagi)
  }
  x = i32x4.extract_lane(xler, 0)
  y = i32x4.extract_lane(yler, 0)
  for (; hedef < son; hedef++) {
    store<u8>(hedef, karistir(noktalar + (y >> 16) * adim + (x >> 16), adim, x, y))
    x += dx
    y += dy
  }
}

function dortAdim(x: i32, dx: i32): v128 {
  const d = i32x4.replace_lane(i32x4.splat(x), 1, x + dx)
  return i32x4.replace_lane(i32x4.replace_lane(d, 2, x + 2 * dx), 3, x + 3 * dx)
}

function aradaki(r: Resim, x: i32, y: i32): u32 {
  return karistir(r.noktalar + (y >> 16) * r.adim + (x >> 16), r.adim, x, y)
}

/** Between four points. Both rows stand in one number, so that they are blended together. */
function karistir(p: usize, adim: i32, x: i32, y: i32): u32 {
  const fx = <u64>((x >>> 8) & 255)
  const fy = (y >>> 8) & 255
  const dort = <u64>load<u16>(p) | ((<u64>load<u16>(p + adim)) << 32)
  const iki = (dort & 0xff000000ff) * (256 - fx) + ((dort >>> 8) & 0xff000000ff) * fx
  return (<u32>iki * (256 - fy) + <u32>(iki >>> 32) * fy) >>> 16
}
