import { type Kutu, kutuMerkezi, type Nokta } from '../../src/document/kutu'
import { alanTurleri, DIKEY } from '../../src/form/alanOlculeri'
import type { FormOgrencisi } from '../../src/form/drawing/ogrenciCizimi'
import type { FormYerlesimi } from '../../src/form/formYerlesimi'
import { boya, harfYaz, type Sayfa } from './boya'
import type { Rastgele } from './rastgele'

/** How a student fills bubbles. */
export interface Kalem {
  /** 0 to 1: a pen has 0.9, a hard pencil 0.25. */
  readonly koyuluk: number
  readonly ozen: 'dolu' | 'karalama' | 'yarim' | 'nokta' | 'carpi' | 'tik'
  /** How far a mark lies beside its bubble at most, in cells. */
  readonly kayma: number
  /** The share of questions that are marked with a lighter hand. */
  readonly hafif?: number
}

/** What stands on the sheet, in the engine's order. */
export interface DogruAlan {
  readonly formAlanType: number
  readonly dersId: number
  /** For each value what the reader may say; the first is what the student means. -2: it can't be told. */
  readonly degerler: readonly (readonly number[])[]
}

/** Areas above whose bubbles the student writes what they are to say. */
const YAZILANLAR: number[] = [alanTurleri.adSoyad, alanTurleri.numara, alanTurleri.sinif]

/** Whether a place is within a mark: below 0, and how far from its edge. */
type Isaret = (x: number, y: number) => number

/** How far a place lies from a line between two others. */
function cizgiUzakligi(x: number, y: number, a: Nokta, b: Nokta): number {
  const [u, v] = [b.x - a.x, b.y - a.y]
  const t = ((x - a.x) * u + (y - a.y) * v) / (u * u + v * v)
  const k = Math.min(1, Math.max(0, t))
  return Math.hypot(x - a.x - k * u, y - a.y - k * v)
}

function isaretSec(m: Nokta, yaricap: number, { ozen, kayma }: Kalem, r: Rastgele): Isaret {
  const x0 = m.x + kayma * r.cevresinde() * 0.6
  const y0 = m.y + kayma * r.cevresinde() * 0.6
  if (ozen === 'carpi')
    return (x, y) => {
      const [u, v] = [Math.abs(x - x0), Math.abs(y - y0)]
      return Math.max(Math.abs(u - v) * Math.SQRT1_2 - 0.12, Math.max(u, v) - 0.5)
    }
  if (ozen === 'tik') {
    const [bas, alt] = [
      { x: x0 - 0.35, y: y0 - 0.05 },
      { x: x0 - 0.1, y: y0 + 0.3 },
    ]
    const son = { x: x0 + r.aralik(0.4, 0.55), y: y0 - r.aralik(0.4, 0.6) }
    return (x, y) => Math.min(cizgiUzakligi(x, y, bas, alt), cizgiUzakligi(x, y, alt, son)) - 0.05
  }
  const yon = r.aralik(0, Math.PI * 2)
  const [cos, sin] = [Math.cos(yon), Math.sin(yon)]
  const buyukluk = {
    dolu: [0.95, 1.15],
    karalama: [1.1, 1.1],
    yarim: [1.05, 1.05],
    nokta: [0.78, 0.85],
  }
  const boy = yaricap * r.aralik(...(buyukluk[ozen] as [number, number]))
  const kesim = ozen === 'yarim' ? boy * r.aralik(0.15, 0.5) : boy
  const [adim, en] = [r.aralik(0.13, 0.17), 0.11]
  const titreme = r.aralik(0, 6)
  return (x, y) => {
    const dx = x - x0
    const dy = y - y0
    const u = dx * cos + dy * sin
    const v = dy * cos - dx * sin
    const disk = Math.hypot(dx, dy) - boy * (1 + 0.06 * Math.sin(3 * Math.atan2(dy, dx) + titreme))
    if (ozen !== 'karalama') return Math.max(disk, u - kesim)
    // Strokes to and fro, with paper between them.
    const cizgi = Math.abs(((((v + u * 0.15) % adim) + adim) % adim) - adim / 2) - en / 2
    return Math.max(disk, cizgi)
  }
}

/** The share of a bubble that a mark covers. */
function dolulukOlc(m: Nokta, yaricap: number, isaret: Isaret): number {
  let icinde = 0
  let dolu = 0
  for (let y = -yaricap; y <= yaricap; y += yaricap / 8)
    for (let x = -yaricap; x <= yaricap; x += yaricap / 8)
      if (x * x + y * y <= yaricap * yaricap) {
        icinde++
        if (isaret(m.x + x, m.y + y) < 0) dolu++
      }
  return dolu / icinde
}

/** Marks a bubble, half of it at least unless with a tick, and tells how much. */
function isaretle(sayfa: Sayfa, baloncuk: Kutu, kalem: Kalem, r: Rastgele): number {
  const m = kutuMerkezi(baloncuk)
  const yaricap = baloncuk.genislik / 2
  let isaret: Isaret
  let doluluk: number
  do {
    isaret = isaretSec(m, yaricap, kalem, r)
    doluluk = dolulukOlc(m, yaricap, isaret)
  } while (doluluk < 0.5 && kalem.ozen !== 'tik')
  const alan = { x: m.x - 0.8, y: m.y - 0.8, genislik: 1.6, yukseklik: 1.6 }
  boya(sayfa, alan, isaret, Math.min(0.95, kalem.koyuluk * r.aralik(0.85, 1.1)))
  return doluluk
}

/** What a rubber leaves: a grey smear over the whole bubble. */
function sil(sayfa: Sayfa, baloncuk: Kutu, koyuluk: number) {
  const m = kutuMerkezi(baloncuk)
  const genis = { x: m.x - 0.7, y: m.y - 0.7, genislik: 1.4, yukseklik: 1.4 }
  const leke = (x: number, y: number) => (Math.hypot(x - m.x, y - m.y) - 0.45) * 0.3
  boya(sayfa, genis, leke, koyuluk)
}

const SINIRLAR = [80, 70, 60, 50, 40]

/** What students write besides: into the boxes, and sometimes where nothing should stand. */
function yaz(sayfa: Sayfa, { alanlar, baslik, isaretBolgesi }: FormYerlesimi, r: Rastgele) {
  const koyuluk = r.aralik(0.4, 0.9)
  const harf = (merkez: Nokta, boy: number) => harfYaz(sayfa, merkez, boy, koyuluk, r)
  for (const { alan, baloncuklar } of alanlar)
    if (YAZILANLAR.includes(alan.formAlanType))
      for (const [ilk] of baloncuklar) {
        const m = kutuMerkezi(ilk!)
        harf(alan.yonType === DIKEY ? { x: m.x - 1, y: m.y } : { x: m.x, y: m.y - 1 }, 0.7)
      }
  const adUzunlugu = r.tam(baslik.genislik - 2)
  for (let x = 1; x < adUzunlugu; x += 0.8) harf({ x: baslik.x + x, y: baslik.y + 1 }, 0.8)
  if (!r.sans(0.3)) return
  const doluMu = ({ x, y }: Nokta) =>
    alanlar.some(
      ({ kutu: k }) =>
        x > k.x - 2 && x < k.x + k.genislik + 2 && y > k.y - 2 && y < k.y + k.yukseklik + 2,
    )
  const yer = {
    x: isaretBolgesi.x + r.aralik(2, isaretBolgesi.genislik - 2),
    y: isaretBolgesi.y + r.aralik(2, isaretBolgesi.yukseklik - 2),
  }
  if (!doluMu(yer)) harf(yer, r.aralik(1, 2))
}

/** Ticks and circles some numbers of questions, as students do who come back to them, and teachers who count. */
export function numaralariCiz(sayfa: Sayfa, { alanlar }: FormYerlesimi, r: Rastgele) {
  const koyuluk = r.aralik(0.4, 0.9)
  const pay = r.aralik(0.05, 0.3)
  for (const { alan, baloncuklar } of alanlar)
    for (const [ilk] of baloncuklar) {
      if (alan.formAlanType !== alanTurleri.cevaplar || !r.sans(pay)) continue
      const { x, y } = kutuMerkezi(ilk!)
      const merkez = alan.yonType === DIKEY ? { x: x - 1, y } : { x, y: y - 1 }
      harfYaz(sayfa, merkez, r.aralik(0.7, 1), koyuluk, r)
    }
}

/** Fills in a printed form. The limit is set as a teacher would: below the weakest mark. */
export function doldur(
  sayfa: Sayfa,
  yerlesim: FormYerlesimi,
  kalem: Kalem,
  r: Rastgele,
  /** For whom the app has filled in name, number and class. */
  ogrenci?: FormOgrencisi,
): { dogru: DogruAlan[]; doluKabulSiniri: number } {
  if (!ogrenci) yaz(sayfa, yerlesim, r)
  let enAz = 1
  const dogru = yerlesim.alanlar.map(({ alan, baloncuklar }) => {
    const { formAlanType, dersId } = alan
    const cevapMi = formAlanType === alanTurleri.cevaplar
    if (ogrenci && YAZILANLAR.includes(formAlanType)) {
      const { adSoyad, numara, sinif } = ogrenci
      const harfler = [...{ 1: adSoyad, 2: `${numara}`, 3: sinif }[formAlanType]!]
      const degerler = baloncuklar.map((sira, i) => [
        sira.findIndex(({ metin }) => metin === harfler[i]),
      ])
      return { formAlanType, dersId, degerler }
    }
    // Names leave columns free.
    const uzunluk =
      formAlanType === alanTurleri.adSoyad
        ? Math.ceil(baloncuklar.length * r.aralik(0.4, 1))
        : baloncuklar.length
    const degerler = baloncuklar.map((sira, i) => {
      const basinc = kalem.hafif && r.sans(kalem.hafif) ? r.aralik(0.55, 0.7) : 1
      const basilan = { ...kalem, koyuluk: kalem.koyuluk * basinc }
      const koy = (secenek: number) => {
        enAz = Math.min(enAz, isaretle(sayfa, sira[secenek]!, basilan, r))
      }
      const secenek = r.tam(sira.length)
      const baska = (secenek + 1 + r.tam(sira.length - 1)) % sira.length
      const zar = cevapMi ? r.sayi() : 0.5
      if (i >= uzunluk || zar < 0.06) return [-1]
      if (zar < 0.075 && sira.length > 1) {
        koy(secenek)
        koy(baska)
        return [-2]
      }
      if (zar < 0.1 && sira.length > 1) {
        const kalan = r.aralik(0.05, 0.3)
        sil(sayfa, sira[baska]!, kalem.koyuluk * kalan)
        koy(secenek)
        return kalan < 0.15 ? [secenek] : [secenek, -2]
      }
      koy(secenek)
      return [secenek]
    })
    return { formAlanType, dersId, degerler }
  })
  // For a few who tick nobody changes it.
  const sinir = kalem.ozen === 'tik' ? 70 : (SINIRLAR.find(s => s / 100 <= enAz - 0.1) ?? 40)
  return { dogru, doluKabulSiniri: sinir }
}
