import { openDB } from 'idb'
import { expect, test } from 'vitest'
import { kasa } from './kasa'

test('a secret comes back on this phone alone, and nothing on the disk tells it', async () => {
  const [ilk, ikinci] = await Promise.all([kasa.sifrele('gizli ş'), kasa.sifrele('gizli ş')])
  // The same text twice must not look the same.
  expect(ilk).not.toBe(ikinci)
  expect(await Promise.all([kasa.coz(ilk), kasa.coz(ikinci)])).toEqual(['gizli ş', 'gizli ş'])

  await kasa.yaz('hesap', 'parola')
  expect(await kasa.oku('hesap')).toBe('parola')
  const depo = await openDB('velmora-kasa')
  const [anahtar, sakli] = await depo.getAll('kasa')
  expect(sakli).not.toContain('parola')
  await expect(crypto.subtle.exportKey('raw', anahtar)).rejects.toThrow()

  await kasa.sil('hesap')
  expect(await kasa.oku('hesap')).toBeUndefined()
  // As after the browser cleared its storage, or on another phone.
  await depo.clear('kasa')
  depo.close()
  expect(await kasa.coz(ilk)).toBeUndefined()
  expect(await kasa.coz('no secret')).toBeUndefined()
})
