/** Bytes that no text has: whatever the file's name says, it is a picture or the like. */
const IKILI = /[^\P{Cc}\s]/u

/** The text of a file, in the encodings that spreadsheet programs write. Undefined when it holds no text. */
export function metinCoz(baytlar: Uint8Array): string | undefined {
  const [ilk, ikinci] = baytlar
  const utf16 = ilk === 0xff && ikinci === 0xfe ? 'utf-16le' : 'utf-16be'
  const metin =
    (ilk === 0xff && ikinci === 0xfe) || (ilk === 0xfe && ikinci === 0xff)
      ? new TextDecoder(utf16).decode(baytlar)
      : harfleriCoz(baytlar)
  return IKILI.test(metin) || metin.startsWith('%PDF') ? undefined : metin
}

/** A text that doesn't tell its encoding, or tells a wrong one. */
export function harfleriCoz(baytlar: Uint8Array, kodlama = 'utf-8'): string {
  try {
    return new TextDecoder(kodlama, { fatal: true }).decode(baytlar)
  } catch {
    // Excel in Turkish writes CSV files so, and old servers their pages.
    return new TextDecoder('windows-1254').decode(baytlar)
  }
}

const AYIRICILAR = [';', '\t', '|', ',']

/** What stands between the cells: it is in most lines. A comma in a few of them is part of an answer such as "A,C". */
function ayiriciBul(metin: string): string {
  const satirlar = metin.split(/\r\n?|\n/, 50).filter(Boolean)
  const [enCok] = AYIRICILAR.map(ayirici => ({
    ayirici,
    adet: satirlar.filter(satir => satir.includes(ayirici)).length,
  }))
    .filter(({ ayirici, adet }) => ayirici !== ',' || adet * 2 > satirlar.length)
    .toSorted((a, b) => b.adet - a.adet)
  return enCok!.ayirici
}

/** The cells of a CSV file, row by row. */
export function csvOku(metin: string): string[][] {
  const ayirici = ayiriciBul(metin)
  const satirlar: string[][] = [[]]
  const duz = `[^\\r\\n\\${ayirici}]*`
  // A cell in quotes may hold separators, line breaks and doubled quotes. A quote that no cell ends with belongs to a
  // name: it would take the next rows with it.
  const hucre = new RegExp(`(?:"((?:[^"]|"")*)" *|(${duz}))(\\${ayirici}|\\r\\n?|\\n|$)`, 'gy')
  while (hucre.lastIndex < metin.length) {
    const [, tirnakli, duzHucre = '', son] = hucre.exec(metin)!
    satirlar
      .at(-1)!
      .push(
        tirnakli?.replaceAll('""', '"') ??
          (duzHucre.startsWith('"') ? duzHucre.replaceAll('"', '') : duzHucre),
      )
    if (son !== ayirici) satirlar.push([])
  }
  return satirlar
}

const ISARETLER: Readonly<Record<string, string>> = {
  cedil: '\u0327',
  uml: '\u0308',
  circ: '\u0302',
  breve: '\u0306',
  dot: '\u0307',
}
const ISLEM_HARFLERI: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' }
const SATIR_ICI = '</?(?:a|b|em|font|i|label|span|strong|u)(?:\\s[^<>]*)?>'
const ETIKETTEN_SONRA = new RegExp(`(${SATIR_ICI})\\s+`, 'gi')
const ETIKETTEN_ONCE = new RegExp(`\\s+(?=${SATIR_ICI})`, 'gi')

/**
 * A web page as the spreadsheet reader takes it. That knows neither "&#214;" nor "&Ouml;", as many servers write Ö, and
 * joins the words of <span>Ali</span> <span>Can</span>.
 */
export const webSayfasiniSadelestir = (metin: string): string =>
  metin
    // What stands in the way of a tag would be looked through once for each of its blanks.
    .replace(/\s+/g, ' ')
    .replace(/&#(x?)([\da-f]+);/gi, (_, onaltilik, kod) => {
      const harf = String.fromCharCode(Number.parseInt(kod, onaltilik ? 16 : 10))
      return ISLEM_HARFLERI[harf] ?? harf
    })
    .replace(/&(?:inodot|imath);/g, 'ı')
    .replace(
      /&([a-z])(cedil|uml|circ|breve|dot);/gi,
      (_, harf, isaret) => harf + ISARETLER[isaret.toLowerCase()],
    )
    .replace(ETIKETTEN_SONRA, '$1&nbsp;')
    .replace(ETIKETTEN_ONCE, '&nbsp;')
