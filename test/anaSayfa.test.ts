import { expect, test } from 'vitest'
import { kaydir, type Telefon, telefonAl } from './telefon'

const bildirim = ({ sayfa }: Telefon) => sayfa.getByRole('status').filter({ hasText: 'Bilgi' })

/** A tap must have led somewhere: to a notice, which is tapped away, or to a screen, with or without a question. */
async function birYereGittiMi(telefon: Telefon) {
  const ekran = telefon.sayfa.getByRole('heading').filter({ hasNotText: 'Velmora' })
  await bildirim(telefon).or(ekran).first().waitFor()
  if (await bildirim(telefon).isVisible()) await bildirim(telefon).tap()
  else await telefon.baslat()
}

test('every tile opens its screen or says that it comes later', async () => {
  const telefon = await telefonAl()
  for (const ad of ['Formlar', 'Öğrenciler', 'Sınavlar', 'Cevaplar', 'Kağıtlar', 'Raporlar']) {
    await telefon.dokun(ad)
    await birYereGittiMi(telefon)
  }
})

test('every menu entry opens its screen or says that it comes later', async () => {
  const telefon = await telefonAl()
  const menu = () => telefon.sayfa.getByRole('navigation')
  const menuyuAc = async () => {
    await telefon.dokun('Sayfalar')
    const gruplar = menu().locator('[aria-expanded]')
    await gruplar.first().waitFor()
    await gruplar.evaluateAll((hepsi: HTMLElement[]) => {
      for (const grup of hepsi) grup.click()
    })
  }
  await menuyuAc()
  const adlar = await menu().locator('[role=button]:not([aria-expanded])').allInnerTexts()
  expect(adlar).toContain('Okullar')
  for (const ad of adlar) {
    await menu().getByText(ad, { exact: true }).dispatchEvent('click')
    await birYereGittiMi(telefon)
    await menuyuAc()
  }
})

test('a double tap opens one screen, and the back key goes back one step', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar')
  await telefon.dugme('Ayarlar').dblclick()
  await telefon.gor('Tema')
  await telefon.dokun('Tema')
  await telefon.gor('Koyu')
  await telefon.geri()
  await expect.poll(() => telefon.dugme('Koyu').count()).toBe(0)
  await telefon.gor('Tema')
  await telefon.geri()
  await telefon.gor('Formlar')

  await telefon.dokun('Sayfalar')
  await telefon.gor('Hakkında')
  await telefon.geri()
  // A finger pulls it out as well.
  await kaydir(telefon, 150, 0, [8, 300])
  await telefon.gor('Hakkında')
})

test('a press of the back key that closes no screen adds no history entry: the next one would leave the app', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar', 'Sayfalar', 'Okullar')
  await telefon.ekleyeDokun()
  await telefon.sayfa.locator('input').fill('Atatürk')
  await telefon.sayfa.evaluate(() => {
    history.pushState = () => console.error('An entry without a touch')
  })
  const soru = telefon.sayfa.getByRole('dialog')
  for (const gorunen of [1, 0, 1]) {
    await telefon.geri()
    await expect.poll(() => soru.count()).toBe(gorunen)
  }
})

test('a notice covers no tile', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar', 'Uygulamayı paylaş')
  const { y } = (await bildirim(telefon).boundingBox())!
  for (const ad of ['Formlar', 'Cevaplar', 'Kağıtlar', 'Raporlar']) {
    const karo = (await telefon.dugme(ad).boundingBox())!
    expect(karo.y + karo.height, ad).toBeLessThan(y)
  }
})

test.each([
  ['ar', 'النماذج', 'الطلاب', 'الصفحات', true],
  // Its texts are English, and so is their direction.
  ['fa', 'Forms', 'Students', 'Pages', false],
])(
  'in "%s" menu and tiles run as the texts do',
  async (dil, formlar, ogrenciler, sayfalar, sagda) => {
    const telefon = await telefonAl({ dil })
    const solu = async (ad: string) => (await telefon.dugme(ad).boundingBox())!.x
    await telefon.gor(formlar)
    expect((await solu(formlar)) > (await solu(ogrenciler))).toBe(sagda)
    expect((await solu(sayfalar)) > 180).toBe(sagda)
  },
)
