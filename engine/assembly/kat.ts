// Finds bubbles that lie under a fold: there only even paper shows, where ring and letter should.
import { isaretsizMi } from './baski'
import { yer } from './bellek'
import { alan, Baloncuk, baloncuk, deger, degerSay, degerSayisi } from './form'
import { belirsizYap, kalemKoyulugu } from './karar'
import { Ayarlar } from './yapilar'

/** Share of the contrast that other bubbles of the same letter have below which one is hidden. */
const GIZLI_KARSITLIK: f32 = 0.21
/** Beside it others are hidden in part: shares of the usual contrast, and of the usual print when the edge of the fold shows. */
const YARIM_KARSITLIK: f32 = 0.6
const YARIM_BASKI: f32 = 0.6
/** With so little print it belongs to the same fold also a few cells further on, beyond the numbers between two blocks. */
const SILIK_BASKI: f32 = 0.3
const UZAK = 3
/** Share of the usual pencil: a shadow as the crease has it, but no mark. */
const EN_AZ_GOLGE: f32 = 0.15
const EN_COK_GOLGE: f32 = 0.7
/** Empty bubbles that tell what a letter looks like. */
const EN_AZ_BOS = 3

/** Contrasts are counted in steps of a thousandth. */
const BASAMAK: f32 = 1000
const EN_COK_BASAMAK = 256
let dagilim: usize = 0

/** Cells along the side of the largest page, with room around it. */
const EN = 70
const YARIM: u8 = 1
const SILIK: u8 = 2
const GIZLI: u8 = 3
let hucreler: usize = 0

function yeri(b: Baloncuk): usize {
  const x = min(max(<i32>b.u, 0) + UZAK, EN - 1 - UZAK)
  const y = min(max(<i32>b.v, 0) + UZAK, EN - 1 - UZAK)
  return hucreler + y * EN + x
}

let olaganKarsitlik: f32 = 0
let olaganBaski: f32 = 0

/** Learns what the empty ones among the bubbles of one symbol usually look like: 0 when there are too few. */
function sembolaBak(ilk: i32, n: i32, s: i32): void {
  olaganKarsitlik = 0
  olaganBaski = 0
  memory.fill(dagilim, 0, EN_COK_BASAMAK * 4)
  let sayi = 0
  for (let i = 0; i < n; i++) {
    const b = baloncuk(deger(ilk + i).ilk + s)
    if (!isaretsizMi(b)) continue
    const p = dagilim + min(<i32>(b.karsitlik * BASAMAK), EN_COK_BASAMAK - 1) * 4
    store<i32>(p, load<i32>(p) + 1)
    olaganBaski += b.baski
    sayi++
  }
  olaganBaski = sayi < EN_AZ_BOS ? 0 : olaganBaski / <f32>sayi
  if (sayi < EN_AZ_BOS) return
  let k = 0
  for (let t = load<i32>(dagilim); t * 2 <= sayi; t += load<i32>(dagilim + k * 4)) k++
  olaganKarsitlik = (<f32>k + 0.5) / BASAMAK
}

function bak(b: Baloncuk): u8 {
  if (b.karsitlik < olaganKarsitlik * GIZLI_KARSITLIK) return GIZLI
  if (b.baski < olaganBaski * SILIK_BASKI) return SILIK
  const golgeli = b.kalem > kalemKoyulugu * EN_AZ_GOLGE && b.kalem < kalemKoyulugu * EN_COK_GOLGE
  const yarim = b.baski < olaganBaski * YARIM_BASKI
  return golgeli || yarim || b.karsitlik < olaganKarsitlik * YARIM_KARSITLIK ? YARIM : 0
}

/** Leaves all values open that have a bubble under a fold, and tells how many these are. */
export function katlariBul(a: Ayarlar): i32 {
  dagilim = yer(EN_COK_BASAMAK * 4)
  hucreler = yer(EN * EN)
  memory.fill(hucreler, 0, EN * EN)
  let katVar = false
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const n = degerSay(alan(a, i))
    for (let s = 0; n && s < alan(a, i).secenekSayisi; s++) {
      sembolaBak(ilk, n, s)
      for (let k = 0; k < n; k++) {
        const b = baloncuk(deger(ilk + k).ilk + s)
        const durum = bak(b)
        store<u8>(yeri(b), durum)
        if (durum === GIZLI) katVar = true
      }
    }
    ilk += n
  }
  if (!katVar) return 0
  while (yayil()) {}
  let gizli = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      if (load<u8>(yeri(baloncuk(d.ilk + s))) !== GIZLI) continue
      belirsizYap(i)
      gizli++
      break
    }
  }
  return gizli
}

/** What is hidden in part belongs to the fold when it lies beside it. False when nothing was added. */
function yayil(): bool {
  let eklendi = false
  for (let y = UZAK; y < EN - UZAK; y++) {
    for (let x = UZAK; x < EN - UZAK; x++) {
      const p = hucreler + y * EN + x
      const durum = load<u8>(p)
      if (!durum || durum === GIZLI || !gizliVarMi(p, durum === SILIK ? UZAK : 1)) continue
      store<u8>(p, GIZLI)
      eklendi = true
    }
  }
  return eklendi
}

function gizliVarMi(p: usize, uzak: i32): bool {
  for (let y = -uzak; y <= uzak; y++) {
    for (let x = -uzak; x <= uzak; x++) if (load<u8>(p + y * EN + x) === GIZLI) return true
  }
  return false
}
