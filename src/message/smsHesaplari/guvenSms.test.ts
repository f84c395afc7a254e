/*
 * Pins down the text sent to the SMS provider and how its replies are read. The reply cases matter
 * most: a doubtful answer must come out as `bilinmiyor`, because taking it for a refusal could
 * lead to sending twice.
 */
import { expect, test } from 'vitest'
import { ARIZA_SAYFALARI } from '../../../test/sahteSunucu/sahteSunucu'
import { guvenSmsCevabi, guvenSmsIstegi, metniKodla } from './guvenSms'

// In the fourth case a typed backslash and n become `|61|`, while the real line break and the
// typed `|64|` pass unchanged.
test.each([
  ['', ''],
  ['Çay!', '|70|ay|26|'],
  ['Ö:+', '|68||40||36|'],
  ['satır\\n|64|\nson', 'sat|67|r|61||64|\nson'],
  ['12, 3.5 "a" [b] \\ |', '12, 3.5 "a" [b] \\ |'],
])('the provider gets "%s" as "%s"', (metin, kodlu) => {
  expect(metniKodla(metin)).toBe(kodlu)
})

test('account fields and numbers go out as they are', () => {
  const hesap = { kno: '1', kulad: 'a<b', sifre: 'ş&1', gonderen: 'OKUL' }
  expect(guvenSmsIstegi(hesap, [{ telefon: '5321234567', mesaj: 'Ş' }])).toBe(
    'data=<sms><kno>1</kno><kulad>a<b</kulad><sifre>ş&1</sifre><tur>Turkce</tur><gonderen>OKUL</gonderen>' +
      '<telmesajlar><telmesaj><tel>5321234567</tel><mesaj>|71|</mesaj></telmesaj></telmesajlar></sms>',
  )
})

const cevap = (metin: string, durum = 200) =>
  guvenSmsCevabi({ durum, icerikTuru: 'text/html', govde: new TextEncoder().encode(metin) })

// A cost that isn't a number counts as 0. With status 500 the same texts prove nothing, since
// neither pattern is tried.
test.each([
  ['1:7:Gönderildi:12:3.5', { tur: 'alindi', metin: 'Gönderildi', adet: 12, maliyet: 3.5 }],
  ['1:7:Gönderildi:12:y', { tur: 'alindi', metin: 'Gönderildi', adet: 12, maliyet: 0 }],
  ['2:Şifre hatalı', { tur: 'alinmadi', metin: 'Şifre hatalı' }],
  ['2:', { tur: 'alinmadi', metin: '' }],
])('the reply "%s" is understood', (metin, beklenen) => {
  expect(cevap(metin)).toEqual(beklenen)
  expect(cevap(metin, 500).tur).toBe('bilinmiyor')
})

// Without the clock check, `10:22:05: 504: …` would read as 504 messages taken, and `2:22:05
// ERROR…` as a refusal. A bare `2:` is filtered out because it is a valid refusal without a
// reason.
test.each([
  // Broken off.
  '1',
  '2',
  '1:7:Gönderildi:x:y',
  // First it took none, then it took some.
  '2:Bakiye yok1:7:Gönderildi:3:0.75',
  'HATA:Bakiye yok',
  '10:22:05: 504: Gateway Timeout',
  '2:22:05 ERROR: 504: Gateway Timeout',
  ...ARIZA_SAYFALARI.map(({ govde }) => govde).filter(govde => govde !== '2:'),
])('after "%s" nobody knows', metin => {
  expect(cevap(metin).tur).toBe('bilinmiyor')
})

// The title is dropped with its content, so the first 502 is the status and the second comes from
// the heading.
test('what a server on the way has written is told as text', () => {
  const sayfa = '<html><head><title>502</title></head><h1>502\n Bad Gateway</h1><hr>'
  expect(cevap(sayfa, 502)).toEqual({ tur: 'bilinmiyor', metin: '502 502 Bad Gateway' })
  expect(cevap('')).toEqual({ tur: 'bilinmiyor' })
})

// The bytes are `2:` and then ş and ğ in ISO-8859-9; they aren't valid UTF-8.
test('Turkish letters of a reply are read, whether it names its charset or not', () => {
  const govde = new Uint8Array([0x32, 0x3a, 0xfe, 0xf0])
  for (const icerikTuru of ['text/html', 'text/plain; charset="iso-8859-9"'])
    expect(guvenSmsCevabi({ durum: 200, icerikTuru, govde })).toMatchObject({ metin: 'şğ' })
})
