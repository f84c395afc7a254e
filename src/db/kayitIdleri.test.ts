/*
 * Restarts the id module by dropping the loaded modules, while what the app has stored stays, and
 * compares the ids given on both sides.
 */
import { expect, test, vi } from 'vitest'

/** The app after a restart, with the largest id that its file has. */
async function baslat(enBuyukId: number) {
  vi.resetModules()
  const { kutuDeposunuBaslat, kutularYazilinca } = await import('../store/kutular')
  await kutuDeposunuBaslat()
  const idler = await import('./kayitIdleri')
  idler.kayitIdleri.baslat(enBuyukId)
  return { ...idler, kutularYazilinca }
}

test('the ids of records that were deleted before a restart are given to no other, and the lane stays', async () => {
  const ilk = await baslat(0)
  const { serit } = ilk.kayitIdleri
  const verilenler = Array.from({ length: 500 }, ilk.yeniKayitId)
  ilk.kayitIdleri.kaydet()
  await ilk.kutularYazilinca()
  // With 0 from the file, only the number noted by kaydet can keep the new id above the 500.
  const sonra = await baslat(0)
  expect(sonra.yeniKayitId()).toBeGreaterThan(verilenler.at(-1)!)
  expect(sonra.kayitIdleri.serit).toBe(serit)
})
