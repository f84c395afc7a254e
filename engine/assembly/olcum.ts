// Measures how dark each bubble is, in the picture as it is.
import { tavanBul } from './bolgeler'
import { Baloncuk, baloncuk, baloncukSayisi } from './form'
import { isik } from './ornek'

/** Places in a bubble, as pairs in cells: outside of its letter and inside its ring, so that print hardly counts. */
const N = 9
const IC: f32 = 0.17
const DIS: f32 = 0.37
const yerler = memory.data(N * N * 8)
let yerSayisi = 0
/** How many places have each brightness, in steps of 4. Nothing has the last. */
const KAT = 65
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
      store<f32>(yerler + yerSayisi * 8, u)
      store<f32>(yerler + yerSayisi * 8, v, 4)
      yerSayisi++
    }
  }
}

export function baloncuklariOlc(): void {
  tavan = tavanBul() >> 2
  if (!yerSayisi) yerleriKur()
  for (let i = 0; i < baloncukSayisi; i++) baloncuguOlc(baloncuk(i))
}

let tavan = 0

/** Single points would tell the paper's brightness by their noise. */
const YAMA: f32 = 0.07

/** The brightness of four points around a place. */
function dortIsik(b: Baloncuk, x: f32, y: f32): i32 {
  const sagX = b.sagX * YAMA
  const sagY = b.sagY * YAMA
  const altX = b.altX * YAMA
  const altY = b.altY * YAMA
  const yanlar = isik(x + sagX, y + sagY) + isik(x - sagX, y - sagY)
  return yanlar + isik(x + altX, y + altY) + isik(x - altX, y - altY)
}

export function baloncuguOlc(b: Baloncuk): void {
  memory.fill(dagilim, 0, KAT * 2)
  let toplam = 0
  for (let i = 0; i < yerSayisi; i++) {
    const u = load<f32>(yerler + i * 8)
    const v = load<f32>(yerler + i * 8, 4)
    const l = isik(b.x + u * b.sagX + v * b.altX, b.y + u * b.sagY + v * b.altY)
    toplam += l
    const p = dagilim + (l >> 2) * 2
    store<u16>(p, load<u16>(p) + 1)
  }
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
  b.yanik = <f32>load<u16>(dagilim + tavan * 2) / <f32>yerSayisi
  // In the corners of the cell the paper shows, in the same light and on the same stripe.
  const x = (b.sagX + b.altX) * KOSE
  const y = (b.sagY + b.altY) * KOSE
  const z = (b.sagX - b.altX) * KOSE
  const w = (b.sagY - b.altY) * KOSE
  const k0 = dortIsik(b, b.x + x, b.y + y)
  const k1 = dortIsik(b, b.x - x, b.y - y)
  const k2 = dortIsik(b, b.x + z, b.y + w)
  const k3 = dortIsik(b, b.x - z, b.y - w)
  const enKoyu = min(min(k0, k1), min(k2, k3))
  // A mark may run over into one of them.
  b.parlaklik = <f32>(k0 + k1 + k2 + k3 - enKoyu) / 12
  b.kagit = b.parlaklik
  const ikinci = min(max(min(k0, k1), min(k2, k3)), min(max(k0, k1), max(k2, k3)))
  b.kose = <f32>ikinci / 4
}
