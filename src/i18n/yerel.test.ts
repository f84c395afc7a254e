/*
 * Checks how the app's locale is chosen and what follows from it: text direction, tag, file names
 * and the entry in the language list. The tests share one store and one phone locale, so what one
 * of them saves is still there for the next.
 */
import { beforeAll, expect, test } from 'vitest'
import { kutuDeposunuBaslat, kutular } from '../store/kutular'
import { dilAra, dilKaydiBul, gecerliDilKaydi } from './diller'
import {
  dilDosyasiAdaylari,
  dilEtiketi,
  dilTurkceMi,
  getMetinYonu,
  metinYonuAyari,
  platformYereliniAyarla,
  uygulamaYereli,
  yereliKaydet,
} from './yerel'

beforeAll(kutuDeposunuBaslat)

// This has to run before a language is saved, since its first lines expect no locale at all and
// then the phone's.
test('the app follows the phone until a language is chosen, which then stands alone', () => {
  expect([getMetinYonu(), dilTurkceMi()]).toEqual(['ltr', false])
  platformYereliniAyarla('ar-SA')
  expect(getMetinYonu()).toBe('rtl')
  platformYereliniAyarla('tr')
  expect([getMetinYonu(), dilTurkceMi()]).toEqual(['ltr', true])
  yereliKaydet({ dilKodu: 'de' })
  // The second save reuses the key of the first entry, which is why one entry remains below.
  yereliKaydet({ dilKodu: 'sr', yaziKodu: 'Latn' })
  expect(dilEtiketi(uygulamaYereli())).toBe('sr-Latn')
  expect(kutular.dil.girdiler).toHaveLength(1)
})

// Direction 5 is neither 1 nor 2, so the language decides, as with 0.
test.each([
  ['ar', 0, 'rtl'],
  // Its texts are English.
  ['iw', 0, 'ltr'],
  ['hi', 0, 'ltr'],
  ['ar', 1, 'ltr'],
  ['tr', 2, 'rtl'],
  ['ar', 5, 'rtl'],
])('texts in "%s" with direction %i run %s', (dilKodu, secim, yon) => {
  yereliKaydet({ dilKodu })
  metinYonuAyari.yaz(secim)
  expect(getMetinYonu()).toBe(yon)
})

// Old codes are replaced before anything is looked up, and a null script drops out of the tag.
test.each([
  [{ dilKodu: 'tr', ulkeKodu: 'TR' }, 'tr-TR', ['tr_TR', 'tr'], 'Turkish'],
  [{ dilKodu: 'iw' }, 'he', ['he'], 'Hebrew(he)'],
  [{ dilKodu: 'in', yaziKodu: null }, 'id', ['id'], 'Indonesia'],
  [{ dilKodu: 'kmr' }, 'kmr', ['kmr'], 'Kurdish'],
  [{ dilKodu: 'pt', ulkeKodu: 'PT' }, 'pt-PT', ['pt_PT', 'pt'], 'Portuguese'],
  [{ dilKodu: 'sr', yaziKodu: 'Latn' }, 'sr-Latn', ['sr_Latn', 'sr'], 'Serbian'],
  [
    { dilKodu: 'zh', yaziKodu: 'Hant', ulkeKodu: 'TW' },
    'zh-Hant-TW',
    ['zh_Hant_TW', 'zh_Hant', 'zh'],
    'Traditional Chinese',
  ],
])('%o has its tag, its files and its place among the languages', (yerel, etiket, dosyalar, ad) => {
  expect(dilEtiketi(yerel)).toBe(etiket)
  expect(dilDosyasiAdaylari(etiket)).toEqual(dosyalar)
  expect(dilKaydiBul(yerel)?.ingilizceAd).toBe(ad)
})

test('between entries of one language the country decides, then the order', () => {
  expect(dilKaydiBul({ dilKodu: 'pt', ulkeKodu: 'PT' })?.ad).toBe('Português (Portugal)')
  // Neither Portuguese entry names Angola, so both score 2 and the earlier row wins.
  expect(dilKaydiBul({ dilKodu: 'pt', ulkeKodu: 'AO' })?.ad).toBe('Português (Brasil)')
  expect(dilKaydiBul({ dilKodu: 'zh' })?.ad).toBe('简体中文')
})

test('a language that the app does not offer shows as English, marked as the system’s', () => {
  yereliKaydet({ dilKodu: 'eo' })
  expect(gecerliDilKaydi()).toMatchObject({ dil: { dilKodu: 'en' }, sistemMi: true })
  // The same English entry comes back, but now as a real match, so the flag is off.
  yereliKaydet({ dilKodu: 'en' })
  expect(gecerliDilKaydi().sistemMi).toBe(false)
})

test('a language is found by its own name, its English name and its code', () => {
  const bul = (aranan: string) => dilAra(aranan).map(dil => dil.dilKodu)
  expect(bul('TÜRKÇE')).toEqual(['tr'])
  expect(bul('italıan')).toEqual(['it'])
  expect(bul('kmr')).toEqual(['kmr'])
})
