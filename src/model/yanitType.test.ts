/*
 * Tests how an answer code turns into accepted options, with its special values and a bit beyond
 * the reach of 32-bit operators, and when a key's questions count as answered.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import { cevapAnahtariTablosu } from '../model/tablolar'
import { cevapliAnahtarSayisi, kitapcikliCevapVarMi, yanitKabulEdiyorMu } from './yanitType'

test.each([
  ['A and B', 6, [0, 1]],
  ['all, when every answer is right', 1, [0, 1, 2, 3, 58]],
  ['all, when the question is cancelled', -1, [0, 1, 2, 3, 58]],
  ['none, when no answer was entered', 0, []],
  ['the 59th alone', 2 ** 59, [58]],
])('an answer code accepts %s', (_, yanitType, kabul) => {
  expect([0, 1, 2, 3, 58].filter(secenek => yanitKabulEdiyorMu(yanitType, secenek))).toEqual(kabul)
})

test('a question of another booklet counts once its answer is entered', () => {
  const soru = (kitapcikType: number, yanitType: number) =>
    yeniKayit(cevapAnahtariTablosu, { kitapcikType, yanitType })
  // Code -1 counts as entered although it names no option. The question of booklet 1 holds 0, so
  // neither check sees it until one with 4 is added.
  const anahtar = [soru(0, 2), soru(0, -1), soru(1, 0)]
  expect(cevapliAnahtarSayisi(anahtar)).toBe(2)
  expect(kitapcikliCevapVarMi(anahtar)).toBe(false)
  expect(kitapcikliCevapVarMi([...anahtar, soru(1, 4)])).toBe(true)
})
