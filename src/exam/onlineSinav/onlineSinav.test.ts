/*
 * Follows the saving of an online exam from the controller to a fake server: what is stored,
 * synced and told to students, and what remains after failures. Each test opens a controller with
 * ekranAc and mostly saves with yayinla, whose promise stays open while a dialog waits for its
 * answer. Such tests therefore keep the promise, answer the dialogs and await it last. Database,
 * server and layers are shared, so the data, dialogs and messages are reset before each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import {
  kagitTablosu,
  ogrenciTablosu,
  okulTablosu,
  type Sinav,
  sinavTablosu,
} from '../../model/tablolar'
import { baglantilar } from '../../platform/baglantilar'
import { hesapOlustur } from '../../service/hesap/hesapIslemleri'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { OnlineSinavController } from './OnlineSinavController'

/**
 * Awaited here because the hooks below already need the server's settings and its way to close.
 */
const servis = await sahteServisBaslat()
afterAll(servis.kapat)
// The order counts: the settings must point to the fake server before the account is created
// there. Its name is later expected as the sender.
beforeAll(async () => {
  await kutuDeposunuBaslat()
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  await hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
})

let sinav: Sinav
/** Ali (account 11) and Ece (12), Can without one, and Su (14), whose paper was read. Ali has marked Ece's number. */
beforeEach(async () => {
  // Dialogs and messages left by an earlier test would be counted in the next one.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  servis.bildirimler.length = 0
  for (const depo of [db.okullar, db.ogrenciler, db.sinavlar, db.kagitlar]) await depo.silKosullu()
  await db.onlineSinavKatilimcilari.silKosullu()
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk' }))
  await db.ogrenciler.ekleListe(
    (
      [
        ['Ali', 11],
        ['Ece', 12],
        ['Can', 0],
        ['Su', 14],
      ] as const
    ).map(([adSoyad, hesapId], i) =>
      yeniKayit(ogrenciTablosu, { okulId, adSoyad, hesapId, numara: i + 1, sinif: '9-A' }),
    ),
  )
  sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { ad: 'Deneme', okulId, optikFormId: 25, tarihOlusturulma: 5 }),
  )
  // Numbers are i + 1, so '4' leads to Su, while '2' with the name ALI has Ece's number under
  // Ali's name.
  await db.kagitlar.ekleListe(
    [{ numara: '4' }, { numara: '2', adSoyad: 'ALI' }].map(kagit =>
      yeniKayit(kagitTablosu, { sinavId: sinav.id, ...kagit }),
    ),
  )
})

/**
 * Waits for the first read, without which the controller has no exam or classes to give.
 */
async function ekranAc() {
  const c = new OnlineSinavController({ sinav })
  await c.okuma.bekle()
  return c
}
const kapat = vi.fn()
/** Ticks the whole class but Ece, and saves. */
async function yayinla(c: OnlineSinavController) {
  // Exactly an hour, 3600 seconds, and within the years that hata allows.
  c.yaz({ sinavDurumu: 1, baslangic: 1_800_000_000, bitis: 1_800_003_600 })
  const [sinif] = c.siniflar
  // secimiDegistir turns ticks round: first the whole class, then Ece again, which leaves Ali and
  // Su. With ticks already there it would undo them, so it is skipped.
  if (c.secim.secilenler.size === 0) {
    c.secim.secimiDegistir(sinif!.ogrenciler)
    c.secim.secimiDegistir([sinif!.ogrenciler[1]!])
  }
  // Calls from earlier tests must not count for this save.
  kapat.mockClear()
  return c.guncelle(kapat)
}
const katilanlar = async () =>
  (await db.onlineSinavKatilimcilari.sorgula()).map(({ hesapId }) => hesapId).toSorted()
async function pencere() {
  // The screen itself is the first layer, so a second one means that a dialog is open.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 20_000 })
  return gezgin.ust!
}

test('an exam goes online for those who are ticked and whose papers were read: stored, synced, then told', async () => {
  const is = yayinla(await ekranAc())
  const soru = await pencere()
  // The two are Ali and Su: Ece isn't ticked and Can has no account.
  expect(soru.arguman).toMatchObject({ alici: 2, mesajGerekli: false })
  // With the question still open, the participants are stored and the exam has reached the server,
  // but no notification has gone out.
  expect(await katilanlar()).toEqual([11, 14])
  const gidenler = servis.hesaplar[0]!.depo.kayitlar
  expect([...gidenler.get('o')!.values()].at(-1)!.satir).toMatchObject({ m: 1, n: 1_800_000_000 })
  expect(servis.bildirimler).toEqual([])
  soru.cevapla('Başarılar')
  // The save can't be awaited yet, as another dialog follows the sending and has to be answered
  // first.
  await vi.waitUntil(() => servis.bildirimler.length > 0)
  expect(servis.bildirimler[0]).toMatchObject({
    kimden: 'Ayşe',
    hesaplar: [11, 14],
    metin: expect.stringMatching(/"Deneme".*\n\nBaşarılar$/s),
  })
  ;(await pencere()).cevapla(true)
  await is
  expect(kapat).toHaveBeenCalled()
})

test('when the sync fails nobody is told, and the next try goes on from there', async () => {
  servis.yalanSoyle('esitle', { m: 2, d: 'Bakımdayız' })
  const c = await ekranAc()
  // Can be awaited at once, because a failed sync ends the save before any dialog opens.
  await yayinla(c)
  expect(bildirimler.kuyruk).toHaveLength(1)
  expect([servis.bildirimler, kapat.mock.calls]).toEqual([[], []])
  // The same controller still has the changes and ticks, so saving again is enough. Answering
  // undefined sends no message, yet the save counts and the screen closes.
  const is = c.guncelle(kapat)
  ;(await pencere()).cevapla(undefined)
  await is
  expect(await katilanlar()).toEqual([11, 14])
  expect(servis.bildirimler).toEqual([])
  expect(kapat).toHaveBeenCalled()
})

test('what another phone has corrected is not undone when all of the exam is sent as new', async () => {
  const [kagit] = await db.kagitlar.sorgula()
  const duzeltilen = { a: kagit!.id, b: 1_900_000_000, c: sinav.id, d: 'Su Ak', f: '4' }
  // The server's real answer goes through with the corrected paper put into it, as if another
  // phone had sent it.
  servis.yalanSoyle('esitle', ({ d }: { d: object }) => ({
    m: 1,
    d: { ...d, d: { a: [duzeltilen] } },
  }))
  const is = yayinla(await ekranAc())
  ;(await pencere()).cevapla(undefined)
  await is
  // Looked up on both sides, since the old paper without a name could come back on the server or
  // on the phone.
  const sunucudaki = servis.hesaplar[0]!.depo.kayitlar.get('d')!.get(kagit!.id)!
  expect(sunucudaki.satir).toMatchObject({ d: 'Su Ak' })
  expect(await db.kagitlar.bul({ id: kagit!.id })).toMatchObject({ adSoyad: 'Su Ak' })
})

test('a message that failed comes back with its text; one that went out without a word of it doesn’t go out again', async () => {
  // The two answers are used in turn: the first sending fails, the second succeeds but brings no
  // data.
  servis.yalanSoyle('50/6', { m: 2, d: 'Bakımdayız' })
  servis.yalanSoyle('50/6', { m: 1, d: null })
  const is = yayinla(await ekranAc())
  const ilk = await pencere()
  ilk.cevapla('Başarılar')
  // Compared with the first dialog, because that one may still be on top just after its answer.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1 && gezgin.ust !== ilk, { interval: 1 })
  expect(gezgin.ust!.arguman).toMatchObject({ ilkMetin: 'Başarılar' })
  gezgin.ust!.cevapla('Başarılar')
  await is
  // Only the screen is left, so the success without data led to no further question.
  expect(gezgin.katmanlar).toHaveLength(1)
  expect(kapat).toHaveBeenCalled()
})

test('a message whose answer was lost comes back with a word that students may have it', async () => {
  servis.yalanSoyle('50/6', { m: 2, d: 'Bakımdayız' })
  // Not a proper answer, so it can't be told whether the message went out.
  servis.yalanSoyle('50/6', 'yarım kalan')
  const is = yayinla(await ekranAc())
  const sorulanlar: unknown[] = []
  // The dialogs come before any sending, after a plain failure and after the lost answer. Only the
  // third has to say that the message may have arrived; undefined then ends the asking.
  for (const cevap of ['Başarılar', 'Başarılar', undefined]) {
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
    const { ust } = gezgin
    sorulanlar.push((ust!.arguman as { ulasmisOlabilir: boolean }).ulasmisOlabilir)
    ust!.cevapla(cevap)
    // Waits until the answered dialog is gone, or the next round could take it for a new one.
    await vi.waitUntil(() => gezgin.ust !== ust, { interval: 1 })
  }
  await is
  expect(sorulanlar).toEqual([false, false, true])
})

test('without any account nothing is stored', async () => {
  const ogrenciler = await db.ogrenciler.sorgula()
  await db.ogrenciler.guncelleListe(ogrenciler.map(ogrenci => ({ ...ogrenci, hesapId: 0 })))
  const is = yayinla(await ekranAc())
  ;(await pencere()).kapat()
  await is
  // State and start are as they were created, so the changes stayed in the controller.
  expect(await db.sinavlar.bul({ id: sinav.id })).toMatchObject({ sinavDurumu: 0, baslangic: 0 })
  expect(kapat).not.toHaveBeenCalled()
})

test('an online exam needs both times, the end after the start, and an address of at most 100 letters', async () => {
  const c = await ekranAc()
  // Each call adds to the changes of those before it, so their order matters. The results stand
  // for start, end and address.
  const hatalar = (degisen: Parameters<typeof c.yaz>[0]) => {
    c.yaz(degisen)
    return (['baslangic', 'bitis', 'dosyaUrl'] as const).map(alan => c.hata(alan) !== undefined)
  }
  // Without this, fields not yet touched would report nothing, and the empty times below would go
  // unnoticed.
  c.hepsiDenetlenir = true
  expect(hatalar({})).toEqual([false, false, false])
  expect(hatalar({ sinavDurumu: 1 })).toEqual([true, true, false])
  const an = new Date(2027, 0).getTime() / 1000
  // The end is 10 seconds before the start, and only the end is blamed. In the next step it is 10
  // seconds after, and 101 letters are one too many.
  expect(hatalar({ baslangic: an + 20, bitis: an + 10 })).toEqual([false, true, false])
  expect(hatalar({ bitis: an + 30, dosyaUrl: 'a'.repeat(101) })).toEqual([false, false, true])
  // A slip in the year.
  const yilda = (yil: number) => new Date(yil, 5).getTime() / 1000
  // The end does follow the start here, so both errors come from the range of years alone: 2002 is
  // too early and 2072 too late.
  expect(hatalar({ baslangic: yilda(2002), bitis: yilda(2072), dosyaUrl: '' })).toEqual([
    true,
    true,
    false,
  ])
})
