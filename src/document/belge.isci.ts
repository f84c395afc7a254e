/*
 * Draws in a worker: parts of a drawing for the screen, whole pages as PNG, and documents as PDF.
 * Each path first gives the steps their places through `hazirla`, which needs the fonts loaded,
 * and then hands them to the canvas or to the PDF writer. Between calls it keeps the last drawing,
 * one canvas and the last opened font. Because these are shared, a call can replace what an
 * earlier one left.
 */
import { isciOl, tasi } from '../platform/isci'
import type { Adim } from './adimlar'
import type { Belge, BelgeSayfasi, Cizim, DokumanBelgesi, YaziTipi } from './belge'
import type { Boyut, Kutu } from './kutu'
import { dokumaniDiz, dokumanMetinleri } from './pdfDokuman'
import { resimleriAc } from './resimler'
import { tuvaleCiz } from './tuval'
import { harfleriVarMi, type SecilenTip, tipSec, yaziTipleriniYukle } from './yaziTipleri'
import { type HazirAdim, yerlestir } from './yerlestir'

/** Loads fonts and opens pictures, and gives every text its place. */
async function hazirla(
  adimlar: readonly Adim[],
  sayfa: Boyut,
  { pdf = false } = {},
): Promise<HazirAdim[]> {
  // A text in parts adds each of its parts here, a plain one just itself.
  const metinler = adimlar.flatMap(adim => (adim.tur === 'yazi' ? adim.metin : []))
  await yaziTipleriniYukle(metinler.join(' '))
  return yerlestir(adimlar, await resimleriAc(adimlar, sayfa, pdf))
}

interface HazirCizim extends Boyut {
  readonly no: number
  readonly adimlar: readonly HazirAdim[]
  /**
   * Only for the scale asked last. The placed steps serve every scale, so another one costs a new
   * picture but no new layout.
   */
  resim?: { readonly olcek: number; readonly piksel: ImageBitmap }
}
let sonCizim: HazirCizim | undefined

/** A run asks for the same drawing again and again. */
async function cizimiHazirla({ no, genislik, yukseklik, adimlar }: Cizim): Promise<HazirCizim> {
  // Compared by `no` alone: changed steps need a new number, or the old drawing is answered.
  if (sonCizim?.no === no) return sonCizim
  const hazirAdimlar = await hazirla(adimlar, { genislik, yukseklik })
  sonCizim = { no, genislik, yukseklik, adimlar: hazirAdimlar }
  return sonCizim
}

let sonTuval: OffscreenCanvas | undefined

/** A white canvas of this size. The last one is used again: a new one takes longer than drawing on it. */
function tuvalHazirla({ genislik, yukseklik }: Boyut, olcek: number) {
  // At least one pixel: a width of 0.3 at scale 1 rounds to 0, and no picture can be made of an
  // empty canvas.
  const en = Math.max(1, Math.round(genislik * olcek))
  const boy = Math.max(1, Math.round(yukseklik * olcek))
  if (sonTuval?.width !== en || sonTuval.height !== boy) sonTuval = new OffscreenCanvas(en, boy)
  const kalem = sonTuval.getContext('2d', { willReadFrequently: true })!
  kalem.fillStyle = '#fff'
  kalem.fillRect(0, 0, en, boy)
  return { tuval: sonTuval, kalem }
}

async function cizimResmi(cizim: HazirCizim, olcek: number): Promise<ImageBitmap> {
  if (cizim.resim?.olcek !== olcek) {
    // Nothing is awaited from here until the picture is taken: another call could wipe the shared
    // canvas in between.
    const { tuval, kalem } = tuvalHazirla(cizim, olcek)
    tuvaleCiz(kalem, cizim.adimlar, olcek)
    cizim.resim = { olcek, piksel: await createImageBitmap(tuval) }
  }
  return cizim.resim.piksel
}

async function pdfYaz(
  { baslik, sayfalar, yazdirilacak }: Belge,
  ilerleme: (ad: string) => void,
): Promise<Blob> {
  const pdf = await import('./pdf')
  const belge = pdf.belgeOlustur(baslik)
  if (yazdirilacak) pdf.acilincaYazdir(belge)
  // By the object, not its number: a template is written once, and each part that holds the same
  // object uses it again.
  const kaliplar = new Map<Cizim, () => void>()
  for (const sayfa of sayfalar) {
    pdf.sayfaAc(belge, sayfa)
    for (const { x, y, genislik, dondurulmus, kalip, adimlar, ad = '' } of sayfa.parcalar) {
      ilerleme(ad)
      if (kalip && !kaliplar.has(kalip)) {
        const { adimlar } = await cizimiHazirla(kalip)
        kaliplar.set(kalip, pdf.kalipOlustur(belge, `Kalip${kalip.no}`, kalip, adimlar))
      }
      const hazirAdimlar = await hazirla(adimlar, sayfa, { pdf: true })
      belge.save().translate(x, y)
      // A quarter turn to the left, then down by the width: with a width of 200, the corner (0, 0)
      // lands at (0, 200) and (200, 0) at (0, 0).
      if (dondurulmus) belge.transform(0, -1, 1, 0, 0, genislik)
      if (kalip) kaliplar.get(kalip)!()
      pdf.pdfyeCiz(belge, hazirAdimlar)
      belge.restore()
    }
  }
  return pdf.belgeyiBitir(belge)
}

/** The one that was opened last: most documents are written in the same. */
let gelenTip: { readonly yaziTipi: YaziTipi; readonly acilan: SecilenTip } | undefined
let sonTipNo = 0

async function yaziTipiniAc(yaziTipi: YaziTipi): Promise<SecilenTip> {
  const { ad, dosya } = yaziTipi
  // The same name and length count as the same font; the contents aren't compared. If opening
  // fails, the one before stays.
  if (gelenTip?.yaziTipi.ad !== ad || gelenTip.yaziTipi.dosya.length !== dosya.length) {
    const { gelenFontuAc } = await import('./pdfYaziTipleri')
    gelenTip = { yaziTipi, acilan: await gelenFontuAc(`gelen${++sonTipNo}`, dosya) }
  }
  return gelenTip.acilan
}

export const islemler = {
  /** Loads what every page needs. */
  hazirla: (): Promise<void> => yaziTipleriniYukle(''),

  /** A part of a drawing for the screen. Nothing when the drawing has to be sent first. */
  async goster(
    no: number,
    olcek: number,
    bolge: Kutu,
    gelen?: Cizim,
  ): Promise<ImageBitmap | undefined> {
    const cizim = gelen ? await cizimiHazirla(gelen) : sonCizim
    // Pages and PDFs prepare their templates in the same place, so the drawing shown before may be
    // gone by now.
    if (cizim?.no !== no) return undefined
    const { tuval, kalem } = tuvalHazirla(bolge, olcek)
    kalem.save()
    // In pixels: a region from x = 100 at scale 2 moves the drawing 200 to the left, so that its
    // corner meets the canvas's.
    kalem.translate(-bolge.x * olcek, -bolge.y * olcek)
    tuvaleCiz(kalem, cizim.adimlar, olcek)
    kalem.restore()
    const resim = await createImageBitmap(tuval)
    return tasi(resim, [resim])
  },

  async sayfaResmi(sayfa: BelgeSayfasi, olcek: number): Promise<Blob> {
    const parcalar: { kalip?: ImageBitmap; adimlar: readonly HazirAdim[] }[] = []
    // First: the canvas of the page is the one on which these are drawn.
    for (const { kalip, adimlar } of sayfa.parcalar)
      parcalar.push({
        kalip: kalip && (await cizimResmi(await cizimiHazirla(kalip), olcek)),
        adimlar: await hazirla(adimlar, sayfa),
      })
    const { tuval, kalem } = tuvalHazirla(sayfa, olcek)
    for (const [sira, { x, y, genislik, dondurulmus }] of sayfa.parcalar.entries()) {
      const { kalip, adimlar } = parcalar[sira]!
      kalem.save()
      // On whole pixels, or the drawing gets blurred.
      kalem.translate(Math.round(x * olcek), Math.round(y * olcek))
      // Rounded just as the template's canvas was: 100.3 at scale 2 gives 201 for both, so the
      // turned picture stays on whole pixels.
      if (dondurulmus) kalem.transform(0, -1, 1, 0, 0, Math.round(genislik * olcek))
      if (kalip) kalem.drawImage(kalip, 0, 0)
      tuvaleCiz(kalem, adimlar, olcek)
      kalem.restore()
    }
    return tuval.convertToBlob({ type: 'image/png' })
  },

  pdf: pdfYaz,

  /** Lays its pages out and writes them. */
  async dokumanPdf(
    { dokuman, yaziTipi, ...belge }: DokumanBelgesi,
    ilerleme: (ad: string) => void,
  ): Promise<Blob> {
    const metinler = dokumanMetinleri(dokuman)
    await yaziTipleriniYukle(metinler.join(' '))
    // Before the pages are laid out, which happens inside the `try`.
    if (yaziTipi) tipSec(await yaziTipiniAc(yaziTipi), metinler)
    try {
      return await pdfYaz({ ...belge, sayfalar: dokumaniDiz(dokuman) }, ilerleme)
    } finally {
      // Also after a failure, or the choice would outlast this document.
      tipSec()
    }
  },

  async yazilamayanMetinler(
    yaziTipi: YaziTipi,
    metinler: readonly string[],
  ): Promise<readonly string[]> {
    const acilan = await yaziTipiniAc(yaziTipi)
    return metinler.filter(metin => !harfleriVarMi(acilan, metin))
  },

  // Answers nothing: a font that can't be opened makes it throw, and one that can is kept for the
  // next call.
  async yaziTipiniDenetle(yaziTipi: YaziTipi): Promise<void> {
    await yaziTipiniAc(yaziTipi)
  },
}
isciOl(islemler)
