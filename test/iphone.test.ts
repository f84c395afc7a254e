/*
 * Starts the app with a browser property replaced beforehand, to imitate what an iPhone does. One
 * test shrinks and shifts the visible part of the window, as a keyboard would, and measures where
 * header and main end up. The other pretends to be an iPhone by its user agent and follows the
 * question about the home screen until forms are entered.
 */
import { expect, test } from 'vitest'
import { telefonAl } from './telefon'

test('what the keyboard leaves free holds the whole screen', async () => {
  const telefon = await telefonAl({
    oncesinde: () => {
      const gorunen = Object.assign(new EventTarget(), { height: 640, scale: 1, offsetTop: 0 })
      Object.defineProperty(window, 'visualViewport', { value: gorunen })
    },
  })
  await telefon.dokun('Öğrenciler', 'Öğrenci Ekle')
  const yeri = async (etiket: string) => {
    const { y, height } = (await telefon.sayfa.locator(etiket).last().boundingBox())!
    return { ust: y, alt: y + height }
  }
  await expect.poll(async () => (await yeri('main')).alt).toBe(640)
  await telefon.sayfa.evaluate(() => {
    // The visible part now runs from 60 to 60 + 340 = 400, which are the two edges awaited below.
    Object.assign(visualViewport!, { height: 340, offsetTop: 60 })
    visualViewport!.dispatchEvent(new Event('resize'))
  })
  await expect.poll(async () => (await yeri('header')).ust).toBe(60)
  await expect.poll(async () => (await yeri('main')).alt).toBe(400)
})

test('in a tab of an iPhone the app asks for the home screen until something is entered', async () => {
  const soru = /^Başlamadan önce Velmora’yı ana ekrana ekleyin/
  const telefon = await telefonAl({
    oncesinde: () => Object.defineProperty(navigator, 'userAgent', { value: 'iPhone' }),
  })
  await telefon.sayfa.getByText(soru).waitFor()
  await telefon.dokun('Tamam', 'Formlar', '5 Seçenek', '4 Seçenek', 'Tamam')
  await telefon.gor('Optik formlar (16)')
  // After a new start the forms must still be there, and the question must not come back.
  await telefon.baslat()
  await telefon.dokun('Formlar')
  await telefon.gor('Optik formlar (16)')
  expect(await telefon.sayfa.getByText(soru).count()).toBe(0)
})
