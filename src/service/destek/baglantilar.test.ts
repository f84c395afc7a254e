/*
 * Tests the links, the shared text and the support mail that are built from the configuration. The
 * tests change the shared UygulamaYapilandirma object directly, so its initial values are copied
 * once and written back before each of them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { baglantilar } from '../../platform/baglantilar'
import { cihaz } from '../../platform/cihaz'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { cihazKimligi } from '../cihaz/cihazKimligi'
import { digerUygulamalar, paylasimMetni, sosyalBaglantilar } from './baglantilar'
import { destekEpostasiGonder, sorguMetniOlustur } from './destekEpostasi'

const bos = { ...UygulamaYapilandirma }
// With this answer the Android addresses are the ones that count.
cihaz.iPhoneMu = () => false
beforeEach(() => void Object.assign(UygulamaYapilandirma, bos))

test('a value can not split the query of a mail', () => {
  // Encoded, the & and = of the value can't be taken for separators; ş becomes its two UTF-8 bytes
  // C5 and 9F.
  expect(sorguMetniOlustur({ body: 'a&b=c d', x: 'ş' })).toBe('body=a%26b%3Dc%20d&x=%C5%9F')
  expect(sorguMetniOlustur({})).toBe('')
})

test('a mail to the support tells of the app and which phone it is, also without a service', async () => {
  await kutuDeposunuBaslat()
  UygulamaYapilandirma.destekEpostasi = 'a@b.c'
  vi.spyOn(cihaz, 'tanim').mockReturnValue({ ad: 'Telefon', detay: 'Android:14' })
  vi.spyOn(cihaz, 'yerelAd').mockReturnValue('tr_TR')
  const devret = vi.spyOn(baglantilar, 'devret').mockResolvedValue(true)
  await destekEpostasiGonder()
  const [adres] = devret.mock.calls[0]!
  // A piece of a regular expression for twenty hyphens. The body below is a pattern as well, in
  // which .* covers what may vary, and the address is decoded before it is compared.
  const cizgi = '-{20}'
  const govde = `${cizgi}\nApp : Velmora\nVersion : .*\nTelefon\nAndroid:14\n${await cihazKimligi()}\n.*\ntr_TR\n\n${cizgi}\n.* : \n`
  expect(decodeURIComponent(adres)).toMatch(new RegExp(`^mailto:a@b.c\\?body=${govde}$`))
})

test('a way to the maker is offered once it has its address', () => {
  expect(sosyalBaglantilar()).toEqual([])
  Object.assign(UygulamaYapilandirma, { destekEpostasi: 'a@b.c', linkedinAdresi: 'https://b.c/' })
  // Mail comes first, then the accounts; those without an address are missing.
  expect(sosyalBaglantilar().map(({ metin }) => metin)).toEqual(['E-Mail', 'Linkedin'])
})

test('other apps stand in the order of their numbers, without this one and those that no store has', () => {
  const uygulama = (no: number, androidMagazaAdresi?: string) => ({
    no,
    ad: `${no}`,
    aciklama: '',
    simge: '',
    androidMagazaAdresi,
  })
  UygulamaYapilandirma.digerUygulamalar = [
    uygulama(4, 'https://b.c/4'),
    uygulama(1, 'https://b.c/1'),
    uygulama(3),
    uygulama(2, 'https://b.c/2'),
  ]
  // Of 4, 1, 3 and 2, number 3 falls out for want of an address and 1 as this app itself; the rest
  // is sorted.
  expect(digerUygulamalar().map(({ no }) => no)).toEqual([2, 4])
})

test('a colleague gets the stores, or else the address from which the app runs', () => {
  // The file name and the query are expected to go, the folder to stay.
  globalThis.document = { baseURI: 'https://okul.example/velmora/index.html?x' } as Document
  expect(paylasimMetni()).toBe('Velmora\nhttps://okul.example/velmora/')
  UygulamaYapilandirma.androidMagazaAdresi = 'https://b.c/velmora'
  expect(paylasimMetni()).toBe('Velmora\n\nAndroid\nhttps://b.c/velmora')
})
