// How sharp and how bright the picture is, to tell the teacher what would help.
import { isaretsizMi } from './baski'
import { acikKoyuFarki } from './bolgeler'
import { Baloncuk, baloncuk, baloncukSayisi, deger, degerSayisi } from './form'
import { px, py } from './izdusum'
import { BOS, degerAl } from './karar'
import { olaganGuc } from './kimlik'
import { isik, seviyeKullan } from './ornek'
import { aramaSeviyesi, seviye } from './piramit'
import { cerceveKoseleri, cerceveVar, duzlem, hucreBoyu, KARE, kareninU, kareninV } from './sayfa'
import { Ayarlar } from './yapilar'

/** The focus check's scale: at 200 a sheet can just be read safely, 1000 is as crisp as cameras get. */
const OKUNUR: f64 = 200
const NET: f64 = 1000
/** How far an edge is blurred there: in cells for the one, in points for the other. */
const OKUNUR_YAYILIM: f64 = 0.18
const NET_YAYILIM: f64 = 0.75

/** Paper this bright has lost what was printed on it. */
const YANIK: f32 = 236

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
  return toplam / KARE
}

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
  return cerceveVar ? netlikVer(cerceveYayilimi()) < BULANIK_CERCEVE : keskinligiYokMu()
}

/** In cells. Letters and marks that are blurred further run into each other, however large they are. */
const EN_COK_YAYILIM: f64 = 0.21

export function okunmazMi(): bool {
  return cerceveYayilimi() > hucreBoyu * EN_COK_YAYILIM
}

/** Lighter and darker places, whatever they are: noise and soft shadows have less contrast. */
const EN_AZ_KARSITLIK = 25
/** Their share of the picture. An empty desk has few, a patterned cloth has them everywhere. */
const EN_AZ_ZENGIN: f32 = 0.12
const EN_COK_ZENGIN: f32 = 0.75
/** Sharp edges take most of the local contrast in one step. Of the steps that noise makes, few are so high. */
const YARIM_KENAR: f32 = 0.5
const TAM_KENAR: f32 = 0.75
const EN_AZ_TAM: f32 = 0.4

/** Whether a picture in which no frame was found has light and dark, but no sharp edge. */
function keskinligiYokMu(): bool {
  const resim = seviye(aramaSeviyesi)
  let sayi = 0
  let zengin = 0
  let yarim = 0
  let tam = 0
  for (let y = 4; y < resim.yukseklik - 4; y += 2) {
    let p = resim.noktalar + y * resim.adim + 4
    for (let x = 4; x < resim.genislik - 4; x += 2, p += 2) {
      sayi++
      const fark = acikKoyuFarki(x, y)
      if (fark < EN_AZ_KARSITLIK) continue
      zengin++
      const yana = abs(<i32>load<u8>(p + 1) - <i32>load<u8>(p - 1))
      const asagi = abs(<i32>load<u8>(p + resim.adim) - <i32>load<u8>(p - resim.adim))
      const adim = <f32>max(yana, asagi) / <f32>fark
      if (adim > YARIM_KENAR) yarim++
      if (adim > TAM_KENAR) tam++
    }
  }
  const pay = <f32>zengin / <f32>max(sayi, 1)
  return pay > EN_AZ_ZENGIN && pay < EN_COK_ZENGIN && <f32>tam <= <f32>yarim * EN_AZ_TAM
}

/** An empty bubble whose print is weaker than this share of the usual one was wiped out. */
const SILINMIS: f32 = 0.5
/** Wiped out bubbles that are a reflection. Single ones are poorly printed. */
const EN_AZ_SILINEN = 3

function silindiMi(b: Baloncuk): bool {
  return b.parlaklik > YANIK && isaretsizMi(b) && b.baski < olaganGuc * SILINMIS
}

/** How many bubbles of a value can't be seen. */
export function silinenSay(i: i32): i32 {
  const d = deger(i)
  let silinen = 0
  for (let s = 0; s < d.sayi; s++) if (silindiMi(baloncuk(d.ilk + s))) silinen++
  return silinen
}

/** The share of a bubble from which on a light pencil would be lost in the glare. */
const EN_COK_YANIK: f32 = 0.08

/** Whether a reflection lies on some of the bubbles. */
export function parlamaVar(): bool {
  let yanik = 0
  for (let i = 0; i < baloncukSayisi; i++) if (baloncuk(i).yanik > EN_COK_YANIK) yanik++
  // A sheet that is too bright as a whole may still be read.
  return (yanik > 0 && yanik * 5 < baloncukSayisi * 4) || baskiSilindiMi()
}

/** Whether a reflection has wiped out printed bubbles. */
export function baskiSilindiMi(): bool {
  let parlak = 0
  let silinen = 0
  for (let i = 0; i < baloncukSayisi; i++) {
    const b = baloncuk(i)
    if (b.parlaklik > YANIK) parlak++
    if (silindiMi(b)) silinen++
  }
  // On a sheet that is too bright as a whole thin print fades. Then only where no mark is seen one may be lost.
  if (silinen >= EN_AZ_SILINEN && parlak * 2 < baloncukSayisi) return true
  for (let i = 0; i < degerSayisi; i++) if (degerAl(i) === BOS && silinenSay(i) > 1) return true
  return false
}
