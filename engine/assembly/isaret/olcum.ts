// Measures how dark each bubble is, in the picture as it is.

import { dortIsik, dortTopla } from '../goruntu/ornek'
import { Baloncuk, baloncuk, baloncukSayisi } from '../izgara/form'

/** Places in a bubble, in cells: outside of its letter and inside its ring, so that print hardly counts. Across, then down. */
const N = 9
const IC: f32 = 0.17
const DIS: f32 = 0.37
const yanalar = memory.data((N * N + 3) * 4)
const asagilar = memory.data((N * N + 3) * 4)
/** Forty: they are measured by fours. */
let yerSayisi = 0
/** How many places have each brightness, in steps of 4. */
const KAT = 64
const dagilim = memory.data(KAT * 2)

/** The share of a bubble whose darkness tells how dark the pencil is. */
const OZ_PAYI: f32 = 0.3
/** Between the ring of a bubble and the lines of the grid, in cells from the bubble's centre. */
const KOSE: f32 = 0.4

function yerleriKur(): void {
  const yarim = <f32>(N / 2)
  for (let j = 0; j < N; j++) {
    for (let i = 0; i < N; i++) {
      const u = ((<f32>i - yarim) / yarim) * DIS
      const v = ((<f32>j - yarim) / yarim) * DIS
      const r = u * u + v * v
      if (r > DIS * DIS || r < IC * IC) continue
      store<f32>(yanalar + yerSayisi * 4, u)
      store<f32>(asagilar + yerSayisi * 4, v)
      yerSayisi++
    }
  }
}

export function baloncuklariOlc(): void {
  if (!yerSayisi) yerleriKur()
  for (let i = 0; i < baloncukSayisi; i++) baloncuguOlc(baloncuk(i))
  carpilariDuzelt()
}

/** Single points would tell the paper's brightness by their noise. */
const YAMA: f32 = 0.07

/** The brightness of four points around a place, added up. */
function yamaIsigi(b: Baloncuk, x: f32, y: f32): i32 {
  const sag = f32x4(YAMA, -YAMA, 0, 0)
  const alt = f32x4(0, 0, YAMA, -YAMA)
  return dortTopla(yerdekiIsik(b, x, y, sag, alt))
}

/** The brightness at four places beside a point, each so many cells across and down. */
function yerdekiIsik(b: Baloncuk, x: f32, y: f32, u: v128, v: v128): v128 {
  const yanaX = f32x4.add(f32x4.splat(x), f32x4.mul(u, f32x4.splat(b.sagX)))
  const yanaY = f32x4.add(f32x4.splat(y), f32x4.mul(u, f32x4.splat(b.sagY)))
  return dortIsik(
    f32x4.add(yanaX, f32x4.mul(v, f32x4.splat(b.altX))),
    f32x4.add(yanaY, f32x4.mul(v, f32x4.splat(b.altY))),
  )
}

function say(l: i32): void {
  const p = dagilim + (l >> 2) * 2
  store<u16>(p, load<u16>(p) + 1)
}

export function baloncuguOlc(b: Baloncuk): void {
  memory.fill(dagilim, 0, KAT * 2)
  let hepsi = i32x4.splat(0)
  for (let i = 0; i < yerSayisi * 4; i += 16) {
    const l = yerdekiIsik(b, b.x, b.y, v128.load(yanalar + i), v128.load(asagilar + i))
    hepsi = i32x4.add(hepsi, l)
    say(i32x4.extract_lane(l, 0))
    say(i32x4.extract_lane(l, 1))
    say(i32x4.extract_lane(l, 2))
    say(i32x4.extract_lane(l, 3))
  }
  const toplam = dortTopla(hepsi)
  b.koyuluk = <f32>toplam / <f32>yerSayisi
  const aranan = <i32>(<f32>yerSayisi * OZ_PAYI)
  let sayi = 0
  let koyu = 0
  for (let i = 0; i < 64 && sayi < aranan; i++) {
    const n = min(<i32>load<u16>(dagilim + i * 2), aranan - sayi)
    sayi += n
    koyu += n * (i * 4 + 2)
  }
  b.oz = <f32>koyu / <f32>sayi
  // In the corners of the cell the paper shows, in the same light and on the same stripe.
  const x = (b.sagX + b.altX) * KOSE
  const y = (b.sagY + b.altY) * KOSE
  const z = (b.sagX - b.altX) * KOSE
  const w = (b.sagY - b.altY) * KOSE
  const k0 = yamaIsigi(b, b.x + x, b.y + y)
  const k1 = yamaIsigi(b, b.x - x, b.y - y)
  const k2 = yamaIsigi(b, b.x + z, b.y + w)
  const k3 = yamaIsigi(b, b.x - z, b.y - w)
  const enKoyu = min(min(k0, k1), min(k2, k3))
  // A mark may run over into one of them.
  b.koseler = <f32>(k0 + k1 + k2 + k3) / 16
  b.parlaklik = <f32>(k0 + k1 + k2 + k3 - enKoyu) / 12
  const ikinci = min(max(min(k0, k1), min(k2, k3)), min(max(k0, k1), max(k2, k3)))
  b.kose = <f32>ikinci / 4
  const acik = enAcikOrtalama()
  const enAcikKose = <f32>max(max(k0, k1), max(k2, k3)) / 4
  b.acikKose = enAcikKose / acik
  b.cizgiArasi = b.acikKose < CARPI_KOSESI ? acik : 0
}

/** Corners as dark as this, with the brightest quarter of the bubble as 1, may lie under a cross. */
const CARPI_KOSESI: f32 = 0.88
/** How dark its strokes are, and what may still be one on a sheet that is marked with crosses. */
const CARPI: f32 = 0.6
const SOLUK_CARPI: f32 = 0.75

/** A cross over the whole cell leaves no corner free. Where students mark so, paper shows between its strokes. */
function carpilariDuzelt(): void {
  let carpi = 0
  let dolu = 0
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (b.oz < b.cizgiArasi * CARPI) carpi++
    else if (b.oz < b.parlaklik * CARPI) dolu++
  }
  if (carpi <= dolu) return
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (b.oz >= b.cizgiArasi * SOLUK_CARPI) continue
    b.koseler = b.cizgiArasi
    b.parlaklik = b.cizgiArasi
    b.kose = b.cizgiArasi
  }
}

/** How bright the brightest quarter of the bubble is that was last measured. */
function enAcikOrtalama(): f32 {
  const aranan = yerSayisi / 4
  let sayi = 0
  let acik = 0
  for (let i = KAT - 1; sayi < aranan; i--) {
    const n = min(<i32>load<u16>(dagilim + i * 2), aranan - sayi)
    sayi += n
    acik += n * (i * 4 + 2)
  }
  return <f32>acik / <f32>sayi
}
