import { afterEach, beforeEach, expect, test, vi } from 'vitest'

/** The app's stores as they are after a new start. */
const yenidenBaslat = () => {
  vi.resetModules()
  return import('./kutular')
}

beforeEach(() => vi.stubGlobal('indexedDB', new IDBFactory()))
afterEach(() => vi.unstubAllGlobals())

test('what was written is there after a new start, and its keys go on', async () => {
  const once = await yenidenBaslat()
  await once.kutuDeposunuBaslat()
  once.kutular.cihaz.ekle({ cihazNo: 'a' })
  once.kutular.cihaz.sil(once.kutular.cihaz.ekle({ cihazNo: 'b' }))
  once.kutular.cihaz.ekle({ cihazNo: 'c' })

  const sonra = await yenidenBaslat()
  await sonra.kutuDeposunuBaslat()
  expect(sonra.kutular.cihaz.girdiler).toEqual([
    [1, { cihazNo: 'a' }],
    [3, { cihazNo: 'c' }],
  ])
  expect(sonra.kutular.cihaz.ekle({ cihazNo: 'd' })).toBe(4)
})

test('all callers share one opening; after a failure the next call tries again', async () => {
  const { kutuDeposunuBaslat, kutular } = await yenidenBaslat()
  const ac = vi.spyOn(indexedDB, 'open').mockImplementationOnce(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  const ilkler = [kutuDeposunuBaslat(), kutuDeposunuBaslat()]
  await Promise.all(ilkler.map(ilk => expect(ilk).rejects.toThrow('full')))
  await Promise.all([kutuDeposunuBaslat(), kutuDeposunuBaslat()])
  expect(ac).toHaveBeenCalledTimes(2)
  expect(kutular.ayarlar.girdiler).toEqual([])
})

test('an entry that can not be read costs only itself', async () => {
  const once = await yenidenBaslat()
  await once.kutuDeposunuBaslat()
  once.kutular.cihaz.ekle({ cihazNo: 'a' })
  const { openDB } = await import('idb')
  await (await openDB('velmora')).put('ch', Uint8Array.of(1, 2), 2)

  const { kutuDeposunuBaslat, kutuHatasi, kutular } = await yenidenBaslat()
  const hatalar: string[] = []
  kutuHatasi.bildir = (_, kutu) => hatalar.push(kutu)
  await kutuDeposunuBaslat()
  expect(kutular.cihaz.girdiler).toEqual([[1, { cihazNo: 'a' }]])
  expect(hatalar).toEqual(['ch'])
  // Its key isn't given away: the entry may be readable for a later version.
  expect(kutular.cihaz.sonrakiAnahtar).toBe(3)
})

test('a write that fails is reported', async () => {
  const { kutuHatasi, kutular } = await yenidenBaslat()
  const bildirim = new Promise(bildir => {
    kutuHatasi.bildir = (_, kutu) => bildir(kutu)
  })
  kutular.ayarlar.ekle({ sahipId: -1, ayarNo: 1, guncellemeZamani: 1, deger: 1 })
  expect(await bildirim).toBe('ay')
})
