/*
 * Checks what happens when a changed form is saved in the editor: the refusal because of an exam
 * that no longer fits, the message about an area without a lesson, and the numbering of questions.
 * Forms and exams are really stored, and kaydet plays the teacher by answering the window that
 * opens.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type OptikForm, optikFormTablosu, sinavTablosu } from '../../model/tablolar'
import { OptikFormEditController } from './gelismisForm/OptikFormEditController'
import { hizliFormAlanlariniOlustur } from './hizliForm/hizliFormYerlesimi'

const hizli = (ad: string, soruSayisi: number) =>
  hizliFormAlanlariniOlustur(yeniKayit(optikFormTablosu, { ad }), {
    cevapDeseni: 'ABCD',
    kitapcikDeseni: '',
    numaraDeseni: '0123456789',
    numaraUzunlugu: 4,
    soruSayisi,
  })
// Layers and messages are shared by the tests; kaydet relies on the layer at index 1 being the
// window it has caused.
beforeEach(() => {
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
})

/** What the teacher is told in a window when he saves, and answers with a yes. */
async function kaydet(kayit: OptikForm, degisen: Partial<OptikForm>) {
  const { form } = new OptikFormEditController({ kayit })
  form.yaz(degisen)
  const kaydediliyor = form.kaydet()
  // Saving ends in one of two ways: a window opens, or a message appears without one. The latter
  // is wrapped as an object without arguman, so that both can be handled alike below.
  const pencere = await vi.waitUntil(
    () => gezgin.katmanlar[1] ?? (bildirimler.gorunen && { arguman: undefined }),
    { interval: 1 },
  )
  // Must come before the await, as saving itself waits for this answer.
  if (pencere.arguman) gezgin.ust!.cevapla(true)
  await kaydediliyor
  return (pencere.arguman as { mesaj: string } | undefined)?.mesaj
}

test('a form can not become smaller than an exam that uses it, which is named', async () => {
  const buyuk = await db.optikFormlar.ekle(hizli('Büyük', 100))
  // Both exams fit on 100 questions. After the change to 20 only the one with 90 is too long, so
  // only that one may be named.
  for (const [ad, soruSayisi] of [
    ['Uzun deneme', 90],
    ['Kısa deneme', 5],
  ] as const)
    await db.sinavlar.ekle(yeniKayit(sinavTablosu, { ad, soruSayisi, optikFormId: buyuk.id }))
  const { kagitType, alanlar } = hizli('', 20)
  const mesaj = await kaydet(buyuk, { kagitType, alanlar })
  expect(mesaj).toContain('Uzun deneme: 90')
  expect(mesaj).not.toContain('Kısa')
  // The stored paper size is still the old one, so the yes to the warning has not let the change
  // through.
  expect(await db.optikFormlar.getir(buyuk.id)).toMatchObject({ kagitType: buyuk.kagitType })
})

test('an area that lacks its lesson is named; for a single one its questions begin with 1', async () => {
  const { alanlar = [], ...form } = hizli('Form', 20)
  const kayit = await db.optikFormlar.ekle({
    ...form,
    sinavType: 2,
    alanlar: alanlar.map(alan => ({ ...alan, etiket: 'Bölüm 2', ilkSoruNumarasi: 21 })),
  })
  await kaydet(kayit, { ad: 'Yeni' })
  expect(bildirimler.gorunen?.mesaj).toMatch(/^Bölüm 2: /)
  const tekDersli = new OptikFormEditController({ kayit }).form
  tekDersli.yaz({ sinavType: 1 })
  // The areas began with question 21; choosing the single-lesson type alone resets them to 1.
  expect(tekDersli.kirpilmisKayit.alanlar).toMatchObject(Array(2).fill({ ilkSoruNumarasi: 1 }))
})
