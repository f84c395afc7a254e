/*
 * Checks that a failure while a picture is handled both sets the camera's error text and reaches
 * the stored log.
 */
import { expect, test, vi } from 'vitest'
import { kameralar } from '../platform/kamera'
import { kutuDeposunuBaslat, kutular } from '../store/kutular'
import { EkranKamerasi } from './EkranKamerasi'

await kutuDeposunuBaslat()

test('a picture that could not be dealt with stands in the log, not only as a camera that is missing', async () => {
  // `hataKaydet` prints to the console too, which would clutter the test output.
  vi.spyOn(console, 'error').mockReturnValue()
  const kare = { bicim: 'baska', yukseklik: 0, duzlemler: [] } as const
  vi.spyOn(kameralar, 'ac').mockResolvedValue({
    akis: {} as MediaStream,
    kareAl: async () => kare,
    kapat() {},
  })
  const kamera = new EkranKamerasi({
    yukseklik: () => 480,
    okunuyorMu: () => true,
    kareyiIsle: () => Promise.reject(new Error('No reader')),
  })
  await kamera.ac()
  expect(kamera.hata).not.toBe('')
  // `hataKaydet` doesn't wait for its write, so the entry may appear later.
  await vi.waitFor(async () =>
    expect(await kutular.gunluk.liste()).toMatchObject([{ hataMetni: 'Error: No reader' }]),
  )
})
