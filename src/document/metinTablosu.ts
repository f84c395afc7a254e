import { dilEtiketi, uygulamaYereli } from '../i18n/yerel'
import type { RaporTablosu } from './raporTablosu'

/** Spreadsheet programs tell the encoding by it, or show broken letters. */
const BOM = '\ufeff'

const SONU = '\n\n\n'

/** In the digits of any language. These begin like formulas, but nothing in them runs. */
const SAYI = /^(?:-|(?:% )?[-+]?\p{Nd}+(?:[.,٫]\p{Nd}+)*(?: ?%)?)\s*$/u
/** Of a number with one point, not of a date. */
const NOKTA = /(?<=^\P{Nd}*\p{Nd}+)\.(?=\p{Nd}+\P{Nd}*$)/u
/**
 * Also behind a comma, tab or line break: in another language the same program begins a new cell there. Signs that
 * nobody sees are left out when it is opened.
 */
const FORMUL_BASI = /(?=[=+\-@])(?<=(?:^|[,\t\r\n])[\s\p{C}]*)/gu

/** A student's name could send the others' data away when the file is opened: with an apostrophe it is a text. */
const formulsuz = (metin: string): string => metin.replace(FORMUL_BASI, "'")

/** A spreadsheet program reads numbers by the rules of its language: in Turkish, 8.5 is the 8th of May. */
const ondalikIsareti = (): string =>
  new Intl.NumberFormat(dilEtiketi(uygulamaYereli()) ?? 'en', { numberingSystem: 'latn' })
    .formatToParts(0.5)
    .find(({ type }) => type === 'decimal')!.value

/** The one way into a CSV file. A cell that would shift the columns is quoted; all others stay as they are. */
function csvHucresi(hucre: string, ondalik: string): string {
  const metin = SAYI.test(hucre) ? hucre.replace(NOKTA, ondalik) : formulsuz(hucre)
  return /[;"\r\n]/.test(metin) ? `"${metin.replaceAll('"', '""')}"` : metin
}

/** What a table is about. A class test has no lesson to tell. */
const baslikMetinleri = ({ basliklar }: RaporTablosu): string[] =>
  [...basliklar.values()].filter(Boolean).map(ad => `${ad} `)

/** Tables as a CSV file: cells with ";" in between. */
export function csvYaz(tablolar: readonly RaporTablosu[]): string {
  const ondalik = ondalikIsareti()
  const satiriYaz = (satir: readonly string[]) =>
    `${satir.map(hucre => csvHucresi(hucre, ondalik)).join(';')}\n`
  return (
    BOM +
    tablolar
      .map(tablo => [baslikMetinleri(tablo), ...tablo.satirlar].map(satiriYaz).join('') + SONU)
      .join('')
  )
}

/** Tables as plain text: each column begins at one place in all of them. */
export function metinYaz(tablolar: readonly RaporTablosu[]): string {
  const genislikler: number[] = []
  for (const { satirlar } of tablolar)
    for (const satir of satirlar)
      for (const [sutun, metin] of satir.entries())
        genislikler[sutun] = Math.max(genislikler[sutun] ?? 0, metin.length)
  return tablolar
    .map(tablo => {
      const ust = baslikMetinleri(tablo).join('')
      const govde = tablo.satirlar.map(satir =>
        satir.map((metin, sutun) => `${metin.padEnd(genislikler[sutun]!)} `).join(''),
      )
      return `${[ust, ...govde].join('\n')}\n${SONU}`
    })
    .join('')
}
