import PDFDocument from 'pdfkit'
import { toBlob } from 'pdfkit/output'
import type { YolAdimi } from './adimlar'
import { A4, YAZICI_PAYI } from './kagit'
import type { Boyut, Kutu } from './kutu'
import { butunDizilirMi, pdfFontu } from './pdfYaziTipleri'
import type { AcikResim } from './resimler'
import type { HazirAdim, SatirAdimi } from './yerlestir'

/** What the PDF writer has and its types leave out. */
interface Nesne {
  end(): void
}
interface Resim {
  readonly width: number
  readonly height: number
  /** As in the camera's notes: above 4 the picture lies on its side. */
  readonly orientation?: number
}
/** A font as this document holds it, with the letters in use. */
interface BelgeFontu {
  readonly id: string
  ref(): unknown
  /** Letters as the file names them, and where each stands, in thousandths of the font size. */
  encode(
    metin: string,
    ozellikler?: readonly string[],
  ): [
    harfler: string[],
    yerler: { xAdvance: number; advanceWidth: number; xOffset: number; yOffset: number }[],
  ]
}
export type PdfBelgesi = Omit<PDFKit.PDFDocument, 'page'> & {
  _font: BelgeFontu
  _fontSize: number
  readonly page: {
    content: Nesne
    readonly resources: unknown
    readonly xobjects: Record<string, Nesne>
    readonly fonts: Record<string, unknown>
  }
  ref(veri: object): Nesne
  addContent(komut: string): void
  openImage(baytlar: ArrayBuffer): Resim
  readonly _root: { readonly data: Record<string, unknown> }
}

export const belgeOlustur = (baslik: string): PdfBelgesi =>
  new PDFDocument({
    // Else it loads one that a browser doesn't have.
    font: null as unknown as string,
    margin: 0,
    autoFirstPage: false,
    info: { Title: baslik, Creator: 'Velmora', Producer: 'Velmora' },
  }) as unknown as PdfBelgesi

/** The document asks to be printed when it is shown. */
export function acilincaYazdir(belge: PdfBelgesi): void {
  belge._root.data.OpenAction = { S: 'Named', N: 'Print' }
}

export function belgeyiBitir(belge: PdfBelgesi): Promise<Blob> {
  const sonuc = toBlob(belge as unknown as PDFKit.PDFDocument)
  belge.end()
  return sonuc
}

const yatayMi = ({ genislik, yukseklik }: Boyut) => genislik >= yukseklik

/** Begins an A4 page on which a drawing of this size stands in the middle, as large as it can be. */
export function sayfaAc(belge: PdfBelgesi, cizim: Boyut, yatay = yatayMi(cizim)): void {
  const [en, boy] = yatay ? [A4.yukseklik, A4.genislik] : [A4.genislik, A4.yukseklik]
  const { genislik, yukseklik } = cizim
  const olcek = Math.min((en - 2 * YAZICI_PAYI) / genislik, (boy - 2 * YAZICI_PAYI) / yukseklik)
  belge.addPage({ size: [en, boy], margin: 0 })
  belge.translate((en - genislik * olcek) / 2, (boy - yukseklik * olcek) / 2).scale(olcek)
}

function yolCiz(belge: PdfBelgesi, { yol, donusum, opaklik = 1, kesik, ...boya }: YolAdimi) {
  belge.save().transform(...donusum)
  if (opaklik < 1) belge.opacity(opaklik)
  if (kesik) belge.dash(kesik[0]!, { space: kesik[1] })
  belge.path(yol)
  if (boya.kalem) belge.lineWidth(boya.kalem.kalinlik).stroke(boya.kalem.renk)
  else belge.fill(boya.dolgu)
  belge.restore()
}

/** The fonts of a document, and its texts as they stand in the file. */
interface Yazilar {
  readonly fontlar: Map<string, BelgeFontu>
  readonly kodlar: Map<string, string | undefined>
}
const yazilar = new WeakMap<PdfBelgesi, Yazilar>()

/** The text as the file has it; none when some of its letters stand above or beside their places. */
function metniKodla(font: BelgeFontu, metin: string): string | undefined {
  const [harfler, yerler] = font.encode(metin)
  let kod = ''
  let parca = ''
  for (const [i, { xAdvance, advanceWidth, xOffset, yOffset }] of yerler.entries()) {
    if (xOffset || yOffset) return undefined
    parca += harfler[i]
    const fark = advanceWidth - xAdvance
    if (fark === 0) continue
    kod += `<${parca}>${Math.round(fark * 1000) / 1000}`
    parca = ''
  }
  return `[${kod}${parca && `<${parca}>`}]TJ`
}

const yuvarla = (sayi: number) => Math.round(sayi * 1000) / 1000

/**
 * Writes a line of text. A class has thousands of them, most of them the same few: the writer's own way, with all
 * its options, takes ten times as long.
 */
function satirYaz(belge: PdfBelgesi, { metin, tip, boyut, bas: { x, y }, dik }: SatirAdimi): void {
  let { fontlar, kodlar } = yazilar.get(belge) ?? {}
  if (!fontlar || !kodlar) {
    fontlar = new Map()
    kodlar = new Map()
    yazilar.set(belge, { fontlar, kodlar })
  }
  const font = fontlar.get(tip)
  if (font) {
    belge._font = font
    belge._fontSize = boyut
  } else {
    belge.font(pdfFontu(tip) as unknown as string, boyut)
    fontlar.set(tip, belge._font)
  }
  const anahtar = `${tip} ${metin}`
  if (!dik && !butunDizilirMi(metin)) {
    if (!kodlar.has(anahtar)) kodlar.set(anahtar, metniKodla(belge._font, metin))
    const kod = kodlar.get(anahtar)
    if (kod) {
      const { id } = belge._font
      belge.page.fonts[id] ??= belge._font.ref()
      // Letters stand upright although places are counted from the top.
      belge.addContent(
        `BT 1 0 0 -1 ${yuvarla(x)} ${yuvarla(y)} Tm /${id} ${yuvarla(boyut)} Tf ${kod} ET`,
      )
      return
    }
  }
  if (dik) belge.save().rotate(-90, { origin: [x, y] })
  belge.text(metin, x, y, {
    lineBreak: false,
    baseline: 'alphabetic',
    // Without this it lays out word by word.
    features: butunDizilirMi(metin) ? [] : undefined,
  })
  if (dik) belge.restore()
}

function resimCiz(belge: PdfBelgesi, { x, y, genislik, yukseklik }: Kutu, resim: AcikResim) {
  if (resim.tuval) return belge.image(resim.jpeg, x, y, { width: genislik, height: yukseklik })
  try {
    belge.image(resim.jpeg, x, y, { fit: [genislik, yukseklik], align: 'center', valign: 'center' })
  } catch (hata) {
    // One bad picture must not keep back the papers of a class.
    console.warn(hata)
  }
}

const kalemi = (adim: HazirAdim | undefined) => adim && 'kalem' in adim && adim.kalem

/** Draws onto the current page, in its units. */
export function pdfyeCiz(belge: PdfBelgesi, adimlar: readonly HazirAdim[]): void {
  let yaziRengi: string | undefined
  for (const [sira, adim] of adimlar.entries()) {
    switch (adim.tur) {
      case 'kutu':
        belge.rect(adim.kutu.x, adim.kutu.y, adim.kutu.genislik, adim.kutu.yukseklik)
        break
      case 'daire':
        belge.circle(adim.merkez.x, adim.merkez.y, adim.yaricap)
        break
      case 'cizgi':
        belge.moveTo(adim.yer.bas.x, adim.yer.bas.y).lineTo(adim.yer.son.x, adim.yer.son.y)
        break
      case 'yol':
        yolCiz(belge, adim)
        continue
      case 'acikResim': {
        resimCiz(belge, adim.kutu, adim.resim)
        continue
      }
      case 'satir':
        if (adim.renk !== yaziRengi) belge.fillColor(adim.renk)
        yaziRengi = adim.renk
        satirYaz(belge, adim)
        continue
    }
    if (adim.kalem) {
      // Drawn together, the thousand bubbles of a sheet take half the room and time.
      if (kalemi(adimlar[sira + 1]) !== adim.kalem)
        belge.lineWidth(adim.kalem.kalinlik).stroke(adim.kalem.renk)
    } else {
      belge.fill(adim.dolgu)
      yaziRengi = undefined
    }
  }
}

/** A drawing that stands in the file once, however often it is shown. To be made on a page. */
export function kalipOlustur(
  belge: PdfBelgesi,
  ad: string,
  { genislik, yukseklik }: Boyut,
  adimlar: readonly HazirAdim[],
) {
  const { page } = belge
  const kalip = belge.ref({
    Type: 'XObject',
    Subtype: 'Form',
    BBox: [0, 0, genislik, yukseklik],
    Resources: page.resources,
  })
  const { content } = page
  page.content = kalip
  pdfyeCiz(belge, adimlar)
  page.content = content
  kalip.end()
  return () => {
    belge.page.xobjects[ad] = kalip
    belge.addContent(`/${ad} Do`)
  }
}
