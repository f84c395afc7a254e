/*
 * Measures the comparison of ten exams, a change of its order and the picker of font families, all
 * with the same stored exams. Each figure restarts the app through gruptanAc, the last two by way
 * of latinBul. yavaslat follows the preparations, so that these don't run slowed down.
 */
import type {} from '../ornekOkul/main'
import {
  atlananKareler,
  degismeSuresi,
  doluTelefonAl,
  gorunmeSuresi,
  olcum,
  yavaslat,
} from './olcum'

/** Ten exams of 400 students. */
const { telefon } = await doluTelefonAl(() => veri.ornekDenemelerEkle())
// No sample comes from outside.
await telefon.profil.route('https://fonts.googleapis.com/**', yol => yol.abort())

const gruptanAc = async () => {
  await telefon.baslat()
  await telefon.dokun('Sınavlar', 'Denemeler')
  await telefon.dugme('Karşılaştırma').waitFor()
  await telefon.sayfa.waitForTimeout(2500)
}

olcum('Ten exams with 400 papers each, compared', { enFazla: 1000, birim: 'ms' }, async () => {
  await gruptanAc()
  await yavaslat(telefon)
  await telefon.dokun('Karşılaştırma')
  // Waited for here, so that the time below starts at a button that already stands there.
  const detayli = telefon.dugme('Ayrıntılı').first()
  await detayli.waitFor()
  // Their papers may still be read.
  return gorunmeSuresi(detayli, 'Öğrenci Sayısı')
})
olcum('Another option for ten exams', { enFazla: 300, birim: 'ms' }, async () => {
  await gruptanAc()
  await telefon.dokun('Karşılaştırma', 'Ortalamalar', 'Ayarlar', 'Sıralama yönü')
  const azalan = telefon.dugme('Azalan')
  await azalan.waitFor()
  await telefon.sayfa.waitForTimeout(1000)
  await yavaslat(telefon)
  // The time is taken first and the order put back afterwards, so that the next run has a change
  // to measure again.
  const sure = await degismeSuresi(azalan, '[role=grid]', 'bas')
  await telefon.dokun('Sıralama yönü', 'Artan')
  return sure
})
/** Opens the scripts of fonts and answers the row of the one that most fonts have. */
async function latinBul() {
  await gruptanAc()
  await telefon.dokun('Karşılaştırma', 'Sınıf gelişimi', 'Kaydet', 'Yazı tipi')
  await telefon.gor('Arabic')
  // It stands below the others.
  await telefon.sayfa
    .locator('ul')
    .last()
    .evaluate(satirlar => satirlar.parentElement!.scrollTo(0, 1200))
  // Other rows may contain the word too; the first match is taken.
  const latin = telefon.dugme('Latin').first()
  await latin.waitFor()
  await telefon.sayfa.waitForTimeout(1000)
  return latin
}
olcum('The list of font families opened', { enFazla: 300, birim: 'ms' }, async () => {
  const latin = await latinBul()
  await yavaslat(telefon)
  return gorunmeSuresi(latin, 'Open Sans')
})
olcum('Frames skipped while font families scroll', { enFazla: 0, birim: '' }, async () => {
  // The families are opened before the slowdown, since just the scrolling counts here.
  await (await latinBul()).tap()
  await telefon.gor('Open Sans')
  await yavaslat(telefon)
  return atlananKareler(telefon)
})
