/*
 * Checks that `ondalikYuvarla` rounds halves away from zero, also where a binary fraction lands
 * just below the half.
 */
import { expect, test } from 'vitest'
import { ondalikYuvarla } from './sayilar'

/**
 * Adds one by one, so the error of each addition can pile up; `adet * puan` would round only once.
 */
const topla = (adet: number, puan: number) =>
  Array.from({ length: adet }, () => puan).reduce((toplam, sayi) => toplam + sayi, 0)

test.each([
  [2.25, 1, 2.3],
  [-2.5, 0, -3],
  [62.49, 0, 62],
  // 62.5, 31.25 and 1.005, each a little less as the computer counts.
  [topla(15, 100 / 24), 0, 63],
  [topla(15, 100 / 48), 1, 31.3],
  [1.005, 2, 1.01],
])('%d with %d decimals is %d: a half is rounded away from zero', (sayi, basamak, yuvarlanmis) =>
  expect(ondalikYuvarla(sayi, basamak)).toBe(yuvarlanmis),
)
