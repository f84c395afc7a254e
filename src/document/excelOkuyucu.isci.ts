import { type CellObject, CFB, read, SSF, type WorkBook, type WorkSheet } from '@e965/xlsx'
import { BlobReader, configure, ZipReader } from '@zip.js/zip.js/lib/zip-core-native.js'
import { isciOl } from '../platform/isci'
import { csvOku, metinCoz, webSayfasiniSadelestir } from './metinCoz'
import type { TabloSatiri, TabloSayfasi } from './tablo'

/** How a spreadsheet in a container begins: XLSX and ODS, then XLS. Anything else would be taken for text. */
const XLS = [0xd0, 0xcf, 0x11, 0xe0]
const ZIP = [0x50, 0x4b, 3, 4]
const KAPLAR = [ZIP, XLS]

configure({ useWebWorkers: false })
/** Whether more comes out of an archive than this. Fails when it is more than the archive says itself. */
async function dahaBuyukMu(arsiv: Blob, enFazla: number): Promise<boolean> {
  const girdiler = await new ZipReader(new BlobReader(arsiv)).getEntries()
  const boy = girdiler.reduce((toplam, { uncompressedSize }) => toplam + uncompressedSize, 0)
  if (boy > enFazla) return true
  for (const girdi of girdiler) if (!girdi.directory) await girdi.getData(new WritableStream())
  return false
}

const DENETIM_ISARETLERI = /[^\P{Cc}\s]/gu
/** Names typed by different hands are one name only when they are written alike. */
const duzelt = (metin: string): string =>
  metin.replace(DENETIM_ISARETLERI, '').normalize('NFC').replace(/\s+/g, ' ').trim()

function hucreMetni({ t, v, w, z }: CellObject): string {
  if (t === 'e') return w ?? ''
  // Excel makes a date of the class 5/1.
  if (t === 'd') return `${(v as Date).getUTCDate()}/${(v as Date).getUTCMonth() + 1}`
  if (t !== 'n') return duzelt(`${v ?? ''}`)
  if (z !== undefined && SSF.is_date(`${z}`)) {
    const { d, m, y } = SSF.parse_date_code(v as number) ?? {}
    // The class 8/13 has become a month of 2013.
    if (d) return /d/i.test(`${z}`) ? `${d}/${m}` : `${m}/${y! % 100}`
  }
  // The value, not its formatted text: "5,321,234,567" is no phone number.
  return `${Number((v as number).toPrecision(15))}`
}

/** Workbooks as Excel 95 wrote them have Turkish letters of one byte, which are read as Western ones. */
function harfleriDuzelt(kitap: WorkBook): void {
  const cozucu = new TextDecoder('windows-1254')
  const hucreler = Object.values(kitap.Sheets).flatMap(sayfa =>
    ((sayfa['!data'] ?? []) as CellObject[][]).flat(),
  )
  for (const hucre of hucreler)
    if (hucre?.t === 's')
      hucre.v = cozucu.decode(Uint8Array.from(`${hucre.v}`, harf => harf.charCodeAt(0)))
}

const satirYap = (no: number, hucreler: readonly string[]): TabloSatiri[] =>
  hucreler.some(Boolean) ? [{ no, hucreler: Array.from(hucreler, metin => metin ?? '') }] : []

function sayfaOku(sayfa: WorkSheet): TabloSatiri[] {
  const satirlar: string[][] = []
  // Only cells that exist: a sheet can claim a million rows when its colours go that far.
  ;((sayfa['!data'] ?? []) as CellObject[][]).forEach((satir, no) => {
    const hucreler: string[] = []
    satir.forEach((hucre, sutun) => {
      const metin = hucreMetni(hucre)
      if (metin) hucreler[sutun] = metin
    })
    if (hucreler.length > 0) satirlar[no] = hucreler
  })
  // A class that is written once beside its forty students.
  for (const { s, e } of sayfa['!merges'] ?? []) {
    const metin = satirlar[s.r]?.[s.c]
    if (metin)
      for (let no = s.r + 1; no <= Math.min(e.r, satirlar.length - 1); no++)
        if (satirlar[no]) satirlar[no]![s.c] ??= metin
  }
  const dolular: TabloSatiri[] = []
  satirlar.forEach((hucreler, no) => {
    dolular.push(...satirYap(no + 1, hucreler))
  })
  return dolular
}

const XML_KITABI = /<(?:\w+:)?Workbook\b/
const SECENEKLER = { dense: true, raw: true, cellNF: true, cellText: false, cellFormula: false }

export const islemler = {
  /** Undefined when there is no table in the file, or it is damaged. */
  async oku(dosya: Blob, enFazlaBayt: number): Promise<TabloSayfasi[] | 'cokBuyuk' | undefined> {
    if (dosya.size > enFazlaBayt) return 'cokBuyuk'
    const baytlar = new Uint8Array(await dosya.arrayBuffer())
    const basiMi = (kap: readonly number[]) => kap.every((bayt, i) => baytlar[i] === bayt)
    const kapli = KAPLAR.some(basiMi)
    const metin = kapli ? undefined : metinCoz(baytlar)
    if (!kapli && metin === undefined) return undefined
    if (metin !== undefined && !metin.trimStart().startsWith('<')) {
      const satirlar = csvOku(metin).flatMap((satir, i) => satirYap(i + 1, satir.map(duzelt)))
      return [{ ad: '', satirlar }]
    }
    try {
      if (basiMi(ZIP) && (await dahaBuyukMu(dosya, enFazlaBayt))) return 'cokBuyuk'
      const kitap =
        metin === undefined
          ? read(baytlar, { ...SECENEKLER, type: 'array' })
          : read(XML_KITABI.test(metin) ? metin : webSayfasiniSadelestir(metin), {
              ...SECENEKLER,
              type: 'string',
            })
      if (basiMi(XLS) && !CFB.find(CFB.read(baytlar, { type: 'array' }), 'Workbook'))
        harfleriDuzelt(kitap)
      return kitap.SheetNames.map(ad => ({ ad, satirlar: sayfaOku(kitap.Sheets[ad]!) }))
    } catch (hata) {
      console.warn('Spreadsheet', hata)
      return undefined
    }
  },
}
isciOl(islemler)
