/*
 * Measures how fast 500 tutorials open and how fast their list narrows after a typed letter.
 * menuyuAc restarts the app and stops before the tap on the list. daralmaSuresi waits for a text
 * to go, where gorunmeSuresi waits for one to come.
 */
import type { Locator } from 'playwright-core'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit, ogreticiTablosu } = veri
  await veri.kutuDeposunuBaslat()
  // Built from the app's own version, so it fits whichever version is measured.
  veri.AyarDepo.ayarYaz(1, `tr ${veri.UygulamaYapilandirma.surum}`, -64)
  const aciklama = 'Kağıtları okutmadan önce sınavın formunu ve cevap anahtarını denetleyin'
  await veri.ogreticiler.ekleListe(
    Array.from({ length: 500 }, (_, i) =>
      yeniKayit(ogreticiTablosu, { baslik: `Uzunca bir anlatım ${i + 1}`, aciklama, tur: 1 }),
    ),
  )
  await veri.yazmalariBekle()
})

async function menuyuAc() {
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Yardım')
  await telefon.dugme('Anlatımlar').waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
}

/** From a typed letter to the first picture in which a text is gone. */
const daralmaSuresi = (alan: Locator, harf: string, giden: string) =>
  alan.evaluate(
    async (alan: HTMLElement, { harf, giden }) => {
      const kare = () => new Promise(requestAnimationFrame)
      // Focused before the clock starts. insertText then goes in at the cursor and fires the input
      // events that typing would.
      alan.focus()
      const basla = performance.now()
      document.execCommand('insertText', false, harf)
      // The text has to be on the page beforehand, or the loop would end at once.
      while (document.body.textContent.includes(giden)) await kare()
      await kare()
      return performance.now() - basla
    },
    { harf, giden },
  )

olcum('500 tutorials opened', { enFazla: 300, birim: 'ms' }, async () => {
  await menuyuAc()
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Anlatımlar'), 'Uzunca bir anlatım 1')
})

olcum('A letter typed into the search of 500 tutorials', { enFazla: 50, birim: 'ms' }, async () => {
  await menuyuAc()
  await telefon.dokun('Anlatımlar')
  await telefon.gor('Uzunca bir anlatım 500')
  await telefon.sayfa.waitForTimeout(1000)
  await yavaslat(telefon)
  // Neither the title nor the description of tutorial 500 has a 4, so the letter drops it from the
  // list.
  return daralmaSuresi(telefon.sayfa.getByRole('textbox'), '4', 'Uzunca bir anlatım 500')
})
