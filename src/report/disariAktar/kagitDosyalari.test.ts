/*
 * Checks the exported table of papers and the errors for an empty choice. One small example exam
 * serves most of the tests, and its rows are compared as joined text, so that headings, order,
 * blanks and decimals are all covered at once. A changed form has a test of its own.
 */
import { expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { Calisma } from '../../common/komut'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { kagitDosyalariOlustur, kagitTablosu } from './kagitDosyalari'

// The expected headings and errors are Turkish texts, so the store and both sets of texts have to
// be ready before a test runs.
await kutuDeposunuBaslat()
OrtakMetinler.haritadanDoldur(ortakMetinler)
UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)

/**
 * Each triple counts right, wrong and blank answers of a lesson. Ali's [1, 2, 1] leaves as one A,
 * two B and a space.
 */
const veri = ornekSinav({ Matematik: 4, Türkçe: 2 }, [
  {
    ad: 'Ali',
    no: '9',
    sinif: '9-A',
    cevaplar: [
      [1, 2, 1],
      [2, 0, 0],
    ],
  },
  {
    ad: 'Ece',
    no: '10',
    sinif: '9-A',
    cevaplar: [
      [4, 0, 0],
      [0, 0, 2],
    ],
  },
  {
    ad: 'Can',
    no: '1',
    sinif: '9-B',
    cevaplar: [
      [0, 0, 4],
      [0, 0, 2],
    ],
  },
])

test('papers of a class leave with their marks as letters, in the order of their number texts', () => {
  // Order 2 compares the numbers as texts, so '10' stands before '9' and Ece comes first.
  const aktarim = { veri, sinif: '9-A', siralama: 2, artan: true, ondalik: 2 }
  expect(kagitTablosu(aktarim).satirlar.map(satir => satir.join('|'))).toEqual([
    'Sıra|Sınıf|Numara|Ad soyad|Puan|Matematik|Türkçe',
    '1|9-A|10|Ece|20.00|AAAA|  ',
    '2|9-A|9|Ali|12.50|ABB |AA',
  ])
  // With no paper left there isn't even a row of headings, because the table then gets no columns.
  expect(kagitTablosu({ ...aktarim, sinif: '9-C' }).satirlar).toEqual([])
})

test.each([
  [true, 'Ali Ece Can'],
  [false, 'Can Ece Ali'],
])('by date the papers leave as they were stored, or the newest first', (artan, adlar) => {
  // The first row holds the headings, and the name is the fourth column as there are no booklets.
  // The order expected here is the one in which the example papers were given.
  const { satirlar } = kagitTablosu({ veri, siralama: 1, artan, ondalik: 2 })
  expect(
    satirlar
      .slice(1)
      .map(satir => satir[3])
      .join(' '),
  ).toBe(adlar)
})

test('after the form was changed each answer still stands in its place', () => {
  const kagit = { ad: 'Ali', no: '9', sinif: '9-A', cevaplar: [[1, 2, 1]] as const }
  const { formSeti, kagitlar } = ornekSinav({ Matematik: 4 }, [kagit])
  // Now for a single lesson, and without the letter B.
  const optikForm = {
    ...formSeti.optikForm,
    sinavType: 1,
    alanlar: formSeti.optikForm.alanlar!.map(alan => ({ ...alan, dersId: 0, desen: 'A' })),
  }
  // A single lesson has the id 0, so the fields are moved to it. Of the marks right, wrong, wrong
  // and blank only the first still has a letter, and three spaces keep the length at four.
  const sinav = { ...formSeti.sinav, soruSayisi: 4 }
  const degisen = { kagitlar, ogrenciler: [], formSeti: { ...formSeti, sinav, optikForm } }
  const { satirlar } = kagitTablosu({ veri: degisen, siralama: 0, artan: true, ondalik: 0 })
  expect(satirlar[1]!.at(-1)).toBe('A   ')
})

test('who has chosen no kind of file is told so, and not that there are no papers', async () => {
  const aktarim = { veri, siralama: 0, artan: true, ondalik: 0 }
  // Text and csv stay off in both calls, so only the choice of pictures and the number of papers
  // tell the two errors apart.
  const olustur = (kagitlar: typeof veri.kagitlar, resim: boolean) =>
    kagitDosyalariOlustur(
      { ...aktarim, veri: { ...veri, kagitlar } },
      { metin: false, csv: false, resim },
      new Calisma('', false),
    )
  await expect(olustur(veri.kagitlar, false)).rejects.toThrow('Belge türü seçmediniz')
  await expect(olustur([], true)).rejects.toThrow('Kağıt yok')
})
