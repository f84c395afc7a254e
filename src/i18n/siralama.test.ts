/*
 * Checks the reading order of names, classes and missing texts, in both directions and in two
 * languages.
 */
import { beforeEach, expect, test } from 'vitest'
import { dogalKarsilastir, yonluSirala } from './siralama'
import { platformYereliniAyarla } from './yerel'

// Turkish is only the phone's language here; a chosen language would take precedence over it.
beforeEach(() => platformYereliniAyarla('tr'))

test.each([
  ['names by the alphabet', ['Ahmet', 'Çağla', 'Işık', 'İbrahim', 'Şule', 'Zeynep']],
  ['classes by their number', ['2-A', '9-A', '9-B', '10-A']],
  ['questions by their number', ['Soru 2', 'Soru 10', 'Soru 10 b']],
  ['what stands before the number first', ['A2', 'A10', 'B1']],
  ['a name before the longer one that begins with it', ['Ali', 'Ali Veli']],
  ['numbers before words', ['-3', '2', '5', 'abc']],
  ['very long numbers by their digits', ['x9007199254740992', 'x9007199254740993']],
  ['numbers behind a hyphen by their value', ['A-2', 'A-10']],
  ['names with and without numbers', ['5 Mart', 'Ali', 'Ali 2', 'Ali 10', 'Ali Can', 'Can 1']],
  ['what is missing last', ['Zeynep', null, undefined]],
])('%s', (_, sirali) => {
  // Sorting is stable, so a comparison that returned 0 for everything would pass on the sorted
  // list; the reversed one catches it. An undefined entry never reaches the comparison, as
  // toSorted puts it last by itself.
  for (const karisik of [sirali, sirali.toReversed()])
    expect(yonluSirala(karisik, dogalKarsilastir, true)).toEqual(sirali)
})

test('a descending order is the exact reverse', () => {
  expect(yonluSirala(['9', '10', '1'], dogalKarsilastir, false)).toEqual(['10', '9', '1'])
})

test('the order follows the language of the app', () => {
  const harfler = ['z', 'ö', 'o']
  expect(yonluSirala(harfler, dogalKarsilastir, true)).toEqual(['o', 'ö', 'z'])
  // Swedish places ö after z, so the kept collator has to be rebuilt when the locale changes.
  platformYereliniAyarla('sv')
  expect(yonluSirala(harfler, dogalKarsilastir, true)).toEqual(['o', 'z', 'ö'])
})
