/*
 * Checks length, credits and counter text around the points where another credit begins.
 */
import { expect, test } from 'vitest'
import { smsKarakterSayisi, smsKontorSayisi, smsSayaci } from './smsKontoru'

// For 1000 letters: 845 beyond the first 155 need 6 more credits of 147, so 7, with 1037 − 1000 =
// 37 left. The 6 caps nothing.
test.each<[string, string, string]>([
  ['', 'Kalan : 155/155', 'Kontör : 1/6'],
  ['a'.repeat(155), 'Kalan : 0/155', 'Kontör : 1/6'],
  ['a'.repeat(156), 'Kalan : 146/147', 'Kontör : 2/6'],
  [`ş${'a'.repeat(154)}`, 'Kalan : 146/147', 'Kontör : 2/6'],
  ['a'.repeat(302), 'Kalan : 0/147', 'Kontör : 2/6'],
  ['a'.repeat(303), 'Kalan : 146/147', 'Kontör : 3/6'],
  ['a'.repeat(1000), 'Kalan : 37/147', 'Kontör : 7/6'],
])('a message costs by its length (%#)', (metin, kalan, kontor) => {
  expect(smsSayaci(metin)).toEqual({ kalan, kontor })
  expect(kontor).toContain(` ${smsKontorSayisi(metin)}/`)
})

test('some letters count twice', () => {
  expect(['{}', '\r\n', 'çğışŞĞİ€', 'ÇöÖüÜI'].map(smsKarakterSayisi)).toEqual([4, 4, 16, 6])
})
