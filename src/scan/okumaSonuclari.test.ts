import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import { optikFormAlanTablosu, optikFormTablosu, sinavTablosu } from '../model/tablolar'
import { okumaSonuclarinaCevir } from './okumaSonuclari'
import { BOS_DORTGEN } from './optikOkuyucuNative'

const sinav = yeniKayit(sinavTablosu, { id: 1_700_000_000_123 })
const form = {
  ...yeniKayit(optikFormTablosu),
  alanlar: [
    [1, 'ABCÇ'],
    [2, '0123456789'],
    [4, 'AB'],
  ].map(([formAlanType, desen]) =>
    yeniKayit(optikFormAlanTablosu, { formAlanType, desen } as object),
  ),
}
const oku = (kod: number, ...isaretler: [tur: number, degerler: number[], dersId?: number][]) =>
  okumaSonuclarinaCevir(sinav, form, [
    {
      kod,
      resimYolu: 'gecici/a.jpeg',
      isaretler: isaretler.map(([formAlanType, degerler, dersId = 0]) => ({
        formAlanType,
        degerler,
        dersId,
      })),
      cerceve: BOS_DORTGEN,
      koseSembolleri: [],
      ortaSembolleri: [],
    },
  ])[0]!

test.each([
  ['a blank stays within it', [0, 2, -1, 4], '02 4'],
  ['blanks around it go', [-1, 1, 2, -1], '12'],
  ["without its last digit it would be another student's", [1, 2, 3, -2], ''],
])('a number: %s', (_, degerler, numara) => {
  expect(oku(1, [2, degerler]).kagit!.numara).toBe(numara)
})

test('a letter of a name that can not be told is a blank', () => {
  expect(oku(1, [1, [3, -2, 0, -1]]).kagit!.adSoyad).toBe('Ç A')
})

test('answers go to their lesson, two areas of one lesson into two results', () => {
  const { kagit } = oku(1, [5, [0, -1, 3, -2], 7], [5, [], 7])
  expect(kagit!.sonuclar).toMatchObject([
    { sinavId: sinav.id, dersId: 7, cevaplar: '0,-1,3,-1' },
    { sinavId: sinav.id, dersId: 7, cevaplar: '' },
  ])
})

test.each([
  ['marked', [1], 1, false],
  ['not marked', [-1], 0, true],
  ['marked twice', [-2], 0, true],
  ['without an answer', [], 0, true],
])('a booklet that is %s', (_, degerler, kitapcikType, kitapcikBos) => {
  expect(oku(1, [4, degerler])).toMatchObject({ kagit: { kitapcikType }, kitapcikBos })
})

test.each([
  [1, 'okundu', {}],
  [2, 'bekleniyor', {}],
  [5, 'okunamadi', {}],
  [9, 'bekleniyor', { cokParlak: true }],
  [10, 'bekleniyor', { cokKoyu: true }],
  [11, 'kirisik', {}],
  [12, 'ciftISaretli', {}],
  [13, 'bekleniyor', { odaklaniyor: true }],
  [14, 'okunamadi', {}],
])('code %i means %s', (kod, durum, isaretler) => {
  const bayraklar = { cokParlak: false, cokKoyu: false, odaklaniyor: false, ...isaretler }
  expect(oku(kod)).toMatchObject({
    durum,
    ...bayraklar,
    kagit: { geciciResimYolu: 'gecici/a.jpeg' },
  })
})
