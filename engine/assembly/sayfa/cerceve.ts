// Follows the four sides of the frame. Where the paper bends, they show how far it moved in the picture.

import { dortIsik } from '../goruntu/ornek'
import { Izdusum, px, py } from './izdusum'
import { kenarOlcumuEkle } from './kivrim'

const EN_UZUN = 64
/** Between the frame and a corner square. */
export const SEMBOL_PAYI = 0.3

/** For each side and cell how far the frame lies outside of its place on a flat sheet. */
const kaymalar = memory.data(4 * EN_UZUN * 4)
/** 1 where the frame was seen, 0 where its place is a guess. */
const gorulenler = memory.data(4 * EN_UZUN)

let h: Izdusum = changetype<Izdusum>(0)
let genislik: f64 = 0
let yukseklik: f64 = 0
/** From the line through the squares' centres to the frame's inner edge. */
let uzaklik: f64 = 0

/** Places across the side that are tried for each cell: 0.1 cell apart, up to 2.6 cells to both sides. */
const ADIM: f32 = 0.1
const YAN = 26
const YER = 2 * YAN + 1
/** Steps from one cell to the next. Paper bends no more sharply. */
const EN_COK_EGIM = 4
/** What a step costs, against 1 for a clear edge. */
const EGIM_BEDELI: f32 = 0.06
const BAS_BEDELI: f32 = 0.2
const TAM_KENAR: f32 = 1.5
/** An edge counts less by this share of a clearer one that lies further inside. */
const BASTIRMA: f32 = 0.4
/** An edge that counts as seen. */
const EN_AZ_KENAR: f32 = 0.4

const parlakliklar = memory.data((YER + 7) * 4)
const hamlar = memory.data(YER * 4)
const kenarlar = memory.data(EN_UZUN * YER * 4)
const toplamlar = memory.data(EN_UZUN * YER * 4)
const oncekiler = memory.data(EN_UZUN * YER)

/** A point beside side `k` (0 top, 1 right, 2 bottom, 3 left), `t` cells along it and `d` cells outwards. */
function kenarNoktasi(k: i32, t: f64, d: f64): void {
  if (k === 0) h.nokta(t, -d)
  else if (k === 1) h.nokta(genislik + d, t)
  else if (k === 2) h.nokta(t, yukseklik + d)
  else h.nokta(-d, t)
}

/** How much the light falls at each place across the side, 0 to 1. */
function kenarlariOlc(k: i32, t: i32): void {
  const ilk = uzaklik - (YAN + 2) * <f64>ADIM
  const son = uzaklik + (YAN + 2) * <f64>ADIM
  kenarNoktasi(k, t, ilk)
  const x0 = <f32>px
  const y0 = <f32>py
  kenarNoktasi(k, t, son)
  const dx = (<f32>px - x0) / <f32>(YER + 3)
  const dy = (<f32>py - y0) / <f32>(YER + 3)
  let enAcik = i32x4.splat(1)
  const sira = f32x4(0, 1, 2, 3)
  for (let i = 0; i < YER + 4; i += 4) {
    const t = f32x4.add(sira, f32x4.splat(<f32>i))
    const l = dortIsik(
      f32x4.add(f32x4.splat(x0), f32x4.mul(t, f32x4.splat(dx))),
      f32x4.add(f32x4.splat(y0), f32x4.mul(t, f32x4.splat(dy))),
    )
    v128.store(parlakliklar + i * 4, l)
    enAcik = i32x4.max_s(enAcik, l)
  }
  enAcik = i32x4.max_s(enAcik, i32x4.shuffle(enAcik, enAcik, 2, 3, 0, 1))
  // The side of a dark desk is no better an edge than the frame.
  const olcek: f32 =
    TAM_KENAR / <f32>max(i32x4.extract_lane(enAcik, 0), i32x4.extract_lane(enAcik, 1))
  for (let i = 0; i < YER; i++) {
    const p = parlakliklar + i * 4
    const fark = load<i32>(p) + load<i32>(p, 4) - load<i32>(p, 12) - load<i32>(p, 16)
    store<f32>(hamlar + i * 4, min(max(<f32>fark * olcek, 0), 1))
  }
  if (yalnizCizgi) kenarlariCizgiYap(olcek)
  let icerideki: f32 = 0
  for (let i = 0; i < YER; i++) {
    // Outside of the frame follows the edge of the paper, which on a dark desk is the clearer one.
    if (i >= 5) icerideki = max(icerideki, load<f32>(hamlar + (i - 5) * 4))
    store<f32>(
      kenarlar + (t * YER + i) * 4,
      max(load<f32>(hamlar + i * 4) - icerideki * BASTIRMA, 0),
    )
  }
}

/** Whether only what gets light again further outside counts as the frame, and not the edge of the paper. */
let yalnizCizgi = false
/** Places across within which it does, and how much clearer faint lines are taken for. */
const CIZGI_ENI = 8
const CIZGI_GUCU: f32 = 2.5

function kenarlariCizgiYap(olcek: f32): void {
  for (let i = 0; i < YER; i++) {
    let enCok = 0
    for (let j = i + 2; j < min(i + CIZGI_ENI, YER); j++) {
      const p = parlakliklar + j * 4
      enCok = max(enCok, load<i32>(p, 12) + load<i32>(p, 16) - load<i32>(p) - load<i32>(p, 4))
    }
    const p = hamlar + i * 4
    store<f32>(p, min(min(load<f32>(p), <f32>enCok * olcek) * CIZGI_GUCU, 1))
  }
}

/**
 * Follows all sides. Each is the strongest way from corner to corner that doesn't turn sharply. With `cizgi` the paper's
 * edge isn't taken for one.
 */
export function cerceveyiIzle(izdusum: Izdusum, en: f64, boy: f64, sembol: f64, cizgi: bool): void {
  h = izdusum
  yalnizCizgi = cizgi
  genislik = en
  yukseklik = boy
  uzaklik = sembol / 2 + SEMBOL_PAYI
  for (let k = 0; k < 4; k++) {
    const n = min(<i32>Math.round(k & 1 ? yukseklik : genislik), EN_UZUN - 1)
    for (let t = 0; t <= n; t++) kenarlariOlc(k, t)
    yoluBul(n)
    yoluYaz(k, n)
  }
}

function ucBedeli(i: i32): f32 {
  return i < YAN - 2 || i > YAN + 4 ? -1000 : -BAS_BEDELI * <f32>abs(i - YAN)
}

/** Sums up the best ways from the first corner. */
function yoluBul(n: i32): void {
  for (let i = 0; i < YER; i++) {
    // The corners are known but for the kind of frame, which may lie 0.3 cell further out.
    store<f32>(toplamlar + i * 4, ucBedeli(i))
  }
  for (let t = 1; t <= n; t++) {
    // Beside the corner squares the way to the frame begins in black.
    const olcu: f32 = t < 2 || t > n - 2 ? 0 : 1
    const onceki = toplamlar + (t - 1) * YER * 4
    for (let i = 0; i < YER; i++) {
      let enIyi: f32 = -10000
      let nereden = i
      for (let j = max(i - EN_COK_EGIM, 0); j <= min(i + EN_COK_EGIM, YER - 1); j++) {
        const deger = load<f32>(onceki + j * 4) - EGIM_BEDELI * <f32>((i - j) * (i - j))
        if (deger <= enIyi) continue
        enIyi = deger
        nereden = j
      }
      const p = t * YER + i
      store<f32>(toplamlar + p * 4, enIyi + olcu * load<f32>(kenarlar + p * 4))
      store<u8>(oncekiler + p, nereden)
    }
  }
}

/** Goes the best way back from the last corner and keeps it. */
function yoluYaz(k: i32, n: i32): void {
  let i = YAN
  let enIyi: f32 = -10000
  for (let j = 0; j < YER; j++) {
    const deger = load<f32>(toplamlar + (n * YER + j) * 4) + ucBedeli(j)
    if (deger <= enIyi) continue
    enIyi = deger
    i = j
  }
  for (let t = n; t >= 0; t--) {
    const p = kenarlar + (t * YER + i) * 4
    const orta = load<f32>(p)
    let agirlik: f32 = 0
    let yer: f32 = 0
    for (let j = max(i - 3, 0); j <= min(i + 3, YER - 1); j++) {
      const e = load<f32>(p + (j - i) * 4)
      agirlik += e
      yer += e * <f32>(j - YAN)
    }
    yer = agirlik > 0 ? yer / agirlik : <f32>(i - YAN)
    const goruldu = t >= 2 && t <= n - 2 && orta >= EN_AZ_KENAR
    store<f32>(kaymalar + (k * EN_UZUN + t) * 4, yer * ADIM)
    store<u8>(gorulenler + k * EN_UZUN + t, goruldu ? 1 : 0)
    i = load<u8>(oncekiler + t * YER + i)
  }
}

/** How far outside of its place the frame is where it is first seen from one end of side `k`. */
function ucKaymasi(k: i32, sonda: bool): f32 {
  const n = min(<i32>Math.round(k & 1 ? yukseklik : genislik), EN_UZUN - 1)
  for (let t = 2; t <= n - 2; t++) {
    const i = k * EN_UZUN + (sonda ? n - t : t)
    if (load<u8>(gorulenler + i)) return load<f32>(kaymalar + i * 4)
  }
  return 0
}

/** Cells that a corner's square may lie too far inside: on sheets that bend strongly it is 0.4. */
const EN_COK_ICERI: f32 = 0.5

/** Whether one does on both of its sides. Then it is a mark, and the square is under a finger. */
export function kosedeIsaretVar(): bool {
  for (let i = 0; i < 4; i++) {
    const sagda = (i & 1) !== 0
    const altta = i > 1
    const iceri = min(ucKaymasi(altta ? 2 : 0, sagda), ucKaymasi(sagda ? 1 : 3, altta))
    if (iceri > EN_COK_ICERI) return true
  }
  return false
}

/** Tells the paper's surface where the frame was seen. */
export function cerceveyiOlc(): void {
  for (let k = 0; k < 4; k++) {
    const n = min(<i32>Math.round(k & 1 ? yukseklik : genislik), EN_UZUN - 1)
    for (let t = 2; t <= n - 2; t++) {
      if (!load<u8>(gorulenler + k * EN_UZUN + t)) continue
      const d = <f64>load<f32>(kaymalar + (k * EN_UZUN + t) * 4)
      if (k === 0) kenarOlcumuEkle(t, -uzaklik, 0, -1, d)
      else if (k === 1) kenarOlcumuEkle(genislik + uzaklik, t, 1, 0, d)
      else if (k === 2) kenarOlcumuEkle(t, yukseklik + uzaklik, 0, 1, d)
      else kenarOlcumuEkle(-uzaklik, t, -1, 0, d)
    }
  }
}

/** Cells of the frame that a finger hides at most, to both sides of its middle. Behind a shadow or a veil it is more. */
const EN_COK_PARMAK = 4

/** Cells from the line through the squares within which a finger on the frame may reach a bubble. */
const PARMAK_YAKINI: f64 = 2

/** Whether the frame is hidden right beside a place of the sheet, on side `k`, but not on both sides of that. */
export function cerceveGizliMi(k: i32, u: f64, v: f64): bool {
  const uzak = k === 0 ? v : k === 1 ? genislik - u : k === 2 ? yukseklik - v : u
  const n = <i32>Math.round(k & 1 ? yukseklik : genislik)
  const p = gorulenler + k * EN_UZUN
  const i = <i32>Math.round(k & 1 ? v : u)
  if (uzak > PARMAK_YAKINI || i < 2 || i > n - 2 || load<u8>(p + i)) return false
  let once = i
  let sonra = i
  while (once > 0 && !load<u8>(p + once)) once--
  while (sonra < EN_UZUN - 1 && !load<u8>(p + sonra)) sonra++
  return sonra - once <= 2 * EN_COK_PARMAK
}

/** Cells by which a square's shift may differ from that of the frame beside it. */
const EN_COK_AYRI: f64 = 0.6

/** Whether a square `t` cells along side `k` has moved outwards like the frame beside it, as far as that was seen. */
export function kenarlaMi(k: i32, t: f64, disari: f64): bool {
  const i = k * EN_UZUN + <i32>Math.round(t)
  return !load<u8>(gorulenler + i) || abs(disari - load<f32>(kaymalar + i * 4)) < EN_COK_AYRI
}
