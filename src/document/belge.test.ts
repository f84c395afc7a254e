/*
 * Builds a document of two pages that share the steps of a small table and differ in the bytes of
 * their picture, then checks it as a PDF. The first kind of page is also drawn alone, as a
 * picture.
 */
import '../../test/tuvalYerine'
import { createCanvas } from '@napi-rs/canvas'
import { expect, test } from 'vitest'
import { type Adim, yaz } from './adimlar'
import { type BelgeSayfasi, pdfOlustur, sayfaResmiOlustur } from './belge'
import { SIYAH } from './renkler'

const RESIM = new Uint8Array(createCanvas(30, 20).toBuffer('image/png'))
const BOZUK = Uint8Array.of(1, 2, 3)
const tablo = [
  ['Ad', 'Not'],
  ['Çağla Işık', '95'],
].flatMap((satir, y): Adim[] =>
  satir.flatMap((metin, x) => {
    // 'Not' is column 1 of row 0 and lies at x 250, y 50; 'Çağla Işık' is column 0 of row 1, at x
    // 50, y 70.
    const kutu = { x: 50 + 200 * x, y: 50 + 20 * y, genislik: 200, yukseklik: 20 }
    const kalem = { renk: '#000000', kalinlik: 1 }
    return [{ tur: 'kutu', kutu, kalem }, yaz(metin, kutu, { boyut: 11, renk: SIYAH })]
  }),
)
const sayfa = (baytlar: Uint8Array): BelgeSayfasi => {
  const resim = { x: 50, y: 120, genislik: 100, yukseklik: 100 }
  const boyut = { genislik: 595, yukseklik: 842 }
  const adimlar: Adim[] = [...tablo, { tur: 'resim', kutu: resim, baytlar }]
  return { ...boyut, parcalar: [{ x: 0, y: 0, ...boyut, ad: 'Notlar', adimlar }] }
}

test('a page with a table and a picture becomes a PDF and a picture', async () => {
  const goruldu: string[] = []
  const belge = { baslik: 'Notlar', sayfalar: [sayfa(RESIM), sayfa(BOZUK)] }
  const pdf = await (await pdfOlustur(belge, ad => void goruldu.push(ad))).text()
  // The word boundary keeps a count such as 20 from passing for 2.
  expect(pdf).toMatch(/\/Count 2\b/)
  // The one that can't be read is left out, and its page is there.
  expect(pdf.match(/\/Subtype \/Image/g)).toHaveLength(1)
  expect(goruldu).toEqual(['Notlar', 'Notlar'])
  expect((await sayfaResmiOlustur(sayfa(RESIM), 1)).size).toBeGreaterThan(1000)
})
