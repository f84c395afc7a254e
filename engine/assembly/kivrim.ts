// Where each place of the sheet is in the picture when the paper isn't flat.
//
// A place that lies higher than the plane through the corner squares is seen further from the camera's
// foot point. So one number for each place, how high it lies, tells both its shifts. The heights form a
// smooth surface through all that was seen: the frame's bends, the middle squares, then the print itself.
import { yer } from './bellek'
import { Izdusum } from './izdusum'

/** Nodes of the surface along the form's short and long side. */
const KISA = 9
const UZUN = 12
const DUGUM = KISA * UZUN
const EN_COK_BANT = UZUN * 2 + 1
/** Stiffness of the paper against what was measured. */
const SERTLIK: f64 = 0.03

let sutun = KISA
let satir = UZUN
let bant = 0
let genislik: f64 = 0
let yukseklik: f64 = 0
const matris = memory.data(DUGUM * EN_COK_BANT * 8)
const vektor = memory.data(DUGUM * 8)
/** The heights of plainly bent paper, from which the sheet may differ a little. */
const taban = memory.data(DUGUM * 8)
/** The solved heights, in cells of shift at the distance `olcu` from the foot point. */
const yukseklikler = memory.data(DUGUM * 8)

/** The camera's foot point on the sheet. */
let ayakU: f64 = 0
let ayakV: f64 = 0
let olcu: f64 = 1

let h: Izdusum = changetype<Izdusum>(0)

/** One thing seen: at u, v a shift of `kayma` cells in the direction yu, yv. */
@unmanaged
class Olcum {
  u: f64
  v: f64
  yu: f64
  yv: f64
  kayma: f64
  agirlik: f64
  /** Of a line that was seen: where along it, in the picture's measure. The place on the sheet follows from the bend. */
  gorunen: f64
  cizgi: i32
}
const EN_COK_OLCUM = 2048
let olcumler: usize = 0
let olcumSayisi = 0
/** Where the measurements of the print begin. */
let ilkBaski = -1

export function kivrimBoyutu(): usize {
  return EN_COK_OLCUM * offsetof<Olcum>() + 64
}

/** Starts with a flat sheet. The picture's size tells the lens, as phones have it. */
export function duzBasla(izdusum: Izdusum, en: f64, boy: f64, resimEni: i32, resimBoyu: i32): void {
  h = izdusum
  genislik = en
  yukseklik = boy
  sutun = en > boy ? UZUN : KISA
  satir = en > boy ? KISA : UZUN
  bant = sutun * 2 + 1
  olcu = Math.sqrt(en * en + boy * boy) / 2
  ayakBul(0.8 * max(resimEni, resimBoyu), resimEni / 2, resimBoyu / 2)
  memory.fill(yukseklikler, 0, DUGUM * 8)
  memory.fill(taban, 0, DUGUM * 8)
  olcumler = yer(EN_COK_OLCUM * offsetof<Olcum>())
  olcumSayisi = 0
  ilkBaski = -1
  cercevePayi = 0
}

/** The point of the sheet's plane that lies right below the camera. */
function ayakBul(odak: f64, ortaX: f64, ortaY: f64): void {
  // Columns of the view, as the camera with this focal length sees them.
  const ax = (h.a - ortaX * h.g) / odak
  const ay = (h.d - ortaY * h.g) / odak
  const bx = (h.b - ortaX * h.h) / odak
  const by = (h.e - ortaY * h.h) / odak
  const tx = (h.c - ortaX) / odak
  const ty = (h.f - ortaY) / odak
  const aa = ax * ax + ay * ay + h.g * h.g
  const bb = bx * bx + by * by + h.h * h.h
  ayakU = -(ax * tx + ay * ty + h.g) / aa
  ayakV = -(bx * tx + by * ty + h.h) / bb
}

export function olcumEkle(u: f64, v: f64, yu: f64, yv: f64, kayma: f64, agirlik: f64): void {
  if (olcumSayisi === EN_COK_OLCUM) return
  const o = changetype<Olcum>(olcumler + olcumSayisi++ * offsetof<Olcum>())
  o.u = u
  o.v = v
  o.yu = yu
  o.yv = yv
  o.kayma = kayma
  o.agirlik = agirlik
  o.cizgi = 0
}

/** The same for a place on one of the frame's sides. Where along the side it belongs isn't seen. */
export function kenarOlcumuEkle(u: f64, v: f64, yu: f64, yv: f64, kayma: f64): void {
  olcumEkle(u, v, yu, yv, kayma, 1)
  const o = changetype<Olcum>(olcumler + (olcumSayisi - 1) * offsetof<Olcum>())
  o.cizgi = 1
  o.gorunen = yu ? v : u
}

/** Moves what was seen of the frame along its sides to where the present surface puts it. */
function kenarlariKaydir(): void {
  for (let i = 0; i < olcumSayisi; i++) {
    const o = changetype<Olcum>(olcumler + i * offsetof<Olcum>())
    if (!o.cizgi) continue
    const kat = 1 + yukseklikAl(o.u, o.v) / olcu
    if (o.yu) o.v = ayakV + (o.gorunen - ayakV) / kat
    else o.u = ayakU + (o.gorunen - ayakU) / kat
  }
}

let dugum = 0
let payU: f64 = 0
let payV: f64 = 0

/** The node above and to the left of a place, and how far the place is towards the next ones. */
function dugumBul(u: f64, v: f64): void {
  const x = min(max((u / genislik) * (sutun - 1), 0), sutun - 1.0001)
  const y = min(max((v / yukseklik) * (satir - 1), 0), satir - 1.0001)
  const i = <i32>x
  const j = <i32>y
  dugum = j * sutun + i
  payU = x - i
  payV = y - j
}

export function yukseklikAl(u: f64, v: f64): f64 {
  return arala(yukseklikler, u, v)
}

function arala(net: usize, u: f64, v: f64): f64 {
  dugumBul(u, v)
  const p = net + dugum * 8
  const q = p + sutun * 8
  const ust = load<f64>(p) + (load<f64>(p, 8) - load<f64>(p)) * payU
  const alt = load<f64>(q) + (load<f64>(q, 8) - load<f64>(q)) * payU
  return ust + (alt - ust) * payV
}

/** Sets px, py to where this place of the sheet is in the picture. */
export function egriNokta(u: f64, v: f64): void {
  const y = yukseklikAl(u, v) / olcu
  h.nokta(u + y * (u - ayakU), v + y * (v - ayakV))
}

function kaymaAl(o: Olcum): f64 {
  return o.cizgi ? o.kayma - cercevePayi : o.kayma
}

/** How far a height of 1 moves a place in a direction. */
function etki(u: f64, v: f64, yu: f64, yv: f64): f64 {
  return ((u - ayakU) * yu + (v - ayakV) * yv) / olcu
}

function terimEkle(i: i32, j: i32, deger: f64): void {
  const p = matris + (min(i, j) * bant + abs(i - j)) * 8
  store<f64>(p, load<f64>(p) + deger)
}

/** Asks for a small second difference over three nodes. */
function duzlukIste(i: i32, adim: i32): void {
  const g = SERTLIK
  terimEkle(i, i, g)
  terimEkle(i, i + adim, -2 * g)
  terimEkle(i, i + 2 * adim, g)
  terimEkle(i + adim, i + adim, 4 * g)
  terimEkle(i + adim, i + 2 * adim, -2 * g)
  terimEkle(i + 2 * adim, i + 2 * adim, g)
}

/** The same for the twist between four nodes. */
function burulmaIste(i: i32): void {
  const g = SERTLIK * 2
  const j = i + sutun
  terimEkle(i, i, g)
  terimEkle(i + 1, i + 1, g)
  terimEkle(j, j, g)
  terimEkle(j + 1, j + 1, g)
  terimEkle(i, i + 1, -g)
  terimEkle(i, j, -g)
  terimEkle(i, j + 1, g)
  terimEkle(i + 1, j, g)
  terimEkle(i + 1, j + 1, -g)
  terimEkle(j, j + 1, -g)
}

/** Lays the surface through what was measured. Twice, so that what doesn't fit the rest loses its say. */
export function yuzeyiKur(): void {
  kur(false)
  kur(true)
}

function kur(tart: bool): void {
  memory.fill(matris, 0, DUGUM * EN_COK_BANT * 8)
  memory.fill(vektor, 0, DUGUM * 8)
  for (let j = 0; j < satir; j++) {
    for (let i = 0; i < sutun; i++) {
      const n = j * sutun + i
      terimEkle(n, n, 1e-6)
      if (i + 2 < sutun) duzlukIste(n, 1)
      if (j + 2 < satir) duzlukIste(n, sutun)
      if (i + 1 < sutun && j + 1 < satir) burulmaIste(n)
    }
  }
  // The plane goes through the corner squares.
  koseyiBagla(0)
  koseyiBagla(sutun - 1)
  koseyiBagla((satir - 1) * sutun)
  koseyiBagla(satir * sutun - 1)
  for (let i = 0; i < olcumSayisi; i++) {
    olcumuKat(changetype<Olcum>(olcumler + i * offsetof<Olcum>()), tart)
  }
  coz()
  for (let i = 0; i < sutun * satir; i++) {
    store<f64>(yukseklikler + i * 8, load<f64>(yukseklikler + i * 8) + load<f64>(taban + i * 8))
  }
}

function koseyiBagla(i: i32): void {
  terimEkle(i, i, 50)
}

function olcumuKat(o: Olcum, tart: bool): void {
  const c = etki(o.u, o.v, o.yu, o.yv)
  let g = o.agirlik
  if (tart) {
    const sapma = (yukseklikAl(o.u, o.v) * c - kaymaAl(o)) / 0.15
    g /= 1 + sapma * sapma
  }
  dugumBul(o.u, o.v)
  const a = (1 - payU) * (1 - payV) * c
  const b = payU * (1 - payV) * c
  const d = (1 - payU) * payV * c
  const e = payU * payV * c
  const i = dugum
  const j = i + sutun
  terimEkle(i, i, g * a * a)
  terimEkle(i, i + 1, g * a * b)
  terimEkle(i, j, g * a * d)
  terimEkle(i, j + 1, g * a * e)
  terimEkle(i + 1, i + 1, g * b * b)
  terimEkle(i + 1, j, g * b * d)
  terimEkle(i + 1, j + 1, g * b * e)
  terimEkle(j, j, g * d * d)
  terimEkle(j, j + 1, g * d * e)
  terimEkle(j + 1, j + 1, g * e * e)
  const k = g * (kaymaAl(o) - arala(taban, o.u, o.v) * c)
  sagaEkle(i, k * a)
  sagaEkle(i + 1, k * b)
  sagaEkle(j, k * d)
  sagaEkle(j + 1, k * e)
}

function sagaEkle(i: i32, deger: f64): void {
  store<f64>(vektor + i * 8, load<f64>(vektor + i * 8) + deger)
}

/** Cholesky's way for a symmetric matrix of which only a band beside the diagonal isn't zero. */
function coz(): void {
  const n = sutun * satir
  for (let i = 0; i < n; i++) {
    const satirI = matris + i * bant * 8
    const kose = load<f64>(satirI)
    const son = min(bant, n - i)
    for (let k = 1; k < son; k++) {
      const oran = load<f64>(satirI + k * 8) / kose
      if (oran === 0) continue
      const satirK = matris + (i + k) * bant * 8
      for (let l = k; l < son; l++) {
        const p = satirK + (l - k) * 8
        store<f64>(p, load<f64>(p) - oran * load<f64>(satirI + l * 8))
      }
      sagaEkle(i + k, -oran * load<f64>(vektor + i * 8))
    }
  }
  for (let i = n - 1; i >= 0; i--) {
    const satirI = matris + i * bant * 8
    let t = load<f64>(vektor + i * 8)
    const son = min(bant, n - i)
    for (let k = 1; k < son; k++)
      t -= load<f64>(satirI + k * 8) * load<f64>(yukseklikler + (i + k) * 8)
    store<f64>(yukseklikler + i * 8, t / load<f64>(satirI))
  }
}

/** Starts a new round of measuring the print; what frame and squares told stays. */
export function baskiyiUnut(): void {
  if (ilkBaski < 0) ilkBaski = olcumSayisi
  olcumSayisi = ilkBaski
}

/** A group of printed bubbles lies `kayma` cells further in this direction than the surface has it. */
export function kaymayiBildir(u: f64, v: f64, yu: f64, yv: f64, kayma: f64, guven: f64): void {
  olcumEkle(u, v, yu, yv, yukseklikAl(u, v) * etki(u, v, yu, yv) + kayma, guven / 4)
}

// Paper bends like a rolled-up map: along one direction it stays straight. So a curve over one direction, with
// the turn that brings the corners back to their places, tells the middle of the sheet from its edge alone.

const YON = 16
/** Pieces of the curve. */
const PARCA = 9
const EGRI = PARCA + 3
const BILINMEYEN = EGRI + 5
const normal = memory.data(BILINMEYEN * (BILINMEYEN + 1) * 8)
const satirDegerleri = memory.data(BILINMEYEN * 8)
const cozum = memory.data(BILINMEYEN * 8)

/** How much further out than expected the frame's inner edge lies: it depends on how the frame was printed. */
let cercevePayi: f64 = 0

let yonU: f64 = 0
let yonV: f64 = 0

function yonKur(aci: f64): void {
  const c = Math.cos(aci)
  const s = Math.sin(aci)
  // The curve's way over the sheet, from -1 to 1.
  const boy = (abs(c) * genislik + abs(s) * yukseklik) / 2
  yonU = c / boy
  yonV = s / boy
}

/** What each unknown adds to the height at this place. */
function tabanlariYaz(u: f64, v: f64, carpan: f64): void {
  const p = satirDegerleri
  memory.fill(p, 0, BILINMEYEN * 8)
  const x = u - genislik / 2
  const y = v - yukseklik / 2
  const s = min(max(((x * yonU + y * yonV + 1) / 2) * PARCA, 0), PARCA - 0.0001)
  const i = <i32>s
  const t = s - i
  const t2 = t * t
  const t3 = t2 * t
  const q = p + i * 8
  store<f64>(q, ((1 - t) * (1 - t) * (1 - t) * carpan) / 6)
  store<f64>(q, ((3 * t3 - 6 * t2 + 4) * carpan) / 6, 8)
  store<f64>(q, ((-3 * t3 + 3 * t2 + 3 * t + 1) * carpan) / 6, 16)
  store<f64>(q, (t3 * carpan) / 6, 24)
  const a = (2 * x) / genislik
  const b = (2 * y) / yukseklik
  store<f64>(p + EGRI * 8, carpan)
  store<f64>(p + EGRI * 8, a * carpan, 8)
  store<f64>(p + EGRI * 8, b * carpan, 16)
  store<f64>(p + EGRI * 8, a * b * carpan, 24)
}

function satirEkle(hedef: f64, g: f64): void {
  const n = BILINMEYEN
  for (let i = 0; i < n; i++) {
    const x = load<f64>(satirDegerleri + i * 8) * g
    if (x === 0) continue
    const p = normal + i * (n + 1) * 8
    for (let j = i; j < n; j++) {
      store<f64>(p + j * 8, load<f64>(p + j * 8) + x * load<f64>(satirDegerleri + j * 8))
    }
    store<f64>(p + n * 8, load<f64>(p + n * 8) + x * hedef)
  }
}

function egriYukseklik(u: f64, v: f64, carpan: f64): f64 {
  tabanlariYaz(u, v, carpan)
  let t: f64 = 0
  for (let i = 0; i < BILINMEYEN; i++) {
    t += load<f64>(satirDegerleri + i * 8) * load<f64>(cozum + i * 8)
  }
  return t
}

/** Fits a sheet that bends in this direction; the answer is how badly it fits. */
function egriKur(aci: f64): f64 {
  const n = BILINMEYEN
  yonKur(aci)
  memory.fill(normal, 0, n * (n + 1) * 8)
  for (let i = 0; i < n; i++) store<f64>(normal + i * (n + 2) * 8, 1e-5)
  for (let i = 0; i + 2 < EGRI; i++) {
    memory.fill(satirDegerleri, 0, n * 8)
    store<f64>(satirDegerleri + i * 8, 1)
    store<f64>(satirDegerleri + i * 8, -2, 8)
    store<f64>(satirDegerleri + i * 8, 1, 16)
    satirEkle(0, 0.01)
  }
  for (let i = 0; i < 4; i++) {
    tabanlariYaz(i & 1 ? genislik : 0, i & 2 ? yukseklik : 0, 1)
    satirEkle(0, 50)
  }
  for (let i = 0; i < olcumSayisi; i++) {
    const o = changetype<Olcum>(olcumler + i * offsetof<Olcum>())
    tabanlariYaz(o.u, o.v, etki(o.u, o.v, o.yu, o.yv))
    if (o.cizgi) store<f64>(satirDegerleri + (BILINMEYEN - 1) * 8, 1)
    satirEkle(o.kayma, o.agirlik)
  }
  yogunCoz()
  cercevePayi = load<f64>(cozum + (BILINMEYEN - 1) * 8)
  let kalan: f64 = 0
  for (let i = 0; i < olcumSayisi; i++) {
    const o = changetype<Olcum>(olcumler + i * offsetof<Olcum>())
    const d = egriYukseklik(o.u, o.v, etki(o.u, o.v, o.yu, o.yv)) - kaymaAl(o)
    kalan += o.agirlik * min(d * d, 0.1)
  }
  return kalan
}

function yogunCoz(): void {
  const n = BILINMEYEN
  for (let i = 0; i < n; i++) {
    const p = normal + i * (n + 1) * 8
    const kose = load<f64>(p + i * 8)
    for (let k = i + 1; k < n; k++) {
      const oran = load<f64>(p + k * 8) / kose
      if (oran === 0) continue
      const q = normal + k * (n + 1) * 8
      for (let j = k; j <= n; j++)
        store<f64>(q + j * 8, load<f64>(q + j * 8) - oran * load<f64>(p + j * 8))
    }
  }
  for (let i = n - 1; i >= 0; i--) {
    const p = normal + i * (n + 1) * 8
    let t = load<f64>(p + n * 8)
    for (let j = i + 1; j < n; j++) t -= load<f64>(p + j * 8) * load<f64>(cozum + j * 8)
    store<f64>(cozum + i * 8, t / load<f64>(p + i * 8))
  }
}

/** Finds the plainly bent sheet that fits best, as the ground for the finer surface. */
export function kenardanKur(): void {
  memory.fill(taban, 0, DUGUM * 8)
  let enIyi = yonAra(0, Math.PI / YON, YON)
  for (let tur = 0; tur < TUR; tur++) {
    tabaniKur(enIyi)
    kenarlariKaydir()
    enIyi = yonAra(enIyi - 0.2, 0.1, 5)
  }
  tabaniKur(enIyi)
  enAzKalan = egriKur(enIyi)
  yuzeyiKur()
}

export const YON_SAYISI = YON

/** Lays the surface as if the paper bent in the direction with this number. False when its edge rules that out. */
export function yonuDene(no: i32): bool {
  const aci = (Math.PI * no) / YON
  if (egriKur(aci) > enAzKalan * 3 + 0.3) return false
  tabaniKur(aci)
  kenarlariKaydir()
  tabaniKur(aci)
  yuzeyiKur()
  return true
}
let enAzKalan: f64 = 0

/** The direction among `n` in which a bent sheet fits best. */
function yonAra(ilk: f64, adim: f64, n: i32): f64 {
  let enAz: f64 = 1e9
  let enIyi = ilk
  for (let i = 0; i < n; i++) {
    const kalan = egriKur(ilk + adim * i)
    if (kalan >= enAz) continue
    enAz = kalan
    enIyi = ilk + adim * i
  }
  return enIyi
}

function tabaniKur(aci: f64): void {
  egriKur(aci)
  for (let j = 0; j < satir; j++) {
    for (let i = 0; i < sutun; i++) {
      const u = (genislik * i) / (sutun - 1)
      const v = (yukseklik * j) / (satir - 1)
      store<f64>(taban + (j * sutun + i) * 8, egriYukseklik(u, v, 1))
    }
  }
  memory.copy(yukseklikler, taban, DUGUM * 8)
}
const TUR = 3
