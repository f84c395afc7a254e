/*
 * Tests the backup in Google Drive against a fake Drive: signing in, storing, restoring on another
 * phone, and the backup that the app makes by itself. The helpers lead to the screen and through
 * the sign-in window; the fake keeps its files and a list of requests, in which a PUT stands for
 * an upload. Counting these shows whether a step has replaced the backup or left it alone. Every
 * test starts its own Drive, and phones that get the same configuration share it.
 */
import { expect, onTestFinished, test } from 'vitest'
import type {} from './ornekOkul/main'
import { sahteDriveBaslat } from './sahteSunucu/sahteDrive'
import { kayitlariYitir, onKezOnayla, type Telefon, telefonAl } from './telefon'

const DRIVE = ['Sayfalar', 'Ayarlar', 'Veri işlemleri', 'Google Drive yedeği']
const okul = () => veri.ornekOkulEkle({ okul: 2, ogrenci: 20, kagit: 10 })

async function driveAl() {
  const drive = await sahteDriveBaslat()
  onTestFinished(drive.kapat)
  return drive
}

/** Taps what asks for a sign-in, and allows it in the window that opens. */
async function girisYap(telefon: Telefon, dugme: string) {
  // Waits for the window from before the tap that opens it, or it could be missed.
  const pencere = telefon.profil.waitForEvent('page')
  await telefon.dokun(dugme)
  const giris = await pencere
  await giris.getByText('Allow').click()
  // The window has to close by itself. Until then the sign-in may not have reached the app.
  await expect.poll(() => giris.isClosed()).toBe(true)
}

test('a teacher signs in to Drive, backs up, and gets all back on a second phone', async () => {
  const drive = await driveAl()
  const { yapilandirma } = drive
  const eski = await telefonAl({
    kayitlar: okul,
    yapilandirma,
    beklenenHata: /records are gone|favicon/,
  })
  await eski.dokun(...DRIVE)
  await girisYap(eski, 'Google hesabı')
  await eski.gor('ayse@example.com')
  await eski.dokun('Yedekle')
  await eski.gor('Google Drive yedeği alındı')
  expect(drive.dosyalar.map(({ name }) => name)).toEqual(['VelmoraYedek.tyd'])

  // Where the browser has dropped the records, nothing takes the backup's place, and the way leads to it.
  await kayitlariYitir(eski)
  await eski.dokun('Yedekle', 'Google Drive’daki yedek')
  await eski.ekraniBekle('GoogleDriveYedekleme')
  await eski.gor('ayse@example.com')
  // Still the one upload from before the records were lost: the second tap on `Yedekle` must not
  // have sent an empty backup.
  expect(drive.istekler.filter(({ yontem }) => yontem === 'PUT')).toHaveLength(1)

  const yeni = await telefonAl({ yapilandirma })
  await yeni.dokun(...DRIVE)
  await girisYap(yeni, 'Google hesabı')
  // An empty phone may only replace a backup when somebody says so.
  await yeni.dokun('Yedekle')
  await yeni.gor('Sınavlar: 0')
  await yeni.dokun('İptal')
  await yeni.dokun('Yedeği geri yükle')
  await onKezOnayla(yeni, 'Devam et')
  await yeni.dokun('Devam et')
  await yeni.gor('İşlem tamamlandı')
  // Both begin together, because the page may load again before `dokun` has returned.
  await Promise.all([yeni.sayfa.waitForEvent('load'), yeni.dokun('Tamam')])
  await yeni.dokun('Sınavlar')
  await yeni.gor('Deneme 2')
  await yeni.anaSayfayaDon()

  await yeni.dokun(...DRIVE, 'Çıkış yap', 'Çıkış yap')
  await yeni.gor('Giriş yap')
  // Looks straight into the store after signing out, since the screen can't show what is left in
  // it.
  const kalanlar = await yeni.sayfa.evaluate(
    () =>
      new Promise(cevapla => {
        indexedDB.open('velmora-kasa').onsuccess = ({ target }) => {
          const depo = (target as IDBOpenDBRequest).result
          const istek = depo.transaction('kasa').objectStore('kasa').getAllKeys()
          istek.onsuccess = () => cevapla(istek.result)
        }
      }),
  )
  // The key under which the next secrets will lie.
  expect(kalanlar).toEqual([0])
})

test('the app backs up by itself when it is due; with an ended sign-in home says so, and one tap leads on', async () => {
  const drive = await driveAl()
  const telefon = await telefonAl({
    kayitlar: okul,
    yapilandirma: drive.yapilandirma,
    beklenenHata: /401/,
    oncesinde: () => {
      Object.defineProperty(navigator, 'connection', { value: { type: 'wifi' } })
      // Keeps the real clock under its own name; calling `Date.now` inside its replacement would
      // never end. The shift is read anew at each call and is 0 while nothing is stored.
      const { now } = Date
      Date.now = () => now() + Number(localStorage.getItem('gun')) * 86_400_000
    },
  })
  const ertesiGun = async () => {
    // The settings must be written before the restart, or the app would start without what it has
    // just learned.
    await telefon.ayarlarYazilinca()
    // Adds two days to the shift, so the clock is 2 days ahead after the first call and 4 after
    // the second. It lies in `localStorage` because it must outlast the restart.
    await telefon.sayfa.evaluate(() =>
      localStorage.setItem('gun', `${Number(localStorage.getItem('gun')) + 2}`),
    )
    await telefon.baslat()
  }
  const yuklemeler = () => drive.istekler.filter(({ yontem }) => yontem === 'PUT').length
  await telefon.dokun(...DRIVE)
  await girisYap(telefon, 'Google hesabı')
  await telefon.gor('ayse@example.com')
  await telefon.anaSayfayaDon()
  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  // Closed before it has the answer, the app wouldn't know the backup as its own.
  const cevap = await telefon.sayfa.waitForResponse(
    cevap => cevap.request().method() === 'PUT' && cevap.ok(),
  )
  await cevap.finished()
  expect(yuklemeler()).toBe(1)

  // Ends the sign-in on Drive's side while the app still believes in it. The next backup that is
  // due then fails and makes home ask for a new one.
  drive.oturumlariBitir()
  await ertesiGun()
  await telefon.gor('Google Drive yedeği alınamadı')
  await girisYap(telefon, 'Giriş yap')
  // Nobody taps `Yedekle` here: the backup that failed is made up for after the sign-in.
  await expect.poll(yuklemeler, { timeout: 60_000 }).toBe(2)
  await telefon.gor('Google Drive yedeği alındı')

  // Another phone has put its own there meanwhile.
  Object.assign(drive.dosyalar[0]!, { modifiedTime: '2030-01-01T00:00:00Z' })
  await ertesiGun()
  await telefon.gor('Google Drive yedeği alınamadı')
  await telefon.dokun('Yedekle')
  await telefon.gor('Sınavlar: 2')
  await telefon.dokun('İptal')
  // The backup of the other phone is still in place, since neither the automatic attempt nor the
  // cancelled one has uploaded.
  expect(yuklemeler()).toBe(2)
})
