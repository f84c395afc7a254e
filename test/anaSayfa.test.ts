/*
 * Walks through home, the menu and the notices as a finger would, in a real page driven by
 * Playwright. Each test takes its own `Telefon` and finds things by the role and text that a
 * teacher sees, so a changed Turkish label breaks the tests that tap it. Positions are compared by
 * bounding boxes, since overlap and direction don't show in the text.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { kaydir, type Telefon, telefonAl } from './telefon'

const bildirim = ({ sayfa }: Telefon) => sayfa.getByRole('status').filter({ hasText: 'Bilgi' })

/** A tap must have led somewhere: to a notice, which is tapped away, or to a screen, with or without a question. */
async function birYereGittiMi(telefon: Telefon) {
  // The heading `Velmora` doesn't count as an opened screen; with it the wait could end before the
  // tap had led anywhere.
  const ekran = telefon.sayfa.getByRole('heading').filter({ hasNotText: 'Velmora' })
  // Notice and heading may both be there, and `waitFor` accepts just one element, hence `first`.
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
    // `evaluateAll` doesn't wait for elements: on a menu not yet drawn it would click nothing and
    // go on.
    await gruplar.first().waitFor()
    await gruplar.evaluateAll((hepsi: HTMLElement[]) => {
      for (const grup of hepsi) grup.click()
    })
  }
  await menuyuAc()
  // Groups carry `aria-expanded`, entries don't. The names come from the page, so a new entry is
  // tested without a change here.
  const adlar = await menu().locator('[role=button]:not([aria-expanded])').allInnerTexts()
  // With an empty list the loop below would pass without having tapped anything.
  expect(adlar).toContain('Okullar')
  for (const ad of adlar) {
    // A dispatched click needs no scrolling into view. `exact` keeps a name from matching a longer
    // one that contains it.
    await menu().getByText(ad, { exact: true }).dispatchEvent('click')
    await birYereGittiMi(telefon)
    await menuyuAc()
  }
})

test('a double tap opens one screen, and the back key goes back one step', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Sayfalar')
  // Had the double tap opened the settings twice, the second step back below would end on the
  // settings again and not on home.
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
  // Replaced only now, since opening the screens above may add entries. From here on an attempt to
  // add one writes an error to the console.
  await telefon.sayfa.evaluate(() => {
    history.pushState = () => console.error('An entry without a touch')
  })
  const soru = telefon.sayfa.getByRole('dialog')
  // The number of dialogs after each press: the first asks about the typed text, the second closes
  // the question, the third asks again.
  for (const gorunen of [1, 0, 1]) {
    await telefon.geri()
    await expect.poll(() => soru.count()).toBe(gorunen)
  }
})

test('a notice moves nothing but the add button and the field it would hide', async () => {
  const telefon = await telefonAl({
    // Notices stay until they are tapped.
    oncesinde: () => {
      const { setTimeout: sayac } = window
      // Timers of exactly 3000 ms are stretched to 1e8 ms, more than a day; all others keep their
      // time.
      window.setTimeout = ((yap: () => void, sure?: number, ...gerisi: unknown[]) =>
        sayac(yap, sure === 3000 ? 1e8 : sure, ...gerisi)) as typeof setTimeout
    },
  })
  const { sayfa } = telefon
  const kutu = async (oge: Locator) => (await oge.boundingBox())!
  const karolar = () =>
    Promise.all(['Formlar', 'Cevaplar', 'Raporlar'].map(ad => kutu(telefon.dugme(ad))))
  await telefon.gor('Formlar')
  const onceki = await karolar()
  await telefon.dokun('Sayfalar', 'Uygulamayı paylaş')
  const { y } = await kutu(bildirim(telefon))
  expect(await karolar()).toEqual(onceki)
  // The middle of the lowest tile measured lies above the notice's upper edge, so a tap there
  // still reaches the tile.
  expect(onceki[2]!.y + onceki[2]!.height / 2).toBeLessThan(y)

  await telefon.dokun('Sayfalar', 'Sayfalar', 'Sınav grupları')
  const ekle = sayfa.locator('.MuiFab-root')
  await telefon.ekleyeDokun()
  await sayfa.getByRole('textbox').first().fill('Deneme')
  await telefon.dokun('Kaydet')
  const uyari = sayfa.getByRole('status')
  await uyari.waitFor()
  await telefon.geri()
  await telefon.ekraniBekle('SinavGruplari')
  const { y: ust } = await kutu(uyari)
  const { y: ekleninUstu, height: boyu } = await kutu(ekle)
  // The button's lower edge is above the notice: it has made room.
  expect(ekleninUstu + boyu).toBeLessThan(ust)
  await uyari.tap()
  // With the notice gone the button is back down, below the line where the notice began.
  expect((await kutu(ekle)).y).toBeGreaterThan(ust)

  await telefon.anaSayfayaDon()
  await telefon.dokun('Öğrenciler')
  await telefon.ekleyeDokun()
  await telefon.dokun('Kaydet')
  await uyari.waitFor()
  // In a page this low the notice would cover the field, which has to move above it once it has
  // the focus.
  await sayfa.setViewportSize({ width: 360, height: 560 })
  const eposta = telefon.alan('E-posta')
  await eposta.focus()
  const alan = await kutu(eposta)
  expect(alan.y + alan.height).toBeLessThan((await kutu(uyari)).y)
})

test.each([
  ['ar', 'النماذج', 'الطلاب', 'الصفحات', true],
  // Its texts are English, and so is their direction.
  ['fa', 'Forms', 'Students', 'Pages', false],
])(
  'in "%s" menu and tiles run as the texts do',
  async (dil, formlar, ogrenciler, sayfalar, sagda) => {
    const telefon = await telefonAl({ dil })
    // The left edge in px, counted from the left in either direction of writing.
    const solu = async (ad: string) => (await telefon.dugme(ad).boundingBox())!.x
    await telefon.gor(formlar)
    // In Arabic the first tile lies to the right of the second; with English texts it lies to the
    // left.
    expect((await solu(formlar)) > (await solu(ogrenciler))).toBe(sagda)
    expect((await solu(sayfalar)) > 180).toBe(sagda)
  },
)
