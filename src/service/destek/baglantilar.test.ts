import { beforeEach, expect, test } from 'vitest'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { cihaz } from '../../platform/cihaz'
import { digerUygulamalar, paylasimMetni, sosyalBaglantilar } from './baglantilar'
import { sorguMetniOlustur } from './destekEpostasi'

const bos = { ...UygulamaYapilandirma }
cihaz.iPhoneMu = () => false
beforeEach(() => void Object.assign(UygulamaYapilandirma, bos))

test('a value can not split the query of a mail', () => {
  expect(sorguMetniOlustur({ body: 'a&b=c d', x: 'ş' })).toBe('body=a%26b%3Dc%20d&x=%C5%9F')
  expect(sorguMetniOlustur({})).toBe('')
})

test('a way to the maker is offered once it has its address', () => {
  expect(sosyalBaglantilar()).toEqual([])
  Object.assign(UygulamaYapilandirma, { destekEpostasi: 'a@b.c', linkedinAdresi: 'https://b.c/' })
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
  expect(digerUygulamalar().map(({ no }) => no)).toEqual([2, 4])
})

test('a colleague gets the stores, or else the address from which the app runs', () => {
  globalThis.document = { baseURI: 'https://okul.example/velmora/index.html?x' } as Document
  expect(paylasimMetni()).toBe('Velmora\nhttps://okul.example/velmora/')
  UygulamaYapilandirma.androidMagazaAdresi = 'https://b.c/velmora'
  expect(paylasimMetni()).toBe('Velmora\n\nAndroid\nhttps://b.c/velmora')
})
