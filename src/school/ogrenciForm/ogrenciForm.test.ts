/*
 * Drives the student form through its controller and the record store, without drawing a page.
 * Before each test the stores are emptied and one school is added. A test then opens a form, types
 * into its fields and saves, and looks at what was stored. Where a save asks something, its
 * promise is kept, the question is answered, and only then is the save awaited.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciPuanTablosu, ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { resimSecici } from '../../platform/resimSecici'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { type OgrenciDuzenlemeArgumani, OgrenciEditController } from './OgrenciEditController'
import { bosNumaraBul, type OgrenciGirisi } from './ogrenciGirisi'

/**
 * The only school at the start of each test, and the one that `ekle` puts students into unless
 * told otherwise.
 */
let okulId: number
beforeAll(() => kutuDeposunuBaslat())
beforeEach(async () => {
  // Leaves a single layer, which `cevapla` and the last test count on.
  gezgin.bastanBasla(() => null)
  for (const depo of [db.okullar, db.ogrenciler, db.ogrenciPuanlari]) await depo.silKosullu()
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk Lisesi' }))).id
})
afterEach(() => bildirimler.temizle())

/**
 * Shared by all forms here. `formAc` clears its calls, so a test sees only those since the form it
 * opened last.
 */
const kapat = vi.fn()
async function formAc(arguman?: OgrenciDuzenlemeArgumani) {
  const { form, okullar } = new OgrenciEditController(arguman)
  form.baslat(kapat.mockClear())
  // The schools must be there before anything is saved, as the form fills in a single school by
  // itself. The form's own reading is optional, hence the question mark.
  await Promise.all([okullar.bekle(), form.okuma?.bekle()])
  return form
}
type Form = Awaited<ReturnType<typeof formAc>>

/** Types into the fields and saves. */
function doldur(form: Form, metinler: Partial<Record<keyof OgrenciGirisi, string>>) {
  // Goes by the form's definition, so a text whose field isn't in it is passed over silently. The
  // photo and the class stand there as React elements without `alan`, which the first check skips.
  for (const alan of form.tanim.alanlar)
    if ('alan' in alan && alan.alan in metinler) form.metniYaz(alan, metinler[alan.alan]!)
  return form.kaydet()
}
/** Waits for a question and answers it. */
async function cevapla(cevap?: true) {
  // One layer is the page below; a second one is the question. Called without an answer, this
  // refuses.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  gezgin.ust!.cevapla(cevap)
}
/**
 * Writes straight to the store, past the form's checks, so that doubles and old spellings can be
 * set up.
 */
const ekle = (ogrenci: Partial<Ogrenci>) =>
  db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, adSoyad: 'Ali', numara: 1, ...ogrenci }))

/**
 * Decimals with a comma and with a point, since both must be understood: '85,5' is stored as 85.5.
 */
const PUANLAR = {
  diplomaPuani: '85,5',
  tytTurkceNet: '30',
  tytSosyalNet: '15',
  tytMatematikNet: '25.25',
  tytFenNet: '0',
}

test('each of the students added one after the other keeps the scores typed for it', async () => {
  const form = await formAc({ tytVerileriGoster: true })
  await doldur(form, { adSoyad: 'Ali', numara: '1', ...PUANLAR })
  // The scores typed for Ali are not carried over, so Ece's are empty and the save ends in a
  // warning. Her name and number stay in the form, and the next step adds only the scores.
  await doldur(form, { adSoyad: 'Ece', numara: '2' })
  expect(bildirimler.kuyruk.at(-1)?.tur).toBe('uyari')
  await doldur(form, { ...PUANLAR, tytSosyalNet: '-1.5' })

  const [ali, ece] = await db.ogrenciler.sorgula()
  expect(await db.ogrenciPuanlari.sorgula()).toMatchObject([
    { ogrenciId: ali!.id, diplomaPuani: 85.5, tytSosyalNet: 15, tytMatematikNet: 25.25 },
    { ogrenciId: ece!.id, tytSosyalNet: -1.5, tytFenNet: 0 },
  ])
  // No school was typed for either: the only one there is was filled in.
  expect([ali, ece]).toMatchObject([{ okulId }, { okulId }])
})

test('an edited student keeps photo and scores that were not touched', async () => {
  const resim = Uint8Array.of(1, 2)
  const { id } = await ekle({ resim })
  const form = await formAc({ tytVerileriGoster: true })
  await doldur(form, { adSoyad: 'Ece', numara: '2', ...PUANLAR })
  const ece = (await db.ogrenciler.bul({ adSoyad: 'Ece' }))!

  // Only the class is typed, yet the row of scores must come through the save whole.
  await doldur(await formAc({ kayit: ece, tytVerileriGoster: true }), { sinif: '10-A' })
  expect(await db.ogrenciPuanlari.sorgula()).toMatchObject([{ tytMatematikNet: 25.25 }])
  // Read as a list, Ali comes without his photo. The form has to fetch it, and saving a new name
  // must not blank it.
  const [ali] = await db.ogrenciler.sorgula({ id })
  await doldur(await formAc({ kayit: ali }), { adSoyad: 'Ali Can' })
  expect(await db.ogrenciler.getir(id)).toMatchObject({ adSoyad: 'Ali Can', resim })
  expect(kapat).toHaveBeenCalledWith([expect.objectContaining({ id, adSoyad: 'Ali Can' })])
})

test('a phone number is taken as it is written, and one stored so before keeps nobody from a new name', async () => {
  // Stored with a leading zero and spaces. Saving brings it to ten digits too, though only the
  // other number was typed.
  const kayit = await ekle({ telefonAnne: '0532 111 22 33' })
  await doldur(await formAc({ kayit }), { adSoyad: 'Ali Can', telefonBaba: '+90 (533) 111 22 33' })
  expect(await db.ogrenciler.getir(kayit.id)).toMatchObject({
    adSoyad: 'Ali Can',
    telefonAnne: '5321112233',
    telefonBaba: '5331112233',
  })
})

test('what was stored of a student while his page stood open stays', async () => {
  const kayit = await ekle({ sinif: '9-A', email: 'ali@example.com', hesapId: 5 })
  const form = await formAc({ kayit, tytVerileriGoster: true })
  const resim = Uint8Array.of(3)
  const puanlar = [yeniKayit(ogrenciPuanTablosu, { diplomaPuani: 90 })]
  // Changes the record behind the open form, which still holds class 9-A, account 5 and no photo.
  await db.ogrenciler.degistir(kayit.id, { sinif: '10-A', hesapId: 6, resim, puanlar })
  await doldur(form, { adSoyad: 'Ali Can', tytFenNet: '7' })
  const [ali] = await db.ogrenciler.sorgula({}, { listeler: true })
  expect(ali).toMatchObject({ adSoyad: 'Ali Can', sinif: '10-A', hesapId: 6 })
  // The scores are read again at the moment of saving and the typed ones laid over them: 90 comes
  // from the store, 7 from the form.
  expect(ali!.puanlar).toMatchObject([{ diplomaPuani: 90, tytFenNet: 7 }])
  expect((await db.ogrenciler.getir(kayit.id))!.resim).toEqual(resim)

  const silinen = await formAc({ kayit: ali! })
  // Saving a student deleted meanwhile warns and doesn't bring him back.
  await db.ogrenciler.sil(ali!)
  await doldur(silinen, { adSoyad: 'Veli' })
  expect(bildirimler.kuyruk.at(-1)?.tur).toBe('uyari')
  expect(await db.ogrenciler.sayi()).toBe(0)
})

test('a number that a student of the same school has is asked about, in another school it is not', async () => {
  await ekle({ numara: 7 })
  await ekle({ numara: 8, okulId: okulId + 1 })
  const form = await formAc()
  // Not awaited yet: the save stands still until the question is answered.
  const kaydetme = doldur(form, { adSoyad: 'Ece', numara: '7' })
  await cevapla()
  await kaydetme
  // Refusing ends the save but leaves the form filled, so the next step changes the number alone.
  expect(await db.ogrenciler.sayi()).toBe(2)
  expect(form.kayit.adSoyad).toBe('Ece')

  // Number 8 is held only in the other school, so this is saved unasked. After that Ece has it in
  // this school, and Can's save does ask.
  await doldur(form, { numara: '8' })
  expect(await db.ogrenciler.sayi()).toBe(3)
  const ikinci = doldur(form, { adSoyad: 'Can', numara: '8' })
  await cevapla(true)
  await ikinci
  expect(await db.ogrenciler.sayi()).toBe(4)
})

test('who has no number shares none: nothing is asked about the others without one', async () => {
  const ali = await ekle({ numara: 0 })
  await ekle({ numara: 0, adSoyad: 'Ece' })
  await doldur(await formAc({ kayit: ali }), { telefonAnne: '5321234567' })
  expect(await db.ogrenciler.getir(ali.id)).toMatchObject({ telefonAnne: '5321234567' })
})

test('an e-mail address is taken once, also by a student added a moment ago', async () => {
  const form = await formAc()
  await doldur(form, { adSoyad: 'Ali', numara: '1', email: 'ali@okul.tr' })
  const kaydetme = doldur(form, { adSoyad: 'Ece', numara: '2', email: 'ali@okul.tr' })
  // Even a yes doesn't let the save through: this dialog only informs. The first student is known
  // from the form's own list of those it saved.
  await cevapla(true)
  await kaydetme
  expect(await db.ogrenciler.sayi()).toBe(1)
})

test('a student without an e-mail address has no account', async () => {
  const ali = await ekle({ email: 'ali@okul.tr', hesapId: 5 })
  await doldur(await formAc({ kayit: ali }), { email: '' })
  expect(await db.ogrenciler.getir(ali.id)).toMatchObject({ email: '', hesapId: 0 })
})

test('a student is of a school where there is one: exams know those of their own alone', async () => {
  await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Işık Lisesi' }))
  const form = await formAc()
  // With two schools none is filled in, and the missing choice stops the save.
  await doldur(form, { adSoyad: 'Ali', numara: '1' })
  expect(await db.ogrenciler.sayi()).toBe(0)
  form.yaz({ okulId })
  await form.kaydet()
  // The school is not chosen again: a new student takes it over from the one before.
  await doldur(form, { adSoyad: 'Ece', numara: '2' })
  expect(await db.ogrenciler.sayi({ okulId })).toBe(2)

  await db.okullar.silKosullu()
  // Without any school the field is no longer required, and the student is stored with school 0.
  await doldur(await formAc(), { adSoyad: 'Can', numara: '3' })
  expect(await db.ogrenciler.sayi({ okulId: 0 })).toBe(1)
})

test.each([
  [[1, 2, 4], 3],
  [[], 1],
])('of %j the next free number is %i', (alinanlar, numara) => {
  expect(bosNumaraBul(alinanlar)).toBe(numara)
})

test('a picker that never answers can be left, and its picture is dropped', async () => {
  let sec = (_: File) => {}
  // Stays replaced for the rest of the file, so a later test would get this picker as well.
  resimSecici.al = () =>
    new Promise(cevapla => {
      sec = cevapla
    })
  const alma = new OgrenciEditController().fotografAl('kamera')
  gezgin.ust!.calismalar[0]!.iptalEt()
  await alma
  // The picture arrives after the cancelling: no cropper may open over the page and no message
  // appear.
  sec(new File([], 'foto.jpg'))
  expect(gezgin.katmanlar).toHaveLength(1)
  expect(bildirimler.gorunen).toBeUndefined()
})
