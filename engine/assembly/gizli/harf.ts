// Finds bubbles that show nothing of their letter: a fold hides it, whatever light and shadow lie on the fold.

import { yer } from '../bellek'
import {
  bosalt,
  carpim,
  desenYap,
  duzlestir,
  ekle,
  HUCRE_BOYU,
  hucre,
  hucreyiOku,
  kaydirilaniSec,
  ortalama,
  ortusme,
} from '../goruntu/hucre'
import { siyahBeyazMi } from '../goruntu/kalite'
import { cizgili, degerAl, gizliYap, kalemKoyulugu } from '../isaret/karar'
import {
  alan,
  Baloncuk,
  baloncuk,
  baloncukSayisi,
  deger,
  degerSayisi,
  KITAPCIK,
} from '../izgara/form'
import { isaretsizMi } from '../kimlik/baski'
import { BOS } from '../kodlar'
import { Ayarlar } from '../yapilar'

/** The cells of all bubbles, each as bright as the others. Where marks are strokes, they lose their letters. */
export let hucreler: usize = 0
/** Empty ones added up, and what they have in common apart from the light on them. */
const toplam = memory.data(HUCRE_BOYU)
const harf = memory.data(HUCRE_BOYU)
/** What all letters of a kind have in common, for one of which all bubbles are marked. */
const ortak = memory.data(HUCRE_BOYU)
/** Fewer don't tell what a letter looks like. Then what all bubbles of its area have in common must do. */
const EN_AZ_BOS = 4
const HEPSI = -1

/** Whether value `i` belongs to such an area. Answers and booklets have the same letters. */
function turuBuMu(i: i32, tur: i32, yatay: i32, a: Ayarlar): bool {
  return deger(i).yatay === yatay && min(alan(a, deger(i).alan).tur, KITAPCIK) === tur
}

/** How much of its letter a bubble shows. On bent paper it may lie a little beside its place. */
function harfineBak(k: i32, olagan: f32): void {
  const b = baloncuk(k)
  const p = hucreler + k * HUCRE_BOYU
  b.harf = carpim(p, harf) / olagan
  b.yandakiHarf = b.harf
  if (b.harf > YARIM) return
  kaydirilaniSec(p)
  for (let y = -1; y <= 1; y++) {
    for (let x = -1; x <= 1; x++) b.yandakiHarf = max(b.yandakiHarf, ortusme(harf, x, y) / olagan)
  }
}

/** Measures symbol `s`, or `HEPSI`, in all areas of a kind. False when none of them has it. */
function sembolOlc(s: i32, tur: i32, yatay: i32, a: Ayarlar): bool {
  bosalt(toplam)
  let sayi = 0
  let bos = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    if (s >= d.sayi || !turuBuMu(i, tur, yatay, a)) continue
    for (let k = d.ilk + max(s, 0); k < d.ilk + (s < 0 ? d.sayi : s + 1); k++, sayi++) {
      if (!isaretsizMi(baloncuk(k))) continue
      ekle(toplam, hucreler + k * HUCRE_BOYU, 1)
      bos++
    }
  }
  if (s === HEPSI) {
    bosalt(ortak)
    ekle(ortak, toplam, 1 / <f32>max(bos, 1))
  }
  duzlestir(toplam, harf)
  desenYap(harf)
  const olagan = max(carpim(toplam, harf) / <f32>bos, EN_SOLUK)
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    if (s >= d.sayi || !turuBuMu(i, tur, yatay, a)) continue
    for (let k = d.ilk + max(s, 0); k < d.ilk + (s < 0 ? d.sayi : s + 1); k++) {
      if (bos >= EN_AZ_BOS) harfineBak(k, olagan)
      if (cizgili && s >= 0)
        ekle(hucreler + k * HUCRE_BOYU, bos ? toplam : ortak, bos ? -1 / <f32>bos : -1)
    }
  }
  return sayi > 0
}
/** What can't be seen can't be missing. */
const EN_SOLUK: f32 = 0.001

/** A photograph `dosyadan` has the time for finer cells. */
export function harfleriOlc(a: Ayarlar, dosyadan: bool): void {
  hucreler = yer(baloncukSayisi * HUCRE_BOYU)
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    hucreyiOku(b, dosyadan)
    bosalt(hucreler + i * HUCRE_BOYU)
    ekle(hucreler + i * HUCRE_BOYU, hucre, 1 / ortalama)
    b.harf = 1
    b.yandakiHarf = 1
  }
  for (let tur = 1; tur <= KITAPCIK; tur++) {
    for (let yatay = 0; yatay < 2; yatay++) {
      for (let s = HEPSI; sembolOlc(s, tur, yatay, a); s++) {}
    }
  }
}

/** Shares of the usual look: a bubble with less than the first is hidden, with less than the second it may be. */
const HARFSIZ: f32 = 0.15
const SILIK: f32 = 0.35
const YARIM: f32 = 0.6
/** So many may have lost their letter alone. Where there are more, a single one tells nothing. */
const EN_COK_YALNIZ = 3

function yalnizMi(b: Baloncuk): bool {
  for (let i = 0; i < baloncukSayisi; i++) {
    const c = baloncuk(i)
    if (c.harf >= SILIK || c === b || !isaretsizMi(c)) continue
    if (max(abs(c.u - b.u), abs(c.v - b.v)) < 1.5) return false
  }
  return true
}

/** Whether the letters of this sheet are so plain that one that is missing is hidden. */
function harflerBelliMi(): bool {
  let yalniz = 0
  katVar = false
  for (let i = 0; i < baloncukSayisi && yalniz <= EN_COK_YALNIZ; i++) {
    const b = baloncuk(i)
    if (b.harf >= SILIK || !isaretsizMi(b)) continue
    if (yalnizMi(b)) yalniz++
    else katVar = true
  }
  katVar = katVar && yalniz <= EN_COK_YALNIZ
  return yalniz <= EN_COK_YALNIZ
}
let katVar = false

/** Cells along the side of the largest page, with room around it for the longest way along a fold. */
const EN = 88
const PAY = 12
/** The share that each cell shows of its letter, where it has one, and whether a fold runs over it. */
const paylar = memory.data(EN * EN * 4)
const katlar = memory.data(EN * EN)
const YOK: f32 = 9
/** In noise a single bubble says little, but a fold hides all along a line: so many, with a few gaps between. */
const BOY = 6
const EN_UZUN = 10
/** Folds lie nearly along the lines of the sheet: up to so many eighths of a cell further aside with each one. */
const EN_EGIK = 2
/** How much all of them together show at most, and by how many times the usual difference that is less than elsewhere. */
const KAT_PAYI: f32 = 0.35
const KAT_FARKI: f32 = 5.5

function hucresi(b: Baloncuk): i32 {
  const x = min(max(<i32>b.u, -1), EN - 2 * PAY) + PAY
  const y = min(max(<i32>b.v, -1), EN - 2 * PAY) + PAY
  return y * EN + x
}

/** The mean share of the bubbles from here on; `YOK` where there are too few. With `isaretle` a fold runs over them. */
function yoldakiPay(k: i32, adim: i32, egim: i32, isaretle: bool): f32 {
  const yana = adim === 1 ? EN : 1
  let toplam: f32 = 0
  let sayi = 0
  for (let j = 0; j < EN_UZUN && sayi < BOY; j++) {
    const q = k + j * adim + ((j * egim + 4) >> 3) * yana
    const pay = load<f32>(paylar + q * 4)
    if (pay === YOK) continue
    if (isaretle) store<u8>(katlar + q, 1)
    toplam += pay
    sayi++
  }
  return sayi < BOY ? YOK : toplam / <f32>BOY
}

/** Finds folds in a noisy picture too. */
function katlariIzle(): void {
  for (let k = 0; k < EN * EN; k++) store<f32>(paylar + k * 4, YOK)
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    store<f32>(paylar + hucresi(b) * 4, isaretsizMi(b) ? min(max(b.yandakiHarf, -0.3), 1.3) : 1)
  }
  // First it is learnt how much lines differ.
  let enCok = -YOK
  let sayi: f32 = 0
  let toplam: f32 = 0
  let kareler: f32 = 0
  for (let tur = 0; tur < 2; tur++) {
    for (let i = 0; i < baloncukSayisi; i++) {
      const k = hucresi(baloncuk(i))
      for (let egim = -EN_EGIK; egim <= EN_EGIK; egim++) {
        for (let adim = 1; adim <= EN; adim += EN - 1) {
          const pay = yoldakiPay(k, adim, egim, false)
          if (pay === YOK) continue
          if (pay < enCok) {
            yoldakiPay(k, adim, egim, true)
            katVar = true
          }
          sayi++
          toplam += pay
          kareler += pay * pay
        }
      }
    }
    const orta = toplam / max(sayi, 1)
    enCok = min(
      KAT_PAYI,
      orta - KAT_FARKI * Mathf.sqrt(max(kareler / max(sayi, 1) - orta * orta, 0)),
    )
  }
}

/** In black and white the shadow in a fold looks like a mark, but has white specks. All marks are as black as each other. */
const TAM_SIYAH: f32 = 0.93

/** Whether a letter that is missing outside of folds tells of a hidden mark in value `i`. */
function eksikSayilirMi(b: Baloncuk, i: i32, a: Ayarlar, dosyadan: bool): bool {
  // In a frame noise may take a single letter away; the next one shows it again.
  if (degerAl(i) === BOS) return dosyadan || !yalnizMi(b)
  // Beside a mark there may be another one, and light leaves nothing dark. Names have letters too thin to tell.
  const cevapMi = alan(a, deger(i).alan).tur >= KITAPCIK
  return dosyadan && cevapMi && b.yandakiHarf > SILIK && !yalnizMi(b)
}

/** Whether a value may have a mark, or another one, where nothing shows. */
function gizlenebilirMi(i: i32, belli: bool, siyahBeyaz: bool, a: Ayarlar, dosyadan: bool): bool {
  const d = deger(i)
  const okunan = degerAl(i)
  for (let s = 0; s < d.sayi; s++) {
    const b = baloncuk(d.ilk + s)
    if (s === okunan) {
      if (siyahBeyaz && katVar && b.kalem < kalemKoyulugu * TAM_SIYAH) return true
      continue
    }
    const katta = load<u8>(katlar + hucresi(b)) > 0
    if (b.harf < HARFSIZ && (katta || (belli && eksikSayilirMi(b, i, a, dosyadan)))) return true
    if (katta && okunan === BOS && b.yandakiHarf < YARIM) return true
  }
  return false
}

/** Leaves all such values open, and tells how many these are. */
export function harfsizleriBul(a: Ayarlar, dosyadan: bool): i32 {
  const belli = harflerBelliMi()
  memory.fill(katlar, 0, EN * EN)
  if (dosyadan) katlariIzle()
  const siyahBeyaz = siyahBeyazMi()
  let gizli = 0
  for (let i = 0; i < degerSayisi; i++) {
    if (degerAl(i) < BOS || !gizlenebilirMi(i, belli, siyahBeyaz, a, dosyadan)) continue
    gizliYap(i)
    gizli++
  }
  return gizli
}
