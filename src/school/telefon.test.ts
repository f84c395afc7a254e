/*
 * Checks how phone numbers are validated and read, and which addresses calls, messages and chats
 * open with them. The two functions that leave the app are replaced by one mock, so nothing really
 * opens and the addresses it collects can be compared. Settings and texts are loaded first,
 * because the expected length and the expected error messages come from there.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import { gezgin } from '../common/katmanlar/gezgin'
import { bildirimler } from '../common/sorular/bildirimler'
import type { Secenek } from '../common/sorular/secenekDialog'
import { OrtakMetinler } from '../i18n/metinler'
import { platformYereliniAyarla } from '../i18n/yerel'
import { baglantilar } from '../platform/baglantilar'
import { kutuDeposunuBaslat } from '../store/kutular'
import {
  ogrenciTelefonuDogrula,
  smsUygulamasiAc,
  telefonOku,
  telefonUzunlugu,
  telefonuAra,
  whatsappMesajiAc,
} from './telefon'

const acilan = vi.fn()
beforeAll(async () => {
  await kutuDeposunuBaslat()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  baglantilar.ac = acilan
  // Answers true, as if the other app had come up; the functions under test pass this on.
  baglantilar.devret = async adres => {
    acilan(adres)
    return true
  }
})
beforeEach(() => acilan.mockClear())
// A notice left over would satisfy the next test that looks for one, and the numbers here count on
// a length of 10.
afterEach(() => {
  bildirimler.temizle()
  telefonUzunlugu.yaz(10)
})

// Spaces don't count: "532 123456" is 9 digits and gets the message about length, while letters
// get the one about digits.
test.each([
  ['', undefined],
  ['5321234567', undefined],
  ['532123456', 'Telefon 10 haneli olmalı'],
  ['532 123456', 'Telefon 10 haneli olmalı'],
  ['0532 123 45 67', undefined],
  ['annesi', 'Sayı girin'],
])('the phone number "%s": %s', (telefon, hata) => {
  expect(ogrenciTelefonuDogrula(telefon)).toBe(hata)
})

// A code is cut only if a whole number follows: 00905321234567 loses 0090 and keeps 10 digits. The
// last one is 11 digits without a code or a leading 0, so no reading fits.
test.each([
  ['', ''],
  ['-', ''],
  ['0532 123 45 67', '5321234567'],
  ['+90 (532) 123-45.67', '5321234567'],
  ['00905321234567', '5321234567'],
  ['٠٥٣٢١٢٣٤٥٦٧', '5321234567'],
  // One of the right length isn't taken apart.
  ['0212345678', '0212345678'],
  ['9012345678', '9012345678'],
  ['532 123 45 67 / 8', undefined],
])('the phone number "%s" is read as "%s"', (metin, okunan) => {
  expect(telefonOku(metin)).toBe(okunan)
})

// The text as written is tried first and already has 11 digits, so the step that drops the 0 isn't
// reached.
test('where numbers are kept with their 0, it stays', () => {
  expect(telefonOku('0532 123 45 67', 11)).toBe('05321234567')
})

// Unescaped, the & would end the message early and the # would cut off the rest of the address.
test('calls and messages go to the number, with every letter of the text', async () => {
  expect(telefonuAra('5321234567')).toBe(true)
  expect(await smsUygulamasiAc('0532 123 45 67', 'Ali & Veli')).toBe(true)
  expect(await whatsappMesajiAc('5321234567', 'Ş: %50 #1\n')).toBe(true)
  expect(acilan.mock.calls.flat()).toEqual([
    'tel:5321234567',
    'sms:/5321234567?body=Ali%20%26%20Veli',
    'https://wa.me/905321234567?text=%C5%9E%3A%20%2550%20%231%0A',
  ])
})

// 005321234567 has 12 digits and no 90 after its zeros; dropping one 0 still leaves 11.
test.each(['', '532123456', '005321234567', '532123456a', '1?body=xyz'])(
  '"%s" is used nowhere, and the teacher is told',
  async telefon => {
    expect(telefonuAra(telefon)).toBe(false)
    expect(await smsUygulamasiAc(telefon)).toBe(false)
    expect(await whatsappMesajiAc(telefon)).toBe(false)
    expect(acilan).not.toHaveBeenCalled()
    expect(bildirimler.gorunen?.mesaj).toMatch(/Telefon (10 haneli olmalı|yok)|Sayı girin/)
  },
)

test('on a phone that is set to another country, the first chat asks for the code, and keeps it', async () => {
  platformYereliniAyarla('en-US')
  // Not awaited yet: it can't finish before the question is answered below.
  const sohbet = whatsappMesajiAc('5321234567')
  await vi.waitUntil(() => gezgin.ust, { interval: 1 })
  const { secenekler } = gezgin.ust!.arguman as { secenekler: Secenek<string>[] }
  // Turkey and the phone's own country come before all others, each showing what the number would
  // become.
  expect(secenekler.slice(0, 2).map(({ altMetin }) => altMetin)).toEqual([
    '\u2066+905321234567\u2069',
    '\u2066+15321234567\u2069',
  ])
  gezgin.ust!.cevapla([secenekler[0]])
  expect(await sohbet).toBe(true)
  // Nobody answers a question this time, so the call can only finish if the country was kept.
  expect(await whatsappMesajiAc('5321234568')).toBe(true)
  expect(acilan.mock.calls.flat()).toEqual([
    'https://wa.me/905321234567?text=',
    'https://wa.me/905321234568?text=',
  ])
})
