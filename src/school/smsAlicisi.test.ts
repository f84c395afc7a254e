/*
 * Checks which numbers a choice of receivers yields, from the stored texts to the digits that are
 * dialled, including the fallback from one parent to the other.
 */
import { beforeAll, expect, test } from 'vitest'
import { kutuDeposunuBaslat } from '../store/kutular'
import { secimTelefonlari } from './smsAlicisi'

// Needed first, as reading a number looks up its expected length in the settings.
beforeAll(() => kutuDeposunuBaslat())

const anne = '5321234567'
const baba = '5421234567'

test.each([
  [1, [anne]],
  [4, [anne]],
  [5, [baba]],
  [6, [anne, baba]],
  [7, [anne, baba]],
])('choice %i means the numbers that can be used', (alici, beklenen) => {
  // The student's number has 2 digits instead of 10, so choice 7 yields only two.
  const ogrenci = { telefonAnne: anne, telefonBaba: baba, telefonOgrenci: '12' }
  expect(secimTelefonlari(ogrenci, alici)).toEqual(beklenen)
})

test('a number is told as it is dialled, whichever way it was stored', () => {
  const ogrenci = { telefonAnne: '0532 123 45 67', telefonBaba: '', telefonOgrenci: '' }
  expect(secimTelefonlari(ogrenci, 1)).toEqual([anne])
})

test('a number of another length is replaced by that of the other parent, where the choice has one', () => {
  const ogrenci = { telefonAnne: '532', telefonBaba: baba, telefonOgrenci: '' }
  // Choice 1 has nobody else to turn to, 4 falls back to the father within its group, and 6 loses
  // the mother's group but keeps his.
  const secimler = [1, 4, 6].map(alici => secimTelefonlari(ogrenci, alici))
  expect(secimler).toEqual([[], [baba], [baba]])
})
