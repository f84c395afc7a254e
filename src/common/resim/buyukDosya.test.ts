/*
 * Checks how pictures with too many pixels are sorted out, with resimler.boyutOku replaced so that
 * no real image is needed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { resimler } from '../../platform/resimler'
import { gezgin } from '../katmanlar/gezgin'
import { acilirResimler } from './buyukDosya'

const resimDosyasi = (name: string) => new File([name], name)
const [iyi, dev, ikinciDev] = ['1.jpg', 'dev.png', 'dev2.png'].map(resimDosyasi) as [
  File,
  File,
  File,
]

beforeEach(() => {
  gezgin.bastanBasla(() => null)
  // 16,320 × 12,240 is 199,756,800 pixels, just below the limit of 210 million; 20,000 × 15,000 is
  // 300 million, above it.
  vi.spyOn(resimler, 'boyutOku').mockImplementation(async dosya =>
    dosya === iyi
      ? { genislik: 16_320, yukseklik: 12_240 }
      : { genislik: 20_000, yukseklik: 15_000 },
  )
})

test('a picture that is too large is named, and keeps no other', async () => {
  expect(await acilirResimler([iyi])).toEqual([iyi])
  const secim = acilirResimler([dev, iyi])
  // acilirResimler stays pending until the warning is answered, so awaiting secim here would never
  // end.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  expect(gezgin.ust!.arguman).toMatchObject({ mesaj: expect.stringContaining('dev.png') })
  gezgin.ust!.cevapla(true)
  expect(await secim).toEqual([iyi])
  await expect(acilirResimler([dev, ikinciDev])).rejects.toThrow('dev.png\ndev2.png')
})
