/*
 * Runs tutorials, news and the how-to guide against a fake service and a real store. A test puts
 * into `icerik` what the service is to answer, calls the download, and reads the result back
 * through the same functions the screens use. Store, language and configuration are shared by all
 * tests, so the order of the set-up matters and each test starts from the Turkish tutorials that
 * come with the app.
 */
import { existsSync, readdirSync, statSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { gezgin } from '../../common/katmanlar/gezgin'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yereliKaydet } from '../../i18n/yerel'
import { baglantilar } from '../../platform/baglantilar'
import { guncelleme } from '../../platform/guncelleme'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { kullanimListesiGetir } from '../nasilKullanilir/kullanimHelper'
import { ogreticiyiAc } from '../ogretici/ogreticiyiAc'
import { getKullanimListe, kullanimListesiIndir } from './kullanimServis'
import {
  ogreticiAdimlariniOku,
  ogreticiBul,
  ogreticiDosyasiGetir,
  ogreticileriIndir,
  ogreticileriOku,
} from './ogreticiKontrolServis'
import { yenilikleriGorulduIsaretle, yenilikSayaci } from './yenilikler'

const servis = await sahteServisBaslat()
const { icerik } = servis
/**
 * Tutorials, steps, links between the two, groups and deletions, in this order.
 */
const BOS = { a: [], b: [], c: [], d: [], e: [] }

/**
 * The texts are loaded before the language is made the current one.
 */
const dileGec = async (dilKodu: string) => {
  await dilYukle({ dilKodu })
  yereliKaydet({ dilKodu })
}
/**
 * Reading the titles also stores the built-in tutorials if language or version changed. Reading
 * steps does not, so `metinler` relies on an earlier call.
 */
const adlar = async () => (await ogreticileriOku()).ogreticiler.map(({ baslik }) => baslik)
const metinler = async (id: number) => (await ogreticiAdimlariniOku(id)).map(({ metin }) => metin)

beforeAll(async () => {
  // Kept before the stub takes its name, or the stub would call itself. Paths under /assets are
  // read from the public folder, the rest goes on to the fake service.
  const asilFetch = fetch
  vi.stubGlobal('fetch', async (yol: string, istek?: RequestInit) =>
    `${yol}`.startsWith('/assets')
      ? new Response(await readFile(new URL(`../../../public${yol}`, import.meta.url)))
      : asilFetch(yol, istek),
  )
  await kutuDeposunuBaslat()
  baglantilar.internetVarMi = () => true
  Object.assign(UygulamaYapilandirma, servis.yapilandirma, {
    eokulAdresi: 'https://eokul.example.com',
  })
})
afterAll(servis.kapat)
beforeEach(async () => {
  icerik.ogreticiler = BOS
  // Each begins with those that come with the app.
  for (const dil of ['en', 'tr']) {
    // Built-in tutorials are stored anew only when the language or version differs from the stored
    // one. Going through English forces that, wipes what the last test left and sets the time of
    // the last download back to 0.
    await dileGec(dil)
    await ogreticileriOku()
  }
})

test('nine tutorials are there without a service, and tell what the buttons say', async () => {
  expect(await adlar()).toHaveLength(9)
  expect((await metinler(18))[2]).toBe('“Cevaplar” satırını seçin')
})

test('nothing leads to e-Okul where none is set up', async () => {
  const { eokulAdresi } = UygulamaYapilandirma
  // The configuration is shared, so the address is put back even if an expectation fails.
  onTestFinished(() => void Object.assign(UygulamaYapilandirma, { eokulAdresi }))
  const yollar = async () => [
    ...(await adlar()),
    ...(await kullanimListesiGetir()).flatMap(({ altGruplar }) => altGruplar.map(({ ad }) => ad)),
  ]
  const eokullular = async () => (await yollar()).filter(ad => /e-?okul/i.test(ad))
  expect(await eokullular()).toHaveLength(2)
  Object.assign(UygulamaYapilandirma, { eokulAdresi: '' })
  expect(await eokullular()).toEqual([])
})

// Links sort by `h`: step 6 (1) comes before step 5 (2), and the link to 404 is dropped because no
// such step exists. The deletion { a: 8, b: 1 } removes tutorial 8, while kind 5 has no table and
// is passed over. Nine less one plus the new 900 makes nine again.
test('what the service sends replaces what is there by its id, steps that came with the app too', async () => {
  icerik.ogreticiler = {
    ...BOS,
    a: [
      { a: 17, f: 2, g: 'Yeni sınav', n: 3 },
      { a: 900, g: 'Bambaşka', k: '1.0.0' },
    ],
    b: [
      { a: 5, f: 'İkinci' },
      { a: 6, f: 'Birinci' },
    ],
    c: [
      { a: 1, f: 17, g: 5, h: 2 },
      { a: 2, f: 17, g: 6, h: 1 },
      { a: 3, f: 17, g: 404, h: 0 },
    ],
    e: [
      { a: 8, b: 1 },
      { a: 1, b: 5 },
    ],
  }
  await ogreticileriIndir()
  expect(await ogreticiBul(17)).toMatchObject({ baslik: 'Yeni sınav', tur: 3, grupId: 2 })
  expect(await metinler(17)).toEqual(['Birinci', 'İkinci'])
  const kalanlar = await adlar()
  expect(kalanlar).toHaveLength(9)
  expect(kalanlar).toContain('Bambaşka')
  expect(kalanlar).not.toContain('Optik formu yazdırma')
})

// Records are read and checked before the batch is applied, and the time of the download is
// written after it. A refused package therefore leaves both as they were, and the next request
// asks from 0 again.
test.each([
  ['a record that is none', { ...BOS, a: [{ a: 17, g: 'Yeni' }], b: [{ a: 'x' }] }],
  ['a deletion that names nothing', { ...BOS, a: [{ a: 17, g: 'Yeni' }], e: [{ a: 8 }] }],
  [
    'two records of one number',
    {
      ...BOS,
      a: [
        { a: 17, g: 'Yeni' },
        { a: 17, g: 'Yine' },
      ],
    },
  ],
  ['no lists', { a: 'x' }],
])('%s changes nothing, and is asked for again', async (_, paket) => {
  const once = await adlar()
  icerik.istenenler.length = 0
  icerik.ogreticiler = paket
  await expect(ogreticileriIndir()).rejects.toThrow()
  expect(await adlar()).toEqual(once)
  icerik.ogreticiler = BOS
  await ogreticileriIndir()
  expect(icerik.istenenler).toEqual([0, 0])
})

// The time is taken before the request goes out, so the second request carries a value between
// `once` and `sonra`. English stores the built-in tutorials anew, which resets the time to 0.
test('the next request tells when the last one began; another language begins anew', async () => {
  const once = Math.floor(Date.now() / 1000)
  icerik.istenenler.length = 0
  await ogreticileriIndir()
  const sonra = Math.floor(Date.now() / 1000)
  await ogreticileriIndir()
  await dileGec('en')
  await ogreticileriIndir()
  const [ilk, ikinci, dilden] = icerik.istenenler
  expect([ilk, dilden]).toEqual([0, 0])
  expect(ikinci).toBeGreaterThanOrEqual(once)
  expect(ikinci).toBeLessThanOrEqual(sonra)
  expect(await adlar()).toContain('Create an exam')
})

// The download looks for news again, and must not bring back what was already marked as seen.
test('new tutorials of this version are counted until they were seen', async () => {
  expect(yenilikSayaci()).toBe(9)
  yenilikleriGorulduIsaretle()
  await ogreticileriIndir()
  expect(yenilikSayaci()).toBe(0)
})

test('a tutorial of a later version offers that one, and can be read all the same after a no', async () => {
  icerik.ogreticiler = { ...BOS, a: [{ a: 901, g: 'Gelecek', k: '99.0.0' }] }
  await ogreticileriIndir()
  gezgin.bastanBasla(() => null)
  const yukle = vi.spyOn(guncelleme, 'yukle').mockResolvedValue()
  // Opens tutorial 901 and answers whether a question came up first. Without `cevap` the question
  // is declined and the player has to appear; with true the update is started instead.
  const ac = async (sunucudaki: string, cevap?: true) => {
    guncelleme.sunucudakiSurum = async () => sunucudaki
    // Not awaited yet: the layers it opens must first be answered and closed below.
    const bitti = ogreticiyiAc(901)
    await vi.waitUntil(() => gezgin.katmanlar.length > 1)
    const soruldu = gezgin.ust!.pencere
    if (soruldu) gezgin.ust!.cevapla(cevap)
    if (!cevap) await vi.waitUntil(() => gezgin.ust!.Bilesen.displayName === 'OgreticiOynatici')
    gezgin.ilkEkranaDon()
    await bitti
    return soruldu
  }
  expect(await ac('1.0.0')).toBe(false)
  expect(await ac('99.0.0')).toBe(true)
  expect(yukle).not.toHaveBeenCalled()
  expect(await ac('99.0.0', true)).toBe(true)
  expect(yukle).toHaveBeenCalledOnce()
})

test('the picture of a step is fetched once, and one that can not be had is no failure', async () => {
  icerik.resimler.set(5, Buffer.from('resim'))
  expect(await (await ogreticiDosyasiGetir(5))?.text()).toBe('resim')
  // With the service emptied, the second read can only come from the store.
  icerik.resimler.clear()
  expect(await (await ogreticiDosyasiGetir(5))?.text()).toBe('resim')
  expect(await ogreticiDosyasiGetir(6)).toBeUndefined()
})

// { id: 4 } gets its other fields from the defaults, hence toMatchObject. The text "3" as an id
// throws before anything is stored, and an empty answer returns early, so the first list survives
// both. The key holds the language, so English finds nothing.
test('the guide is kept by language; a damaged or empty one does not take its place', async () => {
  const adim = { id: 3, ad: 'Sınav', altGruplar: [{ ad: 'Elle' }] }
  icerik.kullanim = JSON.stringify([adim, { id: 4 }])
  await kullanimListesiIndir()
  const okunan = [
    { id: 3, ad: 'Sınav', altGruplar: [{ ad: 'Elle', altGruplar: [] }] },
    { id: 4, altGruplar: [] },
  ]
  expect(await getKullanimListe()).toMatchObject(okunan)
  icerik.kullanim = '[{"id":"3"}]'
  await expect(kullanimListesiIndir()).rejects.toThrow()
  icerik.kullanim = ''
  await kullanimListesiIndir()
  expect(await getKullanimListe()).toMatchObject(okunan)
  await dileGec('en')
  expect(await getKullanimListe()).toEqual([])
})

test('a language that the app ships whole has the tutorials with their pictures, none above 300 kB', () => {
  const dosyalar = (yol: string) => new URL(`../../../public/assets/${yol}`, import.meta.url)
  for (const dil of readdirSync(dosyalar('dil/')).map(ad => ad.replace('.json', ''))) {
    expect(existsSync(dosyalar(`ogretici/${dil}.json`)), dil).toBe(true)
    const boylar = new Map<string, number>()
    for (const resim of readdirSync(dosyalar(`ogretici/${dil}/`))) {
      // Sizes add up by what stands before the first hyphen: 18-1 with 200 kB and 18-2 with 150 kB
      // would make 350 kB and fail.
      const [id = ''] = resim.split('-')
      boylar.set(id, (boylar.get(id) ?? 0) + statSync(dosyalar(`ogretici/${dil}/${resim}`)).size)
    }
    expect(boylar.size).toBeGreaterThanOrEqual(8)
    expect([...boylar].filter(([, boy]) => boy > 300_000)).toEqual([])
  }
})
