import type { DosyaSorusu } from './gelenAnahtar'

const HARFLER = [...'ABCDE']

const cocuklar = (oge: Element, ad: string) =>
  [...oge.children].filter(({ tagName }) => tagName === ad)

const icMetin = (oge: Element, ad: string) => cocuklar(oge, ad)[0]?.textContent.trim() ?? ''

/** 0 stands for what is no number: no booklet and no question has it. */
const tamSayi = (oge: Element, ad: string) => {
  const metin = icMetin(oge, ad)
  return /^\d{1,6}$/.test(metin) ? Number(metin) : 0
}

/** All letters that stand in the text count. */
const yanitOku = (metin: string) =>
  HARFLER.reduce((yanit, harf, i) => yanit + (metin.includes(harf) ? 2 ** (i + 1) : 0), 0)

/** The key of a single lesson, as programs on computers write it; nothing when the text is no such document. */
export function cevapAnahtariXmlOku(metin: string): DosyaSorusu[] | undefined {
  const belge = new DOMParser().parseFromString(metin.trimStart(), 'text/xml')
  // It never throws: a text that is no XML becomes a document that says so.
  if (belge.querySelector('parsererror')) return undefined
  // Read once for each group around it, a question in thousands of them would end the page.
  const gruplar = [...belge.querySelectorAll('Grup')].filter(
    ({ parentElement }) => !parentElement?.closest('Grup'),
  )
  const sorular = gruplar.flatMap(grup => {
    const kitapcik = tamSayi(grup, 'Ad')
    // Only questions of the first booklet can be matched to.
    const eslesir = kitapcik > 1 && tamSayi(grup, 'Referans') === 1
    const ogeler = cocuklar(grup, 'Sorular').flatMap(liste => cocuklar(liste, 'Soru'))
    return ogeler.map(soru => ({
      dersAd: null,
      kitapcikType: kitapcik - 1,
      soruNo: tamSayi(soru, 'SoruNo'),
      referansSoruNo: eslesir ? tamSayi(soru, 'ReferansNo') : 0,
      yanitType: yanitOku(icMetin(soru, 'Yanit')),
    }))
  })
  return sorular.length > 0 ? sorular : undefined
}
