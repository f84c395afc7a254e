// Splits the small picture into connected light and dark regions. What lies inside a form's frame is one
// large light region, whatever is printed there, and its outline is the inner edge of the frame.
import { yer } from '../bellek'
import { EN_COK_SEVIYE, Resim } from '../goruntu/piramit'

/** Side of the blocks in which paper and ink are measured. */
const BLOK = 8
/** A black line on paper is darker than this share of the white, printed ink and shadows are mostly not. */
const EN_ACIK_SIYAH: f32 = 0.72
/** Under a veil of light black squares are hardly darker than this. */
const EN_ACIK_SOLUK: f32 = 0.9
/** A finger is darker than this. So are the edges of shadows, which then cut the paper in two. */
const EN_ACIK_PARMAK: f32 = 0.8
/** Points on both sides of a line that must be lighter than it, by an eighth. The edge of a shadow has one such side. */
const CIZGI_YANI = 3

/**
 * What counts as dark: all that is much darker than the paper, also a finger, only lines, however faint, or also black
 * that a veil of light makes pale.
 */
export const KOYULAR = 0
export const PARMAK = 1
export const CIZGILER = 2
export const SOLUKLAR = 3

/** The runs of the colour that is looked for: where each starts and ends, and the run whose region it belongs to. */
let uclar: usize = 0
let atalar: usize = 0
let satirlar: usize = 0
let kosuSayisi = 0
let resimGenisligi = 0
let resimYuksekligi = 0

let beyazlar: usize = 0
let siyahlar: usize = 0
let blokGenisligi = 0
let aranan = KOYULAR
let blokYuksekligi = 0

/** What the regions need in the levels of a picture whose longer side is at most `enUzun`. */
export function bolgelerBoyutu(genislik: i32, yukseklik: i32, enUzun: i32): usize {
  for (let i = 2; i < EN_COK_SEVIYE && max(genislik, yukseklik) > enUzun; i++) {
    genislik = (genislik + 1) >> 1
    yukseklik = (yukseklik + 1) >> 1
  }
  const nokta = <usize>genislik * yukseklik
  // The worst case, a checkerboard, has a run for every second point; real pictures stay far below the limit.
  return nokta * 5 + nokta / 4 + <usize>yukseklik * 16 + 4096
}

/** Of a picture whose light was measured last. A finger that counts as dark closes the gap that it makes in the frame. */
export function bolgelereAyir(resim: Resim, koyu: i32): void {
  aranan = koyu
  resimGenisligi = resim.genislik
  resimYuksekligi = resim.yukseklik
  kosulariBul(resim)
  birlestir()
}

/** The lightest and the darkest point around each block. */
export function isigiOlc(resim: Resim): void {
  const bg = (resim.genislik + BLOK - 1) / BLOK
  const by = (resim.yukseklik + BLOK - 1) / BLOK
  blokGenisligi = bg
  blokYuksekligi = by
  // With an edge around them on which nothing counts.
  const adim = bg + 2
  const enAcik = yer(adim * (by + 2) + 16)
  const enKoyu = yer(adim * (by + 2) + 16)
  memory.fill(enAcik, 0, adim * (by + 2))
  memory.fill(enKoyu, 255, adim * (by + 2))
  beyazlar = yer(bg * by + 16)
  siyahlar = yer(bg * by + 16)
  for (let b = 0; b < by; b++) {
    const ilk = min(b * BLOK, resim.yukseklik - BLOK)
    for (let a = 0; a < bg; a++) {
      let p = resim.noktalar + ilk * resim.adim + min(a * BLOK, resim.genislik - BLOK)
      let acik = v128.load64_zero(p)
      let koyu = acik
      for (let y = 1; y < BLOK; y++) {
        p += resim.adim
        const satir = v128.load64_zero(p)
        acik = v128.max<u8>(acik, satir)
        koyu = v128.min<u8>(koyu, satir)
      }
      const yeri = (b + 1) * adim + a + 1
      store<u8>(enAcik + yeri, yatayUc(acik, true))
      store<u8>(enKoyu + yeri, yatayUc(koyu, false))
    }
  }
  for (let b = 0; b < by; b++) {
    for (let a = 0; a < bg; a += 16) {
      let acik = i8x16.splat(0)
      let koyu = i8x16.splat(-1)
      for (let j = 0; j < 3; j++) {
        for (let i = 0; i < 3; i++) {
          const yeri = (b + j) * adim + a + i
          acik = v128.max<u8>(acik, v128.load(enAcik + yeri))
          koyu = v128.min<u8>(koyu, v128.load(enKoyu + yeri))
        }
      }
      // What runs over into the next row is written anew there.
      v128.store(beyazlar + b * bg + a, acik)
      v128.store(siyahlar + b * bg + a, koyu)
    }
  }
}

/** The largest or smallest of the first eight bytes. */
function yatayUc(v: v128, enBuyuk: bool): u32 {
  const a = v128.shuffle<u8>(v, v, 4, 5, 6, 7, 4, 5, 6, 7, 4, 5, 6, 7, 4, 5, 6, 7)
  const b = enBuyuk ? v128.max<u8>(v, a) : v128.min<u8>(v, a)
  const dort = i32x4.extract_lane(b, 0)
  const x = dort & 255
  const y = (dort >>> 8) & 255
  const z = (dort >>> 16) & 255
  const w = (dort >>> 24) & 255
  return enBuyuk ? max(max(x, y), max(z, w)) : min(min(x, y), min(z, w))
}

const dagilim = memory.data(256 * 4)

/** How bright the picture's light parts are. Single reflections don't count. */
export function acikTon(): i32 {
  memory.fill(dagilim, 0, 256 * 4)
  const n = blokGenisligi * blokYuksekligi
  for (let i = 0; i < n; i++) {
    const p = dagilim + load<u8>(beyazlar + i) * 4
    store<i32>(p, load<i32>(p) + 1)
  }
  let ton = 255
  for (let t = 0; ton > 0; ton--) {
    t += load<i32>(dagilim + ton * 4)
    if (t * 20 >= n) break
  }
  return ton
}

function esik(i: i32): u8 {
  const beyaz = <f32>load<u8>(beyazlar + i)
  if (aranan === PARMAK) return <u8>(beyaz * EN_ACIK_PARMAK)
  const enAcik = aranan === SOLUKLAR ? EN_ACIK_SOLUK : EN_ACIK_SIYAH
  return <u8>min((beyaz + <f32>load<u8>(siyahlar + i)) / 2, beyaz * enAcik)
}

const BAYTLAR: u64 = 0x01010101 | (0x01010101 << 32)

/** The thresholds of one row when only lines are dark. */
function cizgiEsikleriniYaz(resim: Resim, y: i32, esikler: usize): void {
  if (y < CIZGI_YANI || y >= resim.yukseklik - CIZGI_YANI) return
  const asagi = CIZGI_YANI * resim.adim
  for (let x = 0; x + 16 <= resim.genislik; x += 16) {
    const p = resim.noktalar + y * resim.adim + x
    const yanlar = v128.min<u8>(v128.load(p - CIZGI_YANI), v128.load(p + CIZGI_YANI))
    const altUst = v128.min<u8>(v128.load(p - asagi), v128.load(p + asagi))
    const acik = v128.max<u8>(yanlar, altUst)
    v128.store(esikler + x, v128.sub<i8>(acik, v128.shr<u8>(acik, 4)))
  }
}

/** Every row starts light, if only with an empty run. */
function kosulariBul(resim: Resim): void {
  const en = resim.genislik
  const kapasite = (en * resim.yukseklik) / 2
  uclar = yer(kapasite * 2)
  atalar = yer(kapasite * 2)
  satirlar = yer((resim.yukseklik + 1) * 4)
  const esikler = yer(en + 32)
  let k = 0
  for (let y = 0; y < resim.yukseklik; y++) {
    store<i32>(satirlar + y * 4, k / 2)
    if (y % BLOK === 0) {
      const satir = (y / BLOK) * blokGenisligi
      for (let a = 0; a < blokGenisligi; a++) {
        store<u64>(esikler + a * 8, u64(esik(satir + a)) * BAYTLAR)
      }
    }
    if (aranan !== SOLUKLAR) store<u16>(uclar + k++ * 2, 0)
    // A row that could overflow the room is left light.
    const sigar = k + en + 2 * (resim.yukseklik - y) <= kapasite
    if (aranan === CIZGILER) cizgiEsikleriniYaz(resim, y, esikler)
    const p = resim.noktalar + y * resim.adim
    let onceki: u64 = 0
    for (let x = 0; x < en && sigar; x += 64) {
      let koyu: u64 = 0
      for (let i = x; i < min(x + 64, en); i += 16) {
        koyu |= (<u64>koyulariBul(p + i, esikler + i, en - i)) << (i - x)
      }
      let degisim = koyu ^ ((koyu << 1) | onceki)
      onceki = koyu >>> 63
      for (; degisim; degisim &= degisim - 1) store<u16>(uclar + k++ * 2, x + <i32>ctz(degisim))
    }
    if (k & 1) store<u16>(uclar + k++ * 2, en)
  }
  kosuSayisi = k / 2
  store<i32>(satirlar + resim.yukseklik * 4, kosuSayisi)
}

/** Which of the next 16 points are darker than their thresholds, as bits. Of the row `kalan` points are left. */
function koyulariBul(p: usize, esikler: usize, kalan: i32): i32 {
  if (kalan >= 16) return i8x16.bitmask(v128.lt<u8>(v128.load(p), v128.load(esikler)))
  let koyu = 0
  for (let i = 0; i < kalan; i++) if (load<u8>(p + i) < load<u8>(esikler + i)) koyu |= 1 << i
  return koyu
}

function kok(i: i32): i32 {
  while (true) {
    const ata = load<i32>(atalar + i * 4)
    const dede = load<i32>(atalar + ata * 4)
    if (ata === dede) return ata
    store<i32>(atalar + i * 4, dede)
    i = dede
  }
}

function bas(i: i32): i32 {
  return load<u16>(uclar + i * 4)
}
/** Where a run ends, the point after its last. */
function son(i: i32): i32 {
  return load<u16>(uclar + i * 4, 2)
}
function ilkKosu(y: i32): i32 {
  return load<i32>(satirlar + y * 4)
}

function birlestir(): void {
  // A dark line one point wide holds together where it runs slantwise; then light must not pass it.
  const pay = aranan === SOLUKLAR ? 1 : 0
  for (let i = 0; i < kosuSayisi; i++) store<i32>(atalar + i * 4, i)
  for (let y = 1; y < resimYuksekligi; y++) {
    const ilk = ilkKosu(y)
    const sonraki = ilkKosu(y + 1)
    let a = ilkKosu(y - 1)
    let b = ilk
    while (a < ilk && b < sonraki) {
      const aSon = son(a)
      const bSon = son(b)
      if (bas(a) < bSon + pay && bas(b) < aSon + pay) {
        const aKok = kok(a)
        const bKok = kok(b)
        store<i32>(atalar + max(aKok, bKok) * 4, min(aKok, bKok))
      }
      // Without a branch, which nobody could foretell.
      const ustte = i32(aSon < bSon)
      a += ustte
      b += 1 - ustte
    }
  }
}

/** Light regions worth a look, largest first. */
const EN_COK_ADAY = 5
const adaylar = memory.data(EN_COK_ADAY * 8)
export let adaySayisi = 0

/** Finds the largest light regions of at least `enAz` points. */
export function acikBolgeleriBul(enAz: i32): void {
  const alanlar = yer(kosuSayisi * 4)
  memory.fill(alanlar, 0, kosuSayisi * 4)
  for (let i = 0; i < kosuSayisi; i++) {
    const yeri = alanlar + kok(i) * 4
    store<i32>(yeri, load<i32>(yeri) + son(i) - bas(i))
  }
  adaySayisi = 0
  for (let i = 0; i < kosuSayisi; i++) {
    const alan = load<i32>(alanlar + i * 4)
    if (alan < enAz) continue
    let j = adaySayisi < EN_COK_ADAY ? adaySayisi++ : EN_COK_ADAY
    for (; j > 0 && load<i32>(adaylar + j * 8 - 8, 4) < alan; j--) {
      if (j < EN_COK_ADAY) store<u64>(adaylar + j * 8, load<u64>(adaylar + j * 8 - 8))
    }
    if (j === EN_COK_ADAY) continue
    store<i32>(adaylar + j * 8, i)
    store<i32>(adaylar + j * 8, alan, 4)
  }
}

/**
 * The leftmost and rightmost point of a region in each row, as pairs of i32 (-1: none). False when the
 * region touches the edge of the picture: then it is the desk, or a form that isn't in view whole.
 */
export function bolgeSinirlari(aday: i32, sinirlar: usize): bool {
  const aranan = load<i32>(adaylar + aday * 8)
  for (let y = 0; y < resimYuksekligi; y++) {
    let sol = -1
    let sag = -1
    for (let i = ilkKosu(y); i < ilkKosu(y + 1); i++) {
      if (kok(i) !== aranan || bas(i) === son(i)) continue
      if (sol < 0) sol = bas(i)
      sag = son(i) - 1
    }
    if (sol === 0 || sag === resimGenisligi - 1) return false
    if (sol > 0 && (y === 0 || y === resimYuksekligi - 1)) return false
    store<i32>(sinirlar + y * 8, sol)
    store<i32>(sinirlar + y * 8, sag, 4)
  }
  return true
}

/** A dark region: its area, and the points between which it lies. */
@unmanaged
export class Leke {
  alan: i32
  sol: u16
  sag: u16
  ust: u16
  alt: u16
}
let lekeler: usize = 0

export function leke(i: i32): Leke {
  return changetype<Leke>(lekeler + i * offsetof<Leke>())
}

/** Measures the dark regions. Each is the `leke` of one number below the answer; the others have no area. */
export function lekeleriOlc(): i32 {
  lekeler = yer(kosuSayisi * offsetof<Leke>())
  memory.fill(lekeler, 0, kosuSayisi * offsetof<Leke>())
  for (let y = 0; y < resimYuksekligi; y++) {
    for (let i = ilkKosu(y); i < ilkKosu(y + 1); i++) {
      const l = leke(kok(i))
      const sag = son(i)
      // The first run of a region has the lowest number.
      if (!l.alan) {
        l.sol = <u16>bas(i)
        l.ust = <u16>y
      }
      l.alan += sag - bas(i)
      l.sol = min(l.sol, <u16>bas(i))
      l.sag = max(l.sag, <u16>sag)
      l.alt = <u16>(y + 1)
    }
  }
  return kosuSayisi
}
