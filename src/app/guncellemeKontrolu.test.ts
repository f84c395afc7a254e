import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../common/gezgin'
import { guncelleme } from '../platform/guncelleme'
import { kutuDeposunuBaslat } from '../store/kutular'
import { dahaYeniMi, guncellemeKontrolEt } from './guncellemeKontrolu'

const GUN = 24 * 60 * 60 * 1000
let ay = 0

beforeAll(kutuDeposunuBaslat)
// Each test has a month of its own, since the last offer is remembered.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2030, ++ay) }))
afterEach(vi.useRealTimers)

/** Looks for a newer version and gives the teacher's answer; true when there was a question. */
async function sorulduMu(cevap?: true) {
  const bitti = guncellemeKontrolEt()
  await Promise.race([bitti, vi.waitUntil(() => gezgin.ust)])
  const soru = gezgin.ust
  soru?.cevapla(cevap)
  await bitti
  return soru !== undefined
}

test('a newer version is offered once a day, and a yes loads it', async () => {
  guncelleme.sunucudakiSurum = async () => '1.10.0'
  const yukle = vi.spyOn(guncelleme, 'yukle').mockResolvedValue()
  expect(await sorulduMu()).toBe(true)
  vi.setSystemTime(Date.now() + GUN - 1000)
  expect(await sorulduMu()).toBe(false)
  expect(yukle).not.toHaveBeenCalled()
  vi.setSystemTime(Date.now() + 1000)
  expect(await sorulduMu(true)).toBe(true)
  expect(yukle).toHaveBeenCalledOnce()
})

test('without a network or a newer version there is no question, and the next start looks again', async () => {
  guncelleme.sunucudakiSurum = () => Promise.reject(new TypeError('offline'))
  expect(await sorulduMu()).toBe(false)
  guncelleme.sunucudakiSurum = async () => '1.0.0'
  expect(await sorulduMu()).toBe(false)
  guncelleme.sunucudakiSurum = async () => '2.0.0'
  expect(await sorulduMu()).toBe(true)
})

test.each([
  ['1.10.0', '1.9.0', true],
  ['2.0', '1.9.9', true],
  ['1.0.0', '1.0.0', false],
  ['1.9.0', '1.10.0', false],
])('%s is newer than %s: %s', (surum, eski, yeniMi) => {
  expect(dahaYeniMi(surum, eski)).toBe(yeniMi)
})
