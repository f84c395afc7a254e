// Small pictures of single cells, and how to compare them. Beside a bubble stand others like it, so that such a
// picture can be moved in a circle.
import { Baloncuk } from '../izgara/form'
import { dortNokta, dortTopla, sabitNokta } from './ornek'

/** Points along the side, and bytes of the whole. */
export const N = 8
export const HUCRE_BOYU = N * N * 4
const NF: f32 = 8

/** The cell that was last read: its points, their mean, and how far they differ from it. */
export const hucre = memory.data(HUCRE_BOYU)
export let ortalama: f32 = 0
export let yayilim: f32 = 0
/** The square of that, which is 0 where light has left nothing. */
let yayilimKaresi: f32 = 0

/** The mean around each of four places, a quarter of the way to the next ones. */
function cevresi(x: v128, y: v128, adimX: i32, adimY: i32, altX: i32, altY: i32): v128 {
  let toplam = i32x4.splat(2)
  for (let asagi = -1; asagi <= 1; asagi += 2) {
    for (let saga = -1; saga <= 1; saga += 2) {
      const yana = i32x4.splat((adimX * saga + altX * asagi) / 4)
      const alta = i32x4.splat((adimY * saga + altY * asagi) / 4)
      toplam = i32x4.add(toplam, dortNokta(i32x4.add(x, yana), i32x4.add(y, alta)))
    }
  }
  return i32x4.shr_s(toplam, 2)
}

/** Reads a cell. Single points may miss a thin stroke: `ince` takes four for each. */
export function hucreyiOku(b: Baloncuk, ince: bool = false): void {
  const adimX = sabitNokta(b.sagX / NF)
  const adimY = sabitNokta(b.sagY / NF)
  const altX = sabitNokta(b.altX / NF)
  const altY = sabitNokta(b.altY / NF)
  let x0 = sabitNokta(b.x) - ((adimX + altX) * (N - 1)) / 2
  let y0 = sabitNokta(b.y) - ((adimY + altY) * (N - 1)) / 2
  const sira = i32x4(0, 1, 2, 3)
  const yanaX = i32x4.mul(sira, i32x4.splat(adimX))
  const yanaY = i32x4.mul(sira, i32x4.splat(adimY))
  let toplam = i32x4.splat(0)
  let kareler = i32x4.splat(0)
  for (let p = hucre; p < hucre + HUCRE_BOYU; p += N * 4) {
    for (let i = 0; i < N; i += 4) {
      const x = i32x4.add(yanaX, i32x4.splat(x0 + i * adimX))
      const y = i32x4.add(yanaY, i32x4.splat(y0 + i * adimY))
      const l = ince ? cevresi(x, y, adimX, adimY, altX, altY) : dortNokta(x, y)
      v128.store(p + i * 4, f32x4.convert_i32x4_s(l))
      toplam = i32x4.add(toplam, l)
      kareler = i32x4.add(kareler, i32x4.dot_i16x8_s(l, l))
    }
    x0 += altX
    y0 += altY
  }
  ortalama = max(<f32>dortTopla(toplam) / <f32>(N * N), 1)
  yayilimKaresi = <f32>dortTopla(kareler) / <f32>(N * N) - ortalama * ortalama
  yayilim = Mathf.sqrt(max(yayilimKaresi, 1))
}

export function bosalt(resim: usize): void {
  memory.fill(resim, 0, HUCRE_BOYU)
}

/** Adds `kat` times one picture, less `eksi`, to another. */
export function ekle(hedef: usize, resim: usize, kat: f32, eksi: f32 = 0): void {
  const k = f32x4.splat(kat)
  const e = f32x4.splat(eksi)
  for (let i = 0; i < HUCRE_BOYU; i += 16) {
    const l = v128.mul<f32>(v128.sub<f32>(v128.load(resim + i), e), k)
    v128.store(hedef + i, v128.add<f32>(v128.load(hedef + i), l))
  }
}

function topla(t: v128): f32 {
  return (
    f32x4.extract_lane(t, 0) +
    f32x4.extract_lane(t, 1) +
    f32x4.extract_lane(t, 2) +
    f32x4.extract_lane(t, 3)
  )
}

export function carpim(p: usize, q: usize): f32 {
  let t = f32x4.splat(0)
  for (let i = 0; i < HUCRE_BOYU; i += 16)
    t = v128.add<f32>(t, v128.mul<f32>(v128.load(p + i), v128.load(q + i)))
  return topla(t)
}

/** How far to the right of the middle, or below it, a point of the picture lies, in cells. */
export function sagda(i: i32): f32 {
  return (<f32>(i % N) - 3.5) / NF
}
export function asagida(i: i32): f32 {
  return (<f32>(i / N) - 3.5) / NF
}

/** Makes a pattern of a picture: on average 0, and 1 where it is compared with itself. */
export function desenYap(resim: usize): void {
  let toplam: f32 = 0
  for (let i = 0; i < HUCRE_BOYU; i += 4) toplam += load<f32>(resim + i)
  const ortasi = toplam / <f32>(N * N)
  for (let i = 0; i < HUCRE_BOYU; i += 4) store<f32>(resim + i, load<f32>(resim + i) - ortasi)
  const boy = max(Mathf.sqrt(carpim(resim, resim)), 0.0001)
  for (let i = 0; i < HUCRE_BOYU; i += 4) store<f32>(resim + i, load<f32>(resim + i) / boy)
}

/** A picture four times side by side. */
const genis = memory.data(4 * HUCRE_BOYU)

/** Lays out the picture that is moved from now on; the answer is its strength. */
export function kaydirilaniSec(resim: usize): f32 {
  let kareler: f32 = 0
  let toplam: f32 = 0
  for (let i = 0; i < N * N; i++) {
    const d = load<f32>(resim + i * 4)
    kareler += d * d
    toplam += d
    const q = genis + ((i / N) * 2 * N + (i % N)) * 4
    store<f32>(q, d)
    store<f32>(q, d, N * 4)
    store<f32>(q + 2 * HUCRE_BOYU, d)
    store<f32>(q + 2 * HUCRE_BOYU, d, N * 4)
  }
  return Mathf.sqrt(max(kareler - (toplam * toplam) / <f32>(N * N), 0.0001))
}

/** What a pattern and the moved picture have in common. */
export function ortusme(desen: usize, x: i32, y: i32): f32 {
  let t = f32x4.splat(0)
  let p = genis + ((y & (N - 1)) * 2 * N + (x & (N - 1))) * 4
  for (let j = 0; j < N; j++) {
    t = v128.add<f32>(t, v128.mul<f32>(v128.load(desen), v128.load(p)))
    t = v128.add<f32>(t, v128.mul<f32>(v128.load(desen, 16), v128.load(p, 16)))
    desen += N * 4
    p += 2 * N * 4
  }
  return topla(t)
}

/** How many cells the picture lies further on than the pattern to which it was last compared. */
export let kaymaU: f32 = 0
export let kaymaV: f32 = 0

/**
 * Finds where a picture is most like a pattern, up to `pay` cells away; the answer is how like, 1 at most. The pattern
 * itself may lie `desenU` and `desenV` cells beside its middle.
 */
export function benzerYeriBul(
  resim: usize,
  desen: usize,
  pay: f32,
  desenU: f32 = 0,
  desenV: f32 = 0,
): f32 {
  const guc = kaydirilaniSec(resim)
  const n = <i32>(pay * NF)
  let enIyi: f32 = 0
  let x = 0
  let y = 0
  for (let j = -n; j <= n; j++) {
    for (let i = -n; i <= n; i++) {
      // Of two places that fit alike, the nearer one.
      const b = ortusme(desen, i, j) * (1 - <f32>(i * i + j * j) * 0.012)
      if (b <= enIyi) continue
      enIyi = b
      x = i
      y = j
    }
  }
  const orta = ortusme(desen, x, y)
  kaymaU = desenU + (<f32>x + tepe(ortusme(desen, x - 1, y), orta, ortusme(desen, x + 1, y))) / NF
  kaymaV = desenV + (<f32>y + tepe(ortusme(desen, x, y - 1), orta, ortusme(desen, x, y + 1))) / NF
  return orta / guc
}

/** Where between three values next to each other the highest one is. */
function tepe(sol: f32, orta: f32, sag: f32): f32 {
  const egrilik = sol + sag - 2 * orta
  return egrilik < 0 ? min(max((sol - sag) / egrilik / 2, -0.5), 0.5) : 0
}

/** Sum of the squares of all points' distances from the middle, in one direction. */
const KARELER: f32 = 336

/** How uneven the cell that was last read is, as a share of its brightness, but for light that grows evenly. */
export function duzKarsitlik(): f32 {
  const sol = f32x4(-3.5, -2.5, -1.5, -0.5)
  const sag = f32x4(0.5, 1.5, 2.5, 3.5)
  let yana = f32x4.splat(0)
  let asagi = f32x4.splat(0)
  for (let j = 0; j < N; j++) {
    const a = v128.load(hucre + j * N * 4)
    const b = v128.load(hucre + j * N * 4, 16)
    yana = f32x4.add(yana, f32x4.add(f32x4.mul(a, sol), f32x4.mul(b, sag)))
    asagi = f32x4.add(asagi, f32x4.mul(f32x4.add(a, b), f32x4.splat(<f32>j - 3.5)))
  }
  const x = topla(yana)
  const y = topla(asagi)
  const egim = (x * x + y * y) / KARELER / <f32>(N * N)
  return Mathf.sqrt(max(yayilimKaresi - egim, 0)) / ortalama
}

/** Copies a picture without the light that grows evenly from one side to the other. */
export function duzlestir(resim: usize, hedef: usize): void {
  let yana: f32 = 0
  let asagi: f32 = 0
  for (let i = 0; i < N * N; i++) {
    const l = load<f32>(resim + i * 4)
    yana += l * (<f32>(i % N) - 3.5)
    asagi += l * (<f32>(i / N) - 3.5)
  }
  for (let i = 0; i < N * N; i++) {
    const egim = (yana * (<f32>(i % N) - 3.5) + asagi * (<f32>(i / N) - 3.5)) / KARELER
    store<f32>(hedef + i * 4, load<f32>(resim + i * 4) - egim)
  }
}
