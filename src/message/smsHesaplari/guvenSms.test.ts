import { expect, test } from 'vitest'
import { guvenSmsCevabi, guvenSmsIstegi, metniKodla } from './guvenSms'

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

test.each([
  ['1:7:Gönderildi:12:3.5', { gitti: true, metin: 'Gönderildi', adet: 12, maliyet: 3.5 }],
  ['1:7:Gönderildi:x:y', { gitti: true, metin: 'Gönderildi', adet: 0, maliyet: 0 }],
  ['2:Şifre hatalı', { gitti: false, metin: 'Şifre hatalı' }],
  ['HATA:Bakiye yok', { gitti: false, metin: 'Bakiye yok' }],
  // It took them, though the rest of what it says is lost.
  ['1', { gitti: true, metin: '', adet: 0, maliyet: 0 }],
  // Nobody knows.
  ['Bad gateway', undefined],
  ['<p>Error: 502</p>', undefined],
])('the reply "%s" is understood', (metin, beklenen) => {
  const govde = new TextEncoder().encode(metin)
  expect(guvenSmsCevabi({ icerikTuru: 'text/html', govde })).toEqual(beklenen)
})

test('Turkish letters of a reply are read, whether it names its charset or not', () => {
  const govde = new Uint8Array([0x32, 0x3a, 0xfe, 0xf0])
  for (const icerikTuru of ['text/html', 'text/plain; charset="iso-8859-9"'])
    expect(guvenSmsCevabi({ icerikTuru, govde })).toEqual({ gitti: false, metin: 'şğ' })
})
