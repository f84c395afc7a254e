/*
 * Tests when the update question appears, with the server's version and the download replaced by
 * stubs. A helper runs one check, answers the question if there is one and reports whether it
 * came. The last test covers the comparison of versions alone.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { ekranAc, gezgin } from '../common/katmanlar/gezgin'
import { dahaYeniMi } from '../common/surumler'
import { guncelleme } from '../platform/guncelleme'
import { kutuDeposunuBaslat } from '../store/kutular'
import { guncellemeKontrolEt } from './guncellemeKontrolu'

const GUN = 24 * 60 * 60 * 1000
let ay = 0

beforeAll(kutuDeposunuBaslat)
// Each test has a month of its own, since the last offer is remembered.
beforeEach(() => {
  // Only `Date` is faked, so the waits below still run on real timers. Months count from 0, which
  // puts the first test in February 2030.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2030, ++ay) })
  gezgin.bastanBasla(() => null)
  guncelleme.indir = async () => {}
})
afterEach(vi.useRealTimers)

/** Looks for a newer version and gives the teacher's answer; true when there was a question. */
async function sorulduMu(cevap?: true) {
  const bitti = guncellemeKontrolEt()
  const soruldu = vi.waitUntil(() => gezgin.ust!.pencere, { interval: 1 })
  // Either the check ends without a question or a window opens, whichever comes first.
  const soruVar = await Promise.race([bitti.then(() => false), soruldu])
  if (soruVar) gezgin.ust!.cevapla(cevap)
  await bitti
  return soruVar
}

test('a newer version is offered once a day, and a yes starts it', async () => {
  guncelleme.sunucudakiSurum = async () => '1.10.0'
  const gec = vi.spyOn(guncelleme, 'gec').mockResolvedValue()
  expect(await sorulduMu()).toBe(true)
  vi.setSystemTime(Date.now() + GUN - 1000)
  expect(await sorulduMu()).toBe(false)
  expect(gec).not.toHaveBeenCalled()
  // Now exactly 24 hours have passed since the first offer, and that is enough; one second less
  // was not.
  vi.setSystemTime(Date.now() + 1000)
  expect(await sorulduMu(true)).toBe(true)
  expect(gec).toHaveBeenCalledOnce()
})

test('the question waits until the new version is there and the teacher is back at home', async () => {
  guncelleme.sunucudakiSurum = async () => '2.0.0'
  let indi: (() => void) | undefined
  guncelleme.indir = () =>
    new Promise(devam => {
      indi = devam
    })
  const sorulan = sorulduMu()
  // Another screen covers home before the download ends.
  void ekranAc(() => null)
  const form = gezgin.ust!
  await vi.waitUntil(() => indi, { interval: 1 })
  indi!()
  // Gives a question that comes too early the time to show itself.
  await new Promise(devam => setTimeout(devam, 20))
  expect(gezgin.ust).toBe(form)
  form.kapat()
  expect(await sorulan).toBe(true)
})

test('without a network or a newer version there is no question, and the next start looks again', async () => {
  guncelleme.sunucudakiSurum = () => Promise.reject(new TypeError('offline'))
  expect(await sorulduMu()).toBe(false)
  guncelleme.sunucudakiSurum = async () => '1.0.0'
  expect(await sorulduMu()).toBe(false)
  guncelleme.sunucudakiSurum = async () => '2.0.0'
  // Still the same day: looks that led to no offer don't use up the daily one.
  expect(await sorulduMu()).toBe(true)
})

// Parts are compared as numbers: as text, 1.10.0 would come before 1.9.0.
test.each([
  ['1.10.0', '1.9.0', true],
  ['2.0', '1.9.9', true],
  ['1.0.0', '1.0.0', false],
  ['1.9.0', '1.10.0', false],
])('%s is newer than %s: %s', (surum, eski, yeniMi) => {
  expect(dahaYeniMi(surum, eski)).toBe(yeniMi)
})
