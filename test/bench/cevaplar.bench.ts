/*
 * Measures the screen of an exam's answer key: opening it, changing the lesson, tapping a letter
 * and scrolling. One phone, filled once with the sample exam and two more, serves all four
 * measurements. Each goes back to the list of exams through sinaviBul, which starts the app again,
 * and either times the tap on the row or lets anahtariAc open the key first.
 */
import type {} from '../ornekOkul/main'
import { atlananKareler, doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { okulId } = await veri.ornekSinavEkle()
  const tyt = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!
  await veri.sinavlar.ekleListe([
    yeniKayit(veri.sinavTablosu, { ad: 'Deneme TYT', okulId, optikFormId: tyt.id }),
    yeniKayit(veri.sinavTablosu, { ad: 'Uzun Deneme', okulId, optikFormId: 1, soruSayisi: 416 }),
  ])
})

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })
/** Stands on the screen as soon as the key does. */
const ETIKET = 'Eşleşen kitapçık'

/** To the row of an exam, in the list that the answers begin with. */
async function sinaviBul(ad: string) {
  await telefon.baslat()
  await telefon.dokun('Cevaplar')
  const satir = telefon.dugme(ad)
  await satir.waitFor()
  await telefon.sayfa.waitForTimeout(2500)
  return satir
}
async function anahtariAc(ad: string) {
  await (await sinaviBul(ad)).tap()
  await telefon.gor(ETIKET)
  await telefon.sayfa.waitForTimeout(2500)
  // Comes last, so that opening the key and the pauses are over before it takes effect.
  await yavaslat(telefon)
}

olcum('The key of a TYT exam with four booklets opened', ms(300), async () => {
  const satir = await sinaviBul('Deneme TYT')
  await yavaslat(telefon)
  return gorunmeSuresi(satir, ETIKET)
})

olcum('Another lesson of it', ms(100), async () => {
  await anahtariAc('Deneme TYT')
  const dersler = telefon.sayfa.locator('select').first()
  // The clock runs inside the page, so that the calls from outside are not counted.
  return dersler.evaluate(async (secim: HTMLSelectElement) => {
    const kare = () => new Promise(requestAnimationFrame)
    const satirSayisi = () => document.querySelectorAll('[data-yuzey=Cevaplar] li').length
    const onceki = satirSayisi()
    const basla = performance.now()
    secim.value = [...secim.options].find(({ text }) => text === 'Türkçe')!.value
    secim.dispatchEvent(new Event('change', { bubbles: true }))
    // The number of rows is the only sign that the lesson has changed. It works only while Türkçe
    // has a different number of questions from the lesson shown first; with equal numbers the loop
    // would not end.
    while (satirSayisi() === onceki) await kare()
    // A frame's callback runs before it is painted, so one more is needed until the new rows can
    // be seen.
    await kare()
    return performance.now() - basla
  })
})

olcum('A letter tapped in the key of an exam with 2,000 papers', ms(50), async () => {
  await anahtariAc('Büyük Deneme')
  return telefon.dugme('2, C').evaluate(async (harf: HTMLElement) => {
    const kare = () => new Promise(requestAnimationFrame)
    const onceki = harf.ariaPressed
    const basla = performance.now()
    harf.click()
    // Compared with the state before the tap and not with a fixed value, so it makes no difference
    // whether an earlier try left the letter chosen.
    while (harf.ariaPressed === onceki) await kare()
    await kare()
    return performance.now() - basla
  })
})

olcum('Frames skipped while 416 questions scroll', { enFazla: 0, birim: '' }, async () => {
  await anahtariAc('Uzun Deneme')
  return atlananKareler(telefon)
})
