/*
 * Checks sayfaDuzeniHesapla by its numbers: the page size, how many sheets it holds and where the
 * last one begins. The first table joins sheets, so paper and reduction decide the count. The
 * second puts one sheet on the page, so corner and turning matter too. Both go through `duzen`,
 * which makes a list of five whole numbers out of a layout.
 */
import { expect, test } from 'vitest'
import { type SayfaSecenekleri, sayfaDuzeniHesapla } from './sayfaDuzeni'

const DIK = { x: 0, y: 0, genislik: 20, yukseklik: 30 }
const YATIK = { x: 0, y: 0, genislik: 30, yukseklik: 20 }
/**
 * With `formlariBirlestir` the place is ignored, so 3 (bottom right) counts only in `tek`.
 */
const birlesik = { boyut: 0, formlariBirlestir: true, formKonumu: 3, yerlesim: 0 }
const tek = { ...birlesik, formlariBirlestir: false }

/** Size of the page, how many sheets, and where the last one begins; all in thirds of a cell, as large as a gap. */
const duzen = (sayfa: typeof DIK, kagit: number, secenekler: SayfaSecenekleri) => {
  const { genislik, yukseklik, yerler } = sayfaDuzeniHesapla(sayfa, kagit, secenekler)
  const son = yerler.at(-1)!
  // Gaps are thirds, so times 3 all becomes whole, and rounding takes away what floating point
  // leaves. Two upright sheets on A5 are 2 * 20 + 3 / 3 = 41 cells wide, which gives 123.
  return [genislik, yukseklik, son.x, son.y].map(sayi => Math.round(sayi * 3)).concat(yerler.length)
}

test.each([
  ['A4 is the page', DIK, 4, birlesik, [60, 90, 0, 0, 1]],
  ['A4, reduced', DIK, 4, { ...birlesik, boyut: 2 }, [123, 92, 62, 1, 2]],
  ['A5', DIK, 3, birlesik, [123, 92, 62, 1, 2]],
  ['A5 that lies', YATIK, 3, birlesik, [92, 123, 1, 62, 2]],
  ['A5, enlarged', DIK, 3, { ...birlesik, boyut: 1 }, [60, 90, 0, 0, 1]],
  ['A6', DIK, 2, birlesik, [123, 183, 62, 92, 4]],
  ['A7', DIK, 1, birlesik, [245, 183, 184, 92, 8]],
  ['A7, reduced', DIK, 1, { ...birlesik, boyut: 2 }, [245, 365, 184, 274, 16]],
  ['paper of no known size', DIK, 0, birlesik, [60, 90, 0, 0, 1]],
])('as many sheets as fit: %s', (_, sayfa, kagit, secenekler, beklenen) => {
  expect(duzen(sayfa, kagit, secenekler)).toEqual(beklenen)
})

// The page stays upright for A5: its sides 41 and 30.67 are sorted to 92 by 123. At the bottom
// right x is 30.67 - 20 - 0.33 = 10.33, so 31.
test.each([
  ['bottom right', DIK, 3, tek, [92, 123, 31, 32, 1]],
  ['top left', DIK, 3, { ...tek, formKonumu: 0 }, [92, 123, 1, 1, 1]],
  ['bottom left', DIK, 3, { ...tek, formKonumu: 1 }, [92, 123, 1, 32, 1]],
  ['turned, top right', DIK, 3, { ...tek, formKonumu: 2, yerlesim: 1 }, [92, 123, 1, 1, 1]],
  ['A4 that lies keeps both sides', YATIK, 4, tek, [90, 60, 0, 0, 1]],
  ['A4 that is turned keeps both sides', DIK, 4, { ...tek, yerlesim: 1 }, [90, 60, 0, 0, 1]],
])('one sheet on its page: %s', (_, sayfa, kagit, secenekler, beklenen) => {
  expect(duzen(sayfa, kagit, secenekler)).toEqual(beklenen)
})
