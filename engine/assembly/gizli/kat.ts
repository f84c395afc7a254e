// Finds bubbles that lie under a fold: there only even paper shows, where ring and letter should.

import { yer } from '../bellek'
import { beyazVar, siyahBeyazMi, YANIK } from '../goruntu/kalite'
import { degerAl, gizliMi, gizliYap, gurultusuzMu, kalemKoyulugu } from '../isaret/karar'
import {
  alan,
  Baloncuk,
  baloncuk,
  baloncukSayisi,
  deger,
  degerSay,
  degerSayisi,
} from '../izgara/form'
import { isaretsizMi } from '../kimlik/baski'
import { olaganKarsitlik as sayfaKarsitligi } from '../kimlik/kimlik'
import { BOS } from '../kodlar'
import { Ayarlar } from '../yapilar'

/**
 * Shares of the contrast that other bubbles of the same letter have. One is hidden with less than the first; on a well
 * printed sheet also without print and with less than the second, if another beside it is pale, or than the third, if
 * another beside it is so too. A thin letter alone may lack its print.
 */
const KESIN_KARSITLIK: f32 = 0.21
const BELLI_KARSITLIK: f32 = 0.4
const CIFT_KARSITLIK: f32 = 0.6
/** Shares of their print: below the first there is none, below the second hardly any, as white paper may leave it too. */
const GIZLI_BASKI: f32 = 0.2
const SILIK_BASKI: f32 = 0.3
/** One bubble of so many may lack its print on its own. More are pale ink. */
const EN_AZ_YALNIZ = 80
/** Beside it others are hidden in part: shares of the usual contrast, and of the usual print when the edge of the fold shows. */
const YARIM_KARSITLIK: f32 = 0.6
const YARIM_BASKI: f32 = 0.6
/** What has hardly any print belongs to the same fold also a few cells further on, beyond the numbers between two blocks. */
const UZAK = 3
/** So far along the fold a value that seems blank may have its mark where the crease is as uneven as print. */
const SUPHELI = 4
/** Share of the usual pencil: a shadow as the crease has it, but no mark. */
const EN_AZ_GOLGE: f32 = 0.1
const EN_COK_GOLGE: f32 = 0.7
/** Empty bubbles that tell what a letter looks like. */
const EN_AZ_BOS = 3
/** A letter shows at least so much of what all of its area do: a fold may hide most of the few that there are. */
const HARF_PAYI: f32 = 0.4
/** A thin letter has less than this share of it, and all of them differ by less than so much. A fold hides some of them. */
const INCE_PAYI: f32 = 0.52
const INCE_FARKI: f32 = 0.38

/** The contrast of pale print, and of a sheet on which hardly any is left. */
const SOLUK_BASKI: f32 = 0.035
const SILINEN_BASKI: f32 = 0.012
/** Contrasts are counted in steps of a thousandth. */
const BASAMAK: f32 = 1000
const EN_COK_BASAMAK = 256
let dagilim: usize = 0

/** Cells along the side of the largest page, with room around it. */
const EN = 70
const YARIM: u8 = 1
const ISARETLI: u8 = 2
const SILIK: u8 = 3
const CIFT: u8 = 4
const BELLI: u8 = 5
const KESIN: u8 = 6
const KATTA: u8 = 7
let hucreler: usize = 0

function yeri(b: Baloncuk): usize {
  const x = min(max(<i32>b.u, 0) + SUPHELI, EN - 1 - SUPHELI)
  const y = min(max(<i32>b.v, 0) + SUPHELI, EN - 1 - SUPHELI)
  return hucreler + y * EN + x
}

let olaganKarsitlik: f32 = 0
let olaganBaski: f32 = 0
let baskiFarki: f32 = 0
/** Whether all of a letter have so little print, as an I, that noise hides it as well as a fold does. */
let inceHarf = false

/** Learns what the empty ones among the bubbles of some symbols usually look like: 0 when there are too few. */
function olaganiBul(ilk: i32, n: i32, ilkSembol: i32, sonSembol: i32): void {
  olaganKarsitlik = 0
  olaganBaski = 0
  let kareler: f32 = 0
  memory.fill(dagilim, 0, EN_COK_BASAMAK * 4)
  let sayi = 0
  for (let i = 0; i < n; i++) {
    for (let s = ilkSembol; s < sonSembol; s++) {
      const b = baloncuk(deger(ilk + i).ilk + s)
      if (!isaretsizMi(b)) continue
      const p = dagilim + min(<i32>(b.karsitlik * BASAMAK), EN_COK_BASAMAK - 1) * 4
      store<i32>(p, load<i32>(p) + 1)
      olaganBaski += b.baski
      kareler += b.baski * b.baski
      sayi++
    }
  }
  olaganBaski = sayi < EN_AZ_BOS ? 0 : olaganBaski / <f32>sayi
  baskiFarki = Mathf.sqrt(max(kareler / <f32>max(sayi, 1) - olaganBaski * olaganBaski, 0))
  if (sayi < EN_AZ_BOS) return
  let k = 0
  for (let t = load<i32>(dagilim); t * 2 <= sayi; t += load<i32>(dagilim + k * 4)) k++
  olaganKarsitlik = (<f32>k + 0.5) / BASAMAK
}

function bak(b: Baloncuk): u8 {
  if (olaganBaski <= 0 || olaganKarsitlik <= 0) return 0
  const baski = b.baski / olaganBaski
  const karsitlik = b.karsitlik / olaganKarsitlik
  if (karsitlik < KESIN_KARSITLIK) return KESIN
  if (inceHarf) return 0
  if (baski < GIZLI_BASKI && karsitlik < CIFT_KARSITLIK)
    return karsitlik < BELLI_KARSITLIK ? BELLI : CIFT
  // A mark hides its print too, and may stick out of a fold.
  if (baski < SILIK_BASKI) return isaretsizMi(b) ? SILIK : ISARETLI
  const golgeli = b.kalem > kalemKoyulugu * EN_AZ_GOLGE && b.kalem < kalemKoyulugu * EN_COK_GOLGE
  return golgeli || baski < YARIM_BASKI || karsitlik < YARIM_KARSITLIK ? YARIM : 0
}

/**
 * Leaves all values open that have a bubble under a fold, and tells how many these are. On a sheet that is `soluk` only
 * what shows nothing at all is hidden.
 */
export function katlariBul(a: Ayarlar, soluk: bool): i32 {
  dagilim = yer(EN_COK_BASAMAK * 4)
  hucreler = yer(EN * EN)
  memory.fill(hucreler, 0, EN * EN)
  // There is a shadow in a fold, and white paper loses pale print without one.
  const enCokKarsitlik = beyazVar ? SOLUK_BASKI : SILINEN_BASKI
  const beyazda = sayfaKarsitligi < enCokKarsitlik
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const n = degerSay(alan(a, i))
    const secenek = n ? alan(a, i).secenekSayisi : 0
    olaganiBul(ilk, n, 0, secenek)
    const enAzInce = olaganKarsitlik * CIFT_KARSITLIK
    const enCokInce = olaganBaski * INCE_PAYI
    const enCokFark = olaganBaski * INCE_FARKI
    const enAzKarsitlik = olaganKarsitlik * HARF_PAYI
    const enAzBaski = olaganBaski * HARF_PAYI
    for (let s = 0; s < secenek; s++) {
      olaganiBul(ilk, n, s, s + 1)
      inceHarf = olaganBaski < enCokInce && baskiFarki < enCokFark && olaganKarsitlik > enAzInce
      olaganKarsitlik = max(olaganKarsitlik, enAzKarsitlik)
      olaganBaski = max(olaganBaski, enAzBaski)
      for (let k = 0; k < n; k++) {
        const b = baloncuk(deger(ilk + k).ilk + s)
        store<u8>(yeri(b), beyazda && b.parlaklik > YANIK ? 0 : bak(b))
      }
    }
    ilk += n
  }
  const belli = !soluk && yalnizSay() * EN_AZ_YALNIZ <= baloncukSayisi
  let gizlenen = gizliyeCevir(belli ? CIFT : KESIN)
  for (let yeni = gizlenen; yeni > 0; gizlenen += yeni) yeni = yayil()
  const katVar = gizlenen >= EN_AZ_GIZLI
  const temiz = belli && gurultusuzMu()
  // In black and white thin print is gone in other places too, but a mark is plain.
  const yalnizBoslar = siyahBeyazMi()
  let gizli = 0
  for (let i = 0; i < degerSayisi; i++) {
    if (gizliMi(i) || (yalnizBoslar && degerAl(i) >= 0)) continue
    if (!(katVar && altindaMi(i)) && !(temiz && solukMu(i))) continue
    gizliYap(i)
    gizli++
  }
  return gizli
}

/** No fold hides fewer bubbles. */
const EN_AZ_GIZLI = 3
/** So many bubbles without print lie together under a fold only. */
const EN_AZ_SILIK = 5
/** What is pale in part may be so by chance, but not nearly all bubbles of a value. */
const EN_AZ_SOLUK = 4
/** Paper is even beside a crease, and uneven on it: then one bubble has so many times the contrast of another. */
const KIRISIK_KATI: f32 = 2

/** Whether a blank value may have its mark under a fold whose crease is as uneven as print. */
function solukMu(i: i32): bool {
  if (degerAl(i) !== BOS) return false
  const d = deger(i)
  let soluk = 0
  let silik = 0
  let enDuz: f32 = 1
  let enKirisik: f32 = 0
  for (let s = 0; s < d.sayi; s++) {
    const p = yeri(baloncuk(d.ilk + s))
    enDuz = min(enDuz, baloncuk(d.ilk + s).karsitlik)
    enKirisik = max(enKirisik, baloncuk(d.ilk + s).karsitlik)
    if (load<u8>(p)) soluk++
    if (load<u8>(p) >= SILIK) silik = max(silik, yandaSay(p))
  }
  if (silik >= EN_AZ_SILIK) return true
  // Where all are alike, they are poorly printed.
  return silik > 0 && soluk >= max(d.sayi - 1, EN_AZ_SOLUK) && enKirisik > enDuz * KIRISIK_KATI
}

/** How many bubbles without print lie up to two cells away, this one included. */
function yandaSay(p: usize): i32 {
  let sayi = 0
  for (let y = -2; y <= 2; y++) {
    for (let x = -2; x <= 2; x++) if (load<u8>(p + y * EN + x) >= SILIK) sayi++
  }
  return sayi
}

/** Bubbles without print that have no other such beside them. */
function yalnizSay(): i32 {
  let sayi = 0
  for (let p = hucreler + SUPHELI * EN; p < hucreler + (EN - SUPHELI) * EN; p++) {
    if (load<u8>(p) >= SILIK && !yandaVarMi(p, 1, SILIK)) sayi++
  }
  return sayi
}

/** Finds where folds begin: at what surely is hidden, and isn't alone. Tells how many bubbles these are. */
function gizliyeCevir(enAz: u8): i32 {
  let sayi = 0
  for (let p = hucreler + SUPHELI * EN; p < hucreler + (EN - SUPHELI) * EN; p++) {
    const durum = load<u8>(p)
    if (durum < enAz || !yandaVarMi(p, 1, durum === CIFT ? CIFT : ISARETLI)) continue
    store<u8>(p, KATTA)
    sayi++
  }
  return sayi
}

/** Whether a value has a bubble under a fold, or is blank but for one that may lie there. */
function altindaMi(i: i32): bool {
  const d = deger(i)
  for (let s = 0; s < d.sayi; s++) {
    const p = yeri(baloncuk(d.ilk + s))
    const durum = load<u8>(p)
    if (durum === KATTA || (durum && degerAl(i) === BOS && yandaVarMi(p, SUPHELI, KATTA)))
      return true
  }
  return false
}

/** What is hidden in part belongs to the fold when it lies beside it. Tells how many bubbles were added. */
function yayil(): i32 {
  let sayi = 0
  for (let y = SUPHELI; y < EN - SUPHELI; y++) {
    for (let x = SUPHELI; x < EN - SUPHELI; x++) {
      const p = hucreler + y * EN + x
      const durum = load<u8>(p)
      if (!durum || durum === KATTA || !yandaVarMi(p, durum >= ISARETLI ? UZAK : 1, KATTA)) continue
      store<u8>(p, KATTA)
      sayi++
    }
  }
  return sayi
}

/** Whether another cell, so near to this one, is hidden as surely. */
function yandaVarMi(p: usize, uzak: i32, enAz: u8): bool {
  for (let y = -uzak; y <= uzak; y++) {
    for (let x = -uzak; x <= uzak; x++) {
      if ((x || y) && load<u8>(p + y * EN + x) >= enAz) return true
    }
  }
  return false
}
