import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/gezgin'
import { komut } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciPuanTablosu, ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import type { OkulGirdisi } from '../ogrenciAlma/bilgiAlmaSonucu'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import { eokulSonucunuKaydet } from './eokulSonucunuKaydet'

const RESIM = new Uint8Array([1, 2, 3])
let okulId: number
beforeAll(() => kutuDeposunuBaslat())
beforeEach(async () => {
  gezgin.bastanBasla(() => null)
  for (const tablo of [db.okullar, db.ogrenciler, db.ogrenciPuanlari]) await tablo.silKosullu()
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'İNÖNÜ  LİSESİ' }))).id
  const puanlar = [yeniKayit(ogrenciPuanTablosu, { diplomaPuani: 85 })]
  await db.ogrenciler.ekleListe(
    [
      { numara: 12, adSoyad: 'Işıl İnce', telefonAnne: '5321234567', resim: RESIM, puanlar },
      { numara: 13, adSoyad: 'Ali Can' },
    ].map(ogrenci => yeniKayit(ogrenciTablosu, { okulId, sinif: '9A', ...ogrenci })),
  )
})

const okul = (
  ogrenciler: readonly EokulOgrenci[],
  degerler: Partial<OkulGirdisi> = {},
): OkulGirdisi => ({
  ad: 'İnönü Lisesi',
  ogrenciler,
  dersGruplari: [],
  eksiksiz: true,
  ...degerler,
})
const ISIL = { okulNo: 12, ad: 'IŞIL', soyad: 'İNCE', sinif: 10, sube: 'A', anneTelefonu: '' }
const ALI = { okulNo: 13, ad: 'Ali', soyad: 'Can', sinif: 9, sube: 'A' }

/** Answers the questions in their order. */
async function kaydet(sonuc: readonly OkulGirdisi[], ...cevaplar: unknown[]) {
  const is = komut('kaydet', async calisma => {
    await eokulSonucunuKaydet(sonuc, calisma)
    return true
  })
  for (const cevap of cevaplar) {
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
    const { arguman, cevapla } = gezgin.ust!
    cevapla(typeof cevap === 'function' ? cevap(arguman) : cevap)
  }
  const bitti = await is
  expect(gezgin.katmanlar.length).toBe(1)
  const ogrenciler = await db.ogrenciler.sorgula({}, { listeler: true })
  return { bitti, ogrenciler: ogrenciler.sort((a, b) => a.numara - b.numara) }
}
const ozet = (ogrenciler: readonly Ogrenci[]) =>
  ogrenciler.map(({ numara, adSoyad, sinif }) => `${numara} ${adSoyad} ${sinif}`)

test('the same school is found in any letters, and an empty phone keeps the stored one, photo and scores too', async () => {
  const { ogrenciler } = await kaydet([okul([ISIL, ALI])])
  expect(await db.okullar.sayi()).toBe(1)
  expect(ozet(ogrenciler)).toEqual(['12 IŞIL İNCE 10A', '13 Ali Can 9A'])
  expect(ogrenciler[0]).toMatchObject({
    telefonAnne: '5321234567',
    puanlar: [{ diplomaPuani: 85 }],
  })
  const resimler = await db.ogrenciler.resimleriGetir([ogrenciler[0]!.id])
  expect([...resimler.values()]).toEqual([RESIM])
  expect((await kaydet([okul([ISIL, ALI])])).ogrenciler).toEqual(ogrenciler)
})

test('of two stored students with one number the one with the name is meant', async () => {
  const ece = { numara: 12, adSoyad: 'Ece Nur İnce', telefonAnne: '5330000000' }
  await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, ...ece }))
  const { ogrenciler } = await kaydet([okul([{ ...ISIL, ad: 'ECE' }, ALI])])
  expect(ogrenciler.map(({ adSoyad, telefonAnne }) => [adSoyad, telefonAnne])).toEqual([
    ['Işıl İnce', '5321234567'],
    ['ECE İNCE', '5330000000'],
    ['Ali Can', ''],
  ])
})

test('who is missing is only asked about for a whole list, and a no keeps everybody', async () => {
  const eksik = await kaydet([okul([ISIL], { eksiksiz: false })])
  expect(eksik.ogrenciler.length).toBe(2)
  expect((await kaydet([okul([ISIL])], undefined)).ogrenciler.length).toBe(2)
  expect(ozet((await kaydet([okul([ISIL])], true)).ogrenciler)).toEqual(['12 IŞIL İNCE 10A'])
})

test('a new child with an old number gets nothing of who had it before', async () => {
  const yeni = { okulNo: 12, ad: 'Ece', soyad: 'Kaya', sinif: 9, sube: 'A' }
  const hepsi = (arguman: {
    secili: readonly unknown[]
    secenekler: readonly { deger: unknown }[]
  }) => arguman.secenekler.filter(({ deger }) => arguman.secili.includes(deger))

  const ayni = await kaydet([okul([yeni, ALI])], [])
  expect(ayni.ogrenciler[0]).toMatchObject({ adSoyad: 'Ece Kaya', telefonAnne: '5321234567' })
  await kaydet([okul([ISIL, ALI])], [])
  const { ogrenciler } = await kaydet([okul([yeni, ALI])], hepsi)
  expect(ozet(ogrenciler)).toEqual(['12 Ece Kaya 9A', '13 Ali Can 9A'])
  expect(ogrenciler[0]).toMatchObject({ telefonAnne: '', puanlar: [] })
  const resimler = await db.ogrenciler.resimleriGetir([ogrenciler[0]!.id])
  expect(resimler.get(ogrenciler[0]!.id) ?? null).toBeNull()
})

test('a school without a name is asked for one, and whoever doesn’t give it changes nothing', async () => {
  const adsiz = okul([{ ...ALI, babaTelefonu: '0 (533) 765 43 21' }], { ad: '' })
  expect((await kaydet([adsiz], undefined)).bitti).toBeUndefined()
  expect(await db.okullar.sayi()).toBe(1)
  const { ogrenciler } = await kaydet([adsiz], 'Yeni Okul')
  expect(await db.okullar.adaGoreBul('Yeni Okul')).toBeDefined()
  expect(ogrenciler.map(({ telefonBaba }) => telefonBaba)).toContain('5337654321')
})
