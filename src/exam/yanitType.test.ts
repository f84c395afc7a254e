/*
 * Checks that option s is accepted through the bit 2 ** (s + 1), as 6 = 2 + 4 accepts 0 and 1,
 * beside the special codes 1, -1 and 0.
 */
import { expect, test } from 'vitest'
import { yanitKabulEdiyorMu } from './yanitType'

test.each([
  ['A and B', 6, [0, 1]],
  ['all, when every answer is right', 1, [0, 1, 2, 3, 58]],
  ['all, when the question is cancelled', -1, [0, 1, 2, 3, 58]],
  ['none, when no answer was entered', 0, []],
  ['the 59th alone', 2 ** 59, [58]],
])('an answer code accepts %s', (_, yanitType, kabul) => {
  expect([0, 1, 2, 3, 58].filter(secenek => yanitKabulEdiyorMu(yanitType, secenek))).toEqual(kabul)
})
