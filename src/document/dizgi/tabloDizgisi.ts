/*
 * Turns a table into blocks that can be drawn later. Columns are first measured in points at full
 * size; from their least widths follows one scale for the whole table. Where that would make the
 * letters too small, the columns are split into parts, and each part is laid out at the smallest
 * scale allowed. Line breaks, heights and places are settled during layout, and the `ciz` of a row
 * only adds its offset and fills the layers. Fonts have to be loaded before, as measuring needs
 * them.
 */
import { type Adim, yaz } from '../adimlar'
import { renkMetni, SIYAH } from '../renkler'
import { yaziOlc } from '../yaziTipleri'
import { type Blok, yigin } from './blok'
import type { Hiza, Ok, TabloDugumu, TabloSutunu } from './dugumler'
import { type Genislik, genislikleriBol } from './genislikler'
import { enUzunKelime, satirlaraBol, satirYuksekligi } from './satirlar'

/** Points. Smaller letters can't be read on paper. */
const EN_KUCUK_YAZI = 6
/** The share of the width above which a single word is broken before it makes the whole table small. */
const EN_GENIS_KELIME = 0.3

/** They differ in shape, so they can be told apart on a copy too. */
const OKLAR: Readonly<Record<Ok, { readonly yol: string; readonly dolgu: string }>> = {
  yukari: { yol: 'M.5 .1L.9 .5H.64V.9H.36V.5H.1Z', dolgu: '#2e7d32' },
  asagi: { yol: 'M.5 .9L.1 .5H.36V.1H.64V.5H.9Z', dolgu: '#c62828' },
}

/**
 * Widths are in points at full size, padding included. `sira` is the index in the whole table, by
 * which texts, marks and arrows are still found after a split.
 */
interface Sutun extends Genislik, TabloSutunu {
  readonly sira: number
}
/**
 * `olcek` is a further scale that isn't applied here; it only raises the smallest scale that
 * `tabloyuDiz` allows.
 */
interface Ortam {
  readonly genislik: number
  readonly sagdanSola: boolean
  readonly olcek?: number
}

const enAzToplam = (sutunlar: readonly Sutun[]) =>
  sutunlar.reduce((toplam, { enAz }) => toplam + enAz, 0)

function sutunlariOlc(tablo: TabloDugumu, genislik: number): Sutun[] {
  const { baslik, boyut, bosluk } = tablo.bicim
  const sutunlar = tablo.sutunlar.map((sutun, sira) => {
    const basligi = tablo.baslik[sira]!
    let kelime = enUzunKelime(basligi, true) * baslik.boyut
    let metin = yaziOlc(basligi, true).genislik * baslik.boyut
    for (const satir of tablo.satirlar) {
      const uzunluk = yaziOlc(satir[sira]!).genislik * boyut
      if (uzunluk > metin) metin = uzunluk
      // Most texts are shorter than the longest word so far.
      if (uzunluk > kelime) kelime = Math.max(kelime, enUzunKelime(satir[sira]!, false) * boyut)
    }
    // With letters of 10 and a padding of 3 this adds 6, or 16 with an arrow, which is as wide as
    // the letters are high.
    const pay = 2 * bosluk[0] + (sutun.oklu ? boyut : 0)
    return { ...sutun, sira, enAz: kelime + pay, dogal: metin + pay }
  })
  // Long words are capped only when the table doesn't fit: at a width of 480 no column then asks
  // for more than 144, and `satirlaraBol` breaks what is longer. The sum may still be too wide.
  if (enAzToplam(sutunlar) <= genislik) return sutunlar
  const sinir = genislik * EN_GENIS_KELIME
  return sutunlar.map(sutun => ({ ...sutun, enAz: Math.min(sutun.enAz, sinir) }))
}

/** The columns of each part of a table that is too wide, about as many in each. */
function sutunlariBol(sutunlar: readonly Sutun[], genislik: number): Sutun[][] {
  const tekrarlananlar = sutunlar.filter(sutun => sutun.tekrarlanir)
  const kumeler: Sutun[][] = []
  for (const sutun of sutunlar)
    if (!sutun.tekrarlanir) {
      // Bound columns share a group, which is never split. The first one starts a group even if it
      // is marked as bound, as there is none before it.
      if (sutun.oncekiyle && kumeler.length > 0) kumeler.at(-1)!.push(sutun)
      else kumeler.push([sutun])
    }
  const yer = genislik - enAzToplam(tekrarlananlar)
  const doldur = (sinir: number) => {
    const bolumler: Sutun[][] = []
    let dolu = Infinity
    for (const kume of kumeler) {
      const eklenen = enAzToplam(kume)
      // The infinite start opens the first part. A group wider than the limit still gets a part,
      // so this always comes to an end.
      if (dolu + eklenen > sinir) {
        bolumler.push([])
        dolu = 0
      }
      bolumler.at(-1)!.push(...kume)
      dolu += eklenen
    }
    return bolumler
  }
  const adet = doldur(yer).length
  // The narrowest limit that takes no more parts: else a single column may be left for the last one.
  let [dar, genis] = [0, yer]
  // `genis` always keeps to `adet` parts, while `dar` is too narrow or untried. Four groups of 100
  // in a room of 350 would stand as 3 and 1; the search ends just above 200, which gives 2 and 2.
  for (let deneme = 0; deneme < 12; deneme++) {
    const orta = (dar + genis) / 2
    if (doldur(orta).length > adet) dar = orta
    else genis = orta
  }
  // Repeated columns join each part and go back to their place by `sira`.
  return doldur(genis).map(bolum =>
    [...tekrarlananlar, ...bolum].toSorted((a, b) => a.sira - b.sira),
  )
}

const YONSUZ = { sol: 'sag', orta: 'orta', sag: 'sol' } as const
/** Where it is on paper. */
export const kagittakiHiza = (hiza: Hiza, sagdanSola: boolean): Hiza =>
  sagdanSola ? YONSUZ[hiza] : hiza

/** One part of the table, with letters `olcek` times as large as asked for. */
function bolumuDiz(
  tablo: TabloDugumu,
  sutunlar: readonly Sutun[],
  olcek: number,
  { genislik, sagdanSola }: Ortam,
): Blok {
  const { bicim, satirlar, isaretliler, oklar } = tablo
  // Decides the order of the columns and the side of the arrows; the alignment of texts follows
  // the document alone.
  const sagdan = sagdanSola && !tablo.soldanSaga
  const [yatay, dikey] = bicim.bosluk.map(bosluk => bosluk * olcek) as [number, number]
  const dogal = sutunlar.reduce((toplam, sutun) => toplam + sutun.dogal, 0) * olcek
  const tabloGenisligi = tablo.yer ? Math.min(genislik, dogal) : genislik
  // Columns are measured at full size, so the room is enlarged instead: 480 points at a scale of
  // 0.6 are shared out as 800, then scaled back.
  const genislikler = genislikleriBol(sutunlar, tabloGenisligi / olcek).map(en => en * olcek)
  const pay = { sol: 0, orta: 0.5, sag: 1 }[kagittakiHiza(tablo.yer ?? 'sol', sagdanSola)]
  const bas = (genislik - tabloGenisligi) * pay
  // Moves on from column to column. From right to left it starts at the right edge, so columns of
  // 100 and 200 in a table of 300 begin at 200 and 0.
  let kenar = bas + (sagdan ? tabloGenisligi : 0)
  const okBoyu = bicim.boyut * olcek
  const hucreler = sutunlar.map(({ sira, hiza, oklu }, i) => {
    const en = genislikler[i]!
    const x = sagdan ? kenar - en : kenar
    kenar += sagdan ? -en : en
    return { sira, x, en, okEni: oklu ? okBoyu : 0, hiza: kagittakiHiza(hiza, sagdanSola) }
  })
  const kalem = {
    renk: renkMetni(bicim.cizgi.renk),
    kalinlik: bicim.cizgi.kalinlik * olcek,
  }
  const isaretDolgusu = bicim.isaret && renkMetni(bicim.isaret)

  const satirDiz = (
    metinler: readonly string[],
    { boyut, renk = SIYAH, kalin }: { boyut: number; renk?: typeof SIYAH; kalin: boolean },
    dolgu?: string,
    isaretli?: readonly number[],
    okSatiri?: readonly (Ok | undefined)[],
  ): Blok => {
    const punto = boyut * olcek
    // Points become font sizes here: a cell of 66 with a padding of 3 and letters of 10 holds
    // lines of 6.
    const yazilar = hucreler.map(({ sira, en, okEni }) =>
      satirlaraBol(metinler[sira]!, (en - okEni - 2 * yatay) / punto, kalin),
    )
    // The highest script in the row sets the line height for all its cells, so that their lines
    // stand level.
    const satirBoyu =
      punto * Math.max(...hucreler.map(({ sira }) => satirYuksekligi(metinler[sira]!, kalin)))
    const yukseklik = satirBoyu * Math.max(...yazilar.map(hucre => hucre.length)) + 2 * dikey
    return {
      yukseklik,
      ciz({ x, y }, { zeminler, cizgiler, ustler }) {
        const kutu = { x: x + bas, y, genislik: tabloGenisligi, yukseklik }
        if (dolgu) zeminler.push({ tur: 'kutu', kutu, dolgu })
        const cizgi = (x1: number, y1: number, x2: number, y2: number): Adim => ({
          tur: 'cizgi',
          yer: { bas: { x: x1, y: y1 }, son: { x: x2, y: y2 } },
          kalem,
        })
        const sag = kutu.x + tabloGenisligi
        cizgiler.push(cizgi(kutu.x, y + yukseklik, sag, y + yukseklik))
        // Cells bring only their left edge, whichever way the columns run, so the right edge of
        // the table is drawn apart.
        if (bicim.kafes)
          cizgiler.push(
            cizgi(kutu.x, y, sag, y),
            cizgi(sag, y, sag, y + yukseklik),
            ...hucreler.map(hucre => cizgi(x + hucre.x, y, x + hucre.x, y + yukseklik)),
          )
        for (const [i, hucre] of hucreler.entries()) {
          const hucreKutusu = { x: x + hucre.x, y, genislik: hucre.en, yukseklik }
          if (isaretDolgusu && isaretli?.includes(hucre.sira))
            zeminler.push({ tur: 'kutu', kutu: hucreKutusu, dolgu: isaretDolgusu })
          // The path lies in a square of side 1 and is scaled to `okBoyu`. It stands at the end of
          // the cell, in the room that `okEni` keeps free of text.
          const ok = okSatiri?.[hucre.sira]
          if (ok)
            ustler.push({
              tur: 'yol',
              ...OKLAR[ok],
              donusum: [
                okBoyu,
                0,
                0,
                okBoyu,
                hucreKutusu.x + (sagdan ? yatay : hucre.en - yatay - okBoyu),
                // Beside the last line.
                y + yukseklik - dikey - (satirBoyu + okBoyu) / 2,
              ],
            })
          // Lines are counted from the bottom, so shorter cells stand at the foot of the row. In a
          // row 30 high, with lines of 12 and a padding of 3, a single line begins at 15 and the
          // first of two at 3.
          const yazi = yazilar[i]!
          for (const [no, metin] of yazi.entries())
            if (metin)
              ustler.push(
                yaz(
                  metin,
                  {
                    x: hucreKutusu.x + yatay + (sagdan ? hucre.okEni : 0),
                    y: y + yukseklik - dikey - satirBoyu * (yazi.length - no),
                    genislik: hucre.en - hucre.okEni - 2 * yatay,
                    yukseklik: satirBoyu,
                  },
                  {
                    boyut: punto,
                    renk,
                    // A copy in black and white shows no ground.
                    kalin: kalin || isaretli?.includes(hucre.sira),
                    hiza: hucre.hiza,
                  },
                ),
              )
        }
      },
    }
  }

  const { zemin, ...baslikYazisi } = bicim.baslik
  const baslik = satirDiz(tablo.baslik, { ...baslikYazisi, kalin: true }, zemin && renkMetni(zemin))
  // Counted from the first row of the table, so the colours alternate on across a page break.
  const dolgular = bicim.zeminler?.map(renkMetni)
  const govde = satirlar.map((satir, i) =>
    satirDiz(
      satir,
      { boyut: bicim.boyut, renk: bicim.renk, kalin: false },
      dolgular?.[i % 2],
      isaretliler?.get(i),
      oklar?.[i],
    ),
  )
  // The stack is drawn where all of it fits; otherwise `sayfalaraDiz` places the rows one by one
  // and draws `ust` on each page. The heading therefore isn't among `parcalar`, or it would stand
  // twice.
  return { ...yigin([baslik, ...govde]), parcalar: govde, ust: baslik }
}

/** The parts in which a table stands on paper, one below the other. */
export function tabloyuDiz(tablo: TabloDugumu, ortam: Ortam): Blok[] {
  const sutunlar = sutunlariOlc(tablo, ortam.genislik)
  const olcek = Math.min(1, ortam.genislik / enAzToplam(sutunlar))
  // Goes by the letters of the body: 10 points may shrink to 0.6, or only to 0.75 if the result is
  // itself shown at 0.8. Letters asked for below 6 points aren't enlarged, as the limit stops at
  // 1.
  const enKucuk = Math.min(1, EN_KUCUK_YAZI / (tablo.bicim.boyut * (ortam.olcek ?? 1)))
  if (olcek >= enKucuk) return [bolumuDiz(tablo, sutunlar, olcek, ortam)]
  return sutunlariBol(sutunlar, ortam.genislik / enKucuk).map(bolum =>
    bolumuDiz(tablo, bolum, enKucuk, ortam),
  )
}

/** How wide it is at least, and with every text on one line. */
export function tabloGenisligi(tablo: TabloDugumu, genislik: number): Genislik {
  // `genislik` matters only for the cap on long words; nothing is scaled or split here.
  const sutunlar = sutunlariOlc(tablo, genislik)
  return {
    enAz: enAzToplam(sutunlar),
    dogal: sutunlar.reduce((toplam, { dogal }) => toplam + dogal, 0),
  }
}
