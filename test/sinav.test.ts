/*
 * Walks one new user from the first choice of forms to a tapped key, then closes the server and
 * starts the app again. Whatever the last steps find must therefore come from the device itself,
 * under the names typed in before.
 */
import { test } from 'vitest'
import { telefonAl } from './telefon'

test('a newcomer is offered forms, adds an exam with a new school, and taps in its key; all is there after a restart without a network', async () => {
  const telefon = await telefonAl({ kurulur: true, beklenenHata: /surum\.json/ })
  const { sayfa } = telefon
  // A covered screen may hold a field of the same name, so whatever lies inside an inert part is
  // left out.
  const yaz = async (alan: string, metin: string) =>
    sayfa.getByRole('textbox', { name: alan }).and(sayfa.locator(':not([inert] *)')).fill(metin)

  await telefon.dokun('Sınavlar', '5 Seçenek', 'Tamam')
  await telefon.gor('Sınav yok')
  await telefon.dokun('Sınav Ekle', 'Okul Ekle')
  await yaz('Okul', 'Atatürk Lisesi')
  await telefon.dokun('Kaydet')
  await sayfa.getByText('Yeni Okul').waitFor({ state: 'detached' })
  await yaz('Sınav Adı', 'İlk sınav')
  await sayfa.getByRole('combobox', { name: 'Optik form' }).selectOption('Standart 20 soru')
  await telefon.dokun('Kaydet', 'Kapat', 'İlk sınav', 'Cevaplar', '1, B')
  await telefon.geri()
  await sayfa.locator('[data-yuzey=Cevaplar]').waitFor({ state: 'detached' })

  // Must come before the server closes, since nothing can be fetched from it afterwards.
  await telefon.kurulumuBekle()
  await telefon.sunucu.kapat()
  await telefon.baslat()
  await telefon.dokun('Sınavlar', 'İlk sınav', 'Cevaplar')
  // Takes the page from telefon anew, as sayfa dates from before the restart.
  await telefon.sayfa.getByRole('button', { name: '1, B', pressed: true }).waitFor()
})
