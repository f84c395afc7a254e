/*
 * Checks how the raw codes and mark positions of the engine become a paper or a reason why there
 * is none. The helpers build one native result for a small form and convert it, so each case
 * states only a code and the marks of its areas. A mark is a position in the pattern of its area;
 * negative values stand for nothing that could be told.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import { optikFormAlanTablosu, optikFormTablosu, sinavTablosu } from '../model/tablolar'
import { type OkunanKagit, okumaSonuclarinaCevir } from './okumaSonuclari'
import { BOS_DORTGEN } from './optikOkuyucuNative'

/**
 * An id of this size doesn't fit into 32 bits, so the results have to carry it unshortened.
 */
const sinav = yeniKayit(sinavTablosu, { id: 1_700_000_000_123 })
const form = {
  ...yeniKayit(optikFormTablosu),
  alanlar: [
    [1, 'ABCÇ'],
    [2, '0123456789'],
    [3, 'AB'],
    [4, 'AB'],
  ].map(([formAlanType, desen]) =>
    yeniKayit(optikFormAlanTablosu, { formAlanType, desen } as object),
  ),
}
/**
 * Each area is given as its type, its marks and, if it matters, its lesson, which is 0 otherwise.
 */
const cevir = (kod: number, ...isaretler: [tur: number, degerler: number[], dersId?: number][]) =>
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

/** A sheet that was read. */
const oku = (...isaretler: Parameters<typeof cevir> extends [number, ...infer I] ? I : never) =>
  cevir(1, ...isaretler) as OkunanKagit

// An empty place (-1) is kept between digits and trimmed at the ends, but one doubtful digit (-2)
// discards the whole number.
test.each([
  ['a blank stays within it', [0, 2, -1, 4], '02 4'],
  ['blanks around it go', [-1, 1, 2, -1], '12'],
  ["without its last digit it would be another student's", [1, 2, 3, -2], ''],
])('a number: %s', (_, degerler, numara) => {
  expect(oku([2, degerler]).kagit.numara).toBe(numara)
})

test('a letter of a name that can not be told is a blank', () => {
  // In 'ABCÇ' position 3 is Ç and 0 is A. The doubtful letter between them becomes a blank, and
  // the empty last place is trimmed.
  expect(oku([1, [3, -2, 0, -1]]).kagit.adSoyad).toBe('Ç A')
  // Of two symbols too, where the remainder is that of the first one.
  expect(oku([3, [1, -2, 0, -4]]).kagit.sinif).toBe('B A')
})

test('answers go to their lesson, two areas of one lesson into two results', () => {
  const { kagit } = oku([5, [0, -1, 3, -2], 7], [5, [], 7])
  expect(kagit.sinavId).toBe(sinav.id)
  // The doubtful -2 is stored as -1, like an unanswered question. Areas of the same lesson aren't
  // merged, and one without marks still gives a result with empty answers.
  expect(kagit.sonuclar).toMatchObject([
    { sinavId: sinav.id, dersId: 7, cevaplar: '0,-1,3,-1' },
    { sinavId: sinav.id, dersId: 7, cevaplar: '' },
  ])
})

// Without a clear mark the type falls back to 0, so kitapcikBos is needed to report that nothing
// was read.
test.each([
  ['marked', [1], 1, false],
  ['not marked', [-1], 0, true],
  ['marked twice', [-2], 0, true],
  ['without an answer', [], 0, true],
])('a booklet that is %s', (_, degerler, kitapcikType, kitapcikBos) => {
  expect(oku([4, degerler])).toMatchObject({ kagit: { kitapcikType }, kitapcikBos })
})

test('questions whose mark can not be told keep their places', () => {
  const { kagit } = oku([2, [-2]], [5, [-2, -1, 3, -3], 7], [5, [0], 8])
  // One list for each area of answers, holding positions from 0. The doubtful number before them
  // adds no list, and the empty -1 at position 1 isn't counted as doubtful.
  expect(kagit.belirsizler).toEqual([[0, 3], []])
})

test.each([
  [1, 'okundu'],
  [11, 'kirisik'],
  [12, 'ciftISaretli'],
])('code %i is a paper: %s', (kod, durum) => {
  expect(cevir(kod)).toMatchObject({ durum, kagit: { geciciResimYolu: 'gecici/a.jpeg' } })
})

// Codes 9, 10 and 13 keep waiting and name a reason; code 2 waits without one. The image path then
// stands on the result itself, as there is no paper to carry it.
test.each([
  [2, 'bekleniyor', undefined],
  [5, 'okunamadi', undefined],
  [9, 'bekleniyor', 'parlak'],
  [10, 'bekleniyor', 'koyu'],
  [13, 'bekleniyor', 'odaksiz'],
  [14, 'okunamadi', undefined],
])('code %i is none: %s, %s', (kod, durum, neden) => {
  expect(cevir(kod)).toMatchObject({ durum, neden, resimYolu: 'gecici/a.jpeg' })
  expect(cevir(kod)).not.toHaveProperty('kagit')
})
