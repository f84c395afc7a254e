/*
 * Walks one teacher from a class without accounts to an exam with notifications, against a fake
 * service that the whole module shares. Each refused step comes before the one that removes its
 * cause: no selection, no login, no student accounts. The lists that the service collects show
 * what really reached it, beside what the screen says.
 */
import { expect, test } from 'vitest'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { type Telefon, telefonAl } from './telefon'

const servis = await sahteServisBaslat()

/**
 * Without `exact`, the name "Şifre" would also match "Şifre tekrarı", and a fill that finds two
 * fields fails.
 */
const yaz = ({ sayfa }: Telefon, ad: string, metin: string) =>
  sayfa.getByRole('textbox', { name: ad, exact: true }).fill(metin)

/**
 * Uses nothing but `veri` and its own locals, since `veri` exists in the page and this module's
 * variables don't. The third student has an empty e-mail on purpose: the test expects an account
 * for the other two.
 */
async function sinifEkle() {
  const { yeniKayit } = veri
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Atatürk' }))
  const epostalar = ['ali@example.com', 'ece@example.com', '']
  await veri.ogrenciler.ekleListe(
    epostalar.map((email, i) =>
      yeniKayit(veri.ogrenciTablosu, {
        okulId,
        email,
        adSoyad: `Öğrenci ${i + 1}`,
        numara: i + 1,
        sinif: '9-A',
      }),
    ),
  )
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const sinav = { ad: 'Deneme', okulId, optikFormId: 25, tarihOlusturulma: 1_800_000_000 }
  await veri.sinavlar.ekle(yeniKayit(veri.sinavTablosu, sinav))
}

test('a class gets accounts and then an exam online; each step says what is missing before it', async () => {
  const { yapilandirma } = servis
  const telefon = await telefonAl({ yapilandirma, kayitlar: sinifEkle })
  await telefon.dokun('Öğrenciler', 'Diğer', 'Zorvik', 'Hesap oluştur')
  await telefon.gor('Öğrenci seçmediniz')
  await telefon.dokun('Tamam', 'Diğer', 'Tümünü seç', 'Diğer', 'Zorvik', 'Hesap oluştur')
  await telefon.gor('Önce giriş yapmanız gerekiyor. Şimdi giriş yapmak ister misiniz?')
  await telefon.dokun('İptal')
  await telefon.anaSayfayaDon()
  await telefon.dokun('Sayfalar', 'Hesap Bilgileri', 'Hesap oluştur')
  await yaz(telefon, 'Ad soyad', 'Ayşe')
  await yaz(telefon, 'E-posta', 'ayse@example.com')
  for (const alan of ['Şifre', 'Şifre tekrarı']) await yaz(telefon, alan, 'gizli')
  await telefon.dokun('Oluştur')

  await telefon.dokun('Sınavlar', 'Deneme', 'Online sınav')
  await telefon.alan('Sınav durumu').selectOption('Online')
  await telefon.dokun('Öğrenciler 9-A')
  // Nobody in the class has an account yet, so the text can stand there more than once; `first`
  // keeps the wait from failing on several matches.
  await telefon.sayfa.getByText('Hesap yok').first().waitFor()
  expect(await kusurlar(telefon)).toEqual([])
  await telefon.alan('Başlangıç Tarihi').fill('2027-02-01T10:00')
  await telefon.alan('Bitiş Tarihi').fill('2027-02-01T11:00')
  await telefon.dokun('Güncelle')
  await telefon.gor('Zorvik hesabı olan öğrenci yok, önce öğrencileriniz için hesap oluşturun')
  // The settings are left here with Sil, which is why status and dates are filled in again further
  // down.
  await telefon.dokun('Tamam', 'Kapat', 'Sil')

  await telefon.anaSayfayaDon()
  await telefon.dokun('Öğrenciler', 'Diğer', 'Tümünü seç', 'Diğer', 'Zorvik', 'Hesap oluştur')
  await telefon.dokun('Oluştur')
  await telefon.gor('Hesap oluşturuldu')
  await telefon.gor('E-posta yok')
  // Three students were selected, but the one without an e-mail gets no account.
  expect(servis.ogrenciHesaplari).toHaveLength(2)

  // The passwords are told only here.
  await telefon.geri()
  await telefon.dokun('Sil')
  await telefon.anaSayfayaDon()
  await telefon.dokun('Sınavlar', 'Deneme', 'Online sınav')
  await telefon.alan('Sınav durumu').selectOption('Online')
  await telefon.alan('Başlangıç Tarihi').fill('2027-02-01T10:00')
  await telefon.alan('Bitiş Tarihi').fill('2027-02-01T11:00')
  await telefon.dokun('9-A', 'Güncelle')
  await telefon.gor('2 öğrenciye bildirim gönderilecek')
  // The question about the 2 students is still open, so nothing may have been sent before Tamam.
  expect(servis.bildirimler).toEqual([])
  expect(await kusurlar(telefon)).toEqual([])
  await yaz(telefon, 'Mesaj', 'Başarılar')
  await telefon.dokun('Tamam')
  await telefon.sayfa.getByText('Bildirim gönderilen : 2').waitFor()
  await telefon.dokun('Tamam')
  // The exam's name must be in the notification although the typed message doesn't hold it.
  expect(servis.bildirimler[0]!.metin).toContain('"Deneme"')
})
