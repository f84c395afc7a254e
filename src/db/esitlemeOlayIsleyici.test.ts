/*
 * Drives the sync event handler on fake timers and records in order which events reach the
 * registered sync function.
 */
import { expect, test, vi } from 'vitest'
import { EsitlemeOlayIsleyici } from './esitlemeOlayIsleyici'

test('a sync hears once of what is stored in a row, and of a screen only when it closes after that', () => {
  vi.useFakeTimers()
  const olaylar: string[] = []
  EsitlemeOlayIsleyici.esitle = olay => olaylar.push(olay)
  EsitlemeOlayIsleyici.ekranKapatildi()
  for (let kagit = 0; kagit < 3; kagit++) EsitlemeOlayIsleyici.veriDegisti()
  vi.runAllTimers()
  EsitlemeOlayIsleyici.ekranKapatildi()
  // The close before has cleared the flag, so this one adds nothing to the list.
  EsitlemeOlayIsleyici.ekranKapatildi()
  EsitlemeOlayIsleyici.veriDegisti()
  vi.runAllTimers()
  expect(olaylar).toEqual(['veriDegisti', 'ekranKapatildi', 'veriDegisti'])
})
