// Whether bubbles are printed in a line of the sheet, by what its own bubbles look like.
//
// Single cells say little: a letter may be a thin 1, a ring may fall between two points of the picture, and a
// blurred sheet has hardly any print left. So the cells of a whole line are added up: print stays, noise fades.

import {
  duzKarsitlik,
  duzlestir,
  HUCRE_BOYU,
  hucre,
  hucreyiOku,
  N,
  ortalama,
  yayilim,
} from '../goruntu/hucre'
import { YANIK } from '../goruntu/kalite'
import { isaretBelliMi, kalemKoyulugu } from '../isaret/karar'
import { Baloncuk, baloncuk, baloncukSayisi, deger, degerSayisi } from '../izgara/form'

const toplam = memory.data(HUCRE_BOYU)
/** How many cells were added up. */
export let katilan = 0
/** The usual empty bubble: of areas whose values stand side by side, then of those below each other. */
const olaganlar = memory.data(2 * HUCRE_BOYU)
/** How uneven the cells of empty bubbles are, as a share of their brightness. */
let olaganYayilim: f32 = 0
/** How uneven plain paper is by noise alone, with a bubble's cell as 1. */
let gurultu: f32 = 0

function olagan(dikey: i32): usize {
  return dikey ? olaganlar + HUCRE_BOYU : olaganlar
}

/** A mark hides the print. */
export function isaretsizMi(b: Baloncuk): bool {
  return b.kalem < kalemKoyulugu * 0.3
}

export function toplamayaBasla(): void {
  memory.fill(toplam, 0, HUCRE_BOYU)
  katilan = 0
}

/** Adds a cell. What is darker than print, as a doodle or the edge of a shadow, counts no more than print. */
export function kat(b: Baloncuk, golgesiz: bool = false): void {
  hucreyiOku(b)
  const fark = golgesiz ? duzKarsitlik() : yayilim / ortalama
  const g = f32x4.splat(-1 / ortalama / max(fark, olaganYayilim))
  const m = f32x4.splat(ortalama)
  for (let k = 0; k < HUCRE_BOYU; k += 16) {
    const l = v128.mul<f32>(v128.sub<f32>(v128.load(hucre + k), m), g)
    v128.store(toplam + k, v128.add<f32>(v128.load(toplam + k), l))
  }
  katilan++
}

/** Bubbles that show how strong the print of one direction is, and how much weaker than the other's it may be. */
const EN_AZ_TANINAN = 12
const EN_AZ_YON: f32 = 0.12

/** Learns what an empty bubble looks like from all of them. False where those of one direction aren't printed at all. */
export function baskiyiTani(): bool {
  memory.fill(dagilim, 0, EN_COK_KAT * 4)
  bakilan = 0
  gurultu = 0
  uclar = 0
  ucSayisi = 0
  let n = 0
  let t: f32 = 0
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (!isaretsizMi(b)) continue
    t += b.yayilim
    n++
  }
  olaganYayilim = max(t / <f32>max(n, 1), 0.001)
  let enSoluk: f32 = 1
  let enGuclu: f32 = 0
  for (let dikey = 0; dikey < 2; dikey++) {
    toplamayaBasla()
    let degerler = 0
    let beyazdaIsaretli = 0
    for (let i = 0; i < degerSayisi; i++) {
      const d = deger(i)
      if ((d.yatay ? 1 : 0) !== dikey) continue
      degerler++
      for (let s = 0; s < d.sayi; s++) {
        const b = baloncuk(d.ilk + s)
        if (isaretsizMi(b)) kat(b)
        else if (b.parlaklik > YANIK && isaretBelliMi(b)) beyazdaIsaretli++
      }
    }
    const pay = f32x4.splat(1 / <f32>max(katilan, 1))
    for (let k = 0; k < HUCRE_BOYU; k += 16) {
      v128.store(olagan(dikey) + k, v128.mul<f32>(v128.load(toplam + k), pay))
    }
    // Nobody marks what isn't there, however little white paper shows of it.
    if (katilan < EN_AZ_TANINAN || beyazdaIsaretli * 2 > degerler) continue
    enSoluk = min(enSoluk, yariFarki(olagan(dikey)))
    enGuclu = max(enGuclu, yariFarki(olagan(dikey)))
  }
  return enSoluk >= enGuclu * EN_AZ_YON
}

const KAT: f32 = 8
const EN_COK_KAT = 32
const dagilim = memory.data(EN_COK_KAT * 4)

/** Looks at a cell in which nothing should be printed, to learn how even plain paper is in this picture. */
export function bosHucreyeBak(b: Baloncuk): void {
  hucreyiOku(b)
  const fark = yayilim / max(ortalama, 1) / olaganYayilim
  const p = dagilim + min(<i32>(fark * KAT), EN_COK_KAT - 1) * 4
  store<i32>(p, load<i32>(p) + 1)
  bakilan++
  // Lines and writing show in some of them, noise in all.
  let i = 0
  for (let t = load<i32>(dagilim); t * 3 < bakilan; t += load<i32>(dagilim + i * 4)) i++
  gurultu = (<f32>i + 0.5) / KAT
}
let bakilan = 0

/**
 * What two pictures have in common, freed of their brightness: from row `ilk` to `son`, without `pay` points at both
 * ends of each. With `derine` 1 instead of N rows and columns change places.
 */
function ortakOlan(p: usize, q: usize, ilk: i32, son: i32, pay: i32, derine: i32): f32 {
  const yana = derine === N ? 1 : N
  let pq: f32 = 0
  let pler: f32 = 0
  let qlar: f32 = 0
  for (let j = ilk; j < son; j++) {
    for (let i = pay; i < N - pay; i++) {
      const k = (j * derine + i * yana) * 4
      const a = load<f32>(p + k)
      const b = load<f32>(q + k)
      pq += a * b
      pler += a
      qlar += b
    }
  }
  const n = <f32>((son - ilk) * (N - 2 * pay))
  return pq / n - (pler / n) * (qlar / n)
}

/** How alike these parts of two pictures are, however strong they are: 1 is the same. */
function benzerlik(p: usize, q: usize, ilk: i32, son: i32, pay: i32, derine: i32): f32 {
  const kareler = ortakOlan(p, p, ilk, son, pay, derine) * ortakOlan(q, q, ilk, son, pay, derine)
  return ortakOlan(p, q, ilk, son, pay, derine) / Mathf.sqrt(max(kareler, 0.000001))
}

/** How much the middle of the added cells is like a bubble's letter, and how strongly it shows: 2 at most. */
export function harfVarligi(dikey: i32): f32 {
  const p = olagan(dikey)
  const n = <f32>max(katilan, 1)
  const guc = ortakOlan(toplam, toplam, 2, N - 2, 2, N) / (n * n)
  const pay = Mathf.sqrt(max(guc, 0) / max(ortakOlan(p, p, 2, N - 2, 2, N), 0.0001))
  return benzerlik(p, toplam, 2, N - 2, 2, N) + min(pay, 1)
}

/** How uneven the halves of a picture are. */
function yariFarki(p: usize): f32 {
  const h = N / 2
  const altUst = ortakOlan(p, p, 1, h, 1, N) + ortakOlan(p, p, h, N - 1, 1, N)
  return (altUst + ortakOlan(p, p, 1, h, 1, 1) + ortakOlan(p, p, h, N - 1, 1, 1)) / 4
}

/** Noise differs from place to place: only so much of it surely is in every line. */
const GURULTU_PAYI: f32 = 0.25
/** The added cells and the usual one, freed of light that grows from one side to the other. */
const duzToplam = memory.data(HUCRE_BOYU)
const duzOlagan = memory.data(HUCRE_BOYU)

/**
 * How much of the usual print the added cells show where it belongs, apart from the light on them: all of it is 1. On a
 * sheet with little noise it tells almost alone whether a line is printed.
 */
export function baskiVarligi(dikey: i32): f32 {
  duzlestir(toplam, duzToplam)
  duzlestir(olagan(dikey), duzOlagan)
  const hepsi = max(ortakOlan(duzOlagan, duzOlagan, 1, N - 1, 1, N), 0.0001)
  const gorulen = ortakOlan(duzOlagan, duzToplam, 1, N - 1, 1, N)
  return min(max(gorulen / hepsi / <f32>max(katilan, 1), 0), 1)
}

/**
 * How much print the added cells have: 0 on paper, 7 at most. To how much there is as a whole comes how uneven they are
 * in one half, and how much print that half shows: the upper or lower one with `asagi`, else the left or right one. In
 * the other half the border of the next line may show.
 */
export function ucBaskisi(dikey: i32, asagi: bool, sonda: bool): f32 {
  const p = olagan(dikey)
  const derine = asagi ? N : 1
  const ilk = sonda ? N / 2 : 1
  const son = ilk + N / 2 - 1
  const n = <f32>max(katilan, 1)
  const fark = ortakOlan(toplam, toplam, ilk, son, 1, derine) / (n * n)
  const kagit = (gurultu * gurultu * GURULTU_PAYI) / n
  const pay = Mathf.sqrt(max(fark - kagit, 0) / max(yariFarki(p), 0.0001))
  uclar += pay
  ucSayisi++
  const butun = baskiVarligi(dikey)
  return min(pay, 1) + 4 * butun + 2 * yarimBaski(derine, sonda)
}

/** The same as `baskiVarligi` for one half, which may lie a little beside its place. */
function yarimBaski(derine: i32, sonda: bool): f32 {
  const yana = derine === N ? 1 : N
  const ilk = sonda ? N / 2 : 1
  const son = ilk + N / 2 - 1
  let enCok: f32 = -1
  // The grid may lie a little outside of the print.
  for (let ice = 0; ice < 2; ice++) {
    for (let boyunca = -1; boyunca < 2; boyunca++) {
      const kayma = (sonda ? -ice : ice) * derine + boyunca * yana
      enCok = max(enCok, ortakOlan(duzOlagan, duzToplam + kayma * 4, ilk, son, 1, derine))
    }
  }
  const hepsi = max(ortakOlan(duzOlagan, duzOlagan, ilk, son, 1, derine), 0.0001)
  return min(enCok / hepsi / <f32>max(katilan, 1), 1)
}

/** How strongly the ends of the areas are printed, with all bubbles as 1. */
let uclar: f32 = 0
let ucSayisi = 0
const EN_COK_UC: f32 = 2.4

/** Whether most bubbles are fainter than those at the ends of the areas: then they lie on paper between another form's. */
export function ortasiSolukMu(): bool {
  return uclar > <f32>ucSayisi * EN_COK_UC
}
