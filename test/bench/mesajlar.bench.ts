/*
 * Measures how fast message templates show their results for 40 and for 2,000 papers, how fast
 * they follow a choice of class, and how fast the counter follows a typed letter. Both exams lie
 * in one storage, and sablonlariAc leads to the template of either. secmeSuresi runs its clock
 * inside the page, so the way between test and browser isn't counted.
 */
import type { Locator } from 'playwright-core'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const lgs = { tur: 1, kayitId: 25 }
  await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, lgs))
  await veri.ornekSinavEkle({ kagit: 40, ad: 'Küçük Deneme' })
  await veri.ornekSinavEkle()
  veri.AyarDepo.ayarYaz(6, 1, -49)
  // Settings are written in the background; without this wait the storage could be taken before
  // they are in it.
  await veri.yazmalariBekle()
})

const SABLON = 'Ayrıntılı ders sonuçları'
async function sablonlariAc(sinav: string) {
  await telefon.baslat()
  await telefon.dokun('Sınavlar', sinav, 'Sonuçları velilere gönder', 'Mesaj olarak gönder')
  await telefon.dugme(SABLON).waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
}

/** From a choice in a drop-down field to the first picture in which a text stands. */
const secmeSuresi = (alan: Locator, metin: string) =>
  alan.evaluate(async (alan: HTMLSelectElement, metin) => {
    const kare = () => new Promise(requestAnimationFrame)
    const basla = performance.now()
    // A choice made by script fires no event, so the change is announced by hand, and it bubbles
    // for listeners further up.
    alan.selectedIndex = 1
    alan.dispatchEvent(new Event('change', { bubbles: true }))
    // Looks once per frame. The extra frame after the loop lets the picture with the text be drawn
    // before the clock stops.
    while (!document.body.textContent.includes(metin)) await kare()
    await kare()
    return performance.now() - basla
  }, metin)

// Papers, exam, limits in ms for opening and for changing the class, and the papers in the chosen
// class. With 2,000 papers the text goes from 2000 to 167.
for (const [kagit, sinav, acilma, degisme, siniftaki] of [
  [40, 'Küçük Deneme', 300, 100, 4],
  [2000, 'Büyük Deneme', 1000, 500, 167],
] as const) {
  const hepsi = `Öğrenci Sayısı: ${kagit}`
  olcum(`Messages about ${kagit} papers`, { enFazla: acilma, birim: 'ms' }, async () => {
    await sablonlariAc(sinav)
    await yavaslat(telefon)
    return gorunmeSuresi(telefon.dugme(SABLON), hepsi)
  })
  olcum(`One class of these ${kagit}`, { enFazla: degisme, birim: 'ms' }, async () => {
    await sablonlariAc(sinav)
    await telefon.dokun(SABLON)
    await telefon.sayfa.getByText(hepsi).first().waitFor()
    await telefon.sayfa.waitForTimeout(1000)
    await yavaslat(telefon)
    return secmeSuresi(telefon.sayfa.getByLabel('Sınıf'), `Öğrenci Sayısı: ${siniftaki}`)
  })
}

olcum(
  'The counter after a letter typed into a message of 10,000',
  { enFazla: 50, birim: 'ms' },
  async () => {
    await telefon.baslat()
    await telefon.dokun('Sayfalar', 'Sayfalar', 'Mesaj şablonları')
    await telefon.ekleyeDokun()
    const mesaj = telefon.sayfa.getByLabel('Mesaj', { exact: true })
    // Filled before the slowdown. The one letter measured afterwards moves the counter from 4/147
    // to 3/147.
    await mesaj.fill('a'.repeat(10_000))
    await telefon.gor('Kalan : 4/147')
    await telefon.sayfa.waitForTimeout(2500)
    await yavaslat(telefon)
    const sure = await gorunmeSuresi(mesaj, 'Kalan : 3/147', 'a')
    // Emptied after the time is taken, so it adds nothing to the figure.
    await mesaj.fill('')
    return sure
  },
)
