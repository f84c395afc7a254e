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

/** Has the phone's picker answer these. */
const secilecek = async ({ sayfa }: Telefon, name: string, icerik: string) => {
  const secici = await sayfa.waitForEvent('filechooser')
  await secici.setFiles({ name, mimeType: 'application/octet-stream', buffer: Buffer.from(icerik) })
}

const soru = (no: number, yanit: string, referans: number) =>
  `<Soru><SoruNo>${no}</SoruNo><Yanit> ${yanit} </Yanit><ReferansNo>${referans}</ReferansNo></Soru>`
const SBSD = `\uFEFF<?xml version="1.0"?><Sinav>
  <Grup><Ad>1</Ad><Referans>1</Referans><Sorular>${soru(1, 'C', 1)}${soru(2, 'AB', 2)}</Sorular></Grup>
  <Grup><Ad>2</Ad><Referans>1</Referans><Sorular>${soru(1, 'AB', 2)}${soru(2, 'D', 0)}</Sorular></Grup>
</Sinav>`

const secililer = ({ sayfa }: Telefon) =>
  sayfa
    .locator('[data-yuzey=Cevaplar] [aria-pressed=true]')
    .evaluateAll(dugmeler => dugmeler.map(d => d.ariaLabel))

test('a key comes from another program’s file, and leaves as a code that phones read', async () => {
  const telefon = await telefonAl({ kayitlar })
  await telefon.dokun('Cevaplar', 'Deneme')
  await telefon.dugme('1, C').waitFor()
  await telefon.dokun('Diğer', 'Diğer')
  const secildi = secilecek(telefon, 'cevaplar.sbsd', SBSD)
  await telefon.dokun('Sbsd Dosyasından Oku')
  await secildi
  await telefon.gor('Cevaplar güncellendi')
  expect(await secililer(telefon)).toEqual(['1, C', '2, A', '2, B'])

  await telefon.dokun('Diğer', 'Diğer', 'Karekod oluştur')
  await telefon.sayfa.waitForFunction(() => document.querySelector('img')?.complete)
  const wasmBinary = await readFile(
    createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm'),
  )
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasmBinary).buffer } })
  const [kod] = await readBarcodes(new Blob([new Uint8Array(await telefon.sayfa.screenshot())]))
  expect(kod!.text).toContain('1C 2AB 3 ')
})

test('a shared file arrives, and asks for its exam', async () => {
  const telefon = await telefonAl({ kayitlar, kurulur: true })
  await telefon.kurulumuBekle()
  // As the phone does when another app shares a file to this one.
  await telefon.sayfa.evaluate(icerik => {
    const dosyalar = new DataTransfer()
    dosyalar.items.add(new File([icerik], 'Cevaplar & ekler.xml'))
    dosyalar.items.add(new File(['?'], 'resim'))
    const form = document.createElement('form')
    Object.assign(form, { method: 'POST', action: 'gelen', enctype: 'multipart/form-data' })
    const giris = document.createElement('input')
    Object.assign(giris, { type: 'file', name: 'dosyalar', files: dosyalar.files })
    form.append(giris)
    document.body.append(form)
    form.submit()
  }, SBSD)
  await telefon.gor('Cevaplar & ekler.xml için bir sınav seçin')
  await telefon.dokun('Tamam', 'Deneme')
  await telefon.ekraniBekle('Cevaplar')
  await telefon.dugme('1, C').waitFor()
  expect(await secililer(telefon)).toEqual(['1, C', '2, A', '2, B'])
})
