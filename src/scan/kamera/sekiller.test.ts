import { expect, test } from 'vitest'
import { onizlemeyeTasi } from './sekiller'

// A frame of 400 × 200 and the point 100, 50 of it, in the middle of its upper left quarter.
test.each([
  ['as the sensor sees it', 0, [400, 200], [100, 50]],
  ['on an upright phone', 90, [200, 400], [150, 100]],
  ['upside down', 180, [400, 200], [300, 150]],
  ['on its other side', 270, [200, 400], [50, 300]],
  ['enlarged, its sides cut off', 0, [400, 400], [0, 100]],
  ['turned, its ends cut off', 90, [400, 400], [300, 0]],
] as const)('the shapes lie on the sheet: %s', (_, donus, [genislik, yukseklik], [x, y]) => {
  const tasi = onizlemeyeTasi({ genislik: 400, yukseklik: 200, donus }, { genislik, yukseklik })
  expect(tasi({ x: 100, y: 50 })).toEqual({ x, y })
})
