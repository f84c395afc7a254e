/*
 * Checks how the marks of a paper become right, wrong and blank answers, a net and points.
 * `degerlendir` takes the whole way: it completes the key from the given entries, puts the results
 * on a new paper and returns them graded. `dersNotu` narrows that to one lesson whose area is as
 * long as its key. Marks are written as they are stored, options from 0 with commas between them
 * and -1 for none.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../../model/tablo'
import {
  cevapAnahtariTablosu,
  type KagitDersSonuc,
  kagitDersSonucTablosu,
  kagitTablosu,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  sinavTablosu,
} from '../../model/tablolar'
import { anahtariTamamla } from './cevapAnahtari'
import { cevapMetni, kagidiDegerlendir, soruListesiHazirla } from './degerlendirme'

/**
 * Each option has a bit of its own in the key: option 0 is 2, option 1 is 4, and both together are
 * 6. 1 accepts everything, -1 is cancelled and 0 has no answer yet.
 */
const [A, B, AB, HERKES, IPTAL, YOK] = [2, 4, 6, 1, -1, 0]

const alan = (degerler: Partial<OptikFormAlanKayit>) =>
  yeniKayit(optikFormAlanTablosu, { formAlanType: 5, blokSayisi: 1, desen: 'ABCD', ...degerler })
/**
 * Equal ids in two lessons do no harm, as entries are found by lesson, booklet and number.
 */
const soru = (dersId: number, soruNo: number, yanitType: number, puan = 1) =>
  yeniKayit(cevapAnahtariTablosu, { id: soruNo, dersId, soruNo, yanitType, puan })
const sonuc = (dersId: number, cevaplar: string) =>
  yeniKayit(kagitDersSonucTablosu, { dersId, cevaplar })

/**
 * `soruSayisi` matters only with `sinavType` 1; otherwise the areas tell how many questions there
 * are.
 */
interface Durum {
  sinavType: number
  duzeltmeType?: number
  soruSayisi?: number
  alanlar: readonly OptikFormAlanKayit[]
  sorular: readonly ReturnType<typeof soru>[]
  sonuclar: readonly KagitDersSonuc[]
}
function degerlendir({ sinavType, duzeltmeType = 0, soruSayisi = 0, ...d }: Durum) {
  const sinav = yeniKayit(sinavTablosu, { duzeltmeType, soruSayisi })
  const optikForm = { kagitType: 4, yonType: 2, sinavType, alanlar: d.alanlar }
  // The stored entries cover the form's questions here, so their points reach the grading
  // unchanged.
  const anahtar = anahtariTamamla(sinav, optikForm, d.sorular)
  const kagit = { ...yeniKayit(kagitTablosu), sonuclar: d.sonuclar }
  return kagidiDegerlendir({ sinav, optikForm, anahtar }, kagit).sonuclar
}

/** One lesson with one question for each mark. */
const dersNotu = (yanitlar: readonly number[], isaretler: string, duzeltmeType = 0, puan = 5) =>
  degerlendir({
    sinavType: 2,
    duzeltmeType,
    alanlar: [alan({ dersId: 7, bloktakiVeriSayisi: yanitlar.length, ilkSoruNumarasi: 11 })],
    sorular: yanitlar.map((yanit, sira) => soru(7, 11 + sira, yanit, puan)),
    sonuclar: [sonuc(7, isaretler)],
  })[0]

test.each([
  ['right, wrong and blank', [A, A, A], '0,1,-1', 'DYB'],
  ['one of several right answers', [AB, AB, AB], '0,1,2', 'DDY'],
  ['counted as correct, marked or not', [HERKES, HERKES], '3,-1', 'DD'],
  ['cancelled, marked or not', [IPTAL, IPTAL], '0,-1', 'BB'],
  ['without an answer in the key: not graded', [YOK, A], '0,0', 'D'],
  ['missing on a shorter paper: blank', [A, A, HERKES], '0', 'DBD'],
  ['beyond the questions of the form: not graded', [A], '0,0,0', 'D'],
  ['a paper without answers', [A, A], '', 'BB'],
])('%s', (_, yanitlar, isaretler, harfler) => {
  // Splitting at a letter gives one part more than the letter occurs: 'DDY' at 'D' has three
  // parts, so 2.
  const say = (harf: string) => harfler.split(harf).length - 1
  expect(dersNotu(yanitlar, isaretler)).toMatchObject({
    dogruYanlisBos: harfler,
    dogru: say('D'),
    yanlis: say('Y'),
    bos: say('B'),
    net: say('D'),
    puan: say('D') * 5,
  })
})

test('wrong answers cancel right ones as the exam says: 6 right, 2 wrong, 2 blank', () => {
  const isaretler = '0,0,0,0,0,0,1,1,-1,-1'
  const not = (duzeltmeType: number) => {
    const { net, puan } = dersNotu(Array(10).fill(A), isaretler, duzeltmeType)!
    return [net, puan]
  }
  // With 4, two wrong answers cost half a right one: 6 - 2 / 4 = 5.5, and 30 - 2 · 5 / 4 = 27.5
  // points. With 1 each costs a whole one; with 0 they cost nothing.
  expect(not(4)).toEqual([5.5, 27.5])
  expect(not(1)).toEqual([4, 20])
  expect(not(0)).toEqual([6, 30])
})

test('a paper of a form without lessons is graded, whatever lesson its result names', () => {
  const notlar = degerlendir({
    sinavType: 1,
    soruSayisi: 2,
    alanlar: [alan({ dersId: 9, bloktakiVeriSayisi: 30 })],
    sorular: [soru(0, 1, A, 60), soru(0, 2, B, 40)],
    sonuclar: [sonuc(9, '0,1,0,0')],
  })
  // The key's entries have lesson 0, so the 9 of the result must not be used to look them up. The
  // last two marks lie beyond the exam's two questions.
  expect(notlar).toMatchObject([{ dogruYanlisBos: 'DD', puan: 100 }])
})

test('each area of a lesson is graded by its own questions', () => {
  const notlar = degerlendir({
    sinavType: 2,
    alanlar: [
      alan({ dersId: 7, bloktakiVeriSayisi: 2 }),
      alan({ dersId: 8, bloktakiVeriSayisi: 1 }),
      alan({ dersId: 7, bloktakiVeriSayisi: 2, ilkSoruNumarasi: 11 }),
    ],
    sorular: [soru(7, 1, A), soru(7, 2, A), soru(8, 1, B), soru(7, 11, B), soru(7, 12, B)],
    sonuclar: [sonuc(7, '0,1'), sonuc(8, '1'), sonuc(7, '1,1'), sonuc(7, '0,0'), sonuc(5, '0')],
  })
  // The second result of lesson 7 gets the area from 11 on. The third finds no area left and
  // lesson 5 never had one, so both have no questions at all rather than blanks.
  expect(notlar?.map(({ dogruYanlisBos }) => dogruYanlisBos)).toEqual(['DY', 'D', 'DD', '', ''])
})

test('stored answers become numbered ones and back', () => {
  // Three answers for five questions: the missing ones are read as -1 and are written back as
  // such.
  const sorular = soruListesiHazirla('3,-1,0', { ilkSoruNo: 11, soruSayisi: 5 })
  expect(sorular.map(({ soruNo, sira, yanit }) => [soruNo, sira, yanit])).toEqual([
    [11, 0, 3],
    [12, 1, -1],
    [13, 2, 0],
    [14, 3, -1],
    [15, 4, -1],
  ])
  expect(cevapMetni(sorular)).toBe('3,-1,0,-1,-1')
})

test.each([
  ['the one without a lesson', [sonuc(7, '1,1'), sonuc(0, '0,0'), sonuc(8, '')], [0, 2, 0]],
  ['else the first', [sonuc(7, '0,0'), sonuc(8, '')], [2, 0]],
])(
  'an exam that no longer has lessons counts one result of a paper: %s',
  (_, sonuclar, dogrular) => {
    const notlar = degerlendir({
      sinavType: 1,
      soruSayisi: 2,
      alanlar: [alan({ bloktakiVeriSayisi: 2 })],
      sorular: [soru(0, 1, A), soru(0, 2, A)],
      sonuclar,
    })
    expect(notlar.map(({ dogru }) => dogru)).toEqual(dogrular)
    // A result that doesn't count has no questions either: '1,1' would otherwise be two wrong
    // answers, and '' two blanks.
    expect(notlar.map(({ yanlis, bos }) => yanlis + bos)).toEqual(sonuclar.map(() => 0))
  },
)
