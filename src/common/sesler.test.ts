/*
 * Checks when the phone is heard and when a notice is shown for a missing voice.
 */
import { expect, test, vi } from 'vitest'
import { konusma } from '../platform/konusma'
import { sesler } from '../platform/sesler'
import { kutuDeposunuBaslat } from '../store/kutular'
import { seslendir } from './konusma'
import { sesAyari, sesCal } from './sesler'
import { bildirimler } from './sorular/bildirimler'

await kutuDeposunuBaslat()

test('a phone without a voice says so once', () => {
  for (const _ of [1, 2]) seslendir('Form kırışık')
  // The queue merges equal successes but not warnings, so a second warning would make two entries
  // here.
  expect(bildirimler.kuyruk.map(({ tur }) => tur)).toEqual(['uyari'])
})

test('with sounds off the phone is silent: it plays nothing and says nothing', () => {
  const cal = vi.spyOn(sesler, 'cal').mockResolvedValue()
  const soyle = vi.spyOn(konusma, 'soyle').mockReturnValue()
  const duyulan = () => {
    sesCal('uyari')
    seslendir('Form kırışık')
    return [cal, soyle].map(({ mock }) => mock.calls.length)
  }
  expect(duyulan()).toEqual([1, 1])
  sesAyari.yaz(1)
  // The counts add up over both calls: still 1 and 1 means that nothing new was played or spoken.
  expect(duyulan()).toEqual([1, 1])
})
