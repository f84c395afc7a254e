/*
 * Tests the way to the support team and back: messages, pictures and files that go out, answers
 * and push messages that come in, and a sign-in by a code held before the camera. The tests share
 * one fake service, which records what the app sends and lets support write. Since it lives as
 * long as the file, its list of messages grows from step to step, and the first test relies on its
 * picture being the first entry. Each test takes a phone of its own.
 */
import encodeQR from 'qr'
import { expect, test } from 'vitest'
import { metinSifrele } from '../src/common/metinSifresi'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { tasarimMetni } from '../src/form/tasarimDosyasi/tasarimMetni'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { kaydir, type Telefon, telefonAl } from './telefon'
import { kamerayiTak, yaprakTut } from './yaprakKamerasi'

const servis = await sahteServisBaslat()
const { yapilandirma } = servis
const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
/**
 * Gives the messages with exactly this text, so that a test can tell one that was sent twice from
 * one that was sent once.
 */
const gidenler = (metin: string) => servis.mesajlar.filter(mesaj => mesaj.metin === metin)

async function yaz(telefon: Telefon, metin: string) {
  await telefon.sayfa.getByRole('textbox', { name: 'Mesaj' }).fill(metin)
  await telefon.dokun('Gönder')
}

test('who is stuck writes, draws on a picture of the screen, and finds the answer without a network', async () => {
  const telefon = await telefonAl({
    yapilandirma,
    kayitlar: () => veri.ornekOkulEkle({ okul: 2, ogrenci: 5, kagit: 2 }),
    beklenenHata: /DISCONNECTED|no connection|İnternet bağlantısı yok/,
  })
  const { sayfa, profil } = telefon
  await profil.grantPermissions(['notifications'])
  await telefon.dokun('Öğrenciler')
  await sayfa.getByRole('listitem').first().waitFor()
  // This gesture, made on the list of students, is what leads to the drawing screen. The later one
  // with a single starting point draws the line.
  await kaydir(telefon, 0, 110, [120, 200], [220, 215])
  await telefon.ekraniBekle('ResimIsaretleme')
  await sayfa.locator('svg image').waitFor()
  expect(await kusurlar(telefon)).toEqual([])
  await kaydir(telefon, 150, 0, [100, 300])
  await telefon.dokun('Gönder')
  await telefon.ekraniBekle('MesajSayfasi')
  await telefon.gor(
    'Mesajınızı aldık, en kısa sürede cevap vereceğiz. Cevabımızı bu ekranda göreceksiniz',
  )
  // The first message the service got at all, so nothing may be sent to it before this step.
  const [resim] = servis.mesajlar
  expect(resim!.metin).toMatch(/^Ekran görüntüsü\d+\.png$/)
  // What was drawn is in the picture: a red that nothing else on this screen has.
  const kirmizilar = await sayfa.evaluate(
    async adres => {
      const goruntu = await createImageBitmap(await (await fetch(adres)).blob())
      const kalem = new OffscreenCanvas(goruntu.width, goruntu.height).getContext('2d')!
      kalem.drawImage(goruntu, 0, 0)
      const { data } = kalem.getImageData(0, 0, goruntu.width, goruntu.height)
      // A pixel takes four bytes, the first of them red and the second green. The filter keeps one
      // byte for each pixel that has red 244 and green 67, so the length is a number of pixels.
      return data.filter((_, i) => i % 4 === 0 && data[i] === 244 && data[i + 1] === 67).length
    },
    `data:image/png;base64,${resim!.dosya!.icerik.toString('base64')}`,
  )
  expect(kirmizilar).toBeGreaterThan(300)

  await telefon.dokun('Diğer', 'Hata günlüğünü gönder')
  await expect.poll(() => gidenler('Günlükler.log')).toHaveLength(1)
  await telefon.dokun('Diğer', 'Verileri gönder', 'Hayır')
  await expect.poll(() => servis.mesajlar.at(-1)!.metin).toMatch(/^VelmoraYedek.*\.tyd$/)

  // A ready-made form under another name, written as the text of a design file, so that the app
  // gets something it can add.
  const tasarim = await tasarimMetni({ ...form, ad: 'Destekten gelen' }, [])
  for (const [ad, icerik] of [
    ['cevap.txt', 'Şöyle yapın'],
    ['form.tft', tasarim],
  ] as const)
    servis.destekYazsin(ad, { dosya: { ad, icerik: Buffer.from(icerik) } })
  await telefon.dokun('Diğer', 'Tüm mesajları getir')
  await telefon.gor('cevap.txt')
  // From here the files must open from what the phone already has, so both have to be fetched
  // before the network goes.
  await profil.setOffline(true)
  // Waits for the new page from before the tap, as it may open while `dokun` is still running.
  const sekme = profil.waitForEvent('page')
  await telefon.dokun('cevap.txt', 'Dosyayı aç')
  const acilan = await sekme
  await acilan.getByText('Şöyle yapın').waitFor()
  await acilan.close()
  await telefon.dokun('form.tft')
  await telefon.gor('Optik form eklendi')

  await yaz(telefon, 'Bağlantı yok')
  await telefon.gor('İnternet bağlantısı yok')
  await yaz(telefon, 'yarım')
  // Finds the buttons beside messages that could not be sent. There are two after both attempts
  // offline, and one after the first was sent again.
  const tekrar = () => telefon.sayfa.getByRole('button', { name: 'Gönderilemedi' })
  // Back online sooner, it would still be sent.
  await expect.poll(() => tekrar().count()).toBe(2)
  // Typed but not sent: the restart below must bring it back into the field.
  await sayfa.getByRole('textbox', { name: 'Mesaj' }).fill('taslak')
  await profil.setOffline(false)
  servis.destekYazsin('Oldu mu?')
  await telefon.baslat()
  await telefon.dokun('Sayfalar')
  await expect.poll(() => telefon.dugme('Yardım').innerText()).toContain('1')
  await telefon.dokun('Yardım', 'Mesaj yazın')
  expect(await telefon.sayfa.getByRole('textbox', { name: 'Mesaj' }).inputValue()).toBe('taslak')
  // Sends only the first of the two again. The count of 1 below shows that the other one was left
  // as it was.
  await tekrar().first().tap()
  await expect.poll(() => gidenler('Bağlantı yok')).toHaveLength(1)
  await expect.poll(() => tekrar().count()).toBe(1)
})

test('a push message shows a notification, and a tap on it opens the messages', async () => {
  const telefon = await telefonAl({ yapilandirma, kurulur: true })
  const { profil, sayfa } = telefon
  await profil.grantPermissions(['notifications'])
  await telefon.kurulumuBekle()
  const cdp = await profil.newCDPSession(sayfa)
  const kayitlar: { registrationId: string }[] = []
  // Listens before `ServiceWorker.enable`, because enabling is what makes the browser report the
  // registrations that already exist.
  cdp.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) =>
    kayitlar.push(...registrations),
  )
  await cdp.send('ServiceWorker.enable')
  await expect.poll(() => kayitlar.length).toBeGreaterThan(0)
  servis.destekYazsin('Yanıtınız hazır')
  const isci = profil.serviceWorkers()[0]!
  // Runs inside the service worker, as its registration knows the notifications shown. Title and
  // text are joined, so that one comparison covers both.
  const bildirimler = () =>
    isci.evaluate(async () => {
      const { registration } = self as unknown as { registration: ServiceWorkerRegistration }
      return (await registration.getNotifications()).map(({ title, body }) => `${title}: ${body}`)
    })
  // On a busy machine the browser may drop one. The next takes its place.
  const gonder = () =>
    cdp.send('ServiceWorker.deliverPushMessage', {
      origin: telefon.sunucu.adres,
      registrationId: kayitlar[0]!.registrationId,
      data: JSON.stringify({ notification: { body: 'Yeni mesaj' } }),
    })
  // Each round sends one more push message and then reads the list. However many rounds it takes,
  // there must be a single notification in the end.
  await expect
    .poll(() => gonder().then(bildirimler), { interval: 1000 })
    .toEqual(['Velmora: Yeni mesaj'])
  // No test can tap it on the phone's own bar.
  await isci.evaluate(async () => {
    const { registration } = self as unknown as { registration: ServiceWorkerRegistration }
    const [notification] = await registration.getNotifications()
    // A plain event has neither `notification` nor `waitUntil`, which a handler of a tap expects,
    // so both are added. The promise is given a catch, or a rejected one would count as unhandled.
    const olay = Object.assign(new Event('notificationclick'), {
      notification,
      waitUntil: (is: Promise<unknown>) => void is.catch(() => {}),
    })
    // Dispatched on the worker itself, so that the app's own listener answers it.
    self.dispatchEvent(olay)
  })
  await telefon.ekraniBekle('MesajSayfasi')
  await telefon.gor('Yanıtınız hazır')
})

/** As a computer's browser shows it. */
function kodResmi(metin: string) {
  const moduller = encodeQR(metin, 'raw', { border: 4 })
  const [genislik, yukseklik, kenar] = [480, 854, 400]
  // Grey all over, on which the code takes columns 40 to 439 and rows 200 to 599.
  const noktalar = new Uint8Array(genislik * yukseklik).fill(200)
  for (let y = 0; y < kenar; y++)
    for (let x = 0; x < kenar; x++) {
      // Scales a pixel to its module. With 29 modules on a side, pixels 0 to 13 fall into module
      // 0, pixel 14 into module 1 and pixel 399 into module 28.
      const [satir, sutun] = [y, x].map(yer => Math.floor((yer * moduller.length) / kenar))
      noktalar[(y + 200) * genislik + x + 40] = moduller[satir!]![sutun!] ? 30 : 230
    }
  return { genislik, yukseklik, noktalar }
}

test('a code on a computer signs it in; a foreign one is refused, and the next one read', async () => {
  const telefon = await telefonAl({ yapilandirma, oncesinde: kamerayiTak })
  const { sayfa } = telefon
  await telefon.dokun('Sayfalar', 'Hesap Bilgileri', 'Hesap oluştur')
  // `exact` matters here: the name of the password field is also the beginning of the name of the
  // field that repeats it.
  for (const [ad, metin] of Object.entries({
    'Ad soyad': 'Ayşe',
    'E-posta': 'ayse@example.com',
    Şifre: 'gizli',
    'Şifre tekrarı': 'gizli',
  }))
    await sayfa.getByRole('textbox', { name: ad, exact: true }).fill(metin)
  await telefon.dokun('Oluştur')
  await telefon.dokun('Sayfalar', 'Ayşe', 'Bilgisayara bağlan')
  await telefon.ekraniBekle('CihazBagla')
  expect(await kusurlar(telefon)).toEqual([])
  const yabanci = 'Velmora bu kodu tanımıyor'
  // Two kinds of foreign code: a plain web address, and one encrypted as the app's own are but
  // with a content the service doesn't know. The second turn also shows that the camera reads on
  // after a refusal.
  for (const metin of ['https://example.com', await metinSifrele('eskimiş')]) {
    await yaprakTut(sayfa, kodResmi(metin))
    await telefon.gor(yabanci)
    await telefon.dokun('Tamam')
  }
  // The service must know the code before the camera sees it. Once it has signed a computer in it
  // is used up, which the size of 0 below checks.
  servis.kodlar.add('bilgisayar')
  await yaprakTut(sayfa, kodResmi(await metinSifrele('bilgisayar')))
  await telefon.ekraniBekle('WebOturumUyariSayfasi')
  expect(await kusurlar(telefon)).toEqual([])
  expect(servis.kodlar.size).toBe(0)
})
