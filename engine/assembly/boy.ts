// How large a sheet's squares are: another paper size has others.

import { Izdusum, px, py } from './izdusum'
import { isik, seviyeKullan } from './ornek'

/** Places along a way over a square. */
const YER = 41
const isiklar = memory.data(YER * 4)
/** White on both sides of it, in cells. */
const CEVRE: f64 = 0.5

/** How wide squares seem, as shares of the ways over them and in order; there are six, each with two ways. */
const enler = memory.data(12 * 8)
let sayi = 0

export function boylaraBasla(): void {
  sayi = 0
}

/** Measures a square across and down; `kenar` is the side that it should have. */
export function kareBoyuEkle(h: Izdusum, u: f64, v: f64, kenar: f64): void {
  seviyeKullan(0)
  enEkle(h, u, v, kenar, 1, 0)
  enEkle(h, u, v, kenar, 0, 1)
}

/** Counts the dark places on the way over a square. */
function enEkle(h: Izdusum, u: f64, v: f64, kenar: f64, yana: f64, asagi: f64): void {
  const yol = kenar + CEVRE
  let acik = 0
  let koyu = 255
  for (let k = 0; k < YER; k++) {
    const d = (yol * (k - YER / 2)) / (YER - 1)
    h.nokta(u + d * yana, v + d * asagi)
    const l = isik(<f32>px, <f32>py)
    store<i32>(isiklar + k * 4, l)
    acik = max(acik, l)
    koyu = min(koyu, l)
  }
  let dolu = 0
  for (let k = 0; k < YER; k++) if (load<i32>(isiklar + k * 4) * 2 < acik + koyu) dolu++
  const en = (<f64>dolu / (YER - 1)) * (yol / kenar)
  let i = sayi++
  for (; i > 0 && load<f64>(enler + i * 8 - 8) > en; i--) {
    store<f64>(enler + i * 8, load<f64>(enler + i * 8 - 8))
  }
  store<f64>(enler + i * 8, en)
}

/** How wide they may seem, with this form's as 1: bent corners are shorter. */
const EN_DAR: f64 = 0.92
const EN_GENIS: f64 = 1.15

/** Whether the squares that were measured are this form's. The middle one of their widths and heights tells. */
export function boylarUyuyorMu(): bool {
  const p = enler + (sayi >> 1) * 8
  const orta = (load<f64>(p - 8) + load<f64>(p)) / 2
  return orta >= EN_DAR && orta <= EN_GENIS
}
