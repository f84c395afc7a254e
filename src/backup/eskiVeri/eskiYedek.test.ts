/*
 * Tests the way of an old backup from its archive into the database, with made-up archives and the
 * real reading and writing code. A shared document holds good records, orphans and wrongly typed
 * values, and `aktar` packs, reads and stores it in one go. The tests then check the links between
 * the new records, what an unreadable section takes with it, adding against replacing, and which
 * archives are refused. Each relies on the database having been emptied before it.
 */
import { beforeEach, expect, test } from 'vitest'
import { eskiBelgeYap, eskiYedekYap } from '../../../test/ornekOkul/eskiYedek'
import { Calisma } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { kagitResmiOku } from '../../exam/kagitKaydi/kagitResimleri'
import { ekranSistemi } from '../../platform/ekran'
import { yedekIscisi } from '../yedek/yedekIscisi'
import { eskiVerileriYaz, eskiYedekKaynagi } from './eskiVerileriAktar'

ekranSistemi.uyanikTut = () => () => {}

const OGRENCI = { okulId: 3, adSoyad: 'Işıl İnce', numara: 12, sinif: '8-A' }
const belge = {
  okul: [{ id: 3, ad: 'Atatürk Lisesi' }],
  ders: [{ id: 5, ad: 'Türkçe', tarihDuzenleme: 1 }],
  optikForm: [{ id: 7, ad: 'Bizim form', olusturulmaType: 1 }],
  optikFormAlan: [{ id: 8, optikFormId: 7, dersId: 5, bloktakiVeriSayisi: 20 }],
  sinavGrup: [{ id: 9, ad: 'Denemeler', renkR: null }],
  sinav: [{ id: 11, ad: 'Deneme', okulId: 3, optikFormId: 7, sinavGrupId: 9, arsivlendi: true }],
  cevapAnahtari: [
    { id: 1, sinavId: 11, dersId: 5, soruNo: 1, yanitType: 2, puan: 5 },
    { id: 2, dersId: 5, soruNo: 2 },
  ],
  kagit: [
    { id: 21, sinavId: 11, adSoyad: 'Işıl İnce', numara: '0012' },
    { id: 22, sinavId: 11, adSoyad: 'Ali Can', numara: '13' },
  ],
  // A whole number is good for a net too.
  sonuc: [{ id: 1, kagitId: 21, dersId: 5, dogru: 5, net: 5, puan: 25.5, cevaplar: '0,1' }],
  ogrenci: [
    { id: 31, ...OGRENCI },
    { id: 32, ...OGRENCI, numara: 13, tytFenNet: 7.5 },
    { id: 33, ...OGRENCI, numara: '14' },
  ],
  kazanim: [
    { id: 41, sinavId: 11, dersId: 5, soruNo: 1, kazanim: 'Okur' },
    { id: 42, sinavId: 11, dersId: 5, soruNo: 2, kazanim: 'Okur' },
  ],
}

/**
 * The first picture belongs to paper 21, and its capital ending still matches. The second has no
 * digits in its name, so its id is NaN, no paper asks for it and it is skipped.
 */
const yedekYap = (anahtar?: string) =>
  eskiYedekYap(belge, { 'Kagit21.JPEG': 'resim', 'Kagit.jpeg': 'kimsesiz' }, anahtar)

/**
 * Answers with what was read, not with what was stored, so that a test can check the counts too.
 */
async function aktar(yerineGecer: boolean) {
  const arsiv = await yedekYap()
  const kaynak = await eskiYedekKaynagi(arsiv)
  await eskiVerileriYaz(kaynak, yerineGecer, new Calisma('', false))
  return kaynak.veriler
}

// The counts below are exact and would be off with records of an earlier test.
beforeEach(() => anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: true }))

test('an old backup comes in whole, each record once and tied together as before; bad ones are counted', async () => {
  // An answer without its exam, and a student whose number is a text.
  expect((await aktar(false)).bozukSayisi).toBe(2)

  const [okul] = await db.okullar.sorgula()
  const [ders] = await db.dersler.sorgula()
  const [form] = await db.optikFormlar.sorgula({}, { listeler: true })
  const [grup] = await db.sinavGruplari.sorgula()
  const [sinav] = await db.sinavlar.sorgula()
  expect(form).toMatchObject({ ad: 'Bizim form', olusturulmaType: 0 })
  // The area finds its lesson under the new id, and gets a first question number that the backup
  // doesn't give.
  expect(form!.alanlar).toMatchObject([{ dersId: ders!.id, ilkSoruNumarasi: 1 }])
  // A null colour and two missing ones don't make the group unreadable.
  expect(grup).toMatchObject({ ad: 'Denemeler', renkVar: 1 })
  expect(sinav).toMatchObject({
    okulId: okul!.id,
    optikFormId: form!.id,
    sinavGrupId: grup!.id,
    arsivlendi: 1,
  })
  expect(await db.cevapAnahtarlari.sorgula()).toMatchObject([{ sinavId: sinav!.id, puan: 5 }])
  const kagitlar = await db.kagitlar.sorgula({ sinavId: sinav!.id }, { listeler: true })
  // The paper's number is a text and keeps its leading zeros. The result has no exam in the
  // backup, yet here it carries that of its paper.
  expect(kagitlar).toMatchObject([
    { numara: '0012', sonuclar: [{ sinavId: sinav!.id, dersId: ders!.id, net: 5, puan: 25.5 }] },
    { numara: '13', sonuclar: [] },
  ])
  expect(await (await kagitResmiOku(kagitlar[0]!))?.text()).toBe('resim')
  expect(await kagitResmiOku(kagitlar[1]!)).toBeUndefined()

  const ogrenciler = await db.ogrenciler.sorgula({ okulId: okul!.id })
  // Student 33 is gone, as the number '14' is a text where a number is due.
  expect(ogrenciler.map(({ numara }) => numara)).toEqual([12, 13])
  const puanlar = await db.ogrenciPuanlari.sorgula()
  // Only student 32 has a score, so there is one row and none for the student without scores.
  expect(puanlar).toMatchObject([{ ogrenciId: ogrenciler[1]!.id, tytFenNet: 7.5 }])
  // Two old records with the same lesson and text become one, tied to questions 1 and 2.
  const [kazanim, ...digerleri] = await db.kazanimlar.sorgula()
  expect(digerleri).toEqual([])
  expect(await db.soruKazanimlari.sorgula({ kazanimId: kazanim!.id })).toHaveLength(2)
})

// Builds a section in the shape that the reader expects: a JSON list of texts, each of them a
// record in JSON again.
test('a section that can’t be read keeps back only itself and what belongs to it', async () => {
  const metin = (...kayitlar: object[]) =>
    JSON.stringify(kayitlar.map(kayit => JSON.stringify(kayit)))
  // Two sections are broken in different ways: `desen` is valid JSON but no list, `optikForm`
  // breaks off in the middle. An empty list such as `kazanim` is readable and isn't reported.
  const bolumler = {
    kazanim: '[]',
    smsSablon: '[]',
    sinavGrup: '[]',
    cevapAnahtari: metin({ id: 1, sinavId: 11, soruNo: 1 }),
    ders: metin({ id: 5, ad: 'Türkçe' }),
    desen: '{}',
    kagit: metin({ id: 21, sinavId: 11, numara: '12' }, { id: 22, sinavId: 12, numara: '13' }),
    ogrenci: metin({ id: 31, ...OGRENCI }),
    okul: metin({ id: 3, ad: 'Atatürk Lisesi' }),
    optikFormAlan: metin({ id: 8, optikFormId: 7 }),
    optikForm: '["{\\"id\\":7',
    sinav: metin({ id: 11, ad: 'Deneme' }),
    sonuc: metin({ id: 1, kagitId: 21 }, { id: 2, kagitId: 22 }),
  }
  const kaynak = await eskiYedekKaynagi(await eskiBelgeYap(bolumler))
  // In the order of the table definitions. Orphans count as lost only because sections are
  // unreadable: paper 22 goes first, then result 2, whose paper has just gone, then area 8.
  expect(kaynak.veriler.okunamayanlar).toEqual(['desen', 'optikForm'])
  // A paper without its exam, its result, and an area without its form.
  expect(kaynak.veriler.bozukSayisi).toBe(3)
  await eskiVerileriYaz(kaynak, false, new Calisma('', false))
  const { ogrenciler, kagitlar, kagitDersSonuclari, optikFormAlanlari, cevapAnahtarlari } = db
  const tablolar = [ogrenciler, kagitlar, kagitDersSonuclari, cevapAnahtarlari, optikFormAlanlari]
  expect(await Promise.all(tablolar.map(tablo => tablo.sayi()))).toEqual([1, 1, 1, 1, 0])
})

test('old data come beside the records there are, or in their place', async () => {
  await aktar(false)
  await aktar(false)
  // Adding doesn't look for equal records, so two rounds of two papers make four; the replacement
  // then leaves two.
  expect(await db.kagitlar.sayi()).toBe(4)
  await aktar(true)
  const kagitlar = await db.kagitlar.sorgula()
  expect(kagitlar).toHaveLength(2)
  expect(await (await kagitResmiOku(kagitlar[0]!))?.text()).toBe('resim')
})

// The archives are made inside functions, so each is built only when its own case runs.
test.each([
  ['a text', 'NotFoundError', async () => new Blob(['Sevgili öğrenciler'])],
  ['a backup of somebody else', 'DataError', () => yedekYap('x'.repeat(32))],
  ['half a backup', 'DataError', async () => (await yedekYap()).slice(0, 300)],
])('%s is refused', async (_, name, yap) => {
  await expect(yedekIscisi.eskiYedekOku(await yap())).rejects.toMatchObject({ name })
})
