import { isci } from '../platform/isci'
import type { Adim } from './adimlar'
import type { islemler } from './belge.isci'
import type { Boyut, Kutu } from './kutu'
import { dokumanMetinleri, type PdfDokuman } from './pdfDokuman'
import { yabanciHarfler } from './yaziTipleri'

/** A drawing that is shown again and again. It is known by its number, so it is prepared once. */
export interface Cizim extends Boyut {
  readonly no: number
  readonly adimlar: readonly Adim[]
}
let sonNo = 0
export const cizimOlustur = ({ genislik, yukseklik }: Boyut, adimlar: readonly Adim[]): Cizim => ({
  no: ++sonNo,
  genislik,
  yukseklik,
  adimlar,
})

/** A piece of a page: what stands on many pages alike, and over it what is drawn here only. */
export interface Parca extends Kutu {
  /** Turned a quarter to the left. */
  readonly dondurulmus?: boolean
  readonly kalip?: Cizim
  readonly adimlar: readonly Adim[]
  /** Told while the document is made. */
  readonly ad?: string
}
/** It is printed as large as the paper allows, so its unit may be any. */
export interface BelgeSayfasi extends Boyut {
  readonly parcalar: readonly Parca[]
}
export interface Belge {
  readonly baslik: string
  readonly sayfalar: readonly BelgeSayfasi[]
  /** Asks to be printed when it is shown. */
  readonly yazdirilacak?: boolean
}

/** A font file, by the name of its family. */
export interface YaziTipi {
  readonly ad: string
  readonly dosya: Uint8Array<ArrayBuffer>
}
/** A document whose text goes on from page to page. */
export interface DokumanBelgesi extends Omit<Belge, 'sayfalar'> {
  readonly dokuman: PdfDokuman
  /** Stands in for the built-in fonts, wherever it has all letters of a text. */
  readonly yaziTipi?: YaziTipi
}

const cizici = isci<typeof islemler>(
  () => new Worker(new URL('./belge.isci.ts', import.meta.url), { type: 'module' }),
)

/** To be called where a document is likely to be asked for: the first one is then there as fast as the next. */
export const ciziciyiHazirla = (): Promise<void> => cizici.hazirla()

/** Gives back the memory that a large document has taken. */
export const ciziciyiBirak = (): void => cizici.durdur()

/** A large drawing takes longer to send than to draw, and while it is moved it is asked for all the time. */
let gonderilenNo = 0

/** A drawing for the screen, or the part of it that is seen, `olcek` pixels to a unit. */
export async function cizimiGoster(
  cizim: Cizim,
  olcek: number,
  bolge: Kutu = { x: 0, y: 0, ...cizim },
): Promise<ImageBitmap> {
  const { no } = cizim
  const gonderildi = no === gonderilenNo
  gonderilenNo = no
  const resim = gonderildi ? await cizici.goster(no, olcek, bolge) : undefined
  return resim ?? (await cizici.goster(no, olcek, bolge, cizim))!
}

/** `ilerleme` is told before each piece, and ends the work when it throws. */
export const pdfOlustur = (belge: Belge, ilerleme: (ad: string) => void = () => {}) =>
  cizici.pdf(belge, ilerleme)

/** The same for a document whose pages have to be laid out first. */
export const dokumanPdfOlustur = (
  belge: DokumanBelgesi,
  ilerleme: (ad: string) => void = () => {},
): Promise<Blob> => cizici.dokumanPdf(belge, ilerleme)

/** The letters that would be empty boxes in this document. */
export async function yazilamayanHarfler(
  dokuman: PdfDokuman,
  yaziTipi?: YaziTipi,
): Promise<readonly string[]> {
  const metinler = dokumanMetinleri(dokuman).filter(metin => yabanciHarfler([metin]).length > 0)
  return yabanciHarfler(
    yaziTipi && metinler.length > 0
      ? await cizici.yazilamayanMetinler(yaziTipi, metinler)
      : metinler,
  )
}

/** A page as a PNG picture. */
export const sayfaResmiOlustur = (sayfa: BelgeSayfasi, olcek: number): Promise<Blob> =>
  cizici.sayfaResmi(sayfa, olcek)

/** Fails for what no document can be written with. */
export const yaziTipiniDenetle = (yaziTipi: YaziTipi): Promise<void> =>
  cizici.yaziTipiniDenetle(yaziTipi)
