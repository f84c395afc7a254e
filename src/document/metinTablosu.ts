import type { RaporTablosu } from './raporTablosu'

/** Spreadsheet programs tell the encoding by it, or show broken letters. */
const BOM = '\ufeff'

const SONU = '\n\n\n'

/** In the digits of any language. These begin like formulas, but nothing in them runs. */
const SAYI = /^(?:-|[-+]?\p{Nd}+(?:[.,٫]\p{Nd}+)*%?)\s*$/u
/** Also behind a comma, tab or line break: in another language the same program begins a new cell there. */
const FORMUL_BASI = /(?=[=+\-@])(?<=(?:^|[,\t\r\n])\s*)/g

/** A student's name could send the others' data away when the file is opened: with an apostrophe it is a text. */
const formulsuz = (metin: string): string =>
  SAYI.test(metin) ? metin : metin.replace(FORMUL_BASI, "'")

/** The one way into a CSV file. A cell that would shift the columns is quoted; all others stay as they are. */
function csvHucresi(hucre: string): string {
  const metin = formulsuz(hucre)
  return /[;"\r\n]/.test(metin) ? `"${metin.replaceAll('"', '""')}"` : metin
}

/** Tables as a CSV file: cells with ";" in between. */
export const csvYaz = (tablolar: readonly RaporTablosu[]): string =>
  BOM +
  tablolar
    .map(({ basliklar, satirlar }) =>
      [[...basliklar.values()].map(ad => `${ad} `), ...satirlar]
        .map(satir => `${satir.map(csvHucresi).join(';')}\n`)
        .join(''),
    )
    .map(tablo => tablo + SONU)
    .join('')

/** Tables as plain text: each column begins at one place in all of them. */
export function metinYaz(tablolar: readonly RaporTablosu[]): string {
  const genislikler: number[] = []
  for (const { satirlar } of tablolar)
    for (const satir of satirlar)
      for (const [sutun, metin] of satir.entries())
        genislikler[sutun] = Math.max(genislikler[sutun] ?? 0, metin.length)
  return tablolar
    .map(({ basliklar, satirlar }) => {
      const ust = [...basliklar.values()].map(ad => `${ad} `).join('')
      const govde = satirlar.map(satir =>
        satir.map((metin, sutun) => `${metin.padEnd(genislikler[sutun]!)} `).join(''),
      )
      return `${[ust, ...govde].join('\n')}\n${SONU}`
    })
    .join('')
}
