/*
 * Checks the arithmetic and the ownership rules that turn papers into e-Okul scores, and the text
 * in which scores travel by hand. kagit builds papers with one result per lesson, and sahibi
 * stands in for the search for owners by trusting the number on the paper. The last two tests go
 * further and read the text back with the functions of the bookmark's side.
 */
import { expect, test } from 'vitest'
import { numaraOku } from '../../exam/kagitNumarasi'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yeniKayit } from '../../model/tablo'
import { kagitDersSonucTablosu, kagitTablosu, ogrenciTablosu } from '../../model/tablolar'
import { notSutunlari, puanMetniniOku, puanPlaniYap } from '../dugme/notSayfasi'
import { sayfaYap } from '../sayfalar/sayfaOkuma'
import { grupPuanlari, puanMetni, sinavPuanlari } from './puanlar'

/**
 * Gives each paper an id of its own, also when several carry the same number.
 */
let sonId = 0
const kagit = (numara: string, ...puanlar: readonly number[]) => ({
  ...yeniKayit(kagitTablosu, { id: ++sonId, numara, adSoyad: `Öğrenci ${numara}` }),
  sonuclar: puanlar.map(puan => yeniKayit(kagitDersSonucTablosu, { puan })),
})

/** As long as nobody's number or name is in doubt, the papers tell whose they are. */
const sahibi = (kagit: SonucluKagit) =>
  numaraOku(kagit.numara)
    ? yeniKayit(ogrenciTablosu, {
        ...kagit,
        id: numaraOku(kagit.numara),
        numara: numaraOku(kagit.numara),
      })
    : undefined

// Lessons are added up first and rounded once: 40.2 + 30.2 = 70.4 gives 70, while 40.3 + 30.2 =
// 70.5 gives 71. The bounds 0 and 100 hold for the result, and NaN ends as 0.
test.each([
  [[100.5], 100],
  [[-3], 0],
  [[Number.NaN], 0],
  [[40.2, 30.2], 70],
  [[40.3, 30.2], 71],
  // 50.49999999999999
  [[16.83, 16.83, 16.84], 51],
])('the lessons %j of a paper make the score %i', (puanlar, beklenen) => {
  expect(sinavPuanlari([kagit('12', ...puanlar)], sahibi).puanlar[0]!.puan).toBe(beklenen)
})

// Here rounding goes up, twice: 70.2 and 80.1 become 71 and 81, whose mean is 76. 70 and 71 have
// the mean 70.5, which becomes 71.
test.each([
  [[[70.2], [80.1]], 76],
  [[[70], [71]], 71],
  // 50.00000000000001
  [[[16.67, 33.33 + 7e-15]], 50],
])('the exams %j of a group make the mean %i', (sinavlar, beklenen) => {
  const { puanlar } = grupPuanlari(
    sinavlar.map(puan => [kagit('12', ...puan)]),
    sahibi,
  )
  expect(puanlar).toEqual([{ numara: '12', adSoyad: 'Öğrenci 12', puan: beklenen }])
})

test('the later paper of a student counts in an exam, both do in a group, and the number is named', () => {
  // "0012" and "12" are one student. He stays in first place, where his first paper stood, but the
  // exam takes his later 60. The group takes (50 + 60) / 2 = 55. The repeated number is reported
  // as written on the first paper.
  const kagitlar = [kagit('0012', 50), kagit('7', 90), kagit('12', 60)]
  expect(sinavPuanlari(kagitlar, sahibi)).toMatchObject({
    puanlar: [
      { numara: '12', puan: 60 },
      { numara: '7', puan: 90 },
    ],
    tekrarlananlar: ['0012'],
  })
  expect(grupPuanlari([kagitlar], sahibi).puanlar.map(({ puan }) => puan)).toEqual([55, 90])
})

test('papers that are nobody’s for certain give no score, and are named', () => {
  const kagitlar = [kagit('', 50), kagit('12', 70), kagit('', 90)]
  for (const { puanlar, sahipsizler } of [
    sinavPuanlari(kagitlar, sahibi),
    grupPuanlari([kagitlar], sahibi),
  ]) {
    expect(puanlar.map(({ puan }) => puan)).toEqual([70])
    // Without a number the helper's name ends in a blank, which is trimmed off together with the
    // one before it.
    expect(sahipsizler).toEqual(['Öğrenci', 'Öğrenci'])
  }
})

test('of two students with one number each has his own score, and goes into the row with his name', () => {
  // The ids are 0 and 1 on purpose of the grouping: only undefined counts as nobody, so a student
  // with id 0 keeps his score.
  const ogrenciler = ['Ece Ak', 'Can Su'].map((adSoyad, id) =>
    yeniKayit(ogrenciTablosu, { id, numara: 12, adSoyad }),
  )
  const kagitlar = [90, 50].map((puan, i) => ({
    ...kagit('12', puan),
    adSoyad: ogrenciler[i]!.adSoyad,
  }))
  const { puanlar } = grupPuanlari([kagitlar, kagitlar], kagit =>
    ogrenciler.find(({ adSoyad }) => adSoyad === kagit.adSoyad),
  )
  expect(puanlar.map(({ puan }) => puan)).toEqual([90, 50])
  const sayfa = sayfaYap(
    '<html><body><table id="dgListem"><tr><td>12</td><td>CAN SU</td><td><input></td></tr></table></body></html>',
  )
  // In the text Ece stands under "12" and Can under "012", as a key can't occur twice. The page
  // has one row, with Can's name, so his 50 goes there and Ece's 90 goes nowhere.
  const { yazilacaklar } = puanPlaniYap(
    sayfa,
    notSutunlari(sayfa)[0]!,
    puanMetniniOku(puanMetni(puanlar))!,
  )
  expect(yazilacaklar.map(({ puan, soru }) => [puan, soru])).toEqual([[50, '']])
})

test('scores that go by hand arrive as they left, also with long numbers', () => {
  const { puanlar } = sinavPuanlari([kagit('12345678901', 50), kagit(' 12 ', 70)], sahibi)
  // The order turns round because JavaScript lists keys that are array indexes first, in rising
  // order. 12345678901 is too large for one and follows as an ordinary key. The blanks around 12
  // are gone already when the score is made.
  expect(puanMetniniOku(puanMetni(puanlar))?.map(({ numara, puan }) => [numara, puan])).toEqual([
    ['12', 70],
    ['12345678901', 50],
  ])
})
