// Lays the form's grid of bubbles over the picture and bends it until it lies on the printed one.
//
// The cells of neighbouring bubbles are added up to one picture of 8 x 8 points. Letters and marks differ from
// cell to cell and fade; the ring and the lines around it add up. That picture is compared with what a cell
// looks like on this sheet, which is learnt from the sheet itself, since ink and lines differ from print to print.
import { yer } from './bellek'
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
import { px, py } from './izdusum'
import { Ayarlar } from './kayitlar'
import { baskiyiUnut, egriNokta, kaymayiBildir } from './kivrim'
import { sabitNokta, ustAdres } from './ornek'

export const N = 8
const ORNEK = 3
/** The patterns, and after them the share that each has on this sheet. */
const ORNEK_BOYU = ORNEK * N * N + 4
/** The same for the places between points. */
const NF: f32 = 8
/** What is known of a group: places, number, direction of its area, then the added cells. */
const U = 0
const V = 4
const SAYI = 8
const DIKEY = 12
const KAYMA_U = 16
const KAYMA_V = 20
const GUVEN = 24
const DUZELTME_U = 28
const DUZELTME_V = 32
const UZAKLIK = 36
const RESIM = 48
export const KUME_BOYU = RESIM + N * N * 4
let kumeler: usize = 0

/** Cells that the print may be off without any doubt which bubble is which. */
const YAKIN: f32 = 0.2
/** Groups that are enough to choose between bends. */
const YOKLAMA = 24
/** Up to half a cell the print can be told from the next row. */
const EN_COK_UZAK: f32 = 0.08
/** Likeness that no chance brings about. */
const KESIN_UYUM: f32 = 0.75
const ARAMA_PAYI: f32 = 0.26
/** Bubbles that stand still for each one that asks to be moved. */
const KOMSU_DIRENCI: f32 = 20
/** How like the sheet's own mixture that of a group must be. */
const EN_AZ_ORTAK: f32 = 0.4
/** Bubbles from which a sheet's look is learnt: among few, a single mark would count for much. */
const EN_AZ_ORNEK: f32 = 60
/** Likeness from which a group's place is believed. */
const EN_AZ_UYUM: f32 = 0.6

/** What a cell looks like: for areas whose values run across, then for those that run down. */
const ornekler = memory.data(2 * ORNEK_BOYU * 4)
/** The mixture of them on this sheet. */
const karisimlar = memory.data(2 * N * N * 4)
const toplamResim = memory.data(N * N * 4)
/** A group's picture four times side by side, so that it can be moved in a circle. */
const genis = memory.data(4 * N * N * 4)
export const hucre = memory.data(N * N * 4)

/** Takes room for the groups of the form that was just laid out, and finds out where on the sheet they are. */
export function kumeleriKur(a: Ayarlar): void {
  kumeler = yer(kumeSayisi * KUME_BOYU)
  memory.fill(kumeler, 0, kumeSayisi * KUME_BOYU)
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      store<i32>(
        kumeler + baloncuk(d.ilk + s).kume * KUME_BOYU,
        alan(a, d.alan).dikey ? 1 : 0,
        DIKEY,
      )
    }
  }
  for (let i = 0; i < kumeSayisi; i++) {
    const p = kumeler + i * KUME_BOYU
    const n = kumeBasi(i + 1) - kumeBasi(i)
    let u: f32 = 0
    let v: f32 = 0
    for (let j = kumeBasi(i); j < kumeBasi(i + 1); j++) {
      u += kumedeki(j).u
      v += kumedeki(j).v
    }
    store<f32>(p, u / <f32>n, U)
    store<f32>(p, v / <f32>n, V)
    store<f32>(p, <f32>n, SAYI)
  }
  ornekleriCiz()
}

/** Puts every bubble where the sheet's surface has it. */
export function yerlestir(): void {
  for (let i = 0; i < baloncukSayisi; i++) baloncuguYerlestir(baloncuk(i))
}

export function baloncuguYerlestir(b: Baloncuk): void {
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
  b.x = <f32>((ortaX + (altX + px) / 2) / 2)
  b.y = <f32>((ortaY + (altY + py) / 2) / 2)
}

/** Bubbles in fewer than these cells are too few to follow. */
const EN_AZ_BALONCUK: f32 = 4

/**
 * Measures how far the print lies from the grid, group by group, and tells the sheet's surface. The answer is the
 * share of bubbles that lay nearly right.
 */
export function baskiyiOlc(): f32 {
  baskiyiUnut()
  let sayi: f32 = 0
  let yakin: f32 = 0
  for (let i = 0; i < kumeSayisi; i++) {
    const p = kumeler + i * KUME_BOYU
    const n = load<f32>(p, SAYI)
    if (n < EN_AZ_BALONCUK) continue
    sayi += n
    if (kumeyiOlc(i) && max(abs(kaymaU), abs(kaymaV)) < YAKIN) yakin += n
  }
  return sayi ? yakin / sayi : 1
}

/** How well the print fits the present surface, by some groups from all over the sheet. */
export function baskiUyumu(): f32 {
  let toplam: f32 = 0
  const adim = max(kumeSayisi / YOKLAMA, 1)
  for (let i = 0; i < kumeSayisi; i += adim) {
    const p = kumeler + i * KUME_BOYU
    for (let j = kumeBasi(i); j < kumeBasi(i + 1); j++) baloncuguYerlestir(kumedeki(j))
    kumeyiTopla(i)
    const guc = genisYap(p + RESIM)
    toplam +=
      (load<f32>(p, SAYI) * benzerlik(ornekler + load<i32>(p, DIKEY) * ORNEK_BOYU * 4, 0, 0)) / guc
  }
  return toplam
}

function kumeyiOlc(i: i32): bool {
  const p = kumeler + i * KUME_BOYU
  kumeyiTopla(i)
  if (!kaymaBul(p, ARAMA_PAYI)) return false
  const u = load<f32>(p, U)
  const v = load<f32>(p, V)
  const g = uyum * load<f32>(p, SAYI)
  kaymayiBildir(u, v, 1, 0, kaymaU, g)
  kaymayiBildir(u, v, 0, 1, kaymaV, g)
  return true
}

/** Cells around a square in which the grid surely lies right. */
const ADIM: f32 = 7.5

/** How far each group is from the next square. */
function uzakliklariBul(a: Ayarlar): void {
  const en = <f32>a.yatayMesafe
  const boy = <f32>a.dikeyMesafe
  const orta = <f32>a.koseOrtaMesafesi
  for (let i = 0; i < kumeSayisi; i++) {
    const p = kumeler + i * KUME_BOYU
    store<f32>(p, 9999, UZAKLIK)
  }
  yaklastir(0, 0)
  yaklastir(en, 0)
  yaklastir(0, boy)
  yaklastir(en, boy)
  yaklastir(a.dikey ? 0 : orta, a.dikey ? orta : 0)
  yaklastir(a.dikey ? en : orta, a.dikey ? orta : boy)
}

/** A place was seen: tells all groups how near they are to it. */
function yaklastir(u: f32, v: f32): void {
  for (let i = 0; i < kumeSayisi; i++) {
    const p = kumeler + i * KUME_BOYU
    const x = load<f32>(p, U) - u
    const y = load<f32>(p, V) - v
    store<f32>(p, min(load<f32>(p, UZAKLIK), Mathf.sqrt(x * x + y * y)), UZAKLIK)
  }
}

/**
 * The surface knows only bends. What is left, by the lens or a square that was seen a little off, moves the
 * bubbles of a region together. The answer is the share of bubbles that lay nearly right before.
 */
export function kalaniDuzelt(): f32 {
  let uzak: f32 = 0
  let sayi: f32 = 0
  let yakin: f32 = 0
  for (let i = 0; i < kumeSayisi; i++) kumeyiTopla(i)
  for (let i = 0; i < kumeSayisi; i++) {
    const p = kumeler + i * KUME_BOYU
    const n = load<f32>(p, SAYI)
    const bulundu = n >= EN_AZ_BALONCUK && kaymaBul(p, 0.26)
    if (n >= EN_AZ_BALONCUK) sayi += n
    if (bulundu) {
      if (max(abs(kaymaU), abs(kaymaV)) < YAKIN) yakin += n
      else if (uyum > KESIN_UYUM) uzak += n
    }
    store<f32>(p, bulundu ? kaymaU : 0, KAYMA_U)
    store<f32>(p, bulundu ? kaymaV : 0, KAYMA_V)
    store<f32>(p, bulundu ? uyum * n : 0, GUVEN)
  }
  for (let i = 0; i < kumeSayisi; i++) komsulardanAl(kumeler + i * KUME_BOYU)
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    const p = kumeler + b.kume * KUME_BOYU
    const du = load<f32>(p, DUZELTME_U)
    const dv = load<f32>(p, DUZELTME_V)
    b.x += du * b.sagX + dv * b.altX
    b.y += du * b.sagY + dv * b.altY
  }
  // A region that lies beside its print would be read as sure.
  if (uzak > sayi * EN_COK_UZAK) return 0
  return sayi ? yakin / sayi : 1
}

function komsulardanAl(p: usize): void {
  let u: f32 = 0
  let v: f32 = 0
  let toplam: f32 = KOMSU_DIRENCI
  for (let j = 0; j < kumeSayisi; j++) {
    const q = kumeler + j * KUME_BOYU
    const x = load<f32>(p, U) - load<f32>(q, U)
    const y = load<f32>(p, V) - load<f32>(q, V)
    const yakinlik: f32 = 1 - (x * x + y * y) / 64
    if (yakinlik <= 0) continue
    const g = load<f32>(q, GUVEN) * yakinlik
    u += load<f32>(q, KAYMA_U) * g
    v += load<f32>(q, KAYMA_V) * g
    toplam += g
  }
  store<f32>(p, u / toplam, DUZELTME_U)
  store<f32>(p, v / toplam, DUZELTME_V)
}

function kumeyiTopla(i: i32): void {
  const resim = kumeler + i * KUME_BOYU + RESIM
  memory.fill(resim, 0, N * N * 4)
  for (let j = kumeBasi(i); j < kumeBasi(i + 1); j++) hucreyiEkle(kumedeki(j), resim)
}

export let ortalama: f32 = 0
export let yayilim: f32 = 0

/** Samples one cell. */
export function hucreyiOku(b: Baloncuk): void {
  const adimX = sabitNokta(b.sagX / NF)
  const adimY = sabitNokta(b.sagY / NF)
  const altX = sabitNokta(b.altX / NF)
  const altY = sabitNokta(b.altY / NF)
  let x0 = sabitNokta(b.x) - ((adimX + altX) * (N - 1)) / 2
  let y0 = sabitNokta(b.y) - ((adimY + altY) * (N - 1)) / 2
  let toplam = 0
  let kareler = 0
  for (let j = 0; j < N; j++) {
    let x = x0
    let y = y0
    for (let i = 0; i < N; i++) {
      const l = <i32>load<u8>(ustAdres(x, y))
      store<f32>(hucre + (j * N + i) * 4, <f32>l)
      toplam += l
      kareler += l * l
      x += adimX
      y += adimY
    }
    x0 += altX
    y0 += altY
  }
  ortalama = <f32>toplam / <f32>(N * N)
  yayilim = Mathf.sqrt(max(<f32>kareler / <f32>(N * N) - ortalama * ortalama, 1))
}

/** Adds one cell to its group. A mark is far darker than print, so every cell counts by its contrast alone. */
function hucreyiEkle(b: Baloncuk, resim: usize): void {
  hucreyiOku(b)
  const g = f32x4.splat(-1 / (yayilim + ortalama * 0.1))
  const m = f32x4.splat(ortalama)
  for (let i = 0; i < N * N * 4; i += 16) {
    const l = v128.sub<f32>(v128.load(hucre + i), m)
    v128.store(resim + i, v128.add<f32>(v128.load(resim + i), v128.mul<f32>(l, g)))
  }
}

/** How strongly a printed bubble shows at this place, as a share of the paper's brightness; below 0: rather the reverse. */
export let baskiGucu: f32 = 0
/** How like a bubble the place looks, whatever its strength: 1 is the same. */
export let baskiBenzerligi: f32 = 0

/** Looks for a printed bubble at one place of the sheet, or right beside it: a tenth of a cell is enough to miss a thin ring. */
export function baskiyiAra(b: Baloncuk, dikey: bool, cevrede: bool): void {
  hucreyiOku(b)
  const o = dikey ? karisimlar + N * N * 4 : karisimlar
  genisYap(hucre)
  let t = -ortusme(o, 0, 0)
  if (cevrede) {
    t = max(t, max(-ortusme(o, 1, 0), -ortusme(o, -1, 0)))
    t = max(t, max(-ortusme(o, 0, 1), -ortusme(o, 0, -1)))
  }
  baskiGucu = t / NF / max(ortalama, 1)
  baskiBenzerligi = t / NF / yayilim
}

/**
 * What can stand in a cell: a letter in the middle, a ring with the lines between the values, a filled bubble. How
 * dark each is depends on ink and pencil, so every mixture of them will do. Each pattern is freed of what the ones
 * before it show, so that their likenesses can be added up.
 */
function ornekleriCiz(): void {
  for (let dikey = 0; dikey < 2; dikey++) {
    const o = ornekler + dikey * ORNEK_BOYU * 4
    for (let k = 0; k < N * N; k++) {
      const x = konum(k % N)
      const y = konum(k / N)
      const r = Mathf.sqrt(x * x + y * y)
      const c: f32 = 0.5 - abs(dikey ? y : x)
      store<f32>(o + k * 4, can(r, 0.18))
      store<f32>(o + (N * N + k) * 4, can(r - 0.4, 0.1) + <f32>0.7 * can(c, 0.1))
      store<f32>(o + (2 * N * N + k) * 4, 1 / (1 + Mathf.exp((r - 0.42) * 25)))
    }
    for (let i = 0; i < ORNEK; i++) ornegiBitir(o, i)
  }
}

function can(x: f32, genislik: f32): f32 {
  const t = x / genislik
  return Mathf.exp(-t * t)
}

function ornegiBitir(o: usize, i: i32): void {
  const p = o + i * N * N * 4
  let ortalama: f32 = 0
  for (let k = 0; k < N * N * 4; k += 4) ortalama += load<f32>(p + k) / <f32>(N * N)
  for (let k = 0; k < N * N * 4; k += 4) store<f32>(p + k, load<f32>(p + k) - ortalama)
  for (let j = 0; j < i; j++) {
    const q = o + j * N * N * 4
    const ortak = carpim(p, q)
    for (let k = 0; k < N * N * 4; k += 4)
      store<f32>(p + k, load<f32>(p + k) - ortak * load<f32>(q + k))
  }
  const boy = Mathf.sqrt(carpim(p, p))
  for (let k = 0; k < N * N * 4; k += 4) store<f32>(p + k, load<f32>(p + k) / boy)
}

function carpim(p: usize, q: usize): f32 {
  let t: f32 = 0
  for (let k = 0; k < N * N * 4; k += 4) t += load<f32>(p + k) * load<f32>(q + k)
  return t
}

/** The middle of a point of a cell's picture, in cells from the middle of the cell. */
function konum(i: i32): f32 {
  return (<f32>i - 3.5) / NF
}

let kaymaU: f32 = 0
let kaymaV: f32 = 0
let uyum: f32 = 0

/** What a pattern and the moved picture have in common. */
function ortusme(o: usize, x: i32, y: i32): f32 {
  let t = f32x4.splat(0)
  let p = genis + ((y & (N - 1)) * 2 * N + (x & (N - 1))) * 4
  for (let j = 0; j < N; j++) {
    t = v128.add<f32>(t, v128.mul<f32>(v128.load(o), v128.load(p)))
    t = v128.add<f32>(t, v128.mul<f32>(v128.load(o, 16), v128.load(p, 16)))
    o += N * 4
    p += 2 * N * 4
  }
  return (
    f32x4.extract_lane(t, 0) +
    f32x4.extract_lane(t, 1) +
    f32x4.extract_lane(t, 2) +
    f32x4.extract_lane(t, 3)
  )
}

let paylarinBoyu: f32 = 0

/**
 * How like this sheet's cells the moved picture is. Letters, rings and marks may be there in any mixture, but one
 * that is unlike the sheet's own counts less: at low resolution rings that touch pass for a letter.
 */
function benzerlik(o: usize, x: i32, y: i32): f32 {
  const k = o + ORNEK * N * N * 4
  let kareler: f32 = 0
  let ortak: f32 = 0
  for (let i = 0; i < ORNEK; i++) {
    const b = ortusme(o, x, y)
    o += N * N * 4
    kareler += b * b
    ortak += b * load<f32>(k + i * 4)
  }
  paylarinBoyu = Mathf.sqrt(kareler)
  return paylarinBoyu * ortak
}

/**
 * Learns how dark letters, rings and marks are on this sheet, from the groups next to the squares: there the grid
 * lies right. With any mixture allowed, rings that touch the line between them would pass for a letter.
 */
export function baskiyiOgren(a: Ayarlar): void {
  uzakliklariBul(a)
  for (let dikey = 0; dikey < 2; dikey++) {
    const k = karisimlar + dikey * N * N * 4
    memory.fill(toplamResim, 0, N * N * 4)
    let pay: f32 = ADIM
    for (let sayi: f32 = 0; sayi < EN_AZ_ORNEK && pay < 100; pay += ADIM) {
      sayi = 0
      memory.fill(toplamResim, 0, N * N * 4)
      for (let i = 0; i < kumeSayisi; i++) {
        const p = kumeler + i * KUME_BOYU
        if (load<i32>(p, DIKEY) !== dikey || load<f32>(p, UZAKLIK) > pay) continue
        kumeyiTopla(i)
        for (let j = 0; j < N * N * 4; j += 4) {
          store<f32>(toplamResim + j, load<f32>(toplamResim + j) + load<f32>(p + j, RESIM))
        }
        sayi += load<f32>(p, SAYI)
      }
    }
    memory.fill(k, 0, N * N * 4)
    const paylar = ornekler + (dikey * ORNEK_BOYU + ORNEK * N * N) * 4
    let kareler: f32 = 0
    for (let i = 0; i < ORNEK; i++) {
      const o = ornekler + (dikey * ORNEK_BOYU + i * N * N) * 4
      const b = carpim(o, toplamResim)
      kareler += b * b
      store<f32>(paylar + i * 4, b)
      if (b <= 0) continue
      for (let j = 0; j < N * N * 4; j += 4)
        store<f32>(k + j, load<f32>(k + j) + b * load<f32>(o + j))
    }
    const olcek: f32 = 1 / max(Mathf.sqrt(kareler), 0.0001)
    for (let i = 0; i < ORNEK; i++) store<f32>(paylar + i * 4, load<f32>(paylar + i * 4) * olcek)
    const boy = max(Mathf.sqrt(carpim(k, k)), 0.0001)
    for (let j = 0; j < N * N * 4; j += 4) store<f32>(k + j, load<f32>(k + j) / boy)
  }
}

/** Lays out a group's picture so that it can be moved; the answer is its strength. */
function genisYap(resim: usize): f32 {
  let kareler: f32 = 0
  let ortalama: f32 = 0
  for (let k = 0; k < N * N; k++) {
    const d = load<f32>(resim + k * 4)
    kareler += d * d
    ortalama += d / <f32>(N * N)
    const q = genis + ((k / N) * 2 * N + (k % N)) * 4
    store<f32>(q, d)
    store<f32>(q, d, N * 4)
    store<f32>(q + 2 * N * N * 4, d)
    store<f32>(q + 2 * N * N * 4, d, N * 4)
  }
  kareler -= ortalama * ortalama * <f32>(N * N)
  return max(kareler, 0.0001)
}

/** Sets how many cells the print of a group lies further on than the grid; false when that can't be told. */
function kaymaBul(p: usize, pay: f32): bool {
  const kareler = genisYap(p + RESIM)
  const o = ornekler + load<i32>(p, DIKEY) * ORNEK_BOYU * 4
  const n = <i32>(pay * NF)
  let enIyi: f32 = 0
  let x = 0
  let y = 0
  for (let j = -n; j <= n; j++) {
    for (let i = -n; i <= n; i++) {
      // Of two places that fit alike, the nearer one.
      const b = benzerlik(o, i, j) * (1 - <f32>(i * i + j * j) * 0.012)
      if (b <= enIyi) continue
      enIyi = b
      x = i
      y = j
    }
  }
  const orta = benzerlik(o, x, y)
  uyum = paylarinBoyu / Mathf.sqrt(kareler)
  if (uyum < EN_AZ_UYUM || orta < paylarinBoyu * paylarinBoyu * EN_AZ_ORTAK) return false
  kaymaU = (<f32>x + tepe(benzerlik(o, x - 1, y), orta, benzerlik(o, x + 1, y))) / NF
  kaymaV = (<f32>y + tepe(benzerlik(o, x, y - 1), orta, benzerlik(o, x, y + 1))) / NF
  return true
}

/** Where between three values next to each other the highest one is. */
function tepe(sol: f32, orta: f32, sag: f32): f32 {
  const egrilik = sol + sag - 2 * orta
  return egrilik < 0 ? min(max((sol - sag) / egrilik / 2, -0.5), 0.5) : 0
}
