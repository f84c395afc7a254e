import { dilTurkceMi } from './yerel'

// In Turkish i pairs with İ and ı with I. Elsewhere İ must not become an i with a second dot.
const kucult = (metin: string, turkce: boolean) =>
  turkce ? metin.toLocaleLowerCase('tr') : metin.replaceAll('İ', 'i').toLowerCase()

/** Names and abbreviations, which have their capitals wherever they stand, and where a further sentence begins. */
const ADLAR =
  /((?<!\p{L})(?:Google Drive|Google|Excel|Velmora|Toplu Sms Hesap|SMS|QR|İngilizce|Arapça)(?!\p{L})|(?<=\p{L}[.?!]\s)\p{Lu})/u

const adlarDisiniKucult = (metin: string, turkce: boolean) =>
  metin
    .split(ADLAR)
    .map((parca, sira) => (sira % 2 ? parca : kucult(parca, turkce)))
    .join('')

/** In capitals. */
export const buyut = (metin: string, turkce = dilTurkceMi()): string =>
  turkce ? metin.toLocaleUpperCase('tr') : metin.toUpperCase()

// Most texts stand so already: changing all of a language file would hold up the start.
const ILK_HARFI_BUYUK = /^\P{Changes_When_Uppercased}\P{Changes_When_Lowercased}*$/u

/** The first letter as a capital, all others small, but for names. */
export function ilkHarfiBuyut(metin: string, turkce = dilTurkceMi()): string {
  if (ILK_HARFI_BUYUK.test(metin)) return metin
  const [ilk = ''] = metin
  return buyut(ilk, turkce) + adlarDisiniKucult(metin, turkce).slice(ilk.length)
}

/** Every Word With A Capital; runs of blanks become one. */
export const kelimeleriBuyukHarfleBaslat = (metin: string): string =>
  metin
    .replace(/ +/g, ' ')
    .split(' ')
    .map(kelime => ilkHarfiBuyut(kelime))
    .join(' ')

/** What two texts are compared by in every search and import: letter case doesn't count, and i, ı, I and İ are one letter. */
export const katla = (metin: string): string =>
  metin.toUpperCase().normalize('NFC').replaceAll('İ', 'I')

/** The same without marks: many programs write Ç as C. */
export const duzHarflereKatla = (metin: string): string =>
  katla(metin).normalize('NFD').replace(/\p{M}/gu, '')
