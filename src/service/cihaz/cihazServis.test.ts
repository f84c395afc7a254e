/*
 * Runs cihazKontrolEt against a fake service whose answers each test sets, then looks at the
 * number the phone holds. A stored 0 leads straight to registration, answered under 1/1; any other
 * number is first checked under 1/2.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { baglantilar } from '../../platform/baglantilar'
import { cihaz } from '../../platform/cihaz'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { cihazNo } from './cihazNo'
import { cihazKontrolEt } from './cihazServis'

const servis = await sahteServisBaslat()
beforeAll(async () => {
  await kutuDeposunuBaslat()
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  vi.spyOn(cihaz, 'tanim').mockReturnValue({ ad: 'Telefon', detay: '' })
  vi.spyOn(cihaz, 'yerelAd').mockReturnValue('tr_TR')
})
afterAll(servis.kapat)

/**
 * The content travels as JSON text inside the answer, not as an object.
 */
const kayit = (d: object) => ({ m: 1, d: JSON.stringify(d) })

test.each([
  ['are no object', { a: 7, d: 'x' }],
  ['are no text', { a: 7, c: 0, d: { a: true } }],
  ['hold a value of another kind', { a: 7, d: '{"b":"6"}' }],
])('a phone gets its number, also when the settings that come with it %s', async (_, cevap) => {
  // Forces a registration. The number is stored before the settings are read, and a failure there
  // is only logged, so 7 must remain.
  await cihazNo.yaz(0)
  servis.yalanSoyle('1/1', kayit(cevap))
  await cihazKontrolEt()
  expect(await cihazNo.oku()).toBe(7)
})

test.each([
  ['says nothing of it', { m: 1 }, 8],
  ['says nothing of it in so many words', { m: 1, d: null }, 8],
  ['does not know it', { m: 10, d: '{}' }, 8],
  ['knows it', kayit({ a: 9 }), 5],
])('a phone is registered anew when the service %s', async (_, cevap, no) => {
  await cihazNo.yaz(5)
  servis.yalanSoyle('1/2', cevap)
  // Prepared in the last case too, where a needless registration would turn the 5 into 8.
  servis.yalanSoyle('1/1', kayit({ a: 8 }))
  await cihazKontrolEt()
  expect(await cihazNo.oku()).toBe(no)
})
