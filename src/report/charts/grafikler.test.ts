/*
 * Checks the value axis by its numbers, and whole charts by the steps they are drawn with. One
 * helper makes the chart data, and others pick the texts or the paths out of the steps, so that
 * the tests can compare what is written, how large it is and how high it lies.
 */
import '../../../test/tuvalYerine'
import { expect, test } from 'vitest'
import type { Adim } from '../../document/adimlar'
import { yaziTipleriniYukle } from '../../document/yaziTipleri'
import { yerlestir } from '../../document/yerlestir'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { degerEkseni } from './eksen'
import { grafikCiz } from './grafikCizimi'
import { type GrafikVerisi, grafikTurleri, seriRenkleri } from './grafikVerisi'

// Awaited at the top level, so both are done before the first test runs.
await kutuDeposunuBaslat()
await yaziTipleriniYukle('')

const BOYUT = { genislik: 500, yukseklik: 300 }
/**
 * Labels count the values of the first series from 1. Names and colours go by position, so there
 * is room for three series.
 */
const grafik = (tur: number, ...seriler: number[][]): GrafikVerisi => ({
  tur,
  koyu: true,
  baslik: 'Matematik & Türkçe <9-A>',
  enAz: 0,
  enFazla: 10,
  butun: 20,
  etiketler: (seriler[0] ?? []).map((_, i) => `${i + 1}`),
  seriler: seriler.map((degerler, i) => ({
    ad: ['Doğru', 'Yanlış', 'Boş'][i]!,
    degerler,
    renkler: seriRenkleri[(['dogru', 'yanlis', 'bos'] as const)[i]!],
  })),
})
const { cizgi, sutun, yigin, pasta } = grafikTurleri

// In the stack 9, 8 and 7 add up to 24, which steps of 5 take to 25. For -3 to 10 the rough step
// of 2.6 becomes 5, and the axis starts at -5.
test.each([
  ['what it shows at least', cizgi, [[4, 5]], { min: 0, max: 10, interval: 2 }],
  ['a value above that', sutun, [[4, 17]], { min: 0, max: 20, interval: 5 }],
  ['values below 0', cizgi, [[-3, 7]], { min: -5, max: 10, interval: 5 }],
  ['the sum of a stack', yigin, [[9], [8], [7]], { min: 0, max: 25, interval: 5 }],
  ['something without any value', cizgi, [[]], { min: 0, max: 10, interval: 2 }],
])('the axis reaches %s', (_, tur, seriler, eksen) => {
  expect(degerEkseni(grafik(tur, ...seriler))).toEqual(eksen)
})

/**
 * A text can be one string or a list of parts; both end as one string.
 */
const yazilar = (adimlar: readonly Adim[]) =>
  adimlar.flatMap(adim => (adim.tur === 'yazi' ? [adim.metin].flat().join('') : []))

test.each(Object.entries(grafikTurleri))(
  'a chart is drawn with all its texts whole: %s',
  (_, tur) => {
    // A pie of several series takes the first value of each: 12, 6 and 2 of 20 are 60%, 30% and
    // 10%.
    const veri = tur === pasta ? grafik(tur, [12], [6], [2]) : grafik(tur, [1, 9], [5, 0], [4, 1])
    const adimlar = grafikCiz(veri, BOYUT)
    const beklenen =
      tur === pasta ? ['Doğru', '60%', 'Yanlış', '30%', 'Boş', '10%'] : ['1', '2', '10', '0']
    expect(yazilar(adimlar)).toEqual(
      expect.arrayContaining([veri.baslik, 'Doğru', 'Boş', ...beklenen]),
    )
    // Made smaller, a text would stand in place of one that is cut.
    const boyutlar = yerlestir(adimlar).flatMap(adim => (adim.tur === 'satir' ? adim.boyut : []))
    // Labels are written at 12 and the title larger, so a smaller minimum means that some text was
    // shrunk to fit.
    expect(Math.min(...boyutlar)).toBe(12)
  },
)

// 5 of the whole of 20; the pale rest of 15 has no label.
test('a pie with one value shows its share of the whole', () => {
  expect(yazilar(grafikCiz(grafik(pasta, [5]), BOYUT))).toEqual(
    expect.arrayContaining(['Doğru', '25%']),
  )
})

/**
 * One path per line, so that `^` with the `m` flag finds the start of each.
 */
const yollar = (veri: GrafikVerisi) =>
  grafikCiz(veri, BOYUT)
    .flatMap(adim => (adim.tur === 'yol' ? adim.yol : []))
    .join('\n')
/**
 * The expression needs the `g` flag and the height as its first group.
 */
const yerleri = (yollar: string, yol: RegExp) => [...yollar.matchAll(yol)].map(([, y]) => Number(y))
const EKSEN_CIZGISI = /^M[\d.]+ ([\d.]+)L/gm

// Heights grow downward, so the largest one is the lowest place. Columns are told from axis lines
// by their relative `l` after the start.
test('columns stand on an axis that begins above 0, not below its labels', () => {
  const cizilen = yollar({ ...grafik(sutun, [50, 62]), enAz: 30, enFazla: 80 })
  const sutunlar = yerleri(cizilen, /^M[\d.]+ ([\d.]+)l/gm)
  expect(Math.max(...sutunlar)).toBeLessThanOrEqual(Math.max(...yerleri(cizilen, EKSEN_CIZGISI)))
})

// Names this long stand upright. The lines must still spread over more than 120 of the 300.
test('the long name of a class leaves the chart its room', () => {
  const etiketler = ['8-A', 'Muhasebe ve Finansman 12-A']
  const cizgiler = yerleri(yollar({ ...grafik(cizgi, [5, 7]), etiketler }), EKSEN_CIZGISI)
  expect(Math.max(...cizgiler) - Math.min(...cizgiler)).toBeGreaterThan(BOYUT.yukseklik * 0.4)
})

test.each([20, 90])('of %i questions the numbers can be read', adet => {
  // Only each fourth has a label, as there is room for.
  const etiketler = Array.from({ length: adet }, (_, i) => ((i + 1) % 4 ? '' : `${i + 1}`))
  const degerler = etiketler.map(() => 5)
  const gorunen = yazilar(grafikCiz({ ...grafik(cizgi, degerler), etiketler }, BOYUT))
  // Above 10 only labels of questions are left, as the axis ends there. Of 20 questions these are
  // 12, 16 and 20, just enough; of 90 every second label is dropped.
  const nolar = gorunen.filter(metin => etiketler.includes(metin) && Number(metin) > 10)
  expect(nolar.length).toBeGreaterThan(2)
})

// The axis has steps of 2, so 7.3 can only come from the column itself.
test('a single class is a column with its value', () => {
  expect(yazilar(grafikCiz(grafik(cizgi, [7.3]), BOYUT))).toContain('7.3')
})

test('a title with a long name is whole, also on a phone', () => {
  const baslik = 'Abdurrahman Muhammed Karamehmetoğlu 12-A (Adet)'
  const boyut = { genislik: 344, yukseklik: 320 }
  const adimlar = grafikCiz({ ...grafik(cizgi, [1, 2]), baslik }, boyut)
  // The title breaks at the space nearest its middle, after 20 of 47 letters. Joining with a space
  // puts back the one lost there.
  expect(yazilar(adimlar).join(' ')).toContain(baslik)
  // What doesn't fit would be made smaller here, and cut on the screen.
  const boyutlar = yerlestir(adimlar).flatMap(adim => (adim.tur === 'satir' ? adim.boyut : []))
  // The longer line has 26 letters and about 516 units of room, enough for the full size of 16.
  expect(Math.max(...boyutlar)).toBe(16)
})
