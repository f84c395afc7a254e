// Decides which bubbles are marked.
import { yer } from '../bellek'
import {
  alan,
  Baloncuk,
  baloncuk,
  Deger,
  deger,
  degerSay,
  degerSayisi,
  KITAPCIK,
} from '../izgara/form'
import { BELIRSIZ, BOS, COKLU, GIZLI, HAFIF } from '../kodlar'
import { Ayarlar } from '../yapilar'

/** Shares of the darkness that marks nearby have: below the first there is no mark, from the second on there surely is one. */
const SILIK: f32 = 0.42
const GERCEK: f32 = 0.48
/** Alone in its row a paler one is asked about from this share on, and from so many times the noise. */
const SONUK: f32 = 0.25
const SONUK_GURULTU: f32 = 4
/** Among marks that a veil of light makes nearly as pale, so many times the noise are enough. */
const PERDE_GURULTU: f32 = 1.7
/**
 * What stands in a row that is white but for it is meant from this share of the usual limit on, where those next to it are
 * as pale, and asked about from this share of a mark's darkness on.
 */
const YALNIZ_GERCEK: f32 = 0.75
const YALNIZ_SONUK: f32 = 0.16
/** How much darker than the corners of its cell it is, for a shadow darkens these too; and how dark the others may be. */
const YALNIZ_KOSESI: f32 = 0.65
const YALNIZ_YANI: f32 = 0.1
/** So many times the noise show that it is none. */
const YALNIZ_GURULTU: f32 = 2.5
/** In a reflection marks fade before print does. */
const PARLAK: f32 = 215
const PARLAK_SILIK: f32 = 0.22
/** Of two marks in one value the lighter one has at least this share of the other's darkness. What is rubbed out has less. */
const IKINCI: f32 = 0.5
/** The blurred edge of a full mark is lighter: so much of it seems filled. */
const TAM_PAY: f32 = 0.9
/**
 * How far the measured share may lie below the teacher's limit for a sure mark, and from where on it is surely none.
 * Teachers set the limit below their students' weakest marks, so the doubt belongs to what lies under it.
 */
const KESIN_DOLU: f32 = 0.12
const KESIN_BOS: f32 = 0.24
/** A mark that is alone in its row and as dark as the others is sure from about half a bubble on: it may be a few strokes. */
const YALNIZ_DOLU: f32 = 0.48
const YALNIZ_KALEM: f32 = 0.7
const YALNIZ_IKINCI: f32 = 0.2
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

function belirsizMi(i: i32): bool {
  return degerAl(i) === BELIRSIZ || degerAl(i) <= HAFIF
}

export function degerYaz(i: i32, okunan: i32): void {
  store<i32>(sonuclar + i * 4, okunan)
}

export function belirsizYap(i: i32): void {
  degerYaz(i, BELIRSIZ)
}

export function gizliYap(i: i32): void {
  degerYaz(i, GIZLI)
}

export function gizliMi(i: i32): bool {
  return degerAl(i) === GIZLI
}

/** Reads all values. Afterwards `degerAl` gives the marked symbol of each, `BOS`, or less when it isn't sure. */
export function isaretleriOku(a: Ayarlar): void {
  sonuclar = yer(degerSayisi * 4)
  enKoyular = yer(degerSayisi * 4)
  sirali = yer(EN_COK_SIRALI * 4)
  for (let i = 0; i < degerSayisi; i++) kagidiDuzelt(i)
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const n = degerSay(alan(a, i))
    boslaKarsilastir(ilk, n, alan(a, i).secenekSayisi)
    ilk += n
  }
  ikiliAlan = -1
  for (let i = 0; i < degerSayisi; i++) siraylaKarsilastir(i)
  kalemleriOlc(a)
  degerleriYaz(a, SILIK, GERCEK)
}

/** For a poor photograph that nobody can take again: more is left open than usual. */
export function cekingenOku(a: Ayarlar): void {
  degerleriYaz(a, SILIK * 0.6, GERCEK * 1.5)
  for (let i = 0; i < degerSayisi; i++) if (degerAl(i) === COKLU) belirsizYap(i)
}

/** The darkest bubble of each value. */
let enKoyular: usize = 0

function enKoyusu(i: i32): Baloncuk {
  return changetype<Baloncuk>(load<usize>(enKoyular + i * 4))
}

function degerleriYaz(a: Ayarlar, silik: f32, gercek: f32): void {
  for (let i = 0; i < degerSayisi; i++) {
    const b = baloncuk(deger(i).ilk + (deger(i).sayi ? enKoyuyuBul(i) : 0))
    store<usize>(enKoyular + i * 4, changetype<usize>(b))
  }
  cizgili = cizgiliMi(a)
  const sinir = <f32>a.doluSiniri / 100
  kararsizSayisi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const koyuluk = yerelKoyuluk(i, a)
    // A booklet taken for blank would spoil the whole paper: about the faintest trace the teacher is asked.
    const kitapcik = alan(a, deger(i).alan).tur === KITAPCIK
    const gurultu = kalemi(i, a).gurultu
    const enAz = kitapcik ? silik / 2 : silik
    const okunan = degeriOku(i, sinir, koyuluk, enAzYerelKoyuluk, gurultu, enAz, gercek)
    const hafif = okunan < BOS && !kitapcik && hafifMi(i, koyuluk, gurultu)
    degerYaz(i, hafif ? HAFIF : okunan)
  }
}
const EN_COK_SIRALI = 1024

/** Whether most marks are ticks or crosses. Their ends reach into other bubbles, but none is paler than the others. */
export let cizgili = false

function cizgiliMi(a: Ayarlar): bool {
  let cizgi = 0
  let sayi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const b = enKoyusu(i)
    if (!deger(i).sayi || b.kalem < kalemi(i, a).koyuluk * AYNI_KALEM) continue
    sayi++
    if (pay(b) < CIZGI_DOLU) cizgi++
  }
  return cizgi > 0 && cizgi * 5 >= sayi * (isaretlenenler.koyuluk < COK_SOLUK ? 1 : 2)
}
/** They fill less of a bubble. */
const CIZGI_DOLU: f32 = 0.7

/** The paper beside one bubble is a few points of the picture: together with its neighbours' it shows less noise. */
function kagidiDuzelt(i: i32): void {
  const d = deger(i)
  let onceki = d.sayi ? baloncuk(d.ilk).parlaklik : 0
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    const p = b.parlaklik
    const sonraki = s + 1 < d.sayi ? baloncuk(d.ilk + s + 1).parlaklik : p
    b.parlaklik = (yakinlastir(onceki, p) + p + yakinlastir(sonraki, p)) / 3
    onceki = p
  }
}

/** What differs by more than this share isn't noise, but the edge of a shadow. */
const KAGIT_GURULTUSU: f32 = 0.1

function yakinlastir(x: f32, p: f32): f32 {
  return min(max(x, p * (1 - KAGIT_GURULTUSU)), p * (1 + KAGIT_GURULTUSU))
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
  const hepsi = min(n * (sonSembol - ilkSembol), EN_COK_SIRALI)
  if (hepsi <= 0) return 0
  // All that are darker needn't be sorted.
  const aciklar = hepsi - min(<i32>(<f32>hepsi * BOS_PAYI), hepsi - 1)
  let m = 0
  for (let i = 0; i < n; i++) {
    for (let s = ilkSembol; s < sonSembol && m < EN_COK_SIRALI; s++) {
      const b = baloncuk(deger(ilk + i).ilk + s)
      ekle(min(m++, aciklar), -(ozu ? b.oz : b.koyuluk) / b.parlaklik)
    }
  }
  return -load<f32>(sirali + (aciklar - 1) * 4)
}
/** So many are darker. */
const BOS_PAYI: f32 = 0.85

/** The middle of the lighter ones, among which there is no mark. */
function acikOrtalama(n: i32): f32 {
  const sayi = max((n * 3) / 5, 1)
  let toplam: f32 = 0
  for (let i = 0; i < sayi; i++) toplam += load<f32>(sirali + i * 4)
  return toplam / <f32>sayi
}

const DOLULUK = offsetof<Baloncuk>('doluluk')
const KALEM = offsetof<Baloncuk>('kalem')
const GOLGESIZ = offsetof<Baloncuk>('golgesiz')

/** What the lighter bubbles of a value have of this measure. */
function tabanBul(d: Deger, olcu: usize): f32 {
  for (let s = 0; s < d.sayi; s++) {
    ekle(s, load<f32>(changetype<usize>(baloncuk(d.ilk + s)) + olcu))
  }
  return acikOrtalama(d.sayi)
}

/** Of two bubbles both may be marked. Then the other values of their area tell what the light does. */
function ikiliTaban(i: i32, olcu: usize): f32 {
  const alan = deger(i).alan
  let n = 0
  for (let j = i; j < degerSayisi && deger(j).alan === alan && n < EN_COK_SIRALI; j++) {
    const p = changetype<usize>(baloncuk(deger(j).ilk)) + olcu
    ekle(n++, min(load<f32>(p), load<f32>(p + offsetof<Baloncuk>())))
  }
  return kesir(n, 0.5)
}
let ikiliAlan = -1
let enCokDoluluk: f32 = 0
let enCokKalem: f32 = 0
let enCokGolgesiz: f32 = 0

/** Light and stripes darken all bubbles of a value alike: what the lighter ones among them have is taken off. */
function siraylaKarsilastir(i: i32): void {
  const d = deger(i)
  if (d.sayi < 2) return
  let taban = tabanBul(d, DOLULUK)
  let tabanOz = tabanBul(d, KALEM)
  let tabanGolge = tabanBul(d, GOLGESIZ)
  if (d.sayi === 2) {
    if (ikiliAlan !== d.alan) {
      ikiliAlan = d.alan
      enCokDoluluk = ikiliTaban(i, DOLULUK) + IKILI_PAYI
      enCokKalem = ikiliTaban(i, KALEM) + IKILI_PAYI
      enCokGolgesiz = ikiliTaban(i, GOLGESIZ) + IKILI_PAYI
    }
    taban = min(taban, enCokDoluluk)
    tabanOz = min(tabanOz, enCokKalem)
    tabanGolge = min(tabanGolge, enCokGolgesiz)
  }
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    b.doluluk = (b.doluluk - taban) / (1 - taban)
    b.golgesiz -= tabanGolge
    // The darkest part is at least as dark as the whole, whatever the empty ones suggest.
    b.kalem = max((b.kalem - tabanOz) / (1 - tabanOz), b.doluluk)
  }
}
const IKILI_PAYI: f32 = 0.02

/** The darkest bubble of a value. */
export function enKoyuyuBul(i: i32): i32 {
  const d = deger(i)
  let enKoyu = 0
  for (let s = 1; s < d.sayi; s++) {
    if (baloncuk(d.ilk + s).kalem > baloncuk(d.ilk + enKoyu).kalem) enKoyu = s
  }
  return enKoyu
}

/** How dark the darkest bubble of a value but this one is, apart from what a shadow on it does. */
export function ikinciKoyuluk(i: i32, haric: i32): f32 {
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
  const enAz: f32 = soluklarSecikMi(a, kalem) ? 0 : EN_ACIK_KALEM
  m = 0
  for (let i = 0; i < degerSayisi && m < EN_COK_SIRALI; i++) {
    if (kalemi(i, a) !== kalem) continue
    const enKoyu = deger(i).sayi ? baloncuk(deger(i).ilk + enKoyuyuBul(i)).kalem : 0
    if (enKoyu > max(kalem.gurultu * 1.4, enAz)) ekle(m++, enKoyu)
  }
  // On the edge of a shadow empty ones are darker than usual.
  const enAcik = kesir(m, 0.9) * AYNI_KALEM
  let bos = 0
  while (bos < m && load<f32>(sirali + bos * 4) < enAcik) bos++
  kalem.koyuluk = m - bos >= 3 ? kesir(m + bos, 0.5) : 0
}
/** One pencil's lightest marks have at least this share of its darkest ones' darkness. */
export const AYNI_KALEM: f32 = 0.4

function kalemleriOlc(a: Ayarlar): void {
  kalemiOlc(a, yazilanlar)
  kalemiOlc(a, isaretlenenler)
  // In a few blank columns the widest letters alone would pass for a pale pencil.
  const olagan = isaretlenenler.koyuluk || OLAGAN_KALEM
  if (yazilanlar.koyuluk < olagan * AYNI_KALEM) yazilanlar.koyuluk = 0
  // A few digits don't tell what noise does.
  if (!yazilanlar.gurultu) yazilanlar.gurultu = isaretlenenler.gurultu
  // Where nothing is marked, the other one tells, or what is usual.
  if (!isaretlenenler.koyuluk) isaretlenenler.koyuluk = yazilanlar.koyuluk || OLAGAN_KALEM
  if (!yazilanlar.koyuluk) yazilanlar.koyuluk = isaretlenenler.koyuluk
  // Paler marks can't be told from letters that stand beside an area.
  kalemKoyulugu = max(min(yazilanlar.koyuluk, isaretlenenler.koyuluk), EN_ACIK_KALEM)
}
const OLAGAN_KALEM: f32 = 0.4
/** A pencil lighter than this could be noise. */
const EN_ACIK_KALEM: f32 = 0.05

/** Whether in most values one bubble alone is darker. Noise darkens several alike. */
function soluklarSecikMi(a: Ayarlar, kalem: Kalem): bool {
  let secik = 0
  let hepsi = 0
  for (let i = 0; i < degerSayisi; i++) {
    if (kalemi(i, a) !== kalem || deger(i).sayi < 2) continue
    const s = enKoyuyuBul(i)
    const koyu = baloncuk(deger(i).ilk + s).kalem
    hepsi++
    if (
      koyu > max(kalem.gurultu * SECIK_GURULTU, EN_AZ_SECIK_KALEM) &&
      ikinciKoyuluk(i, s) < koyu * AYNI_KALEM
    )
      secik++
  }
  return secik >= EN_AZ_SECIK && secik * 10 > hepsi * 7
}
const SECIK_GURULTU: f32 = 2
const EN_AZ_SECIK_KALEM: f32 = 0.015
const EN_AZ_SECIK = 8

/**
 * Whether marks stand out clearly from what light and noise make of empty bubbles. Where they don't, a smudge
 * would pass for a mark, or a faint mark for none.
 */
export function isaretlerSecikMi(cizgiler: bool): bool {
  return secikMi(yazilanlar, cizgiler) && secikMi(isaretlenenler, cizgiler) && !cokKararsizMi()
}

/** Students leave a few marks that can't be told. More come from the picture, and then some may be wrong too. */
const EN_COK_KARARSIZ = 4
const KARARSIZ_PAYI = 40

function cokKararsizMi(): bool {
  return kararsizSayisi > EN_COK_KARARSIZ && kararsizSayisi * KARARSIZ_PAYI > degerSayisi
}

function secikMi(kalem: Kalem, cizgiler: bool): bool {
  const enCok = kalem.koyuluk < COK_SOLUK && !cizgiler ? SOLUK_BULANIK : EN_COK_BULANIK
  return kalem.gurultu <= kalem.koyuluk * enCok
}
const EN_COK_BULANIK: f32 = 0.34
/** Hardly any pencil is so pale. Thin strokes seem so where blur has widened them, or noise hides what they are. */
const COK_SOLUK: f32 = 0.08
const SOLUK_BULANIK: f32 = 0.2

/** Whether the picture is so clean that print is missing only where it is hidden. */
export function gurultusuzMu(): bool {
  return isaretlenenler.gurultu < isaretlenenler.koyuluk * EN_COK_GURULTU
}
const EN_COK_GURULTU: f32 = 0.035

/**
 * How dark what stands in a bubble is: as a whole and in its darkest part, for noise changes each in its own way. The edge
 * of a shadow darkens the corners of the cell too, a mark at most half as much as the bubble.
 */
function iz(b: Baloncuk): f32 {
  return min((b.doluluk + b.kalem) / 2, b.golgesiz * 2 + EN_AZ_IZ)
}
const EN_AZ_IZ: f32 = 0.02

/** The share of a bubble that is filled. */
function pay(b: Baloncuk): f32 {
  return b.doluluk / max(b.kalem, 0.01) / TAM_PAY
}

/** A shadow is lighter than this share of most marks. What is darker and has dark corners too may run over its cell. */
const GOLGE_KALEMI: f32 = 0.62

/** Cells from which on a mark says little about another one, and beyond which it says nothing. */
const YAKIN: f32 = 4
const EN_UZAK: f32 = 12
/** Marks are somewhat lighter as a whole than in their darkest part. */
const OLAGAN_IZ: f32 = 0.9
/** What the usual darkness says, with a mark right beside as 1. */
export const OLAGAN_PAYI: f32 = 0.3

/** The square of the distance of two bubbles, in cells. */
function uzakligi(b: Baloncuk, c: Baloncuk): f32 {
  return (c.u - b.u) * (c.u - b.u) + (c.v - b.v) * (c.v - b.v)
}

/** How much a mark says about one at such a distance. */
export function agirligi(b: Baloncuk, c: Baloncuk): f32 {
  const r: f32 = 1 + uzakligi(b, c) / (YAKIN * YAKIN)
  return 1 / (r * r)
}

/** Whether a value has one pale mark beside which the others are clean. */
function tekMi(i: i32, koyu: f32, gurultu: f32): bool {
  return koyu > gurultu * TEK_GURULTU && ikinciKoyuluk(i, enKoyuyuBul(i)) < koyu * TEK_YANI
}
const TEK_GURULTU: f32 = 8
const TEK_YANI: f32 = 0.2

/** How dark a mark of this value should be: as those near it are, for under a veil of light all are paler. */
function yerelKoyuluk(i: i32, a: Ayarlar): f32 {
  const kalem = kalemi(i, a)
  let toplam = kalem.koyuluk * OLAGAN_IZ * OLAGAN_PAYI
  let agirlik = OLAGAN_PAYI
  let soluklar: f32 = 0
  let solukAgirligi: f32 = 0
  const b = enKoyusu(i)
  for (let j = 0; j < degerSayisi; j++) {
    if (j === i || !deger(j).sayi || kalemi(j, a) !== kalem) continue
    const c = enKoyusu(j)
    if (uzakligi(b, c) > EN_UZAK * EN_UZAK) continue
    const k = iz(c)
    if (k < kalem.koyuluk * SONUK && !tekMi(j, k, kalem.gurultu)) continue
    const g = agirligi(b, c)
    if (k < kalem.koyuluk * AYNI_KALEM) {
      soluklar += k * g
      solukAgirligi += g
      continue
    }
    toplam += k * g
    agirlik += g
  }
  enAzYerelKoyuluk = (toplam + soluklar) / (agirlik + solukAgirligi)
  return toplam / agirlik
}
/** What `yerelKoyuluk` says when what is nearly too pale for a mark counts too: under a strong veil of light it is one. */
let enAzYerelKoyuluk: f32 = 0

/** A bubble may lie a little beside its place. Then a mark covers less than the teacher's limit asks for. */
const EN_COK_DEGEN: f32 = 0.25
/** How many values lie so near to a limit that they may be read wrong. */
let kararsizSayisi = 0

/** In a reflection marks are lighter than elsewhere: from this share of the pencil's darkness on one isn't faded. */
const TAM_KALEM: f32 = 0.7
/** The share of the marks in bright places that may be, and how many may be by chance. */
const EN_COK_SOLAN: f32 = 0.15
const EN_AZ_SOLAN = 2
const KOSE_PAYI: f32 = 1.4

function isaretliMi(i: i32, a: Ayarlar): bool {
  if (!deger(i).sayi) return false
  const b = enKoyusu(i)
  return min(b.kalem, b.golgesiz * KOSE_PAYI) >= kalemi(i, a).koyuluk * PARLAK_SILIK
}

/** Whether a value is marked where the paper is bright. */
function parlaktaMi(i: i32, a: Ayarlar): bool {
  return isaretliMi(i, a) && enKoyusu(i).parlaklik >= PARLAK
}

function solukMu(i: i32, a: Ayarlar): bool {
  return enKoyusu(i).kalem < kalemi(i, a).koyuluk * TAM_KALEM
}

/** Light that hides marks leaves so many values beside them in doubt. */
const EN_AZ_SONEN = 3
/** Thin strokes, which leave most of a bubble white, differ by as much without it. */
const INCE_CIZGI: f32 = 0.1

/** Whether marks fade until they can't be told where the paper is bright. Then others have vanished, even if black print hasn't. */
export function isaretlerSoluyorMu(a: Ayarlar): bool {
  let solan = 0
  let parlaktaki = 0
  let sonen = 0
  for (let i = 0; i < degerSayisi; i++) {
    if (belirsizMi(i) && parlakKagitVar(i) && cevresiSolukMu(i, a)) sonen++
    if (!parlaktaMi(i, a)) continue
    parlaktaki++
    if (solukMu(i, a) && cevresiSolukMu(i, a)) solan++
  }
  if (sonen < EN_AZ_SONEN || isaretlenenler.koyuluk < INCE_CIZGI) return false
  return solan >= EN_AZ_SOLAN && <f32>solan > <f32>parlaktaki * EN_COK_SOLAN
}

function parlakKagitVar(i: i32): bool {
  const d = deger(i)
  for (let s = 0; s < d.sayi; s++) if (baloncuk(d.ilk + s).parlaklik >= PARLAK) return true
  return false
}

/** Whether the next mark has faded too: light fades all that lie together, a light hand one here and one there. */
function cevresiSolukMu(i: i32, a: Ayarlar): bool {
  const b = enKoyusu(i)
  let soluk = true
  let enAz: f32 = EN_UZAK * EN_UZAK
  for (let j = 0; j < degerSayisi; j++) {
    if (j === i || !parlaktaMi(j, a)) continue
    const c = enKoyusu(j)
    const uzak = uzakligi(b, c)
    if (uzak >= enAz) continue
    enAz = uzak
    soluk = solukMu(j, a)
  }
  return soluk
}

/** Whether a mark is as dark here as elsewhere. */
export function isaretBelliMi(b: Baloncuk): bool {
  return min(b.kalem, b.golgesiz * KOSE_PAYI) > kalemKoyulugu * TAM_KALEM
}

/** Whether a small difference would put a darkness on the other side of a limit. */
function sinirdaMi(x: f32, sinir: f32, fark: f32): bool {
  return abs(x - sinir) < min(fark, sinir * EN_COK_FARK)
}
const EN_COK_FARK: f32 = 0.22
/** So much of the noise changes a mark. Where paper is bright, marks fade by more than noise. */
const GURULTU_PAYI: f32 = 0.5
/** Share of a mark's darkness that noise has in a clean picture at most. */
const EN_COK_TEMIZ: f32 = 0.2

/**
 * The bubble that is much darker than all others of its value, or -1. A cross or a scribble runs over the corners of its
 * cell, from which its paper is known, and then looks as even as a shadow.
 */
function lekeBul(d: Deger, koyuluk: f32): i32 {
  let leke = -1
  let enKoyu: f32 = 255
  let ikinci: f32 = 255
  for (let s = 0; s < d.sayi; s++) {
    const oz = baloncuk(d.ilk + s).oz
    if (oz < enKoyu) {
      ikinci = enKoyu
      enKoyu = oz
      leke = s
    } else {
      ikinci = min(ikinci, oz)
    }
  }
  return d.sayi > 1 && ikinci - enKoyu > ikinci * koyuluk * LEKE ? leke : -1
}
/** By how much it is, as a share of the pencil's darkness. Most shadows are lighter. */
const LEKE: f32 = 0.75

/** What is darker than the paper in the corners of its cell by more than this share of a mark is one. */
const GOLGEDEKI_IZ: f32 = 0.35
/** On a shadow's bright side a corner is as bright as the bubble. The strokes of a cross darken all four. */
const GOLGE_KOSESI: f32 = 0.97
/** How much brighter a shadow's edge may be a value further on. */
const KAYAN_GOLGE: f32 = 1.06

/**
 * Whether only the edge of a shadow darkens a bubble: there the paper is darker than beside it by more than the bubble
 * seems filled, and so it is in the next value. A mark that runs over its cell has bright paper around.
 */
function golgeKenariMi(i: i32, s: i32, koyuluk: f32): bool {
  const d = deger(i)
  const b = baloncuk(d.ilk + s)
  if (b.golgesiz > koyuluk * GOLGEDEKI_IZ || b.acikKose < GOLGE_KOSESI) return false
  const onceki = s ? baloncuk(d.ilk + s - 1).koseler : 0
  const sonraki = s + 1 < d.sayi ? baloncuk(d.ilk + s + 1).koseler : 0
  if (b.koseler > max(onceki, sonraki) * (1 - b.kalem)) return false
  // Every other value stands on a darker stripe.
  for (let j = -2; j <= 2; j++) if (j && yandaGolgeVar(i + j, i, s)) return true
  return false
}

function yandaGolgeVar(j: i32, i: i32, s: i32): bool {
  if (j < 0 || j >= degerSayisi || deger(j).blok !== deger(i).blok || !deger(j).sayi) return false
  return baloncuk(deger(j).ilk + s).koseler < baloncuk(deger(i).ilk + s).koseler * KAYAN_GOLGE
}

/** Whether the darkest bubble of a value is what noise makes of one: faint, and the next one is nearly as dark. */
function gurultuMu(d: Deger, koyuluk: f32, gurultu: f32): bool {
  let enKoyu: f32 = 0
  let ikinci: f32 = 0
  for (let s = 0; s < d.sayi; s++) {
    const k = iz(baloncuk(d.ilk + s))
    if (k > enKoyu) {
      ikinci = enKoyu
      enKoyu = k
    } else {
      ikinci = max(ikinci, k)
    }
  }
  const pay = koyuluk < INCE_CIZGI ? INCE_GURULTU : SILIK
  const enCok = min(gurultu * GURULTU_KATI, koyuluk * pay)
  return enKoyu < enCok && enKoyu - ikinci < gurultu * GURULTU_FARKI
}
const GURULTU_KATI: f32 = 4
/** Thin strokes are hardly darker than noise, which then has up to this share of their darkness. */
const INCE_GURULTU: f32 = 0.7
const GURULTU_FARKI: f32 = 1.3

/**
 * Whether a row that is white but for it has a tick or a cross, of which too little lies in the bubble for a mark. Where all
 * marks are such thin strokes, their ends reach into the next row.
 */
function cizgiVar(i: i32, koyuluk: f32, gurultu: f32): bool {
  const s = enKoyuyuBul(i)
  const b = baloncuk(deger(i).ilk + s)
  return (
    !cizgili &&
    koyuluk > INCE_CIZGI &&
    b.kalem > max(koyuluk * CIZGI_KALEMI, gurultu * CIZGI_GURULTU) &&
    ikinciKoyuluk(i, s) < b.kalem * CIZGI_YANI &&
    !golgeKenariMi(i, s, koyuluk) &&
    !tasmaMi(i - 1, i, s, TASMA) &&
    !tasmaMi(i + 1, i, s, TASMA) &&
    !harfMi(i - 1, i, s) &&
    !harfMi(i + 1, i, s)
  )
}

/** How dark it is at least, as a share of a mark's darkness and times the noise, and how dark the others may be for that. */
const CIZGI_KALEMI: f32 = 0.3
const CIZGI_GURULTU: f32 = 3
const CIZGI_YANI: f32 = 0.3

/** Whether what lies in a bubble may be the end of a tick or a cross in the value beside, so many times darker. */
function tasmaMi(j: i32, i: i32, s: i32, kat: f32): bool {
  if (!yaninaMi(j, i)) return false
  const t = enKoyuyuBul(j)
  const b = baloncuk(deger(j).ilk + t)
  return abs(t - s) <= 1 && b.kalem > baloncuk(deger(i).ilk + s).kalem * kat && pay(b) < TASAN_DOLU
}
/** What is filled more is no tick or cross. */
const TASAN_DOLU: f32 = 0.75
const TASMA: f32 = 1.3
const SONUK_TASMA: f32 = 3

/** Whether it may be a letter of much ink, which is as dark in the value beside. */
function harfMi(j: i32, i: i32, s: i32): bool {
  if (!yaninaMi(j, i)) return false
  const harf = baloncuk(deger(j).ilk + s).kalem / baloncuk(deger(i).ilk + s).kalem
  return harf > AYNI_HARF && harf < TASMA
}
const AYNI_HARF: f32 = 0.6

/** Whether what stands in a value is hardly more than noise makes of an empty one. */
function hafifMi(i: i32, koyuluk: f32, gurultu: f32): bool {
  const d = deger(i)
  if (!d.sayi) return false
  const s = enKoyuyuBul(i)
  const kalem = baloncuk(d.ilk + s).kalem
  return d.sayi > COK_SECENEK
    ? kalem < min(gurultu * HARF_GURULTUSU, harfFarki(i, s) * HARF_FARKLARI)
    : kalem < min(gurultu * HAFIF_GURULTU, koyuluk * HAFIF_KALEM)
}
/** Names have so many options that one letter is always the darkest: there it counts against its own ink too. */
export const COK_SECENEK = 12
const HAFIF_GURULTU: f32 = 4.5
const HAFIF_KALEM: f32 = 0.5
const HARF_GURULTUSU: f32 = 6
const HARF_FARKLARI: f32 = 4

/** By how much the ink of a letter differs from value to value: that of a wide one reaches further than others'. */
function harfFarki(i: i32, s: i32): f32 {
  let m = 0
  for (let j = 0; j < degerSayisi && m < EN_COK_SIRALI; j++) {
    if (deger(j).alan === deger(i).alan) ekle(m++, baloncuk(deger(j).ilk + s).kalem)
  }
  return max(kesir(m, 0.65), EN_AZ_FARK)
}
const EN_AZ_FARK: f32 = 0.003

function yaninaMi(j: i32, i: i32): bool {
  return j >= 0 && j < degerSayisi && deger(j).blok === deger(i).blok && deger(j).sayi > 0
}

/** From this share of the darker one's darkness on, the other of two marks is meant as well. */
const ESIT: f32 = 0.75

function degeriOku(
  i: i32,
  sinir: f32,
  koyuluk: f32,
  enAzKoyuluk: f32,
  gurultu: f32,
  silik: f32,
  gercek: f32,
): i32 {
  const d = deger(i)
  const enAzPay = sinir - KESIN_BOS
  let isaretli = -1
  let enKoyu: f32 = 0
  let ikinci: f32 = 0
  let ikinciPay: f32 = 0
  let suphe = false
  let cizgi: f32 = 0
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    if (pay(b) < min(enAzPay, EN_COK_DEGEN) || golgeKenariMi(i, s, koyuluk)) continue
    const k = iz(b)
    if (b.kalem > koyuluk * GOLGE_KALEMI) suphe = true
    if (pay(b) < enAzPay) {
      cizgi = max(cizgi, b.kalem)
      continue
    }
    if (k > enKoyu) {
      ikinci = enKoyu
      ikinciPay = isaretli < 0 ? 0 : pay(baloncuk(d.ilk + isaretli))
      enKoyu = k
      isaretli = s
    } else if (k > ikinci) {
      ikinci = k
      ikinciPay = pay(b)
    }
  }
  const b = baloncuk(d.ilk + max(isaretli, 0))
  const yalniz =
    b.golgesiz > b.doluluk * YALNIZ_KOSESI &&
    enKoyu > gurultu * YALNIZ_GURULTU &&
    ikinciKoyuluk(i, isaretli) < koyuluk * YALNIZ_YANI
  const enAzGercek = (yalniz ? enAzKoyuluk * YALNIZ_GERCEK : koyuluk) * gercek
  const enAz = min(koyuluk * (b.parlaklik > PARLAK ? PARLAK_SILIK : silik), enAzGercek)
  const ikinciSiniri = enKoyu * IKINCI
  const bos = enKoyu < enAz
  const fark: f32 = b.parlaklik > PARLAK ? 1 : gurultu * GURULTU_PAYI
  // In a clean picture it is the student who left them in doubt.
  const supheli = suphe && gurultu > koyuluk * EN_COK_TEMIZ
  if (
    sinirdaMi(enKoyu, enAzGercek, fark) ||
    (bos ? supheli : sinirdaMi(ikinci, ikinciSiniri, fark))
  )
    kararsizSayisi++
  let leke = lekeBul(d, koyuluk)
  if (leke >= 0 && golgeKenariMi(i, leke, koyuluk)) leke = -1
  // Graphite shines, and then is pale on its own. What a rubber leaves is paler.
  const sonuk =
    enKoyu > max(koyuluk * (yalniz && !cizgili ? YALNIZ_SONUK : SONUK), gurultu * SONUK_GURULTU) ||
    enKoyu > max(enAzKoyuluk * silik, gurultu * PERDE_GURULTU)
  if (gurultuMu(d, koyuluk, gurultu)) return BOS
  if (cizgili && enKoyu < koyuluk * silik) {
    const s = enKoyuyuBul(i)
    if (tasmaMi(i - 1, i, s, SONUK_TASMA) || tasmaMi(i + 1, i, s, SONUK_TASMA)) return BOS
  }
  if (bos) return suphe || sonuk || leke >= 0 || cizgiVar(i, koyuluk, gurultu) ? BELIRSIZ : BOS
  // Noise may fill a bubble more than the strokes of a tick do another one.
  if ((leke >= 0 && leke !== isaretli) || cizgi > b.kalem) return BELIRSIZ
  let enAzDolu = sinir - KESIN_DOLU
  if (b.kalem > koyuluk * YALNIZ_KALEM && ikinciKoyuluk(i, isaretli) < koyuluk * YALNIZ_IKINCI)
    enAzDolu = min(enAzDolu, max(enAzPay, YALNIZ_DOLU))
  if (enKoyu < enAzGercek || pay(b) < enAzDolu) return BELIRSIZ
  if (ikinci < ikinciSiniri) return isaretli
  return ikinci >= enAzGercek && ikinciPay >= enAzDolu && ikinci > enKoyu * ESIT ? COKLU : BELIRSIZ
}
