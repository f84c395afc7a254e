/*
 * Checks the cards as data, before anything is laid out: places and their heading, marks against
 * the key, grouping of answers and counts of learning outcomes. Small example exams are built,
 * sometimes altered afterwards, and passed to karneleriOlustur. Expected values can be worked out
 * from the counts given for each paper, which are right, wrong and blank in that order.
 */
import { expect, test } from 'vitest'
import { ornekSinav } from '../../../test/ornekRapor'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { type CevapGrubu, karneleriOlustur } from './karneler'

// Awaited at the top level, so the store is ready before the first test is registered.
await kutuDeposunuBaslat()

/**
 * The default order '6' goes by the net, as the test of the headings below relies on.
 */
const karneler = (veri: SinavRaporVerisi, siralama = '6') =>
  karneleriOlustur(veri, { ...VARSAYILAN_SECENEKLER, siralama })
const ilkKarne = (veri: SinavRaporVerisi) => karneler(veri)[0]!.karneler[0]!
const kisi = { ad: 'Işıl', no: '1', sinif: '9-A' }
/**
 * Ali and Ece have equal results, and Ece has the lower number though she comes later. Can is in
 * another class with a weaker result.
 */
const girenler = [
  { ...kisi, ad: 'Ali', no: '10', cevaplar: [[4, 0, 0]] },
  { ...kisi, ad: 'Can', no: '9', sinif: '10-A', cevaplar: [[3, 0, 1]] },
  { ...kisi, ad: 'Ece', no: '2', cevaplar: [[4, 0, 0]] },
] as const

test('places are those in the whole exam, and equal ones follow one another', () => {
  // This order goes by student number: Ece with 2 stands before Ali with 10, which a comparison as
  // text would reverse. The places still go by result over both classes, so Ali keeps 1/3 and Can
  // gets 3/3. Class 9-A likewise precedes 10-A.
  const siniflar = karneler(ornekSinav({ Matematik: 4 }, girenler), '2')
  expect(
    siniflar.map(({ sinifAdi, karneler }) => [
      sinifAdi,
      ...karneler.map(k => `${k.adSoyad} ${k.sira}`),
    ]),
  ).toEqual([
    ['9-A', 'Ece 2/3', 'Ali 1/3'],
    ['10-A', 'Can 3/3'],
  ])
})

test.each([
  ['6', ''],
  ['1', ''],
  ['3', ' ('],
  ['ders:101', ' (Matematik)'],
  ['puan:SAY', ' (SAY)'],
])('a place that goes by something else than the net says so: %s', (siralama, olcu) => {
  const veri = ornekSinav({ Matematik: 4 }, girenler)
  const [netle] = karneler(veri)[0]!.karneler
  const [karne] = karneler(veri, siralama)[0]!.karneler
  expect(karne!.siraBasligi.slice(netle!.siraBasligi.length)).toContain(olcu)
  // Every string contains the empty one, so for the cases without a measure it is this comparison
  // that tests something.
  expect(karne!.siraBasligi === netle!.siraBasligi).toBe(olcu === '')
})

/** The key, and what the student has marked below it: wrong marks in small letters. */
const satirlar = ({ sorular }: CevapGrubu) => [
  sorular.map(({ anahtar }) => anahtar || '.').join(''),
  sorular.map(({ isaret, dogruMu }) => (dogruMu ? isaret : isaret.toLowerCase()) || '.').join(''),
]

test('each mark stands under its question, also where the key has no answer', () => {
  const veri = ornekSinav({ Matematik: 6 }, [{ ...kisi, cevaplar: [[3, 2, 1]] }])
  // The values stand for questions 1 to 6: 2 is A, 4 is B, 12 accepts B and C, -1 accepts any mark
  // and 0 means no answer. The papers were made before and keep their marks.
  const anahtar = veri.formSeti.anahtar.map(soru => ({
    ...soru,
    yanitType: [2, 0, 12, -1, 4, 2][soru.soruNo - 1]!,
  }))
  const karne = ilkKarne({ ...veri, formSeti: { ...veri.formSeti, anahtar } })
  // Marked were AAABB and nothing.
  expect(satirlar(karne.cevaplar[0]!)).toEqual(['A.BC*BA', 'AaaBB.'])
  // Undefined appears for two reasons: question 2 has no answer in the key, and question 6 has no
  // mark. Question 3 is wrong, since A is neither B nor C.
  expect(karne.satirlar[0]!.sorular.map(({ dogruMu }) => dogruMu)).toEqual([
    true,
    undefined,
    false,
    true,
    true,
    undefined,
  ])
})

test('with six options the last one is F', () => {
  const veri = ornekSinav({ Matematik: 1 }, [{ ...kisi, cevaplar: [[1, 0, 0]] }])
  const { optikForm } = veri.formSeti
  // Marks are stored as positions from zero, so the 5 below is the sixth letter. It appears as a
  // small f because the key says A.
  const alanlar = optikForm.alanlar!.map(alan => ({ ...alan, desen: 'ABCDEF' }))
  const kagitlar = veri.kagitlar.map(kagit => ({
    ...kagit,
    sonuclar: kagit.sonuclar.map(sonuc => ({ ...sonuc, cevaplar: '5' })),
  }))
  const formSeti = { ...veri.formSeti, optikForm: { ...optikForm, alanlar } }
  expect(satirlar(ilkKarne({ ...veri, formSeti, kagitlar }).cevaplar[0]!)).toEqual(['A', 'f'])
})

// A row holds at most 40 questions in the first case, so 60 become 40 and 20. In the second,
// Sosyal has 1 + 2 = 3 questions: those of Ek Sosyal are left out.
test.each<[string, number, Record<string, number>, [string, number][]]>([
  [
    'a long lesson goes on in a second row',
    0,
    { Kimya: 60, Tarih: 20 },
    [
      ['Kimya', 40],
      ['Kimya', 20],
      ['Tarih', 20],
    ],
  ],
  [
    'a TYT puts its lessons together',
    2,
    { TÜRKÇE: 4, Tarih: 1, Felsefe: 2, 'Ek Sosyal': 2, Matematik: 4, Fizik: 3 },
    [
      ['Türkçe', 4],
      ['Sosyal', 3],
      ['Matematik', 4],
      ['Fen', 3],
    ],
  ],
])('%s', (_, denemeType, dersler, beklenen) => {
  const cevaplar = Object.values(dersler).map(sayi => [sayi, 0, 0] as const)
  const veri = ornekSinav(dersler, [{ ...kisi, cevaplar }], { denemeType })
  expect(ilkKarne(veri).cevaplar.map(({ ad, sorular }) => [ad, sorular.length])).toEqual(beklenen)
})

test('a learning outcome counts the questions that test it', () => {
  const kazanim = (id: number, kazanim: string) => ({
    id,
    kazanim,
    kazanimGrupId: 0,
    degisimZamani: 0,
  })
  const soru = (soruNo: number, kazanimId: number) => ({
    id: soruNo,
    degisimZamani: 0,
    sinavId: 1,
    dersId: 101,
    soruNo,
    kazanimId,
  })
  // Questions 1 and 2 are right, 3 and 4 wrong, 5 blank. Kümeler is tested by 1, 3 and 5 and gets
  // one of each; Kesirler has only the wrong 4. Question 2 points to outcome 0, which does not
  // exist, and counts nowhere.
  const veri = ornekSinav({ Matematik: 5 }, [{ ...kisi, cevaplar: [[2, 2, 1]] }], {
    kazanimlar: [kazanim(7, 'Kümeler'), kazanim(8, 'Kesirler')],
    soruKazanimlari: [soru(1, 7), soru(3, 7), soru(5, 7), soru(4, 8), soru(2, 0)],
  })
  expect(ilkKarne(veri).satirlar[0]!.kazanimlar).toEqual([
    { kazanim: 'Kümeler', dogru: 1, yanlis: 1, bos: 1 },
    { kazanim: 'Kesirler', dogru: 0, yanlis: 1, bos: 0 },
  ])
})
