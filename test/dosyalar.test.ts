/*
 * Tests files that come into the app, from the phone's picker or shared by another app or page,
 * and the key that leaves it as a code. `SBSD` is the sample key; `paylas` posts it to the app's
 * `gelen` address from a foreign page, and `secililer` reads from the screen what became of it.
 * Shared files wait in the cache `gelenDosyalar`, whose number of entries the tests compare. Tests
 * that share files wait for the installation first.
 */
import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { expect, test } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import type {} from './ornekOkul/main'
import { type Telefon, telefonAl } from './telefon'

async function kayitlar() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Atatürk' }))
  const sinav = { ad: 'Deneme', okulId, optikFormId: 1, soruSayisi: 20 }
  await veri.sinavlar.ekle(yeniKayit(veri.sinavTablosu, sinav))
}
/** So many answers that a code can just hold them. */
async function uzunAnahtar() {
  const [sinav] = await veri.sinavlar.sorgula()
  await veri.sinaviDegistir(sinav!.id, { soruSayisi: 280 })
  // Gives each question of booklet type 0 the answers A, B and C, whose values add up to 14. Other
  // booklets keep what they have.
  await veri.anahtariDegistir(sinav!.id, anahtar =>
    anahtar.map(soru => (soru.kitapcikType === 0 ? { ...soru, yanitType: 2 + 4 + 8 } : soru)),
  )
}

/** Has the phone's picker answer these. */
const secilecek = async ({ sayfa }: Telefon, name: string, icerik: string) => {
  // Must be called before the tap that opens the picker and awaited after it: the wait begins with
  // the call, and awaiting it at once would hold up the tap for good.
  const secici = await sayfa.waitForEvent('filechooser')
  await secici.setFiles({ name, mimeType: 'application/octet-stream', buffer: Buffer.from(icerik) })
}

const soru = (no: number, yanit: string, referans: number) =>
  `<Soru><SoruNo>${no}</SoruNo><Yanit> ${yanit} </Yanit><ReferansNo>${referans}</ReferansNo></Soru>`
/**
 * Two booklets with the same two questions in another order. The text begins with a byte order
 * mark and the answers stand between spaces, so the reader has to cope with both. The last
 * question refers to 0 instead of a question of the first booklet.
 */
const SBSD = `\uFEFF<?xml version="1.0"?><Sinav>
  <Grup><Ad>1</Ad><Referans>1</Referans><Sorular>${soru(1, 'C', 1)}${soru(2, 'AB', 2)}</Sorular></Grup>
  <Grup><Ad>2</Ad><Referans>1</Referans><Sorular>${soru(1, 'AB', 2)}${soru(2, 'D', 0)}</Sorular></Grup>
</Sinav>`

const secililer = ({ sayfa }: Telefon) =>
  sayfa
    .locator('[data-yuzey=Cevaplar] [aria-pressed=true]')
    .evaluateAll(dugmeler => dugmeler.map(d => d.ariaLabel))

test('a key comes from another program’s file, and leaves as a code that phones read', async () => {
  const telefon = await telefonAl({ kayitlar: [kayitlar, uzunAnahtar] })
  const { sayfa, profil } = telefon
  await telefon.dokun('Cevaplar', 'Deneme')
  await telefon.dugme('1, C').waitFor()
  await telefon.dokun('Diğer', 'Diğer')
  const secildi = secilecek(telefon, 'cevaplar.sbsd', SBSD)
  await telefon.dokun('Sbsd Dosyasından Oku')
  await secildi
  await telefon.dokun('Evet')
  await telefon.gor('Cevaplar güncellendi')
  // Question 1 had A, B and C before, and the file leaves it C alone. The poll gives the list time
  // to show this.
  await expect.poll(() => secililer(telefon)).not.toContain('1, A')
  // From question 3 on the file says nothing, so the long key's answers are still there.
  expect((await secililer(telefon)).slice(0, 4)).toEqual(['1, C', '2, A', '2, B', '3, A'])

  await telefon.dokun('Diğer', 'Diğer', 'Karekod oluştur')
  // While there is no picture yet the expression is undefined, which keeps the wait going.
  await sayfa.waitForFunction(() => document.querySelector('img')?.complete)
  // As sharp as phones are.
  const cdp = await profil.newCDPSession(sayfa)
  // Makes 1080 by 1920 real pixels out of 360 by 640. The screenshot keeps them through its
  // `device` scale.
  const ekran = { width: 360, height: 640, deviceScaleFactor: 3, mobile: true }
  await cdp.send('Emulation.setDeviceMetricsOverride', ekran)
  // Hands the reader the module from the installed package, so that it needn't fetch it.
  const wasm = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(await readFile(wasm)).buffer } })
  const resim = new Blob([new Uint8Array(await sayfa.screenshot({ scale: 'device' }))])
  const [kod] = await readBarcodes(resim)
  // Questions 1 and 2 come from the file, 3 to 280 from the long key.
  expect(kod?.text).toMatch(/\n1C 2AB 3ABC .* 280ABC /)
})

/** As the phone does when another app shares a file to this one, and as any web page can. */
async function paylas({ sayfa, sunucu }: Telefon, icerik = SBSD, ekler = ['resim']) {
  // Leaves the app first, so that the form is posted from a page that doesn't belong to it.
  await sayfa.goto('about:blank')
  await sayfa.evaluate(
    ([action, icerik, ekler]) => {
      // The files of an input can't be built by hand, but the list of a `DataTransfer` may be
      // assigned to it.
      const dosyalar = new DataTransfer()
      dosyalar.items.add(new File([icerik], 'Cevaplar & ekler.xml'))
      for (const ad of ekler) dosyalar.items.add(new File(['?'], ad))
      const form = document.createElement('form')
      Object.assign(form, { method: 'POST', action, enctype: 'multipart/form-data' })
      const giris = document.createElement('input')
      Object.assign(giris, { type: 'file', name: 'dosyalar', files: dosyalar.files })
      form.append(giris)
      document.body.append(form)
      form.submit()
    },
    [`${sunucu.adres}gelen`, icerik, ekler] as const,
  )
}

test('a shared file waits until its exam was chosen; on a full phone the teacher is told', async () => {
  const telefon = await telefonAl({ kayitlar, kurulur: true, beklenenHata: /Shared files/ })
  await telefon.kurulumuBekle()
  const cdp = await telefon.profil.newCDPSession(telefon.sayfa)
  // Sets how much the app may store. Without a size the browser's own limit holds again.
  const yer = (quotaSize?: number) =>
    cdp.send('Storage.overrideQuotaForOrigin', { origin: telefon.sunucu.adres, quotaSize })
  // The records still open, or the start would say the same.
  const { usage = 0 } = await telefon.sayfa.evaluate(() => navigator.storage.estimate())
  // Leaves room for about one million bytes, so the two million that follow can't be stored.
  await yer(usage + 1e6)
  await paylas(telefon, 'x'.repeat(2e6))
  await telefon.gor('Telefonda yer kalmadı. Yer açıp tekrar deneyin.')
  // Lifts the limit, so that the next refusal comes from the size of the file and not from a lack
  // of room.
  await yer()
  await paylas(telefon, 'x'.repeat(11e6))
  await telefon.gor('Telefonda açılamayacak kadar büyük')

  await paylas(telefon)
  await telefon.dokun('Devam et')
  await telefon.gor('Cevaplar & ekler.xml için bir sınav seçin')
  await telefon.dokun('Tamam')
  await telefon.ekraniBekle('SinavListesi')
  // Restarts while the exam is still to be chosen: the file must be offered again.
  await telefon.baslat()
  await telefon.dokun('Devam et', 'Tamam', 'Deneme')
  await telefon.ekraniBekle('Cevaplar')
  await telefon.dugme('1, C').waitFor()
  // This exam had no key, so what is pressed comes from the file's first booklet alone.
  expect(await secililer(telefon)).toEqual(['1, C', '2, A', '2, B'])
  const kalanlar = async () => (await (await caches.open('gelenDosyalar')).keys()).length
  expect(await telefon.sayfa.evaluate(kalanlar)).toBe(0)
})

test('no web page can pile up files, and what a browser can’t list any more is dropped, which the teacher reads', async () => {
  const telefon = await telefonAl({ kurulur: true })
  await telefon.kurulumuBekle()
  const bekleyenler = () =>
    telefon.sayfa.evaluate(async () => (await (await caches.open('gelenDosyalar')).keys()).length)
  // With the key itself these are 61 files, which are refused as a whole: none is left waiting.
  await paylas(telefon, SBSD, Array(60).fill('a'))
  await telefon.gor('Telefonda açılamayacak kadar büyük')
  expect(await bekleyenler()).toBe(0)
  // Here one name of 300 characters is the trouble. That file is refused, while the key beside it
  // stays and waits.
  await paylas(telefon, SBSD, ['a'.repeat(300)])
  await telefon.gor('Telefonda açılamayacak kadar büyük')
  await telefon.sayfa.getByText('Cevaplar & ekler.xml').waitFor()
  expect(await bekleyenler()).toBe(1)

  // As earlier versions of the app have taken them.
  await telefon.sayfa.evaluate(async () => {
    const depo = await caches.open('gelenDosyalar')
    // Each letter becomes six characters when encoded, so one name has 1.8 million and the ten
    // together 18 million.
    const ad = encodeURIComponent('ş'.repeat(300_000))
    for (let no = 0; no < 10; no++) await depo.put(`gelen/${no}?${ad}`, new Response('?'))
  })
  await telefon.baslat()
  await telefon.gor(
    'Başka uygulamalardan gelen dosyalar açılamadı ve silindi. Gerekiyorsa yeniden paylaşın',
  )
  // The key that was still waiting from the step before goes with them.
  expect(await bekleyenler()).toBe(0)
})

test('a file from any web page is read only after a yes, and can’t keep the page busy', async () => {
  const telefon = await telefonAl({ kayitlar, kurulur: true })
  await telefon.kurulumuBekle()
  // About 7.6 million characters in all, less than the 11 million refused as too large above, so
  // this file does reach the reader. One that searched anew inside each of the 4000 nested groups
  // would meet the 100,000 questions 400 million times.
  const [derinlik, sorular] = [4000, 100_000]
  const icice = `<Sinav>${'<Grup><Ad>1</Ad>'.repeat(derinlik)}<Sorular>${soru(1, 'A', 1).repeat(sorular)}</Sorular>${'</Grup>'.repeat(derinlik)}</Sinav>`
  await paylas(telefon, icice)
  await telefon.sayfa.getByText('Cevaplar & ekler.xml').waitFor()
  // The app must start with the file still waiting. It is read after `Devam et`, not before.
  await telefon.baslat()
  await telefon.dokun('Devam et')
  await telefon.gor('Cevaplar & ekler.xml Geçersiz')
  await telefon.gor('resim Geçersiz')
  await telefon.baslat()
  await telefon.dokun('Cevaplar', 'Deneme')
  await telefon.dugme('1, C').waitFor()
})
