/*
 * Measures how fast home appears in a browser that has run the app before, and how much code and
 * memory home takes. The cold starts share one profile folder: beforeAll fills it in three starts
 * and closes the server, then acilisSuresi opens it again for one start at a time. In the page, a
 * script set up before the app loads logs the time at which home is drawn. The measurements of
 * code and memory take their own phone from telefonAl instead.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { afterAll, beforeAll } from 'vitest'
import { uygulama } from '../../scripts/hazirlik.mjs'
import { tarayiciBul } from '../../scripts/tarayici.mjs'
import { sunucuBaslat } from '../../server/sunucu.mjs'
import { sahteServisBaslat } from '../sahteSunucu/sahteServis'
import { Telefon, telefonAl } from '../telefon'
import { bellek, olcum, yavaslat } from './olcum'

const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
const sunucu = await sunucuBaslat({ klasor: uygulama.klasor })

const servis = await sahteServisBaslat()
const { yapilandirma } = servis
afterAll(servis.kapat)

/** Starts the browser of a phone on which the app was used before. */
const kuruluTelefonAc = async () =>
  new Telefon(
    await chromium.launchPersistentContext(klasor, {
      executablePath: tarayiciBul(),
      locale: 'tr-TR',
      viewport: { width: 360, height: 640 },
    }),
    sunucu,
  )

beforeAll(async () => {
  // From the third start on the browser has the code ready.
  for (let i = 0; i < 3; i++) {
    const telefon = await kuruluTelefonAc()
    await telefon.baslat()
    await telefon.kurulumuBekle()
    await telefon.sayfa.waitForTimeout(3000)
    // A profile folder can be open in only one browser at a time, so it has to be closed before
    // the next start.
    await telefon.profil.close()
  }
  // From here on nothing answers at sunucu.adres, so the measured starts can only load what the
  // profile has kept.
  await sunucu.kapat()
}, 120_000)
afterAll(() => rm(klasor, { recursive: true }))

async function acilisSuresi(yapilandirma?: typeof velmoraYapilandirma): Promise<number> {
  const telefon = await kuruluTelefonAc()
  // Init scripts reach only documents loaded after they are added, so both come before newPage and
  // goto. Without an argument the configuration is set to undefined.
  await telefon.profil.addInitScript(secilen => {
    globalThis.velmoraYapilandirma = secilen
  }, yapilandirma)
  // The page tells it by itself: a question from outside would bring its own code into the start.
  await telefon.profil.addInitScript(() => {
    // Looks once a frame for the first button in main. One more frame is then waited for, because
    // a callback runs before its own frame is painted. performance.now() counts from the start of
    // the navigation, so the logged number is the whole duration.
    const bak = () =>
      requestAnimationFrame(() => {
        if (!document.querySelector('main button')) bak()
        else requestAnimationFrame(() => console.log(performance.now()))
      })
    bak()
  })
  telefon.sayfa = await telefon.profil.newPage()
  await yavaslat(telefon)
  // Listening begins before goto, or a quick message could be missed. The first message on the
  // console is taken as the time, so the app must log nothing before it.
  const home = telefon.sayfa.waitForEvent('console')
  await telefon.sayfa.goto(sunucu.adres)
  const sure = Number((await home).text())
  await telefon.profil.close()
  return sure
}
const acilisSiniri = { enFazla: 1000, birim: 'ms' }
olcum('Home after a cold start without a network', acilisSiniri, () => acilisSuresi())
olcum('The same with a service that answers', acilisSiniri, () => acilisSuresi(yapilandirma))
olcum('The same with one that never does', acilisSiniri, async () => {
  // Nothing here takes this back, so it has to come after the measurement that needs an answer.
  servis.arizalan({ tur: 'sessiz' })
  return acilisSuresi(yapilandirma)
})

olcum('Code for home, compressed', { enFazla: 300, birim: 'kB' }, async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  // encodedBodySize is the size before decompression, in bytes: 250,000 of them count as 250 kB.
  return telefon.sayfa.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(kaynak => kaynak.name.endsWith('.js'))
      .reduce((toplam, kaynak) => toplam + kaynak.encodedBodySize / 1000, 0),
  )
})

olcum('Files of code for home and a first list', { enFazla: 12, birim: '' }, async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Öğrenciler')
  await telefon.gor('Öğrenci yok')
  return telefon.sayfa.evaluate(
    () =>
      performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js')).length,
  )
})

olcum('JavaScript memory with home open', { enFazla: 30, birim: 'MB' }, async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  return bellek(telefon)
})
