import { expect, test } from 'vitest'
import { esitlemedenOku, esitlemeMetni, satirHaritasi } from './bicimler'
import { yeniKayit } from './tablo'
import { ogrenciTablosu, onlineSinavKatilimciTablosu } from './tablolar'

const ogrenci = yeniKayit(ogrenciTablosu, {
  id: 1_798_700_107_709,
  degisimZamani: 1_798_700_107,
  okulId: 4,
  adSoyad: 'Işıl İnce',
  numara: 12,
  sinif: '9-A',
  telefonAnne: '0532',
  resim: Uint8Array.of(1),
  email: 'isil@okul.tr',
  hesapId: 9,
})

test('a student is sent without the photo, with the letters behind it moved up', () => {
  expect(JSON.parse(esitlemeMetni(ogrenciTablosu, ogrenci))).toEqual({
    a: 1_798_700_107_709,
    b: 1_798_700_107,
    c: 4,
    d: 'Işıl İnce',
    e: 12,
    f: '9-A',
    g: '0532',
    h: null,
    k: null,
    l: 'isil@okul.tr',
    m: 9,
  })
})

test('blanks around a text are not stored, and no class is none, but no e-mail an empty text', () => {
  const satir = satirHaritasi(ogrenciTablosu, { adSoyad: ' Işıl ', sinif: ' ', email: '' })
  expect(satir).toEqual({ d: 'Işıl', f: null, m: '' })
})

test('the two links of a participant are sent the other way round than they are stored', () => {
  const katilimci = yeniKayit(onlineSinavKatilimciTablosu, { sinavId: 9, hesapId: 7 })
  expect(satirHaritasi(onlineSinavKatilimciTablosu, katilimci)).toMatchObject({ c: 9, d: 7 })
  const gonderilen = JSON.parse(esitlemeMetni(onlineSinavKatilimciTablosu, katilimci))
  expect(gonderilen).toMatchObject({ c: 7, d: 9 })
  expect(esitlemedenOku(onlineSinavKatilimciTablosu, gonderilen)).toEqual(katilimci)
})

test('what a document leaves out is empty, what it has too much is passed over', () => {
  const { resim: _, ...bos } = yeniKayit(ogrenciTablosu, { id: 5 })
  expect(esitlemedenOku(ogrenciTablosu, { a: 5, q: 1, constructor: 2 })).toEqual(bos)
})

test.each([
  ['a text for a number', { a: 5, e: '12' }, 'Ogrenci 5: numara'],
  ['a fraction for a whole number', { a: 5, e: 1.5 }, 'Ogrenci 5: numara'],
  ['a yes for a number', { a: 5, m: true }, 'Ogrenci 5: hesapId'],
  ['a number for a text', { a: 5, d: 1 }, 'Ogrenci 5: adSoyad'],
  ['an id that leaves none for later records', { a: 2 ** 53 - 1 }, "can't be an id"],
  ['a list', { a: [1] }, 'Ogrenci undefined: id'],
  ['a text for the record', 'a', 'Ogrenci'],
  ['nothing', null, 'Ogrenci'],
])('a document with %s is refused, and the error says where', (_, nesne, yer) => {
  expect(() => esitlemedenOku(ogrenciTablosu, nesne)).toThrow(yer)
})
