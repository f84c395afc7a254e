// @ts-check
// Writes public/assets/yaziTipleri.json, the fonts that a teacher can choose for reports. It is given google-fonts.json
// of the package google-fonts-complete: node scripts/yaziTipleri.mjs FILE
import { readFileSync, writeFileSync } from 'node:fs'

/** The scripts for which there are samples, in their order. */
const ALT_KUMELER =
  'arabic bengali chinese-hongkong chinese-simplified chinese-traditional cyrillic cyrillic-ext devanagari greek greek-ext gujarati gurmukhi hebrew japanese kannada korean latin latin-ext malayalam myanmar oriya sinhala tamil telugu thai tibetan vietnamese'.split(
    ' ',
  )
/** Those that most teachers know come first, barcodes last. */
const ILKLER = [
  'Roboto',
  'Open Sans',
  'Noto Sans JP',
  'Lato',
  'Montserrat',
  'Poppins',
  'Noto Sans',
  'Noto Sans HK',
  'M PLUS Rounded 1c',
  'M PLUS 1p',
]
const SONLAR = ['Libre Barcode EAN13 Text', 'Qahiri', 'Uchen']
const ADRES = /^https:\/\/[^/]+\/s\/(.+\.(?:ttf|otf))$/

const [, , dosya = ''] = process.argv
const aileler = JSON.parse(readFileSync(dosya, 'utf8'))
/** @param {string} ad */
const yeri = ad => {
  const ilk = ILKLER.indexOf(ad)
  if (ilk >= 0) return ilk - ILKLER.length
  return SONLAR.indexOf(ad) + 1
}
const fontlar = Object.entries(aileler)
  .flatMap(([ad, { subsets, variants }]) => {
    const altKumeler = ALT_KUMELER.flatMap((alt, sira) => (subsets.includes(alt) ? sira : []))
    const kalinliklar = variants.normal ?? Object.values(variants)[0]
    const { url } = kalinliklar[400] ?? Object.values(kalinliklar)[0]
    const yol = ADRES.exec(url.ttf)?.[1]
    return altKumeler.length > 0 && yol ? [[ad, altKumeler, yol]] : []
  })
  .sort((a, b) => yeri(`${a[0]}`) - yeri(`${b[0]}`))
writeFileSync(
  new URL('../public/assets/yaziTipleri.json', import.meta.url),
  `${JSON.stringify({ altKumeler: ALT_KUMELER, fontlar })}\n`,
)
console.log(`${fontlar.length} fonts`)
