// What bubbles look like on this sheet, and where a group of them lies.
//
// Ink, lines and letters differ from print to print, so the look is learnt from the sheet itself. Faint rings that
// touch each other can't be told from letters half a cell away. Marks can't be mistaken: they come first.

import {
  asagida,
  benzerYeriBul,
  bosalt,
  carpim,
  desenYap,
  ekle,
  HUCRE_BOYU,
  hucre,
  hucreyiOku,
  kaydirilaniSec,
  kaymaU,
  kaymaV,
  N,
  ortalama,
  ortusme,
  sagda,
  yayilim,
} from '../goruntu/hucre'
import { Baloncuk, KUME, kumeBasi, kumedeki } from './form'

/** A letter in the middle, a ring with the lines between the values, a filled bubble. */
const ORNEK = 3
/** For areas whose values run across, then for those that run down; so are all the others. */
const ornekler = memory.data(2 * ORNEK * HUCRE_BOYU)
/** What print shows on this sheet, in the mixture of ink and letters that it has. */
const baskilar = memory.data(2 * HUCRE_BOYU)
/** What all cells together look like, marks included. */
const hucreler = memory.data(2 * HUCRE_BOYU)
/** How far that lies beside the middle of a cell, as pairs of f32: the first groups were placed by a few marks. */
const merkezler = memory.data(2 * 8)
/** A filled bubble alone. */
const isaret = memory.data(HUCRE_BOYU)

function ornek(dikey: i32, i: i32): usize {
  return ornekler + (dikey * ORNEK + i) * HUCRE_BOYU
}

/** Each pattern is freed of what the ones before it show, so that their likenesses can be added up. */
export function ornekleriCiz(): void {
  for (let dikey = 0; dikey < 2; dikey++) {
    for (let i = 0; i < HUCRE_BOYU / 4; i++) {
      const x = sagda(i)
      const y = asagida(i)
      const r = Mathf.sqrt(x * x + y * y)
      const cizgi: f32 = 0.5 - abs(dikey ? y : x)
      store<f32>(ornek(dikey, 0) + i * 4, can(r, 0.18))
      store<f32>(ornek(dikey, 1) + i * 4, can(r - 0.4, 0.1) + <f32>0.7 * can(cizgi, 0.1))
      store<f32>(ornek(dikey, 2) + i * 4, daire(r, 25))
      store<f32>(isaret + i * 4, daire(r, 15))
    }
    for (let i = 0; i < ORNEK; i++) {
      const p = ornek(dikey, i)
      desenYap(p)
      for (let j = 0; j < i; j++) ekle(p, ornek(dikey, j), -carpim(p, ornek(dikey, j)))
      desenYap(p)
    }
  }
  desenYap(isaret)
}

function can(x: f32, genislik: f32): f32 {
  const t = x / genislik
  return Mathf.exp(-t * t)
}

function daire(r: f32, keskinlik: f32): f32 {
  return 1 / (1 + Mathf.exp((r - 0.42) * keskinlik))
}

/** Adds up the cells of group `i`. A mark is far darker than print, so every cell counts by its contrast alone. */
export function kumeyiTopla(i: i32, resim: usize): void {
  bosalt(resim)
  for (let j = kumeBasi(i); j < kumeBasi(i + 1); j++) {
    hucreyiOku(kumedeki(j))
    ekle(resim, hucre, -1 / (yayilim + ortalama * 0.1), ortalama)
  }
}

/** Where rings, letters and marks explain most of a look, in points beside its middle. */
let ortaX = 0
let ortaY = 0

/** Finds that place, up to `pay` points away and rather near `u`, `v`; the answer is how much they explain there. */
function ortayiBul(dikey: i32, gorunus: usize, pay: i32, u: f32, v: f32): f32 {
  kaydirilaniSec(gorunus)
  let enCok: f32 = -1
  for (let y = -pay; y <= pay; y++) {
    for (let x = -pay; x <= pay; x++) {
      let bilinen: f32 = 0
      for (let i = 0; i < ORNEK; i++) {
        const benzeyen = max(ortusme(ornek(dikey, i), x, y), 0)
        bilinen += benzeyen * benzeyen
      }
      // Of two that explain it alike, the one nearer to where the surface has it.
      const dx = <f32>x - u
      const dy = <f32>y - v
      bilinen /= 1 + (dx * dx + dy * dy) * UZAKLIK_BEDELI
      if (bilinen <= enCok) continue
      enCok = bilinen
      ortaX = x
      ortaY = y
    }
  }
  return enCok
}
const UZAKLIK_BEDELI: f32 = 0.2

/**
 * Learns the look of areas in one direction from their cells, added up; `cok` when there are many. By the sheet's surface
 * its middle should lie at `u`, `v`, in cells.
 */
export function baskiyiOgren(dikey: i32, toplam: usize, cok: bool, u: f32, v: f32): void {
  const h = hucreler + dikey * HUCRE_BOYU
  const b = baskilar + dikey * HUCRE_BOYU
  memory.copy(h, toplam, HUCRE_BOYU)
  desenYap(h)
  bosalt(b)
  // Many groups lie right together. A few may all have been placed by marks that are filled on one side only.
  const pay = cok ? 1 : 2
  const olcek: f32 = cok ? 0 : <f32>N
  const bilinen = ortayiBul(dikey, h, pay, u * olcek, v * olcek)
  for (let i = 0; i < ORNEK; i++) {
    ekle(b, ornek(dikey, i), max(ortusme(ornek(dikey, i), ortaX, ortaY), 0))
  }
  desenYap(b)
  benzerYeriBul(h, b, <f32>(pay + 1) / <f32>N)
  store<f32>(merkezler + dikey * 8, kaymaU)
  store<f32>(merkezler + dikey * 8, kaymaV, 4)
  // On white paper only light and shadow are left, and these are alike everywhere.
  if (cok && bilinen < EN_AZ_BILINEN) bosalt(h)
}
/** Share of the look of bubbles that rings, letters and marks explain; usually it is half or more. */
const EN_AZ_BILINEN: f32 = 0.1

/** Likeness from which a group's place is believed. */
const EN_AZ_BENZERLIK: f32 = 0.5

/** Finds a group by all that its cells, added up in `resim`, have in common; the answer is how surely, or 0. */
export function baskidanBul(resim: usize, dikey: i32, pay: f32): f32 {
  const m = merkezler + dikey * 8
  const h = hucreler + dikey * HUCRE_BOYU
  const b = benzerYeriBul(resim, h, pay, load<f32>(m), load<f32>(m, 4))
  return b < EN_AZ_BENZERLIK ? 0 : b
}

/** The cells of a group one by one, and what they have in common. */
const tekler = memory.data(KUME * KUME * HUCRE_BOYU)
const ortak = memory.data(HUCRE_BOYU)
/** By how much marked cells stand out from their group: all alike are 1. */
const EN_AZ_SECIK: f32 = 1.3

/** Finds a group by its marks alone; the answer is how like marks they are, or 0. */
export function isaretlerdenBul(i: i32, resim: usize, pay: f32): f32 {
  const ilk = kumeBasi(i)
  const n = kumeBasi(i + 1) - ilk
  bosalt(ortak)
  for (let j = 0; j < n; j++) {
    hucreyiOku(kumedeki(ilk + j))
    const p = tekler + j * HUCRE_BOYU
    bosalt(p)
    ekle(p, hucre, -1 / ortalama, ortalama)
    ekle(ortak, p, 1 / <f32>n)
  }
  bosalt(resim)
  let guc: f32 = 0
  let karesi: f32 = 0
  for (let j = 0; j < n; j++) {
    const p = tekler + j * HUCRE_BOYU
    ekle(p, ortak, -1)
    const g = carpim(p, p)
    guc += g
    karesi += g * g
    ekle(resim, p, g)
  }
  return karesi * <f32>n < guc * guc * EN_AZ_SECIK ? 0 : benzerYeriBul(resim, isaret, pay)
}

/** How strongly a printed bubble shows at this place, as a share of the paper's brightness; below 0: rather the reverse. */
export let baskiGucu: f32 = 0
/** How like a bubble the place looks, whatever its strength: 1 is the same. */
export let baskiBenzerligi: f32 = 0

/** Looks for a printed bubble at one place of the sheet. */
export function baskiyiAra(b: Baloncuk, dikey: bool, ince: bool = false): void {
  hucreyiOku(b, ince)
  const o = dikey ? baskilar + HUCRE_BOYU : baskilar
  const t = -carpim(o, hucre)
  baskiGucu = t / 8 / ortalama
  baskiBenzerligi = t / 8 / yayilim
}
