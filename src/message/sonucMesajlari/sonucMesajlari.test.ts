/*
 * Drives the controller of an exam's messages against the program's own record store, with the
 * opening of links replaced by a mock, so what is checked is the address that would open and the
 * dispatch that is kept. Before each test the records are rebuilt: one school, four students,
 * three papers. A test opens the list with ekranAc, starts sending, and answers through cevapla
 * whatever question comes up on the way. Opening a second controller stands for a restart, as it
 * shares nothing with the first but the stored records and settings.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import type { Secenek } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { mesajAyarlari } from '../mesajAyarlari'
import { SonucMesajlariController } from './SonucMesajlariController'

const acilan = vi.fn<(adres: string) => boolean>()
// What the mock returns decides whether a link counts as opened, and so whether a dispatch is
// marked.
baglantilar.devret = async adres => acilan(adres)

/** A lesson of the LGS, whose form has the number 25. */
const TURKCE = 2
let sinav: t.Sinav
const kapat = vi.fn()
// The program fetches its files by path, so fetch is answered from the public folder. The language
// has to be loaded before the tests, which compare Turkish texts.
beforeAll(async () => {
  vi.stubGlobal(
    'fetch',
    async (yol: string) =>
      new Response(await readFile(new URL(`../../../public${yol}`, import.meta.url))),
  )
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  await dilYukle({ dilKodu: 'tr' })
  await ekranlar.MesajSablonlari.yukle()
})
// mockReset also drops the return value, so the answer true has to be given again each time. The
// navigation starts over too, because cevapla takes a second layer as the sign of a question.
beforeEach(async () => {
  acilan.mockReset().mockReturnValue(true)
  kapat.mockReset()
  bildirimler.temizle()
  gezgin.bastanBasla(() => null)
  for (const depo of [db.okullar, db.ogrenciler, db.sinavlar, db.kagitlar, db.smsGonderimleri])
    await depo.silKosullu()
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu, { ad: 'Okul' }))
  const ogrenci = (numara: number, adSoyad: string, telefonAnne: string) =>
    yeniKayit(t.ogrenciTablosu, { okulId, numara, adSoyad, telefonAnne, telefonBaba: telefonAnne })
  // Two students have the number 2, so a paper with that number and no name fits both. The last
  // phone has 11 digits, one too many. Each mother and father share a phone.
  await db.ogrenciler.ekleListe([
    ogrenci(1, 'Ali Kaya', '5321234567'),
    ogrenci(2, 'Ece Su', '5321111111'),
    ogrenci(2, 'Can Ak', '5322222222'),
    ogrenci(3, 'Işıl Er', '53233333333'),
  ])
  sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { ad: 'Deneme', okulId, optikFormId: 25 }),
  )
  // The nets 20, 15 and 10 give the ranks 1, 2 and 3. Eda Tan is the name of no student here.
  await db.kagitlar.ekleListe(
    [
      ['Ali Kaya', '1', '9-A', 20],
      ['Eda Tan', '2', '9-B', 15],
      ['Işıl Er', '3', '9-B', 10],
    ].map(([adSoyad, numara, sinif, net]) => ({
      ...yeniKayit(t.kagitTablosu, { sinavId: sinav.id }),
      ...({ adSoyad, numara, sinif } as object),
      sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { dersId: TURKCE, net: net as number })],
    })),
  )
})

/** Answers what is asked next. */
async function cevapla(cevap: (arguman: never) => unknown) {
  // The call that asks must not be awaited before this, since it ends only after the answer: start
  // it, call cevapla, then await it.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { ust } = gezgin
  ust!.cevapla(cevap(ust!.arguman as never))
}
/**
 * Starting the controller asks for a template, which is answered with one that was never stored.
 * The controller is handed over only when the list has been read, so tests can use its rows at
 * once.
 */
async function ekranAc(mesaj = '#Ad_soyad & #Sıralama / #Öğrenci_Sayısı') {
  const c = new SonucMesajlariController({ sinav })
  c.baslat(kapat)
  await cevapla(() => [yeniKayit(t.mesajSablonTablosu, { mesaj })])
  await c.liste.okuma.bekle()
  return c
}
const mesajlar = (c: SonucMesajlariController) => c.liste.gorunen.map(({ mesaj }) => mesaj)

test('a text goes to the number it belongs to, and is marked, also after a restart', async () => {
  const c = await ekranAc()
  expect(mesajlar(c)).toEqual(['Ali Kaya & 1 / 3', 'Eda Tan & 2 / 3', 'Işıl Er & 3 / 3'])
  await c.gonder(c.liste.gorunen[0]!, 'anne', 'whatsapp')
  await c.gonder(c.liste.gorunen[0]!, 'anne', 'sms')
  // Encoded because the text itself holds an ampersand, which would otherwise end the parameter
  // and cut the message off after the name.
  const metin = encodeURIComponent('Ali Kaya & 1 / 3')
  // WhatsApp gets the number with the country code 90 in front, SMS the bare ten digits.
  expect(acilan.mock.calls.flat()).toEqual([
    `https://wa.me/905321234567?text=${metin}`,
    `sms:/5321234567?body=${metin}`,
  ])
  const yeni = await ekranAc()
  for (const { gonderimler } of [c, yeni]) {
    expect(gonderimler.bul('whatsapp', '5321234567')).toHaveLength(1)
    expect(gonderimler.bul('sms', '5321234567')).toHaveLength(1)
  }
})

test('what didn’t open isn’t marked', async () => {
  // The mock now says that nothing opened, so not a single dispatch may be stored.
  acilan.mockReturnValue(false)
  const c = await ekranAc()
  await c.gonder(c.liste.gorunen[0]!, 'baba', 'sms')
  expect(await db.smsGonderimleri.sayi()).toBe(0)
})

test('of twins each result is marked when it left, and only then', async () => {
  const [ali, eda] = await db.kagitlar.sorgula()
  const ece = await db.ogrenciler.bul({ adSoyad: 'Ece Su' })
  // Ece becomes Eda Tan, the owner of the second paper, and her father gets the number of Ali's
  // mother in another spelling. Two papers now lead to one phone, 5321234567.
  await db.ogrenciler.degistir(ece!.id, { adSoyad: 'Eda Tan', telefonBaba: '0532 123 45 67' })
  const c = await ekranAc()
  // Counts the dispatches of one paper to the shared number, finding the row by its id in
  // whichever controller is given.
  const giden = (c: SonucMesajlariController, { id }: t.Kagit) =>
    c.gonderimleri('sms', c.liste.kayitlar!.find(satir => satir.id === id)!.kagit, '5321234567')
      .length
  await c.gonder(c.liste.kayitlar!.find(({ id }) => id === ali!.id)!, 'anne', 'sms')
  for (const acik of [c, await ekranAc()])
    expect([giden(acik, ali!), giden(acik, eda!)]).toEqual([1, 0])

  // By an earlier version it was kept by the number alone: of a paper that was stored since, it can't have been.
  await c.gonderimler.ekle('sms', '5321234567')
  const sonraki = await db.kagitlar.ekle({ ...eda!, id: 0, sonuclar: [] })
  const yeni = await ekranAc()
  // Ali's paper has its own dispatch and the one kept by number, 1 + 1 = 2. Eda's has only the
  // latter, 0 + 1 = 1, and the paper added after it has none.
  expect([ali!, eda!, sonraki].map(kagit => giden(yeni, kagit))).toEqual([2, 1, 0])
})

test('a number with a digit too many is never opened', async () => {
  const c = await ekranAc()
  // The third row is Işıl Er, whose phone has 11 digits.
  await c.gonder(c.liste.gorunen[2]!, 'anne', 'whatsapp')
  expect(acilan).not.toHaveBeenCalled()
  expect(bildirimler.gorunen?.mesaj).toBe('Telefon 10 haneli olmalı')
})

test('in doubt nothing leaves before the teacher has said whose it is; from then on the paper says so', async () => {
  const [, ece] = await db.kagitlar.sorgula()
  // Without the name only the number 2 is left, and it fits both Ece and Can.
  await db.kagitlar.degistir(ece!.id, { adSoyad: '' })
  const c = await ekranAc()
  // Looked up anew on each call: once an owner is chosen the list holds a changed paper, and a row
  // kept from before would still be without a name.
  const satir = () => c.liste.gorunen[1]!
  const gonder = () => c.gonder(satir(), 'anne', 'whatsapp')
  const vazgecilen = gonder()
  await cevapla(() => undefined)
  await vazgecilen
  expect(acilan).not.toHaveBeenCalled()

  const secilen = gonder()
  await cevapla(({ secenekler }: { secenekler: Secenek<t.Ogrenci>[] }) => {
    // The candidates come sorted by name, Can before Ece although she was stored first, and the
    // last entry leads to all students.
    expect(secenekler.map(({ metin }) => metin)).toEqual(['2 Can Ak', '2 Ece Su', 'Tüm öğrenciler'])
    return [secenekler[1]]
  })
  await secilen
  // No answer is prepared for this second sending: if it asked again, it would wait until the test
  // timed out.
  await gonder()
  const giden = `https://wa.me/905321111111?text=${encodeURIComponent('Ece Su & 2 / 3')}`
  expect(acilan.mock.calls.flat()).toEqual([giden, giden])
  expect(satir()).toMatchObject({ kagit: { adSoyad: 'Ece Su', numara: '2' } })
  // A new controller finds the name as well, so the choice was stored with the paper and not just
  // remembered by the list.
  expect(mesajlar(await ekranAc())[1]).toBe('Ece Su & 2 / 3')

  // It was the wrong one.
  const degistirilen = c.sahibiniDegistir(satir())
  await cevapla(({ secenekler }: { secenekler: Secenek<t.Ogrenci>[] }) => [
    secenekler.find(({ metin }) => metin === '2 Can Ak'),
  ])
  await degistirilen
  await gonder()
  // Both have to follow the new owner, the number and the name inside the text.
  expect(acilan.mock.lastCall![0]).toMatch(/905322222222.*Can%20Ak/)
})

test('each text goes to the family of its owner alone', async () => {
  for (const depo of [db.ogrenciler, db.kagitlar]) await depo.silKosullu()
  const { okulId } = sinav
  // Gives each student a ten-digit number of his own, 5320000007 for the id 7, so that an opened
  // address tells whose family it went to.
  const telefon = (id: number) => `${5320000000 + id}`
  await db.ogrenciler.ekleListe(
    karisikOkul.map(o => ({ ...o, okulId, telefonAnne: telefon(o.id) })),
  )
  await db.kagitlar.ekleListe(
    sahiplikDurumlari.map(({ kagit }, i) => ({
      ...yeniKayit(t.kagitTablosu, { ...kagit, id: i + 1, sinavId: sinav.id }),
      sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { bos: 1 })],
    })),
  )
  const c = await ekranAc()
  for (const [i, { ad, sahip }] of sahiplikDurumlari.entries()) {
    acilan.mockClear()
    const gonderme = c.gonder(c.liste.kayitlar!.find(({ id }) => id === i + 1)!, 'anne', 'sms')
    // Cases without a clear owner must ask, and are left undecided here. A case with an owner must
    // not ask, or the await below would never end.
    if (!sahip) await cevapla(() => undefined)
    await gonderme
    // The prefix "sms:/" takes five characters, so positions 5 to 14 are the ten digits of the
    // number.
    const gidenler = acilan.mock.calls.map(([adres]) => adres.slice(5, 15))
    // The name of the case stands on both sides only so that a failure shows which one it was.
    expect([ad, gidenler]).toEqual([ad, sahip ? [telefon(sahip)] : []])
  }
})

test('a chosen class is ranked for itself', async () => {
  // With 1 the ranks are counted within the class: Eda, second of 3 in the exam, becomes first of
  // 2 in 9-B. The setting outlives the test, hence the 0 at the end.
  mesajAyarlari.gruplandirma.yaz(1)
  const c = await ekranAc()
  c.sinifSec('9-B')
  await c.liste.okuma.bekle()
  expect(mesajlar(c)).toEqual(['Eda Tan & 1 / 2', 'Işıl Er & 2 / 2'])
  mesajAyarlari.gruplandirma.yaz(0)
})

test('without a template the screen closes and says why', async () => {
  // Not through ekranAc, which always answers with a template. Here the question is dismissed, and
  // the controller has to call the closing function itself.
  new SonucMesajlariController({ sinav }).baslat(kapat)
  await cevapla(() => undefined)
  await vi.waitUntil(() => kapat.mock.calls.length > 0, { interval: 1 })
  expect(bildirimler.gorunen?.mesaj).toBe('Mesaj şablonu seçmediniz')
})
