/*
 * Tests what taps must not do: delete through an abandoned question, fall through a closing
 * dialog, or leave a screen stuck after a failed download. Each test starts a phone of its own, so
 * a deletion in one doesn't change the count in another.
 */
import { expect, test } from 'vitest'
import { ornekListe } from './derleme'
import { type Telefon, telefonAl } from './telefon'

const pencere = ({ sayfa }: Telefon) =>
  sayfa.locator(':not([inert] *)').and(sayfa.getByRole('dialog'))

test('a question left beside its buttons, by Escape or by the back key deletes nothing', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  await telefon.dokun('30 kayıt')
  const yollar = [
    () => telefon.sayfa.touchscreen.tap(180, 20),
    () => telefon.sayfa.keyboard.press('Escape'),
    () => telefon.geri(),
  ]
  // Each way out starts from the full list and has to end there, so the next one finds the same 30
  // students.
  for (const birak of yollar) {
    await telefon.dokun('Ali Demir', 'Sil')
    await telefon.gor('Uyarı')
    // A tap that comes too early is held back.
    await telefon.sayfa.waitForTimeout(500)
    await birak()
    await expect.poll(() => pencere(telefon).count()).toBe(0)
    await telefon.gor('Öğrenciler (30)')
  }
  // The first Sil opens the question and the second answers it, which takes the list from 30 to
  // 29.
  await telefon.dokun('Ali Demir', 'Sil', 'Sil')
  await telefon.gor('Öğrenciler (29)')
})

test('the second tap of a double one doesn’t reach the row beneath, and a later tap does', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  const { touchscreen } = telefon.sayfa
  await telefon.dokun('30 kayıt', 'Ali Demir')
  await telefon.gor('Güncelle')
  await telefon.sayfa.waitForTimeout(500)
  await touchscreen.tap(100, 100)
  // The first tap closes the dialog; this one would open the row under the same point. The third
  // tap, after a pause, proves that a row does lie there.
  await touchscreen.tap(100, 100)
  await telefon.sayfa.waitForTimeout(500)
  expect(await pencere(telefon).count()).toBe(0)
  await touchscreen.tap(100, 100)
  await telefon.gor('Güncelle')
})

test('a screen whose code can’t be fetched says so, and the next tap tries again', async () => {
  const telefon = await telefonAl({ beklenenHata: /kodYukle|ERR_FAILED|could not be loaded/ })
  await telefon.dokun('Sayfalar')
  await telefon.gor('Ayarlar')
  // Until all that the start brings along is there.
  await telefon.sayfa.waitForLoadState('networkidle')
  // Blocked only once the start has settled, so that what fails is the code this tap asks for.
  await telefon.profil.route('**/code/**', istek => istek.abort())
  await telefon.dokun('Ayarlar')
  await telefon.gor('İnternet bağlantısı yok')
  await telefon.profil.unroute('**/code/**')
  await telefon.dokun('Sayfalar', 'Ayarlar')
  await telefon.gor('Tema')
})
