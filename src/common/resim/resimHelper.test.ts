/*
 * Draws real pictures with a canvas library, passes them through ResimHelper and measures the
 * decoded result, so sizes are checked on the encoded bytes.
 */
import '../../../test/tuvalYerine'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import { expect, test, vi } from 'vitest'
import { ResimHelper } from './resimHelper'

const resimYap = async (genislik: number, yukseklik: number) =>
  new Uint8Array(await createCanvas(genislik, yukseklik).encode('png'))

// Heights are cut, not rounded: 751 × 400 / 1000 is 300.4 and gives 300. For 5000 × 1 the height
// would be 0.024, which is raised to 1 because a canvas needs a row. The 60 wide picture grows
// only because darsaBirak is off.
test.each([
  { resim: [1000, 750], genislik: 400, sonuc: [400, 300] },
  { resim: [1000, 751], genislik: 400, sonuc: [400, 300] },
  { resim: [60, 30], genislik: 120, darsaBirak: false, sonuc: [120, 60] },
  { resim: [5000, 1], genislik: 120, sonuc: [120, 1] },
])('a picture of $resim at width $genislik becomes $sonuc', async ({ resim, sonuc, ...secim }) => {
  const { genislik, ...secenekler } = secim
  const kucuk = await ResimHelper.yenidenBoyutlandir(
    await resimYap(resim[0]!, resim[1]!),
    genislik,
    secenekler,
  )
  const { width, height } = await loadImage(Buffer.from(kucuk!))
  expect([width, height]).toEqual(sonuc)
})

test('a picture that is narrow enough stays as it is, byte for byte', async () => {
  const resim = await resimYap(100, 300)
  // toBe asks for the same object: the early return comes before any drawing, so even the wish for
  // a JPEG is not applied.
  expect(await ResimHelper.yenidenBoyutlandir(resim, 120, { bicim: 'jpeg' })).toBe(resim)
})

test('what is no picture gives nothing and one entry in the log', async () => {
  const gunluk = vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(await ResimHelper.yenidenBoyutlandir(Uint8Array.of(1, 2, 3), 120)).toBeUndefined()
  expect(gunluk).toHaveBeenCalledExactlyOnceWith('ResimHelper', expect.anything())
})

test('a part of a picture is cut out as small as it is kept, and never made larger', async () => {
  const resim = createCanvas(1000, 800)
  const kesit = { x: 100, y: 100, genislik: 600, yukseklik: 450 }
  const olcu = async (enGenis: number) => {
    // At 120 the height is 450 × 120 / 600 = 90; at 2000 the width stays at the 600 of the cut.
    const parca = await ResimHelper.kirp(resim as never, kesit, enGenis)
    const { width, height } = await loadImage(Buffer.from(parca))
    return [width, height]
  }
  expect([await olcu(120), await olcu(2000)]).toEqual([
    [120, 90],
    [600, 450],
  ])
})
