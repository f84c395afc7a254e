// Where each place of the sheet is in the picture when the paper isn't flat.
//
// A place that lies higher than the plane through the corner squares is seen further from the camera's foot
// point. So one number for each place, how high it lies, tells both its shifts. Paper bends like a rolled-up map:
// along one direction it stays straight. So the frame, which is seen all around, tells the middle of the sheet too:
// its height is a curve over one direction, with folds across and down the sheet.
import { yer } from '../bellek'
import { Izdusum, odakUzakligi, px, py } from './izdusum'

/** Nodes of the surface along the form's short and long side. */
const KISA = 9
const UZUN = 12
const DUGUM = KISA * UZUN

let sutun = KISA
let satir = UZUN
let genislik: f64 = 0
let yukseklik: f64 = 0
/** The heights, in cells of shift at the distance `olcu` from the foot point. */
const yukseklikler = memory.data(DUGUM * 8)

/** The camera's foot point on the sheet. */
let ayakU: f64 = 0
let ayakV: f64 = 0
let olcu: f64 = 1
/**
 * How much higher two opposite corner squares lie than the other two: so they do where paper curls from one to the other.
 * No plane goes through all four. The one that seems to has its places moved across and down by this, times `egikU`, `egikV`.
 */
let egiklik: f64 = 0
/** The part of it that the plane already knows of. */
let kalkik: f64 = 0

let h: Izdusum = changetype<Izdusum>(0)
let duzlem: Izdusum = changetype<Izdusum>(0)
/** The plane between the corners when they lift, and where it has what the one through them shows. */
const ortaDuzlem = changetype<Izdusum>(memory.data(64))
const kalkmis = changetype<Izdusum>(memory.data(64))
const onceki = changetype<Izdusum>(memory.data(64))
const kayma = changetype<Izdusum>(memory.data(64))
const kalkanKoseler = memory.data(64)

/** One thing seen: at u, v a shift of `kayma` cells in the direction yu, yv. */
@unmanaged
class Olcum {
  u: f64
  v: f64
  yu: f64
  yv: f64
  kayma: f64
  agirlik: f64
  /** By how much it may differ from the rest, in cells, before it loses its say; 0: never. */
  pay: f64
  /** Of a line that was seen: where along it, in the picture's measure. The place on the sheet follows from the bend. */
  gorunen: f64
  cizgi: i32
}
const EN_COK_OLCUM = 1024
let olcumler: usize = 0
let olcumSayisi = 0

export function kivrimBoyutu(): usize {
  return EN_COK_OLCUM * offsetof<Olcum>() + 64
}

/** Starts with a flat sheet. The picture's size tells the lens, as phones have it. */
export function duzBasla(izdusum: Izdusum, en: f64, boy: f64, resimEni: i32, resimBoyu: i32): void {
  h = izdusum
  duzlem = izdusum
  genislik = en
  yukseklik = boy
  sutun = en > boy ? UZUN : KISA
  satir = en > boy ? KISA : UZUN
  olcu = Math.sqrt(en * en + boy * boy) / 2
  odak = odakUzakligi(resimEni, resimBoyu)
  ortaX = resimEni / 2
  ortaY = resimBoyu / 2
  ayagiBul()
  memory.fill(yukseklikler, 0, DUGUM * 8)
  egiklik = 0
  kalkik = 0
  olcumler = yer(EN_COK_OLCUM * offsetof<Olcum>())
  olcumSayisi = 0
}

/**
 * Whether cells are wider than high, or the reverse, by which a pleat shortens the sheet. Printers do so by a hundredth. Where
 * it is `azKisalmis`, the sheet may as well be another form's.
 */
export let kisalmis = false
export let azKisalmis = false
const EN_COK_ORAN: f64 = 1.04
const AZ_ORAN: f64 = 1.03
/** How much printers stretch a sheet. */
const BASKI_ORANI: f64 = 1.004
/** Cells by which a pleat seems to shorten the sheet: through the usual lens, and at least, through any. */
export let kisaGorunen: f32 = 0
export let kisalan: f32 = 0

/** The focal length with which this picture was taken. */
let mercek: f64 = 0

/** Has the camera's foot point where it would be through the usual lens, or through that of this picture. */
export function olaganMercek(olagan: bool): void {
  ayakBul(olagan ? odak : mercek)
}

/** How far cells are from being square, as the camera sees them in this plane. */
let carpiklik: f64 = 0
/** The cosine of the angle between their sides. */
let egrilik: f64 = 0
let odak: f64 = 0
let ortaX: f64 = 0
let ortaY: f64 = 0

function ayagiBul(): void {
  // Phones have other lenses, and a photograph may have been cut out of a larger one.
  const uzun = ayakBul(odak * 1.4)
  const kisa = ayakBul(odak * 0.7)
  const oran = ayakBul(odak)
  mercek = mercekBul()
  const enDar = min(min(uzun, kisa), oran)
  const enAz = max(enDar, 1 / max(max(uzun, kisa), oran))
  azKisalmis = enAz > AZ_ORAN
  kisaGorunen = <f32>(oran > 1 ? (oran - 1) * yukseklik : (1 / oran - 1) * genislik)
  kisalan = <f32>(max(enAz - BASKI_ORANI, 0) * (enDar > 1 ? yukseklik : genislik))
  const kalan = ayakBul(mercek)
  kisalmis = enAz > EN_COK_ORAN || max(kalan, 1 / kalan) > EN_COK_KALAN
}
/** What is left of it through the picture's own lens: another one would make it square, but the angles askew. */
const EN_COK_KALAN: f64 = 1.07

/**
 * The focal length with which the camera sees square cells. It hardly shows when the phone is held flat over the sheet, but
 * then it hardly matters.
 */
function mercekBul(): f64 {
  let enAz = Infinity
  let enIyi = odak
  for (let kat = EN_KISA; kat < EN_UZUN; kat *= MERCEK_ADIMI) {
    const uzama = (ayakBul(odak * kat) - 1) / ORAN_PAYI
    const egri = egrilik / EGRILIK_PAYI
    const fark = Math.log(kat) / MERCEK_PAYI
    const bedel = Math.log(1 + uzama * uzama) + Math.log(1 + egri * egri) + fark * fark
    if (bedel >= enAz) continue
    enAz = bedel
    enIyi = odak * kat
  }
  return enIyi
}
/** Lenses of phones, next to the usual one. */
const EN_KISA: f64 = 0.6611
const EN_UZUN: f64 = 1.52
const MERCEK_ADIMI: f64 = 1.03
/** By how much each of these differs: printers stretch sheets, corners lift, and phones aren't alike. */
const ORAN_PAYI: f64 = 0.015
const EGRILIK_PAYI: f64 = 0.006
const MERCEK_PAYI: f64 = 0.25

/** Finds the point of the sheet's plane right below the camera; the answer is how wide cells are for their height. */
function ayakBul(odak: f64): f64 {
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
  const oran = Math.sqrt(aa / bb)
  egrilik = abs(ax * bx + ay * by + h.g * h.h) / Math.sqrt(aa * bb)
  carpiklik = egrilik + abs(oran - 1)
  return oran
}

function olcum(i: i32): Olcum {
  return changetype<Olcum>(olcumler + i * offsetof<Olcum>())
}

function yonluEkle(u: f64, v: f64, yu: f64, yv: f64, kayma: f64, agirlik: f64, pay: f64): Olcum {
  const o = olcum(olcumSayisi++)
  o.u = u
  o.v = v
  o.yu = yu
  o.yv = yv
  o.kayma = kayma
  o.agirlik = agirlik
  o.pay = pay
  o.cizgi = 0
  return o
}

/** Something was seen so far across and down from where the flat sheet has it. */
export function olcumEkle(
  u: f64,
  v: f64,
  kaymaU: f64,
  kaymaV: f64,
  agirlik: f64,
  pay: f64 = 0,
): void {
  if (olcumSayisi + 2 > EN_COK_OLCUM) return
  yonluEkle(u, v, 1, 0, kaymaU, agirlik, pay)
  yonluEkle(u, v, 0, 1, kaymaV, agirlik, pay)
}

/** The same for a place on one of the frame's sides. Where along the side it belongs isn't seen. */
export function kenarOlcumuEkle(u: f64, v: f64, yu: f64, yv: f64, kayma: f64): void {
  if (olcumSayisi === EN_COK_OLCUM) return
  const o = yonluEkle(u, v, yu, yv, kayma, 1, CIZGI_PAYI)
  o.cizgi = 1
  o.gorunen = yu ? v : u
}
const CIZGI_PAYI: f64 = 0.2

/** The same for print. */
export function baskiOlcumuEkle(u: f64, v: f64, kaymaU: f64, kaymaV: f64): void {
  olcumEkle(u, v, kaymaU, kaymaV, 1, BASKI_PAYI)
}
const BASKI_PAYI: f64 = 0.3

/** Where on the flat sheet a middle square belongs, and how far from there it was seen. */
export let ortaninU: f64 = 0
export let ortaninV: f64 = 0
export let ortaKaymaU: f64 = 0
export let ortaKaymaV: f64 = 0

/** Tells it of the `i`th one that was seen; false when there are no more. */
export function ortaOlcumu(i: i32): bool {
  for (let j = 0; j < olcumSayisi; j++) {
    const o = olcum(j)
    if (o.cizgi) continue
    // Only print may lose its say.
    if (o.pay) return false
    j++
    if (i--) continue
    ortaninU = o.u
    ortaninV = o.v
    ortaKaymaU = o.kayma
    ortaKaymaV = olcum(j).kayma
    return true
  }
  return false
}

/** Cells by which opposite corners lift at least for the plane to be laid between them. */
const EN_AZ_KALKIK: f64 = 0.1

/**
 * Lays the plane between corners that lift off the desk. Through them goes none: the one that seems to has the camera's
 * foot point elsewhere, so that heights move its places in wrong directions. True when it was needed.
 */
export function kalkaniDuzelt(): bool {
  if (abs(egiklik) < EN_AZ_KALKIK) return false
  if (kalkik) memory.copy(changetype<usize>(onceki), changetype<usize>(kalkmis), 64)
  else onceki.birim()
  const eski = carpiklik
  const eskiKalkik = kalkik
  kalkik += egiklik
  kalkaniKur()
  if (carpiklik > eski + DAHA_CARPIK) {
    kalkik = eskiKalkik
    kalkaniKur()
    return false
  }
  kayma.tasi(kalkmis, onceki)
  for (let i = 0; i < olcumSayisi; i++) {
    const o = olcum(i)
    if (o.cizgi) {
      if (o.yu) kayma.nokta(o.u + o.yu * o.kayma, o.gorunen)
      else kayma.nokta(o.gorunen, o.v + o.yv * o.kayma)
      o.kayma = o.yu ? (px - o.u) * o.yu : (py - o.v) * o.yv
      o.gorunen = o.yu ? py : px
      continue
    }
    const p = olcum(++i)
    kayma.nokta(o.u + o.kayma, p.v + p.kayma)
    o.kayma = px - o.u
    p.kayma = py - p.v
  }
  return true
}

/** By how much more cells may be skewed then: a pleat moves squares too, but not as corners that lift do. */
const DAHA_CARPIK: f64 = 0.005

/** Lays the plane between the corners as far as they are known to lift. */
function kalkaniKur(): void {
  for (let tur = 0; tur < 3; tur++) {
    for (let i = 0; i < 4; i++) {
      const u = i === 1 || i === 2 ? genislik : 0
      const v = i >= 2 ? yukseklik : 0
      const kat = (i & 1 ? -kalkik : kalkik) / olcu
      store<f64>(kalkanKoseler + i * 16, u + kat * (u - ayakU))
      store<f64>(kalkanKoseler + i * 16, v + kat * (v - ayakV), 8)
    }
    kalkmis.kur(0, 0, genislik, yukseklik, kalkanKoseler)
    ortaDuzlem.tasi(duzlem, kalkmis)
    h = ortaDuzlem
    ayagiBul()
  }
}

/** Sets px, py to where the plane that was just laid has what the one before had here. */
export function yeniDuzlemdekiYer(u: f64, v: f64): void {
  kayma.nokta(u, v)
}

/** The change of view that brings four corners, of which two rise and two sink by 1, back to where they were. */
function egikU(u: f64, v: f64): f64 {
  const x = (2 * u) / genislik - 1
  const y = (2 * v) / yukseklik - 1
  const ayakX = (2 * ayakU) / genislik - 1
  const ayakY = (2 * ayakV) / yukseklik - 1
  return ((x * (ayakX * y + ayakY * x) - y - ayakY) * genislik) / 2 / olcu
}
function egikV(u: f64, v: f64): f64 {
  const x = (2 * u) / genislik - 1
  const y = (2 * v) / yukseklik - 1
  const ayakX = (2 * ayakU) / genislik - 1
  const ayakY = (2 * ayakV) / yukseklik - 1
  return ((y * (ayakX * y + ayakY * x) - x - ayakX) * yukseklik) / 2 / olcu
}

/** How far the surface moves a place across and down the sheet. */
export function yuzeyKaymasiU(u: f64, v: f64): f64 {
  return (yukseklikAl(u, v) / olcu) * (u - ayakU) + egiklik * egikU(u, v)
}
export function yuzeyKaymasiV(u: f64, v: f64): f64 {
  return (yukseklikAl(u, v) / olcu) * (v - ayakV) + egiklik * egikV(u, v)
}

/** By how many cells the surface moves any place, at most. */
export function enCokKayma(): f64 {
  let enCok: f64 = 0
  for (let j = 0; j < satir; j++) {
    for (let i = 0; i < sutun; i++) {
      const u = (genislik * i) / (sutun - 1)
      const v = (yukseklik * j) / (satir - 1)
      enCok = max(enCok, max(abs(yuzeyKaymasiU(u, v)), abs(yuzeyKaymasiV(u, v))))
    }
  }
  return enCok
}

/** Moves what was seen of the frame along its sides to where the present surface puts it. */
function kenarlariKaydir(): void {
  for (let i = 0; i < olcumSayisi; i++) {
    const o = olcum(i)
    if (!o.cizgi) continue
    const kat = 1 + yukseklikAl(o.u, o.v) / olcu
    if (o.yu) o.v = ayakV + (o.gorunen - egiklik * egikV(o.u, o.v) - ayakV) / kat
    else o.u = ayakU + (o.gorunen - egiklik * egikU(o.u, o.v) - ayakU) / kat
  }
}

function yukseklikAl(u: f64, v: f64): f64 {
  const x = min(max((u / genislik) * (sutun - 1), 0), sutun - 1.0001)
  const y = min(max((v / yukseklik) * (satir - 1), 0), satir - 1.0001)
  const i = <i32>x
  const j = <i32>y
  const p = yukseklikler + (j * sutun + i) * 8
  const q = p + sutun * 8
  const ust = load<f64>(p) + (load<f64>(p, 8) - load<f64>(p)) * (x - i)
  const alt = load<f64>(q) + (load<f64>(q, 8) - load<f64>(q)) * (x - i)
  return ust + (alt - ust) * (y - j)
}

/** Sets px, py to where this place of the sheet is in the picture. */
export function egriNokta(u: f64, v: f64): void {
  const kat = yukseklikAl(u, v) / olcu
  h.nokta(
    u + (kat * (u - ayakU) + egiklik * egikU(u, v)),
    v + (kat * (v - ayakV) + egiklik * egikV(u, v)),
  )
}

/** How far a shift goes beside the way on which height moves this place: from the camera's foot point outwards. */
export function capraz(u: f64, v: f64, kaymaU: f64, kaymaV: f64): f64 {
  const x = u - ayakU
  const y = v - ayakV
  return (kaymaU * y - kaymaV * x) / max(Math.sqrt(x * x + y * y), EN_AZ_AYAK)
}
/** The same for the shift that comes from two opposite corners which rise by 1 while the others sink. */
export function egikCapraz(u: f64, v: f64): f64 {
  return capraz(u, v, egikU(u, v), egikV(u, v))
}
/** Right below the camera there is no such way. */
const EN_AZ_AYAK: f64 = 8

/** How far a height of 1 moves a place in a direction. */
function etki(o: Olcum): f64 {
  return ((o.u - ayakU) * o.yu + (o.v - ayakV) * o.yv) / olcu
}

/** The same for corners of which two rise by 1 and two sink. */
function egikEtki(o: Olcum): f64 {
  return egikU(o.u, o.v) * o.yu + egikV(o.u, o.v) * o.yv
}

/** Pieces of the curve, and places where the sheet may be folded across and down. */
const PARCA = 9
const YANA_KAT = 8
const ASAGI_KAT = 10
/** Where the unknowns of each kind begin. */
const YANA = PARCA + 3
const ASAGI = YANA + YANA_KAT
const DUZLEM = ASAGI + ASAGI_KAT
/** How much further out than expected the frame's inner edge lies: it depends on how the frame was printed. */
const CERCEVE = DUZLEM + 4
const EGIKLIK = CERCEVE + 1
const BILINMEYEN = EGIKLIK + 1
/** Stiffness against bends and against folds, next to one place of the frame. */
const EGRI_SERTLIGI: f64 = 0.5
const KAT_SERTLIGI: f64 = 1
/** Hardly anything, so that what isn't seen stays flat. */
const DUZLUK: f64 = 1e-3

/** Bytes of a row: the factors of all unknowns, the right side, and room to calculate by twos. */
const SATIR_BOYU = (BILINMEYEN + 2) * 8
const normal = memory.data(BILINMEYEN * SATIR_BOYU)
const cozum = memory.data(BILINMEYEN * 8)
const enIyiCozum = memory.data(BILINMEYEN * 8)

/** One equation: the few unknowns that it has, in ascending order, with their factors. */
const terimler = memory.data(16 * 16)
let terimSayisi = 0

function terim(i: i32, carpan: f64): void {
  const p = terimler + terimSayisi++ * 16
  store<i32>(p, i)
  store<f64>(p, carpan, 8)
}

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

/** Begins an equation with the height at this place. */
function yukseklikYaz(u: f64, v: f64, carpan: f64): void {
  terimSayisi = 0
  const x = u - genislik / 2
  const y = v - yukseklik / 2
  const s = min(max(((x * yonU + y * yonV + 1) / 2) * PARCA, 0), PARCA - 0.0001)
  const i = <i32>s
  const t = s - i
  const t2 = t * t
  const t3 = t2 * t
  const c = carpan / 6
  terim(i, (1 - t) * (1 - t) * (1 - t) * c)
  terim(i + 1, (3 * t3 - 6 * t2 + 4) * c)
  terim(i + 2, (-3 * t3 + 3 * t2 + 3 * t + 1) * c)
  terim(i + 3, t3 * c)
  const a = (2 * x) / genislik
  const b = (2 * y) / yukseklik
  katYaz(YANA, YANA_KAT, a, carpan)
  katYaz(ASAGI, ASAGI_KAT, b, carpan)
  terim(DUZLEM, carpan)
  terim(DUZLEM + 1, a * carpan)
  terim(DUZLEM + 2, b * carpan)
  terim(DUZLEM + 3, a * b * carpan)
}

function katYaz(ilk: i32, n: i32, x: f64, carpan: f64): void {
  const s = min(max(((x + 1) / 2) * (n - 1), 0), n - 1.0001)
  const i = <i32>s
  terim(ilk + i, (1 - (s - i)) * carpan)
  terim(ilk + i + 1, (s - i) * carpan)
}

function denklemiEkle(deger: f64, agirlik: f64): void {
  const son = terimler + terimSayisi * 16
  for (let p = terimler; p < son; p += 16) {
    const x = load<f64>(p, 8) * agirlik
    const q = normal + load<i32>(p) * SATIR_BOYU
    for (let r = p; r < son; r += 16) {
      const s = q + load<i32>(r) * 8
      store<f64>(s, load<f64>(s) + x * load<f64>(r, 8))
    }
    store<f64>(q + BILINMEYEN * 8, load<f64>(q + BILINMEYEN * 8) + x * deger)
  }
}

/** Asks for small turns from one piece to the next. */
function duzlukIste(ilk: i32, son: i32, sertlik: f64): void {
  for (let i = ilk; i + 2 < son; i++) {
    terimSayisi = 0
    terim(i, 1)
    terim(i + 1, -2)
    terim(i + 2, 1)
    denklemiEkle(0, sertlik)
  }
}

/** Fits a sheet that bends in this direction; the answer is how badly it fits. */
function egriKur(aci: f64): f64 {
  yonKur(aci)
  memory.fill(normal, 0, BILINMEYEN * SATIR_BOYU)
  for (let i = 0; i < BILINMEYEN; i++) store<f64>(normal + i * (SATIR_BOYU + 8), DUZLUK)
  duzlukIste(0, YANA, EGRI_SERTLIGI)
  duzlukIste(YANA, ASAGI, KAT_SERTLIGI)
  duzlukIste(ASAGI, DUZLEM, KAT_SERTLIGI)
  // The plane goes through the corner squares, or between them.
  for (let i = 0; i < 4; i++) {
    const yon: f64 = i === 0 || i === 3 ? 1 : -1
    yukseklikYaz(i & 1 ? genislik : 0, i & 2 ? yukseklik : 0, 1)
    terim(EGIKLIK, -yon)
    denklemiEkle(yon * kalkik, 50)
  }
  let kalan: f64 = 0
  for (let i = 0; i < olcumSayisi; i++) {
    const o = olcum(i)
    yukseklikYaz(o.u, o.v, etki(o))
    if (o.cizgi) terim(CERCEVE, 1)
    terim(EGIKLIK, egikEtki(o))
    denklemiEkle(o.kayma, o.agirlik)
    kalan += o.agirlik * o.kayma * o.kayma
  }
  return kalan - coz()
}

/** Solves the equations; the answer is how much of what was seen they explain. */
function coz(): f64 {
  const n = BILINMEYEN
  for (let i = 0; i < n; i++) {
    const p = normal + i * SATIR_BOYU
    const kose = load<f64>(p + i * 8)
    for (let k = i + 1; k < n; k++) {
      const oran = load<f64>(p + k * 8) / kose
      if (oran === 0) continue
      const q = normal + k * SATIR_BOYU
      const oranlar = f64x2.splat(oran)
      // What stands before the corner is never read again.
      for (let j = (k & ~1) * 8; j <= n * 8; j += 16)
        v128.store(q + j, f64x2.sub(v128.load(q + j), f64x2.mul(oranlar, v128.load(p + j))))
    }
  }
  let aciklanan: f64 = 0
  for (let i = n - 1; i >= 0; i--) {
    const p = normal + i * SATIR_BOYU
    const sag = load<f64>(p + n * 8)
    let t = sag
    for (let j = i + 1; j < n; j++) t -= load<f64>(p + j * 8) * load<f64>(cozum + j * 8)
    store<f64>(cozum + i * 8, t / load<f64>(p + i * 8))
    aciklanan += (sag * sag) / load<f64>(p + i * 8)
  }
  return aciklanan
}

/** Directions that are tried: roughly, then again when it is known what doesn't fit, then beside the best one. */
const ILK_YON = 6
const YON = 8
const INCE: f64 = 0.1
const TUR = 2

/** Finds the bent sheet that fits best to what was seen. */
export function yuzeyiKur(): void {
  let yon = yonAra(0, Math.PI / ILK_YON, ILK_YON)
  for (let tur = 0; tur < TUR; tur++) {
    yukseklikleriYaz()
    uymayanlariTart()
    kenarlariKaydir()
    yon = tur ? yonAra(yon - INCE, INCE, 3) : yonAra(0, Math.PI / YON, YON)
  }
  yukseklikleriYaz()
}

/** The direction among `n` in which a bent sheet fits best. That one is then the solution. */
function yonAra(ilk: f64, adim: f64, n: i32): f64 {
  let enAz: f64 = 1e9
  let enIyi = ilk
  for (let i = 0; i < n; i++) {
    const kalan = egriKur(ilk + adim * i)
    if (kalan >= enAz) continue
    enAz = kalan
    enIyi = ilk + adim * i
    memory.copy(enIyiCozum, cozum, BILINMEYEN * 8)
  }
  yonKur(enIyi)
  memory.copy(cozum, enIyiCozum, BILINMEYEN * 8)
  return enIyi
}

/** A finger on the frame is seen as a bend that the rest of the sheet knows nothing of. */
function uymayanlariTart(): void {
  const pay = load<f64>(cozum + CERCEVE * 8)
  for (let i = 0; i < olcumSayisi; i++) {
    const o = olcum(i)
    if (!o.pay) continue
    const yuzeydeki = yukseklikAl(o.u, o.v) * etki(o) + egiklik * egikEtki(o)
    const sapma = (yuzeydeki + (o.cizgi ? pay : 0) - o.kayma) / o.pay
    o.agirlik = 1 / (1 + sapma * sapma)
  }
}

function yukseklikleriYaz(): void {
  egiklik = load<f64>(cozum + EGIKLIK * 8)
  for (let j = 0; j < satir; j++) {
    for (let i = 0; i < sutun; i++) {
      yukseklikYaz((genislik * i) / (sutun - 1), (yukseklik * j) / (satir - 1), 1)
      let t: f64 = 0
      for (let p = terimler; p < terimler + terimSayisi * 16; p += 16)
        t += load<f64>(p, 8) * load<f64>(cozum + load<i32>(p) * 8)
      store<f64>(yukseklikler + (j * sutun + i) * 8, t)
    }
  }
}
