// How sharp and how bright the picture is, to tell the teacher what would help.

import { isaretBelliMi, kalemKoyulugu } from '../isaret/karar'
import { Baloncuk, baloncuk, baloncukSayisi, deger, degerSayisi } from '../izgara/form'
import { isaretsizMi } from '../kimlik/baski'
import { olaganKarsitlik } from '../kimlik/kimlik'
import { px, py } from '../sayfa/izdusum'
import {
  cerceveKoseleri,
  cerceveVar,
  duzlem,
  hucreBoyu,
  KARE,
  kareninU,
  kareninV,
} from '../sayfa/sayfa'
import { Ayarlar } from '../yapilar'
import { isik, seviyeKullan } from './ornek'
import { aramaSeviyesi, Resim, seviye, seviyeSayisi } from './piramit'

/** The focus check's scale: at 200 a sheet can just be read safely, 1000 is as crisp as cameras get. */
const OKUNUR: f64 = 200
const NET: f64 = 1000
/** How far an edge is blurred there: in cells for the one, in points for the other. */
const OKUNUR_YAYILIM: f64 = 0.18
const NET_YAYILIM: f64 = 0.75

/** Paper this bright has lost what was printed on it. */
export const YANIK: f32 = 236

let enDik = 0
let enAcik = 0
let enKoyu = 0

function kenaraBasla(): void {
  enDik = 0
  enAcik = 0
  enKoyu = 255
}

/** Goes over an edge in the picture and keeps the steepest step. */
function kenardanGec(x: f64, y: f64, sonX: f64, sonY: f64): void {
  const uzunluk = Math.sqrt((sonX - x) * (sonX - x) + (sonY - y) * (sonY - y))
  const n = min(max(<i32>uzunluk, 2), EN_UZUN_YOL)
  const dx = <f32>(sonX - x) / <f32>n
  const dy = <f32>(sonY - y) / <f32>n
  let onceki = isik(<f32>x, <f32>y)
  let sonraki = isik(<f32>x + dx, <f32>y + dy)
  for (let i = 1; i < n; i++) {
    const l = isik(<f32>x + dx * <f32>(i + 1), <f32>y + dy * <f32>(i + 1))
    enDik = max(enDik, abs(l - onceki))
    enAcik = max(enAcik, l)
    enKoyu = min(enKoyu, l)
    onceki = sonraki
    sonraki = l
  }
}
const EN_UZUN_YOL = 1000

/** How far these edges are blurred, in points. */
function kenarYayilimi(): f64 {
  // A blurred step is steepest in its middle, by 0.4 of its height over its spread.
  return (0.8 * max(enAcik - enKoyu, 1)) / max(enDik, 1)
}

/** The same on the scale of the focus check. */
function netlikVer(yayilim: f64): f64 {
  return max((OKUNUR * OKUNUR_YAYILIM * hucreBoyu) / yayilim, (NET * NET_YAYILIM) / yayilim)
}

/** How sharp the edges of the sheet's own squares are. */
export function netlikOlc(a: Ayarlar): f64 {
  seviyeKullan(0)
  const yol = a.sembolBoyu / 2 + 0.25
  let toplam: f64 = 0
  for (let i = 0; i < KARE; i++) {
    const u = kareninU(i, a)
    const v = kareninV(i, a)
    duzlem.nokta(u, v)
    const x = px
    const y = py
    kenaraBasla()
    for (let yon = 0; yon < 4; yon++) {
      const k = yon & 1 ? -yol : yol
      duzlem.nokta(yon < 2 ? u + k : u, yon < 2 ? v : v + k)
      kenardanGec(x, y, px, py)
    }
    toplam += netlikVer(kenarYayilimi())
  }
  const net = toplam / KARE
  return net + max(net - ORTA_NET, 0) * UST_PAYI
}
/** Small pictures are hardly sharper than 700 as it was measured: from the middle of the scale on each step is shorter. */
const ORTA_NET: f64 = 400
const UST_PAYI: f64 = 0.7

/** Places along each side at which the frame's edge is looked at. */
const CERCEVE_YERI = 12

/** How far the edge of the frame is blurred, in points. */
function cerceveYayilimi(): f64 {
  seviyeKullan(0)
  let toplam: f64 = 0
  for (let k = 0; k < 4; k++) {
    const p = cerceveKoseleri + k * 16
    const q = cerceveKoseleri + ((k + 1) & 3) * 16
    const dx = load<f64>(q) - load<f64>(p)
    const dy = load<f64>(q, 8) - load<f64>(p, 8)
    // Across the side, as far as it may be bent.
    const yol = (1.5 * hucreBoyu) / Math.sqrt(dx * dx + dy * dy)
    kenaraBasla()
    for (let i = 1; i < CERCEVE_YERI; i++) {
      const x = load<f64>(p) + (dx * i) / CERCEVE_YERI
      const y = load<f64>(p, 8) + (dy * i) / CERCEVE_YERI
      kenardanGec(x - dy * yol, y + dx * yol, x + dy * yol, y - dx * yol)
    }
    toplam += kenarYayilimi()
  }
  return toplam / 4
}

/** Below this a frame was photographed so poorly that squares and print may be missed. Sharp ones reach 500. */
const BULANIK_CERCEVE: f64 = 400

/** Whether the picture is out of focus, as far as that can be told without the squares. */
export function bulanikMi(): bool {
  return (cerceveVar && netlikVer(cerceveYayilimi()) < BULANIK_CERCEVE) || keskinligiYokMu()
}

/** In cells. Letters and marks that are blurred further run into each other, however large they are. */
const EN_COK_YAYILIM: f64 = 0.21

export function okunmazMi(): bool {
  return cerceveYayilimi() > hucreBoyu * EN_COK_YAYILIM
}

/** Side of the places of the small picture in which edges are looked for, and the contrast that one must have there. */
const KUTU: i32 = 16
const EN_AZ_KARSITLIK = 50
/** So many such places say something, and this share of them has the sharpest edges of the picture. */
const EN_AZ_KUTU = 5
const EN_KESKINLER = 10
/** A sharp edge takes nearly all of the contrast in two points, also of a poor picture this much. */
const EN_AZ_KESKIN: f32 = 0.78
const BASAMAK = 32
const keskinlikler = memory.data((BASAMAK + 1) * 4)

/** Whether there is light and dark in the picture, but no sharp edge. */
function keskinligiYokMu(): bool {
  for (let i = aramaSeviyesi; i < seviyeSayisi; i++) {
    const keskin = resmeBak(seviye(i))
    // Where edges are very soft, only a smaller picture has both sides of one in the same place.
    if (keskin >= 0) return keskin < EN_AZ_KESKIN
  }
  return false
}

/** How sharp a picture's sharpest edges are, 1 at most; below 0 where there is too little to see. */
function resmeBak(resim: Resim): f32 {
  memory.fill(keskinlikler, 0, (BASAMAK + 1) * 4)
  let sayi = 0
  for (let y = 1; y + KUTU < resim.yukseklik; y += KUTU) {
    for (let x = 1; x + KUTU < resim.genislik; x += KUTU) {
      const k = kutuKeskinligi(resim.noktalar + y * resim.adim + x, resim.adim)
      if (k < 0) continue
      const p = keskinlikler + min(<i32>(k * <f32>BASAMAK), BASAMAK) * 4
      store<i32>(p, load<i32>(p) + 1)
      sayi++
    }
  }
  if (sayi < EN_AZ_KUTU) return -1
  let k = BASAMAK
  for (
    let t = load<i32>(keskinlikler + k * 4);
    t * EN_KESKINLER < sayi;
    t += load<i32>(keskinlikler + k * 4)
  )
    k--
  return <f32>k / <f32>BASAMAK
}

/** The share of a place's contrast that its steepest step has; below 0 where there is too little contrast. */
function kutuKeskinligi(ilk: usize, adim: usize): f32 {
  let enAcik = 0
  let enKoyu = 255
  for (let p = ilk; p < ilk + <usize>KUTU * adim; p += adim) {
    for (let i = 0; i < KUTU; i++) {
      const l = <i32>load<u8>(p + i)
      enAcik = max(enAcik, l)
      enKoyu = min(enKoyu, l)
    }
  }
  if (enAcik - enKoyu < EN_AZ_KARSITLIK) return -1
  let enDik = 0
  for (let p = ilk; p < ilk + <usize>KUTU * adim; p += adim) {
    for (let i: usize = 0; i < <usize>KUTU; i++) {
      // Three points side by side: a single one may be noise.
      const q = p + i
      const yana = uclu(q + 1, adim) - uclu(q - 1, adim)
      const asagi = uclu(q + adim, 1) - uclu(q - adim, 1)
      enDik = max(enDik, max(abs(yana), abs(asagi)))
    }
  }
  return <f32>enDik / <f32>((enAcik - enKoyu) * 3)
}

function uclu(p: usize, adim: usize): i32 {
  return <i32>load<u8>(p - adim) + load<u8>(p) + load<u8>(p + adim)
}

/**
 * An empty bubble that shows less than this share of the usual contrast was wiped out. Paper that is white all over
 * loses its tint and thins the print, but not so much.
 */
const SILINMIS: f32 = 0.25
/** Wiped out bubbles that are a reflection. Single ones are poorly printed. */
const EN_AZ_SILINEN = 3

function silindiMi(b: Baloncuk): bool {
  return b.parlaklik > YANIK && isaretsizMi(b) && b.karsitlik < olaganKarsitlik * SILINMIS
}

/** How many bubbles of a value can't be seen. */
export function silinenSay(i: i32): i32 {
  const d = deger(i)
  let silinen = 0
  for (let s = 0; s < d.sayi; s++) if (silindiMi(baloncuk(d.ilk + s))) silinen++
  return silinen
}

/** A reflection wipes out neighbours: this share has two. Pale print goes here and there, and marks stay plain. */
const EN_AZ_KOMSULU: f32 = 0.45
/** It leaves no print where it is white. Paper that is white all over loses less than this share, but in patches too. */
const EN_AZ_PAY: f32 = 0.1
const BEYAZ_KOMSULU: f32 = 0.8
/** White paper may swallow a single bubble printed with at least this contrast, but not two. */
const GUCLU_BASKI: f32 = 0.05
/** Whether print is missing on bright paper, also where no reflection lies. */
export let silinenVar = false
/** Whether paper is so white that some print is missing, but most isn't. */
export let beyazVar = false

/** Whether a reflection hides printed bubbles. */
export function baskiSilindiMi(): bool {
  let silinen = 0
  let komsulu = 0
  let beyaz = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      if (b.parlaklik > YANIK && isaretsizMi(b)) beyaz++
      if (!silindiMi(b)) continue
      silinen++
      const yanda = silikMi(i, s - 1) + silikMi(i, s + 1)
      if (yanda + silikMi(i - 1, s) + silikMi(i + 1, s) >= 2) komsulu++
    }
  }
  const duruyor = silinen > 0 && isaretlerDuruyorMu(silinen)
  silinenVar = silinen >= EN_AZ_SILINEN
  if (siyahBeyazMi()) {
    beyazVar = true
    return yamaVar(<f32>silinen / <f32>max(beyaz, 1))
  }
  beyazVar = silinen > 0 && (duruyor || <f32>silinen < <f32>beyaz * EN_AZ_PAY)
  if (silinen > 1 && olaganKarsitlik > GUCLU_BASKI) return true
  const enAz = beyazVar ? BEYAZ_KOMSULU : EN_AZ_KOMSULU
  return silinenVar && !duruyor && <f32>komsulu > <f32>silinen * enAz
}

/** Only where each point was made black or white are marks as dark as this: a lens strays light into all others. */
const SIYAH_KALEM: f32 = 0.92

/** Whether a scanner or an app has left nothing but black and white. */
export function siyahBeyazMi(): bool {
  return kalemKoyulugu > SIYAH_KALEM
}

/** Where more of the print is missing, nobody can tell whether marks are too. */
const EN_COK_YITEN: f32 = 0.4
/** How many such patches chance may leave on a sheet. */
const RASTLANTI: f32 = 0.3

/**
 * Whether print is wiped out in a patch. Thin print is lost here and there when a picture is made black and white, in this
 * share `yiten` of the bubbles; a reflection leaves hardly anything around its middle.
 */
function yamaVar(yiten: f32): bool {
  if (yiten > EN_COK_YITEN) return true
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (silindiMi(b) && Mathf.pow(yiten, cevredeSilinen(b)) * <f32>baloncukSayisi < RASTLANTI)
      return true
  }
  return false
}

/** How many more bubbles up to two cells away have lost their print than have kept it. */
function cevredeSilinen(b: Baloncuk): f32 {
  let fazla: f32 = 0
  for (let i = 0; i < baloncukSayisi; i++) {
    const c = baloncuk(i)
    if (max(abs(c.u - b.u), abs(c.v - b.v)) < 2.5 && isaretsizMi(c)) fazla += silindiMi(c) ? 1 : -1
  }
  return fazla
}

/** A pencil this pale fades in every reflection that wipes out print. A darker one may outlast it. */
const SOLUK_KALEM: f32 = 0.5
/** So far around it a mark shows how strong the light is, as a share of the picture's shorter side. */
const ISARET_CEVRESI: f32 = 0.055
/** The share of what is wiped out that has a mark so near. */
const EN_AZ_ISARETLI: f32 = 0.85

/** Whether marks that a reflection would hide are plain wherever print is wiped out: then the paper is white. */
function isaretlerDuruyorMu(silinen: i32): bool {
  if (kalemKoyulugu > SOLUK_KALEM) return false
  let isaretli = 0
  for (let i = 0; i < degerSayisi; i++) {
    const d = deger(i)
    for (let s = 0; s < d.sayi; s++) {
      const b = baloncuk(d.ilk + s)
      if (silindiMi(b) && isaretYakinMi(b)) isaretli++
    }
  }
  return <f32>isaretli > <f32>silinen * EN_AZ_ISARETLI
}

function isaretYakinMi(b: Baloncuk): bool {
  const resim = seviye(0)
  const uzak = <f32>min(resim.genislik, resim.yukseklik) * ISARET_CEVRESI
  for (let i = 0; i < baloncukSayisi; i++) {
    const c = baloncuk(i)
    const x = b.x - c.x
    const y = b.y - c.y
    if (x * x + y * y < uzak * uzak && isaretBelliMi(c)) return true
  }
  return false
}

function silikMi(i: i32, s: i32): i32 {
  if (i < 0 || i >= degerSayisi || s < 0 || s >= deger(i).sayi) return 0
  return silindiMi(baloncuk(deger(i).ilk + s)) ? 1 : 0
}
