// Finds a corner square by the other three, where a shadow or something on the desk hides where the frame ends.

import { isik } from '../goruntu/ornek'
import { Resim, seviye } from '../goruntu/piramit'
import { Ayarlar } from '../yapilar'
import { SEMBOL_PAYI } from './cerceve'
import { Izdusum, odakUzakligi, px, py } from './izdusum'
import { kareAra, kareNetligi, kareU, kareV } from './kare'

/** By how much nearer or further than the corner across a corner may be, and in which steps that is tried. */
const EN_COK_DERIN: f64 = 0.36
const ADIM: f64 = 0.02
/** How far the angle between the sides may be from a right one, as its cosine, and their lengths from the form's. */
const EN_COK_EGRI: f64 = 0.06
/** Cells around each place in which the square is looked for: as far as a step leads. */
const PAY: f64 = 0.6

const duzlem = changetype<Izdusum>(memory.data(64))
const deneme = memory.data(64)

/** The light that reaches a point of the picture comes from this direction, with 1 straight ahead. */
let isinX: f64 = 0
let isinY: f64 = 0
let ortaX: f64 = 0
let ortaY: f64 = 0
let odak: f64 = 1

function isin(koseler: usize, i: i32): void {
  const p = koseler + (i & 3) * 16
  isinX = (load<f64>(p) - ortaX) / odak
  isinY = (load<f64>(p, 8) - ortaY) / odak
}

/**
 * Three corners alone don't tell how the sheet is tilted. So all ways are tried in which it can lie before a phone. Puts
 * the corner `eksik` where a square with a frame is seen best, if one is seen as surely as `enAz`, and no further inside
 * of `cerceve` than the others: the sheet goes on beyond a mark. `hucre` is how many points a cell has.
 */
export function dorduncuyuAra(
  koseler: usize,
  eksik: i32,
  a: Ayarlar,
  cerceve: usize,
  hucre: f64,
  enAz: f32,
): bool {
  const en = a.yatayMesafe
  const boy = a.dikeyMesafe
  const sembol = a.sembolBoyu
  const resim: Resim = seviye(0)
  odak = odakUzakligi(resim.genislik, resim.yukseklik)
  ortaX = <f64>resim.genislik / 2
  ortaY = <f64>resim.yukseklik / 2
  isin(koseler, eksik + 2)
  const x0 = isinX
  const y0 = isinY
  isin(koseler, eksik + 1)
  const x1 = isinX
  const y1 = isinY
  isin(koseler, eksik + 3)
  const x2 = isinX
  const y2 = isinY
  const oran = eksik & 1 ? en / boy : boy / en
  const u = eksik === 1 || eksik === 2 ? en : 0
  const v = eksik >= 2 ? boy : 0
  memory.copy(deneme, koseler, 64)
  let enIyi = enAz
  let enIceride: f64 = 0
  for (let i = 1; i < 4; i++) enIceride = max(enIceride, iceride(cerceve, (eksik + i) & 3, koseler))
  enIceride += EN_COK_ICERIDE * hucre
  for (let z1 = -EN_COK_DERIN; z1 <= EN_COK_DERIN; z1 += ADIM) {
    const ax = (1 + z1) * x1 - x0
    const ay = (1 + z1) * y1 - y0
    const ilkBoy = Math.sqrt(ax * ax + ay * ay + z1 * z1)
    for (let z2 = -EN_COK_DERIN; z2 <= EN_COK_DERIN; z2 += ADIM) {
      const bx = (1 + z2) * x2 - x0
      const by = (1 + z2) * y2 - y0
      const ikinciBoy = Math.sqrt(bx * bx + by * by + z2 * z2)
      if (abs(ax * bx + ay * by + z1 * z2) > ilkBoy * ikinciBoy * EN_COK_EGRI) continue
      if (abs(ilkBoy / ikinciBoy / oran - 1) > EN_COK_EGRI) continue
      const z = 1 + z1 + z2
      store<f64>(deneme + eksik * 16, ortaX + (odak * (x0 + ax + bx)) / z)
      store<f64>(deneme + eksik * 16, ortaY + (odak * (y0 + ay + by)) / z, 8)
      duzlem.kur(0, 0, en, boy, deneme)
      kareAra(duzlem, u, v, sembol, PAY, PAY)
      if (kareNetligi <= enIyi) continue
      duzlem.nokta(kareU, kareV)
      store<f64>(deneme + eksik * 16, px)
      store<f64>(deneme + eksik * 16, py, 8)
      if (iceride(cerceve, eksik, deneme) > enIceride) continue
      duzlem.kur(0, 0, en, boy, deneme)
      if (!cerceveVarMi(u, v, u > 0 ? 1 : -1, 0, sembol)) continue
      if (!cerceveVarMi(u, v, 0, v > 0 ? 1 : -1, sembol)) continue
      enIyi = kareNetligi
      memory.copy(koseler + eksik * 16, deneme + eksik * 16, 16)
    }
  }
  return enIyi > enAz
}

/** Cells from the corner between which the frame beside it is looked at: further on it may bend. */
const ILK: f64 = 2.5
const SON: f64 = 8
const KENAR_ADIMI: f64 = 0.5
/** Cells across it: from the paper inside to behind a thin frame, which lies further out. */
const ICERI: f64 = -0.7
const CERCEVE_ICI: f64 = -0.1
const DISARI: f64 = 0.6
/** How much darker than that paper it is at least. */
const EN_AZ_KOYU: f32 = 0.1

/** Whether the frame runs where the corner `u`, `v` has it, on the side `yu`, `yv`. A mark that passes for it lies askew. */
function cerceveVarMi(u: f64, v: f64, yu: f64, yv: f64, sembol: f64): bool {
  const ic = sembol / 2 + SEMBOL_PAYI
  // Along the side, towards the rest of the sheet.
  const bu = yu ? 0 : u > 0 ? -1 : 1
  const bv = yu ? (v > 0 ? -1 : 1) : 0
  let kagit = 0
  let enKoyu = i32.MAX_VALUE
  for (let d = ICERI; d < DISARI; d += 0.1) {
    let toplam = 0
    for (let t = ILK; t < SON; t += KENAR_ADIMI) {
      duzlem.nokta(u + yu * (ic + d) + bu * t, v + yv * (ic + d) + bv * t)
      toplam += isik(<f32>px, <f32>py)
    }
    if (d < CERCEVE_ICI) kagit = max(kagit, toplam)
    else enKoyu = min(enKoyu, toplam)
  }
  return <f32>enKoyu < <f32>kagit * (1 - EN_AZ_KOYU)
}

/** How many cells further inside it may lie. */
const EN_COK_ICERIDE: f64 = 0.1

/** How many points a corner lies inside of a quadrilateral, from the further one of the two sides that meet there. */
function iceride(cerceve: usize, i: i32, koseler: usize): f64 {
  return max(kenardan(cerceve, i, koseler + i * 16), kenardan(cerceve, i + 3, koseler + i * 16))
}

/** How far a place is to the right of side `i`. */
function kenardan(cerceve: usize, i: i32, yer: usize): f64 {
  const p = cerceve + (i & 3) * 16
  const q = cerceve + ((i + 1) & 3) * 16
  const x = load<f64>(q) - load<f64>(p)
  const y = load<f64>(q, 8) - load<f64>(p, 8)
  const uzak = x * (load<f64>(yer, 8) - load<f64>(p, 8)) - y * (load<f64>(yer) - load<f64>(p))
  return uzak / Math.sqrt(x * x + y * y)
}
