/*
 * Checks the capitals and the search folding of texts, with Turkish and other rules side by side.
 */
import { expect, test } from 'vitest'
import { ilkHarfiBuyut, katla, kelimeleriBuyukHarfleBaslat } from './harfler'
import { platformYereliniAyarla } from './yerel'

test.each([
  ['', '', ''],
  ['i', 'İ', 'I'],
  ['istanbul', 'İstanbul', 'Istanbul'],
  ['ILIK SU', 'Ilık su', 'Ilik su'],
  ['İZMİR', 'İzmir', 'İzmir'],
  ['Silindi. Işık 2. Sırada', 'Silindi. Işık 2. sırada', 'Silindi. Işık 2. sırada'],
])('"%s" begins with a capital: Turkish "%s", else "%s"', (metin, turkce, baskaDil) => {
  expect(ilkHarfiBuyut(metin, true)).toBe(turkce)
  expect(ilkHarfiBuyut(metin, false)).toBe(baskaDil)
})

test('every word of a title begins with a capital, and runs of blanks become one', () => {
  // The title function takes no language of its own, so the locale has to be set first.
  platformYereliniAyarla('tr')
  expect(kelimeleriBuyukHarfleBaslat('  ilk   IŞIK ')).toBe(' İlk Işık ')
})

test('a search takes i, ı, I and İ for one letter, but keeps all others apart', () => {
  // The last spelling is an i with a separate dot: upper case and NFC join the two into İ, which
  // then becomes I.
  expect(
    new Set(['ibrahim', 'IBRAHIM', 'İBRAHİM', 'ıbrahım', 'i\u0307brahim'].map(katla)).size,
  ).toBe(1)
  expect(katla('ŞÜKRÜ')).toBe(katla('şükrü'))
  expect(katla('koç')).not.toBe(katla('koc'))
})
