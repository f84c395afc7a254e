/*
 * Times 100,000 reads of settings, and how long a new theme or language takes to show. The reads
 * loop inside the page, so that only they are timed and not the calls from outside. The theme and
 * language measurements first go to the settings through ayarlariAc and call yavaslat just before
 * the measured tap.
 */
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { type Telefon, telefonAl } from '../telefon'
import { gorunmeSuresi, olcum, yavaslat } from './olcum'

olcum('100,000 settings read', { enFazla: 100, birim: 'ms' }, async () => {
  const telefon = await telefonAl({ klasor: ornekOkul.klasor })
  await yavaslat(telefon)
  return telefon.sayfa.evaluate(async () => {
    const { AyarDepo, kutuDeposunuBaslat } = veri
    await kutuDeposunuBaslat()
    for (let i = 0; i < 2000; i++) AyarDepo.ayarYaz(i % 20, i, i % 100)
    const basla = performance.now()
    // Only 0 to 19 were written as the first argument, but 0 to 39 are read, so half of the reads
    // ask for something not stored: i = 5 was written, i = 25 was not.
    for (let i = 0; i < 100_000; i++) AyarDepo.intAyarOku(i % 40, i % 100, 0)
    return performance.now() - basla
  })
})

async function ayarlariAc(): Promise<Telefon> {
  const telefon = await telefonAl({ kurulur: true })
  await telefon.dokun('Sayfalar', 'Ayarlar')
  return telefon
}

olcum('A new theme on all screens', { enFazla: 300, birim: 'ms' }, async () => {
  const telefon = await ayarlariAc()
  await telefon.dokun('Tema')
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Koyu'), 'TemaKoyu')
})

for (const [ad, baslik] of [
  ['English', 'Language settings'],
  ['العربية', 'إعدادات اللغة'],
] as const)
  olcum(`All screens in another language: ${ad}`, { enFazla: 300, birim: 'ms' }, async () => {
    const telefon = await ayarlariAc()
    await telefon.dokun('Dil')
    await telefon.kurulumuBekle()
    await yavaslat(telefon)
    return gorunmeSuresi(telefon.dugme(ad), baslik)
  })
