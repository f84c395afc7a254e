import { expect, test } from 'vitest'
import { type Telefon, telefonAl } from './telefon'

const bildirim = ({ sayfa }: Telefon) => sayfa.getByRole('status').filter({ hasText: 'Bilgi' })

/** A tap must have led somewhere: to a screen, which is left again, or to a notice, which is tapped away. */
async function birYereGittiMi(telefon: Telefon) {
  const ekran = telefon.sayfa.getByRole('heading', { level: 1 }).filter({ hasNotText: 'Velmora' })
  await bildirim(telefon).or(ekran).first().waitFor()
  if (await ekran.isVisible()) await telefon.geri()
  else await bildirim(telefon).tap()
  await telefon.gor('Formlar')
}

test('every tile opens its screen or says that it comes later', async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  const karolar = await telefon.sayfa.getByRole('main').getByRole('button').all()
  expect(karolar).toHaveLength(6)
  for (const karo of karolar) {
    await karo.tap()
    await birYereGittiMi(telefon)
  }
})

test('every menu entry opens its screen or says that it comes later', async () => {
  const telefon = await telefonAl()
  const menu = telefon.sayfa.getByRole('navigation')
  const gruplar = menu.locator('[aria-expanded]')
  const menuyuAc = async () => {
    await telefon.dokun('Sayfalar')
    await gruplar.first().waitFor()
    await gruplar.evaluateAll((hepsi: HTMLElement[]) => {
      for (const grup of hepsi) grup.click()
    })
  }
  await menuyuAc()
  const adlar = await menu.locator('[role=button]:not([aria-expanded])').allInnerTexts()
  expect(adlar).toContain('Okullar')
  for (const ad of adlar) {
    await menu.getByText(ad, { exact: true }).dispatchEvent('click')
    await birYereGittiMi(telefon)
    await menuyuAc()
  }
})

test('a double tap opens one screen, and the back key goes back one step', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar')
  await telefon.dugme('Ayarlar').dblclick()
  await telefon.gor('Ayarlar')
  await telefon.geri()
  await telefon.gor('Formlar')
})

test('notices asked for at once appear one after another', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar')
  await telefon.dugme('Uygulamayı paylaş').evaluate((oge: HTMLElement) => {
    for (let i = 0; i < 3; i++) oge.click()
  })
  for (let kalan = 3; kalan > 0; kalan--) {
    await expect.poll(() => bildirim(telefon).count()).toBe(1)
    await bildirim(telefon).tap()
  }
  await expect.poll(() => bildirim(telefon).count()).toBe(0)
})

test('in Arabic the texts are English, while menu and tiles are mirrored', async () => {
  const telefon = await telefonAl({ dil: 'ar' })
  const solu = async (ad: string) => (await telefon.dugme(ad).boundingBox())!.x
  await telefon.gor('Forms')
  expect(await solu('Forms')).toBeGreaterThan(await solu('Students'))
  expect(await solu('Pages')).toBeGreaterThan(180)
})
