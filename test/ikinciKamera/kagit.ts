/*
 * Builds sheets of paper as textures, together with a record of what was marked on them. The
 * form's layout is drawn as print, blurred and thresholded like toner, copied as often as asked,
 * then mixed point by point with handwriting from a second canvas. The matrix that the copying
 * returns is set on the writing canvas, so pen marks land on the bubbles where the print has moved
 * them. One random source passes through these steps, so adding or reordering a draw changes what
 * comes after it. Sheet sizes are in millimetres, form layouts in cells, textures in points.
 */
import { createCanvas, DOMMatrix, type SKRSContext2D } from '@napi-rs/canvas'
import { kutuMerkezi } from '../../src/document/kutu'
import { renkOku } from '../../src/document/renkler'
import { tuvaleCiz } from '../../src/document/tuval'
import { fontEkle, tipSec, yaziTipleriniYukle } from '../../src/document/yaziTipleri'
import { yerlestir } from '../../src/document/yerlestir'
import { alanTurleri } from '../../src/form/alanOlculeri'
import { formCiz } from '../../src/form/drawing/formCizimi'
import { type FormYerlesimi, formYerlesimiOlustur } from '../../src/form/formYerlesimi'
import { sayfaDuzeniHesapla } from '../../src/form/output/sayfaDuzeni'
import type { OptikForm } from '../../src/model/tablolar'
import { paket } from '../../src/platform/varliklar'
import { type Cizgi, type El, elleYaz, type IsaretTuru, isaretle } from './el'
import { desenKur, gecis, type Rastgele, sikistir } from './rastgele'

/**
 * What a surface throws back, in linear light: red, green, blue, and how much of a lamp shows in it. Each
 * picture is half as large as the one before.
 */
export interface Doku {
  /**
   * Points per millimetre in the first picture; in picture k it is this divided by 2 ** k.
   */
  readonly noktaMm: number
  /**
   * Four values of 16 bits per point, row after row, with the full size first.
   */
  readonly katlar: { en: number; boy: number; noktalar: Uint16Array }[]
}

/**
 * Halves until the shorter side is 32 or less, or there are six pictures: 1400 gives 700, 350,
 * 175, 87 and 43. The array passed in becomes the first picture without being copied, so the
 * caller must not write to it afterwards.
 */
export function dokuYap(noktaMm: number, en: number, boy: number, noktalar: Uint16Array): Doku {
  const katlar = [{ en, boy, noktalar }]
  for (let ust = katlar[0]!; Math.min(ust.en, ust.boy) > 32 && katlar.length < 6; ) {
    // An odd side loses its last row or column: 175 becomes 87.
    const [en, boy] = [ust.en >> 1, ust.boy >> 1]
    const kat = { en, boy, noktalar: new Uint16Array(en * boy * 4) }
    const satir = ust.en * 4
    // For each point, k moves on by eight values, four in the innermost loop and four after it,
    // which is two points of the larger picture.
    for (let y = 0, i = 0; y < boy; y++)
      for (let k = 2 * y * satir, x = 0; x < en; x++, k += 4)
        for (let c = 0; c < 4; c++, i++, k++)
          kat.noktalar[i] =
            (ust.noktalar[k]! +
              ust.noktalar[k + 4]! +
              ust.noktalar[k + satir]! +
              ust.noktalar[k + satir + 4]!) >>
            2
    katlar.push(kat)
    ust = kat
  }
  return { noktaMm, katlar }
}

export interface Baski {
  /** Below 0.5 all lines get thicker, above thinner. */
  readonly esik: number
  /** How much of the ink arrives. */
  readonly koyuluk: number
  /** How often the sheet was copied before. */
  readonly kopya: number
  readonly inceHarf: boolean
  readonly renk: string
  readonly zebra: boolean
  /** Paper: 1 is the whitest. */
  readonly beyazlik: number
  /** How far aside the print lies, in millimetres: much of it leaves the paper. */
  readonly kayma: number
}

/** What a student has meant, for one value. */
export interface Isaret {
  /** The symbol; -1: none, -2: nobody can tell. */
  readonly deger: number
  /**
   * 'bos' has nothing marked and goes with -1; 'cift' has two full bubbles and goes with -2.
   * 'silinmis' with -1 means that a rubbed-out trace is all there is.
   */
  readonly tur: IsaretTuru | 'bos' | 'cift'
}
export interface Kagit {
  readonly en: number
  readonly boy: number
  readonly doku: Doku
  /** For each area of the form. */
  readonly isaretler: readonly (readonly Isaret[])[]
}

/**
 * Each letter, once split from its accents, needs strokes in el.ts; one without them would leave a
 * gap in the writing.
 */
const AD = ['ELİF', 'MERT', 'ZEYNEP', 'YİĞİT', 'AYŞE', 'ÖMER', 'NİSA', 'ÇAĞAN', 'IŞIL', 'EMİR']
const SOYAD = ['ÇETİN', 'AK', 'GÜNEŞ', 'DAĞ', 'ÖZ', 'ŞEN', 'IRMAK', 'KOÇ', 'YURT', 'BAL']

/** What one student writes and marks. `kusurlu` is how often a mark isn't as it should be. */
function doldur(
  tuval: SKRSContext2D,
  { alanlar, baslik }: FormYerlesimi,
  hucre: number,
  noktaMm: number,
  el: El,
  kusurlu: number,
  turler: readonly IsaretTuru[],
  r: Rastgele,
) {
  const ad = `${r.sec(AD)} ${r.sec(SOYAD)}`
  const numara = `${Math.floor(r.ara(1, 2000))}`
  const sinif = `${Math.floor(r.ara(5, 13))}${r.sec(['A', 'B', 'C', 'D'])}`
  const satir = { x: (baslik.x + 0.5) * hucre, y: (baslik.y + 0.72) * hucre, boy: 0.55 * hucre }
  elleYaz(tuval, el, r, noktaMm, `${ad}  ${numara}  ${sinif}`, satir)
  // Share of questions left open, drawn once so that it holds for the whole sheet.
  const bosPayi = r.ara(0, 0.2)
  // If set, it replaces the shape of each mark on this sheet. That can happen only if turler has
  // 'tik'.
  const cizgi: Cizgi =
    turler.includes('tik') && r.olasi(0.12) ? r.sec(['tik', 'carpi'] as const) : ''

  return alanlar.map(({ alan, baloncuklar, yaziKutulari }) => {
    const { formAlanType: tur, desen } = alan
    // Stays undefined for other types of area, whose values are then drawn at random. The draw
    // between A and B happens for each area, whatever its type.
    const metin = {
      [alanTurleri.adSoyad]: ad,
      [alanTurleri.numara]: numara,
      [alanTurleri.sinif]: sinif,
      [alanTurleri.kitapcik]: r.sec(['A', 'B']),
    }[tur]
    return baloncuklar.map((baloncuk, sira): Isaret => {
      // Turns a bubble's box from cells into points; the radius is half of its width.
      const koy = (deger: number, tur: IsaretTuru) => {
        const { x, y } = kutuMerkezi(baloncuk[deger]!)
        const yaricap = (baloncuk[deger]!.genislik / 2) * hucre
        isaretle(tuval, el, r, noktaMm, tur, { x: x * hucre, y: y * hucre, yaricap }, cizgi)
      }
      const harf = metin?.[sira] ?? ''
      const kutu = yaziKutulari[sira]
      if (kutu && harf !== ' ') {
        const [x, y] = [(kutu.x + 0.25) * hucre, (kutu.y + 0.2) * hucre]
        elleYaz(tuval, el, r, noktaMm, harf, { x, y, boy: 0.6 * hucre })
      }
      const rastgele = () => Math.floor(r.ara(0, baloncuk.length))
      // A letter is marked at its place in desen: with 'ABCD', 'B' gives 1. One that desen lacks
      // gives -1 and no bubble, as does a place past the end of the text. The symbols of desen
      // must therefore be in the order of the bubbles.
      const deger =
        metin === undefined ? (r.olasi(bosPayi) ? -1 : rastgele()) : [...desen].indexOf(harf || '?')
      const kusur = r.olasi(kusurlu) ? r.sec(turler) : 'dolu'
      if (deger < 0) {
        // Among groups without a value, those of answers alone can carry a trace.
        if (tur !== alanTurleri.cevaplar || kusur !== 'silinmis') return { deger: -1, tur: 'bos' }
        koy(rastgele(), kusur)
        return { deger: -1, tur: kusur }
      }
      // The trace goes down first, then the full mark. If both draws hit the same bubble there is
      // just the full mark, while the type stays 'silinmis'.
      if (kusur === 'silinmis') {
        const eski = rastgele()
        if (eski !== deger) koy(eski, kusur)
        koy(deger, 'dolu')
        return { deger, tur: kusur }
      }
      const isaret = cizgi || kusur
      koy(deger, isaret)
      // The second mark goes to the next bubble and wraps around: of five, 4 is followed by 0. A
      // sheet with its own cizgi never gets here, as isaret is then not 'dolu'.
      if (!metin && isaret === 'dolu' && r.olasi(kusurlu / 30)) {
        koy((deger + 1) % baloncuk.length, 'dolu')
        return { deger: -2, tur: 'cift' }
      }
      return { deger, tur: isaret }
    })
  })
}

let inceHarfVar = false
/** The steps of a sheet. Older sheets, and those from another program, have thinner letters. */
async function formAdimlari(yerlesim: FormYerlesimi, { inceHarf, renk, zebra }: Baski) {
  // Drawn at full strength, because kagitDokusu applies the darkness of the print later.
  const gorunum = { renk: renkOku(renk), koyuluk: 1, zebra, uyariYazilari: true, kenarBosluk: 1 }
  const adimlar = formCiz(yerlesim, gorunum, {
    baslik: ['ADI SOYADI', 'NUMARASI', 'SINIFI', 'SINAV ADI'],
    fotograf: 'Fotoğraf',
    kareUyarisi: 'Kenarlardaki karelere zarar vermeyin.',
    cerceveUyarisi: 'Dış çerçeveye zarar vermeyin.',
    webAdresi: 'www.velmora.example',
    rakamlar: '0123456789',
    sagdanSola: false,
  })
  await yaziTipleriniYukle('')
  if (!inceHarf) return yerlestir(adimlar)
  const yol = '/node_modules/@expo-google-fonts/roboto/300Light/Roboto_300Light.ttf'
  if (!inceHarfVar) await fontEkle('ikinciKamera-ince', await paket.oku(yol))
  inceHarfVar = true
  // Covers the codes 0 to 591, which include the Turkish letters. There is no await between this
  // and the next tipSec, so no other sheet can be laid out while the thin font is chosen.
  tipSec({ tip: 'ikinciKamera-ince', harfler: new Set(Array(0x250).keys()) })
  const hazir = yerlestir(adimlar)
  tipSec()
  return hazir
}

/**
 * What a printer or copier makes of a drawing: the share of ink for each colour, 0 to 255, and where the drawing
 * has come to lie.
 */
function bas(tuval: SKRSContext2D, baski: Baski, noktaMm: number, r: Rastgele) {
  const { width: en, height: boy } = tuval.canvas
  let yer = new DOMMatrix()
  // Runs once more than the sheet was copied: with kopya 0 the first pass is already the last.
  for (let gecen = 0; ; gecen++) {
    // Toner spreads a little, then sticks or doesn't.
    const yayik = createCanvas(en, boy).getContext('2d')
    yayik.filter = `blur(${(noktaMm * r.ara(0.035, 0.05)).toFixed(2)}px)`
    yayik.drawImage(tuval.canvas, 0, 0)
    const resim = yayik.getImageData(0, 0, en, boy)
    const son = gecen >= baski.kopya
    const esik = baski.esik + (son ? 0 : r.sapma(0.1))
    const keskinlik = baski.kopya ? 0.3 : 0.45
    // With copies and esik 0.5 the steep part lies between 0.2 and 0.8. A tint of 0.2 then keeps
    // just its quarter share, 0.05, while full black stays at 255.
    const tablo = Uint8Array.from({ length: 256 }, (_, ton) => {
      const murekkep = 1 - ton / 255
      // A tint is made of dots: it stays pale, while the edge of a line gets sharper.
      return 255 * (0.25 * murekkep + 0.75 * gecis(esik - keskinlik, esik + keskinlik, murekkep))
    })
    // Alpha is left alone. The last pass stores ink, where 255 is black; earlier ones turn it back
    // into tones, as their picture is drawn and copied again.
    for (let i = 0; i < resim.data.length; i++)
      if ((i & 3) < 3) resim.data[i] = son ? tablo[resim.data[i]!]! : 255 - tablo[resim.data[i]!]!
    if (son) return { toner: resim.data, yer }
    // Otherwise the specks below would be blurred too.
    yayik.filter = 'none'
    yayik.putImageData(resim, 0, 0)
    yayik.fillStyle = '#222'
    for (let leke = r.ara(20, 120); leke > 0; leke--)
      yayik.fillRect(r.ara(0, en), r.ara(0, boy), r.ara(0.5, 3), r.ara(0.5, 3))
    // Nobody lays a sheet down quite straight, and no copier keeps its size.
    const kayma = new DOMMatrix()
      .translate(en / 2, boy / 2)
      .rotate(r.sapma(0.25))
      .scale(r.ara(0.985, 1), r.ara(0.985, 1))
      .translate(-en / 2, -boy / 2)
    // The newest shift is multiplied from the left, so it acts after the earlier ones.
    yer = kayma.multiply(yer)
    // The drawing left its own transform on this canvas. It has to be reset for the white ground,
    // which shows wherever the shrunken copy doesn't reach.
    tuval.save()
    tuval.resetTransform()
    tuval.fillStyle = '#fff'
    tuval.fillRect(0, 0, en, boy)
    tuval.setTransform(kayma)
    tuval.drawImage(yayik.canvas, 0, 0)
    tuval.restore()
  }
}

/**
 * Tones of a canvas turned into linear light: 128 becomes about 0.22.
 */
const DOGRUSAL = Float32Array.from({ length: 256 }, (_, ton) => (ton / 255) ** 2.2)

interface Icerik {
  readonly en: number
  readonly boy: number
  readonly ciz: (tuval: SKRSContext2D) => void
  readonly yaz?: (tuval: SKRSContext2D) => void
  readonly el?: El
}

/** Paper with print and, over it, what was written by hand. */
function kagitDokusu(
  { en, boy, ciz, yaz, el }: Icerik,
  baski: Baski,
  noktaMm: number,
  r: Rastgele,
) {
  const [W, H] = [Math.round(en * noktaMm), Math.round(boy * noktaMm)]
  const baskiTuvali = createCanvas(W, H).getContext('2d')
  // Without a white ground, untouched points would read as 0 and be printed black.
  baskiTuvali.fillStyle = '#fff'
  baskiTuvali.fillRect(0, 0, W, H)
  ciz(baskiTuvali)
  const { toner, yer } = bas(baskiTuvali, baski, noktaMm, r)
  const yaziTuvali = createCanvas(W, H).getContext('2d')
  yaziTuvali.setTransform(yer)
  yaz?.(yaziTuvali)
  const yazi = yaziTuvali.getImageData(0, 0, W, H).data
  const lif = desenKur(r)
  const doku = new Uint16Array(W * H * 4)
  const { beyazlik, koyuluk } = baski
  // Blue falls faster than the rest, so duller paper is yellower: 0.8 gives 0.704, 0.696 and about
  // 0.61.
  const kagitRengi = [0.88 * beyazlik, 0.87 * beyazlik, 0.85 * beyazlik ** 1.5]
  for (let y = 0, i = 0; y < H; y++) {
    // A drum that wears out prints stripes along the way of the paper.
    for (let x = 0; x < W; x++, i += 4) {
      const seviye = koyuluk * (0.9 + 0.2 * lif(x / (noktaMm * 9), y / (noktaMm * 70)))
      const pute = (lif(x * 0.45, y * 0.45) + lif(x * 1.1, y * 1.1)) / 2
      let ortu = yazi[i + 3]! / 255
      // Faint pencil breaks up on the grain: a coverage of 0.4 vanishes where pute is 0.9, is
      // halved where it is 0.5 and stays whole where it is 0.1.
      if (ortu > 0 && el?.kursun) ortu *= gecis(pute - 0.4, pute + 0.2, ortu)
      let kapali = 0
      for (let c = 0; c < 3; c++) {
        // The upper limit leaves 3.5% of the paper's light even in the blackest print.
        const murekkep = sikistir((toner[i + c]! / 255) * seviye, 0, 0.965)
        kapali += murekkep
        const kalem = ortu && 1 - DOGRUSAL[yazi[i + c]!]!
        // Print and pen each take their share of the light, so writing over print gets darker than
        // either.
        doku[i + c] =
          65535 * kagitRengi[c]! * (0.985 + 0.03 * pute) * (1 - murekkep) * (1 - ortu * kalem)
      }
      doku[i + 3] = 65535 * (0.015 + 0.02 * kapali + ortu * (el?.parlaklik ?? 0))
    }
  }
  return dokuYap(noktaMm, W, H, doku)
}

export interface Doldurma {
  readonly el: El
  readonly kusurlu: number
  readonly turler: readonly IsaretTuru[]
}

/** A printed sheet, cut from its page, that a student has filled in. */
export async function formKagidi(
  form: OptikForm,
  baski: Baski,
  { el, kusurlu, turler }: Doldurma,
  noktaMm: number,
  r: Rastgele,
): Promise<Kagit> {
  const yerlesim = formYerlesimiOlustur(form, 1)
  const { sayfa } = yerlesim
  const secenekler = { boyut: 0, formlariBirlestir: true, formKonumu: 0, yerlesim: 0 }
  const duzen = sayfaDuzeniHesapla(sayfa, form.kagitType, secenekler)
  const yazicininPayi = r.ara(3, 6)
  const A4 = [210, 297].map(kenar => kenar - 2 * yazicininPayi)
  const [kisa, uzun] = [duzen.genislik, duzen.yukseklik].toSorted((a, b) => a - b)
  // The largest cell that fits both ways. Sides are sorted first, so an upright and a lying page
  // are treated alike. With margins of 5 mm, 40 by 60 cells give min(200 / 40, 287 / 60), about
  // 4.78 mm.
  const hucreMm = Math.min(A4[0]! / kisa!, A4[1]! / uzun!)
  const butunSayfa = duzen.yerler.length === 1
  const yatik = sayfa.genislik > sayfa.yukseklik
  // Cut by hand, a small sheet is never quite as it should be.
  const pay = () => (butunSayfa ? 0 : r.ara(-0.2, 0.35) * hucreMm)
  const en = butunSayfa ? (yatik ? 297 : 210) : sayfa.genislik * hucreMm + pay()
  const boy = butunSayfa ? (yatik ? 210 : 297) : sayfa.yukseklik * hucreMm + pay()
  const hucre = hucreMm * noktaMm
  // Centres the form on its sheet, then adds a small error for each axis and the shift of the
  // print.
  const kaydir = [en - sayfa.genislik * hucreMm, boy - sayfa.yukseklik * hucreMm].map(
    bosluk => (bosluk / 2 + r.sapma(0.5) + baski.kayma) * noktaMm,
  ) as [number, number]
  const adimlar = await formAdimlari(yerlesim, baski)
  let isaretler: Kagit['isaretler'] = []
  const icerik: Icerik = {
    en,
    boy,
    el,
    ciz(tuval) {
      tuval.translate(...kaydir)
      tuvaleCiz(tuval as unknown as OffscreenCanvasRenderingContext2D, adimlar, hucre)
    },
    yaz(tuval) {
      // The same shift as for the print, here on top of the copier's matrix, so that both stay
      // aligned.
      tuval.translate(...kaydir)
      isaretler = doldur(tuval, yerlesim, hucre, noktaMm, el, kusurlu, turler, r)
    },
  }
  // The order matters: kagitDokusu calls yaz, which fills isaretler. Read before doku is built, it
  // would still be the empty list.
  return { en, boy, doku: kagitDokusu(icerik, baski, noktaMm, r), isaretler }
}

const KELIMELER =
  'sınıf okul öğrenci ve ile için her gün bir soru doğru cevap metin göre aşağıdaki hangisi yazar kitap olarak değildir'.split(
    ' ',
  )

/** A page of an exam or a book. */
export function yaziKagidi(baski: Baski, noktaMm: number, r: Rastgele): Kagit {
  const [en, boy] = [210, 297]
  const ciz = (tuval: SKRSContext2D) => {
    // From here on lengths are millimetres, including the font's size and the widths that
    // measureText returns.
    tuval.scale(noktaMm, noktaMm)
    tuval.fillStyle = '#000'
    const sutun = r.sec([1, 2])
    const satirBoyu = r.ara(4.5, 7)
    tuval.font = `${satirBoyu * 0.7}px roboto`
    if (r.olasi(0.5)) {
      tuval.lineWidth = 0.5
      tuval.strokeRect(12, 12, en - 24, boy - 24)
    }
    for (let k = 0; k < sutun; k++)
      for (let y = 25; y < boy - 18; y += satirBoyu) {
        const sol = 18 + (k * (en - 30)) / sutun
        // With two columns the first begins at 18 and ends at 96; one line in five stops 15 to 60
        // mm short of the column's full width instead of 12.
        const son = sol + (en - 30) / sutun - (r.olasi(0.2) ? r.ara(15, 60) : 12)
        // A word starts only if more than 12 mm are left before son, which gives it room to end.
        for (let x = sol; x < son - 12; ) {
          const kelime = r.sec(KELIMELER)
          tuval.fillText(kelime, x, y)
          x += tuval.measureText(`${kelime} `).width
        }
      }
  }
  // Without yaz and el the writing canvas stays empty, so only the print shows.
  return { en, boy, doku: kagitDokusu({ en, boy, ciz }, baski, noktaMm, r), isaretler: [] }
}
