import { expect, test } from 'vitest'
import { formYerlesimiOlustur } from '../src/form/formYerlesimi'
import type { OkumaSonucu } from '../src/scan/okumaSonuclari'
import { telefonuTut } from './kameraliTelefon'
import { beklenen, dosyalariOku, okuyucuyuHazirla, ozetle } from './ornekOkuma/okuma'
import { pngYap } from './sentetikKamera/resim'
import { sahneCek } from './sentetikKamera/sahneler'

/** A clearly filled sheet with number, booklet and answers. */
const sahne = sahneCek('kolay', 7)
const bosMasa = sahneCek('bosMasa', 1)

test('the sheet before the camera becomes a paper with its picture, also without a network', async () => {
  const { sayfa, sunucu } = await telefonuTut(sahne.resim)
  await sayfa.evaluate(async () => {
    await navigator.serviceWorker.register('sw.js')
    await navigator.serviceWorker.ready
  })
  await sayfa.reload()
  await sunucu.kapat()
  await okuyucuyuHazirla(sayfa, sahne)
  const { sonuc, resim } = await sayfa.evaluate(async () => {
    const kamera = await okuma.kameralar.ac(720)
    let sonuc: OkumaSonucu | undefined
    while (sonuc?.durum !== 'okundu')
      sonuc = await okuyucu.kameraGoruntusuOku((await kamera.kareAl())!)
    kamera.kapat()
    const dosya = await okuma.uygulamaKlasoruGetir('').oku(sonuc.kagit!.geciciResimYolu!)
    const { width, height } = await createImageBitmap(dosya!)
    return { sonuc, resim: { oran: width / height, boyut: dosya!.size } }
  })
  expect(ozetle(sonuc)).toEqual(beklenen(sahne))
  const { genislik, yukseklik } = formYerlesimiOlustur(sahne.form).disCerceve
  expect(resim.oran).toBeCloseTo(genislik / yukseklik, 1)
  // Teachers keep thousands of them.
  expect(resim.boyut).toBeLessThan(150_000)
})

test('of ten picked files one is no picture: nine are read, in the order picked', async () => {
  const { sayfa } = await telefonuTut(bosMasa.resim)
  await okuyucuyuHazirla(sayfa, sahne)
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
  const yarim = dosyalariOku(sayfa, Array(10).fill(resim))
  await sayfa.workers()[0]!.evaluate(() => close())
  expect(await yarim).toEqual([])
  expect((await dosyalariOku(sayfa, [resim])).map(ozetle)).toEqual([beklenen(sahne)])
})
