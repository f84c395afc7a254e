/*
 * Measures the list of 2,000 papers and two actions in their editor: a tap on an answer and a
 * swipe to the next paper. Both editor figures begin with hepsiniIncele, so neither depends on
 * where the other left the app.
 */
import type {} from '../ornekOkul/main'
import { degismeSuresi, doluTelefonAl, listeyiOlc, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  await veri.ornekSinavEkle()
})

listeyiOlc(telefon, {
  kayitlar: '2,000 papers of six lessons',
  yol: ['Kağıtlar'],
  dugme: 'Büyük Deneme',
  metin: '(2000)',
  harf: 'z',
  bulunan: 'Zeynep',
})

async function hepsiniIncele() {
  // What the try before has tapped would open again.
  await telefon.sayfa?.evaluate(() => localStorage.clear())
  await telefon.baslat()
  await telefon.dokun('Kağıtlar')
  await telefon.sayfa.waitForTimeout(2500)
  await telefon.dokun('Büyük Deneme')
  await telefon.sayfa.waitForTimeout(5000)
  await telefon.dokun('Diğer', 'Diğer', 'Kağıtları incele')
  await telefon.gor('1 / 2000')
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
}
olcum(
  'New totals after a tap on an answer, with 2,000 papers in the editor',
  { enFazla: 50, birim: 'ms' },
  async () => {
    await hepsiniIncele()
    return degismeSuresi(telefon.dugme('1, A').first(), 'dl', 'bas')
  },
)
olcum('The next paper there', { enFazla: 100, birim: 'ms' }, async () => {
  await hepsiniIncele()
  // The innermost match counts, as outer ones come earlier in the document. The heading must stand
  // outside everything inert.
  const serit = telefon.sayfa.locator('div:has(> section[style])').last()
  return degismeSuresi(serit, 'header:not([inert] *) h1', 'kaydir')
})
