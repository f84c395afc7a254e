/*
 * Checks where `formYerlesimiOlustur` puts things on the sheet, in cells. Areas go through the
 * whole layout and are compared relative to their own box, so page margins don't matter there. The
 * sizes from `alanOlculeri` are held against the lines really drawn, since the layout takes its
 * boxes from the former. The rest covers page and frame, margins, bubbles, stripes and what
 * doesn't fit.
 */
import { expect, test } from 'vitest'
import type { Kutu } from '../document/kutu'
import { yeniKayit } from '../model/tablo'
import {
  bilgilendirmeAlaniTablosu,
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../model/tablolar'
import { alanGenisligi, alanYuksekligi } from './alanOlculeri'
import { formYerlesimiOlustur } from './formYerlesimi'

const form = (degerler: Partial<OptikForm>): OptikForm => ({
  ...yeniKayit(optikFormTablosu, { kagitType: 4, yonType: 2 }),
  ...degerler,
})
const alan = (degerler: Partial<OptikFormAlanKayit>) =>
  yeniKayit(optikFormAlanTablosu, {
    formAlanType: 5,
    yonType: 2,
    blokSayisi: 1,
    bloktakiVeriSayisi: 20,
    desen: 'ABCDE',
    ...degerler,
  })
/**
 * Works only for an area that fits: others are left out of `alanlar`, and this would give
 * undefined.
 */
const yerlestir = (degerler: Partial<OptikFormAlanKayit>) =>
  formYerlesimiOlustur(form({ alanlar: [alan(degerler)] })).alanlar[0]!
/**
 * Two decimals hide the rounding errors of sums like 0.4 + 0.3.
 */
const yer = ({ x, y, genislik, yukseklik }: Kutu) =>
  [x, y, genislik, yukseklik].map(sayi => Number(sayi.toFixed(2)))

const numara = { formAlanType: 2, desen: '0123456789', bloktakiVeriSayisi: 8, yonType: 1 }
// A block of five symbols is six cells wide with its number, so three with two gaps take 3 × 6 + 2
// = 20. Stacked, each is seven high with label and number line: 3 × 7 + 2 = 23.
test.each([
  ['three blocks side by side', { blokSayisi: 3, bloklarArasinaBoslukBirak: 1 }, 20, 21],
  [
    'three on top of each other',
    { blokSayisi: 3, bloklarArasinaBoslukBirak: 1, yonType: 1 },
    20,
    23,
  ],
  ['no block, which is one', { blokSayisi: 0 }, 6, 21],
  ['a booklet', { formAlanType: 4, desen: 'AB', bloktakiVeriSayisi: 1 }, 2, 2],
  [
    'a booklet without label',
    { formAlanType: 4, desen: 'AB', bloktakiVeriSayisi: 1, etiketiGizle: 1 },
    2,
    1,
  ],
  ['a number, which has one block only', { ...numara, blokSayisi: 3 }, 8, 12],
])('an area is as large as what is drawn of it: %s', (_, degerler, genislik, yukseklik) => {
  expect([alanGenisligi(alan(degerler)), alanYuksekligi(alan(degerler))]).toEqual([
    genislik,
    yukseklik,
  ])
  const { kutu, cizgiler } = yerlestir(degerler)
  const uclar = cizgiler.flatMap(({ bas, son }) => [bas, son])
  // The outermost line ends must meet the box that the size functions gave, or overlap checks
  // would go by another size than the print.
  expect(Math.max(...uclar.map(({ x }) => x)) - kutu.x).toBeCloseTo(genislik)
  expect(Math.max(...uclar.map(({ y }) => y)) - kutu.y).toBeCloseTo(yukseklik)
})

// On A4 each side takes 0.5 margin, 0.4 frame, 0.3 gap, 1 square and 0.5 more, so 2 × 2.7 + 38
// columns = 43.4. The middle square stands at two thirds of the inner frame less its gaps: (58.6 -
// 0.6) × 2 / 3 = 38.67.
test.each([
  [
    'A4 upright',
    { kagitType: 4, yonType: 2 },
    [43.4, 60.4],
    [0.5, 0.5, 42.4, 59.4],
    [1.2, 38.67, 1, 1],
  ],
  [
    'A4 lying',
    { kagitType: 4, yonType: 1 },
    [60.4, 43.4],
    [0.5, 0.5, 59.4, 42.4],
    [38.67, 1.2, 1, 1],
  ],
  [
    'A6 upright',
    { kagitType: 2, yonType: 2 },
    [21.5, 30.5],
    [0.5, 0.5, 20.5, 29.5],
    [1, 19, 0.75, 0.75],
  ],
])(
  '%s: page, frame and first middle square',
  (_, degerler, [genislik, yukseklik], cerceve, orta) => {
    const { sayfa, disCerceve, semboller } = formYerlesimiOlustur(form(degerler))
    expect(yer(sayfa)).toEqual([0, 0, genislik, yukseklik])
    expect(yer(disCerceve)).toEqual(cerceve)
    // Places 0 to 3 are the corners; 4 is the first middle square.
    expect(yer(semboller[4]!)).toEqual(orta)
  },
)

test('a wider margin moves everything inside the frame alike', () => {
  const olcu = (kenarAdimi: number) => {
    const y = formYerlesimiOlustur(form({ alanlar: [alan({})] }), kenarAdimi)
    const kutular = [...y.semboller, y.baslik, y.isaretBolgesi, ...y.alanlar[0]!.baloncuklar.flat()]
    // The two margins add different offsets, so the differences agree only after rounding.
    return kutular.map(({ x, y: ust }) => [
      Number((x - y.disCerceve.x).toFixed(6)),
      Number((ust - y.disCerceve.y).toFixed(6)),
    ])
  }
  expect(olcu(3)).toEqual(olcu(0))
})

test('question 45 is the fifth of the third block', () => {
  const { kutu, numaralar, baloncuklar } = yerlestir({ blokSayisi: 3, x: 4, y: 2 })
  expect(numaralar[44]!.metin).toBe('45')
  const [a, b] = baloncuklar[44]!
  expect([a!.metin, b!.metin]).toEqual(['A', 'B'])
  // B lies two blocks of 6, the number and A to the right: 12 + 1 + 1 + 0.09. Down it is the
  // label, four questions and 0.09. The padding on both sides leaves 0.82 of the cell.
  expect(yer({ ...b!, x: b!.x - kutu.x, y: b!.y - kutu.y })).toEqual([14.09, 5.09, 0.82, 0.82])
})

test('stripes go by question number where no label parts two areas', () => {
  const seritler = (degerler: Partial<OptikFormAlanKayit>) => {
    const { kutu, seritler } = yerlestir({ bloktakiVeriSayisi: 4, ilkSoruNumarasi: 2, ...degerler })
    return seritler.map(s => yer({ ...s, x: s.x - kutu.x, y: s.y - kutu.y }))
  }
  expect(seritler({ etiketiGizle: 1 })).toEqual([
    [0, 0, 6, 1],
    [0, 2, 6, 1],
  ])
  expect(seritler({})).toEqual([
    [0, 2, 6, 1],
    [0, 4, 6, 1],
  ])
  // Not over the boxes that are written in, and not over what stands below the area.
  expect(seritler({ ...numara, bloktakiVeriSayisi: 2 })).toEqual([[0, 2, 1, 10]])
})

// `Kimya` would end at column 46, though only 2.2 cells beyond the 38 are allowed. Areas that
// don't fit are dropped before their layout is worked out, so the million blocks are never built.
test('what the sheet can not hold, or not there, is left out and named', () => {
  const { alanlar, bilgiAlanlari, sigmayanlar } = formYerlesimiOlustur(
    form({
      alanlar: [
        alan({ etiket: 'Türkçe' }),
        alan({ etiket: 'Matematik', blokSayisi: 1_000_000 }),
        alan({ etiket: 'Fizik', bloktakiVeriSayisi: -1 }),
        alan({ etiket: 'Kimya', x: 40 }),
        alan({ etiket: 'Biyoloji', y: -10 }),
      ],
      bilgilendirmeAlanlari: [
        yeniKayit(bilgilendirmeAlaniTablosu, { metin: 'Not', genislik: 1e9, yukseklik: 1 }),
      ],
    }),
  )
  expect(alanlar.map(({ alan }) => alan.etiket)).toEqual(['Türkçe'])
  expect(bilgiAlanlari).toEqual([])
  // Areas are named by label and come first, then texts by their wording.
  expect(sigmayanlar).toEqual(['Matematik', 'Fizik', 'Kimya', 'Biyoloji', 'Not'])
})
