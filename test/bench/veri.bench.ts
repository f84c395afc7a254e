/*
 * Measures the records alone, without the app's screens: opening them, reading, storing and
 * deleting. One page with a large sample school serves all figures, and each clock runs inside
 * that page, so the way between test and browser is not counted. The figures share these records
 * and run in order; what they store or delete is still so for those that follow, unless they undo
 * it themselves.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, beforeAll } from 'vitest'
import { tarayiciBul } from '../../scripts/tarayici.mjs'
import { sunucuBaslat } from '../../server/sunucu.mjs'
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { olcum } from './olcum'

let klasor: string
let sunucu: Awaited<ReturnType<typeof sunucuBaslat>>
let profil: BrowserContext
let sayfa: Page

beforeAll(async () => {
  klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  sunucu = await sunucuBaslat({ klasor: ornekOkul.klasor })
  // Other profiles keep their files in memory.
  profil = await chromium.launchPersistentContext(klasor, { executablePath: tarayiciBul() })
  sayfa = await profil.newPage()
  await sayfa.goto(sunucu.adres)
  // Filling the school takes long, hence the longer time limit of this hook.
  await sayfa.evaluate(() => veri.ornekOkulEkle())
}, 120_000)
afterAll(async () => {
  // The browser goes first, since it still uses both the server and the folder.
  await profil.close()
  await sunucu.kapat()
  await rm(klasor, { recursive: true })
})

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

olcum('Existing records ready', ms(250), async () => {
  // A reload drops all that the page held in memory, while the files of the profile stay. So each
  // run opens records that already exist.
  await sayfa.reload()
  return sayfa.evaluate(async () => {
    const basla = performance.now()
    await veri.anaVeritabani.baslat()
    return performance.now() - basla
  })
})

olcum('5,000 students read', ms(60), () =>
  sayfa.evaluate(async () => {
    const basla = performance.now()
    await veri.ogrenciler.sorgula()
    return performance.now() - basla
  }),
)

olcum('One exam read: 40 papers with 240 results', ms(10), () =>
  sayfa.evaluate(async () => {
    // Finding the exam is preparation and stays outside the clock.
    const [sinav] = await veri.sinavlar.sorgula()
    const basla = performance.now()
    await veri.kagitlar.sinavKagitlariSonuclariyla(sinav!.id)
    return performance.now() - basla
  }),
)

olcum('50 exams read: 2,000 papers with 12,000 results', ms(120), () =>
  sayfa.evaluate(async () => {
    const basla = performance.now()
    await veri.kagitlar.sorgula({}, { listeler: true })
    return performance.now() - basla
  }),
)

olcum('One paper with six results stored', ms(10), () =>
  sayfa.evaluate(async () => {
    const [sinav] = await veri.sinavlar.sorgula()
    const [ogrenci] = await veri.ogrenciler.okulOgrencileriGetir(sinav!.okulId)
    // Only built here; the paper is first stored by the timed call below.
    const kagit = veri.ornekKagit(sinav!.id, ogrenci!, await veri.dersler.sorgula())
    const basla = performance.now()
    await veri.kagitlar.ekle(kagit)
    return performance.now() - basla
  }),
)

olcum('5,000 students stored at once', ms(700), () =>
  sayfa.evaluate(async () => {
    const ogrenciler = veri.ornekOgrenciler(0, 5000)
    const basla = performance.now()
    const eklenenler = await veri.ogrenciler.ekleListe(ogrenciler)
    const sure = performance.now() - basla
    // Takes the new students out again after the clock has stopped, so that the next run starts
    // with as many records as this one.
    await veri.ogrenciler.silListe(eklenenler)
    return sure
  }),
)

olcum('An exam with 40 papers deleted', ms(50), () =>
  sayfa.evaluate(async () => {
    // Each run deletes another exam, the last one left. Three are gone in the end, which is why
    // this comes after the figures that read all exams.
    const sinav = (await veri.sinavlar.sorgula()).at(-1)!
    const basla = performance.now()
    await veri.sinavlar.sil(sinav)
    return performance.now() - basla
  }),
)
