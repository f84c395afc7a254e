/*
 * Measures the reading of answer sheets, from a made camera picture and from a photograph on disk.
 * Each sheet belongs to another student, whose name on the screen tells that it was read. The
 * figures build on each other: the first one opens the camera screen and slows the page, and the
 * next three go on reading there without a new start. The photograph comes last, since it starts
 * the app again.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { createCanvas } from '@napi-rs/canvas'
import { varsayilanOptikFormlar } from '../../src/form/builtIn/hazirFormlar'
import type {} from '../ornekOkul/main'
import { yaprakCek } from '../sentetikKamera/yapraklar'
import { ortanca } from '../sentetikKamera/yargila'
import { kamerayiTak, yaprakTut } from '../yaprakKamerasi'
import { bellek, doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const ILK_NUMARA = 1001

/** A school of 400, and an exam with its key. Cards stand for a second. */
async function kayitlar() {
  const { yeniKayit } = veri
  await veri.kutuDeposunuBaslat()
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  await veri.ogrenciler.ekleListe(
    Array.from({ length: 400 }, (_, i) =>
      yeniKayit(veri.ogrenciTablosu, { okulId, numara: 1001 + i, adSoyad: `Öğrenci ${i}.` }),
    ),
  )
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Yazılı', okulId, optikFormId: 1, soruSayisi: 20 }),
  )
  // Each step passes the changed key on to the next one. The value is the number of the question
  // modulo 5: question 7 gets 2, question 10 gets 0.
  await veri.anahtariDegistir(sinav.id, anahtar =>
    anahtar.reduce((yeni, soru) => veri.harfDegistir(soru, soru.soruNo % 5)(yeni), anahtar),
  )
  veri.AyarDepo.ayarYaz(14, 1, sinav)
  await veri.yazmalariBekle()
}

/**
 * The same form that the exam names in optikFormId; sheets drawn from another one would not fit
 * its records.
 */
const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
const { telefon, klasor } = await doluTelefonAl(kayitlar)
// Init scripts run only in pages that load afterwards, so the camera is there from the next start
// on.
await telefon.profil.addInitScript(kamerayiTak)

const menuyuAc = async () => {
  await telefon.baslat()
  await telefon.dokun('Sınavlar', 'Yazılı')
  await yavaslat(telefon)
  return telefon.dugme('Kamerayla oku')
}

/**
 * Never goes back, because a name seen before could end a wait too early. Three runs of each
 * figure use 3 + 39 + 9 + 30 + 3 = 84 sheets, well within the 400 students.
 */
let siradaki = ILK_NUMARA
/** Holds a new sheet before the camera; the answer is what its card will say. */
async function yeniYaprakTut(): Promise<string> {
  const numara = siradaki++
  await yaprakTut(telefon.sayfa, yaprakCek(form, numara).resim)
  return `Öğrenci ${numara - ILK_NUMARA}.`
}

/** Has a new sheet read, and waits until its card has come and gone. */
async function yaprakOku(): Promise<number> {
  const { sayfa } = telefon
  const ad = await yeniYaprakTut()
  // The clock runs inside the page and starts once the sheet is held up, so the drawing of the
  // sheet is not counted.
  const sure = await sayfa.evaluate(async ad => {
    const basla = performance.now()
    while (!document.body.textContent.includes(ad)) await new Promise(requestAnimationFrame)
    return performance.now() - basla
  }, ad)
  // The next sheet must not meet this card, and the time that the card stands is left out of the
  // result.
  await sayfa.getByText(ad).waitFor({ state: 'detached' })
  return sure
}

// Arguments are evaluated from left to right: the menu is opened, then the sheet is held up, and
// only then does the tap start the clock. The camera therefore has a sheet from its first picture
// on.
olcum(
  'From the tap to the first sheet stored and shown',
  { enFazla: 1000, birim: 'ms' },
  async () => gorunmeSuresi(await menuyuAc(), await yeniYaprakTut()),
)

// Each run takes the median of 13 sheets, so a single slow one doesn't decide.
olcum('A sheet before the camera stored and shown', { enFazla: 300, birim: 'ms' }, async () => {
  const sureler: number[] = []
  while (sureler.length < 13) sureler.push(await yaprakOku())
  return ortanca(sureler)
})

olcum(
  'The longest that the page stands still while it reads',
  { enFazla: 100, birim: 'ms' },
  async () => {
    const { sayfa } = telefon
    // Browsers report as long tasks only those above 50 ms. Each run sets a new list, so that the
    // longest of an earlier run doesn't count again.
    await sayfa.evaluate(() => {
      const uzunlar: number[] = []
      new PerformanceObserver(liste =>
        uzunlar.push(...liste.getEntries().map(({ duration }) => duration)),
      ).observe({ type: 'longtask' })
      Object.assign(window, { uzunlar })
    })
    for (let i = 0; i < 3; i++) await yaprakOku()
    // The 0 answers for an empty list, for which Math.max alone would give -Infinity.
    return sayfa.evaluate(() => Math.max(0, ...(Reflect.get(window, 'uzunlar') as number[])))
  },
)

olcum('Memory that ten papers leave behind', { enFazla: 1, birim: 'MB' }, async () => {
  // Garbage is collected before both readings, so the difference is what is still held.
  const once = await bellek(telefon)
  for (let i = 0; i < 10; i++) await yaprakOku()
  return (await bellek(telefon)) - once
})

/** A new sheet as the phone's own camera stores it. */
async function fotografCek(): Promise<string> {
  const { genislik, yukseklik, noktalar } = yaprakCek(form, siradaki++, [3000, 4000]).resim
  const tuval = createCanvas(genislik, yukseklik)
  const cizim = tuval.getContext('2d')
  const resim = cizim.createImageData(genislik, yukseklik)
  // Writes a whole pixel at once. On a little-endian machine the bytes lie as red, green, blue,
  // alpha: grey 128 gives 0xff808080, which is 128 three times and full opacity.
  new Uint32Array(resim.data.buffer).set(
    Uint32Array.from(noktalar, nokta => 0xff000000 + nokta * 0x010101),
  )
  cizim.putImageData(resim, 0, 0)
  // Lies in the folder of the browser profile, which is deleted after the last figure.
  const dosya = join(klasor, `${siradaki}.jpg`)
  await writeFile(dosya, await tuval.encode('jpeg', 92))
  return dosya
}
olcum('A photograph of 12 megapixels read and stored', { enFazla: 1000, birim: 'ms' }, async () => {
  const dosya = await fotografCek()
  await telefon.baslat()
  await telefon.dokun('Sınavlar', 'Yazılı', 'Kağıtlar', 'Ekle')
  // The wait has to begin before the tap, or the event could pass unheard.
  const secici = telefon.sayfa.waitForEvent('filechooser')
  await telefon.dokun('Resimlerden oku')
  const secilen = await secici
  await yavaslat(telefon)
  const basla = performance.now()
  await secilen.setFiles(dosya)
  await telefon.gor('Eklenen (1 Kağıt)')
  return performance.now() - basla
})
