/*
 * Runs made-up sheets through a real IsolateOkuyucu and checks its readings. One reader serves the
 * tests in turn; stopping it after each test clears its form and settings, so none leak into the
 * next. A scene brings picture, form and settings, and the reader needs the form before the
 * settings.
 */
import { afterEach, expect, test } from 'vitest'
import { formlar } from '../../test/sentetikKamera/formlar'
import { pngYap, type Resim } from '../../test/sentetikKamera/resim'
import { type Sahne, sahneCek } from '../../test/sentetikKamera/sahneler'
import { yeniKayit } from '../model/tablo'
import { sinavTablosu } from '../model/tablolar'
import type { KameraGoruntusu } from '../platform/kamera'
import { IsolateOkuyucu } from './isolateOkuyucu'
import type { OkumaSonucu, OkunanKagit } from './okumaSonuclari'

const sinav = yeniKayit(sinavTablosu, { id: 1_700_000_000_123 })
const okuyucu = new IsolateOkuyucu()
afterEach(() => okuyucu.durdur())

async function hazirla({ form, ayarlar }: Sahne) {
  // The order counts: sabitDatalariGonder returns at once while no form is kept.
  await okuyucu.baslat(sinav, form)
  await okuyucu.sabitDatalariGonder([], ayarlar)
}

const yuv = ({ genislik, yukseklik, noktalar }: Resim): KameraGoruntusu => {
  const duzlem = { baytlar: noktalar, satirBoyu: genislik }
  return { bicim: 'YUV420', yukseklik, duzlemler: [duzlem, duzlem, duzlem] }
}
const ozetle = (sonuc?: OkumaSonucu) => {
  // The picture's path is left out, so that status and the rest of the paper are compared.
  const { geciciResimYolu, ...kagit } = (sonuc as OkunanKagit).kagit
  return [sonuc!.durum, kagit]
}

/** Every question is answered with one clear mark. */
const sahne = sahneCek('kolay', 7)

test('a photograph of a sheet gives the same paper as a frame', async () => {
  await hazirla(sahne)
  const kare = await okuyucu.kameraGoruntusuOku(yuv(sahne.resim))
  const dosya = new Blob([new Uint8Array(pngYap(sahne.resim))])
  const [fotograf] = await okuyucu.resimDosyalariniOku([dosya])
  expect(kare?.durum).toBe('okundu')
  expect(ozetle(fotograf)).toEqual(ozetle(kare))
})

test('the first exam stays until the reader is stopped', async () => {
  await hazirla(sahne)
  const baskaForm = formlar.find(
    form => form !== sahne.form && form.kagitType === sahne.form.kagitType,
  )!
  // baslat returns early here because a form is already kept, so the sheet still fits. After
  // durdur the other form is taken, and the same sheet is refused.
  await hazirla({ ...sahne, form: baskaForm })
  expect(await okuyucu.kameraGoruntusuOku(yuv(sahne.resim))).toMatchObject({ durum: 'okundu' })
  await okuyucu.durdur()
  await hazirla({ ...sahne, form: baskaForm })
  expect(await okuyucu.kameraGoruntusuOku(yuv(sahne.resim))).toMatchObject({ durum: 'okunamadi' })
})

test('a new setting holds from the next frame on', async () => {
  const yarim = sahneCek('orta', 25)
  // The limit of 80 is replaced without a restart; the same picture must then give another result.
  await hazirla({ ...yarim, ayarlar: { ...yarim.ayarlar, doluKabulSiniri: 80 } })
  const siki = ozetle(await okuyucu.kameraGoruntusuOku(yuv(yarim.resim)))
  await okuyucu.sabitDatalariGonder([], yarim.ayarlar)
  expect(ozetle(await okuyucu.kameraGoruntusuOku(yuv(yarim.resim)))).not.toEqual(siki)
})

test('without a form nothing is read', async () => {
  // No settings follow, so the reading throws before the worker is asked.
  await okuyucu.baslat(sinav, sahne.form)
  await expect(okuyucu.kameraGoruntusuOku(yuv(sahne.resim))).rejects.toThrow(
    'IsolateOkuyucu sabit data başlatılmadı',
  )
})
