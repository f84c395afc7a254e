/*
 * Operates the app by key presses and follows where the focus goes. It must start on the checked
 * choice of a dialog, move with the arrows, and land on the heading when the button that had it
 * disappears.
 */
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

test('by keyboard alone: arrows go from choice to choice, and the focus stays when its button is gone', async () => {
  const telefon = await telefonAl({
    kayitlar: async () => {
      const { yeniKayit } = veri
      await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
      await veri.sinavlar.ekle(yeniKayit(veri.sinavTablosu, { ad: 'Eski', arsivlendi: 1 }))
    },
  })
  const { keyboard } = telefon.sayfa
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Tema')
  await telefon.sayfa
    .getByRole('radio', { checked: true })
    .and(telefon.sayfa.locator(':focus'))
    .waitFor()
  // The text of the newly focused choice is remembered, so that the settings can be seen to show
  // it after Enter.
  await keyboard.press('ArrowUp')
  const secilen = await telefon.sayfa.locator(':focus').innerText()
  await keyboard.press('Enter')
  await telefon.sayfa.getByRole('radiogroup').waitFor({ state: 'detached' })
  await telefon.gor(secilen)
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sınavlar')
  await telefon.dugme('Arşiv').focus()
  await keyboard.press('Enter')
  await telefon.gor('Eski')
  await expect.poll(() => telefon.sayfa.locator('h1:focus').innerText()).toMatch(/^Arşiv/)
})
