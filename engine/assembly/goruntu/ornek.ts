// Reads brightness between the points of a picture.
import { Resim, seviye, seviyeSayisi } from './piramit'

let noktalar: usize = 0
let adim = 0
let enSag = 0
let enAlt = 0
let enSagNokta = 0
let enAltNokta = 0
/** Points of the chosen level for one of the whole picture. */
let olcek: f32 = 1

/** Samples from now on in the smallest level that has at least `enAz` points a cell. */
export function seviyeSec(hucre: f64, enAz: f64): i32 {
  let i = 0
  while (i + 1 < seviyeSayisi && hucre / 2 >= enAz) {
    hucre /= 2
    i++
  }
  seviyeKullan(i)
  return i
}

export function seviyeKullan(i: i32): void {
  const resim: Resim = seviye(i)
  noktalar = resim.noktalar
  adim = resim.adim
  enSag = (resim.genislik - 1) * 256 - 1
  enAlt = (resim.yukseklik - 1) * 256 - 1
  enSagNokta = resim.genislik - 1
  enAltNokta = resim.yukseklik - 1
  olcek = <f32>256 / <f32>(1 << i)
}

/** The brightness at a point of the whole picture, 0 to 255. Beyond the edge it is that of the edge. */
export function isik(x: f32, y: f32): i32 {
  const sx = min(max(<i32>(x * olcek) - 128, 0), enSag)
  const sy = min(max(<i32>(y * olcek) - 128, 0), enAlt)
  const p = noktalar + (sy >> 8) * adim + (sx >> 8)
  const fx = sx & 255
  const fy = sy & 255
  const ust = <i32>load<u8>(p) * (256 - fx) + <i32>load<u8>(p, 1) * fx
  const alt = <i32>load<u8>(p + adim) * (256 - fx) + <i32>load<u8>(p + adim, 1) * fx
  return (ust * (256 - fy) + alt * fy) >> 16
}

/** The brightness at four points at once, given and answered as 32-bit lanes. */
export function dortIsik(x: v128, y: v128): v128 {
  const sx = sinirla(x, enSag)
  const sy = sinirla(y, enAlt)
  const yerler = i32x4.add(i32x4.mul(i32x4.shr_s(sy, 8), i32x4.splat(adim)), i32x4.shr_s(sx, 8))
  return dortKaristir(noktalar, adim, yerler, i32x4.shr_s(sx, 1), i32x4.shr_s(sy, 1))
}

/** Blends what lies at four places with what follows below and at the side, by 128ths of the way there. */
export function dortKaristir(noktalar: usize, adim: i32, yerler: v128, x: v128, y: v128): v128 {
  const a = noktalar + i32x4.extract_lane(yerler, 0)
  const b = noktalar + i32x4.extract_lane(yerler, 1)
  const c = noktalar + i32x4.extract_lane(yerler, 2)
  const d = noktalar + i32x4.extract_lane(yerler, 3)
  const ust = ikiserAl(a, b, c, d)
  const alt = ikiserAl(a + adim, b + adim, c + adim, d + adim)
  // So the sums of both directions fit without rounding in between.
  const fx = v128.and(x, i32x4.splat(127))
  const fy = v128.and(y, i32x4.splat(127))
  const asagi = v128.or(fy, i32x4.shl(fy, 16))
  const yukari = i16x8.sub(i16x8.splat(128), asagi)
  const ikisi = i16x8.add(i16x8.mul(ust, yukari), i16x8.mul(alt, asagi))
  const yana = v128.or(i32x4.sub(i32x4.splat(128), fx), i32x4.shl(fx, 16))
  return i32x4.shr_u(i32x4.dot_i16x8_s(ikisi, yana), 14)
}

function sinirla(x: v128, enCok: i32): v128 {
  const s = i32x4.trunc_sat_f32x4_s(f32x4.mul(x, f32x4.splat(olcek)))
  const icinde = i32x4.max_s(i32x4.sub(s, i32x4.splat(128)), i32x4.splat(0))
  return i32x4.min_s(icinde, i32x4.splat(enCok))
}

/** Two points from each place, side by side in 16 bits each. */
function ikiserAl(a: usize, b: usize, c: usize, d: usize): v128 {
  let iki = v128.load16_lane(a, i32x4.splat(0), 0)
  iki = v128.load16_lane(b, iki, 2)
  iki = v128.load16_lane(c, iki, 4)
  iki = v128.load16_lane(d, iki, 6)
  return v128.and(v128.or(iki, i32x4.shl(iki, 8)), i32x4.splat(0xff00ff))
}

/** The sum of four numbers of 32 bits. */
export function dortTopla(t: v128): i32 {
  return (
    i32x4.extract_lane(t, 0) +
    i32x4.extract_lane(t, 1) +
    i32x4.extract_lane(t, 2) +
    i32x4.extract_lane(t, 3)
  )
}

/** Length on the whole picture in 65536ths of a point of the level, for quick steps without blending. */
export function sabitNokta(uzunluk: f32): i32 {
  return <i32>(uzunluk * olcek * 256)
}

/** The points nearest to four such places. */
export function dortNokta(x: v128, y: v128): v128 {
  const sifir = i32x4.splat(0)
  const sutun = i32x4.min_s(i32x4.max_s(i32x4.shr_s(x, 16), sifir), i32x4.splat(enSagNokta))
  const satir = i32x4.min_s(i32x4.max_s(i32x4.shr_s(y, 16), sifir), i32x4.splat(enAltNokta))
  const yerler = i32x4.add(i32x4.mul(satir, i32x4.splat(adim)), sutun)
  let dort = v128.load8_lane(noktalar + i32x4.extract_lane(yerler, 0), sifir, 0)
  dort = v128.load8_lane(noktalar + i32x4.extract_lane(yerler, 1), dort, 4)
  dort = v128.load8_lane(noktalar + i32x4.extract_lane(yerler, 2), dort, 8)
  return v128.load8_lane(noktalar + i32x4.extract_lane(yerler, 3), dort, 12)
}
