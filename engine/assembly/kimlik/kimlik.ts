// Makes sure that it is this form: its bubbles must be printed where they belong, and no others beside them.

import { yer } from '../bellek'
import { duzKarsitlik, hucreyiOku, ortalama, yayilim } from '../goruntu/hucre'
import { YANIK } from '../goruntu/kalite'
import { seviyeSec } from '../goruntu/ornek'
import { degerAl, isaretBelliMi, kalemKoyulugu } from '../isaret/karar'
import { baloncuguOlc } from '../isaret/olcum'
import {
  alan,
  Baloncuk,
  baloncuk,
  blokSayisi,
  CEVAPLAR,
  deger,
  degerSay,
  degerSayisi,
  KITAPCIK,
} from '../izgara/form'
import { baskiBenzerligi, baskiGucu, baskiyiAra } from '../izgara/gorunus'
import { kayik, yanaKoy } from '../izgara/izgara'
import { SEMBOL_PAYI } from '../sayfa/cerceve'
import { Izdusum } from '../sayfa/izdusum'
import { kareAra, kareNetligi } from '../sayfa/kare'
import { cerceveKoseleri, hucreBoyu, KARE, kareYeriU, kareYeriV } from '../sayfa/sayfa'
import { Alan, Ayarlar } from '../yapilar'
import {
  baskiVarligi,
  baskiyiTani,
  bosHucreyeBak,
  harfVarligi,
  isaretsizMi,
  kat,
  katilan,
  ortasiSolukMu,
  toplamayaBasla,
  ucBaskisi,
} from './baski'

/** Cells along the side of the largest page, with room around it. */
const EN = 64
let dolular: usize = 0
/** The first cell of the marking region, from the centre of the top left square. */
let solPay: f64 = 0
let ustPay: f64 = 0
/** How strongly bubbles show on this sheet, and how uneven their cells are. */
let olaganGuc: f32 = 0
export let olaganKarsitlik: f32 = 0
const aranan = changetype<Baloncuk>(memory.data(offsetof<Baloncuk>()))

/** How many bubbles have each strength of print, and each contrast, in thousandths. */
const BASAMAK = 256
const gucler = memory.data(BASAMAK * 4)
const karsitliklar = memory.data(BASAMAK * 4)

function say(dagilim: usize, x: f32): void {
  const p = dagilim + min(max(<i32>(x * 1000), 0), BASAMAK - 1) * 4
  store<i32>(p, load<i32>(p) + 1)
}

/** What this share of them has at most. */
function kesir(dagilim: usize, sayi: i32, pay: f32): f32 {
  const aranan = <i32>Mathf.ceil(<f32>sayi * pay)
  let k = 0
  for (let t = load<i32>(dagilim); k < BASAMAK - 1 && t < aranan; t += load<i32>(dagilim + k * 4))
    k++
  return (<f32>k + 0.5) / 1000
}

/** Also false where the grid lies beside its print: then whole questions would be read from their neighbours. */
export function buFormMu(a: Ayarlar): bool {
  if (bosKagitMi() || !baskiyiTani()) return false
  solPay = a.sembolBoyu / 2 + 0.5
  // Above the region stand the header and its distance.
  ustPay = solPay + 2
  dolular = yer(EN * EN)
  memory.fill(dolular, 0, EN * EN)
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = max(l.bloktakiVeriSayisi, 0)
    for (let blok = 0; blok < blokSayisi(l); blok++, ilk += p) {
      if (p && l.secenekSayisi > 0) blokuIsaretle(l, ilk)
    }
  }
  kagidaBak(a)
  if (eksikVar(a) || ortasiSolukMu() || isaretliNumaraVar(a) || uzayanVar(a)) return false
  return !yabanciVar(a)
}

/** Strength of print below which there is none. */
const EN_AZ_GUC: f32 = 0.002

/** Whether neither print nor a mark is seen: a few bubbles would be found in the noise of plain paper too. */
function bosKagitMi(): bool {
  for (let i = 0; i < degerSayisi; i++) if (degerAl(i) >= 0) return false
  return olaganGuc < EN_AZ_GUC
}

/** Whether an area ends earlier than it should: by a line of values, or by a symbol. */
function eksikVar(a: Ayarlar): bool {
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = max(l.bloktakiVeriSayisi, 0)
    // A single line, as the booklet's, is too short to miss anything, and an empty pattern has none.
    if (p > 1 && l.secenekSayisi > 0 && (uctaEksikVar(l, ilk, false) || uctaEksikVar(l, ilk, true)))
      return true
    ilk += blokSayisi(l) * p
  }
  return false
}

function uctaEksikVar(l: Alan, ilk: i32, sonda: bool): bool {
  const p = l.bloktakiVeriSayisi
  const n = l.secenekSayisi
  // The first and the last line of values run through all blocks.
  hatSec(ilk + (sonda ? p - 1 : 0), p, blokSayisi(l), 0, n)
  if (hatEksikMi(l.dikey !== 0, sonda, EN_AZ_BASKI)) return true
  const s = sonda ? n - 1 : 0
  const baski = s === ACIK_HARF && l.tur === CEVAPLAR ? ACIK_HARF_BASKISI : EN_AZ_BASKI
  for (let blok = 0; blok < blokSayisi(l); blok++) {
    hatSec(ilk + blok * p, 1, p, s, s + 1)
    if (hatEksikMi(l.dikey === 0, sonda, baski)) return true
  }
  return false
}

/** A line of bubbles along the edge of an area: of `sayi` values, each `adim` after the one before, some symbols. */
let hatIlk = 0
let hatAdim = 0
let hatIlkSembol = 0
let hatSembolleri = 0
let hatBoyu = 0

function hatSec(ilk: i32, adim: i32, sayi: i32, ilkSembol: i32, sonSembol: i32): void {
  hatIlk = ilk
  hatAdim = adim
  hatIlkSembol = ilkSembol
  hatSembolleri = sonSembol - ilkSembol
  hatBoyu = sayi * hatSembolleri
}

function hattaki(i: i32): Baloncuk {
  const d = deger(hatIlk + (i / hatSembolleri) * hatAdim)
  return baloncuk(d.ilk + hatIlkSembol + (i % hatSembolleri))
}

/** Bubbles that say something together. Of two each may be a poor one. */
const EN_AZ_CIZGI = 3
/** How much print a line has at least: less in pale ink, of which some may be gone, but only where the frame has it too. */
const EN_AZ_BASKI: f32 = 3.5
const SOLUK_BASKI: f32 = 0.021
/** The third option is a C, which leaves white what most letters fill. */
const ACIK_HARF = 2
const ACIK_HARF_BASKISI: f32 = 1.7
/** By how much less where it is as dark as the lines before it. */
const SATIR_TONU_PAYI: f32 = 3

/** Whether the chosen line isn't printed. What lies beyond it is above or below with `asagi`, else at its side. */
function hatEksikMi(asagi: bool, sonda: bool, enAzBaski: f32): bool {
  toplamayaBasla()
  for (let i = 0; i < hatBoyu; i++) if (isaretsizMi(hattaki(i))) kat(hattaki(i), true)
  if (katilan < EN_AZ_CIZGI) return false
  const baski = ucBaskisi(deger(hatIlk).yatay, asagi, sonda)
  const enAz = enAzBaski * (kayik ? 1 : min(olaganGuc / SOLUK_BASKI, 1))
  // Above the first line stands the label, which is inked too.
  if (baski >= enAz || (asagi && !sonda) || beyazdaIsaretliMi()) return false
  return baski < enAz - SATIR_TONU_PAYI * max(hatTonu(0, asagi, sonda), 0)
}

/** Whether a mark shows that the chosen line is there, on paper so white that its print may be gone. */
function beyazdaIsaretliMi(): bool {
  for (let i = 0; i < hatBoyu; i++) {
    if (hattaki(i).parlaklik > YANIK && isaretBelliMi(hattaki(i))) return true
  }
  return false
}

/** By how much printed lines must be darker than what lies outside of them to tell anything. */
const EN_AZ_TON: f32 = 0.03

/**
 * Where letters are too faint, ink still darkens the paper. How dark the line `disari` lines beyond the chosen one is,
 * between what follows it, 0, and the two before it, 1; below 0 when these are alike.
 */
function hatTonu(disari: f32, asagi: bool, sonda: bool): f32 {
  const yon: f32 = sonda ? 1 : -1
  let dis: f32 = 0
  let hat: f32 = 0
  let ic: f32 = 0
  for (let i = 0; i < hatBoyu; i++) {
    const b = hattaki(i)
    if (!isaretsizMi(b)) continue
    dis += yandakiTon(b, asagi, yon * (disari + 1))
    hat += yandakiTon(b, asagi, yon * disari)
    ic += yandakiTon(b, asagi, yon * (disari - 1)) / 2
    ic += yandakiTon(b, asagi, yon * (disari - 2)) / 2
  }
  return dis - ic < dis * EN_AZ_TON ? -1 : max((dis - hat) / (dis - ic), 0)
}

/** The brightness of a cell some lines further on. */
function yandakiTon(b: Baloncuk, asagi: bool, uzak: f32): f32 {
  memory.copy(changetype<usize>(aranan), changetype<usize>(b), offsetof<Baloncuk>())
  aranan.x += uzak * (asagi ? b.altX : b.sagX)
  aranan.y += uzak * (asagi ? b.altY : b.sagY)
  hucreyiOku(aranan)
  return ortalama
}

/** Share of a mark's darkness by which a number must stand out from the others to be marked. A tick or a ring leaves more paper. */
const NUMARA_ISARETI: f32 = 0.66
/** Digits differ by less. */
const NUMARA_FARKI: f32 = 0.07
const EN_AZ_ISARETLI = 2

/**
 * Whether numbers of questions are filled in like bubbles. Blocks of 3 and of 5 choices can fill the same columns
 * to the end; then only what is a number on one form and a bubble on the other tells them apart.
 */
function isaretliNumaraVar(a: Ayarlar): bool {
  const enAz = max(olaganIsaret(a) * NUMARA_ISARETI, NUMARA_FARKI)
  const koyular = yer(degerSayisi * 8)
  let n = 0
  let toplam: f32 = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    if (alan(a, d.alan).tur !== CEVAPLAR || !d.sayi) continue
    const b = baloncuk(d.ilk)
    aranan.u = b.u - (d.yatay ? 1 : 0)
    aranan.v = b.v - (d.yatay ? 0 : 1)
    yanaKoy(aranan)
    baloncuguOlc(aranan)
    const koyu: f32 = 1 - aranan.koyuluk / max(aranan.parlaklik, 1)
    toplam += koyu
    store<f32>(koyular + n * 8, koyu)
    // The edge of a shadow darkens the cell, but also its corners.
    store<f32>(koyular + n * 8, 1 - aranan.koyuluk / max(aranan.kose, 1), 4)
    n++
  }
  const ortalama = toplam / <f32>max(n, 1)
  let isaretli = 0
  for (let p = koyular; p < koyular + n * 8; p += 8) {
    if (min(load<f32>(p) - ortalama, load<f32>(p, 4)) > enAz) isaretli++
  }
  return isaretli >= EN_AZ_ISARETLI
}

/** Whether no area has anything at this place of the sheet, not even its label, and no black square stands near. */
export function disaridaMi(u: f32, v: f32, a: Ayarlar): bool {
  for (let i = 0; i < KARE; i++) {
    const uzak = max(abs(u - kareYeriU(i, a)), abs(v - kareYeriV(i, a)))
    if (uzak < a.sembolBoyu / 2 + 1) return false
  }
  const x = <i32>Math.floor(u - solPay)
  const y = <i32>Math.floor(v - ustPay)
  return x < 0 || y < 0 || x >= EN || y >= EN || !load<u8>(dolular + y * EN + x)
}

/** How dark marked bubbles are as a whole. */
function olaganIsaret(a: Ayarlar): f32 {
  let n = 0
  let toplam: f32 = 0
  for (let i = 0; i < degerSayisi; i++) {
    const s = degerAl(i)
    if (s < 0 || alan(a, deger(i).alan).tur !== CEVAPLAR) continue
    n++
    toplam += baloncuk(deger(i).ilk + s).doluluk
  }
  return n ? toplam / <f32>n : kalemKoyulugu
}

/** Whether an area goes on where it should end: by a line of values, or by a symbol. */
function uzayanVar(a: Ayarlar): bool {
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = max(l.bloktakiVeriSayisi, 0)
    const n = max(l.secenekSayisi, 0)
    if (p && n) {
      hatSec(ilk + p - 1, p, blokSayisi(l), 0, n)
      if (hatUzuyorMu(l, l.dikey !== 0)) return true
    }
    for (let blok = 0; p && n && blok < blokSayisi(l); blok++) {
      hatSec(ilk + blok * p, 1, p, n - 1, n)
      if (hatUzuyorMu(l, l.dikey === 0)) return true
    }
    ilk += blokSayisi(l) * p
  }
  return false
}

let baskiToplami: f32 = 0
let isaretli = 0

/** Whether there are bubbles below the chosen line, with `asagi`, or to its right. */
function hatUzuyorMu(l: Alan, asagi: bool): bool {
  toplamayaBasla()
  baskiToplami = 0
  isaretli = 0
  for (let i = 0; i < hatBoyu; i++) yaninaBak(l, hattaki(i), !asagi)
  if (isaretli > EN_AZ_CIZGI) return true
  if (katilan < 2 || katilan + isaretli < EN_AZ_CIZGI) return false
  const pay = baskiToplami / <f32>katilan / olaganGuc
  const benzeyen = UZAMA_PAYI / <f32>(hucreBoyu * hucreBoyu)
  const baski = pay + harfVarligi(l.dikey) + <f32>isaretli * ISARET_PAYI - benzeyen
  // A border darkens the paper too, and so does a header.
  if (baski < EN_AZ_UZAMA) return false
  const ton = hatTonu(1, asagi, true)
  return baski + baskiVarligi(l.dikey) + (ton < 0 ? TONSUZ : ton * UZAMA_TONU) > UZAMA
}
/** A mark says as much as so much print. */
const ISARET_PAYI: f32 = 0.3
/** Share of the usual print, and letters, below which there are no bubbles. */
const EN_AZ_UZAMA: f32 = 0.5
/** Noise and letters darken a cell by less. */
const EN_AZ_ISARET: f32 = 0.05
/** Print and darkness that prove a line too many. */
const UZAMA: f32 = 2.75
const UZAMA_TONU: f32 = 2.3
/** Where the darkness can't be told. */
const TONSUZ: f32 = 0.8
/** The fewer points a cell has, the more alike letters and lines are. */
const UZAMA_PAYI: f32 = 84

/** Adds the cell after a bubble, to the right or below, when it belongs to no area. A mark would hide its print. */
function yaninaBak(l: Alan, b: Baloncuk, saga: bool): void {
  aranan.u = b.u + (saga ? 1 : 0)
  aranan.v = b.v + (saga ? 0 : 1)
  const x = <i32>(aranan.u - <f32>solPay)
  const y = <i32>(aranan.v - <f32>ustPay)
  if (x < 0 || y < 0 || x >= EN || y >= EN || load<u8>(dolular + y * EN + x)) return
  yanaKoy(aranan)
  baloncuguOlc(aranan)
  if (aranan.koyuluk < aranan.parlaklik * (1 - max(kalemKoyulugu / 2, EN_AZ_ISARET))) {
    isaretli++
    return
  }
  kat(aranan)
  baskiyiAra(aranan, l.dikey !== 0)
  baskiToplami += min(max(baskiGucu, 0), olaganGuc)
}

/** How many times the usual contrast well printed bubbles have when a reflection has wiped out most others: else 3 at most. */
const SILINMEMIS: f32 = 4

/** Measures the print of every bubble. */
export function baskilariOlc(): void {
  memory.fill(gucler, 0, BASAMAK * 4)
  memory.fill(karsitliklar, 0, BASAMAK * 4)
  let sayi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      baskiyiAra(b, d.yatay !== 0)
      b.baski = baskiGucu
      b.yayilim = yayilim / ortalama
      b.karsitlik = duzKarsitlik()
      if (!isaretsizMi(b)) continue
      say(gucler, baskiGucu)
      say(karsitliklar, b.karsitlik)
      sayi++
    }
  }
  olaganGuc = kesir(gucler, sayi, 0.5)
  olaganKarsitlik = kesir(karsitliklar, sayi, 0.5)
  const belirgin = kesir(karsitliklar, sayi, 0.9)
  if (belirgin > olaganKarsitlik * SILINMEMIS) olaganKarsitlik = belirgin
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) aralaraBak(baloncuk(d.ilk + s), d.yatay !== 0)
  }
}

/** Shares of the usual contrast and print below which a bubble is looked at again, and how far beside, in cells. */
const ZAYIF_KARSITLIK: f32 = 0.5
const ZAYIF_BASKI: f32 = 0.3
const ARA: f32 = 0.0625
const BELLI_BASKI: f32 = 0.45

/** A cell is read at 8 × 8 points. A thin stroke, as that of a 1, may lie between them and seem wiped out or folded away. */
function aralaraBak(b: Baloncuk, yatay: bool): void {
  if (b.karsitlik > olaganKarsitlik * ZAYIF_KARSITLIK && b.baski > olaganGuc * ZAYIF_BASKI) return
  const x = b.x
  const y = b.y
  for (let yon: f32 = -ARA; yon <= ARA; yon += ARA) {
    b.x = x + (b.sagX + b.altX) * yon
    b.y = y + (b.sagY + b.altY) * yon
    baskiyiAra(b, yatay, !yon)
    if (baskiGucu < max(b.baski, olaganGuc * BELLI_BASKI)) continue
    b.baski = baskiGucu
    b.karsitlik = duzKarsitlik()
  }
  b.x = x
  b.y = y
}

/** Notes the cells of a block, with its label and numbers. */
function blokuIsaretle(l: Alan, ilk: i32): void {
  const b = baloncuk(deger(ilk).ilk)
  const sol = <i32>Math.round(b.u - 0.5 - solPay)
  const ust = <i32>Math.round(b.v - 0.5 - ustPay)
  const numara = l.tur === KITAPCIK ? 0 : 1
  const etiket = l.etiketGizli ? 0 : 1
  const sag = sol + (l.dikey ? l.secenekSayisi : l.bloktakiVeriSayisi)
  const alt = ust + (l.dikey ? l.bloktakiVeriSayisi : l.secenekSayisi)
  for (let y = ust - (l.dikey ? 0 : numara) - etiket; y < alt; y++) {
    for (let x = sol - (l.dikey ? numara : 0); x < sag; x++) {
      if (x >= 0 && y >= 0 && x < EN && y < EN) store<u8>(dolular + y * EN + x, 1)
    }
  }
}

/** Looks at cells between the areas, by which plain paper is known. */
function kagidaBak(a: Ayarlar): void {
  const en = min(<i32>a.bolgeGenisligi, EN)
  const boy = min(<i32>a.bolgeYuksekligi, EN)
  for (let y = 0; y < boy; y += 2) {
    for (let x = 0; x < en; x += 2) {
      if (load<u8>(dolular + y * EN + x)) continue
      aranan.u = <f32>(solPay + x + 0.5)
      aranan.v = <f32>(ustPay + y + 0.5)
      yanaKoy(aranan)
      bosHucreyeBak(aranan)
    }
  }
}

/** Places along the side of a piece of another area, and how like bubbles they are together: 25 at most. */
const PARCA = 5
const YABANCI: f32 = 5.5
/** What keeps a piece off the form's own areas. */
const KENDI_ALANI: f32 = -100
/** Sums over all places above and to the left of one. */
let toplamlar: usize = 0

function toplami(x: i32, y: i32): f32 {
  return load<f32>(toplamlar + (y * EN + x) * 4)
}

/**
 * Whether there are bubbles between the areas. One place tells little, and students write there too, but they don't fill
 * rows and columns.
 */
function yabanciVar(a: Ayarlar): bool {
  const en = min(<i32>a.bolgeGenisligi, EN - 1)
  const boy = min(<i32>a.bolgeYuksekligi, EN - 1)
  const dikeyVar = yonVar(a, true)
  const yatayVar = yonVar(a, false)
  toplamlar = yer(EN * EN * 4)
  memory.fill(toplamlar, 0, EN * EN * 4)
  for (let y = 0; y < boy; y++) {
    for (let x = 0; x < en; x++) {
      const p = dolular + y * EN + x
      let benzer = KENDI_ALANI
      if (!load<u8>(p) && !aradaMi(p, x, y)) {
        aranan.u = <f32>(solPay + x + 0.5)
        aranan.v = <f32>(ustPay + y + 0.5)
        yanaKoy(aranan)
        benzer = max(benzerligi(true, dikeyVar), benzerligi(false, yatayVar))
      }
      const hepsi = benzer + toplami(x, y + 1) + toplami(x + 1, y) - toplami(x, y)
      store<f32>(toplamlar + ((y + 1) * EN + x + 1) * 4, hepsi)
      if (x + 1 < PARCA || y + 1 < PARCA) continue
      const ust = toplami(x + 1, y + 1 - PARCA) - toplami(x + 1 - PARCA, y + 1 - PARCA)
      const parca = hepsi - toplami(x + 1 - PARCA, y + 1) - ust
      if (parca > YABANCI) return true
    }
  }
  return false
}

/** Between two areas their borders look like a bubble's ring. */
function aradaMi(p: usize, x: i32, y: i32): bool {
  if (x && load<u8>(p - 1) && load<u8>(p + 1)) return true
  return y > 0 && load<u8>(p - EN) !== 0 && load<u8>(p + EN) !== 0
}

function yonVar(a: Ayarlar, dikey: bool): bool {
  for (let i = 0; i < a.alanSayisi; i++) {
    if ((alan(a, i).dikey !== 0) === dikey && degerSay(alan(a, i)) > 0) return true
  }
  return false
}

const ARKADAN: f32 = 0.7

/** How like a bubble a place is. A direction that this form doesn't have looks like the other one, with rows and columns changed. */
function benzerligi(dikey: bool, taninan: bool): f32 {
  if (!taninan) eksenleriDegistir(aranan)
  baskiyiAra(aranan, taninan === dikey)
  if (!taninan) eksenleriDegistir(aranan)
  // What shines through from the back of the sheet is like print too, but faint.
  return min(baskiBenzerligi, (baskiGucu / olaganGuc) * ARKADAN)
}

function eksenleriDegistir(b: Baloncuk): void {
  const x = b.sagX
  const y = b.sagY
  b.sagX = b.altX
  b.sagY = b.altY
  b.altX = x
  b.altY = y
}

/** Corner squares of the other paper sizes, in frames as large as this one, with its own squares as 1. */
const BOYLAR = StaticArray.fromArray<f64>([0.46, 0.68, 0.92, 1.08, 1.47, 2.17])
/** A square that can't be anything else. */
const SAGLAM_KARE: f32 = 0.6
const cerceveDuzlemi = changetype<Izdusum>(memory.data(64))

/** Whether the frame is that of another paper size: then its corner squares are larger or smaller. */
export function baskaBoyMu(a: Ayarlar): bool {
  const pay = a.sembolBoyu / 2 + SEMBOL_PAYI
  const en = a.yatayMesafe
  const boy = a.dikeyMesafe
  cerceveDuzlemi.kur(-pay, -pay, en + 2 * pay, boy + 2 * pay, cerceveKoseleri)
  seviyeSec(hucreBoyu, 8)
  for (let i = 0; i < BOYLAR.length; i++) {
    const kat = unchecked(BOYLAR[i])
    const kenar = a.sembolBoyu * kat
    const iceri = pay * (kat - 1)
    let kareler = 0
    for (let k = 0; k < 4; k++) {
      const u = k === 1 || k === 2 ? en - iceri : iceri
      const v = k >= 2 ? boy - iceri : iceri
      kareAra(cerceveDuzlemi, u, v, kenar, kenar, kenar)
      if (kareNetligi >= SAGLAM_KARE) kareler++
    }
    if (kareler === 4) return true
  }
  return false
}
