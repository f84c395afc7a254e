/*
 * Drives the built app in WebKit and checks forms, backups, sounds, private tabs, syncing and
 * reading there. Functions given as `oncesinde` run in the page before the app starts and replace
 * browser features that need a person, such as the share sheet. They and the functions given to
 * `evaluate` are sent to the page as text, so they can't use this module's variables and pass
 * results on through globals of the page. The other helpers run in Node.js and prepare the browser
 * or take a PDF apart.
 */
import { inflateSync } from 'node:zlib'
import { describe, expect, onTestFinished, test } from 'vitest'
import { webkitVarMi } from '../scripts/tarayici.mjs'
import { ornekOkul, ornekOkuma } from './derleme'
import type {} from './ornekOkul/main'
import { beklenen, dosyalariOku, okuyucuyuHazirla, ozetle } from './ornekOkuma/okuma'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { pngYap } from './sentetikKamera/resim'
import { sahneCek } from './sentetikKamera/sahneler'
import { telefonAl } from './telefon'
import { webkitAl } from './webkit'

declare global {
  // It has to be a `var`: TypeScript adds no `let` or `const` to the type of `globalThis`.
  var duyulan: number
}
/**
 * These two exist in the page alone, where `paylasilaniTut` and `yedegiTut` set them. Tests may
 * name them just inside functions that are evaluated there.
 */
declare const paylasilan: Promise<string>
declare const tutulanYedek: Promise<File>

/** Counts the sounds that were played to their end. */
function duyulaniSay() {
  globalThis.duyulan = 0
  const { start } = AudioBufferSourceNode.prototype
  // A `function` and not an arrow, since `this` must be the sound that is started. The listener is
  // added before the real start, so that even a very short sound is counted.
  AudioBufferSourceNode.prototype.start = function () {
    this.addEventListener('ended', () => globalThis.duyulan++)
    start.call(this)
  }
  // Writing to the clipboard succeeds at once, so a missing permission or tap can't make it fail.
  navigator.clipboard.writeText = async () => {}
}

/** Shares the app without a finger. Answers how many sounds there were before. */
async function parmaksizPaylas() {
  const bas = (ad: string) => {
    const dugmeler = [...document.querySelectorAll<HTMLElement>('button, [role=button]')]
    const dugme = dugmeler.find(({ ariaLabel, textContent }) => (ariaLabel ?? textContent) === ad)
    dugme?.click()
    return dugme !== undefined
  }
  while (document.body.textContent.includes('Info')) await new Promise(requestAnimationFrame)
  // Read before the clicks, so that whatever ends after them raises the count above this number.
  const once = duyulan
  bas('Pages')
  // `bas` answers whether it found the button, so this loop clicks once, in the first frame that
  // has it.
  while (!bas('Share the app')) await new Promise(requestAnimationFrame)
  return once
}

/** The phone's share sheet keeps the PDF that it gets. */
function paylasilaniTut() {
  const { promise, resolve } = Promise.withResolvers<string>()
  Object.assign(globalThis, { paylasilan: promise })
  // On a slow computer the app would ask for another tap.
  Object.defineProperty(navigator, 'userActivation', { value: undefined })
  // The app gets a yes for whatever it asks to share.
  navigator.canShare = () => true
  navigator.share = async ({ files } = {}) => {
    const okuyucu = new FileReader()
    // The result is a data URL, whose part after the comma `cizimi` decodes.
    okuyucu.onload = () => resolve(`${okuyucu.result}`)
    okuyucu.readAsDataURL(files!.find(({ type }) => type === 'application/pdf')!)
  }
}

/** The phone's share sheet keeps the backup that it gets, and the picker gives it back. */
function yedegiTut() {
  const { promise, resolve } = Promise.withResolvers<File>()
  Object.assign(globalThis, { tutulanYedek: promise })
  Object.defineProperty(navigator, 'userActivation', { value: undefined })
  navigator.canShare = () => true
  navigator.share = async ({ files } = {}) => resolve(files![0]!)
  // A file input takes its files as a `FileList`, which a script gets from a `DataTransfer`.
  // Setting them fires no event, so the input's `onchange` is called by hand. Until a backup has
  // been shared, the picker waits.
  HTMLInputElement.prototype.showPicker = async function () {
    const tasinan = new DataTransfer()
    tasinan.items.add(await promise)
    this.files = tasinan.files
    this.onchange?.(new Event('change'))
  }
}

/** The records without any screen, once they are there. */
async function kayitliWebkitAl() {
  const webkit = await webkitAl({ klasor: ornekOkul.klasor })
  // Until the app's code has set `veri`, naming it in the page would throw.
  await expect.poll(() => webkit.evaluate(() => 'veri' in globalThis)).toBe(true)
  return webkit
}

/** Not by a finger: the app holds back one that answers sooner than anybody reads. */
async function onBirKezOnayla() {
  // Eleven rounds: at 10 the dialog has to ask "Are you sure", at 9 it has to say "left: 10", and
  // at 0 "left: 1".
  for (let kalan = 10; kalan >= 0; kalan--) {
    const soru = kalan === 10 ? 'Are you sure' : `left: ${kalan + 1}`
    const pencereler = () => [...document.querySelectorAll('[role=dialog]')]
    // Waits for exactly one dialog with the words of this round, so the button of the question
    // before isn't clicked twice.
    while (pencereler().length !== 1 || !pencereler()[0]!.textContent.includes(soru))
      await new Promise(devam => setTimeout(devam, 50))
    const dugmeler = pencereler()[0]!.querySelectorAll('button')
    ;[...dugmeler].find(({ textContent }) => textContent === 'Continue')!.click()
  }
}

/** How much of the sheet on the screen is ink, from 0 to 1; runs in the page. */
function murekkep() {
  const { width, height } = document.querySelector('canvas')!
  const kalem = new OffscreenCanvas(width, height).getContext('2d')!
  // The copy can be read through a 2D context, whatever kind of context the sheet's own canvas
  // has.
  kalem.drawImage(document.querySelector('canvas')!, 0, 0)
  const { data } = kalem.getImageData(0, 0, width, height)
  // A pixel has four bytes. Its red one decides, and alpha must be 255, because an empty pixel is
  // 0 in all four and would pass for black. One black pixel on a canvas of 2 by 2 gives 0.25.
  const koyular = data.filter((deger, i) => i % 4 === 0 && deger < 128 && data[i + 3] === 255)
  return koyular.length / (width * height)
}

/** What a PDF draws. The numbers are apart: browsers measure letters a little differently. */
function cizimi(pdf: string) {
  // In latin1 one character is one byte, so the pattern can search binary data and the stream
  // turns back into the same bytes.
  const dosya = Buffer.from(pdf.split(',')[1]!, 'base64').toString('latin1')
  // Takes the first stream of the file; the `s` flag lets the dot run over line breaks.
  const [, akis] = /stream\n(.*?)\nendstream/s.exec(dosya)!
  const komutlar = inflateSync(Buffer.from(akis!, 'latin1')).toString()
  const sayi = /-?\d+(\.\d+)?/g
  // From "/F1 12 Tf" come the command text "/F# # Tf" and the numbers 1 and 12.
  return { komutlar: komutlar.replace(sayi, '#'), sayilar: komutlar.match(sayi)!.map(Number) }
}

// Where `webkitVarMi` finds no such browser, the whole group is skipped.
describe.runIf(webkitVarMi())('in the browser of iPhones', () => {
  test('a form is shown, and its PDF is the same as in Chromium', async () => {
    const yol = ['Forms', '5-option', 'Okay', 'Practice exam', 'Export', 'Share', 'Okay', 'Share']
    const webkit = await webkitAl({ oncesinde: paylasilaniTut })
    await webkit.dokun(...yol)
    const cizim = cizimi(await webkit.evaluate(() => paylasilan))
    expect(await webkit.evaluate(murekkep)).toBeGreaterThan(0.01)
    const telefon = await telefonAl({ dil: 'en-US', oncesinde: paylasilaniTut })
    await telefon.dokun(...yol)
    const { komutlar, sayilar } = cizimi(await telefon.sayfa.evaluate(() => paylasilan))
    // This comes before the numbers are compared: with equal commands they can be paired by their
    // index.
    expect(cizim.komutlar).toBe(komutlar)
    const farklar = sayilar.map((sayi, i) => Math.abs(sayi - cizim.sayilar[i]!))
    // A number without a partner makes the difference NaN, which fails here too.
    expect(Math.max(...farklar)).toBeLessThan(0.02)
  })

  test('records leave as a backup, and the backup takes their place again', async () => {
    const webkit = await webkitAl({ oncesinde: yedegiTut })
    const ekran = ['Pages', 'Settings', 'Data tools', 'Manual backup']
    await webkit.dokun(...ekran, 'Back up')
    // Waits for the share, so the backup is complete before the restore is tapped.
    const boyut = await webkit.evaluate(async () => (await tutulanYedek).size)
    expect(boyut).toBeGreaterThan(1000)
    await webkit.dokun('Restore backup')
    await webkit.evaluate(onBirKezOnayla)
    const gorunen = () => webkit.evaluate(() => document.body.textContent)
    await expect.poll(gorunen).toContain('The app will now open again')
  })

  test('what happens without a tap is heard too, after the first one', async () => {
    const webkit = await webkitAl({ oncesinde: duyulaniSay })
    // A sound is counted when it ends, so the first answer may still be 0. Each poll shares again,
    // a second apart.
    const paylasinca = async () => {
      await webkit.dokun('Pages', 'Share the app')
      return webkit.evaluate(() => duyulan)
    }
    await expect.poll(paylasinca, { interval: 1000 }).toBeGreaterThan(0)
    // Clicks made by a script don't count as a user's action, so a higher count afterwards shows
    // that sounds no longer need one.
    const once = await webkit.evaluate(parmaksizPaylas)
    await expect.poll(() => webkit.evaluate(() => duyulan)).toBeGreaterThan(once)
  })

  test('a private tab says that it keeps no records', async () => {
    // `webkitAl` then leaves out the files in memory, and the app meets the storage of a private
    // tab.
    const webkit = await webkitAl({ gizliSekme: true })
    const gorunen = () => webkit.evaluate(() => document.body.textContent)
    await expect.poll(gorunen).toContain('This browser keeps no records.')
  })

  test('records go to another phone and come from there', async () => {
    const servis = await sahteServisBaslat()
    onTestFinished(servis.kapat)
    const webkit = await kayitliWebkitAl()
    const adlar = await webkit.evaluate(async yapilandirma => {
      Object.assign(veri.UygulamaYapilandirma, yapilandirma)
      await veri.kutuDeposunuBaslat()
      await veri.okullar.ekle(veri.yeniKayit(veri.okulTablosu, { ad: 'Çağ' }))
      await veri.ogrenciler.ekle(veri.yeniKayit(veri.ogrenciTablosu, { adSoyad: 'Işıl' }))
      await veri.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
      await veri.esitle(1)
      await veri.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
      await veri.esitle(3)
      return (await veri.okullar.sorgula()).map(({ ad }) => ad)
    }, servis.yapilandirma)
    // The whole list is compared: a second copy of the school fails as much as a missing one.
    expect(adlar).toEqual(['Çağ'])
  })

  test('a photograph is read', async () => {
    const sahne = sahneCek('kolay', 7)
    const webkit = await webkitAl({ klasor: ornekOkuma.klasor })
    // The same scene prepares the reader, gives the photograph and tells the expected answer.
    await okuyucuyuHazirla(webkit, sahne)
    const sonuclar = await dosyalariOku(webkit, [pngYap(sahne.resim)])
    expect(sonuclar.map(ozetle)).toEqual([beklenen(sahne)])
  })

  test('papers that are alike are found', async () => {
    const webkit = await kayitliWebkitAl()
    const dersler = await webkit.evaluate(async () => {
      const sinav = await veri.ornekSinavEkle({ kagit: 12 })
      const tur = veri.raporTurleri.sinav.find(({ uzunSonuclar }) => uzunSonuclar)!
      // The defaults are spread first, so that the two zeros after them win.
      const secenekler = {
        ...veri.raporSecenekleriOku(tur, undefined),
        gruplandirma: 0,
        minYanlisCevapBenzerlik: 0,
      }
      const bulunan = await tur.uzunSonuclar!(
        (await veri.sinavRaporVerisiYukle(sinav))!,
        secenekler,
        new veri.Calisma('test', true),
      )
      // The list stays in the page and its length goes out, since the driver carries results as
      // JSON.
      return (bulunan as unknown[]).length
    })
    expect(dersler).toBe(6)
  })
})
