import type { Locator } from 'playwright-core'
import type {} from '../ornekOkul/main'
import { pngYap } from '../sentetikKamera/resim'
import { sahneCek } from '../sentetikKamera/sahneler'
import { doluTelefonAl, listeyiOlc, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { okulId } = await veri.ornekSinavEkle()
  await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Resimli', okulId, optikFormId: 1, soruSayisi: 20 }),
  )
})

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

const listeyiAc = listeyiOlc(telefon, {
  kayitlar: '2,000 papers of six lessons',
  yol: ['Kağıtlar'],
  dugme: 'Büyük Deneme',
  ekran: 'KagitListesi',
  metin: '(2000)',
  harf: 'z',
  bulunan: 'Zeynep',
})

/** From what is done with an element to the first picture in which another one has changed. */
const degismeSuresi = (oge: Locator, degisen: string, yap: 'bas' | 'kaydir') =>
  oge.evaluate(
    async (oge: HTMLElement, { degisen, yap }) => {
      const kare = () => new Promise(requestAnimationFrame)
      const metin = () => document.querySelector(degisen)!.textContent
      const onceki = metin()
      const basla = performance.now()
      if (yap === 'bas') oge.click()
      else oge.scrollLeft = oge.clientWidth
      while (metin() === onceki) await kare()
      await kare()
      return performance.now() - basla
    },
    { degisen, yap },
  )
const EDITOR = '[data-yuzey=KagitDuzenlemeEkrani]'
async function hepsiniIncele() {
  await listeyiAc()
  await telefon.dokun('Diğer', 'Diğer', 'Kağıtları incele')
  await telefon.gor('1 / 2000')
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
}
olcum('New totals after a tap on an answer, with 2,000 papers in the editor', ms(50), async () => {
  await hepsiniIncele()
  const harf = telefon.sayfa.locator(`${EDITOR} .harf[aria-pressed=true]:not([inert] *)`).first()
  return degismeSuresi(harf, `${EDITOR} dl`, 'bas')
})
olcum('The next paper there', ms(100), async () => {
  await hepsiniIncele()
  const serit = telefon.sayfa.locator(`${EDITOR} div:has(> section)`)
  return degismeSuresi(serit, `${EDITOR} h1`, 'kaydir')
})

olcum('A photograph of 12 megapixels, from the file to its stored paper', ms(1000), async () => {
  const { sayfa } = telefon
  await telefon.baslat()
  await telefon.dokun('Kağıtlar', 'Resimli')
  await telefon.ekraniBekle('KagitListesi')
  await telefon.dokun('Ekle')
  const secici = sayfa.waitForEvent('filechooser')
  await telefon.dokun('Resimlerden oku')
  const { resim } = sahneCek('kolay', 7, [4000, 3000])
  const buffer = Buffer.from(pngYap(resim))
  await (await secici).setFiles({ name: 'a.png', mimeType: 'image/png', buffer })
  const basla = Date.now()
  await telefon.gor('Eklenen (1 Kağıt)')
  const sure = Date.now() - basla
  await telefon.dokun('Sil', 'Sil')
  await telefon.gor('Silindi')
  return sure
})
