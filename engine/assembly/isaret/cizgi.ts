// Reads what a student marks with ticks or crosses. Such strokes leave most of a bubble white, and are hardly darker than
// noise there. But all of one hand look alike: what the plain ones have in common tells the others.

import { yer } from '../bellek'
import { harfleriOlc, hucreler } from '../gizli/harf'
import { bosalt, carpim, desenYap, duzlestir, ekle, HUCRE_BOYU, N } from '../goruntu/hucre'
import { alan, baloncuk, baloncukSayisi, deger, degerSayisi, KITAPCIK } from '../izgara/form'
import { isaretsizMi } from '../kimlik/baski'
import { BELIRSIZ, BOS, COKLU, HAFIF, SOLUK } from '../kodlar'
import { Ayarlar } from '../yapilar'
import {
  AYNI_KALEM,
  agirligi,
  COK_SECENEK,
  degerAl,
  degerYaz,
  enKoyuyuBul,
  ikinciKoyuluk,
  kalemKoyulugu,
  OLAGAN_PAYI,
} from './karar'

/** How much of the usual stroke each bubble has. */
let paylar: usize = 0
const toplam = memory.data(HUCRE_BOYU)
const cizgi = memory.data(HUCRE_BOYU)
/** By how much empty bubbles differ in each point: most on letters and rings, which never lie quite alike. */
const farklar = memory.data(HUCRE_BOYU)
const EN_AZ_FARK: f32 = 0.1

/** Marks that are as dark as this share of the usual ones show what a stroke looks like. */
const BELLI: f32 = 0.7
/** So much of it they all have. Bubbles that are filled by halves aren't alike. */
const BENZER: f32 = 0.4
/** Shares of the usual stroke: below the first there is none, from the second on there is one. */
const YOK: f32 = 0.2
const VAR: f32 = 0.33
/** What another bubble of the same value has at most, as a share of it, and how dark that may be. */
const IKINCI: f32 = 0.35
const ESIT: f32 = 0.7
/** Strokes that run over the corners of their cells pass for shadows. So plain ones are none, and dark ones are marks. */
const SUPHELI: f32 = 0.45
const ACIK: f32 = 0.7
const ACIK_KALEM: f32 = 0.45
/** So many times what noise shows in other bubbles leaves a doubt too. */
const GURULTU_KATI: f32 = 8

function cizgiPayi(k: i32): f32 {
  return load<f32>(paylar + k * 4)
}

function farklariOlc(): void {
  bosalt(farklar)
  let hepsi: f32 = 0
  for (let k = 0; k < baloncukSayisi; k++) {
    if (!isaretsizMi(baloncuk(k))) continue
    for (let i = 0; i < HUCRE_BOYU; i += 4) {
      const fark = load<f32>(hucreler + k * HUCRE_BOYU + i)
      store<f32>(farklar + i, load<f32>(farklar + i) + fark * fark)
      hepsi += fark * fark
    }
  }
  const enAz = (hepsi / <f32>(N * N)) * EN_AZ_FARK
  for (let i = 0; i < HUCRE_BOYU; i += 4) store<f32>(farklar + i, load<f32>(farklar + i) + enAz)
}

/** The bubble of a value that is plainly marked, or -1. */
function belliyiBul(i: i32): i32 {
  const d = deger(i)
  if (!d.sayi) return -1
  const s = enKoyuyuBul(i)
  const kalem = baloncuk(d.ilk + s).kalem
  const belli = kalem > kalemKoyulugu * BELLI && ikinciKoyuluk(i, s) < kalem * AYNI_KALEM
  return belli ? d.ilk + s : -1
}

/** Learns the usual stroke from plain marks that have at least so much of it, and compares all bubbles with it. */
function cizgiyiTani(enAz: f32): void {
  bosalt(toplam)
  let sayi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const k = belliyiBul(i)
    if (k < 0 || cizgiPayi(k) < enAz) continue
    ekle(toplam, hucreler + k * HUCRE_BOYU, 1)
    sayi++
  }
  // Points where empty bubbles hardly differ tell most.
  for (let i = 0; i < HUCRE_BOYU; i += 4)
    store<f32>(cizgi + i, load<f32>(toplam + i) / load<f32>(farklar + i))
  duzlestir(cizgi, cizgi)
  desenYap(cizgi)
  const olagan = carpim(toplam, cizgi) / <f32>max(sayi, 1)
  for (let k = 0; k < baloncukSayisi; k++)
    store<f32>(paylar + k * 4, carpim(hucreler + k * HUCRE_BOYU, cizgi) / olagan)
}

function benziyorlarMi(): bool {
  let benzer = 0
  let hepsi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const k = belliyiBul(i)
    if (k < 0) continue
    hepsi++
    if (cizgiPayi(k) > BENZER) benzer++
  }
  return benzer * 10 > hepsi * 9
}

/** How much of a stroke noise shows in bubbles that nobody has marked. */
let gurultu: f32 = 0

function gurultuyuOlc(): void {
  let kareler: f32 = 0
  let sayi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    let enCok: f32 = 0
    for (let s = 0; s < d.sayi; s++) {
      const pay = min(cizgiPayi(d.ilk + s), VAR)
      kareler += pay * pay
      enCok = max(enCok, pay)
    }
    kareler -= enCok * enCok
    sayi += max(d.sayi - 1, 0)
  }
  gurultu = Mathf.sqrt(kareler / <f32>max(sayi, 1))
}

/** So many times what it shows more than others. */
const HARF_KATI: f32 = 2
/** A few marks of a letter must not pass for noise. */
const EN_COK_HARF: f32 = 3

/**
 * Processing changes letters of much ink more than others, and names have so many options that one of them always passes
 * for a stroke. What they show by that is taken off.
 */
function harfleriDengele(): void {
  for (let ilk = 0, son = 0; ilk < degerSayisi; ilk = son) {
    while (son < degerSayisi && deger(son).alan === deger(ilk).alan) son++
    for (let s = 0; s < deger(ilk).sayi && deger(ilk).sayi > COK_SECENEK; s++) {
      let toplam: f32 = 0
      for (let i = ilk; i < son; i++)
        toplam += min(abs(cizgiPayi(deger(i).ilk + s)), gurultu * EN_COK_HARF)
      const fazla = toplam / <f32>(son - ilk) - gurultu
      if (fazla <= 0) continue
      for (let i = ilk; i < son; i++) {
        const k = deger(i).ilk + s
        store<f32>(paylar + k * 4, cizgiPayi(k) - fazla * HARF_KATI)
      }
    }
  }
}

/** The bubble of the value that was last looked at which has most of a stroke, its share, and the next one's. */
let isaretli = 0
let pay: f32 = 0
let ikinci: f32 = 0

function enCoguBul(i: i32): void {
  const d = deger(i)
  isaretli = 0
  pay = 0
  ikinci = 0
  for (let s = 0; s < d.sayi; s++) {
    const p = cizgiPayi(d.ilk + s)
    if (p > pay) {
      ikinci = pay
      pay = p
      isaretli = s
    } else {
      ikinci = max(ikinci, p)
    }
  }
}

/** The bubble of each value that plainly has a stroke, or -1. */
let belliler: usize = 0

function bellileriBul(): void {
  belliler = yer(degerSayisi * 4)
  for (let i = 0; i < degerSayisi; i++) {
    enCoguBul(i)
    const belli = pay > gurultu * GURULTU_KATI && ikinci < pay * IKINCI
    store<i32>(belliler + i * 4, belli ? deger(i).ilk + isaretli : -1)
  }
}

/** How much of the usual stroke those near this value have: under a veil of light all are paler. */
function yerelPay(i: i32): f32 {
  let toplam = OLAGAN_PAYI
  let agirlik = OLAGAN_PAYI
  const b = baloncuk(deger(i).ilk + isaretli)
  for (let j = 0; j < degerSayisi; j++) {
    const k = load<i32>(belliler + j * 4)
    if (j === i || k < 0) continue
    const g = agirligi(b, baloncuk(k))
    toplam += cizgiPayi(k) * g
    agirlik += g
  }
  return min(toplam / agirlik, 1)
}

/** How dark marks are near the value that was last looked at, and how much of their stroke noise shows. */
let yerelKoyuluk: f32 = 0
let yerelGurultu: f32 = 0

/** How much of a stroke noise may show beside one. Another one has more. */
function enCokGurultu(): f32 {
  return min(yerelGurultu * IKINCI_GURULTU, pay * IKINCI_CIZGI)
}
const IKINCI_GURULTU: f32 = 4
const IKINCI_CIZGI: f32 = 0.55

/** What a value says, of which the darkness alone has told `okunan`. */
function cizgiyiOku(i: i32, okunan: i32, kitapcik: bool, dosyadan: bool): i32 {
  const d = deger(i)
  enCoguBul(i)
  const yerel = yerelPay(i)
  yerelKoyuluk = kalemKoyulugu * yerel
  yerelGurultu = gurultu / yerel
  pay /= yerel
  ikinci /= yerel
  if (okunan === COKLU) return COKLU
  if (okunan >= 0) {
    if ((okunan === isaretli ? ikinci : pay) > max(VAR, enCokGurultu())) return BELIRSIZ
    // A full bubble has another shape, but so has the edge of a shadow, which is lighter.
    if (cizgiPayi(d.ilk + okunan) > YOK * yerel) return okunan
    if (baloncuk(d.ilk + okunan).kalem < yerelKoyuluk * BELLI) return HAFIF
    return dosyadan ? SOLUK - okunan : okunan
  }
  const kalem = baloncuk(d.ilk + isaretli).kalem
  if (okunan === BOS && (pay < ACIK || kalem < yerelKoyuluk * ACIK_KALEM))
    return pay > min(max(yerelGurultu * GURULTU_KATI, YOK), SUPHELI) ? HAFIF : BOS
  if (pay < YOK) {
    if (kitapcik) return okunan
    const enKoyu = enKoyuyuBul(i)
    if (baloncuk(d.ilk + enKoyu).kalem < yerelKoyuluk * BELLI) return BOS
    return dosyadan && d.sayi <= COK_SECENEK ? SOLUK - enKoyu : HAFIF
  }
  if (okunan === HAFIF || pay < VAR) return okunan
  // What is scribbled out has another shape, but is dark too.
  const yalniz = ikinci < pay * IKINCI && ikinciKoyuluk(i, isaretli) < kalem * ESIT
  return yalniz ? isaretli : BELIRSIZ
}

/** What is paler may have been rubbed out, or be noise. */
const SOLUK_PAY: f32 = 0.28
const SOLUK_GURULTU: f32 = 5

/** A bubble that is filled is darker than strokes are. */
const DOLU: f32 = 0.85

/** Whether a value, which was last looked at, has a single stroke, though its darkness doesn't show it. */
function solukMu(i: i32): bool {
  return (
    pay > max(SOLUK_PAY, yerelGurultu * SOLUK_GURULTU) &&
    ikinci < max(pay * IKINCI, enCokGurultu()) &&
    ikinciKoyuluk(i, isaretli) < yerelKoyuluk * DOLU
  )
}

/**
 * Reads all values again on a sheet that is marked with strokes. False where these aren't alike. Of a photograph
 * `dosyadan` it also tells what other ways may see better.
 */
export function cizgileriOku(a: Ayarlar, dosyadan: bool): bool {
  harfleriOlc(a, dosyadan)
  farklariOlc()
  paylar = yer(baloncukSayisi * 4)
  memory.fill(paylar, 0, baloncukSayisi * 4)
  cizgiyiTani(0)
  cizgiyiTani(VAR)
  if (!benziyorlarMi()) return false
  gurultuyuOlc()
  harfleriDengele()
  bellileriBul()
  for (let i = 0; i < degerSayisi; i++) {
    const okunan = degerAl(i)
    if (!deger(i).sayi) continue
    const kitapcik = alan(a, deger(i).alan).tur === KITAPCIK
    const cizilen = cizgiyiOku(i, okunan, kitapcik, dosyadan)
    if (cizilen < 0 && solukMu(i)) degerYaz(i, SOLUK - isaretli)
    else degerYaz(i, kitapcik && cizilen === HAFIF ? BELIRSIZ : cizilen)
  }
  return true
}
