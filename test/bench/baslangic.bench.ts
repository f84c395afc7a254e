import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { onTestFinished } from 'vitest'
import { uygulama } from '../../scripts/hazirlik.mjs'
import { tarayiciBul } from '../../scripts/tarayici.mjs'
import { sunucuBaslat } from '../../server/sunucu.mjs'
import { Telefon, telefonAl } from '../telefon'
import { bellek, olcum, yavaslat } from './olcum'

olcum('Home after a cold start without a network', { enFazla: 1000, birim: 'ms' }, async () => {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  onTestFinished(() => rm(klasor, { recursive: true }))
  const sunucu = await sunucuBaslat({ klasor: uygulama.klasor })
  const telefonAc = async () =>
    new Telefon(
      await chromium.launchPersistentContext(klasor, {
        executablePath: tarayiciBul(),
        locale: 'tr-TR',
        viewport: { width: 360, height: 640 },
      }),
      sunucu,
    )

  const ilk = await telefonAc()
  await ilk.baslat()
  await ilk.kurulumuBekle()
  await ilk.profil.close()
  await sunucu.kapat()

  const telefon = await telefonAc()
  await telefon.profil.addInitScript(() => {
    const bak = () => {
      if (document.querySelector('main button'))
        requestAnimationFrame(() => performance.mark('home'))
      else requestAnimationFrame(bak)
    }
    bak()
  })
  telefon.sayfa = await telefon.profil.newPage()
  await yavaslat(telefon)
  await telefon.sayfa.goto(sunucu.adres)
  await telefon.gor('Formlar')
  const [home] = await telefon.sayfa.evaluate(async () => {
    await new Promise(requestAnimationFrame)
    return performance.getEntriesByName('home').map(an => an.startTime)
  })
  await telefon.profil.close()
  return home!
})

olcum('Code for home, compressed', { enFazla: 300, birim: 'kB' }, async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  return telefon.sayfa.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(kaynak => kaynak.name.endsWith('.js'))
      .reduce((toplam, kaynak) => toplam + kaynak.encodedBodySize / 1000, 0),
  )
})

olcum('JavaScript memory with home open', { enFazla: 30, birim: 'MB' }, async () => {
  const telefon = await telefonAl()
  await telefon.gor('Formlar')
  return bellek(telefon)
})
