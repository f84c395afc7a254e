/*
 * Feeds series of readings of one small area to okumalariOyla and compares the code and the values
 * it settles on. Undefined is expected where more readings are needed.
 */
import { expect, test } from 'vitest'
import { okumalariOyla } from './okumaOylamasi'
import { BOS_SONUC } from './optikOkuyucuNative'

/** A reading of one area. */
const okunan = (kod: number, ...degerler: number[]) => ({
  ...BOS_SONUC,
  kod,
  resimYolu: `${kod}`,
  isaretler: [{ formAlanType: 5, dersId: 0, degerler }],
})
/**
 * Code 1 is a reading without doubt, code 12 one with a double mark.
 */
const emin = (...degerler: number[]) => okunan(1, ...degerler)
const kararsiz = (...degerler: number[]) => okunan(12, ...degerler)

// Values below 0 have half a vote, and a winner needs more than two thirds. In the case that comes
// and goes, -1 gets 3 × 0.5 = 1.5 and 1 gets 2 of 3.5 votes; neither passes 2.33, so after five
// readings the place becomes -2 with code 12.
test.each([
  ['one reading says nothing', [emin(0, 1)], undefined],
  ['two that agree are enough', [emin(0, 1), emin(0, 1)], [1, 0, 1]],
  ['two that differ are not', [emin(0, 1), emin(0, -1)], undefined],
  [
    'the third outvotes noise that hid a mark in each',
    [emin(-1, 1, 2), emin(0, -1, 2), emin(0, 1, -1)],
    [1, 0, 1, 2],
  ],
  [
    'what was read before the focus settled counts no more',
    [...Array(9).fill(kararsiz(0, -2)), emin(0, 1), emin(0, 1), emin(0, 1)],
    [1, 0, 1],
  ],
  ['a doubt weighs less than a mark', [kararsiz(0, -2), emin(0, 1), kararsiz(-2, 1)], [1, 0, 1]],
  [
    'a mark that comes and goes is in doubt',
    [emin(0, -1), emin(0, 1), emin(0, -1), emin(0, -1), emin(0, 1)],
    [12, 0, -2],
  ],
  ['what is marked twice stays so', [kararsiz(0, -2), kararsiz(0, -2)], [12, 0, -2]],
  ['unless the teacher counts that as any mark', [emin(0, -2), emin(0, -2)], [1, 0, -2]],
])('%s', (_, okumalar, beklenen) => {
  const sonuc = okumalariOyla(okumalar)
  expect(sonuc && [sonuc.kod, ...sonuc.isaretler[0]!.degerler]).toEqual(beklenen)
})
