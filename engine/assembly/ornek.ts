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

/** Length on the whole picture in 65536ths of a point of the level, for quick steps without blending. */
export function sabitNokta(uzunluk: f32): i32 {
  return <i32>(uzunluk * olcek * 256)
}

/** The point nearest to such a place. */
export function ustAdres(x: i32, y: i32): usize {
  const sutun = min(max(x >> 16, 0), enSagNokta)
  const satir = min(max(y >> 16, 0), enAltNokta)
  return noktalar + satir * adim + sutun
}
