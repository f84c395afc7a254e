// Decides which bubbles are marked.
import { yer } from './bellek'
import { alan, Baloncuk, baloncuk, deger, degerSay, degerSayisi, KITAPCIK } from './form'
import { Ayarlar } from './yapilar'

export const BOS = -1
/** Several marks, or one that can't be told. */
export const BELIRSIZ = -2

/** Shares of the usual pencil's darkness: a darkest part below the first is no mark, one as clear as the second surely is. */
const SILIK: f32 = 0.38
const GERCEK: f32 = 0.85
/** In a reflection marks fade before print does. */
const PARLAK: f32 = 225
const PARLAK_IZ: f32 = 0.12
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
      b.golgesiz = 1 - b.koyuluk / b.koseler / bos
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
  for (let s = 0; s < d.sayi; s++) ekle(s, baloncuk(d.ilk + s).golgesiz)
  const tabanGolge = acikOrtalama(d.sayi)
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    b.doluluk = (b.doluluk - taban) / (1 - taban)
    b.golgesiz -= tabanGolge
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
    if (s !== haric && k > ikinci) ikinci = max(ikinci, min(k, baloncuk(d.ilk + s).golgesiz))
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
    if (ikinci < baloncuk(deger(i).ilk + s).kalem * AYNI_KALEM) ekle(m++, ikinci)
  }
  // One may be rubbed out, also where there are few.
  kalem.gurultu = kesir(m - 1, 0.9)
  m = 0
  for (let i = 0; i < degerSayisi && m < EN_COK_SIRALI; i++) {
    if (kalemi(i, a) !== kalem) continue
    const enKoyu = deger(i).sayi ? baloncuk(deger(i).ilk + enKoyuyuBul(i)).kalem : 0
    if (enKoyu > max(kalem.gurultu * 1.4, EN_ACIK_KALEM)) ekle(m++, enKoyu)
  }
  // On the edge of a shadow empty ones are darker than usual.
  const enAcik = kesir(m, 0.9) * AYNI_KALEM
  let bos = 0
  while (bos < m && load<f32>(sirali + bos * 4) < enAcik) bos++
  kalem.koyuluk = m - bos >= 3 ? kesir(m + bos, 0.5) : 0
}
/** One pencil's lightest marks have at least this share of its darkest ones' darkness. */
const AYNI_KALEM: f32 = 0.4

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
const EN_COK_BULANIK: f32 = 0.34

/**
 * How clearly a bubble is marked: by its darkest part, which the edge of a shadow darkens too, and by how much darker
 * than its corners it is, which a mark that runs over makes less. A mark has at least one of them.
 */
function belirginlik(b: Baloncuk): f32 {
  return b.kalem + b.golgesiz
}
/** Share of the pencil's darkness that it has in any mark, less what noise may take away. */
const EN_AZ_BELIRGIN: f32 = 0.95
const BELIRGIN_GURULTUSU: f32 = 0.06
/** So much less than the clearest mark of a value has what ran over from it, or was rubbed out. */
const EN_AZ_IKINCI: f32 = 0.5
/** The teacher's limit is a share of the bubble: so much of that must be darker than the corners to be sure. */
const KESIN_GOLGESIZ: f32 = 0.65

function degeriOku(i: i32, sinir: f32, kalem: Kalem, silik: f32, gercek: f32): i32 {
  const d = deger(i)
  const kesinBelirgin = kalem.koyuluk * gercek
  const kesinGolgesiz = kesinBelirgin * sinir * KESIN_GOLGESIZ
  let enAz = kalem.koyuluk * EN_AZ_BELIRGIN - BELIRGIN_GURULTUSU
  for (let s = 0; s < d.sayi; s++) {
    enAz = max(enAz, belirginlik(baloncuk(d.ilk + s)) * EN_AZ_IKINCI)
  }
  let isaretli = BOS
  let belirsiz = false
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    const iz = kalem.koyuluk * (b.parlaklik > PARLAK ? PARLAK_IZ : silik)
    if (b.kalem < max(kalem.gurultu * 1.8, iz) || belirginlik(b) < enAz) continue
    const pay = b.doluluk / b.kalem / TAM_PAY
    if (pay < sinir - KESIN_BOS) continue
    const belirginMi = belirginlik(b) >= kesinBelirgin && b.golgesiz >= kesinGolgesiz
    if (belirginMi && pay >= sinir - KESIN_DOLU && isaretli === BOS) isaretli = s
    else belirsiz = true
  }
  return belirsiz ? BELIRSIZ : isaretli
}
