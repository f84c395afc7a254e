import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import { bildirimler } from '../common/bildirimler'
import { OrtakMetinler } from '../i18n/metinler'
import { baglantilar } from '../platform/baglantilar'
import { kutuDeposunuBaslat } from '../store/kutular'
import { ogrenciTelefonuDogrula, smsUygulamasiAc, telefonUzunlugu, telefonuAra } from './telefon'

const acilan = vi.fn()
beforeAll(async () => {
  await kutuDeposunuBaslat()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  baglantilar.ac = acilan
})
beforeEach(() => acilan.mockClear())
afterEach(() => {
  bildirimler.temizle()
  telefonUzunlugu.yaz(10)
})

test.each([
  ['', undefined],
  ['5321234567', undefined],
  ['532123456', 'Telefon 10 haneli olmalı'],
  ['05321234567', 'Telefon 10 haneli olmalı'],
  ['532 123456', 'Sayı girin'],
])('the phone number "%s": %s', (telefon, hata) => {
  expect(ogrenciTelefonuDogrula(telefon)).toBe(hata)
})

test('calls and messages go to the number, whatever an import has made of it', () => {
  expect(telefonuAra('5321234567')).toBe(true)
  expect(smsUygulamasiAc('5321234567', 'Ali & Veli')).toBe(true)
  expect(smsUygulamasiAc('1?body=xyz')).toBe(true)
  expect(acilan.mock.calls.flat()).toEqual([
    'tel:5321234567',
    'sms:/5321234567?body=Ali%20%26%20Veli',
    'sms:/1%3Fbody%3Dxyz?body=',
  ])
})

test('a number of another length is not dialled, and the teacher reads how long it must be', () => {
  telefonUzunlugu.yaz(11)
  expect(telefonuAra('5321234567')).toBe(false)
  expect(smsUygulamasiAc('')).toBe(false)
  expect(acilan).not.toHaveBeenCalled()
  expect(bildirimler.gorunen?.mesaj).toBe('Telefon 11 haneli olmalı')
})
