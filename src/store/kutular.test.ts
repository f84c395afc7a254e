/*
 * Runs the boxes against a real sequence of starts, failures and closed connections. The global
 * IndexedDB factory stands for the disk and the imported module for the memory: importing the
 * module anew under the same factory plays a restart of the app. Most checks therefore write with
 * one import and read with the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

/** The app's stores as they are after a new start. */
const yenidenBaslat = () => {
  // Without this the import would return the module already loaded, with its open connection and
  // filled boxes.
  vi.resetModules()
  return import('./kutular')
}

const yerel = (dilKodu: string) => ({ dilKodu, yaziKodu: null, ulkeKodu: null })

// A new factory has no databases, so no test sees the entries of another.
beforeEach(() => vi.stubGlobal('indexedDB', new IDBFactory()))
afterEach(() => vi.unstubAllGlobals())

test('what was written is there after a new start, and its keys go on', async () => {
  const once = await yenidenBaslat()
  await once.kutuDeposunuBaslat()
  once.kutular.dil.ekle(yerel('a'))
  // `b` gets key 2 and is deleted at once. Key 2 stays used up, so `c` gets 3.
  once.kutular.dil.sil(once.kutular.dil.ekle(yerel('b')))
  once.kutular.dil.ekle(yerel('c'))

  const sonra = await yenidenBaslat()
  await sonra.kutuDeposunuBaslat()
  expect(sonra.kutular.dil.girdiler).toEqual([
    [1, yerel('a')],
    [3, yerel('c')],
  ])
  // The highest key found on the disk is 3, so the next is 4, although two entries are left.
  expect(sonra.kutular.dil.ekle(yerel('d'))).toBe(4)
})

test('all callers share one opening; after a failure the next call tries again', async () => {
  const { kutuDeposunuBaslat, kutular } = await yenidenBaslat()
  // Just the first opening throws. Both early callers wait for that one promise, so both must see
  // its error.
  const ac = vi.spyOn(indexedDB, 'open').mockImplementationOnce(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  const ilkler = [kutuDeposunuBaslat(), kutuDeposunuBaslat()]
  await Promise.all(ilkler.map(ilk => expect(ilk).rejects.toThrow('full')))
  await Promise.all([kutuDeposunuBaslat(), kutuDeposunuBaslat()])
  // Four calls, two openings: the failed one and the one that the later pair shares.
  expect(ac).toHaveBeenCalledTimes(2)
  expect(kutular.ayarlar.girdiler).toEqual([])
})

test('an entry that can not be read costs only itself', async () => {
  const once = await yenidenBaslat()
  await once.kutuDeposunuBaslat()
  once.kutular.dil.ekle(yerel('a'))
  const { openDB } = await import('idb')
  // Two bytes that are no entry, put under key 2 behind the back of the boxes. Without a version
  // number `openDB` takes the database as it stands.
  await (await openDB('velmora')).put('dl', Uint8Array.of(1, 2), 2)

  const { kutuDeposunuBaslat, kutuHatasi, kutular } = await yenidenBaslat()
  const hatalar: string[] = []
  kutuHatasi.okunamadi = (_, kutu) => hatalar.push(kutu)
  await kutuDeposunuBaslat()
  expect(kutular.dil.girdiler).toEqual([[1, yerel('a')]])
  expect(hatalar).toEqual(['dl'])
  // Its key isn't given away: the entry may be readable for a later version.
  expect(kutular.dil.sonrakiAnahtar).toBe(3)
})

test('a write that fails is reported', async () => {
  // The start is left out on purpose: `depoyla` then refuses the write, and `diskeYaz` has to
  // report that instead of throwing.
  const { kutuHatasi, kutular } = await yenidenBaslat()
  const bildirim = new Promise(bildir => {
    kutuHatasi.yazilamadi = (_, kutu) => bildir(kutu)
  })
  kutular.ayarlar.ekle({ sahipId: -1, ayarNo: 1, guncellemeZamani: 1, deger: 1 })
  expect(await bildirim).toBe('ay')
})

test('a store that the browser closes is opened again, and what was changed in memory counts', async () => {
  const { kutuDeposunuBaslat, kutular, kutularYazilinca } = await yenidenBaslat()
  const baglantilar: IDBDatabase[] = []
  const ac = IDBFactory.prototype.open
  // Notes each connection as it opens, so that the test can close it as a browser would.
  vi.spyOn(IDBFactory.prototype, 'open').mockImplementation(function (this: IDBFactory, ...a) {
    const istek = ac.apply(this, a)
    istek.addEventListener('success', () => baglantilar.push(istek.result))
    return istek
  })
  await kutuDeposunuBaslat()
  kutular.dil.koy(1, yerel('tr'))
  // `tr` must be on the disk before the connection closes; otherwise the later check could not
  // tell old from new.
  await kutularYazilinca()
  baglantilar[0]!.close()
  kutular.dil.koy(1, yerel('ar'))
  await kutular.silinenler.ekle({ kayitId: 5, tablo: 'f', zaman: 1 })
  // Opening again must not fill the box from the disk, where `tr` may still stand.
  expect(kutular.dil.ilk).toEqual(yerel('ar'))
  await kutularYazilinca()
  baglantilar.at(-1)!.close()
  expect(await kutular.silinenler.liste()).toHaveLength(1)

  const sonra = await yenidenBaslat()
  await sonra.kutuDeposunuBaslat()
  expect(sonra.kutular.dil.ilk).toEqual(yerel('ar'))
})

test('of two writes that fail together the later one counts', async () => {
  const { kutuDeposunuBaslat, kutular, kutularYazilinca } = await yenidenBaslat()
  await kutuDeposunuBaslat()
  const suren: IDBTransaction[] = []
  const ac = IDBDatabase.prototype.transaction
  const izlenen = vi.spyOn(IDBDatabase.prototype, 'transaction')
  izlenen.mockImplementation(function (this: IDBDatabase, ...a) {
    suren.push(ac.apply(this, a))
    // The second write starts while the first is still under way. Once both have a transaction,
    // both are aborted.
    if (suren.length === 1) queueMicrotask(() => kutular.dil.koy(1, yerel('ar')))
    if (suren.length === 2) for (const islem of suren) queueMicrotask(() => islem.abort())
    return suren.at(-1)!
  })
  kutular.dil.koy(1, yerel('tr'))
  // A third transaction shows that the boxes are trying again. Whichever retry comes last, it must
  // send `ar`, the value now in memory.
  await vi.waitFor(() => expect(suren.length).toBeGreaterThan(2))
  izlenen.mockRestore()
  await kutularYazilinca()

  const sonra = await yenidenBaslat()
  await sonra.kutuDeposunuBaslat()
  expect(sonra.kutular.dil.ilk).toEqual(yerel('ar'))
})
