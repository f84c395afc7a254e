import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { formYerlesimiOlustur } from '../src/form/formYerlesimi'
import { yeniKayit } from '../src/model/tablo'
import { sinavTablosu } from '../src/model/tablolar'
import { type OkumaSonucu, okumaSonuclarinaCevir } from '../src/scan/okumaSonuclari'
import { BOS_SONUC } from '../src/scan/optikOkuyucuNative'
import { telefonuTut } from './kameraliTelefon'
import type {} from './ornekOkuma/main'
import { pngYap } from './sentetikKamera/resim'
import { type Sahne, sahneCek } from './sentetikKamera/sahneler'

/** Turns the reader to this form. */
const okuyucuyuHazirla = (sayfa: Page, { form, ayarlar }: Sahne) =>
  sayfa.evaluate(
    async ([form, ayarlar]) => {
      const okuyucu = new okuma.IsolateOkuyucu()
      await okuyucu.baslat(okuma.sinav, form)
      await okuyucu.sabitDatalariGonder([], ayarlar)
      Object.assign(window, { okuyucu })
    },
    [form, ayarlar] as const,
  )

declare const okuyucu: InstanceType<typeof okuma.IsolateOkuyucu>

/** What a paper says. */
const ozetle = ({ kagit }: OkumaSonucu) => ({
  numara: kagit?.numara,
  kitapcik: kagit?.kitapcikType,
  cevaplar: kagit?.sonuclar?.map(({ cevaplar }) => cevaplar),
})
/** The same of a sheet, if it was read rightly. */
function beklenen({ form, dogru }: Sahne) {
  const isaretler = dogru.map(alan => ({ ...alan, degerler: alan.degerler.map(([ilk]) => ilk!) }))
  const sonuc = { ...BOS_SONUC, kod: 1, resimYolu: '', isaretler }
  return ozetle(okumaSonuclarinaCevir(yeniKayit(sinavTablosu), form, [sonuc])[0]!)
}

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

/** Photographs as the teacher picks them. */
const dosyalariOku = (sayfa: Page, dosyalar: readonly Buffer[]) =>
  sayfa.evaluate(
    async dosyalar => {
      const ac = async (dosya: string) => (await fetch(`data:;base64,${dosya}`)).blob()
      return okuyucu.resimDosyalariniOku(await Promise.all(dosyalar.map(ac)))
    },
    dosyalar.map(dosya => dosya.toString('base64')),
  )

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
