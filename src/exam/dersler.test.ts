/*
 * Tests merging lessons, the warning before they are deleted, and the language of their names,
 * against the real tables. Two lessons are stored afresh before each test, and small helpers build
 * forms, exams and sheets around them. Grades are not written by hand: they come from changing the
 * key, so they show whether keys and areas really moved.
 */
import { beforeEach, expect, test } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import ingilizceMetinler from '../../public/assets/dil/en.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import { Uyari } from '../common/hatalar'
import * as db from '../db/kayitlar'
import { varsayilanDersListesi } from '../form/builtIn/hazirDersler'
import { standartFormlar, standartKayitEkle } from '../form/builtIn/standartVeriler'
import { OrtakMetinler, UygulamaMetinleri } from '../i18n/metinler'
import { platformYereliniAyarla } from '../i18n/yerel'
import { yeniKayit } from '../model/tablo'
import * as t from '../model/tablolar'
import { harfDegistir } from './anahtarDegisiklikleri'
import { dersleriBirlestir, dersSilmeSorusu } from './dersler'
import { anahtariDegistir } from './notlar'
import { formSetiOlustur } from './sinavFormSeti'

let fizik: t.Ders
let digeri: t.Ders
beforeEach(async () => {
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  // Exams and sheets are not emptied here, so the tests look up grades by the id of their own
  // exam.
  for (const tablo of [db.dersler, db.optikFormlar, db.optikFormAlanlari, db.standartDatalar])
    await tablo.silKosullu()
  fizik = await db.dersler.ekle(yeniKayit(t.dersTablosu, { ad: 'Fizik 1' }))
  digeri = await db.dersler.ekle(yeniKayit(t.dersTablosu, { ad: 'Fizik 2' }))
})

/**
 * Only builds the form, with one area of two questions for each lesson; `formEkle` stores it, and
 * the language test uses it unstored.
 */
const formYap = (ad: string, dersler: readonly t.Ders[]) => ({
  ...yeniKayit(t.optikFormTablosu, { ad, sinavType: 2 }),
  alanlar: dersler.map(({ id: dersId }) =>
    yeniKayit(t.optikFormAlanTablosu, {
      dersId,
      formAlanType: 5,
      blokSayisi: 1,
      bloktakiVeriSayisi: 2,
      desen: 'ABCD',
    }),
  ),
})
const formEkle = (ad: string, ...dersler: readonly t.Ders[]) =>
  db.optikFormlar.ekle(formYap(ad, dersler))
/** Each paper of the exam has answered "A" twice. */
async function sinavEkle(ad: string, { id: optikFormId }: t.OptikForm, dersId: number) {
  const sinav = await db.sinavlar.ekle(yeniKayit(t.sinavTablosu, { ad, optikFormId }))
  const sonuc = yeniKayit(t.kagitDersSonucTablosu, { dersId, cevaplar: '0,0' })
  await db.kagitlar.ekle({
    ...yeniKayit(t.kagitTablosu, { sinavId: sinav.id }),
    sonuclar: [sonuc],
  })
  // The sheet is stored first, so that this change of the key grades it. Only question 1 gets an
  // answer, letter 0.
  await anahtariDegistir(sinav.id, harfDegistir({ dersId, kitapcikType: 0, soruNo: 1 }, 0))
  return sinav
}
/**
 * One letter per graded question: an answer 0 against key 0 gives 'D', against key 1 'Y'.
 */
const notlar = async ({ id: sinavId }: t.Sinav) =>
  (await db.kagitDersSonuclari.sorgula({ sinavId })).map(({ dersId, dogruYanlisBos }) => [
    dersId,
    dogruYanlisBos,
  ])

test('merged lessons have one name, and no grade changes', async () => {
  // Only the second lesson stands on the form and in the key, so everything has to move to the
  // first, which is the one that stays.
  const sinav = await sinavEkle('Vize', await formEkle('A', digeri), digeri.id)
  await dersleriBirlestir([fizik, digeri], 'Fizik')
  expect(await db.dersler.sorgula()).toMatchObject([{ id: fizik.id, ad: 'Fizik' }])
  expect(await notlar(sinav)).toEqual([[fizik.id, 'D']])
  // By the moved key and area.
  await anahtariDegistir(
    sinav.id,
    harfDegistir({ dersId: fizik.id, kitapcikType: 0, soruNo: 2 }, 1),
  )
  // The sheet has 0 for question 2 and the key now says 1, hence the 'Y'. This needs both the key
  // and the form's area to be found under the kept id.
  expect(await notlar(sinav)).toEqual([[fizik.id, 'DY']])
})

test('lessons that would get two areas or two keys are not merged, nor are ready-made ones', async () => {
  // Turns a refusal into a value; a merge that went through would give undefined and fail the
  // comparison.
  const birlestir = (...dersler: [t.Ders, t.Ders]) =>
    dersleriBirlestir(dersler, 'Fizik').catch((hata: Error) => hata)
  const reddedildi = async (metin: string, ...dersler: [t.Ders, t.Ders]) => {
    expect(await birlestir(...dersler)).toEqual(new Uyari(metin))
    // Both lessons must still be there: the check comes before anything is written.
    expect(await db.dersler.sayi()).toBe(2)
  }
  await reddedildi('Hazır kayıtlar değiştirilemez', fizik, varsayilanDersListesi()[0]!)

  const form = await formEkle('Ortak form', fizik, digeri)
  await reddedildi('Ortak form bu dersi kullanıyor', fizik, digeri)

  const sinav = await sinavEkle('Final', form, fizik.id)
  await anahtariDegistir(
    sinav.id,
    harfDegistir({ dersId: digeri.id, kitapcikType: 0, soruNo: 1 }, 0),
  )
  // Forms are checked before keys, so with this form in place its name would be reported and the
  // clash of keys never reached.
  await db.optikFormlar.sil(form)
  await reddedildi('Final bu dersi kullanıyor', fizik, digeri)
})

test('who deletes a lesson reads which forms use it, ready-made ones too', async () => {
  const [matematik] = varsayilanDersListesi()
  // No form is stored yet, so there is nothing to warn of.
  expect(await dersSilmeSorusu([fizik, matematik!])).toBeUndefined()
  await formEkle('Fizik formu', fizik)
  await standartKayitEkle(standartFormlar, [25])
  expect(await dersSilmeSorusu([fizik, matematik!])).toBe('Fizik formu, LGS bu dersi kullanıyor')
})

test('an exam names its lessons in one language, though only some have a name in each', () => {
  platformYereliniAyarla('en')
  try {
    UygulamaMetinleri.haritadanDoldur(ingilizceMetinler)
    const dersler = varsayilanDersListesi()
    const adlar = (...idler: number[]) =>
      formSetiOlustur(
        yeniKayit(t.sinavTablosu),
        formYap(
          '',
          dersler.filter(({ id }) => idler.includes(id)),
        ),
        dersler,
        [],
      ).dersler.map(({ ad }) => ad)
    // Both have an English name. Below, lesson 2 has none, so lesson 1 too falls back to its
    // Turkish one.
    expect(adlar(1, 8)).toEqual(['Mathematics', 'Physics'])
    expect(adlar(1, 2)).toEqual(['Matematik', 'Türkçe'])
  } finally {
    // `beforeEach` reloads the texts but not the locale, so it is put back here even when an
    // expectation fails.
    platformYereliniAyarla('tr')
  }
})
