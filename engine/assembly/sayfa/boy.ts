// How large a sheet's squares are: another paper size has others.

import { isik, seviyeKullan } from '../goruntu/ornek'
import { Izdusum, px, py } from './izdusum'

/** Places along a way over a square, from one side to the other. */
const YER = 41
const isiklar = memory.data(YER * 4)
/** White on both sides of it, in cells. */
const CEVRE: f64 = 0.5

/**
 * How much light each brightness stands for. A lens blurs light: so the middle of an edge stays where the light is half,
 * while half the brightness lies deeper in the black the more a picture is blurred.
 */
const TONLAR = 256
const isigi = memory.data(TONLAR * 4)
const US: f32 = 2.2

function isiklariYaz(): void {
  for (let i = 0; i < TONLAR; i++) store<f32>(isigi + i * 4, Mathf.pow(<f32>i / 255, US))
}

/** How wide squares seem, as shares of their sides and in order; there are six, each with two ways. */
const enler = memory.data(12 * 8)
let sayi = 0

export function boylaraBasla(): void {
  sayi = 0
  if (!load<f32>(isigi + 4)) isiklariYaz()
}

/** Measures a square across and down; `kenar` is the side that it should have. */
export function kareBoyuEkle(h: Izdusum, u: f64, v: f64, kenar: f64): void {
  seviyeKullan(0)
  enEkle(h, u, v, kenar, 1, 0)
  enEkle(h, u, v, kenar, 0, 1)
}

function enEkle(h: Izdusum, u: f64, v: f64, kenar: f64, yana: f64, asagi: f64): void {
  const yol = kenar + CEVRE
  let acik: f32 = 0
  let koyu: f32 = 1
  for (let k = 0; k < YER; k++) {
    const d = (yol * (k - YER / 2)) / (YER - 1)
    h.nokta(u + d * yana, v + d * asagi)
    const l = load<f32>(isigi + isik(<f32>px, <f32>py) * 4)
    store<f32>(isiklar + k * 4, l)
    acik = max(acik, l)
    koyu = min(koyu, l)
  }
  const yarim = (acik + koyu) / 2
  const en = ((kenaraKadar(yarim, 1) + kenaraKadar(yarim, -1)) / (YER - 1)) * (yol / kenar)
  let i = sayi++
  for (; i > 0 && load<f64>(enler + i * 8 - 8) > en; i--) {
    store<f64>(enler + i * 8, load<f64>(enler + i * 8 - 8))
  }
  store<f64>(enler + i * 8, en)
}

/** Steps from the middle to where the light reaches this much. */
function kenaraKadar(yarim: f32, yon: i32): f64 {
  let onceki = load<f32>(isiklar + (YER / 2) * 4)
  for (let k = 1; k <= YER / 2; k++) {
    const l = load<f32>(isiklar + (YER / 2 + yon * k) * 4)
    if (l >= yarim) return k - <f64>((l - yarim) / max(l - onceki, 0.0001))
    onceki = l
  }
  return YER / 2
}

/** How wide they may seem, with this form's as 1: bent corners are shorter. */
const EN_DAR: f64 = 0.89
const EN_GENIS: f64 = 1.15

/** Whether the squares that were measured are this form's. The middle one of their widths and heights tells. */
export function boylarUyuyorMu(): bool {
  const p = enler + (sayi >> 1) * 8
  const orta = (load<f64>(p - 8) + load<f64>(p)) / 2
  return orta >= EN_DAR && orta <= EN_GENIS
}
