// Where the bubbles of the form stand, worked out from its areas.
import { yer } from '../bellek'
import { HUCRE_BOYU } from '../goruntu/hucre'
import { Alan, Ayarlar } from '../yapilar'

export const KITAPCIK = 4
export const CEVAPLAR = 5
/** Bubbles along the side of a group: one letter alone is too faint to measure by, and a mark may lie askew. */
export const KUME = 5
/** More than any page holds. An old backup may bring a form with a million blocks. */
const EN_COK_BALONCUK = 16384

/** One bubble: its centre on the flat sheet in cells, then in the picture, and what was measured there. */
@unmanaged
export class Baloncuk {
  u: f32
  v: f32
  /** In points of the whole picture: the centre, and one cell across and down. */
  x: f32
  y: f32
  sagX: f32
  sagY: f32
  altX: f32
  altY: f32
  /** The centre where the sheet's surface has it, before its neighbours tell it better. */
  yuzeyX: f32
  yuzeyY: f32
  /** Brightness: of all of it, of its darkest part, and of the paper around it. */
  koyuluk: f32
  oz: f32
  parlaklik: f32
  /** The same in the darker corners of its cell, and in all four. */
  kose: f32
  koseler: f32
  /** That of its brightest part, when all corners are darker; else 0. */
  cizgiArasi: f32
  /** That of the brightest corner, with the brightest part of the bubble as 1. */
  acikKose: f32
  /** How much darker than an empty bubble it is, 0 to 1: as a whole, and where it is darkest. */
  doluluk: f32
  kalem: f32
  /** The same as a whole, beside all corners of its cell instead of the bright ones: the edge of a shadow counts little. */
  golgesiz: f32
  /** How strongly its print shows, how uneven its cell is, and how uneven apart from the light on it. */
  baski: f32
  yayilim: f32
  karsitlik: f32
  /** The share of its letter's usual look that it shows, 0 is none: at its place, and at most right beside it. */
  harf: f32
  yandakiHarf: f32
  /** The neighbours together with which it is measured. */
  kume: i32
}

/** One value: a question, or one character of a name or number, with a bubble for each symbol. */
@unmanaged
export class Deger {
  ilk: i32
  sayi: i32
  alan: i32
  /** 1 when its bubbles stand side by side, 0 when below each other. */
  yatay: i32
  /** Values that stand together. */
  blok: i32
}

export let baloncukSayisi = 0
export let degerSayisi = 0
export let kumeSayisi = 0
let bloklar = 0
let baloncuklar: usize = 0
let degerler: usize = 0

export function baloncuk(i: i32): Baloncuk {
  return changetype<Baloncuk>(baloncuklar + i * offsetof<Baloncuk>())
}
export function deger(i: i32): Deger {
  return changetype<Deger>(degerler + i * offsetof<Deger>())
}
export function alan(a: Ayarlar, i: i32): Alan {
  return changetype<Alan>(<usize>a.alanlar + i * offsetof<Alan>())
}

export function blokSayisi(alan: Alan): i32 {
  return alan.tur === CEVAPLAR ? max(alan.blokSayisi, 1) : 1
}
export function degerSay(alan: Alan): i32 {
  return blokSayisi(alan) * max(alan.bloktakiVeriSayisi, 0)
}

let toplamBaloncuk: i64 = 0
let toplamDeger: i64 = 0
let toplamKume: i64 = 0

function say(a: Ayarlar): void {
  toplamBaloncuk = 0
  toplamDeger = 0
  toplamKume = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = <i64>max(l.bloktakiVeriSayisi, 0)
    const n = <i64>max(l.secenekSayisi, 0)
    toplamDeger += blokSayisi(l) * p
    toplamBaloncuk += blokSayisi(l) * p * n
    toplamKume += blokSayisi(l) * ((p + KUME - 1) / KUME) * ((n + KUME - 1) / KUME)
  }
}

/** Cells along the side of the largest page, with room around it. */
const EN_UZUN: f64 = 63
/** Smaller ones have no room for their squares. */
const EN_KISA: f64 = 5

/** Also false for what is no number. */
function arasinda(x: f64, enAz: f64, enCok: f64): bool {
  return x >= enAz && x <= enCok
}

/** Whether a page could hold this form. Searches that follow other measures would never end. */
export function formSigarMi(a: Ayarlar): bool {
  const uzun = a.dikey ? a.dikeyMesafe : a.yatayMesafe
  if (
    !arasinda(a.yatayMesafe, EN_KISA, EN_UZUN) ||
    !arasinda(a.dikeyMesafe, EN_KISA, EN_UZUN) ||
    !arasinda(a.sembolBoyu, 0.3, EN_KISA / 2) ||
    !arasinda(a.sembolMerkezUzakligi, 0, EN_KISA) ||
    !arasinda(a.koseOrtaMesafesi, 0, uzun)
  ) {
    return false
  }
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    if (!arasinda(l.x, -EN_UZUN, EN_UZUN) || !arasinda(l.y, -EN_UZUN, EN_UZUN)) return false
  }
  say(a)
  return toplamBaloncuk <= EN_COK_BALONCUK && toplamDeger <= EN_COK_BALONCUK
}

/** What laying out and reading such a form takes; each group takes `kumeBoyu` more. */
export function formBoyutu(a: Ayarlar, kumeBoyu: usize): usize {
  say(a)
  return (
    <usize>toplamBaloncuk * (offsetof<Baloncuk>() + HUCRE_BOYU + 4) +
    <usize>toplamDeger * (offsetof<Deger>() + 16) +
    <usize>toplamKume * (kumeBoyu + 4) +
    (1 << 16)
  )
}

export function formuKur(a: Ayarlar): void {
  say(a)
  baloncukSayisi = 0
  degerSayisi = 0
  kumeSayisi = 0
  bloklar = 0
  baloncuklar = yer(<usize>toplamBaloncuk * offsetof<Baloncuk>())
  degerler = yer(<usize>toplamDeger * offsetof<Deger>())
  for (let i = 0; i < a.alanSayisi; i++) alaniKur(alan(a, i), i)
  kumeleriSirala()
}

let kumeBaslari: usize = 0
let kumedekiler: usize = 0

/** Lists the bubbles of each group. */
function kumeleriSirala(): void {
  kumeBaslari = yer((kumeSayisi + 2) * 4)
  kumedekiler = yer(baloncukSayisi * 4)
  memory.fill(kumeBaslari, 0, (kumeSayisi + 2) * 4)
  for (let i = 0; i < baloncukSayisi; i++) {
    const p = kumeBaslari + (baloncuk(i).kume + 2) * 4
    store<i32>(p, load<i32>(p) + 1)
  }
  for (let i = 2; i < kumeSayisi + 2; i++) {
    const p = kumeBaslari + i * 4
    store<i32>(p, load<i32>(p) + load<i32>(p - 4))
  }
  for (let i = 0; i < baloncukSayisi; i++) {
    const p = kumeBaslari + (baloncuk(i).kume + 1) * 4
    store<i32>(kumedekiler + load<i32>(p) * 4, i)
    store<i32>(p, load<i32>(p) + 1)
  }
}

/** The bubbles of group `k` are those from `kumeBasi(k)` up to `kumeBasi(k + 1)`. */
export function kumeBasi(k: i32): i32 {
  return load<i32>(kumeBaslari + k * 4)
}
export function kumedeki(i: i32): Baloncuk {
  return baloncuk(load<i32>(kumedekiler + i * 4))
}

/** An area whose pattern is empty has values, but nothing to mark them with. */
function bosDegerleriKur(l: Alan, no: i32): void {
  for (let k = degerSay(l); k > 0; k--) {
    const d = deger(degerSayisi++)
    d.ilk = baloncukSayisi
    d.sayi = 0
    d.alan = no
    d.yatay = l.dikey
  }
}

function alaniKur(l: Alan, no: i32): void {
  const numara = l.tur === KITAPCIK ? 0 : 1
  const etiket = l.dikey || l.etiketGizli ? 0 : 1
  const adim = l.secenekSayisi + numara + etiket + (l.bosluklu ? 1 : 0)
  if (l.secenekSayisi <= 0 || l.bloktakiVeriSayisi <= 0) {
    bosDegerleriKur(l, no)
    return
  }
  const kumeler = (l.secenekSayisi + KUME - 1) / KUME
  for (let blok = 0; blok < blokSayisi(l); blok++) {
    for (let k = 0; k < l.bloktakiVeriSayisi; k++) {
      if (k && k % KUME === 0) kumeSayisi += kumeler
      const d = deger(degerSayisi++)
      d.ilk = baloncukSayisi
      d.sayi = l.secenekSayisi
      d.alan = no
      d.yatay = l.dikey
      d.blok = bloklar
      for (let s = 0; s < l.secenekSayisi; s++) {
        const b = baloncuk(baloncukSayisi++)
        b.u = <f32>(l.x + (l.dikey ? blok * adim + s : k) + 0.5)
        b.v = <f32>(l.y + (l.dikey ? k : blok * adim + s) + 0.5)
        b.kume = kumeSayisi + s / KUME
      }
    }
    kumeSayisi += kumeler
    bloklar++
  }
}
