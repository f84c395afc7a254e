/*
 * Runs `formCiktisiOlustur` from settings to finished files and checks file names, page counts and
 * the pixels themselves. The store and the Turkish texts are set up once, because file names and
 * progress messages are compared word for word. For the geometry a picture, or a PDF turned into
 * one, is measured from its outer frame and compared with the computed layout. The PDF
 * measurements need the `pdftoppm` program and are left out where it cannot be started.
 */
import '../../../test/tuvalYerine'
import { spawnSync } from 'node:child_process'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import { reaction } from 'mobx'
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { Iptal } from '../../common/hatalar'
import { Calisma } from '../../common/komut'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import type { DosyaVerisi } from '../../document/dosyalar'
import { type Kutu, kutuMerkezi } from '../../document/kutu'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import {
  bilgilendirmeAlaniTablosu,
  type Ogrenci,
  type OptikForm,
  ogrenciTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { varsayilanOptikFormlar } from '../builtIn/hazirFormlar'
import { type CiktiSecenekleri, ciktiSecenekleriOku } from '../ciktiAyarlari/formCiktiAyarlari'
import { type FormYerlesimi, formYerlesimiOlustur } from '../formYerlesimi'
import { formCiktisiOlustur } from './formCiktisi'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})
// One test counts the rows of this table, and any finished run before it may have added some.
beforeEach(async () => {
  await db.standartDatalar.silKosullu()
})
afterEach(() => bildirimler.temizle())

/**
 * Forms are counted from 1, so 25 is the item at index 24.
 */
const form = (no: number): OptikForm => varsayilanOptikFormlar()[no - 1]!
const ogrenci = (adSoyad: string, numara: number): Ogrenci =>
  yeniKayit(ogrenciTablosu, { id: numara, adSoyad, numara, sinif: '8-A' })
/**
 * The names stand in Turkish order but the numbers do not. Sorted by number they become Çağla,
 * Zeynep, Can. A plain comparison of character codes would put Zeynep before Çağla, so the name
 * order shows that the language is respected.
 */
const sinif = {
  ad: '8-A',
  ogrenciler: [ogrenci('Can', 3), ogrenci('Çağla', 1), ogrenci('Zeynep', 2)],
}

const olustur = (
  no: number,
  secenekler: Partial<CiktiSecenekleri> = {},
  istenen: Parameters<typeof formCiktisiOlustur>[3] = {},
  calisma = new Calisma('test', true),
) => formCiktisiOlustur(form(no), { ...ciktiSecenekleriOku(), ...secenekler }, calisma, istenen)
const adlar = (dosyalar: readonly DosyaVerisi[]) =>
  dosyalar.map(({ ad, uzanti }) => `${ad}.${uzanti}`)
const metni = (dosya: DosyaVerisi | undefined) => dosya!.icerik.text()
/**
 * Takes the first page count found in the raw text of the PDF. This works as long as that entry is
 * written uncompressed; without a match the test fails on the null.
 */
const sayfaSayisi = async (dosya: DosyaVerisi | undefined) =>
  Number(/\/Count (\d+)/.exec(await metni(dosya))![1])

test('a blank sheet is one page as PDF and as picture', async () => {
  const dosyalar = await olustur(25)
  expect(adlar(dosyalar)).toEqual(['LGS.pdf', 'LGS.png'])
  expect(await sayfaSayisi(dosyalar[0])).toBe(1)
})

// The page is wider than this sheet, so a picture of the full page follows the picture of the
// single one.
test('small sheets fill their page, and are also there one by one', async () => {
  expect(adlar(await olustur(44, { pdf: false }))).toEqual([
    'Standart 40 soru.png',
    'Standart 40 soru Birleştirilmiş.png',
  ])
})

// Three students with two copies are six sheets, and two fit on a page. Copies count for the pages
// only: each student still has one single picture, named by class, number and name.
test('two copies for three students are three pages of two', async () => {
  const secenekler = { kopyaSayisi: 2, tekilResim: true, siralamaTuru: 0 }
  const dosyalar = await olustur(3, secenekler, { gruplar: [sinif] })
  expect(adlar(dosyalar)).toEqual([
    '8-A Birleştirilmiş.pdf',
    '8-A 1.png',
    '8-A 2.png',
    '8-A 3.png',
    '8-A 3 Can.png',
    '8-A 1 Çağla.png',
    '8-A 2 Zeynep.png',
  ])
  expect(await sayfaSayisi(dosyalar[0])).toBe(3)
})

// Two classes of three students with one sheet to a page give six pages. The file bears the name
// of the form, as it spans both classes.
test('what goes to the printer is one PDF, whatever files are chosen', async () => {
  const gruplar = [sinif, { ...sinif, ad: '8-B' }]
  const secenekler = { pdf: false, tekilResim: true, zip: true }
  const dosyalar = await olustur(25, secenekler, { gruplar, yazdirma: true })
  expect(adlar(dosyalar)).toEqual(['LGS.pdf'])
  expect(await sayfaSayisi(dosyalar[0])).toBe(6)
})

test('cancelled, it stops at the next student, says so and hands nothing over', async () => {
  const calisma = new Calisma('test', true)
  const goruldu: string[] = []
  // A reaction does not run for the value it starts with, so the first text seen is that of the
  // first student.
  const birak = reaction(
    () => calisma.ilerleme,
    metin => {
      goruldu.push(metin)
      // Cancels while the second student is being announced. That text is therefore still
      // recorded, but the third student never appears.
      if (metin.includes('Zeynep')) calisma.iptalEt()
    },
  )
  await expect(olustur(25, { resim: false }, { gruplar: [sinif] }, calisma)).rejects.toThrow(Iptal)
  birak()
  expect(goruldu).toEqual(['1 / 3\nÇağla\nPdf hazırlanıyor', '2 / 3\nZeynep\nPdf hazırlanıyor'])
  expect(bildirimler.gorunen?.mesaj).toBe('İptal edildi')
  // The letters of a form are stored only after its files are made, so the cancelled run leaves no
  // row and the finished one below leaves one.
  expect(await db.standartDatalar.sayi()).toBe(0)
  expect(adlar(await olustur(25, { resim: false }))).toEqual(['LGS.pdf'])
  // Its letters are fixed now.
  expect(await db.standartDatalar.sayi({ tur: 5, kayitId: 25 })).toBe(1)
})

test('a tall photo stays in its box, and a broken one keeps nothing back', async () => {
  // Ten times as high as wide, for a box of 4 by 5 cells. Fitted by height it fills the 5 cells
  // and stays narrow, so the middle column shows its full extent.
  const foto = createCanvas(30, 300)
  foto.getContext('2d').fillRect(0, 0, 30, 300)
  const [ada, naz] = await db.ogrenciler.ekleListe([
    { ...ogrenci('Ada', 1), resim: new Uint8Array(foto.toBuffer('image/png')) },
    { ...ogrenci('Naz', 2), resim: Uint8Array.of(1, 2, 3) },
  ])
  const alan = { tur: 2, x: 14, y: 44, genislik: 4, yukseklik: 5 }
  const bilgilendirmeAlanlari = [yeniKayit(bilgilendirmeAlaniTablosu, alan)]
  const [pdf, resim] = await formCiktisiOlustur(
    { ...form(25), bilgilendirmeAlanlari },
    ciktiSecenekleriOku(),
    new Calisma('test', true),
    { gruplar: [{ ad: '8-A', ogrenciler: [ada!, naz!] }] },
  )
  expect(await sayfaSayisi(pdf)).toBe(2)
  const { ton } = await griTonlar(await resim!.icerik.arrayBuffer())
  const { isaretBolgesi } = formYerlesimiOlustur(form(25), 1)
  // The middle of the photo box from left to right, 14 plus half of 4, and its upper edge at 44.
  const [x, y] = [isaretBolgesi.x + 16, isaretBolgesi.y + 44]
  // Looks at 200 pixels downwards, starting 15 above the box. At 30 pixels to a cell the box is
  // 150 high, so dark from 15 to 165 means 0 to 5 cells. The check allows 0.05 cells, or 1.5
  // pixels.
  const [bas, son] = koyuAralik(200, i => ton(x * 30, y * 30 - 15 + i))
  expect([bas, son].map(yer => (yer - 15) / 30)).toEqual([
    expect.closeTo(0, 1),
    expect.closeTo(5, 1),
  ])
})

/** A picture as shades of grey, 0 is black. */
async function griTonlar(resim: Buffer | ArrayBuffer) {
  const goruntu = await loadImage(resim)
  const { width, height } = goruntu
  const tuval = createCanvas(width, height).getContext('2d')
  tuval.drawImage(goruntu, 0, 0)
  const { data } = tuval.getImageData(0, 0, width, height)
  const ton = (x: number, y: number) => {
    // Four bytes to a pixel, of which the last, opacity, is left out. Positions may be fractions,
    // so they are cut to whole pixels first.
    const yer = 4 * (Math.floor(y) * width + Math.floor(x))
    return (data[yer]! + data[yer + 1]! + data[yer + 2]!) / 3
  }
  return { width, height, ton }
}
type Goruntu = Awaited<ReturnType<typeof griTonlar>>

/** Where the dark parts of a piece of the picture begin and end, in pixels. */
function koyuAralik(uzunluk: number, ton: (yer: number) => number): [bas: number, son: number] {
  // The end lies one past the last dark pixel: dark from 10 to 19 answers 10 and 20. If nothing is
  // dark the end is NaN, and the comparisons built on it fail instead of passing unnoticed.
  const yerler = Array.from({ length: uzunluk }, (_, yer) => yer).filter(yer => ton(yer) < 240)
  return [yerler[0]!, yerler.at(-1)! + 1]
}

/** How far squares and bubbles are from their places, in cells. Measured from the outer frame. */
function enBuyukSapma({ width, height, ton }: Goruntu, yerlesim: FormYerlesimi) {
  const [sol, sag] = koyuAralik(width, x => ton(x, height / 2))
  const [ust] = koyuAralik(height, y => ton(width / 2, y))
  const { disCerceve, semboller, alanlar } = yerlesim
  // The scale comes from the width of the frame alone: 600 pixels for 20 cells are 30 to a cell.
  // It is used for the height as well, so a picture stretched one way shows up as a deviation.
  const olcek = (sag - sol) / disCerceve.genislik
  const sapma = (kutu: Kutu) => {
    const merkez = kutuMerkezi(kutu)
    const x = sol + (merkez.x - disCerceve.x) * olcek
    const y = ust + (merkez.y - disCerceve.y) * olcek
    // As far as the lines around a cell.
    const yari = Math.floor(Math.max(0.46, kutu.genislik / 2 + 0.05) * olcek)
    // Only the first and last dark pixel count, so a letter inside a bubble does not matter. With
    // a reach of 16, dark from 4 to 28 is centred and answers 0; dark from 7 to 31 is 3 pixels
    // off, which is 0.1 cells at scale 30.
    const aralik = (tonu: (yer: number) => number) => {
      const [bas, son] = koyuAralik(2 * yari, yer => tonu(yer - yari))
      return Math.abs((bas + son) / 2 - yari) / olcek
    }
    return Math.max(
      aralik(i => ton(x + i, y)),
      aralik(i => ton(x, y + i)),
    )
  }
  const kutular = [...semboller, ...alanlar.flatMap(alan => alan.baloncuklar.flat())]
  return Math.max(...kutular.map(sapma))
}

const pdfResmi = async (pdf: DosyaVerisi, dpi: number) => {
  const input = Buffer.from(await pdf.icerik.arrayBuffer())
  // The output is the picture itself, far larger than the one megabyte that Node accepts by
  // default before it stops the program.
  const { stdout } = spawnSync('pdftoppm', ['-r', `${dpi}`, '-png'], { input, maxBuffer: 1e9 })
  return griTonlar(stdout)
}
/**
 * `error` is set when the program could not be started at all.
 */
const popplerVar = !spawnSync('pdftoppm', ['-v']).error

test.skipIf(!popplerVar)('an LGS sheet has a frame of 199.9 by 280.0 mm on paper', async () => {
  const [pdf] = await olustur(25, { resim: false })
  // 254 dots to the inch of 25.4 mm are 10 to the millimetre.
  const { width, height, ton } = await pdfResmi(pdf!, 254)
  const [sol, sag] = koyuAralik(width, x => ton(x, height / 2))
  const [ust, alt] = koyuAralik(height, y => ton(width / 2, y))
  // A tenth of a millimetre is one pixel.
  expect(Math.abs(sag - sol - 1999)).toBeLessThanOrEqual(1)
  expect(Math.abs(alt - ust - 2800)).toBeLessThanOrEqual(1)
})

test.each([
  ['LGS', 25, {}],
  ['with the widest margin', 25, { kenarBosluk: 4 }],
  ['a sheet that lies', 26, { boyut: 1 }],
  ['the smallest picture', 25, { goruntuKalitesi: 1 }],
])('squares and bubbles stand where the reader looks for them: %s', async (_, no, secenekler) => {
  const [pdf, resim] = await olustur(no, secenekler)
  // Computed without the margin of the case. That does no harm, because places are compared
  // relative to the frame.
  const yerlesim = formYerlesimiOlustur(form(no))
  const resimde = await griTonlar(await resim!.icerik.arrayBuffer())
  // A tenth of a cell is 2 pixels in the smallest picture, which has 20 to a cell.
  expect(enBuyukSapma(resimde, yerlesim)).toBeLessThan(0.1)
  if (popplerVar) expect(enBuyukSapma(await pdfResmi(pdf!, 300), yerlesim)).toBeLessThan(0.1)
})
