// Lays the form's grid of bubbles over the picture, and finds for each group of neighbours where it really lies.
//
// The frame tells only roughly where the middle of a bent sheet is. But each group lies nearly as those beside it do:
// so they are followed from the corner squares inwards, first by their marks, then by their print.

import { yer } from '../bellek'
import { bosalt, duzlestir, ekle, HUCRE_BOYU, kaymaU, kaymaV } from '../goruntu/hucre'
import { px, py } from '../sayfa/izdusum'
import {
  baskiOlcumuEkle,
  capraz,
  egikCapraz,
  egriNokta,
  kalkaniDuzelt,
  kisaGorunen,
  kisalan,
  olaganMercek,
  ortaKaymaU,
  ortaKaymaV,
  ortaninU,
  ortaninV,
  ortaOlcumu,
  yeniDuzlemdekiYer,
  yuzeyiKur,
  yuzeyKaymasiU,
  yuzeyKaymasiV,
} from '../sayfa/kivrim'
import { KARE, kareYeriU, kareYeriV } from '../sayfa/sayfa'
import { Ayarlar } from '../yapilar'
import {
  alan,
  Baloncuk,
  baloncuk,
  baloncukSayisi,
  deger,
  degerSayisi,
  kumeBasi,
  kumedeki,
  kumeSayisi,
} from './form'
import { baskidanBul, baskiyiOgren, isaretlerdenBul, kumeyiTopla, ornekleriCiz } from './gorunus'

/** Some neighbouring bubbles. */
@unmanaged
class Kume {
  /** Its middle on the flat sheet. */
  u: f32
  v: f32
  sayi: f32
  dikey: i32
  blok: i32
  /** How far from the surface's place it was put, in cells. */
  yerU: f32
  yerV: f32
  /** How far from the surface's place it was found, and how surely; 0: not at all. */
  kaymaU: f32
  kaymaV: f32
  guven: f32
  /** From the next place that is sure; below 0 once it was looked for. */
  uzaklik: f32
  /** How far it lies beside the way on which height moves it, and by how much corners that lift move it there. */
  yanal: f32
  egik: f32
  /** The same for a shift of 1 across, and for one of 1 down. */
  yanU: f32
  yanV: f32
}
export const KUME_BOYU: usize = offsetof<Kume>() + HUCRE_BOYU
let kumeler: usize = 0

function kume(i: i32): Kume {
  return changetype<Kume>(kumeler + <usize>i * KUME_BOYU)
}
/** Its cells, added up. */
function resim(k: Kume): usize {
  return changetype<usize>(k) + offsetof<Kume>()
}

/** Takes room for the groups of the form that was just laid out, and finds out where on the sheet they are. */
export function kumeleriKur(a: Ayarlar): void {
  // The last two are for the middle squares.
  const boyut = <usize>(kumeSayisi + 2) * KUME_BOYU
  kumeler = yer(boyut)
  memory.fill(kumeler, 0, boyut)
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      const k = kume(b.kume)
      k.dikey = alan(a, d.alan).dikey ? 1 : 0
      k.blok = d.blok
      k.u += b.u
      k.v += b.v
      k.sayi++
    }
  }
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    k.u /= k.sayi
    k.v /= k.sayi
  }
  kareleriKur(a)
  ornekleriCiz()
}

/** Puts a bubble where the sheet's surface has it. */
function yuzeyeKoy(b: Baloncuk): void {
  const u = <f64>b.u
  const v = <f64>b.v
  egriNokta(u + 0.5, v)
  const x = px
  const y = py
  egriNokta(u - 0.5, v)
  b.sagX = <f32>(x - px)
  b.sagY = <f32>(y - py)
  const ortaX = (x + px) / 2
  const ortaY = (y + py) / 2
  egriNokta(u, v + 0.5)
  const altX = px
  const altY = py
  egriNokta(u, v - 0.5)
  b.altX = <f32>(altX - px)
  b.altY = <f32>(altY - py)
  b.x = b.yuzeyX = <f32>((ortaX + (altX + px) / 2) / 2)
  b.y = b.yuzeyY = <f32>((ortaY + (altY + py) / 2) / 2)
}

/**
 * Fewer bubbles are too few to find a group by: a mark on one side of a single bubble would move it. Once its neighbours
 * have put it nearly right, somewhat fewer are enough.
 */
const EN_AZ_BALONCUK: f32 = 6
const EN_AZ_KALAN: f32 = 4

/** The corner and middle squares, as pairs of f32: there the surface was seen itself. */
const kareler = memory.data(KARE * 8)

function kareleriKur(a: Ayarlar): void {
  for (let i = 0; i < KARE; i++) {
    store<f32>(kareler + i * 8, <f32>kareYeriU(i, a))
    store<f32>(kareler + i * 8, <f32>kareYeriV(i, a), 4)
  }
}

/** How far each group is from the next square. */
function uzakliklariBul(): void {
  for (let i = 0; i < kumeSayisi; i++) kume(i).uzaklik = 9999
  for (let i = 0; i < KARE; i++) {
    yaklastir(load<f32>(kareler + i * 8), load<f32>(kareler + i * 8, 4))
  }
}

/** A place was found: tells all groups how near they are to it. */
function yaklastir(u: f32, v: f32): void {
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    const x = k.u - u
    const y = k.v - v
    k.uzaklik = min(k.uzaklik, Mathf.sqrt(x * x + y * y))
  }
}

/** Cells from which on a group says little about another one. */
const KOMSULUK: f32 = 4
/** How surely the surface itself lies right, and how little its fault changes from cell to cell: in bubbles. */
const YUZEY_GUVENI: f32 = 0.2
const KARE_GUVENI: f32 = 20
const EGIM_GUVENI: f32 = 30

/** Whose word doesn't count when a group's neighbours are asked where it lies. */
const HICBIRI = 0
const KENDISI = 1
const BLOGU = 2

/** What the neighbours say: how far the group is from the surface's place, and by how much more for each cell. */
let komsuU: f32 = 0
let komsuV: f32 = 0
let yanaU: f32 = 0
let yanaV: f32 = 0
let asagiU: f32 = 0
let asagiV: f32 = 0

/** Sums over what was said: of how surely, with the places from where, and with the shifts told there. */
let t: f32 = 0
let x1: f32 = 0
let y1: f32 = 0
let xx: f32 = 0
let xy: f32 = 0
let yy: f32 = 0
let u0: f32 = 0
let ux: f32 = 0
let uy: f32 = 0
let v0: f32 = 0
let vx: f32 = 0
let vy: f32 = 0

/** Hears what lies `x` and `y` cells away. */
function dinle(x: f32, y: f32, guven: f32, kaymaU: f32, kaymaV: f32): void {
  const r: f32 = 1 + (x * x + y * y) / (KOMSULUK * KOMSULUK)
  topla(x, y, guven / (r * r), kaymaU, kaymaV)
}

function topla(x: f32, y: f32, g: f32, kaymaU: f32, kaymaV: f32): void {
  const u = kaymaU * g
  const v = kaymaV * g
  t += g
  x1 += g * x
  y1 += g * y
  xx += g * x * x
  xy += g * x * y
  yy += g * y * y
  u0 += u
  ux += u * x
  uy += u * y
  v0 += v
  vx += v * x
  vy += v * y
}

function toplamayaBasla(): void {
  t = YUZEY_GUVENI
  xx = yy = EGIM_GUVENI
  x1 = y1 = xy = u0 = ux = uy = v0 = vx = vy = 0
}

function komsularaSor(k: Kume, haric: i32): void {
  toplamayaBasla()
  for (let j = 0; j < kumeSayisi; j++) {
    const n = kume(j)
    if (n.guven <= 0 || (haric === KENDISI && n === k)) continue
    if (haric === BLOGU && n.blok === k.blok) continue
    dinle(n.u - k.u, n.v - k.v, n.guven, n.kaymaU, n.kaymaV)
  }
  // What was found of the group itself says more than a square some cells away.
  for (let i = haric === HICBIRI ? KARE : 0; i < KARE; i++) {
    const kare = kareler + i * 8
    dinle(load<f32>(kare) - k.u, load<f32>(kare, 4) - k.v, KARE_GUVENI, 0, 0)
  }
  duzlemiBul()
}

/** The plane through what was said, by Cramer's rule. */
function duzlemiBul(): void {
  const a = xx * yy - xy * xy
  const b = y1 * xy - x1 * yy
  const c = x1 * xy - y1 * xx
  const d = t * yy - y1 * y1
  const e = x1 * y1 - t * xy
  const f = t * xx - x1 * x1
  const bolen = t * a + x1 * b + y1 * c
  komsuU = (u0 * a + ux * b + uy * c) / bolen
  komsuV = (v0 * a + vx * b + vy * c) / bolen
  yanaU = (u0 * b + ux * d + uy * e) / bolen
  yanaV = (v0 * b + vx * d + vy * e) / bolen
  asagiU = (u0 * c + ux * e + uy * f) / bolen
  asagiV = (v0 * c + vx * e + vy * f) / bolen
}

/** Puts the bubbles of a group as far from the surface's places as the neighbours said. */
function kaydir(i: i32): void {
  const k = kume(i)
  for (let j = kumeBasi(i); j < kumeBasi(i + 1); j++) {
    const b = kumedeki(j)
    const x = b.u - k.u
    const y = b.v - k.v
    const du = komsuU + yanaU * x + asagiU * y
    const dv = komsuV + yanaV * x + asagiV * y
    b.x = b.yuzeyX + (du * b.sagX + dv * b.altX)
    b.y = b.yuzeyY + (du * b.sagY + dv * b.altY)
  }
}

/** To be done whenever the surface has changed. */
function hepsiniYuzeyeKoy(): void {
  for (let i = 0; i < baloncukSayisi; i++) yuzeyeKoy(baloncuk(i))
}

/** Puts all bubbles where what was found has them. */
function hepsiniYerlestir(): void {
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    komsularaSor(k, HICBIRI)
    k.yerU = komsuU
    k.yerV = komsuV
    kaydir(i)
  }
}

/** Puts a cell between the areas where the grid beside it is. */
export function yanaKoy(b: Baloncuk): void {
  yuzeyeKoy(b)
  let enAz: f32 = 1e9
  let yerU: f32 = 0
  let yerV: f32 = 0
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    const uzaklik = (k.u - b.u) * (k.u - b.u) + (k.v - b.v) * (k.v - b.v)
    if (uzaklik >= enAz) continue
    enAz = uzaklik
    yerU = k.yerU
    yerV = k.yerV
  }
  b.x += yerU * b.sagX + yerV * b.altX
  b.y += yerU * b.sagY + yerV * b.altY
}

/** Whether bubbles lie so far from where the frame has them that they may be the next ones. */
export let kayik = false

/** Whether this form was found, but with its print as behind a pleat. */
export let pileVar = false

/** Lays the grid over the print; the answer is the share of bubbles that lie right, or 0 when there is doubt. */
export function gridiIzle(): f32 {
  pileVar = false
  hepsiniYuzeyeKoy()
  // What is far from everything known is found at the second attempt, when its neighbours are.
  izle(false)
  izle(false)
  hepsiniYerlestir()
  gorunusuOgren(false)
  izle(true)
  siralariDuzelt(EN_COK_CAPRAZ)
  kayanlariGeriAl(KENDISI)
  hepsiniYerlestir()
  // Groups that had to be moved far may lie right now.
  const oturan = kalaniDuzelt() || kalaniDuzelt()
  kayik = !oturan || uzakMi(0)
  if (oturan && !uzakMi(0, COK_UZAK) && !pileliMi()) return oturan
  yuzeyiDuzelt()
  const yeniden = kalaniDuzelt() || kalaniDuzelt()
  const pileli = pileliMi()
  pileVar = pileli && yeniden > BU_FORM
  // Of such a sheet nothing may be left in doubt.
  return pileli || siraSupheliMi() ? 0 : yeniden
}
/** Share of the bubbles that lie on print when it is this form's. */
const BU_FORM: f32 = 0.9

/** Cells that a pleat seems to hide on sheets that only bend, at most. */
const EN_COK_PILE: f32 = 0.37
/** Less proves it where the sheet is too short as well. That alone doesn't: copiers stretch sheets by a hundredth and more. */
const EN_COK_KISALAN: f32 = 0.25
/** What makes a pleat plain: the cells that it hides, and the share of what lies sideways that it leaves. */
const BELLI_PILE: f32 = 0.45
const BELLI_PAY: f32 = 0.4
/** Share of what lies sideways that a pleat leaves at most, if only the usual lens shows it. */
const DAHA_AZ: f32 = 0.7
/** Cells by which their print lies sideways on average; and on forms with few bubbles. */
const EN_COK_YANAL: f32 = 0.1
const AZIN_YANALI: f32 = 0.06
/** By how much a pleat of one cell must move a bubble sideways on average, squared: the few of a small form may not tell. */
const EN_AZ_BELLI: f32 = 0.001
/** So few bubbles lie too near to each other to tell it. Where the shape is suspicious, the middle squares count as some more. */
const AZ_BALONCUK: f32 = 150
const SUPHELI_SEKIL: f32 = 0.4
const KARE_AGIRLIGI: f32 = 25
/** Cells from one place where a pleat is looked for to the next. */
const PILE_ADIMI: f32 = 2

/** Sums over what was seen: of bubbles, and of how far they lie sideways, with what corners that lift do there. */
let sayi: f32 = 0
let cc: f32 = 0
let ec: f32 = 0
let ee: f32 = 0

function yanallariTopla(ilk: i32, son: i32): void {
  for (let i = ilk; i < son; i++) {
    const k = kume(i)
    k.yanal = caprazAl(k, -(<f32>yuzeyKaymasiU(k.u, k.v)), -(<f32>yuzeyKaymasiV(k.u, k.v)))
    k.egik = <f32>egikCapraz(k.u, k.v)
    k.yanU = <f32>capraz(k.u, k.v, 1, 0)
    k.yanV = <f32>capraz(k.u, k.v, 0, 1)
    if (k.guven <= 0) continue
    sayi += k.sayi
    cc += k.sayi * k.yanal * k.yanal
    ec += k.sayi * k.egik * k.yanal
    ee += k.sayi * k.egik * k.egik
  }
}

/**
 * Whether a pleat from edge to edge hides a part of the sheet. The corner squares then lie too near to each other, so all
 * print is stretched between them, evenly but for a step at the pleat. No bend moves print so: what lies beside the camera's
 * foot point moves sideways. Where a whole line is hidden, the next one passes for it, and marks would count for another.
 */
function pileliMi(): bool {
  const pile = pileAra()
  const yanda = pilesizKalan
  const kalan = pileyleKalan
  // A sheet that a pleat shortens looks like a whole one through another lens.
  olaganMercek(true)
  const olaganda = pileAra()
  olaganMercek(false)
  if (min(pile, olaganda) > BELLI_PILE && kalan < yanda * BELLI_PAY)
    pileliKalan = min(pileliKalan, kalan)
  if (yanda > min(sayi < AZ_BALONCUK ? AZIN_YANALI : EN_COK_YANAL, pileliKalan)) return true
  if (pile + min(kisalan, EN_COK_KISALAN) > EN_COK_PILE) return true
  return olaganda > EN_COK_PILE && pileyleKalan < yanda * DAHA_AZ
}

/**
 * What a plain pleat left of it, when the grid was laid in another way. Where a line is hidden, all print may as well seem
 * to lie on the next one: that is believed only when it fits better.
 */
let pileliKalan: f32 = 1

/** To be done before a sheet's grid is laid, in whatever ways. */
export function pileyiUnut(): void {
  pileliKalan = 1
}

/** Cells by which print lies sideways on average, and what a pleat leaves of it. */
let pilesizKalan: f32 = 0
let pileyleKalan: f32 = 0

/** The pleat that explains best what lies sideways: how many cells it hides. */
function pileAra(): f32 {
  sayi = cc = ec = 0
  ee = 1e-6
  yanallariTopla(0, kumeSayisi)
  const kalanlar = cc - (ec * ec) / ee
  const supheli = sayi < AZ_BALONCUK && kisaGorunen > SUPHELI_SEKIL
  let gorulen = kumeSayisi
  for (let i = 0; supheli && ortaOlcumu(i); i++) {
    const k = kume(gorulen++)
    k.u = <f32>ortaninU
    k.v = <f32>ortaninV
    k.kaymaU = <f32>(ortaKaymaU - yuzeyKaymasiU(k.u, k.v))
    k.kaymaV = <f32>(ortaKaymaV - yuzeyKaymasiV(k.u, k.v))
    k.sayi = k.guven = KARE_AGIRLIGI
  }
  yanallariTopla(kumeSayisi, gorulen)
  let enCok: f32 = 0
  let pile: f32 = 0
  for (let yatay = 0; yatay < 2; yatay++) {
    const boy = load<f32>(kareler + 16 + yatay * 4)
    for (let yer: f32 = 0; yer <= boy; yer += PILE_ADIMI) {
      let pp: f32 = 0
      let pe: f32 = 0
      let pc: f32 = 0
      for (let i = 0; i < gorulen; i++) {
        const k = kume(i)
        if (k.guven <= 0) continue
        const z = yatay ? k.v : k.u
        const p = ((z < yer ? z : z - boy) / boy) * (yatay ? k.yanV : k.yanU)
        pp += k.sayi * p * p
        pe += k.sayi * p * k.egik
        pc += k.sayi * p * k.yanal
      }
      const kalan = pp - (pe * pe) / ee
      const ortak = pc - (pe * ec) / ee
      if (kalan < sayi * EN_AZ_BELLI || ortak * ortak <= enCok * kalan) continue
      enCok = (ortak * ortak) / kalan
      pile = ortak / kalan
    }
  }
  pilesizKalan = Mathf.sqrt(max(kalanlar, 0) / max(sayi, 1))
  pileyleKalan = Mathf.sqrt(max(kalanlar - enCok, 0) / max(sayi, 1))
  return abs(pile)
}

/** Whether some groups would lie better on the next line, also as their neighbours see it. */
function siraSupheliMi(): bool {
  if (!siralariDuzelt(SUPHELI_CAPRAZ)) return false
  kayanlariGeriAl(KENDISI)
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    const fark = max(abs(k.kaymaU - k.yerU), abs(k.kaymaV - k.yerV))
    if (k.guven > 0 && fark > EN_AZ_SIRA) return true
  }
  return false
}

/** Cells that a group's marks lie beside its bubbles at most: some are filled on one side only. */
const EN_COK_YANDA: f32 = 0.28
const YERINDE: f32 = 0.1

/** Whether print was found beside the marks, which can't be mistaken: then the paper bends more than the frame tells. */
export function isaretlerYandaMi(): bool {
  let hepsi: f32 = 0
  for (let i = 0; i < kumeSayisi; i++) hepsi += kume(i).sayi
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    if (k.sayi < EN_AZ_BALONCUK) continue
    // Where the surface lies right there is nothing to be mistaken. But a few bubbles look alike wherever they are sought.
    if (hepsi >= EN_AZ_ORNEK && max(abs(k.yerU), abs(k.yerV)) < YERINDE) continue
    if (isaretlerdenBul(i, resim(k), ISARET_PAYI) < EN_AZ_IZ) continue
    if (max(abs(kaymaU), abs(kaymaV)) > EN_COK_YANDA) return true
  }
  return false
}

/** The frame tells the middle of a badly bent sheet wrong by a cell and more. What was found there tells it better. */
function yuzeyiDuzelt(): void {
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    k.kaymaU += <f32>yuzeyKaymasiU(k.u, k.v)
    k.kaymaV += <f32>yuzeyKaymasiV(k.u, k.v)
    if (k.guven > 0) baskiOlcumuEkle(k.u, k.v, k.kaymaU, k.kaymaV)
  }
  yuzeyiKur()
  for (let tur = 0; tur < 3 && kalkaniDuzelt(); tur++) {
    for (let i = 0; i < kumeSayisi; i++) {
      const k = kume(i)
      yeniDuzlemdekiYer(k.u + k.kaymaU, k.v + k.kaymaV)
      k.kaymaU = <f32>px - k.u
      k.kaymaV = <f32>py - k.v
    }
    yuzeyiKur()
  }
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    k.kaymaU -= <f32>yuzeyKaymasiU(k.u, k.v)
    k.kaymaV -= <f32>yuzeyKaymasiV(k.u, k.v)
  }
  siralariDuzelt(EN_COK_CAPRAZ)
  kayanlariGeriAl(KENDISI)
  hepsiniYuzeyeKoy()
  hepsiniYerlestir()
}

/** How far a group may lie beside the way on which paper bends, and how near to it a line further on is believed. */
const EN_COK_CAPRAZ: f32 = 0.12
const KALAN_CAPRAZ: f32 = 0.07
const SUPHELI_CAPRAZ: f32 = 0.05
/** What differs by more from the others counts for little among them. */
const ORTAK_PAY: f32 = 0.03

/** How far the place of a group, or one `u`, `v` cells before it, can't come from a bend. */
function caprazAl(k: Kume, u: f32, v: f32): f32 {
  return <f32>capraz(k.u, k.v, k.kaymaU - u, k.kaymaV - v)
}

/**
 * Paper that bends moves its print towards the camera's foot point or away from it. Groups on the next line don't lie
 * on that way: they are brought back to it. Squares that were found a little off move the whole sheet evenly besides.
 */
function siralariDuzelt(enCok: f32): bool {
  let a: f32 = 0
  let b: f32 = 0
  let c: f32 = 0
  for (let tur = 0; tur < 5; tur++) {
    toplamayaBasla()
    for (let i = 0; i < kumeSayisi; i++) {
      const k = kume(i)
      if (k.guven <= 0) continue
      const p = caprazAl(k, 0, 0)
      const sapma = (p - a - b * k.u - c * k.v) / ORTAK_PAY
      topla(k.u, k.v, k.guven / (1 + sapma * sapma), p, 0)
    }
    duzlemiBul()
    a = komsuU
    b = yanaU
    c = asagiU
  }
  let duzeldi = false
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    if (k.guven <= 0) continue
    const taban = a + b * k.u + c * k.v
    const fark = abs(caprazAl(k, 0, 0) - taban)
    if (fark < enCok) continue
    let enAz = min(fark / 2, KALAN_CAPRAZ)
    let u: f32 = 0
    let v: f32 = 0
    for (let yon = 0; yon < 4; yon++) {
      const adim: f32 = yon & 1 ? 1 : -1
      const du: f32 = yon < 2 ? adim : 0
      const dv: f32 = yon < 2 ? 0 : adim
      const kalan = abs(caprazAl(k, du, dv) - taban)
      if (kalan >= enAz) continue
      enAz = kalan
      u = du
      v = dv
    }
    if (u || v) duzeldi = true
    k.kaymaU -= u
    k.kaymaV -= v
  }
  return duzeldi
}

/** How far a group may lie from where its neighbours have it: by its marks, and by its print. */
const ISARET_PAYI: f32 = 0.5
const BASKI_PAYI: f32 = 0.26
/** Half a cell away the next bubble is as near. */
const EN_COK_ISARET_KAYMASI: f32 = 0.38
/** Likeness to a filled bubble from which marks tell where a group lies, and from which it is worth a closer look. */
const EN_AZ_ISARET: f32 = 0.8
const EN_AZ_IZ: f32 = 0.56

function izle(baskidan: bool): void {
  uzakliklariBul()
  for (let kalan = kumeSayisi; kalan > 0; kalan--) {
    const i = enYakin()
    const k = kume(i)
    k.uzaklik = -1
    if (k.sayi < EN_AZ_BALONCUK) continue
    if (baskidan || !k.guven) {
      komsularaSor(k, KENDISI)
      kaydir(i)
      if (baskidan) kumeyiTopla(i, resim(k))
      const benzerlik = baskidan ? baskidanBul(resim(k), k.dikey, BASKI_PAYI) : isaretleriBul(i)
      if (!benzerlik) continue
      k.kaymaU = komsuU + kaymaU
      k.kaymaV = komsuV + kaymaV
      k.guven = benzerlik * k.sayi
    }
    yaklastir(k.u, k.v)
  }
  kayanlariGeriAl(KENDISI)
  kayanlariGeriAl(BLOGU)
}

function enYakin(): i32 {
  let i = 0
  let enAz: f32 = 99999
  for (let j = 0; j < kumeSayisi; j++) {
    const uzaklik = kume(j).uzaklik
    if (uzaklik < 0 || uzaklik >= enAz) continue
    enAz = uzaklik
    i = j
  }
  return i
}

/** Looks twice: at first marks at the edge of the group may be cut. */
function isaretleriBul(i: i32): f32 {
  const k = kume(i)
  if (isaretlerdenBul(i, resim(k), ISARET_PAYI) < EN_AZ_IZ) return 0
  if (max(abs(kaymaU), abs(kaymaV)) > EN_COK_ISARET_KAYMASI) return 0
  komsuU += kaymaU
  komsuV += kaymaV
  kaydir(i)
  const benzerlik = isaretlerdenBul(i, resim(k), BASKI_PAYI)
  return benzerlik < EN_AZ_ISARET ? 0 : benzerlik
}

/** Cells from which a group or block surely lies on its neighbours' bubbles. */
const EN_AZ_SIRA: f32 = 0.6
const EN_COK_KAYAN = 12

/** One line further on the print looks alike. Groups or blocks that lie there are brought back to the others. */
function kayanlariGeriAl(haric: i32): void {
  for (let tur = 0; tur < EN_COK_KAYAN; tur++) {
    let enCok = EN_AZ_SIRA
    let kayan = -1
    let u: f32 = 0
    let v: f32 = 0
    for (let i = 0; i < kumeSayisi; i++) {
      const k = kume(i)
      if (!k.guven) continue
      komsularaSor(k, haric)
      const fark = max(abs(k.kaymaU - komsuU), abs(k.kaymaV - komsuV))
      if (fark <= enCok) continue
      enCok = fark
      kayan = i
      u = Mathf.round(k.kaymaU - komsuU)
      v = Mathf.round(k.kaymaV - komsuV)
    }
    if (kayan < 0) return
    for (let i = 0; i < kumeSayisi; i++) {
      const k = kume(i)
      if (haric === KENDISI ? i !== kayan : k.blok !== kume(kayan).blok) continue
      k.kaymaU -= u
      k.kaymaV -= v
    }
  }
}

/** Bubbles from which a sheet's look is learnt: among few, a single mark would count for much. */
const EN_AZ_ORNEK: f32 = 60
const COK_KUME = 40
/** Cells by which the search goes on where there are no marks. */
const ADIM: f32 = 7.5
const toplam = memory.data(HUCRE_BOYU)

/**
 * Learns what bubbles look like from the groups whose marks were found; if they are few, also from those next to the
 * squares. With `hepsi` from all of them.
 */
function gorunusuOgren(hepsi: bool): void {
  uzakliklariBul()
  // Every other group of a full sheet tells as much as all.
  const adim = !hepsi && kumeSayisi > COK_KUME ? 2 : 1
  for (let dikey = 0; dikey < 2; dikey++) {
    let sayi: f32 = 0
    /** How far beside the surface's place they stand, added up. */
    let yanda: f32 = 0
    let asagida: f32 = 0
    for (let pay: f32 = 0; sayi < EN_AZ_ORNEK && pay < 100; pay += hepsi ? 100 : ADIM) {
      sayi = yanda = asagida = 0
      bosalt(toplam)
      for (let i = 0; i < kumeSayisi; i += adim) {
        const k = kume(i)
        if (k.dikey !== dikey || (!hepsi && !k.guven && k.uzaklik > pay)) continue
        kumeyiTopla(i, resim(k))
        ekle(toplam, resim(k), 1)
        sayi += k.sayi
        yanda += k.yerU * k.sayi
        asagida += k.yerV * k.sayi
      }
    }
    if (hepsi) duzlestir(toplam, toplam)
    const n = max(sayi, 1)
    baskiyiOgren(dikey, toplam, sayi >= EN_AZ_ORNEK, -yanda / n, -asagida / n)
  }
}

/** Cells that the print may be off without any doubt which bubble is which. */
const YAKIN: f32 = 0.2
/** Likeness that no chance brings about, and the share of such bubbles that may lie further away. */
const KESIN: f32 = 0.75
const EN_COK_UZAK: f32 = 0.08

/** Looks once more where all groups are, now that they lie nearly right. */
function kalaniDuzelt(): f32 {
  let uzak: f32 = 0
  let sayi: f32 = 0
  let yakin: f32 = 0
  gorunusuOgren(true)
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    k.guven = 0
    if (k.sayi < EN_AZ_KALAN) continue
    sayi += k.sayi
    // The edge of a shadow is no print. Earlier its slope still helped, as that of bubbles which lie beside their place.
    duzlestir(resim(k), resim(k))
    const benzerlik = baskidanBul(resim(k), k.dikey, BASKI_PAYI)
    if (!benzerlik) continue
    k.kaymaU = k.yerU + kaymaU
    k.kaymaV = k.yerV + kaymaV
    k.guven = benzerlik * k.sayi
    if (max(abs(kaymaU), abs(kaymaV)) < YAKIN) yakin += k.sayi
    else if (benzerlik > KESIN) uzak += k.sayi
  }
  hepsiniYerlestir()
  // What lies beside its print would be read as sure.
  if (uzak > sayi * EN_COK_UZAK || geriliMi() || uzakMi(EN_AZ_BALONCUK)) return 0
  return sayi ? yakin / sayi : 1
}

/** Cells beside the sheet's surface from which on bubbles may be the next ones. */
const UZAK: f32 = 0.4
/** Cells from which on the surface tells nothing about a line that lies beside its neighbours. */
const COK_UZAK: f32 = 0.7

/** Whether a group lies there: any of them, or with `azi` one of fewer bubbles, as the booklet's. */
function uzakMi(azi: f32, uzak: f32 = UZAK): bool {
  for (let i = 0; i < kumeSayisi; i++) {
    const k = kume(i)
    if ((!azi || k.sayi < azi) && max(abs(k.yerU), abs(k.yerV)) > uzak) return true
  }
  return false
}

/** Groups so many cells apart are neighbours. */
const YAN_YANA: f32 = 8
/** By how much more or less than its surface paper may seem to be stretched, as a share: bent sheets reach 0.1. */
const EN_COK_GERILME: f32 = 0.1

/** Whether paper would have to be torn for all groups to lie where they were found: then some lie on the next line. */
function geriliMi(): bool {
  for (let i = 1; i < kumeSayisi; i++) {
    const k = kume(i)
    if (k.guven <= 0) continue
    for (let j = 0; j < i; j++) {
      const n = kume(j)
      if (n.guven <= 0) continue
      const x = k.u - n.u
      const y = k.v - n.v
      const uzaklik = Mathf.sqrt(x * x + y * y)
      if (uzaklik > YAN_YANA) continue
      const fark = max(abs(k.kaymaU - n.kaymaU), abs(k.kaymaV - n.kaymaV))
      if (fark > uzaklik * EN_COK_GERILME) return true
    }
  }
  return false
}
