/*
 * Checks that an exam's outcomes survive the way out to an Excel file and back, and how sheets and
 * rows of a foreign file are matched to lessons and questions. The first test writes and reads a
 * real workbook; the others build sheets in memory through bul. All share one small form set and
 * the Turkish texts loaded at the start.
 */
import { beforeAll, expect, test } from 'vitest'
import ortak from '../../../public/assets/_standart/dil/tr.json'
import uygulama from '../../../public/assets/dil/tr.json'
import { Calisma } from '../../common/komut'
import { DosyaVerisi } from '../../document/dosyalar'
import { ExcelOkuyucu } from '../../document/ExcelOkuyucu'
import type { SinavFormSeti } from '../../exam/sinavFormSeti'
import type { Anahtar } from '../../i18n/anahtarlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { kazanimKitabiYap } from '../kazanimDosyalari/kazanimDosyalari'
import { kazanimlariOku, kazanimMetinleri } from '../kazanimDosyalari/kazanimlariOku'
import { soruKazanimSayfalari, sorulariBul } from './soruKazanimDosyalari'

// The code under test looks up its texts in these stores, so they are filled before the first
// test.
beforeAll(() => {
  OrtakMetinler.haritadanDoldur(ortak)
  UygulamaMetinleri.haritadanDoldur(uygulama)
})
/**
 * For each text key, the headings accepted for it; here just the Turkish one.
 */
const metinler = new Map(kazanimMetinleri.map(a => [a, [{ ...ortak, ...uygulama }[a] as string]]))
/**
 * Another name under which the mathematics lesson may appear as a sheet.
 */
const dersMetinleri = new Map<Anahtar, readonly string[]>([['matematikDers', ['Mathematics']]])

const MATEMATIK = 1
const FIZIK = 2000
/** Mathematics with 3 questions, and a lesson of the teacher's own that begins with question 21. */
const formSeti = (() => {
  // Lesson, first question and number of questions: [FIZIK, 21, 2] gives questions 21 and 22.
  const sorular = [
    [MATEMATIK, 1, 3],
    [FIZIK, 21, 2],
  ] as const
  const anahtar = sorular.flatMap(([dersId, ilk, adet]) =>
    Array.from({ length: adet }, (_, i) =>
      yeniKayit(t.cevapAnahtariTablosu, { dersId, soruNo: ilk + i }),
    ),
  )
  // Not in the order of the key, so the results show which order is followed. The first name has
  // 42 characters with a colon and a slash, while Excel allows 31 and neither sign; the sheet's
  // name must differ from it and still be recognised.
  const dersler = [
    { id: FIZIK, ad: 'Fizik: 2/A, bütün şubelerin ortak soruları' },
    { id: MATEMATIK, ad: 'Matematik' },
  ]
  // Just the three fields these tests need, hence the cast.
  return { sinav: yeniKayit(t.sinavTablosu, { id: 7 }), dersler, anahtar } as unknown
})() as SinavFormSeti

/**
 * Puts a heading above each sheet's rows, so the first row given is number 2. Physics is passed as
 * the lesson shown, and the results are cut down to short arrays for comparing.
 */
const bul = (
  sayfalar: readonly (readonly [ad: string, ...satirlar: readonly (readonly string[])[]])[],
) => {
  const dosyalar = [
    {
      ad: 'a.xlsx',
      sayfalar: sayfalar.map(([ad, ...satirlar]) => ({
        ad,
        satirlar: [['Soru', 'Kazanım'], ...satirlar].map((hucreler, i) => ({
          no: i + 1,
          hucreler,
        })),
      })),
    },
  ]
  const { okunanlar } = kazanimlariOku(dosyalar, metinler)
  const { sorular, bulgular } = sorulariBul(formSeti, { dosyalar, okunanlar }, FIZIK, dersMetinleri)
  return {
    sorular: sorular.map(({ dersId, soruNo, kazanim }) => [dersId, soruNo, kazanim]),
    bulgular: bulgular.map(({ yer, kim }) => [yer.sayfa, yer.satir, kim]),
  }
}

test('an exam’s outcomes come back to the same questions of the same lessons', async () => {
  const kazanimlar = ['Çarpanları bulur.', 'Kuvveti ölçer.'].map((kazanim, i) =>
    yeniKayit(t.kazanimTablosu, { id: i + 1, kazanim }),
  )
  const baglar = [
    [MATEMATIK, 2, 1],
    [FIZIK, 22, 2],
  ].map(([dersId, soruNo, kazanimId]) =>
    yeniKayit(t.soruKazanimTablosu, { dersId: dersId!, soruNo: soruNo!, kazanimId: kazanimId! }),
  )
  const sayfalar = soruKazanimSayfalari(formSeti, baglar, kazanimlar, [])
  const dosya = new DosyaVerisi('sinav', 'xlsx', await kazanimKitabiYap(sayfalar, 'soru'))
  const okunan = await ExcelOkuyucu.sayfalariOku(dosya, new Calisma('', true))
  // Each question gets a row, with or without an outcome: physics has the heading and 2,
  // mathematics the heading and 3.
  expect(okunan.map(({ satirlar }) => satirlar.length)).toEqual([3, 4])
  const dosyalar = [{ ad: 'sinav.xlsx', sayfalar: okunan }]
  const { okunanlar } = kazanimlariOku(dosyalar, metinler)
  // Lesson 0 and no further names leave the sheet names as the means of finding the lessons.
  const { sorular, bulgular } = sorulariBul(formSeti, { dosyalar, okunanlar }, 0, new Map())
  expect(bulgular).toEqual([])
  expect(sorular).toMatchObject([
    { dersId: FIZIK, soruNo: 22, kazanim: 'Kuvveti ölçer.', grup: '' },
    { dersId: MATEMATIK, soruNo: 2, kazanim: 'Çarpanları bulur.', grup: '' },
  ])
})

test('a sheet belongs to the lesson of its name, and one that is alone else to the lesson shown', () => {
  // Sayfa1 names no lesson but is alone, so it goes to physics. Question 22 has no outcome text
  // and is passed over without a finding.
  expect(bul([['Sayfa1', ['21', 'a'], ['22', '']]])).toEqual({
    sorular: [[FIZIK, 21, 'a']],
    bulgular: [],
  })
  // The sheet's own name wins over the lesson shown, and capitals make no difference.
  expect(bul([['MATHEMATICS', ['1', 'a']]]).sorular).toEqual([[MATEMATIK, 1, 'a']])
})

test('what has no place in the exam, or comes twice, is told with its row', () => {
  const sonuc = bul([
    ['Matematik', ['1', 'a'], ['4', 'b'], ['1', 'c'], ['1', 'A']],
    ['Kimya', ['1', 'd'], ['2', 'e']],
  ])
  // Question 4 does not exist, and c is a second outcome for question 1; A is the same as a but
  // for its case and is dropped silently. Kimya is no lesson and not alone, so it is told once,
  // with its first row, and not for each row.
  expect(sonuc).toEqual({
    sorular: [[MATEMATIK, 1, 'a']],
    bulgular: [
      ['Matematik', 3, 'b'],
      ['Matematik', 4, 'c'],
      ['Kimya', 2, 'Kimya'],
    ],
  })
})
