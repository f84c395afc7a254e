/*
 * Tries the account operations against a fake service and a database, and the reading of answers
 * on its own. The tests with windows play the teacher: they start an operation without awaiting
 * it, wait for the layer it opens in `gezgin`, answer or close that, and only then await the end.
 * The layers, messages, service accounts and students are shared by the tests and emptied before
 * each of them.
 */
import '../../../test/tuvalYerine'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import * as db from '../../db/kayitlar'
import type { DosyaVerisi } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu } from '../../model/tablolar'
import { baglantilar } from '../../platform/baglantilar'
import { hesapOlustur } from '../../service/hesap/hesapIslemleri'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { OgrenciEditController } from '../ogrenciForm/OgrenciEditController'
import { hesapCevabiniOku } from './hesapSonuclari'
import { hesaplariKaydet, OgrenciHesapController } from './OgrenciHesapController'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
beforeAll(async () => {
  await kutuDeposunuBaslat()
  // Points the app at the fake service, so it has to come before `hesapOlustur`, which needs a
  // service to make the account.
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  await hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
  // Loaded ahead, so the test that waits for this screen doesn't wait for its code as well.
  await ekranlar.DosyaListesiSayfasi.yukle()
})
beforeEach(async () => {
  // Leaves one layer at the bottom, which is why `acilan` waits for more than one.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  // Empties the array itself, so the service and the tests go on sharing it.
  servis.ogrenciHesaplari.length = 0
  await db.ogrenciler.silKosullu()
})

/**
 * Names and numbers count from 1, by the place of the address: the second address belongs to
 * 'Öğrenci 2'.
 */
const ekle = (...epostalar: readonly string[]) =>
  db.ogrenciler.ekleListe(
    epostalar.map((email, i) =>
      yeniKayit(ogrenciTablosu, { adSoyad: `Öğrenci ${i + 1}`, numara: i + 1, email }),
    ),
  )
const hesaplari = (ogrenciler: readonly Ogrenci[]) =>
  new OgrenciHesapController(
    ogrenciler,
    async degisenler => void (await hesaplariKaydet(degisenler)),
  )
/** Waits for a window or screen. */
async function acilan() {
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 20_000 })
  return gezgin.ust!
}

test('students get accounts, and a list each tells who has one now, who had one, and whose address is missing or wrong', async () => {
  // One address for each outcome: a new one with capitals and a space at its end, one that has an
  // account already, none at all, and one that is no address.
  const [ali, ece] = await ekle('Ali@Example.com ', 'ece@example.com', '', 'yok')
  servis.ogrenciHesaplari.push({
    id: 900,
    eposta: 'ece@example.com',
    sifre: 'x',
    ogretmen: 0,
    cihazli: true,
  })
  // Not awaited yet, because it can't end before the windows below are answered.
  const is = hesaplari(await db.ogrenciler.sorgula()).hesaplariOlustur()
  ;(await acilan()).cevapla(true)
  // The top layer may still be another one for a while, so this waits for one whose argument holds
  // files.
  await vi.waitUntil(
    () => gezgin.ust?.arguman && 'dosyalar' in (gezgin.ust.arguman as object),
    // A busy machine takes long to write four files.
    20_000,
  )
  const { dosyalar } = gezgin.ust!.arguman as { dosyalar: readonly DosyaVerisi[] }
  // One each for 'mevcut', 'olusturuldu', 'gecersizEposta' and 'epostasiz'.
  expect(dosyalar).toHaveLength(4)
  gezgin.ust!.kapat()
  await is
  const yeni = servis.ogrenciHesaplari.find(({ eposta }) => eposta === 'ali@example.com')!
  expect((await db.ogrenciler.getir(ali!.id))!.hesapId).toBe(yeni.id)
  // An account that existed before is linked to its student just like a new one.
  expect((await db.ogrenciler.getir(ece!.id))!.hesapId).toBe(900)
})

test('an address that two students share stops it before anything is asked', async () => {
  const is = hesaplari(await ekle('ali@example.com', ' ALI@example.com')).hesaplariDogrula()
  const { arguman } = await acilan()
  // The `s` flag lets the dot match line breaks too, wherever the two names stand in the message.
  expect((arguman as { mesaj: string }).mesaj).toMatch(/Öğrenci 1.*Öğrenci 2/s)
  gezgin.ust!.kapat()
  await is
  // Only the bottom layer is left, so no further window followed the one about the shared address.
  expect(gezgin.katmanlar).toHaveLength(1)
})

test('the password of a student who isn’t stored yet is shown, and the account is stored with him', async () => {
  const c = new OgrenciEditController()
  const kaydet = async (email: string) => {
    c.form.yaz({ adSoyad: 'Can', numara: 5, email })
    await c.form.kaydet()
    return (await db.ogrenciler.bul({ email }))!.hesapId
  }
  // The address stands in the form alone; no student has been saved at this point.
  c.form.yaz({ email: 'can@example.com' })
  const is = c.hesap.hesaplariOlustur()
  ;(await acilan()).cevapla(true)
  // `waitUntil` answers the first truthy value, here the array of accounts, from which the new one
  // is taken.
  const [hesap] = await vi.waitUntil(
    () => servis.ogrenciHesaplari.length > 0 && servis.ogrenciHesaplari,
  )
  await vi.waitUntil(() => `${JSON.stringify(gezgin.ust?.arguman)}`.includes(hesap!.sifre))
  gezgin.ust!.cevapla(true)
  await is
  // The account number came while the student was only a draft, and saving has to write it with
  // him.
  expect(await kaydet('can@example.com')).toBe(hesap!.id)
  // Another address may be a stranger's.
  const kayit = (await db.ogrenciler.sorgula())[0]!
  const duzenleme = new OgrenciEditController({ kayit })
  duzenleme.form.yaz({ email: 'baska@example.com' })
  await duzenleme.form.kaydet()
  // With the new address the link to the account is gone; 0 stands for no account.
  expect((await db.ogrenciler.getir(kayit.id))!.hesapId).toBe(0)
})

const ogrenciler = [
  { id: 1, email: 'a@x.com', hesapId: 11 },
  { id: 2, email: 'b@x.com', hesapId: 12 },
  { id: 3, email: 'c@x.com', hesapId: 0 },
].map(ogrenci => yeniKayit(ogrenciTablosu, ogrenci))

// In the first case 21 reaches student 1 in spite of the capital letter, an entry without a number
// means that no account was found, and a strange address helps nobody, so student 3 has failed. In
// the second, `a` is no list and adds nothing. In the third, the bare 12 finds student 2 by his
// account number, and student 3 has no account whose password could change.
test.each([
  [
    'ogrenciHesaplariniDogrula',
    { a: [{ a: 21, b: 'A@x.com' }, { b: 'b@x.com' }, { a: 9, b: 'kim@x.com' }] },
    { mevcut: [1], bulunamadi: [2], basarisiz: [3] },
  ],
  ['ogrenciHesaplariOlustur', { a: 5, c: ['a@x.com'] }, { basarisiz: [1, 2, 3] }],
  [
    'ogrenciSifreleriniGuncelle',
    { a: [{ a: 11, b: 'a@x.com', c: 'yeni' }], c: [12] },
    { yenilendi: [1], yetkisiz: [2], bulunamadi: [3] },
  ],
] as const)(
  'an answer to %s is told student by student, also those it forgets',
  (islem, cevap, beklenen) => {
    const sonuclar = hesapCevabiniOku(islem, JSON.stringify(cevap), ogrenciler)
    const idler = [...sonuclar].map(([durum, liste]) => [durum, liste.map(({ id }) => id)])
    expect(Object.fromEntries(idler)).toEqual(beklenen)
  },
)
