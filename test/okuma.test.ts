/*
 * Checks in a real browser that answer sheets are read correctly, from the camera and from picked
 * files. Drawn scenes serve as sheets, and `beklenen` derives from the same scene what the reading
 * must yield, so `ozetle` of a result can be compared with it directly. `telefonuTut` puts a
 * picture before the camera and `okuyucuyuHazirla` readies the reader for the scene, which has to
 * happen before a reading. Later tests take away browser features or kill a worker to see that
 * readings and stored files survive.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { formYerlesimiOlustur } from '../src/form/formYerlesimi'
import type { OkumaSonucu, OkunanKagit } from '../src/scan/okumaSonuclari'
import { telefonuTut } from './kameraliTelefon'
import { beklenen, dosyalariOku, okuyucuyuHazirla, ozetle } from './ornekOkuma/okuma'
import { pngYap } from './sentetikKamera/resim'
import { sahneCek } from './sentetikKamera/sahneler'

/** A clearly filled sheet with number, booklet and answers. */
const sahne = sahneCek('kolay', 7)
/**
 * Lies before the camera where sheets come as files, so that a result can't stem from the camera.
 */
const bosMasa = sahneCek('bosMasa', 1)

/** Holds the phone over the sheet until it is read. */
const kameradanOku = (sayfa: Page) =>
  sayfa.evaluate(async () => {
    const kamera = await okuma.kameralar.ac(720)
    let sonuc: OkumaSonucu | undefined
    // Frames are read one after another until one succeeds; there is no limit here but the time
    // the test has. The camera is closed after that.
    while (sonuc?.durum !== 'okundu')
      sonuc = await okuyucu.kameraGoruntusuOku((await kamera.kareAl())!)
    kamera.kapat()
    return sonuc
  })

test('the sheet before the camera becomes a paper with its picture, also without a network', async () => {
  const { sayfa, sunucu } = await telefonuTut(sahne.resim)
  await sayfa.evaluate(async () => {
    await navigator.serviceWorker.register('sw.js')
    await navigator.serviceWorker.ready
  })
  // A page loaded anew comes under the service worker's control. The server closes next, so
  // preparing the reader must already do without it.
  await sayfa.reload()
  await sunucu.kapat()
  await okuyucuyuHazirla(sayfa, sahne)
  const sonuc = await kameradanOku(sayfa)
  const resim = await sayfa.evaluate(async () => {
    // Saves the picture belonging to the reading just made, and so has to follow `kameradanOku`.
    const yol = await okuyucu.kameraResminiSakla()
    const dosya = await okuma.uygulamaKlasoruGetir('').oku(yol)
    const { width, height } = await createImageBitmap(dosya!)
    return { oran: width / height, boyut: dosya!.size }
  })
  expect(ozetle(sonuc)).toEqual(beklenen(sahne))
  const { genislik, yukseklik } = formYerlesimiOlustur(sahne.form).disCerceve
  // One digit means a difference below 0.05: the picture is cut to the sheet's outer frame, not to
  // the whole camera view.
  expect(resim.oran).toBeCloseTo(genislik / yukseklik, 1)
  // Teachers keep thousands of them.
  expect(resim.boyut).toBeLessThan(150_000)
})

test('a browser that hands out no frames reads the sheet from its video', async () => {
  const { sayfa } = await telefonuTut(sahne.resim)
  await okuyucuyuHazirla(sayfa, sahne)
  // The features go before the camera is opened, so that the reader has to take the other way.
  await sayfa.evaluate(() => {
    for (const ad of ['VideoFrame', 'MediaStreamTrackProcessor'])
      Reflect.deleteProperty(globalThis, ad)
  })
  expect(ozetle(await kameradanOku(sayfa))).toEqual(beklenen(sahne))
})

test('of ten picked files one is no picture: nine are read, in the order picked', async () => {
  const { sayfa } = await telefonuTut(bosMasa.resim)
  await okuyucuyuHazirla(sayfa, sahne)
  // `fill` puts the same buffer in ten places; the next line replaces the fourth entry without
  // touching the others.
  const dosyalar: Buffer[] = Array(10).fill(pngYap(sahne.resim))
  dosyalar[3] = Buffer.from('no picture')
  const sonuclar = await dosyalariOku(sayfa, dosyalar)
  expect(sonuclar.map(({ durum }) => durum)).toEqual(
    dosyalar.map((_, i) => (i === 3 ? 'okunamadi' : 'okundu')),
  )
  expect(sonuclar.filter((_, i) => i !== 3).map(ozetle)).toEqual(Array(9).fill(beklenen(sahne)))
})

test('when the worker is killed in a reading nobody waits, and the next one succeeds', async () => {
  const { sayfa } = await telefonuTut(bosMasa.resim)
  await okuyucuyuHazirla(sayfa, sahne)
  const resim = pngYap(sahne.resim)
  // Not awaited yet, so that the worker ends while the ten are under way. The promise must then
  // settle with an empty list instead of hanging.
  const yarim = dosyalariOku(sayfa, Array(10).fill(resim))
  await sayfa.workers()[0]!.evaluate(() => close())
  expect(await yarim).toEqual([])
  // The killed worker can't answer any more, so this reading needs a fresh one.
  expect((await dosyalariOku(sayfa, [resim])).map(ozetle)).toEqual([beklenen(sahne)])
})

test('where a browser can write files only in place, the picture is kept, and no old file is damaged', async () => {
  const { sayfa } = await telefonuTut(bosMasa.resim)
  await okuyucuyuHazirla(sayfa, sahne)
  await sayfa.evaluate(() => okuma.dosyaYazici.yaz('dosya', 'ilk'))
  // Each worker has its own globals, so the method must be deleted in both. Further down, index 1
  // picks the one that writes files.
  const isciler = sayfa.workers()
  expect(isciler).toHaveLength(2)
  for (const isci of isciler)
    await isci.evaluate(() =>
      Reflect.deleteProperty(FileSystemFileHandle.prototype, 'createWritable'),
    )

  const [sonuc] = await dosyalariOku(sayfa, [pngYap(sahne.resim)])
  const resim = await sayfa.evaluate(
    async yol => {
      const dosya = await okuma.uygulamaKlasoruGetir('').oku(yol)
      return (await createImageBitmap(dosya!)).width
    },
    (sonuc as OkunanKagit).kagit.geciciResimYolu!,
  )
  expect(resim).toBeGreaterThan(100)

  const yaz = (icerik: string) =>
    sayfa.evaluate(async icerik => {
      // Turns a failure into its name and then reads the file, so that one call shows both the
      // error and what is left on disk.
      const hata = await okuma.dosyaYazici.yaz('dosya', icerik).catch(({ name }: Error) => name)
      return [hata, await (await okuma.uygulamaKlasoruGetir('').oku('dosya'))?.text()]
    }, icerik)
  expect(await yaz('yeni')).toEqual([undefined, 'yeni'])
  await isciler[1]!.evaluate(() => {
    // `write` reports how many bytes it wrote. `yarım` has 6 in UTF-8, so an answer of 1 looks
    // like a full disk: the call must fail, and the file must still hold `yeni`.
    Object.assign(Reflect.get(globalThis, 'FileSystemSyncAccessHandle').prototype, {
      write: () => 1,
    })
  })
  expect(await yaz('yarım')).toEqual(['QuotaExceededError', 'yeni'])
})
