/*
 * Draws form sheets in a worker, as a preview bitmap, a PNG page or a PDF. A request first becomes
 * a layout and a list of drawing steps, and the steps of each student are then drawn over the
 * blank sheet. Pictures copy the blank sheet from a bitmap, while the PDF puts it down through a
 * template. The last form and the last canvas are kept between calls, so whatever is drawn on the
 * canvas must be copied out before it is prepared again.
 */
import type { Ogrenci, OptikForm } from '../../model/tablolar'
import { isciOl, tasi } from '../../platform/isci'
import { FOTOGRAF } from '../alanOlculeri'
import type { Adim } from '../drawing/adimlar'
import { type FormGorunumu, type FormMetinleri, formCiz } from '../drawing/formCizimi'
import { fotografYerlestir } from '../drawing/fotograf'
import { type FormOgrencisi, ogrenciCiz } from '../drawing/ogrenciCizimi'
import { tuvaleCiz } from '../drawing/tuval'
import { yaziTipleriniYukle } from '../drawing/yaziTipleri'
import { type Boyut, type FormYerlesimi, formYerlesimiOlustur, type Kutu } from '../formYerlesimi'
import type { SayfaDuzeni } from './sayfaDuzeni'

/** All that decides how the blank sheet looks. */
export interface FormIstegi {
  readonly form: OptikForm
  readonly gorunum: FormGorunumu
  readonly metinler: FormMetinleri
}
export type SayfaOgrencisi = FormOgrencisi & Pick<Ogrenci, 'resim'>
/** Whose sheets lie on a page; `null` is a blank one. */
export type SayfaIcerigi = readonly (SayfaOgrencisi | null)[]

interface BosForm {
  readonly istek: string
  readonly yerlesim: FormYerlesimi
  readonly adimlar: readonly Adim[]
  /**
   * Belongs to the form it shows, so it goes when another form takes its place. Only one scale is
   * kept.
   */
  resim?: { readonly olcek: number; readonly piksel: ImageBitmap }
}
let sonForm: BosForm | undefined

/** A run asks for the same form again and again. */
async function bosFormAl({ form, gorunum, metinler }: FormIstegi): Promise<BosForm> {
  // The text holds all that decides the look, so any change in form, appearance or wording gives a
  // new key. It is also what the font loader gets, as the strings to be drawn are in it.
  const istek = JSON.stringify([form, gorunum, metinler])
  if (sonForm?.istek === istek) return sonForm
  await yaziTipleriniYukle(istek)
  const yerlesim = formYerlesimiOlustur(form, gorunum.kenarBosluk)
  sonForm = { istek, yerlesim, adimlar: formCiz(yerlesim, gorunum, metinler) }
  return sonForm
}

async function ogrenciAdimlari(
  { yerlesim }: BosForm,
  ogrenci: SayfaOgrencisi | null,
  metinler: FormMetinleri,
): Promise<Adim[]> {
  if (!ogrenci) return []
  const { resim, adSoyad, sinif } = ogrenci
  // A name may hold letters that the form's own text lacks, so fonts are asked for again before
  // its steps are made.
  await yaziTipleriniYukle(`${adSoyad} ${sinif}`)
  const adimlar = ogrenciCiz(yerlesim, ogrenci, metinler)
  if (!resim) return adimlar
  for (const { alan, kutu } of yerlesim.bilgiAlanlari)
    if (alan.tur === FOTOGRAF)
      try {
        adimlar.push(...(await fotografYerlestir(resim, kutu)))
      } catch (hata) {
        // One bad photo must not keep back the papers of a class.
        console.warn(adSoyad, hata)
      }
  return adimlar
}

let sonTuval: OffscreenCanvas | undefined

/** A white canvas with room for so many cells. The last one is used again: a new one takes longer than drawing on it. */
function tuvalHazirla({ genislik, yukseklik }: Boyut, olcek: number) {
  // Whole pixels and at least one: 0.01 cells at scale 30 are 0.3, which rounds to 0, and an empty
  // canvas cannot become a bitmap or a PNG.
  const en = Math.max(1, Math.round(genislik * olcek))
  const boy = Math.max(1, Math.round(yukseklik * olcek))
  if (sonTuval?.width !== en || sonTuval.height !== boy) sonTuval = new OffscreenCanvas(en, boy)
  const kalem = sonTuval.getContext('2d', { willReadFrequently: true })!
  // Covers what the last use left behind. The context keeps its transform too, so whoever moves it
  // must restore it, or this rectangle would miss part of the canvas.
  kalem.fillStyle = '#fff'
  kalem.fillRect(0, 0, en, boy)
  return { tuval: sonTuval, kalem }
}

async function bosFormResmi(bosForm: BosForm, olcek: number): Promise<ImageBitmap> {
  if (bosForm.resim?.olcek !== olcek) {
    const { tuval, kalem } = tuvalHazirla(bosForm.yerlesim.sayfa, olcek)
    tuvaleCiz(kalem, bosForm.adimlar, olcek)
    // A copy of the pixels, because the same canvas may be painted over for the page itself.
    bosForm.resim = { olcek, piksel: await createImageBitmap(tuval) }
  }
  return bosForm.resim.piksel
}

export const islemler = {
  /** Loads what every sheet needs. */
  hazirla: (): Promise<void> => yaziTipleriniYukle(''),

  /** A part of the blank sheet for the screen, `olcek` pixels to a cell. */
  async onizle(istek: FormIstegi, olcek: number, bolge?: Kutu): Promise<ImageBitmap> {
    const { yerlesim, adimlar } = await bosFormAl(istek)
    const gorunen = bolge ?? yerlesim.sayfa
    const { tuval, kalem } = tuvalHazirla(gorunen, olcek)
    kalem.save()
    // Brings the corner of the wanted part to the canvas origin: a part that starts at x 10 with
    // scale 20 moves everything 200 pixels to the left.
    kalem.translate(-gorunen.x * olcek, -gorunen.y * olcek)
    tuvaleCiz(kalem, adimlar, olcek)
    kalem.restore()
    const resim = await createImageBitmap(tuval)
    return tasi(resim, [resim])
  },

  /** A page as a PNG picture. */
  async sayfaResmi(istek: FormIstegi, duzen: SayfaDuzeni, sayfa: SayfaIcerigi, olcek: number) {
    const bosForm = await bosFormAl(istek)
    // Must come before the page canvas is prepared. Both may be the same canvas, and making the
    // blank sheet later would wipe the page.
    const formResmi = await bosFormResmi(bosForm, olcek)
    const { tuval, kalem } = tuvalHazirla(duzen, olcek)
    for (const [sira, ogrenci] of sayfa.entries()) {
      const adimlar = await ogrenciAdimlari(bosForm, ogrenci, istek.metinler)
      const { x, y } = duzen.yerler[sira]!
      kalem.save()
      // On whole pixels, or the sheet gets blurred.
      kalem.translate(Math.round(x * olcek), Math.round(y * olcek))
      // A quarter turn to the left: (x, y) lands on (y, width - x). A sheet of 600 by 400 pixels
      // then covers 400 by 600, with its top right corner at the origin of its place.
      if (duzen.dondurulmus) kalem.transform(0, -1, 1, 0, 0, formResmi.width)
      kalem.drawImage(formResmi, 0, 0)
      tuvaleCiz(kalem, adimlar, olcek)
      kalem.restore()
    }
    return tuval.convertToBlob({ type: 'image/png' })
  },

  /** `ilerleme` is told before each sheet, and ends the work when it throws. */
  async pdf(
    istek: FormIstegi,
    duzen: SayfaDuzeni,
    sayfalar: readonly SayfaIcerigi[],
    yazdirma: boolean,
    ilerleme: (ogrenci: string) => void,
  ): Promise<Blob> {
    const [pdf, bosForm] = await Promise.all([import('../drawing/pdf'), bosFormAl(istek)])
    const belge = pdf.belgeOlustur(istek.form.ad)
    if (yazdirma) pdf.acilincaYazdir(belge)
    let formuKoy: (() => void) | undefined
    for (const sayfa of sayfalar) {
      pdf.sayfaAc(belge, duzen)
      // Made once, after the first page is open, and used again for each later sheet.
      formuKoy ??= pdf.kalipOlustur(belge, bosForm.yerlesim.sayfa, bosForm.adimlar)
      for (const [sira, ogrenci] of sayfa.entries()) {
        ilerleme(ogrenci?.adSoyad ?? '')
        const adimlar = await ogrenciAdimlari(bosForm, ogrenci, istek.metinler)
        const { x, y } = duzen.yerler[sira]!
        belge.save().translate(x, y)
        // The same turn as in the picture, but measured in cells, since nothing is scaled here.
        if (duzen.dondurulmus) belge.transform(0, -1, 1, 0, 0, bosForm.yerlesim.sayfa.genislik)
        formuKoy()
        pdf.pdfyeCiz(belge, adimlar)
        belge.restore()
      }
    }
    return pdf.belgeyiBitir(belge)
  },

  async resimlerdenPdf(baslik: string, resimler: readonly Blob[]): Promise<Blob> {
    const pdf = await import('../drawing/pdf')
    return pdf.resimlerdenPdf(baslik, await Promise.all(resimler.map(r => r.arrayBuffer())))
  },
}
isciOl(islemler)
