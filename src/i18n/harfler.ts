import { dilTurkceMi } from './yerel'

// In Turkish i pairs with İ and ı with I. Elsewhere İ must not become an i with a second dot.
const kucult = (metin: string, turkce: boolean) =>
  turkce ? metin.toLocaleLowerCase('tr') : metin.replaceAll('İ', 'i').toLowerCase()

/** In capitals. */
export const buyut = (metin: string, turkce = dilTurkceMi()): string =>
  turkce ? metin.toLocaleUpperCase('tr') : metin.toUpperCase()

// Most texts stand so already: changing all of a language file would hold up the start.
const ILK_HARFI_BUYUK = /^\P{Changes_When_Uppercased}\P{Changes_When_Lowercased}*$/u

/** The first letter as a capital, all others small. */
export function ilkHarfiBuyut(metin: string, turkce = dilTurkceMi()): string {
  if (ILK_HARFI_BUYUK.test(metin)) return metin
  const [ilk = ''] = metin
  return buyut(ilk, turkce) + kucult(metin.slice(ilk.length), turkce)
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
