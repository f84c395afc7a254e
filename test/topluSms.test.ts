/*
 * Sends bulk text messages through the real screens of the app, to an SMS service that the test
 * starts for itself. `kayitlar` stores the school in the browser before the app opens. `hesapEkle`
 * then signs up an account and goes back to the home page, from where `onizlemeAc` walks to the
 * preview and leaves it open for the test. What counts in the end is `saglayici.gelenler`, the
 * messages that reached the service: it is compared with what stood on the screen, or counted
 * after a failure.
 */
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { sahteGuvenSmsBaslat } from './sahteSunucu/sahteGuvenSms'
import { type Telefon, telefonAl } from './telefon'

/**
 * An exam with a sure paper, one on which somebody else's name stands, one that two students may have written, and
 * one whose student has no usable number.
 */
async function kayitlar() {
  // Playwright carries this function into the browser as text, so it can use `veri` there but
  // nothing from the top of this module.
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const { okulId, id: sinavId } = await veri.ornekSinavEkle({ kagit: 0, ad: 'Deneme & Ödev' })
  // Number 1 fits both paper and student. Number 2 belongs to Ali Kaya, but the paper says Naz Er.
  // Number 3 is held by two students and its paper has no name to choose by. Number 4 fits, but
  // the phone number ends in a letter. So papers 1 and 2 can lead to a message, 3 and 4 can't.
  const kisiler = [
    { numara: 1, adSoyad: 'Işıl Çağ', telefonAnne: '5320000001', telefonBaba: '5320000009' },
    { numara: 2, adSoyad: 'Ali Kaya', telefonBaba: '5320000002' },
    { numara: 3, adSoyad: 'Can Ak', telefonAnne: '5320000003' },
    { numara: 3, adSoyad: 'Cem Ak', telefonAnne: '5320000004' },
    { numara: 4, adSoyad: 'Ece Su', telefonAnne: '532000000a' },
  ]
  await veri.ogrenciler.ekleListe(
    kisiler.map(kisi => yeniKayit(veri.ogrenciTablosu, { okulId, sinif: '9-A', ...kisi })),
  )
  // These reach the students through the exam's school and the number alone; no record names the
  // student a paper belongs to.
  await veri.kagitlar.ekleListe(
    [
      ['1', 'Işıl Çağ'],
      ['2', 'Naz Er'],
      ['3', ''],
      ['4', 'Ece Su'],
    ].map(([numara, adSoyad]) => yeniKayit(veri.kagitTablosu, { sinavId, numara, adSoyad })),
  )
}

type Saglayici = Awaited<ReturnType<typeof sahteGuvenSmsBaslat>>

/**
 * Has to start on the home page, and ends there too, so that `onizlemeAc` can follow.
 */
async function hesapEkle(telefon: Telefon, hesap: Saglayici['hesap']) {
  const { sayfa } = telefon
  await telefon.dokun('Sayfalar', 'Sayfalar', 'Toplu Sms Hesapları')
  await telefon.ekleyeDokun()
  await telefon.dokun('Tamam')
  await telefon.alan('Açıklama').fill('Okulun hesabı')
  await telefon.alan('Gönderici Ad').fill(hesap.gonderen)
  await telefon.alan('Kullanıcı Ad').fill(hesap.kulad)
  await telefon.alan('Kullanıcı Şifre').fill(hesap.sifre)
  await telefon.alan('Kullanıcı No').fill(hesap.kno)
  // What comes back after a reload lies there for everybody to read.
  const taslak = await sayfa.evaluate(() => JSON.stringify(localStorage))
  // Looked at before saving, while the form is still a draft. That the sender is found proves that
  // a draft was written at all; without it, the check for the password would pass on an empty
  // store too.
  expect(taslak).toContain(hesap.gonderen)
  expect(taslak).not.toContain(hesap.sifre)
  await telefon.dokun('Kaydet', 'Kapat')
  await telefon.gor('Okulun hesabı')
  await telefon.anaSayfayaDon()
}

/**
 * Starts on the home page and needs the account to be there. On return the preview is open and
 * nothing has been sent.
 */
async function onizlemeAc(telefon: Telefon, mesaj: string) {
  await telefon.dokun('Sınavlar', 'Deneme & Ödev', 'Sonuçları velilere gönder', 'Toplu Sms Gönder')
  await telefon.dokun('Basit')
  await telefon.sayfa.getByRole('textbox', { name: 'Mesaj' }).fill(mesaj)
  await telefon.dokun('Devam et')
  // Whose papers these are is asked once, for all of them.
  await telefon.dokun('Kağıtta: 2 Naz Er', 'Tamam')
}

/** Number and text of each row, as the teacher reads them. */
const satirlariOku = ({ sayfa }: Telefon) =>
  sayfa.locator('[data-yuzey=SmsOnizlemeEkrani] li').evaluateAll(satirlar =>
    satirlar.map(satir => ({
      telefon: satir.querySelector('.ad')!.textContent!.slice(0, 10),
      mesaj: satir.querySelector('.alt > span')!.textContent!,
    })),
  )

test('an account is added, and families get exactly what the preview showed, at the announced price', async () => {
  const saglayici = await sahteGuvenSmsBaslat()
  const telefon = await telefonAl({ kayitlar, ortam: { GUVEN_SMS_ADRESI: saglayici.adres } })
  await hesapEkle(telefon, saglayici.hesap)

  // `#Ad_soyad` has to be filled in, while `{#1}`, the percent sign, the quotes and the line
  // breaks must arrive as typed. The 150 letters make the text too long for one SMS, which is why
  // two messages are announced at 4 credits.
  await onizlemeAc(telefon, `Sayın veli: #Ad_soyad \n%100 & "ğüşıöç" {#1}\n${'a'.repeat(150)}`)
  await telefon.gor('2 kişiye mesaj gitmeyecek')
  // Read before sending, because the preview is gone afterwards and the rows are needed for the
  // comparison with what the service got.
  const satirlar = await satirlariOku(telefon)
  // Işıl has a number for each parent, and the mother's is taken. Ali has just the father's, so
  // that one is used.
  expect(satirlar.map(({ telefon }) => telefon)).toEqual(['5320000001', '5320000002'])
  expect(satirlar[0]!.mesaj).toMatch(/^Sayın veli: Işıl Çağ \n%100 & "ğüşıöç" {#1}\na+$/)
  // The name comes from the student's record and not from the paper, on which Naz Er stands.
  expect(satirlar[1]!.mesaj).toContain('Ali Kaya')

  await telefon.gor('2 Sms   4 Kontör')
  await telefon.dokun('Gönder')
  await telefon.gor(
    '2 adet sms göndermek için toplamda 4 adet kontör harcanacak. Devam etmek istediğinizden emin misiniz',
  )
  // The first tap only brought up the question about the price; this one answers it.
  await telefon.dokun('Gönder')
  await telefon.sayfa.getByText('Durum : Gönderildi').waitFor()
  // Compares number, text and order at once, so a character changed on the way fails here.
  expect(saglayici.gelenler).toEqual(satirlar)
  await telefon.dokun('Tamam')
  await telefon.ekraniBekle('SinavListesi')
  await saglayici.kapat()
})

test('when a reply is lost nobody gets a message twice without a yes, and what is missing is told', async () => {
  const saglayici = await sahteGuvenSmsBaslat()
  const telefon = await telefonAl({
    kayitlar,
    ortam: { GUVEN_SMS_ADRESI: saglayici.adres },
    beklenenHata: /tasiyici/,
  })
  const { profil, sayfa } = telefon
  await hesapEkle(telefon, saglayici.hesap)
  await onizlemeAc(telefon, 'Toplantı var')

  // On a web server that only hands out files.
  await profil.route('**/tasiyici/**', istek => istek.fulfill({ status: 404, body: '<p>Yok' }))
  // One tap is enough: the message about the server comes before the question about the price.
  await telefon.dokun('Gönder')
  await sayfa.getByText(/Velmora’nın kendi sunucusunu çalıştırmalı/).waitFor()
  await telefon.dokun('Tamam')
  // From here on requests reach the test's own server again.
  await profil.unroute('**/tasiyici/**')

  // It has taken the messages, but its answer never comes.
  saglayici.arizalan({ tur: 'kopuk' })
  await telefon.dokun('Gönder', 'Gönder')
  await sayfa.getByText(/Mesajlar gönderilmiş olabilir/).waitFor()
  // The service has both messages although the app could not learn of it, hence the careful
  // wording on the screen.
  expect(saglayici.gelenler).toHaveLength(2)
  await telefon.dokun('Tamam', 'Gönder')
  await sayfa.getByText(/gönderdiğiniz 2 SMS ulaşmış olabilir/).waitFor()
  await telefon.dokun('İptal')
  // Still the two from before: the new attempt stopped at the warning, and İptal sent nothing.
  expect(saglayici.gelenler).toHaveLength(2)

  // The phone loses its network before the answer: the server keeps it.
  await profil.route('**/smsgonder*', async istek => {
    // Playwright leaves security headers out of `headers()`, so the one that marks a request from
    // the app's own page is put back by hand.
    const headers = { ...istek.request().headers(), 'sec-fetch-site': 'same-origin' }
    await istek.fetch({ headers })
    // Has to come after the fetch. The server has then done its work, and the page sees no more
    // than a broken connection.
    await istek.abort()
  })
  // Devam et is the yes to sending again to families who may already have the message.
  await telefon.dokun('Gönder', 'Devam et', 'Gönder')
  await sayfa.getByText('Durum : Gönderildi').waitFor()
  // Two from the lost reply and two from this round. Had the broken connection led to another
  // sending, there would be 6.
  expect(saglayici.gelenler).toHaveLength(4)
  await saglayici.kapat()
})
