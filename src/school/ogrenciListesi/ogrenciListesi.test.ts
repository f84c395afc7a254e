/*
 * Runs the student list controller against the real record store, without drawing a screen. Each
 * test begins with one school and four students, and reads what the list would show as a string of
 * names. Tests that meet a window start the action without awaiting it, answer the window through
 * `gezgin`, and await the result last; awaiting first would wait for an answer that nobody gives.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { ogrenciSecimSayfasiAc } from '../ogrenciSecimSayfasiAc'
import { type OkulSinifi, sinifAdlariniGuncelle, sinifAdlariniKontrolEt } from '../sinifAdlari'
import { OgrenciListesiController } from './OgrenciListesiController'
import { okulVeSinifFiltresi, sinifAdiUzunlukKontrolu } from './ogrenciListesiAyarlari'

const ogrenci = (degerler: Partial<Ogrenci>) => yeniKayit(ogrenciTablosu, degerler)

let okulId: number
beforeAll(() => kutuDeposunuBaslat())
// The layers start anew with a single one at the bottom, which `cevapla` counts on when it waits
// for a second.
beforeEach(async () => {
  gezgin.bastanBasla(() => null)
  await db.okullar.silKosullu()
  await db.ogrenciler.silKosullu()
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk Lisesi' }))).id
  // The order by number (1, 3, 7, 12) differs from the stored order, so a test can tell them
  // apart: "Okulsuz Ece Can Ali" against "Ali Ece Can Okulsuz".
  await db.ogrenciler.ekleListe([
    ogrenci({ okulId, numara: 12, adSoyad: 'Ali', sinif: '10-A' }),
    ogrenci({ okulId, numara: 3, adSoyad: 'Ece', sinif: '9-A' }),
    ogrenci({ okulId, numara: 7, adSoyad: 'Can', sinif: '10-A' }),
    ogrenci({ okulId: 5, numara: 1, adSoyad: 'Okulsuz' }),
  ])
})
afterEach(() => bildirimler.temizle())

async function listeAc() {
  const c = new OgrenciListesiController()
  const { liste } = c
  liste.baslat(() => {})
  // Schools and students are read separately, and the first expectation needs both.
  await Promise.all([c.okullar.bekle(), c.ogrenciler.bekle()])
  // The names are worked out at each call, so a test can ask again after every change.
  return { liste, c, adlar: () => liste.gorunen.map(({ adSoyad }) => adSoyad).join(' ') }
}

test('a school shows its students as they were stored, a class or a search puts them in order', async () => {
  const { liste, c, adlar } = await listeAc()
  expect(adlar()).toBe('Okulsuz Ece Can Ali')
  c.okulSec(okulId)
  expect(adlar()).toBe('Ali Ece Can')
  // Natural order puts 9 before 10; plain text order would begin with 10-A.
  expect(c.siniflar).toEqual(['9-A', '10-A'])
  c.sinifSec('10-A')
  // Within a class the order is by number: Can has 7, Ali 12.
  expect(adlar()).toBe('Can Ali')
  liste.arama.yaz('a')
  // This replaces the search for "a" and matches Ali's number, not his name.
  liste.arama.yaz('12')
  expect(adlar()).toBe('Ali')
})

test('a student who moves to another class is found there at once, and an empty class shows no filter', async () => {
  const { liste, c, adlar } = await listeAc()
  c.okulSec(okulId)
  c.sinifSec('9-A')
  const [ece] = liste.gorunen
  // The record keeps its id, so it takes the place of the old Ece instead of adding a second one.
  liste.animasyonluListeyeEkle([{ ...ece!, sinif: '11-Ç' }])
  // Ece was the only one in 9-A. The choice is dropped with the class, or the list would stand
  // empty.
  expect(c.sinif).toBeUndefined()
  expect(adlar()).toBe('Ece Can Ali')
  c.sinifSec('11-Ç')
  expect(adlar()).toBe('Ece')
  // The search ignores case, also for letters outside ASCII.
  liste.arama.yaz('11-ç')
  expect(adlar()).toBe('Ece')
})

test('a filter whose bar is hidden hides nobody', async () => {
  const { c, adlar } = await listeAc()
  c.okulSec(okulId)
  okulVeSinifFiltresi.yaz(1)
  // All four are back, though in stored order and not by number as in an untouched list.
  expect(adlar()).toBe('Ali Ece Can Okulsuz')
  // Settings are not reset before each test, so the bar would stay hidden for the next ones.
  okulVeSinifFiltresi.yaz(0)
})

test('when the chosen school is gone, its students stand under all schools', async () => {
  const { c, adlar } = await listeAc()
  c.okulSec(okulId)
  // Only the school's own row goes; its students keep an `okulId` that no longer leads anywhere.
  await db.okullar.silKosullu({ id: okulId })
  await Promise.all([c.okullar.yenile(), c.ogrenciler.yenile()])
  expect(c.okulId).toBe(0)
  expect(adlar()).toBe('Okulsuz Ece Can Ali')
})

/** Waits for a window and closes it with this answer. */
async function cevapla(cevap?: unknown) {
  // One layer is the screen at the bottom, so a second one is the window.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 10_000 })
  const { ust } = gezgin
  ust!.cevapla(typeof cevap === 'function' ? cevap(ust!.arguman) : cevap)
}

test('renamed classes change nothing else about their students', async () => {
  const resim = Uint8Array.of(1, 2)
  const uzun = { okulId, adSoyad: 'Ayşe', sinif: '9. sınıf A', telefonAnne: '5321234567', resim }
  // The time of change is left out of the comparison, since a rename may well move it.
  const { id, degisimZamani: _, ...once } = await db.ogrenciler.ekle(ogrenci(uzun))
  const ogrenciler = await db.ogrenciler.sorgula()
  const kontrol = sinifAdlariniKontrolEt(ogrenciler)
  // The first window asks whether to rename, the second takes the new names in the order of the
  // classes it was given: "9. sınıf A" becomes "9-A".
  await cevapla(true)
  await cevapla((siniflar: readonly OkulSinifi[]) =>
    siniflar.map(({ sinif }) => sinif.replace('. sınıf ', '-')),
  )
  expect(await kontrol).toMatchObject([{ id, sinif: '9-A' }])
  // The phone number and the photo must still be there, so a rename may not write back a record
  // that lacks them.
  expect(await db.ogrenciler.getir(id)).toMatchObject({ ...once, sinif: '9-A' })
})

test('a class is renamed in one school alone', async () => {
  await db.ogrenciler.silKosullu()
  const { id: digerOkul } = await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Işık Lisesi' }))
  const ogrenciler = await db.ogrenciler.ekleListe([
    ogrenci({ okulId, adSoyad: 'Ali', sinif: '9-A' }),
    ogrenci({ okulId: digerOkul, adSoyad: 'Ece', sinif: '9-A' }),
    ogrenci({ okulId: digerOkul, adSoyad: 'Can', sinif: '10-A' }),
  ])
  const { ad } = (await db.okullar.bul({ id: okulId }))!
  const guncelleme = sinifAdlariniGuncelle(ogrenciler)
  // The window has one entry for each pair of school and class, so 9-A stands there twice.
  await cevapla((siniflar: readonly OkulSinifi[]) => {
    expect(siniflar.map(({ okul, sinif }) => `${okul} ${sinif}`).sort()).toEqual(
      [`${ad} 9-A`, 'Işık Lisesi 10-A', 'Işık Lisesi 9-A'].sort(),
    )
    return siniflar.map(({ okul, sinif }) => (okul === ad ? '10-A' : sinif))
  })
  // Only students whose class really changed come back; Ece and Can got their old names again.
  expect((await guncelleme).map(({ adSoyad, sinif }) => [adSoyad, sinif])).toEqual([
    ['Ali', '10-A'],
  ])
  expect((await db.ogrenciler.sorgula({ sinif: '9-A' })).map(o => o.adSoyad)).toEqual(['Ece'])
})

test('long class names are asked about until the teacher switches that off', async () => {
  const kisa = [ogrenci({ sinif: '12-AB' })]
  const uzun = [ogrenci({ sinif: '12-ABC' })]
  // Five characters pass without a window. If one opened, this line would wait for good.
  await sinifAdlariniKontrolEt(kisa)
  // Six characters are asked about. The first round ends without an answer and changes nothing, so
  // the second is asked again; its `true` switches the check off.
  for (const cevap of [undefined, true]) {
    const kontrol = sinifAdlariniKontrolEt(uzun)
    await cevapla()
    await cevapla(cevap)
    await kontrol
  }
  expect(sinifAdiUzunlukKontrolu.oku()).toBe(1)
  expect(await sinifAdlariniKontrolEt(uzun)).toEqual([])
})

test('another screen asks for a student and gets one, or nothing after the back key', async () => {
  const secim = ogrenciSecimSayfasiAc()
  await cevapla([ogrenci({ adSoyad: 'Ali' })])
  expect(await secim).toMatchObject({ adSoyad: 'Ali' })
  const vazgecilen = ogrenciSecimSayfasiAc()
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 10_000 })
  // Going back closes the screen without an answer, which must end the promise and not leave it
  // waiting.
  gezgin.geri()
  expect(await vazgecilen).toBeUndefined()
})
