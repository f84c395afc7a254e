// Makes sure that it is this form: its bubbles must be printed where they belong, and no others beside them.
import { yer } from './bellek'
import {
  alan,
  Baloncuk,
  baloncuk,
  blokSayisi,
  CEVAPLAR,
  deger,
  degerSayisi,
  KITAPCIK,
} from './form'
import { baloncuguYerlestir, baskiBenzerligi, baskiGucu, baskiyiAra } from './izgara'
import { kalemKoyulugu } from './karar'
import { Alan, Ayarlar } from './kayitlar'
import { baloncuguOlc } from './olcum'

/** A row or column whose print is weaker than this share of the usual one isn't there. White paper has less than half of it. */
const EN_AZ_GUC: f32 = 0.2
/** What a place between the areas must have to pass for another form's bubble. */
const YABANCI_GUC: f32 = 0.35
const YABANCI_BENZERLIK: f32 = 0.4
/** Children write where they shouldn't, but not in rows and columns. */
const EN_AZ_YABANCI = 4

/** Cells along the side of the largest page, with room around it. */
const EN = 64
let dolular: usize = 0
/** The first cell of the marking region, from the centre of the top left square. */
let solPay: f64 = 0
let ustPay: f64 = 0
/** How strongly bubbles show on this sheet. */
export let olaganGuc: f32 = 0
const aranan = changetype<Baloncuk>(memory.data(offsetof<Baloncuk>()))

/** Sorted strengths of print, for the median. */
let gucler: usize = 0

export function buFormMu(a: Ayarlar): bool {
  solPay = a.sembolBoyu / 2 + 0.5
  // Above the region stand the header and its distance.
  ustPay = solPay + 2
  dolular = yer(EN * EN)
  memory.fill(dolular, 0, EN * EN)
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = max(l.bloktakiVeriSayisi, 0)
    const n = l.secenekSayisi
    const bloklar = blokSayisi(l)
    for (let blok = 0; p && n > 0 && blok < bloklar; blok++) blokuIsaretle(l, ilk + blok * p)
    // A single line, as the booklet's, is too short to miss anything.
    if (p > 1 && n > 0) {
      // The first and the last line of values run through all blocks.
      for (let uc = 0; uc < 2; uc++) {
        saymayaBasla()
        for (let blok = 0; blok < bloklar; blok++) say(ilk + blok * p + (uc ? p - 1 : 0), 1, 0, n)
        if (eksikMi()) return false
      }
      for (let blok = 0; blok < bloklar; blok++) {
        for (let uc = 0; uc < 2; uc++) {
          saymayaBasla()
          say(ilk + blok * p, p, uc ? n - 1 : 0, uc ? n : 1)
          if (eksikMi()) return false
        }
      }
    }
    ilk += bloklar * p
  }
  return !isaretliNumaraVar(a) && !uzayanVar(a) && yabanciSay(a) < EN_AZ_YABANCI
}

/** Share of the pencil's darkness by which a number must stand out from the others to be marked. */
const NUMARA_ISARETI: f32 = 0.5
const EN_AZ_ISARETLI = 3

/**
 * Whether numbers of questions are filled in like bubbles. Blocks of 3 and of 5 choices can fill the same columns
 * to the end; then only what is a number on one form and a bubble on the other tells them apart.
 */
function isaretliNumaraVar(a: Ayarlar): bool {
  let ortalama: f32 = 0
  for (let tur = 0; tur < 2; tur++) {
    let n = 0
    let isaretli = 0
    let toplam: f32 = 0
    for (let i = 0; i < degerSayisi; i++) {
      const d = deger(i)
      if (alan(a, d.alan).tur !== CEVAPLAR || !d.sayi) continue
      const b = baloncuk(d.ilk)
      aranan.u = b.u - (d.yatay ? 1 : 0)
      aranan.v = b.v - (d.yatay ? 0 : 1)
      baloncuguYerlestir(aranan)
      baloncuguOlc(aranan)
      const koyu: f32 = 1 - aranan.koyuluk / max(aranan.parlaklik, 1)
      n++
      toplam += koyu
      if (koyu > ortalama + kalemKoyulugu * NUMARA_ISARETI) isaretli++
    }
    if (tur) return isaretli >= EN_AZ_ISARETLI
    ortalama = toplam / <f32>max(n, 1)
  }
  return false
}

/** Whether an area goes on where it should end: by a line of values, or by a symbol. */
function uzayanVar(a: Ayarlar): bool {
  let ilk = 0
  for (let i = 0; i < a.alanSayisi; i++) {
    const l = alan(a, i)
    const p = max(l.bloktakiVeriSayisi, 0)
    const n = max(l.secenekSayisi, 0)
    saymayaBasla()
    for (let blok = 0; p && blok < blokSayisi(l); blok++) {
      const son = deger(ilk + blok * p + p - 1).ilk
      for (let s = 0; s < n; s++) yaninaBak(l, baloncuk(son + s), !l.dikey)
    }
    if (uzuyorMu()) return true
    for (let blok = 0; n && blok < blokSayisi(l); blok++) {
      saymayaBasla()
      for (let k = 0; k < p; k++) {
        yaninaBak(l, baloncuk(deger(ilk + blok * p + k).ilk + n - 1), l.dikey !== 0)
      }
      if (uzuyorMu()) return true
    }
    ilk += blokSayisi(l) * p
  }
  return false
}

function uzuyorMu(): bool {
  return sayi >= 4 && toplam > sayi * olaganGuc * UZAMA
}
/** Share of the usual print; letters written there never fill a whole line. */
const UZAMA: f32 = 0.7

/** Counts the print of the cell after a bubble, to the right or below, when it belongs to no area. */
function yaninaBak(l: Alan, b: Baloncuk, saga: bool): void {
  aranan.u = b.u + (saga ? 1 : 0)
  aranan.v = b.v + (saga ? 0 : 1)
  const x = <i32>(aranan.u - <f32>solPay)
  const y = <i32>(aranan.v - <f32>ustPay)
  if (x < 0 || y < 0 || x >= EN || y >= EN || load<u8>(dolular + y * EN + x)) return
  baloncuguYerlestir(aranan)
  baskiyiAra(aranan, l.dikey !== 0, false)
  sayi++
  toplam += min(max(baskiGucu, 0), olaganGuc)
}

/** Measures the print of every bubble. */
export function baskilariOlc(): void {
  gucler = yer(256 * 4)
  memory.fill(gucler, 0, 256 * 4)
  let sayi = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      baskiyiAra(b, d.yatay !== 0, true)
      b.baski = baskiGucu
      if (b.kalem > kalemKoyulugu * 0.3) continue
      const k = gucler + min(max(<i32>(baskiGucu * 1000), 0), 255) * 4
      store<i32>(k, load<i32>(k) + 1)
      sayi++
    }
  }
  let k = 0
  for (let t = 0; k < 255; k++) {
    t += load<i32>(gucler + k * 4)
    if (t * 2 >= sayi) break
  }
  olaganGuc = (<f32>k + 0.5) / 1000
}

let toplam: f32 = 0
let sayi: f32 = 0

function saymayaBasla(): void {
  toplam = 0
  sayi = 0
}

/** Adds up the print of the empty bubbles among some values and symbols. */
function say(ilk: i32, n: i32, ilkSembol: i32, sonSembol: i32): void {
  for (let i = 0; i < n; i++) {
    for (let s = ilkSembol; s < sonSembol; s++) {
      const b = baloncuk(deger(ilk + i).ilk + s)
      // A mark hides the print.
      if (b.kalem > kalemKoyulugu * 0.3) continue
      sayi++
      // A smudge on white paper must not make up for the others.
      toplam += min(b.baski, olaganGuc)
    }
  }
}

/** Whether no bubbles are printed where these were counted. The fewer they are, the surer it must be. */
function eksikMi(): bool {
  return sayi >= 3 && toplam < (sayi - 1.5) * olaganGuc * EN_AZ_GUC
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
  for (let y = ust - etiket - (l.dikey ? 0 : numara); y < alt; y++) {
    for (let x = sol - (l.dikey ? numara : 0); x < sag; x++) {
      if (x >= 0 && y >= 0 && x < EN && y < EN) store<u8>(dolular + y * EN + x, 1)
    }
  }
}

/** How many places between the areas look like bubbles and have a neighbour that does. */
function yabanciSay(a: Ayarlar): i32 {
  const en = min(<i32>a.bolgeGenisligi, EN - 1)
  const boy = min(<i32>a.bolgeYuksekligi, EN - 1)
  let sayi = 0
  for (let y = 0; y < boy; y++) {
    for (let x = 0; x < en; x++) {
      const p = dolular + y * EN + x
      if (load<u8>(p)) continue
      aranan.u = <f32>(solPay + x + 0.5)
      aranan.v = <f32>(ustPay + y + 0.5)
      baloncuguYerlestir(aranan)
      if (!yabanciMi(true) && !yabanciMi(false)) continue
      store<u8>(p, 2)
      if ((x && load<u8>(p - 1) === 2) || (y && load<u8>(p - EN) === 2)) sayi++
    }
  }
  return sayi
}

function yabanciMi(dikey: bool): bool {
  baskiyiAra(aranan, dikey, false)
  return baskiGucu > olaganGuc * YABANCI_GUC && baskiBenzerligi > YABANCI_BENZERLIK
}
