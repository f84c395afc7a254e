// Decides which bubbles are marked.
import { yer } from './bellek'
import { alan, baloncuk, deger, degerSay, degerSayisi, KITAPCIK } from './form'
import { Ayarlar } from './kayitlar'

export const BOS = -1
/** Several marks, or one that can't be told. */
export const BELIRSIZ = -2

/** A mark whose pencil is lighter than this share of the usual one was rubbed out, and below the second nothing. */
const SILIK: f32 = 0.4
const IZ: f32 = 0.35
/** In a reflection marks fade before print does. */
const PARLAK: f32 = 225
const PARLAK_IZ: f32 = 0.12
/** From here on it is a mark. Between the two it can't be told. */
const GERCEK: f32 = 0.5
/** The blurred edge of a full mark is lighter: so much of it seems filled. */
const TAM_PAY: f32 = 0.9
/**
 * How far the measured share may lie below the teacher's limit for a sure mark, and from where on it is surely none.
 * Teachers set the limit below their students' weakest marks, so the doubt belongs to what lies under it.
 */
const KESIN_DOLU: f32 = 0.12
const KESIN_BOS: f32 = 0.24
/** Values that an area must have before its own bubbles tell how dark an empty one is. */
const EN_AZ_DEGER = 6

/** Sorted copies for medians. */
let sirali: usize = 0

function ekle(n: i32, x: f32): void {
  let i = n
  for (; i > 0 && load<f32>(sirali + i * 4 - 4) > x; i--) {
    store<f32>(sirali + i * 4, load<f32>(sirali + i * 4 - 4))
  }
  store<f32>(sirali + i * 4, x)
}

function kesir(n: i32, pay: f32): f32 {
  return n > 0 ? load<f32>(sirali + min(<i32>(<f32>n * pay), n - 1) * 4) : 0
}

/** How dark marks are, and how dark light and noise make empty bubbles. */
@unmanaged
class Kalem {
  koyuluk: f32
  gurultu: f32
}
/** The app fills in names and numbers in black; booklet and answers are marked by hand. */
const yazilanlar = changetype<Kalem>(memory.data(offsetof<Kalem>()))
const isaretlenenler = changetype<Kalem>(memory.data(offsetof<Kalem>()))
/** The lighter one of them. */
export let kalemKoyulugu: f32 = 0
let sonuclar: usize = 0

function kalemi(i: i32, a: Ayarlar): Kalem {
  return alan(a, deger(i).alan).tur >= KITAPCIK ? isaretlenenler : yazilanlar
}

export function degerAl(i: i32): i32 {
  return load<i32>(sonuclar + i * 4)
}

export function belirsizYap(i: i32): void {
  store<i32>(sonuclar + i * 4, BELIRSIZ)
}

/** Reads all values. Afterwards `degerAl` gives the marked symbol of each, `BOS` or `BELIRSIZ`. */
export function isaretleriOku(a: Ayarlar): void {
  sonuclar = yer(degerSayisi * 4)
  sirali = yer(EN_COK_SIRALI * 4)
  for (let i = 0; i < degerSayisi; i++) kagidiDuzelt(i)
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const n = degerSay(alan(a, i))
    boslaKarsilastir(ilk, n, alan(a, i).secenekSayisi)
    ilk += n
  }
  for (let i = 0; i < degerSayisi; i++) siraylaKarsilastir(i)
  kalemleriOlc(a)
  degerleriYaz(a, SILIK, GERCEK)
}

/** For a poor photograph that nobody can take again: more is left open than usual. */
export function cekingenOku(a: Ayarlar): void {
  degerleriYaz(a, SILIK * 0.6, GERCEK * 1.5)
}

function degerleriYaz(a: Ayarlar, silik: f32, gercek: f32): void {
  const sinir = <f32>a.doluSiniri / 100
  for (let i = 0; i < degerSayisi; i++) {
    store<i32>(sonuclar + i * 4, degeriOku(i, sinir, kalemi(i, a), silik, gercek))
  }
}
const EN_COK_SIRALI = 1024

/** The paper beside one bubble is a few points of the picture: together with its neighbours' it shows less noise. */
function kagidiDuzelt(i: i32): void {
  const d = deger(i)
  let onceki = d.sayi ? baloncuk(d.ilk).parlaklik : 0
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    const p = b.parlaklik
    const sonraki = s + 1 < d.sayi ? baloncuk(d.ilk + s + 1).parlaklik : p
    b.parlaklik = (onceki + p + sonraki) / 3
    onceki = p
  }
}

/** The print alone darkens a bubble, some letters more than others: what an empty one of its kind has is taken off. */
function boslaKarsilastir(ilk: i32, n: i32, secenek: i32): void {
  const ayri = n >= EN_AZ_DEGER
  const ortak = bosBul(ilk, n, 0, secenek, false)
  const ortakOz = bosBul(ilk, n, 0, secenek, true)
  for (let s = 0; s < secenek; s++) {
    // Letters differ a little. Where all have marked the same one, its bubbles must not pass for empty.
    const bos = ayri ? max(bosBul(ilk, n, s, s + 1, false), ortak * HARF_FARKI) : ortak
    const bosOz = ayri ? max(bosBul(ilk, n, s, s + 1, true), ortakOz * HARF_FARKI) : ortakOz
    for (let i = 0; i < n; i++) {
      const b = baloncuk(deger(ilk + i).ilk + s)
      b.doluluk = 1 - b.koyuluk / b.parlaklik / bos
      b.kalem = 1 - b.oz / b.parlaklik / bosOz
    }
  }
}

const HARF_FARKI: f32 = 0.92

/** How bright the empty ones are among the bubbles of some symbols, with the paper beside them as 1. */
function bosBul(ilk: i32, n: i32, ilkSembol: i32, sonSembol: i32, ozu: bool): f32 {
  let m = 0
  for (let i = 0; i < n; i++) {
    for (let s = ilkSembol; s < sonSembol && m < EN_COK_SIRALI; s++) {
      const b = baloncuk(deger(ilk + i).ilk + s)
      ekle(m++, (ozu ? b.oz : b.koyuluk) / b.parlaklik)
    }
  }
  return kesir(m, 0.85)
}

/** The middle of the lighter ones, among which there is no mark. */
function acikOrtalama(n: i32): f32 {
  const sayi = max((n * 3) / 5, 1)
  let toplam: f32 = 0
  for (let i = 0; i < sayi; i++) toplam += load<f32>(sirali + i * 4)
  return toplam / <f32>sayi
}

/** Light and stripes darken all bubbles of a value alike: what the lighter ones among them have is taken off. */
function siraylaKarsilastir(i: i32): void {
  const d = deger(i)
  if (d.sayi < 2) return
  for (let s = 0; s < d.sayi; s++) ekle(s, baloncuk(d.ilk + s).doluluk)
  const taban = acikOrtalama(d.sayi)
  for (let s = 0; s < d.sayi; s++) ekle(s, baloncuk(d.ilk + s).kalem)
  const tabanOz = acikOrtalama(d.sayi)
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    b.doluluk = (b.doluluk - taban) / (1 - taban)
    // The darkest part is at least as dark as the whole, whatever the empty ones suggest.
    b.kalem = max((b.kalem - tabanOz) / (1 - tabanOz), b.doluluk)
  }
}

/** The darkest bubble of a value. */
function enKoyuyuBul(i: i32): i32 {
  const d = deger(i)
  let enKoyu = 0
  for (let s = 1; s < d.sayi; s++) {
    if (baloncuk(d.ilk + s).kalem > baloncuk(d.ilk + enKoyu).kalem) enKoyu = s
  }
  return enKoyu
}

/** How dark the darkest bubble of a value but this one is, apart from what a shadow on it does. */
function ikinciKoyuluk(i: i32, haric: i32): f32 {
  const d = deger(i)
  let ikinci: f32 = 0
  for (let s = 0; s < d.sayi; s++) {
    const k = baloncuk(d.ilk + s).kalem
    if (s !== haric && k > ikinci) ikinci = max(ikinci, min(k, golgesizKoyuluk(i, s)))
  }
  return ikinci
}

function kalemiOlc(a: Ayarlar, kalem: Kalem): void {
  let m = 0
  for (let i = 0; i < degerSayisi && m < EN_COK_SIRALI; i++) {
    if (kalemi(i, a) !== kalem || deger(i).sayi < 2) continue
    const s = enKoyuyuBul(i)
    const ikinci = ikinciKoyuluk(i, s)
    // Not a second mark.
    if (ikinci < baloncuk(deger(i).ilk + s).kalem * 0.7) ekle(m++, ikinci)
  }
  // One may be rubbed out, also where there are few.
  kalem.gurultu = kesir(m - 1, 0.9)
  m = 0
  for (let i = 0; i < degerSayisi && m < EN_COK_SIRALI; i++) {
    if (kalemi(i, a) !== kalem) continue
    const enKoyu = deger(i).sayi ? baloncuk(deger(i).ilk + enKoyuyuBul(i)).kalem : 0
    if (enKoyu > max(kalem.gurultu * 1.4, EN_ACIK_KALEM)) ekle(m++, enKoyu)
  }
  kalem.koyuluk = m >= 3 ? kesir(m, 0.5) : 0
}

function kalemleriOlc(a: Ayarlar): void {
  kalemiOlc(a, yazilanlar)
  kalemiOlc(a, isaretlenenler)
  // Where nothing is marked, the other one tells, or what is usual.
  if (!isaretlenenler.koyuluk) isaretlenenler.koyuluk = yazilanlar.koyuluk || 0.4
  if (!yazilanlar.koyuluk) yazilanlar.koyuluk = isaretlenenler.koyuluk
  kalemKoyulugu = min(yazilanlar.koyuluk, isaretlenenler.koyuluk)
}
/** Nobody writes with a pencil lighter than this. */
const EN_ACIK_KALEM: f32 = 0.05

/**
 * Whether marks stand out clearly from what light and noise make of empty bubbles. Where they don't, a smudge
 * would pass for a mark, or a faint mark for none.
 */
export function isaretlerSecikMi(): bool {
  return secikMi(yazilanlar) && secikMi(isaretlenenler)
}

function secikMi(kalem: Kalem): bool {
  return kalem.gurultu <= kalem.koyuluk * EN_COK_BULANIK
}
const EN_COK_BULANIK: f32 = 0.32

/** How dark the paper is on the darker side of a bubble. */
function golgedekiKagit(i: i32, s: i32): f32 {
  const d = deger(i)
  const b = baloncuk(d.ilk + s)
  let enKoyu = b.kagit
  if (s > 0) enKoyu = min(enKoyu, baloncuk(d.ilk + s - 1).kagit)
  if (s + 1 < d.sayi) enKoyu = min(enKoyu, baloncuk(d.ilk + s + 1).kagit)
  if (i > 0 && deger(i - 1).blok === d.blok)
    enKoyu = min(enKoyu, baloncuk(deger(i - 1).ilk + s).kagit)
  if (i + 1 < degerSayisi && deger(i + 1).blok === d.blok)
    enKoyu = min(enKoyu, baloncuk(deger(i + 1).ilk + s).kagit)
  // Marks that run over darken corners, those beside it the paper of its neighbours, a shadow both.
  return max(enKoyu, b.kose)
}

/** How much darker than the shadow beside it a bubble is. On the edge of a shadow it has a dark side that is no mark. */
function golgesizKoyuluk(i: i32, s: i32): f32 {
  const b = baloncuk(deger(i).ilk + s)
  return 1 - ((1 - b.kalem) * b.parlaklik) / golgedekiKagit(i, s)
}
/** Share of the usual pencil below which nothing is sure, and shares of a clear mark below which another is none. */
const EN_COK_GOLGE: f32 = 0.18
const GOLGE_PAYI: f32 = 0.3
const SILIK_GOLGE_PAYI: f32 = 0.4
/** A pencil so dark shows in any shadow, by this share of its darkness at least. */
const KOYU_KALEM: f32 = 0.24
const EN_AZ_KOYU: f32 = 0.3

/** What the shadow beside them makes of a value's empty bubbles: lines and stripes darken corners too. */
function golgeTabani(i: i32): f32 {
  const n = deger(i).sayi
  if (n < 2) return 0
  for (let s = 0; s < n; s++) ekle(s, golgesizKoyuluk(i, s))
  return acikOrtalama(n)
}

/** So much less than the clearest mark of a value has what ran over from it, or was rubbed out. */
const EN_AZ_IKINCI: f32 = 0.35

function degeriOku(i: i32, sinir: f32, kalem: Kalem, silik: f32, gercek: f32): i32 {
  const d = deger(i)
  const enSilik = kalem.koyuluk * silik
  const gurultu = kalem.gurultu * 1.8
  let isaretli = BOS
  let belirsiz = false
  let izVar = false
  let enDolu: f32 = 0
  let enKoyu: f32 = 0
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    enDolu = max(enDolu, b.doluluk)
    if (b.kalem > enSilik) enKoyu = max(enKoyu, golgesizKoyuluk(i, s))
  }
  const golge = kalem.koyuluk * EN_COK_GOLGE
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    const iz = kalem.koyuluk * (b.parlaklik > PARLAK ? PARLAK_IZ : IZ)
    if (b.kalem < min(max(gurultu, iz), enSilik) || b.doluluk < enDolu * EN_AZ_IKINCI) continue
    const pay = b.doluluk / b.kalem / TAM_PAY
    if (pay < sinir - KESIN_BOS) continue
    const koyu = golgesizKoyuluk(i, s)
    const silikMi = b.kalem < kalem.koyuluk * gercek
    const enAz = enKoyu * (silikMi ? SILIK_GOLGE_PAYI : GOLGE_PAYI)
    if (enKoyu > golge && koyu < enAz) continue
    if (kalem.koyuluk > KOYU_KALEM && koyu - golgeTabani(i) < kalem.koyuluk * EN_AZ_KOYU) continue
    if (b.kalem < enSilik) izVar = izVar || koyu > golge
    else if (silikMi || pay < sinir - KESIN_DOLU) belirsiz = belirsiz || koyu > golge
    else if (koyu < golge) belirsiz = true
    else if (isaretli !== BOS) belirsiz = true
    else isaretli = s
  }
  // Beside a clear mark a trace is one that was rubbed out. Alone it may be a faint mark.
  return belirsiz || (izVar && isaretli === BOS) ? BELIRSIZ : isaretli
}
