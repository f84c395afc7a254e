/*
 * Pins down how a record becomes a map of letters for the database, and how a map from the sync is
 * read, filled up or refused.
 */
import { expect, test } from 'vitest'
import { esitlemedenOku, satirHaritasi } from './bicimler'
import { yeniKayit } from './tablo'
import { ogrenciTablosu } from './tablolar'

test('blanks around a text are not stored, and no class is none, but no e-mail an empty text', () => {
  // Trimming comes first, so the blank class turns empty and then null. Fields not given get no
  // letter at all.
  const satir = satirHaritasi(ogrenciTablosu, { adSoyad: ' Işıl ', sinif: ' ', email: '' })
  expect(satir).toEqual({ d: 'Işıl', f: null, m: '' })
})

test('what a document leaves out is empty, what it has too much is passed over', () => {
  // A missing picture is left out when read, not set to null as in a new record.
  const { resim: _, ...bos } = yeniKayit(ogrenciTablosu, { id: 5 })
  expect(esitlemedenOku(ogrenciTablosu, { a: 5, q: 1, constructor: 2 })).toEqual(bos)
})

// Letters here are those of the sync: `m` is `hesapId`, though in the database row above it is the
// e-mail. The two large ids pass the column's range and fail only at the limit of 2 ** 45. For the
// list, `id` itself is refused before it is set, hence "undefined".
test.each([
  ['a text for a number', { a: 5, e: '12' }, 'Ogrenci 5: numara'],
  ['a fraction for a whole number', { a: 5, e: 1.5 }, 'Ogrenci 5: numara'],
  ['a yes for a number', { a: 5, m: true }, 'Ogrenci 5: hesapId'],
  ['a number for a text', { a: 5, d: 1 }, 'Ogrenci 5: adSoyad'],
  ['an id that leaves none for later records', { a: 2 ** 53 - 1 }, "can't be an id"],
  ['an id that leaves few', { a: 2 ** 52 }, "can't be an id"],
  ['a time that no calendar has', { a: 5, b: 1e13 }, 'Ogrenci 5: degisimZamani'],
  ['a list', { a: [1] }, 'Ogrenci undefined: id'],
  ['a text for the record', 'a', 'Ogrenci'],
  ['nothing', null, 'Ogrenci'],
])('a document with %s is refused, and the error says where', (_, nesne, yer) => {
  expect(() => esitlemedenOku(ogrenciTablosu, nesne)).toThrow(yer)
})
