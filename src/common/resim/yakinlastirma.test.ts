/*
 * Checks the geometry of the view on a sheet of 40 × 60 cells and a screen of 400 × 800.
 */
import { expect, test } from 'vitest'
import { type Gorunum, gorunenBolge, parmaklarlaTasi, sigdir, sinirla } from './yakinlastirma'

const YAPRAK = { genislik: 40, yukseklik: 60 }
const EKRAN = { genislik: 400, yukseklik: 800 }
/**
 * The width decides: 400 / 40 = 10 is less than 800 / 60. The sheet is then 600 high, which leaves
 * 100 above and below.
 */
const sigan = sigdir(YAPRAK, EKRAN)
/** Which point of the sheet lies here, in cells. */
const altindaki = ({ olcek, x, y }: Gorunum, yer: { x: number; y: number }) => [
  expect.closeTo((yer.x - x) / olcek),
  expect.closeTo((yer.y - y) / olcek),
]

test('the whole sheet stands in the middle', () => {
  expect(sigan).toEqual({ olcek: 10, x: 0, y: 100 })
})

test('two fingers keep hold of what lies beneath them', () => {
  const once = [
    { x: 100, y: 300 },
    { x: 200, y: 300 },
  ]
  const sonra = [
    { x: 80, y: 350 },
    { x: 280, y: 350 },
  ]
  const yeni = parmaklarlaTasi(sigan, once, sonra, sigan)
  expect(yeni.olcek).toBe(20)
  for (const parmak of [0, 1])
    expect(altindaki(yeni, sonra[parmak]!)).toEqual(altindaki(sigan, once[parmak]!))
})

// From 50 apart to 1000 asks for 20 times the scale of 10, but 4 times is the limit: 40. From 50
// to 1 ends at half: 5.
test.each([
  ['closer than four times', 1000, 40],
  ['smaller than half', 1, 5],
])('fingers bring the sheet no %s', (_, aralik, olcek) => {
  const parmaklar = (mesafe: number) => [
    { x: 0, y: 0 },
    { x: mesafe, y: 0 },
  ]
  expect(parmaklarlaTasi(sigan, parmaklar(50), parmaklar(aralik), sigan).olcek).toBe(olcek)
})

test('the sheet can not be pushed out of sight', () => {
  const uzakta = sinirla({ olcek: 40, x: -9999, y: 9999 }, YAPRAK, EKRAN, 200)
  // At scale 40 the sheet is 1600 wide, so x stops at -1400.
  expect(uzakta).toEqual({ olcek: 40, x: 400 - 1600 - 200, y: 200 })
  const { genislik, yukseklik } = gorunenBolge(uzakta, YAPRAK, EKRAN)
  // Cells 35 to 40 remain across; downwards (800 - 200) / 40 = 15 cells are seen.
  expect([genislik, yukseklik]).toEqual([5, 15])
})
