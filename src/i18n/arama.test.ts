/*
 * Checks that a search word and the text it should find fold to equal strings, despite numerals,
 * case, circumflex or blanks.
 */
import { expect, test } from 'vitest'
import { aramaIcinKatla } from './arama'

test.each([
  ['lale', 'Lâle'],
  ['lâle ', 'Lale'],
  ['١٢', '12'],
  ['۱۲', '12'],
  ['௧௨', '12'],
  ['IŞIL', 'ışıl'],
])('"%s" finds "%s"', (aranan, metin) => {
  expect(aramaIcinKatla(metin)).toBe(aramaIcinKatla(aranan))
})

test('letters with other marks stay apart', () => {
  expect(aramaIcinKatla('koç')).not.toBe(aramaIcinKatla('koc'))
})
