/*
 * Measures the report screens of a small and a large exam: opening a report, changing an option,
 * the two analyses, scrolling and memory. Both exams are stored once, and each run starts the app
 * anew and taps its way to the reports. The timed figures and those that count frames slow the
 * page only after this way is done, so that the slowness touches just what is measured.
 */
import type {} from '../ornekOkul/main'
import { atlananKareler, bellek, doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

async function kayitlar() {
  const lgs = { tur: 1, kayitId: 25 }
  await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, lgs))
  await veri.ornekSinavEkle({ kagit: 40, ad: 'Küçük Deneme' })
  await veri.ornekSinavEkle()
  // Not split by class.
  veri.AyarDepo.ayarYaz(-13, 0, veri.raporTurleri.sinav.find(t => t.uzunSonuclar)!.sahip)
}
const { telefon } = await doluTelefonAl(kayitlar)

/** Opens the reports of an exam. */
async function raporlariAc(sinav: string) {
  // A fresh start puts each run on the same first screen, wherever the one before it ended.
  await telefon.baslat()
  await telefon.dokun('Sınavlar', sinav, 'Raporlar')
  await telefon.dugme('Z puanı').waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
}
/** One row for each student, with all that is known of each lesson. */
async function enGenisTabloyuAc() {
  await raporlariAc('Büyük Deneme')
  await telefon.dugme('Ayrıntılı').nth(1).tap()
  await telefon.sayfa.getByRole('grid').waitFor()
}

// The last student of a class, when its row is the first: number of the row, of the student, and class.
const figurler = [
  ['of 40 papers', 'Küçük Deneme', 300, 100, '1375-A'],
  ['of 2,000 papers', 'Büyük Deneme', 1000, 500, '119935-A'],
] as const
for (const [kagitlar, sinav, acilma, degisme, sonuncu] of figurler) {
  olcum(`A report ${kagitlar} opened`, { enFazla: acilma, birim: 'ms' }, async () => {
    await raporlariAc(sinav)
    await yavaslat(telefon)
    return gorunmeSuresi(telefon.dugme('Z puanı'), 'Öğrenci no')
  })
  olcum(
    `An option of a report ${kagitlar} changed`,
    { enFazla: degisme, birim: 'ms' },
    async () => {
      await raporlariAc(sinav)
      await telefon.dokun('Z puanı', 'Ayarlar', 'Sıralama yönü')
      const azalan = telefon.dugme('Azalan')
      await azalan.waitFor()
      await telefon.sayfa.waitForTimeout(1000)
      await yavaslat(telefon)
      // The text of the page joins the cells of a row without gaps: row 1, student 375 and class A
      // read as "1375-A". This stands there only once the order is turned round.
      const sure = await gorunmeSuresi(azalan, sonuncu)
      // Puts the order back after the measuring. A run that began in descending order would find
      // the awaited text already there and measure next to nothing.
      await telefon.dokun('Sıralama yönü', 'Artan')
      return sure
    },
  )
}
olcum('Copy analysis of 2,000 papers', { enFazla: 1500, birim: 'ms' }, async () => {
  await raporlariAc('Büyük Deneme')
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Kopya analizi'), '1.Sınıf')
})
olcum('Questions of 2,000 papers', { enFazla: 1000, birim: 'ms' }, async () => {
  await raporlariAc('Büyük Deneme')
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Soru analizi'), 'Yanlış')
})
for (const [nasil, yon] of [
  ['down', 'yDistance'],
  ['sideways', 'xDistance'],
] as const)
  olcum(`Frames skipped while a report scrolls ${nasil}`, { enFazla: 0, birim: '' }, async () => {
    await enGenisTabloyuAc()
    await yavaslat(telefon)
    return atlananKareler(telefon, yon)
  })
// Not slowed, because the result is an amount of memory and not a time.
olcum('JavaScript memory with a report open', { enFazla: 50, birim: 'MB' }, async () => {
  await enGenisTabloyuAc()
  return bellek(telefon)
})
