/*
 * Checks `acilis` with the real layer stack and command runner. Both are shared by the tests, so
 * each test first resets the stack with `bastanBasla`.
 */
import { expect, test } from 'vitest'
import { ekranAc, gezgin } from '../common/katmanlar/gezgin'
import { komut } from '../common/komut'
import { kutuDeposunuBaslat } from '../store/kutular'
import { acilis, isleriBitir } from './acilis'

test('a network that comes back after a failed start leaves the open screens alone', () => {
  gezgin.bastanBasla(() => null)
  acilis.durumaGec('acik')
  void acilis.tekrarDene()
  expect(acilis.durum).toBe('acik')
})

test('another tab waits for work, not for a form that stands open', async () => {
  await kutuDeposunuBaslat()
  gezgin.bastanBasla(() => null)
  void komut('ekle', () => ekranAc(() => null))
  let bitir = () => {}
  const is = new Promise<void>(devam => {
    bitir = devam
  })
  // The form must be on top before `kaydet` starts, so that the work is counted on its layer and
  // not on the one below.
  await expect.poll(() => gezgin.katmanlar.length).toBe(2)
  void komut('kaydet', () => is)
  let birakildi = false
  const birakma = isleriBitir().then(() => {
    birakildi = true
  })
  // Gives a wrong early release time to show itself.
  await new Promise(devam => setTimeout(devam, 50))
  expect(birakildi).toBe(false)
  bitir()
  // Sooner than its patience ends.
  await expect.poll(() => birakildi, { timeout: 2000 }).toBe(true)
  await birakma
})
