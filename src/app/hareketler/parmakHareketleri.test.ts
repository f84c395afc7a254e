/*
 * Runs three gesture predicates on finger positions made by hand, so no browser and no real touch
 * is needed. The first table holds ready frames; the other two give only x positions and a drop,
 * from which the test body builds two frames for a window 400 wide. Many rows change one thing
 * about a gesture that passes, to show which limit refuses it.
 */
import { expect, test } from 'vitest'
import { ikiParmakKaydirmaMi, kenardanCekmeMi, kenardanKaydirmaMi } from './parmakHareketleri'

const kare = (an: number, ...yerler: [number, number][]) => ({
  an,
  parmaklar: yerler.map(([x, y]) => ({ x, y })),
})
/**
 * Starts 150 apart in height, within the 200 allowed. In the first row the fingers sink 80 and 85,
 * and the distance between them grows only from about 180 to 187.
 */
const bas = kare(0, [100, 100], [200, 250])

test.each([
  ['both went down', bas, kare(300, [100, 180], [205, 335]), true],
  ['too slowly', bas, kare(1500, [100, 180], [205, 335]), false],
  ['only one did', bas, kare(300, [100, 180], [200, 250]), false],
  ['they went up', bas, kare(300, [100, 20], [200, 170]), false],
  ['they went sideways', bas, kare(300, [200, 180], [300, 330]), false],
  ['they parted', bas, kare(300, [100, 165], [200, 400]), false],
  [
    'one lay far above the other',
    kare(0, [100, 100], [200, 310]),
    kare(300, [100, 180], [200, 390]),
    false,
  ],
  ['there was one finger', kare(0, [100, 100]), kare(300, [100, 180]), false],
])('two fingers take a picture of the screen: %s', (_, ilk, son, beklenen) => {
  expect(ikiParmakKaydirmaMi(ilk, son)).toBe(beklenen)
})

test.each([
  ['from the edge', [395, 355], 10, false, true],
  ['too far', [395, 275], 10, false, false],
  ['downwards too', [395, 355], 30, false, false],
  ['from the middle', [300, 260], 10, false, false],
  ['from the other edge', [5, 45], 10, false, false],
  ['from the other edge where the text ends there', [5, 45], 10, true, true],
])('a short swipe from the edge: %s', (_, [x1, x2], dusey, sagdanSola, beklenen) => {
  // 395 lies 5 from the right edge of 400, under the limit of 8. Its way of 40 passes, while 120
  // exceeds a quarter of the width.
  const kareler = [kare(0, [x1!, 200]), kare(200, [x2!, 200 + dusey])]
  expect(kenardanKaydirmaMi(kareler, 400, sagdanSola)).toBe(beklenen)
})

test.each([
  ['from the edge', [10, 100], 10, false, true],
  ['not far enough', [10, 50], 10, false, false],
  ['rather downwards', [10, 100], 60, false, false],
  ['from the middle', [100, 200], 10, false, false],
  ['outwards', [10, 0], 10, false, false],
  ['from where the text begins', [390, 300], 10, true, true],
])('the menu is pulled out: %s', (_, [x1, x2], dusey, sagdanSola, beklenen) => {
  // From 10 to 100 is a pull of 90, so a drop of 10 passes and one of 60 fails: it must stay below
  // half the pull, 45.
  const son = kare(200, [x2!, 200 + dusey])
  expect(kenardanCekmeMi(kare(0, [x1!, 200]), son, 400, sagdanSola)).toBe(beklenen)
})
