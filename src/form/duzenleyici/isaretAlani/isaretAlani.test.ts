/*
 * Drives the controller of the area form without rendering anything. The store, the texts and a
 * few standard records are prepared once; after that ac opens a form and hands back yaz to change
 * fields and tamam to save. What tamam returns is either the saved record or the message shown
 * instead, so the tests of success and of refusal share one path.
 */
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../../public/assets/dil/tr.json'
import { gezgin } from '../../../common/katmanlar/gezgin'
import { bildirimler } from '../../../common/sorular/bildirimler'
import { OrtakMetinler, UygulamaMetinleri } from '../../../i18n/metinler'
import { yeniKayit } from '../../../model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../../model/tablolar'
import { kutuDeposunuBaslat } from '../../../store/kutular'
import { standartDersler, standartDesenler, standartKayitEkle } from '../../builtIn/standartVeriler'
import { OptikFormAlanEditController } from './OptikFormAlanEditController'

const TURKCE = 2
const MATEMATIK = 1

// The store is started before standard records are put into it. The texts come from the Turkish
// JSON files because the tests compare labels and messages word for word.
beforeAll(async () => {
  await kutuDeposunuBaslat()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  await standartKayitEkle(standartDesenler)
  await standartKayitEkle(standartDersler, [MATEMATIK, TURKCE])
  gezgin.bastanBasla(() => null)
})

const alan = (id: number, degerler: Partial<OptikFormAlanKayit>) =>
  yeniKayit(optikFormAlanTablosu, {
    id,
    formAlanType: 5,
    yonType: 2,
    desen: 'ABCD',
    bloktakiVeriSayisi: 5,
    etiket: 'Türkçe',
    ...degerler,
  })
const form = (sinavType: number, ...alanlar: OptikFormAlanKayit[]): OptikForm => ({
  ...yeniKayit(optikFormTablosu, { kagitType: 3, yonType: 2, sinavType }),
  alanlar,
})

async function ac(optikForm: OptikForm, kayit?: OptikFormAlanKayit) {
  const c = new OptikFormAlanEditController({ form: optikForm, kayit })
  // Both lists are awaited before the form starts, so that lessons and patterns are there when a
  // test makes its first change.
  await Promise.all([c.dersler.bekle(), c.desenler.bekle()])
  let cevap: readonly OptikFormAlanKayit[] | undefined
  c.form.baslat(sonuc => {
    cevap = sonuc
  })
  return {
    c,
    yaz: (degisen: Partial<OptikFormAlanKayit>) => c.form.yaz(degisen),
    async tamam() {
      // A notice left from before would otherwise be taken for the answer to this save.
      bildirimler.temizle()
      await c.form.kaydet()
      // The callback given to baslat fills cevap; when it wasn't called, the visible notice tells
      // why.
      return cevap?.[0] ?? bildirimler.gorunen?.mesaj
    },
  }
}

test('a kind or lesson that is chosen writes the label, and the area lies where there is room', async () => {
  const { c, yaz, tamam } = await ac(form(2, alan(1, { dersId: TURKCE })))
  yaz({ formAlanType: 5, yonType: 2 })
  expect(c.form.kayit.etiket).toBe('')
  yaz({ dersId: MATEMATIK })
  yaz({ desen: 'ABCDE', bloktakiVeriSayisi: 10 })
  expect(await tamam()).toMatchObject({ etiket: 'Matematik', x: 5, y: 0, blokSayisi: 1 })
})

test('a number is marked with digits, and a place that was typed stays', async () => {
  const { c, yaz, tamam } = await ac(form(1))
  // Goes in as text with an Arabic-Indic seven and has to come out as the number 7. On this empty
  // form the first free place would be x 0, so a 7 in the result shows that the typed place was
  // kept.
  c.form.metniYaz({ alan: 'x', etiket: 'solBosluk', klavye: 'numeric' }, '٧')
  yaz({ formAlanType: 2, yonType: 1, bloktakiVeriSayisi: 4 })
  expect(c.desenleri(2)).toEqual(['0123456789'])
  // No pattern was written in this test: the digits were filled in for kind 2.
  expect(await tamam()).toMatchObject({ desen: '0123456789', x: 7, y: 0, etiket: 'Öğrenci no' })
})

test('the pattern of an area stays among the choices when it was deleted', async () => {
  const { c, tamam } = await ac(form(1), alan(1, { desen: 'XYZ' }))
  // The form has no areas here; XYZ comes with the record that is opened.
  expect(c.desenleri(5)).toContain('XYZ')
  expect(await tamam()).toMatchObject({ desen: 'XYZ' })
})

test.each<[string, OptikForm, Partial<OptikFormAlanKayit>, string]>([
  [
    'a lesson twice',
    form(2, alan(1, { dersId: TURKCE })),
    { dersId: TURKCE },
    'Türkçe Alanı zaten var',
  ],
  ['no length', form(1), { bloktakiVeriSayisi: 0 }, 'Blok uzunluğu girmediniz'],
  ['no lesson', form(2), {}, 'Gerekli alanları doldurun'],
  [
    'a first question 0',
    form(2),
    { dersId: TURKCE, ilkSoruNumarasi: 0 },
    'İlk soru numarası geçersiz',
  ],
])('%s is refused', async (_, optikForm, degerler, mesaj) => {
  const { yaz, tamam } = await ac(optikForm)
  // The row's values are spread last, over an otherwise complete area, so each row spoils one
  // thing. The row without a lesson changes nothing: on form(2) the absent dersId is enough.
  yaz({ formAlanType: 5, yonType: 2, desen: 'ABCD', bloktakiVeriSayisi: 5, ...degerler })
  expect(`${await tamam()}`.toLocaleLowerCase('tr')).toBe(mesaj.toLocaleLowerCase('tr'))
})
