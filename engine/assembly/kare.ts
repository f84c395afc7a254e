// Finds a black square of known size near a place of the sheet.

import { Izdusum, px, py } from './izdusum'
import { isik } from './ornek'

/** Where the last search found the square, in cells of the sheet, and how surely: 0 to 1. */
export let kareU: f64 = 0
export let kareV: f64 = 0
export let kareNetligi: f32 = 0

let mx: f32 = 0
let my: f32 = 0
/** One cell across and down the sheet, in points of the picture. */
let ax: f32 = 0
let ay: f32 = 0
let bx: f32 = 0
let by: f32 = 0
/** The place under test, in cells from where the search began. */
let iu: f32 = 0
let iv: f32 = 0

function isikAl(u: f32, v: f32): i32 {
  return isik(mx + u * ax + v * bx, my + u * ay + v * by)
}

/** How much darker a square of half side `k` at this place is than the white around it. */
function benzerlik(u: f32, v: f32, k: f32): f32 {
  // Its corners count as much as its middle, or a filled bubble would do as well.
  const i: f32 = k * 0.72
  const koyu =
    isikAl(u - i, v - i) +
    isikAl(u, v - i) +
    isikAl(u + i, v - i) +
    isikAl(u - i, v) +
    isikAl(u, v) +
    isikAl(u + i, v) +
    isikAl(u - i, v + i) +
    isikAl(u, v + i) +
    isikAl(u + i, v + i)
  // On one side the frame is only 0.3 cell away, so the white is looked for right beside the square.
  const d: f32 = k + 0.15
  const ust = isikAl(u - i, v - d) + isikAl(u + i, v - d)
  const alt = isikAl(u - i, v + d) + isikAl(u + i, v + d)
  const sol = isikAl(u - d, v - i) + isikAl(u - d, v + i)
  const sag = isikAl(u + d, v - i) + isikAl(u + d, v + i)
  const acik = <f32>(ust + alt + sol + sag) / 8
  const enKoyuKenar = <f32>min(min(ust, alt), min(sol, sag)) / 2
  // A line or the edge of a shadow has white on two sides only.
  return ((acik + enKoyuKenar) / 2 - <f32>koyu / 9) / max(acik, 16)
}

/** Searches up to `ru` and `rv` cells around a place for a square with this side. */
export function kareAra(h: Izdusum, u: f64, v: f64, kenar: f64, ru: f64, rv: f64): void {
  h.nokta(u + 0.5, v)
  const sagX = px
  const sagY = py
  h.nokta(u - 0.5, v)
  ax = <f32>(sagX - px)
  ay = <f32>(sagY - py)
  h.nokta(u, v + 0.5)
  const altX = px
  const altY = py
  h.nokta(u, v - 0.5)
  bx = <f32>(altX - px)
  by = <f32>(altY - py)
  h.nokta(u, v)
  mx = <f32>px
  my = <f32>py

  const k = <f32>(kenar / 2)
  let enIyi: f32 = -1
  iu = 0
  iv = 0
  const adim = k * 0.45
  const nu = <i32>Math.ceil(ru / adim)
  const nv = <i32>Math.ceil(rv / adim)
  for (let j = -nv; j <= nv; j++) {
    for (let i = -nu; i <= nu; i++) {
      // Of two alike, the nearer one.
      const uzaklik = <f32>(i * i + j * j) * adim * adim
      const b = benzerlik(<f32>i * adim, <f32>j * adim, k) - uzaklik * 0.03
      if (b <= enIyi) continue
      enIyi = b
      iu = <f32>i * adim
      iv = <f32>j * adim
    }
  }
  for (let tur = 0; tur < 3; tur++) ortala(k)
  kareNetligi = benzerlik(iu, iv, k) / max(karsitlik(k), 0.15)
  kareU = u + iu
  kareV = v + iv
}

/** How far apart the lightest and the darkest place are here: a dull picture must not hide a good square. */
function karsitlik(k: f32): f32 {
  const d: f32 = k + 0.4
  let acik = 1
  let koyu = 255
  for (let j = -3; j <= 3; j++) {
    for (let i = -3; i <= 3; i++) {
      const l = isikAl(iu + (d / 3) * <f32>i, iv + (d / 3) * <f32>j)
      acik = max(acik, l)
      koyu = min(koyu, l)
    }
  }
  return <f32>(acik - koyu) / <f32>acik
}

/** Moves iu, iv to the middle of what is dark there. */
function ortala(k: f32): void {
  const d: f32 = k + 0.15
  const adim: f32 = d / 5
  let acik = 0
  let koyu = 255
  for (let j: f32 = -5; j <= 5; j += 5) {
    for (let i: f32 = -5; i <= 5; i += 5) {
      const l = isikAl(iu + i * adim, iv + j * adim)
      acik = max(acik, l)
      koyu = min(koyu, l)
    }
  }
  // Half way, so that the grey between a blurred square and the frame doesn't pull.
  const esik = koyu + (((acik - koyu) * 5) >> 3)
  let toplam = 0
  let u: f32 = 0
  let v: f32 = 0
  for (let j = -5; j <= 5; j++) {
    for (let i = -5; i <= 5; i++) {
      const agirlik = esik - isikAl(iu + <f32>i * adim, iv + <f32>j * adim)
      if (agirlik <= 0) continue
      toplam += agirlik
      u += <f32>(agirlik * i)
      v += <f32>(agirlik * j)
    }
  }
  if (!toplam) return
  iu += (u / <f32>toplam) * adim
  iv += (v / <f32>toplam) * adim
}

/**
 * Whether the frame runs past the square that was last found, on the side `yu`, `yv`. Where a finger hides a corner
 * square, the search ends at a filled bubble, which has no frame beside it.
 */
export function cerceveYaninda(yu: f32, yv: f32, kenar: f64): bool {
  const k = <f32>(kenar / 2)
  const koyu = isikAl(iu, iv)
  const acik = (isikAl(iu - yu * (k + 0.3), iv - yv * (k + 0.3)) + koyu) / 2
  for (let yan: f32 = -1; yan <= 1; yan++) {
    const u = iu + yv * yan * k
    const v = iv + yu * yan * k
    let enKoyu = 255
    for (let d: f32 = k + 0.25; d < k + 1.3; d += 0.1)
      enKoyu = min(enKoyu, isikAl(u + yu * d, v + yv * d))
    if (enKoyu > acik + (acik - koyu) / 2) return false
  }
  return true
}
