/*
 * Measures the list of messages to 6,000 students with the figures that every list has. The
 * records hold what the way there needs: a school, an account, a template, and a phone number for
 * each student, so that each one gets a message.
 */
import type {} from '../ornekOkul/main'
import { doluTelefonAl, listeyiOlc } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Okul' }))
  await veri.ogrenciler.ekleListe(
    veri
      .ornekOgrenciler(okulId, 6000)
      .map(ogrenci => ({ ...ogrenci, resim: null, telefonAnne: '5321234567' })),
  )
  await veri.smsHesaplari.ekle(yeniKayit(veri.smsHesapTablosu, { ad: 'Hesap', saglayici: 1 }))
  await veri.mesajSablonlari.ekle(
    yeniKayit(veri.mesajSablonTablosu, { ad: 'Kısa', mesaj: 'Merhaba #Ad_soyad' }),
  )
})

listeyiOlc(telefon, {
  kayitlar: '6,000 SMS',
  yol: [
    ...['Öğrenciler', 'Diğer', 'Tümünü seç', 'Diğer', 'Diğer'],
    ...['Toplu Sms İle Mesaj Gönder', 'Kısa'],
  ],
  dugme: 'Devam et',
  metin: '6000 Sms',
  harf: '9',
  bulunan: '(59 ',
})
