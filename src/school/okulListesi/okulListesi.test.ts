/*
 * Checks merging and deleting of schools against the real record store. Each test begins with
 * three schools, each with one student, one score and one exam. Merging and deleting are judged by
 * comparing everything stored, photos included, so an unwanted side effect shows up as well.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { VeriDegisiklikServis } from '../../db/veriDegisiklikServis'
import { UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import {
  type Okul,
  ogrenciPuanTablosu,
  ogrenciTablosu,
  okulTablosu,
  sinavTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { OkulListesiController } from './OkulListesiController'
import { okullariBirlestir } from './okullariBirlestir'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  // Some tests look for the Turkish wording of a question, so the texts have to be loaded.
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

let okullar: [Okul, ...Okul[]]
beforeEach(async () => {
  // Comes first: a spy left from the failing merge would make later tests fail too.
  vi.restoreAllMocks()
  for (const depo of [db.okullar, db.ogrenciler, db.sinavlar, db.ogrenciPuanlari])
    await depo.silKosullu()
  // The cast tells the compiler that there is a first school, so `okullar[0]` needs no check.
  okullar = (await db.okullar.ekleListe(
    ['Üç', 'İki', 'Bir'].map(ad => yeniKayit(okulTablosu, { ad })),
  )) as typeof okullar
  for (const { id: okulId, ad } of okullar) {
    const resim = Uint8Array.of(1, 2)
    const kisi = { okulId, adSoyad: ad, telefonAnne: '5321234567', resim }
    const { id: ogrenciId } = await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, kisi))
    // The score hangs on the student and not on the school, so a merge has no reason to touch it.
    await db.ogrenciPuanlari.ekle(yeniKayit(ogrenciPuanTablosu, { ogrenciId, diplomaPuani: 80 }))
    await db.sinavlar.ekle(yeniKayit(sinavTablosu, { okulId, ad }))
  }
})

/** All there is, with photos, but not when it was changed. */
async function hepsi() {
  const ogrenciler = await db.ogrenciler.sorgula()
  // The photos are read apart from the students and put back in below, so a lost one is noticed.
  const resimler = await db.ogrenciler.resimleriGetir(ogrenciler.map(({ id }) => id))
  const zamansiz = <K extends { degisimZamani: number }>({ degisimZamani: _, ...kayit }: K) => kayit
  return {
    okullar: (await db.okullar.sorgula()).map(zamansiz),
    ogrenciler: ogrenciler.map(ogrenci => ({
      ...zamansiz(ogrenci),
      resim: resimler.get(ogrenci.id),
    })),
    puanlar: (await db.ogrenciPuanlari.sorgula()).map(zamansiz),
    sinavlar: (await db.sinavlar.sorgula()).map(zamansiz),
  }
}

test('merged schools leave one with all students and exams; nothing else about them changes', async () => {
  const once = await hepsi()
  // The first school of the list survives with its id and takes the new name.
  await okullariBirlestir(okullar, '9/A')
  const okulId = okullar[0].id
  expect(await hepsi()).toEqual({
    ...once,
    okullar: [{ id: okulId, ad: '9/A' }],
    ogrenciler: once.ogrenciler.map(ogrenci => ({ ...ogrenci, okulId })),
    sinavlar: once.sinavlar.map(sinav => ({ ...sinav, okulId })),
  })
})

test('a merge that fails at its last step has changed nothing', async () => {
  const once = await hepsi()
  // The error comes after other changes were made, so only undoing them all can pass the
  // comparison below.
  vi.spyOn(VeriDegisiklikServis, 'silinenKayitEkle').mockRejectedValue(new Error('disk error'))
  await expect(okullariBirlestir(okullar, '9/A')).rejects.toThrow('disk error')
  expect(await hepsi()).toEqual(once)
})

test('a school with students is deleted after a word about them, with their scores; its exams stay', async () => {
  gezgin.bastanBasla(() => null)
  const { liste } = new OkulListesiController()
  // The counts arrive with this read. Before it each school seems to have no students, and the
  // question would not mention them.
  await liste.okuma.bekle()
  const silme = liste.sil([okullar[0], okullar[1]!])
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { mesaj } = gezgin.ust!.arguman as { mesaj: string }
  expect(mesaj).toContain('içindeki öğrencilerle birlikte silinecek')
  gezgin.ust!.cevapla(true)
  await silme
  // "Üç" and "İki" are gone with their students and scores, while all three exams remain.
  expect(await hepsi()).toMatchObject({
    okullar: [{ ad: 'Bir' }],
    ogrenciler: [{ adSoyad: 'Bir' }],
    puanlar: [{}],
    sinavlar: [{}, {}, {}],
  })
})

test('who merges schools reads how many numbers two students would share', async () => {
  // Taken off its object on purpose or not, the method works only because the controller binds it.
  const { birlestirmeSorusu } = new OkulListesiController()
  // None has one: 0 is nobody's.
  expect(await birlestirmeSorusu(okullar)).not.toMatch(/: \d/)
  const [ogrenci, ikinci] = await db.ogrenciler.sorgula()
  // Two students of different schools now share 7. That is one number, hence the 1 below, and the
  // third student still has 0.
  await db.ogrenciler.degistir([ogrenci!.id, ikinci!.id], { numara: 7 })
  expect(await birlestirmeSorusu(okullar)).toMatch(/: 1$/)
})
