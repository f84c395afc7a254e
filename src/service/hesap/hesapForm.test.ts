/*
 * Checks how HesapForm cleans and validates values, without rendering a page or sending anything.
 */
import { beforeAll, expect, test } from 'vitest'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { HesapForm } from './HesapForm'
import { sifreAlani, telefonAlani } from './hesapAlanlari'

beforeAll(() => kutuDeposunuBaslat())

test('a phone number is taken as the phone fills it in, and a password as it is typed', () => {
  const metin = () => ''
  const form = new HesapForm({
    baslik: metin,
    kartBasligi: metin,
    onayMetni: metin,
    alanlar: { telefon: telefonAlani, sifre: sifreAlani },
    gonder: async () => {},
  })
  form.yaz('telefon', '0532 111 22 33')
  form.yaz('sifre', ' 0532 ')
  // The phone loses its leading 0 and its blanks, while the password keeps both.
  expect([form.hata('telefon'), form.gidenler]).toEqual([
    undefined,
    { telefon: '5321112233', sifre: ' 0532 ' },
  ])
  // One digit too many, 12 instead of 11, must give an error, which shows without a submit because
  // yaz marked the field as typed in.
  form.yaz('telefon', '0532 111 22 334')
  expect(form.hata('telefon')).toBeDefined()
})
