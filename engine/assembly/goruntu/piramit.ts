// The picture in halves, quarters and so on: the sheet is looked for in a small one, and bubbles are
// sampled in the smallest that still shows them sharply.
import { yer } from '../bellek'

/** A grey picture, one byte a point. */
@unmanaged
export class Resim {
  noktalar: usize
  genislik: i32
  yukseklik: i32
  /** Bytes from one row to the next. */
  adim: i32
}

export const EN_COK_SEVIYE = 6
const seviyeler = memory.data(EN_COK_SEVIYE * 16)
export let seviyeSayisi = 0
/** The level in which the sheet is looked for. There is a smaller one for the print of near sheets. */
export let aramaSeviyesi = 0

export function seviye(i: i32): Resim {
  return changetype<Resim>(seviyeler + i * 16)
}

/** What the levels need together; the first one lies where the caller has it. */
export function piramitBoyutu(genislik: i32, yukseklik: i32): usize {
  return (
    (<usize>genislik * yukseklik * 11) / 32 + (<usize>(genislik + yukseklik) + 64) * EN_COK_SEVIYE
  )
}

export function piramitKur(noktalar: usize, genislik: i32, yukseklik: i32, enUzun: i32): void {
  const ilk = seviye(0)
  ilk.noktalar = noktalar
  ilk.genislik = genislik
  ilk.yukseklik = yukseklik
  ilk.adim = genislik
  seviyeSayisi = 1
  while (seviyeSayisi < EN_COK_SEVIYE) {
    const onceki = seviye(seviyeSayisi - 1)
    if (max(onceki.genislik, onceki.yukseklik) <= enUzun) break
    yariyaIndir(onceki, seviye(seviyeSayisi))
    seviyeSayisi++
  }
  aramaSeviyesi = seviyeSayisi - 1
  const son = seviye(aramaSeviyesi)
  if (seviyeSayisi === EN_COK_SEVIYE || min(son.genislik, son.yukseklik) < EN_AZ_BOY) return
  yariyaIndir(son, seviye(seviyeSayisi))
  seviyeSayisi++
}
/** Nothing can be seen in a smaller picture. */
const EN_AZ_BOY = 64

function yariyaIndir(buyuk: Resim, kucuk: Resim): void {
  const genislik = buyuk.genislik >> 1
  const yukseklik = buyuk.yukseklik >> 1
  const noktalar = yer(genislik * yukseklik)
  kucuk.noktalar = noktalar
  kucuk.genislik = genislik
  kucuk.yukseklik = yukseklik
  kucuk.adim = genislik
  const iki = i16x8.splat(2)
  for (let y = 0; y < yukseklik; y++) {
    let a = buyuk.noktalar + 2 * y * buyuk.adim
    let hedef = noktalar + y * genislik
    const son = hedef + genislik
    for (; hedef + 16 <= son; hedef += 16, a += 32) {
      const b = a + buyuk.adim
      const sol = v128.add<i16>(
        i16x8.extadd_pairwise_i8x16_u(v128.load(a)),
        i16x8.extadd_pairwise_i8x16_u(v128.load(b)),
      )
      const sag = v128.add<i16>(
        i16x8.extadd_pairwise_i8x16_u(v128.load(a, 16)),
        i16x8.extadd_pairwise_i8x16_u(v128.load(b, 16)),
      )
      v128.store(
        hedef,
        i8x16.narrow_i16x8_u(
          i16x8.shr_u(v128.add<i16>(sol, iki), 2),
          i16x8.shr_u(v128.add<i16>(sag, iki), 2),
        ),
      )
    }
    for (; hedef < son; hedef++, a += 2) {
      const b = a + buyuk.adim
      const t = <u32>load<u8>(a) + load<u8>(a, 1) + load<u8>(b) + load<u8>(b, 1)
      store<u8>(hedef, (t + 2) >> 2)
    }
  }
}

/** Luminance as a camera gives it, from blue, green, red and alpha. */
export function griyeCevir(pikseller: usize, hedef: usize, sayi: i32): void {
  const son = hedef + sayi
  const agirliklar = i16x8(29, 150, 77, 0, 29, 150, 77, 0)
  const yarim = i32x4.splat(128)
  for (; hedef + 8 <= son; hedef += 8, pikseller += 32) {
    const a = dortGri(v128.load(pikseller), agirliklar, yarim)
    const b = dortGri(v128.load(pikseller, 16), agirliklar, yarim)
    const ikisi = i16x8.narrow_i32x4_u(a, b)
    v128.store64_lane(hedef, i8x16.narrow_i16x8_u(ikisi, ikisi), 0)
  }
  for (; hedef < son; hedef++, pikseller += 4) {
    const t = 29 * <u32>load<u8>(pikseller) + 150 * <u32>load<u8>(pikseller, 1)
    store<u8>(hedef, (t + 77 * <u32>load<u8>(pikseller, 2) + 128) >> 8)
  }
}

function dortGri(p: v128, agirliklar: v128, yarim: v128): v128 {
  const a = i32x4.dot_i16x8_s(i16x8.extend_low_i8x16_u(p), agirliklar)
  const b = i32x4.dot_i16x8_s(i16x8.extend_high_i8x16_u(p), agirliklar)
  const cift = v128.shuffle<i32>(a, b, 0, 2, 4, 6)
  const tek = v128.shuffle<i32>(a, b, 1, 3, 5, 7)
  return i32x4.shr_u(v128.add<i32>(v128.add<i32>(cift, tek), yarim), 8)
}
