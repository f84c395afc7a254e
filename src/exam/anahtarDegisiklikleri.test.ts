/*
 * Checks what taps make of a key, without storing anything. Changes are functions from key to key,
 * so a test folds a few of them over one empty key of two booklets and looks at the letters,
 * points and matches that come out. Points are mostly compared exactly, which also holds the
 * rounding in the tested code to its word.
 */
import { describe, expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import {
  kagitDersSonucTablosu,
  kagitTablosu,
  optikFormAlanTablosu,
  optikFormTablosu,
  sinavTablosu,
} from '../model/tablolar'
import * as d from './anahtarDegisiklikleri'
import { anahtariTamamla, type CevapAnahtari } from './grading/cevapAnahtari'
import { degisecekCevaplar, okunanAnahtar } from './okunanAnahtar'

/**
 * The record's other fields keep what `yeniKayit` gives them.
 */
const alan = (formAlanType: number, bloktakiVeriSayisi: number, desen: string) =>
  yeniKayit(optikFormAlanTablosu, { formAlanType, bloktakiVeriSayisi, desen, blokSayisi: 1 })
/** 20 questions of 5 points in booklets A and B. */
const FORM = {
  kagitType: 4,
  yonType: 2,
  sinavType: 1,
  alanlar: [alan(4, 1, 'AB'), alan(5, 30, 'ABCDE')],
}
/**
 * Completed from no stored questions at all. The tests share this key as their start and compare
 * with it, so a change must never write into the key it gets.
 */
const bos = anahtariTamamla({ id: 1, soruSayisi: 20 }, FORM, [])
const A = { dersId: 0, kitapcikType: 0 }
const B = { dersId: 0, kitapcikType: 1 }
const soru = (soruNo: number, liste = A) => ({ ...liste, soruNo })

/**
 * Applied from left to right, and the order counts: points set before a question is cancelled are
 * shared anew, those set afterwards stay.
 */
const uygula = (...degisiklikler: d.AnahtarDegisikligi[]) =>
  degisiklikler.reduce<CevapAnahtari>((anahtar, degisiklik) => degisiklik(anahtar), bos)
/**
 * The lesson isn't compared, since both lists here belong to lesson 0.
 */
const bul = (anahtar: CevapAnahtari, soruNo: number, { kitapcikType } = A) =>
  anahtar.find(s => s.soruNo === soruNo && s.kitapcikType === kitapcikType)
/**
 * In the order of the key, so the index is the question's number less one.
 */
const puanlar = (anahtar: CevapAnahtari, { kitapcikType } = A) =>
  anahtar.filter(s => s.kitapcikType === kitapcikType).map(({ puan }) => puan)

// An option is the bit 2 ** (option + 1): option 0 gives 2 and option 4 gives 32. The second round
// of taps takes both off and must end at the very key it began with.
test('a letter is on, beside others, and off again', () => {
  const ikisi = [d.harfDegistir(soru(3), 0), d.harfDegistir(soru(3), 4)]
  expect(bul(uygula(...ikisi), 3)).toMatchObject({ yanitType: 2 + 32 })
  expect(uygula(...ikisi, ...ikisi)).toEqual(bos)
})

// Without the guard a tap on the first letter of a cancelled question would make -1 + 2 = 1 of it,
// and it would count as correct for everybody.
test.each([1, -1] as const)('a late tap on a letter leaves a special answer (%d)', yanitType => {
  const anahtar = uygula(d.ozelYanitVer(soru(3), yanitType))
  expect(d.harfDegistir(soru(3), 0)(anahtar)).toEqual(anahtar)
})

describe('points', () => {
  test('of a cancelled question go to the others, and come back', () => {
    const iptal = uygula(d.ozelYanitVer(soru(1), -1))
    // The list stays worth 100, now shared by 19. Adding these fractions up may miss 100 by a
    // hair, so the exact 5 below depends on the sum being rounded to nine decimals.
    expect(puanlar(iptal)).toEqual([0, ...Array(19).fill(100 / 19)])
    expect(puanlar(d.ozelYanitVer(soru(1), 0)(iptal))).toEqual(Array(20).fill(5))
    expect(puanlar(iptal, B)).toEqual(Array(20).fill(5))
  })
  test('are back after all questions were cancelled', () => {
    const hepsi = bos.filter(s => s.kitapcikType === 0)
    // When the last one goes, no points are left to add up. The first question restored therefore
    // starts from what the list began with and gets all 100, the second makes it 50 each, and so
    // on down to 5.
    const iptal = uygula(...hepsi.map(s => d.ozelYanitVer(s, -1)))
    expect(puanlar(iptal)).toEqual(Array(20).fill(0))
    const geri = hepsi.reduce((anahtar, s) => d.ozelYanitVer(s, 0)(anahtar), iptal)
    expect(puanlar(geri)).toEqual(Array(20).fill(5))
  })
  test('set one by one are shared again when a question counts as correct', () => {
    // 19 questions of 5 and one of 9 make 104, and 104 / 20 = 5.2. The question that counts as
    // correct has its share too.
    const anahtar = uygula(d.puanVer(soru(2), 9), d.ozelYanitVer(soru(1), 1))
    expect(puanlar(anahtar)).toEqual(Array(20).fill(5.2))
  })
  test('stay as they were set when a sheet is read as the key', () => {
    // `cevapVer` shares points anew only where it has to bring a cancelled question back.
    const anahtar = uygula(d.puanVer(soru(2), 9), d.cevapVer(soru(1), 4), d.cevapVer(soru(2), 4))
    expect(puanlar(anahtar).slice(0, 3)).toEqual([5, 9, 5])
  })
  test('for a range reach the chosen booklets and no cancelled question', () => {
    const aralik = { dersler: [0], kitapciklar: [1], ilkSoru: 2, sonSoru: 4, puan: 7 }
    // Cancelling question 3 first raises the others to 100 / 19. The range then overwrites
    // questions 2 and 4 only and evens nothing out, so the list is no longer worth 100.
    const anahtar = uygula(d.ozelYanitVer(soru(3, B), -1), d.araligaPuanVer(aralik))
    expect(puanlar(anahtar, B).slice(0, 5)).toEqual([100 / 19, 7, 0, 7, 100 / 19])
    expect(puanlar(anahtar)).toEqual(puanlar(bos))
  })
  // First and last question, points together, points of one. From 10 to 9 there is no question to
  // divide by, and from 10 to 1 the count is negative: both give nothing, as do zero and a field
  // that holds no number.
  test.each([
    [1, 10, 25, 2.5],
    [4, 4, 3, 3],
    [1, 25, 27.5, 1.1],
    [1, 3, 100, 100 / 3],
    [10, 9, 5, undefined],
    [10, 1, 5, undefined],
    [1, 10, 0, undefined],
    [Number.NaN, 10, 5, undefined],
  ])('of one question, from %d to %d with %d together: %s', (ilk, son, toplam, tek) => {
    expect(d.tekSoruPuani(ilk, son, toplam)).toBe(tek)
    // The way back must hit the total exactly, though 25 * 1.1 is 27.500000000000004 in floating
    // point.
    if (tek) expect(d.toplamPuan(ilk, son, tek)).toBe(toplam)
  })
})

describe('a matched question', () => {
  // Question 7 of booklet B has a letter of its own first, which the match to question 2 of
  // booklet A takes away.
  const eslesmis = [d.harfDegistir(soru(7, B), 1), d.eslestir(soru(7, B), 2)]

  test('follows answer, points and cancelling of the first booklet', () => {
    const anahtar = uygula(...eslesmis, d.harfDegistir(soru(2), 3), d.puanVer(soru(2), 8))
    // Option 3 of the first booklet's question is 2 ** 4 = 16.
    expect(bul(anahtar, 7, B)).toMatchObject({ yanitType: 16, puan: 8 })
    const iptal = d.ozelYanitVer(soru(2), -1)(anahtar)
    expect(bul(iptal, 7, B)).toMatchObject({ yanitType: -1, puan: 0 })
  })
  test('takes no tap of its own', () => {
    const anahtar = uygula(...eslesmis)
    for (const degisiklik of [
      d.harfDegistir(soru(7, B), 0),
      d.ozelYanitVer(soru(7, B), 1),
      d.puanVer(soru(7, B), 1),
    ])
      expect(degisiklik(anahtar)).toEqual(anahtar)
  })
  test('takes its number from the others', () => {
    const nolar = d.eslestirilebilirNolar(uygula(...eslesmis), B)
    // 2 is taken, which leaves 1 and the 18 numbers from 3 to 20.
    expect(nolar).toEqual([1, ...Array.from({ length: 18 }, (_, i) => i + 3)])
  })
  test('has no answer without its match, and points again if it was cancelled', () => {
    // The match was cancelled and so worth 0. Freed, the question gets a twentieth of the first
    // booklet's 100 points.
    const anahtar = uygula(...eslesmis, d.ozelYanitVer(soru(2), -1), d.eslesmeyiSil(soru(7, B)))
    expect(bul(anahtar, 7, B)).toMatchObject({ referansSoruNo: 0, yanitType: 0, puan: 5 })
  })
})

test('a booklet that is no longer matched is worth what it was', () => {
  // Matched in reverse, so cancelling question 1 of booklet A hits question 20 of booklet B. Freed
  // one by one, 19 questions keep 100 / 19 and the last gets 5, together 105. Only when no match
  // is left is that seen and 100 shared again.
  const eslestirmeler = bos.filter(s => s.kitapcikType === 1).map(s => d.eslestir(s, 21 - s.soruNo))
  const anahtar = uygula(...eslestirmeler, d.ozelYanitVer(soru(1), -1))
  expect(d.eslesmeleri(anahtar, B)).toHaveLength(20)
  expect(puanlar(d.eslesmeleriSil(B)(anahtar), B)).toEqual(Array(20).fill(5))
})

test('a booklet that is to be matched loses its own answers', () => {
  // Both booklets have the same letter at 7, so clearing the wrong list would show.
  const anahtar = uygula(d.harfDegistir(soru(7, B), 1), d.harfDegistir(soru(7), 1))
  expect(d.kendiCevaplari(anahtar, B)).toMatchObject([{ soruNo: 7 }])
  expect(d.kendiCevaplariniSil(B)(anahtar)).toEqual(uygula(d.harfDegistir(soru(7), 1)))
})

test('a sheet that the teacher has filled in is the key of its booklet', () => {
  const sinav = yeniKayit(sinavTablosu, { id: 1, soruSayisi: 20 })
  const optikForm = { ...yeniKayit(optikFormTablosu, { sinavType: 1 }), ...FORM }
  const onceki = uygula(
    d.eslestir(soru(1, B), 5),
    d.ozelYanitVer(soru(2, B), -1),
    d.harfDegistir(soru(3, B), 4),
    d.harfDegistir(soru(3), 4),
  )
  const formSeti = { sinav, optikForm, dersler: [], kitapciklar: ['A', 'B'], anahtar: onceki }
  // Options by question, with -1 for none: the sheet answers 1, 2 and 4 and leaves 3 empty.
  const sonuclar = [yeniKayit(kagitDersSonucTablosu, { cevaplar: '1,0,-1,3' })]
  const kagit = { ...yeniKayit(kagitTablosu, { kitapcikType: 1 }), sonuclar }
  // Only what would be lost is named: the cancelling of 2 and the letter of 3. Question 1 is
  // matched to one without an answer, and 4 had none.
  expect(degisecekCevaplar(formSeti, kagit).map(({ soruNo }) => soruNo)).toEqual([2, 3])
  // The expected key is built from letters alone, so the match, the cancelling and their effect on
  // the points must be gone, while booklet A keeps its letter.
  expect(okunanAnahtar(formSeti, kagit)(onceki)).toEqual(
    uygula(
      d.harfDegistir(soru(1, B), 1),
      d.harfDegistir(soru(2, B), 0),
      d.harfDegistir(soru(4, B), 3),
      d.harfDegistir(soru(3), 4),
    ),
  )
})
