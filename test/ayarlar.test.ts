/*
 * Changes settings by tapping and checks each twice: at once, and after a restart that has to read
 * them from the disk. `ayarlarYazilinca` stands before each restart, because the boxes answer from
 * memory and write afterwards; without it the restart could overtake the write.
 */
import { expect, test } from 'vitest'
import { type Telefon, telefonAl } from './telefon'

/** What a teacher sees of the settings, on whatever screen. */
const gorunum = ({ sayfa }: Telefon) =>
  sayfa.evaluate(() => {
    const { colorScheme, direction, fontSize } = getComputedStyle(document.documentElement)
    // Several screens may have a header in the document at once; the last one is taken.
    const ustBaslik = [...document.querySelectorAll('header')].at(-1)!
    const { borderEndEndRadius: baslikKosesi } = getComputedStyle(ustBaslik)
    return { colorScheme, direction, fontSize, baslikKosesi }
  })

test.each([
  ['Tema', 'Koyu', { colorScheme: 'dark' }],
  ['Görünüm', 'Klasik', { baslikKosesi: '0px' }],
  ['Yazı yönü', 'Sağdan sola', { direction: 'rtl' }],
  ['Yazı boyutu', 'Çok büyük', { fontSize: '22.4px' }],
])('%s changes at once and is the same after a restart', async (ayar, secenek, beklenen) => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar', 'Ayarlar')
  await telefon.gor(ayar)
  // The value must differ beforehand, or the checks below would pass without any change.
  expect(await gorunum(telefon)).not.toMatchObject(beklenen)
  await telefon.dokun(ayar, secenek)
  await expect.poll(() => gorunum(telefon)).toMatchObject(beklenen)

  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Ayarlar')
  // The chosen option is also named in the list of settings, not just applied to the page.
  await telefon.gor(secenek)
  expect(await gorunum(telefon)).toMatchObject(beklenen)
})

// The marks keep the digits in this order in every direction.
const FARSI_RAKAMLARI = '\u202D۰-۱-۲-۳-۴-۵-۶-۷-۸-۹\u202C'

test('digits change at once and are the same after a restart', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Rakamlar', 'Farsça')
  await telefon.gor(FARSI_RAKAMLARI)
  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Ayarlar')
  await telefon.gor(FARSI_RAKAMLARI)
})

test('with sounds off all is silent, after a restart too', async () => {
  const telefon = await telefonAl({
    oncesinde: () => {
      const indir = fetch
      globalThis.fetch = (dosya, secim) => {
        // A request for an mp3 file leaves its mark in the page's title, where the test can read
        // it from outside.
        if (`${dosya}`.endsWith('.mp3')) document.title = 'Ses'
        return indir(dosya, secim)
      }
    },
  })
  const bildirimSesliMi = async () => {
    await telefon.dokun('Sayfalar', 'Uygulamayı paylaş')
    // The title is read once the notice is there; read earlier, it would say nothing about the
    // sound.
    await telefon.gor('Bilgi')
    return (await telefon.sayfa.title()) === 'Ses'
  }
  // Shows that a sound would be noticed at all; without this the silence below would prove
  // nothing.
  expect(await bildirimSesliMi()).toBe(true)
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Sesler', 'Kapalı')
  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  expect(await bildirimSesliMi()).toBe(false)
})

test('the language changes at once and is the same after a restart', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Dil', 'English')
  await telefon.gor('Language settings')
  await telefon.geri()
  await telefon.gor('Theme')
  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  await telefon.gor('Forms')
})

test('two very quick choices of language end in the second, whole', async () => {
  const telefon = await telefonAl({ dil: 'en-US' })
  await telefon.dokun('Pages', 'Settings', 'Language')
  const secenekler = ['Deutsch', 'Türkçe'].map(ad => telefon.dugme(ad))
  // Both clicks go out without waiting for the German texts, so the two languages load at the same
  // time.
  await Promise.all(secenekler.map(secenek => secenek.dispatchEvent('click')))
  // Texts of the choice screen and of home are both checked: a mix of two languages would show in
  // one of them.
  await telefon.gor('Dil ayarları')
  await telefon.geri()
  await telefon.geri()
  await telefon.gor('Formlar')
})
