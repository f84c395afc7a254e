// Finds a black square of known size near a place of the sheet.

import { dortIsik, dortTopla, isik } from '../goruntu/ornek'
import { Izdusum, px, py } from './izdusum'

/** Where the last search found the square, in cells of the sheet, how surely, and how dark it is: 0 to 1. */
export let kareU: f64 = 0
export let kareV: f64 = 0
export let kareNetligi: f32 = 0
export let kareKoyulugu: f32 = 0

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

/** The same at four places. */
function dortAl(u: v128, v: v128): v128 {
  const x = f32x4.add(f32x4.mul(u, f32x4.splat(ax)), f32x4.mul(v, f32x4.splat(bx)))
  const y = f32x4.add(f32x4.mul(u, f32x4.splat(ay)), f32x4.mul(v, f32x4.splat(by)))
  return dortIsik(f32x4.add(x, f32x4.splat(mx)), f32x4.add(y, f32x4.splat(my)))
}

/**
 * How much darker than the white around it a square of half sides `ku` and `kv` is at this place. Where even the whitest
 * paper around it would leave less than `enAz`, the answer is -1: most places are bright themselves.
 */
function benzerlik(u: f32, v: f32, ku: f32, kv: f32, enAz: f32 = -1): f32 {
  const ortaU = f32x4.splat(u)
  const ortaV = f32x4.splat(v)
  // Its corners count as much as its middle, or a filled bubble would do as well.
  const i = f32x4.splat(ku * 0.72)
  const j = f32x4.splat(kv * 0.72)
  const koseU = f32x4.add(ortaU, f32x4.mul(i, f32x4(-1, 1, -1, 1)))
  const koseV = f32x4.add(ortaV, f32x4.mul(j, f32x4(-1, -1, 1, 1)))
  const kenarU = f32x4.add(ortaU, f32x4.mul(i, f32x4(0, -1, 1, 0)))
  const kenarV = f32x4.add(ortaV, f32x4.mul(j, f32x4(-1, 0, 0, 1)))
  const koyu = isikAl(u, v) + dortTopla(i32x4.add(dortAl(koseU, koseV), dortAl(kenarU, kenarV)))
  if (EN_COK_BENZERLIK - <f32>koyu / (9 * 255) < enAz) return -1
  // On one side the frame is only 0.3 cell away, so the white is looked for right beside the square.
  const x = f32x4.mul(f32x4.splat(ku * 1.3), f32x4(-1, -1, 1, 1))
  const y = f32x4.mul(f32x4.splat(kv * 1.3), f32x4(-1, -1, 1, 1))
  const altUst = dortAl(koseU, f32x4.add(ortaV, y))
  const yanlar = dortAl(f32x4.add(ortaU, x), f32x4.add(ortaV, f32x4.mul(j, f32x4(-1, 1, -1, 1))))
  const ust = i32x4.extract_lane(altUst, 0) + i32x4.extract_lane(altUst, 1)
  const alt = i32x4.extract_lane(altUst, 2) + i32x4.extract_lane(altUst, 3)
  const sol = i32x4.extract_lane(yanlar, 0) + i32x4.extract_lane(yanlar, 1)
  const sag = i32x4.extract_lane(yanlar, 2) + i32x4.extract_lane(yanlar, 3)
  const acik = <f32>(ust + alt + sol + sag) / 8
  const enKoyuKenar = <f32>min(min(ust, alt), min(sol, sag)) / 2
  // A line or the edge of a shadow has white on two sides only.
  return ((acik + enKoyuKenar) / 2 - <f32>koyu / 9) / max(acik, 16)
}

/** Of black on white, with room for rounding. */
const EN_COK_BENZERLIK: f32 = 1.001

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
  const ortadaki = benzerlik(0, 0, k, k)
  let enIyi: f32 = -1
  iu = 0
  iv = 0
  const adim = k * 0.45
  const nu = <i32>Math.ceil(ru / adim)
  const nv = <i32>Math.ceil(rv / adim)
  for (let j = -nv; j <= nv; j++) {
    for (let i = -nu; i <= nu; i++) {
      // Of two alike, the nearer one.
      const bedel = <f32>(i * i + j * j) * adim * adim * 0.03
      const b = benzerlik(<f32>i * adim, <f32>j * adim, k, k, max(enIyi, ortadaki) + bedel) - bedel
      if (b <= enIyi) continue
      enIyi = b
      iu = <f32>i * adim
      iv = <f32>j * adim
    }
  }
  for (let tur = 0; tur < 3; tur++) ortala(k)
  kareKoyulugu = koyuluk(k)
  const kisa = k * KISALMA
  const duz = max(benzerlik(iu, iv, k, k), benzerlik(iu, iv, kisa, kisa))
  const egik = max(benzerlik(iu, iv, kisa, k), benzerlik(iu, iv, k, kisa))
  kareNetligi = max(duz, egik) / max(karsitlik(k), 0.15)
  kareU = u + iu
  kareV = v + iv
}

/** How short a square may be seen where the sheet's corner is bent. */
const KISALMA: f32 = 0.75

/** How dark the place is, as a share of the brightness around it. */
function koyuluk(k: f32): f32 {
  let acik = 1
  let toplam = 0
  for (let j = -1; j <= 1; j++) {
    for (let i = -1; i <= 1; i++) {
      toplam += isikAl(iu + <f32>i * k * 0.5, iv + <f32>j * k * 0.5)
      acik = max(acik, isikAl(iu + <f32>i * (k + 0.3), iv + <f32>j * (k + 0.3)))
    }
  }
  return 1 - <f32>toplam / <f32>acik / 9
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
  const kagit = isikAl(iu - yu * (k + 0.3), iv - yv * (k + 0.3))
  for (let yan: f32 = -1; yan <= 1; yan++) {
    const u = iu + yv * yan * k
    const v = iv + yu * yan * k
    let enAcik = koyu
    let enKoyu = 255
    let dusus = 0
    for (let d: f32 = 0; d < k + 1.3; d += 0.1) {
      const l = isikAl(u + yu * d, v + yv * d)
      enAcik = max(enAcik, l)
      dusus = max(dusus, enAcik - l)
      if (d > k + 0.2) enKoyu = min(enKoyu, l)
    }
    // Where the corner is bent, the frame lies nearer, and the light between them shows where it begins.
    if (enKoyu > kagit - (kagit - koyu) / 4 && dusus * 5 < kagit - koyu) return false
  }
  return true
}
