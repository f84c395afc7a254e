/*
 * Lays out a document of two tables and checks where its texts stand, page by page, then makes the
 * PDF itself. The first import is there for its effects alone and stands first, so that it has run
 * before the modules below are loaded. Most tests go through the same helpers: one builds the
 * document with a few fields changed, the others turn its pages into texts with places on the
 * paper.
 */
import '../../test/tuvalYerine'
import { beforeAll, expect, test } from 'vitest'
import type { YaziAdimi } from './adimlar'
import { dokumanPdfOlustur } from './belge'
import { dokumaniDiz, type PdfDokuman } from './pdfDokuman'
import { acikRenkSeti } from './raporRenkleri'
import type { RaporTablosu } from './raporTablosu'
import { tabloSayfalari } from './tabloSayfalari'
import { yaziTipleriniYukle } from './yaziTipleri'

// The layout takes its fonts as loaded, so this has to come before all tests. One of them has
// Arabic words.
beforeAll(() => yaziTipleriniYukle('أ'))

/**
 * With 90 rows a table runs over several pages: two of them make the 6 pages that tests below
 * count on.
 */
const tablo: RaporTablosu = {
  sagdanSolaCevrilir: true,
  basliklar: new Map([
    ['Ders', 'Matematik'],
    ['Sınıf', '9-A'],
  ]),
  satirlar: [['No', 'Ad', 'Net'], ...Array.from({ length: 90 }, (_, i) => [`${i}`, 'Işıl', '4.5'])],
  ozetSatirlar: [
    ['9-A', 'Net'],
    ['Ortalama', '4.6'],
  ],
  isaretliHucreler: new Map([[0, [1]]]),
  hizalamalar: ['orta', 'sol', 'orta'],
  ozetHizalamalar: ['sol', 'sag'],
}
/**
 * Fields are replaced whole: a changed footer has to bring its date, word and digits.
 */
const dokuman = (degisen: Partial<PdfDokuman> = {}): PdfDokuman => ({
  yatay: false,
  kenarBoslugu: 1,
  yaziBoyutu: 0,
  sagdanSola: false,
  ustMetinSol: 'Deneme 1',
  ustMetinSag: 'Ayrıntılı',
  altBilgi: { tarih: '5.3.2026', sayfaKelimesi: 'Sayfa', rakamlar: '0123456789' },
  icerik: tabloSayfalari([tablo, tablo], 0, acikRenkSeti),
  ...degisen,
})
/** The texts of a page with their places on the paper, in points. */
const yazilar = (belge: PdfDokuman, sayfaNo = 0) =>
  dokumaniDiz(belge)[sayfaNo]!.parcalar.flatMap(({ x, y, adimlar }) =>
    adimlar
      .filter((adim): adim is YaziAdimi => adim.tur === 'yazi')
      // Printers leave out a point at every edge.
      .map(({ metin, kutu }) => ({
        metin: [metin].flat().join(''),
        sol: x + 1 + kutu.x,
        sag: x + 1 + kutu.x + kutu.genislik,
        ust: y + 1 + kutu.y,
      })),
  )
/**
 * Looks on the first page alone, for a text that matches as a whole.
 */
const bul = (belge: PdfDokuman, aranan: string) =>
  yazilar(belge).find(({ metin }) => metin === aranan)!

// 0 is 1.27 cm, which is 36 points, and 2 is 2.66 cm. There is no level 7, so it gets the 2 cm of
// level 1.
test.each([
  [0, 36],
  [1, 56.69],
  [2, 75.4],
  [7, 56.69],
])('margin %i is %f points wide on every side', (kenarBoslugu, kenar) => {
  const belge = dokuman({ kenarBoslugu })
  expect(bul(belge, 'Deneme 1').sol).toBeCloseTo(kenar, 1)
  expect(bul(belge, 'Ayrıntılı').sag).toBeCloseTo(595.28 - kenar, 1)
  // The header begins a centimetre below the margin.
  expect(bul(belge, 'Deneme 1').ust).toBeCloseTo(kenar + 28.35, 1)
})

test('each page tells its number and its table, and each table begins on a new one', () => {
  const ikinci = { ...tablo, basliklar: new Map([['Ders', 'Fizik']]) }
  const belge = dokuman({ icerik: tabloSayfalari([tablo, ikinci], 0, acikRenkSeti) })
  const sayfalar = dokumaniDiz(belge)
  const metinler = sayfalar.map((_, no) => yazilar(belge, no).map(({ metin }) => metin))
  expect(metinler.map(sayfa => sayfa.find(metin => metin.startsWith('Sayfa')))).toEqual(
    sayfalar.map((_, no) => `Sayfa ${no + 1} / ${sayfalar.length}`),
  )
  // The tables differ only in their titles, so each takes half of the pages.
  const yarisi = sayfalar.length / 2
  expect(metinler.map(sayfa => ['Matematik', 'Fizik'].filter(ad => sayfa.includes(ad)))).toEqual(
    sayfalar.map((_, no) => [no < yarisi ? 'Matematik' : 'Fizik']),
  )
  // The summary stands on the last page of its table alone: with 3 pages each, on those with index
  // 2 and 5.
  expect(metinler.map(sayfa => sayfa.includes('Ortalama'))).toEqual(
    sayfalar.map((_, no) => no % yarisi === yarisi - 1),
  )
})

test('right to left all stands mirrored, with its marks, and the table itself stays as it was', () => {
  // A copy, since mirroring the rows in place would change both sides of the last comparison, and
  // the table is shared by all tests.
  const onceki = structuredClone(tablo)
  const altBilgi = { tarih: '5.3.2026', sayfaKelimesi: 'صفحة', rakamlar: '٠١٢٣٤٥٦٧٨٩' }
  const belge = dokuman({ sagdanSola: true, altBilgi })
  expect(bul(belge, 'Ayrıntılı').sol).toBeLessThan(bul(belge, 'Deneme 1').sol)
  expect(bul(belge, 'Net').sol).toBeLessThan(bul(belge, 'No').sol)
  // Page 1 of 6 is put together with the total first. Its digits are exchanged, while the date
  // stays as it was given.
  expect(bul(belge, '٦ \\ ١ صفحة').sol).toBeLessThan(bul(belge, '5.3.2026').sol)
  const { adimlar } = dokumaniDiz(belge)[0]!.parcalar[0]!
  const isaret = adimlar.find(adim => adim.tur === 'kutu' && adim.dolgu === '#a8e6c7')
  // The third column of the first row, which stands at the left.
  expect(isaret).toMatchObject({ kutu: { x: expect.closeTo(0) } })
  expect(tablo).toEqual(onceki)
})

test('it becomes a PDF that tells how far it is, and ends at once when it is cancelled', async () => {
  const goruldu: string[] = []
  const pdf = await dokumanPdfOlustur({ baslik: 'Deneme', dokuman: dokuman() }, ad => {
    if (ad) goruldu.push(ad)
  })
  // The count of pages can be read in the file as plain text. The word boundary keeps 60 from
  // passing as 6.
  expect(await pdf.text()).toMatch(/\/Count 6\b/)
  // Two names for six pages: a table is told once, by its joined titles.
  expect(goruldu).toEqual(['Matematik 9-A', 'Matematik 9-A'])
  // Throwing from the progress callback is how a caller cancels, and the same error has to reach
  // whoever awaits the PDF.
  const iptal = dokumanPdfOlustur({ baslik: 'Deneme', dokuman: dokuman() }, () => {
    throw new Error('iptal')
  })
  await expect(iptal).rejects.toThrow('iptal')
})
