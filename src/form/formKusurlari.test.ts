/*
 * Checks which faults `formKusurlari` finds in a form, in which order, and which areas it blames.
 * Small builders make areas of known size on an A5 sheet, so that a case can be placed to the
 * cell. `kusurlar` then shortens each fault to its text key and the positions of its areas. One
 * table holds forms that must pass, the other forms with their exact faults.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import {
  type BilgilendirmeAlani,
  bilgilendirmeAlaniTablosu,
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../model/tablolar'
import { varsayilanOptikFormlar } from './builtIn/hazirFormlar'
import { formKusurlari } from './formKusurlari'

type Alan = Partial<OptikFormAlanKayit>
/** Six columns wide and eleven lines high. */
const cevaplar = (alan: Alan = {}): Alan => ({
  formAlanType: 5,
  yonType: 2,
  bloktakiVeriSayisi: 10,
  desen: 'ABCDE',
  etiket: 'Cevaplar',
  ...alan,
})
/**
 * Eleven columns wide, a box to write in and ten digits, and five lines high with its label.
 */
const numara = (alan: Alan = {}): Alan =>
  cevaplar({ formAlanType: 2, desen: '0123456789', bloktakiVeriSayisi: 4, etiket: 'No', ...alan })
const ders = (dersId: number, alan: Alan = {}): Alan =>
  cevaplar({ dersId, etiket: `Ders ${dersId}`, ...alan })

/** A5 upright has 26 columns and 36 lines. */
const form = (
  alanlar: readonly Alan[],
  degerler: Partial<OptikForm> = {},
  ...bilgiler: Partial<BilgilendirmeAlani>[]
): OptikForm => ({
  ...yeniKayit(optikFormTablosu, { kagitType: 3, yonType: 2, sinavType: 1, ...degerler }),
  alanlar: alanlar.map(alan => yeniKayit(optikFormAlanTablosu, alan)),
  bilgilendirmeAlanlari: bilgiler.map(alan =>
    yeniKayit(bilgilendirmeAlaniTablosu, {
      tur: 1,
      metin: 'Not',
      genislik: 6,
      yukseklik: 2,
      ...alan,
    }),
  ),
})
/**
 * Any `sinavType` but 1 means several lessons, and then each answer area needs a `dersId` of at
 * least 1.
 */
const DENEME = { sinavType: 2 }

/** The texts' keys, with the places of what they concern. */
const kusurlar = (denenen: OptikForm) => {
  // Marking areas come first, then texts and photos: after one area, the first text is number 1.
  // `indexOf` compares by identity, so this works only while faults carry the form's own objects
  // and not copies.
  const ogeler = [...denenen.alanlar!, ...denenen.bilgilendirmeAlanlari!]
  return formKusurlari(denenen).map(kusur =>
    [kusur.metin[0], ...kusur.ogeler.map(oge => ogeler.indexOf(oge as never))].join(' '),
  )
}

test.each(['turkce', 'latin'] as const)('ready-made forms pass: %s', alfabe => {
  // The form's id goes in front of the keys, so a failure names the form at once.
  const hatalilar = varsayilanOptikFormlar(() => alfabe).flatMap(hazir =>
    formKusurlari(hazir).map(({ metin }) => [hazir.id, ...metin]),
  )
  expect(hatalilar).toEqual([])
})

// These sit right at the limits: 20 + 6 columns fill the 26, and 25 + 11 lines fill the 36. A text
// may touch an area from the left or from above; only below it and at its right must a cell stay
// free.
test.each<[string, OptikForm]>([
  [
    'areas that touch each other and the edges',
    form([cevaplar({ x: 20, y: 25 }), numara({ x: 9, y: 25 })]),
  ],
  ['a text right before an area', form([cevaplar({ x: 6 })], {}, {})],
  ['a text one line below an area', form([cevaplar()], {}, { y: 12 })],
  ['a text right above an area', form([cevaplar({ y: 2 })], {}, {})],
  ['several lessons', form([ders(1), ders(2, { x: 6 })], DENEME)],
])('nothing is wrong with %s', (_, denenen) => {
  expect(kusurlar(denenen)).toEqual([])
})

test.each<[string, OptikForm, string[]]>([
  ['no area', form([]), ['itemBulunmuyor']],
  ['no answers', form([numara()]), ['itemBulunmuyor']],
  [
    'two answer areas for one lesson',
    form([cevaplar(), cevaplar({ x: 6 })]),
    ['adetItemEklendi 0 1'],
  ],
  ['one cell beyond the edge', form([cevaplar({ x: 21 })]), ['itemAlanaSigmiyor 0']],
  ['a million blocks', form([cevaplar({ blokSayisi: 1e6 })]), ['itemAlanaSigmiyor 0']],
  ['one shared cell', form([cevaplar(), numara({ x: 5, y: 10 })]), ['alan1alan2UstUsteGeldi 0 1']],
  ['a text over bubbles', form([cevaplar()], {}, { y: 10 }), ['alan1alan2UstUsteGeldi 0 1']],
  [
    'a text right below an area',
    form([cevaplar()], {}, { x: 5, y: 11 }),
    ['alan1alan2ArasindaBoslukBirakin 0 1'],
  ],
  [
    'a text right behind an area',
    form([cevaplar()], {}, { x: 6, y: 10 }),
    ['alan1alan2ArasindaBoslukBirakin 0 1'],
  ],
  ['one symbol', form([cevaplar({ desen: 'A' })]), ['itemSecmediniz 0']],
  ['no size', form([cevaplar({ bloktakiVeriSayisi: 0 })]), ['itemBelirlemediniz 0']],
  [
    'a number marked with letters',
    form([cevaplar(), numara({ x: 7, desen: 'AB' })]),
    ['itemGecersiz 1'],
  ],
  ['question 0', form([cevaplar({ ilkSoruNumarasi: 0 })]), ['itemGecersiz 0']],
  [
    'an answer area without lesson, and a lesson twice',
    form([cevaplar(), ders(1, { x: 6 }), ders(1, { x: 12 })], DENEME),
    ['itemSecmediniz 0', 'itemZatenMevcut 1 2'],
  ],
  [
    'two photos',
    form([cevaplar()], {}, { x: 7, tur: 2 }, { x: 13, tur: 2 }),
    ['itemZatenMevcut 1 2'],
  ],
])('%s is told, with the areas that it concerns', (_, denenen, beklenen) => {
  // The whole list is compared, so a case must have no side faults, and the order counts.
  expect(kusurlar(denenen)).toEqual(beklenen)
})
