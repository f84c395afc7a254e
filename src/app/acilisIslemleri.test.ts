/*
 * Runs all the side steps of the start with one made to fail, and expects the others to go on and
 * the failure to be logged under its step's name.
 */
import { expect, test, vi } from 'vitest'
import { bulut } from '../platform/bulut'
import { ekranSistemi } from '../platform/ekran'
import { kutuDeposunuBaslat } from '../store/kutular'
import { acilisIslemleri } from './acilisIslemleri'

test('a step beside the first screen that fails stops no other', async () => {
  await kutuDeposunuBaslat()
  const gunluk = vi.spyOn(console, 'error').mockReturnValue()
  // Throws at once instead of rejecting, so the call itself must lie inside the step's `try`.
  vi.spyOn(ekranSistemi, 'cubuklarGorunurkenDokununca').mockImplementation(() => {
    throw new Error('no screen')
  })
  const olay = vi.spyOn(bulut, 'olay')
  await acilisIslemleri()
  expect(olay).toHaveBeenCalledWith('app_open', expect.anything())
  expect(gunluk).toHaveBeenCalledWith('acilisIslemleri:tamEkran', new Error('no screen'))
})
