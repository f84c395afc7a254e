/*
 * Checks the arithmetic of the places with fixed screen sizes, without drawing anything.
 */
import { expect, test } from 'vitest'
import { ekranaSigdir, ilkYer } from './dugmeYeri'

const ekran = { width: 400, height: 800 }

// The right limit is 400 - 60 - 20 = 320; at a height of 400 the lower one is 320 too.
test.each([
  ['the left edge', { x: 5, y: 300 }, ekran, { x: 20, y: 300 }],
  ['the right edge', { x: 390, y: 300 }, ekran, { x: 320, y: 300 }],
  ['the title bar', { x: 100, y: 0 }, ekran, { x: 100, y: 80 }],
  [
    'where the foot was before the phone was turned',
    { x: 320, y: 700 },
    { width: 800, height: 400 },
    { x: 320, y: 320 },
  ],
])('a button that was left at %s lies within reach', (_, yer, olcu, beklenen) => {
  expect(ekranaSigdir(yer, olcu)).toEqual(beklenen)
})

// The middle is (800 - 60) / 2 = 370, so 70 up and down give 300 and 440.
test('two buttons that nobody has dragged lie at the end of the lines', () => {
  expect([-70, 70].map(kayma => ilkYer(ekran, false, kayma))).toEqual([
    { x: 320, y: 300 },
    { x: 320, y: 440 },
  ])
  expect(ilkYer(ekran, true, 70)).toEqual({ x: 20, y: 440 })
})
