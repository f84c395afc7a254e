/*
 * Checks how an exam, a form and the stored entries become a whole answer key. Small builders make
 * areas, entries and exams that differ from their defaults in a few fields, and nearly every test
 * hands them to `anahtariTamamla` and compares the list that comes back. The ready-made forms are
 * checked against the printed layout instead of written-out values. Only the platform's language
 * is shared state, and the first test sets it itself.
 */
import { describe, expect, test } from 'vitest'
import { alanTurleri, formSoruSayisi } from '../../form/alanOlculeri'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { formYerlesimiOlustur } from '../../form/formYerlesimi'
import { platformYereliniAyarla } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import {
  type CevapAnahtariSoru,
  cevapAnahtariTablosu,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
} from '../../model/tablolar'
import { type AnahtarFormu, anahtariTamamla, secenekHarfleri } from './cevapAnahtari'

const alan = (degerler: Partial<OptikFormAlanKayit>) =>
  yeniKayit(optikFormAlanTablosu, { formAlanType: 5, blokSayisi: 1, desen: 'ABCD', ...degerler })
const kitapcik = alan({ formAlanType: 4, bloktakiVeriSayisi: 1, desen: 'AB' })
/**
 * The id is above 0, which marks an entry as stored; entries that the key fills in have id 0.
 */
const soru = (soruNo: number, degerler: Partial<CevapAnahtariSoru> = {}) =>
  yeniKayit(cevapAnahtariTablosu, {
    id: soruNo + 1000,
    sinavId: 1,
    soruNo,
    yanitType: 2,
    ...degerler,
  })
const sorular = (adet: number, degerler: Partial<CevapAnahtariSoru>) =>
  Array.from({ length: adet }, (_, sira) => soru(sira + 1, degerler))

/**
 * Answers areas count only if they fit on the sheet, so even these small forms need a paper size.
 */
const A4 = { kagitType: 4, yonType: 2 }
/**
 * With `sinavType` 1 the exam's question count decides, not the 30 places of the area.
 */
const TEK: AnahtarFormu = { ...A4, sinavType: 1, alanlar: [alan({ bloktakiVeriSayisi: 30 })] }
const sinav = (soruSayisi = 0) => ({ id: 1, soruSayisi })
const puanlar = (anahtar: CevapAnahtariSoru[]) => anahtar.map(({ puan }) => puan)

test.each(['tr', 'en'])(
  'every ready-made form gives a key with the questions and letters that stand on its sheet (%s)',
  dil => {
    platformYereliniAyarla(dil)
    for (const form of varsayilanOptikFormlar()) {
      const anahtar = anahtariTamamla(sinav(formSoruSayisi(form)), form, [])
      // The same list read from the bubbles of the layout: lesson, printed number and letters of
      // each question.
      const sayfadakiler = formYerlesimiOlustur(form)
        .alanlar.filter(({ alan }) => alan.formAlanType === alanTurleri.cevaplar)
        .flatMap(({ alan: { dersId }, numaralar, baloncuklar }) =>
          numaralar.map(({ metin }, sira) => [
            dersId,
            Number(metin),
            baloncuklar[sira]!.map(baloncuk => baloncuk.metin).join(''),
          ]),
        )
      // Without this, an empty layout would match an empty key.
      expect(sayfadakiler.length).toBeGreaterThan(9)
      // Each form must offer four booklets; with fewer, the filter would find nothing for the last
      // ones.
      for (const kitapcik of [0, 1, 2, 3])
        expect(
          anahtar
            .filter(({ kitapcikType }) => kitapcikType === kitapcik)
            .map(({ dersId, soruNo }) => [dersId, soruNo, secenekHarfleri(form, dersId).join('')]),
          form.ad,
        ).toEqual(sayfadakiler)
    }
  },
)

describe('the points of an exam without lessons', () => {
  test('add up to 100 again after its question count has changed', () => {
    const yirmi = sorular(20, { puan: 5 })
    // 20 · 5 is 100, an equal share, so 100 is shared anew: 100 / 25 = 4, and below 100 / 10 = 10.
    expect(puanlar(anahtariTamamla(sinav(25), TEK, yirmi))).toEqual(Array(25).fill(4))
    expect(puanlar(anahtariTamamla(sinav(10), TEK, yirmi))).toEqual(Array(10).fill(10))
    expect(anahtariTamamla(sinav(20), TEK, yirmi)).toEqual(yirmi)
  })
  test('leave out a cancelled question', () => {
    const kayitlilar = [soru(1, { yanitType: -1, puan: 0 }), soru(2, { puan: 100 })]
    // Question 2 alone holds all 100 points, which still is an equal share. The new one joins it:
    // 100 / 2 = 50.
    expect(puanlar(anahtariTamamla(sinav(3), TEK, kayitlilar))).toEqual([0, 50, 50])
  })
  test('stay as the teacher has set them', () => {
    const kayitlilar = [soru(1, { puan: 60 }), soru(2, { puan: 40 })]
    // 60 and 40 aren't equal, so they stay, and each missing question gets 100 / 4 = 25. The total
    // may then exceed 100.
    expect(puanlar(anahtariTamamla(sinav(4), TEK, kayitlilar))).toEqual([60, 40, 25, 25])
  })
})

test('a matched question has answer and points of the first booklet, and none without its match', () => {
  const form = { ...TEK, alanlar: [kitapcik, ...TEK.alanlar!] }
  const kayitlilar = [
    soru(1, { yanitType: 4, puan: 70 }),
    soru(2, { yanitType: -1, puan: 30 }),
    // What older versions have copied.
    soru(1, { id: 5, kitapcikType: 1, referansSoruNo: 2, yanitType: 8, puan: 1 }),
    soru(2, { id: 6, kitapcikType: 1, referansSoruNo: 9, yanitType: 8, puan: 1 }),
  ]
  // The first two entries are the first booklet's. Question 1 of the second takes -1 and 30 from
  // question 2; question 2 refers to 9, which doesn't exist, so its answer becomes 0.
  expect(anahtariTamamla(sinav(2), form, kayitlilar).slice(2)).toMatchObject([
    { yanitType: -1, puan: 30 },
    { yanitType: 0 },
  ])
})

test('entries that the form has no place for do not count', () => {
  const form = {
    ...A4,
    sinavType: 2,
    alanlar: [alan({ dersId: 7, bloktakiVeriSayisi: 2, ilkSoruNumarasi: 5 })],
  }
  // In turn: one that fits, a number before the area's first, one without a lesson, and one of a
  // booklet that the form doesn't ask for.
  const kayitlilar = [
    soru(5, { dersId: 7 }),
    soru(4, { dersId: 7 }),
    soru(5),
    soru(6, { dersId: 7, kitapcikType: 1 }),
  ]
  // Lesson 7 has two stored numbers and two places, but 4 isn't 6, so the count alone can't tell
  // that the questions are the same.
  expect(anahtariTamamla(sinav(), form, kayitlilar)).toMatchObject([
    { id: 1005, soruNo: 5, yanitType: 2 },
    { id: 0, soruNo: 6, yanitType: 0, puan: 1, dersId: 7, kitapcikType: 0 },
  ])
})

test('two areas of one lesson have one key, and an area that no page can hold has none', () => {
  const alanlar = [
    alan({ dersId: 7, bloktakiVeriSayisi: 2, ilkSoruNumarasi: 11 }),
    alan({ dersId: 7, bloktakiVeriSayisi: 2 }),
    alan({ dersId: 8, blokSayisi: 1_000_000, bloktakiVeriSayisi: 1000 }),
  ]
  // If the third area weren't left out, numbers for a billion questions would be listed.
  const anahtar = anahtariTamamla(sinav(), { ...A4, sinavType: 2, alanlar }, [])
  expect(anahtar.map(({ soruNo }) => soruNo)).toEqual([1, 2, 11, 12])
})

test('each lesson has the letters of its own area', () => {
  const alanlar = [
    alan({ dersId: 7, bloktakiVeriSayisi: 2 }),
    alan({ dersId: 8, bloktakiVeriSayisi: 2, desen: 'ABCDE' }),
  ]
  const harfler = (dersId: number) => secenekHarfleri({ ...A4, sinavType: 2, alanlar }, dersId)
  expect(harfler(7).join('')).toBe('ABCD')
  expect(harfler(8).join('')).toBe('ABCDE')
})

test('of a question that was stored twice, the later entry counts', () => {
  // The later entry is the one with the higher id, wherever it stands in the list.
  const kayitlilar = [soru(1, { id: 9, yanitType: 8 }), soru(1, { id: 3, yanitType: 4 })]
  expect(anahtariTamamla(sinav(1), TEK, kayitlilar)).toMatchObject([{ id: 9, yanitType: 8 }])
})
