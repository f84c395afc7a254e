/*
 * Turns tables into XLSX files, in a worker. For a workbook, each table becomes one sheet: a line
 * with the upper texts, the table itself, two empty rows and the summary, all padded to one number
 * of columns so that the whole can be mirrored at the end. Bare rows take a shorter way, without
 * styles or padding. On both ways a text that is plainly a number becomes a numeric cell.
 */
import xlsxYaz, { type CellObject, type Row, type Sheet } from 'write-excel-file/universal'
import { isciOl } from '../platform/isci'
import type { CalismaKitabi } from './calismaKitabi'
import { type RaporTablosu, type SutunHizalama, tabloBasligi } from './raporTablosu'
import { type Renk, renkMetni, SIYAH } from './renkler'
import { sayfaAdlari } from './sayfaAdlari'

/** A longer number loses its last digits, and one that begins with 0 is a name. */
const SAYI = /^-?(?:0|[1-9]\d*)(?:\.(\d+))?$/
const EN_FAZLA_RAKAM = 15

/** What is typed into such a cell stays as it is typed, also into an empty one. */
const metinHucresi = (value: string): CellObject => ({ value, type: String, format: '@' })

/** A number can be added up, and looks as it did in the table. */
function degeri(metin: string): CellObject {
  // '-4.50' gives '-4.50' and '50', and so the format 0.00. '0012' doesn't match, and both stay
  // undefined.
  const [sayi, ondalik] = SAYI.exec(metin) ?? []
  // Digits are counted without sign and point, those after the point included.
  if (sayi === undefined || metin.replace(/\D/g, '').length > EN_FAZLA_RAKAM)
    return { value: metin, type: String }
  const format = ondalik && { format: `0.${'0'.repeat(ondalik.length)}` }
  return { value: Number(metin), type: Number, ...format }
}

const HIZALAR = { sol: 'left', orta: 'center', sag: 'right' } as const
/** Not every program makes room for larger letters. */
const BASLIK_YUKSEKLIGI = 20
const BASLIK = { fontWeight: 'bold', fontSize: 14, height: BASLIK_YUKSEKLIGI } as const

/** In letters. */
const EN_DAR_SUTUN = 8
/**
 * Ten letters give a width of 14; three would give 5.6 and are raised to 8, and from 40 on it
 * stays at 50.
 */
const EN_GENIS_SUTUN = 50
const sutunGenisligi = (metinler: readonly (string | undefined)[]) => {
  const enUzun = metinler.reduce((en, metin = '') => Math.max(en, metin.length), 0)
  return Math.min(EN_GENIS_SUTUN, Math.max(EN_DAR_SUTUN, enUzun * 1.2 + 2))
}

interface Gorunum {
  readonly renkler: CalismaKitabi['renkler']
  readonly hizalamalar: readonly SutunHizalama[]
  readonly metinSutunlari?: readonly number[] | undefined
}

/** The first row holds the headings. `ilkSira` is its number in the sheet. */
function satirlariYaz(
  satirlar: readonly (readonly string[])[],
  { renkler, hizalamalar, metinSutunlari = [] }: Gorunum,
  ilkSira: number,
): Row[] {
  // One style for each column, so a cell finds its own by the index of its column.
  const stil = (yazi: Renk, zemin: Renk, fontSize: number) =>
    hizalamalar.map(hiza => ({
      align: HIZALAR[hiza],
      textColor: renkMetni(yazi),
      backgroundColor: renkMetni(zemin),
      fontSize,
    }))
  const baslik = stil(renkler.baslikYazisi, renkler.baslikZemini, 14).map(stil => ({
    ...stil,
    height: BASLIK_YUKSEKLIGI,
  }))
  const tek = stil(SIYAH, renkler.tekSatir, 12)
  const cift = stil(SIYAH, renkler.ciftSatir, 12)
  return satirlar.map((satir, i) => {
    // Rows are counted from 0 at the upper texts, so the first row below the headings is 2 and
    // gets the even colour.
    const stiller = i === 0 ? baslik : (ilkSira + i) % 2 === 1 ? tek : cift
    return satir.map((metin, sutun) => ({
      ...(metinSutunlari.includes(sutun) ? metinHucresi(metin) : degeri(metin)),
      ...stiller[sutun],
    }))
  })
}

function sayfaYaz(tablo: RaporTablosu, sheet: string, kitap: CalismaKitabi): Sheet<Blob> {
  const { renkler, ustMetinSol = '', ustMetinSag = '' } = kitap
  const { satirlar, ozetSatirlar, hizalamalar, ozetHizalamalar, metinSutunlari } = tablo
  // At least two, or the right upper text would overwrite the left one.
  const sutunSayisi = Math.max(hizalamalar.length, ozetHizalamalar.length, 2)
  // A row may not be longer than the columns left after `bas`: a negative length makes `Array`
  // throw.
  const uzat = (satir: Row, bas = 0): Row => [
    ...Array<null>(bas).fill(null),
    ...satir,
    ...Array<null>(sutunSayisi - bas - satir.length).fill(null),
  ]
  const ust: Row = uzat([{ value: ustMetinSol, type: String, ...BASLIK }])
  ust[sutunSayisi - 1] = { value: ustMetinSag, type: String, ...BASLIK, align: 'right' }
  const govde = satirlariYaz(satirlar, { renkler, hizalamalar, metinSutunlari }, 1)
  // The upper line, the rows and two empty ones come before it, so its stripes follow its true
  // place in the sheet.
  const ozet = satirlariYaz(
    ozetSatirlar,
    { renkler, hizalamalar: ozetHizalamalar },
    satirlar.length + 3,
  )
  // The summary stands below the last columns.
  const ozetBasi = sutunSayisi - ozetHizalamalar.length
  const data = [
    ust,
    ...govde.map(satir => uzat(satir)),
    ...(ozet.length > 0 ? [[], [], ...ozet.map(satir => uzat(satir, ozetBasi))] : []),
  ]
  // Left of the summary the index is negative, which gives undefined and counts as an empty text.
  // The upper texts have no say in the width.
  const genislikler = Array.from({ length: sutunSayisi }, (_, sutun) =>
    sutunGenisligi([
      ...satirlar.map(satir => satir[sutun]),
      ...ozetSatirlar.map(satir => satir[sutun - ozetBasi]),
    ]),
  )
  // Cells and widths have to be reversed together, or a column would get the width of its mirror
  // image.
  const cevrilir = kitap.sagdanSola && tablo.sagdanSolaCevrilir
  return {
    sheet,
    data: cevrilir ? data.map(satir => satir.toReversed()) : data,
    columns: (cevrilir ? genislikler.toReversed() : genislikler).map(width => ({ width })),
  }
}

export const islemler = {
  yaz(kitap: CalismaKitabi): Promise<Blob> {
    const adlar = sayfaAdlari(kitap.tablolar.map(tabloBasligi), kitap.sayfaKelimesi)
    const sayfalar = kitap.tablolar.map((tablo, i) => sayfaYaz(tablo, adlar[i]!, kitap))
    // Without a name of a font, bold cells get another typeface.
    return xlsxYaz(sayfalar, { fontFamily: 'Calibri', fontSize: 12 }).toBlob()
  },
  cizelgeYaz(satirlar: readonly (readonly string[])[]): Promise<Blob> {
    // Only the empty text becomes an empty cell; '0' is a text with a letter in it and stays a
    // number.
    const data = satirlar.map(satir => satir.map(metin => (metin ? degeri(metin) : null)))
    return xlsxYaz([{ sheet: 'Sheet1', data }]).toBlob()
  },
}
isciOl(islemler)
