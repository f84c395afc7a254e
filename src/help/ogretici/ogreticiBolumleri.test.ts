/*
 * Checks which names each sectioning function yields, and in which order, for five tutorials and
 * three topics prepared once by aramayaHazirla. The sections compare against the app version at
 * each call, so it is set before any test runs.
 */
import { expect, test } from 'vitest'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ogreticiGrupTablosu, ogreticiTablosu } from '../../model/icerikTablolari'
import { yeniKayit } from '../../model/tablo'
import {
  aramayaHazirla,
  type Bolumleyici,
  konuBolumleri,
  tumBolumler,
  yenilikBolumleri,
} from './ogreticiBolumleri'

const ogretici = (baslik: string, degerler: object = {}) =>
  yeniKayit(ogreticiTablosu, { baslik, ...degerler })
const konu = (id: number, ad: string, sira: number) =>
  yeniKayit(ogreticiGrupTablosu, { id, ad, sira })

/**
 * Form and Alan share place 2, so their names decide and Alan comes first. Yarın needs 2.10.1, one
 * step above the version set below, and so is missing from every expected result.
 */
const icerik = aramayaHazirla({
  ogreticiler: [
    ogretici('Kağıt 10', { tur: 1, grupId: 1 }),
    ogretici('Kağıt 9', { tur: 3, surum: '2.4' }),
    ogretici('Işık', { tur: 2, aciklama: 'Optik form', surum: '2.3.15' }),
    ogretici('Anahtar', { tur: 4, anahtarKelimeler: 'cevap', surum: '2.10.0' }),
    ogretici('Yarın', { tur: 3, surum: '2.10.1' }),
  ],
  gruplar: [konu(1, 'Zil', 1), konu(2, 'Form', 2), konu(3, 'Alan', 2)],
})
UygulamaYapilandirma.surum = '2.10.0'

/**
 * One string per section, topics before tutorials; a section without entries gives '' and still
 * holds its place.
 */
const gorulen = (bolumle: Bolumleyici, aranan = '') =>
  bolumle(icerik, aranan).map(({ konular = [], ogreticiler = [] }) =>
    [...konular, ...ogreticiler].map(({ ad }) => ad).join(),
  )

test.each([
  ['all', '', ['Zil,Alan,Form', 'Anahtar,Kağıt 9,Kağıt 10', 'Anahtar,Işık,Kağıt 9,Kağıt 10']],
  ['a word of the description', 'FORM', ['Form', '', 'Işık']],
  ['a keyword', 'Cevap ', ['', 'Anahtar', 'Anahtar']],
  ['digits of other numerals', '١٠', ['', 'Kağıt 10', 'Kağıt 10']],
])('sections show %s, popular ones first, none of a later version', (_, aranan, beklenen) => {
  expect(gorulen(tumBolumler, aranan)).toEqual(beklenen)
})

test('a topic has its own tutorials alone', () => {
  // The same tutorial is expected twice, as it is of type 1: once among the popular ones and once
  // among all.
  expect(gorulen(konuBolumleri(1))).toEqual(['Kağıt 10', 'Kağıt 10'])
})

// Kağıt 10 has no version and comes last, after 2.10.0, 2.4 and 2.3.15.
test('news stand by version, number by number: 2.10 is later than 2.4', () => {
  expect(gorulen(yenilikBolumleri)).toEqual(['Anahtar', 'Kağıt 9', 'Işık', 'Kağıt 10'])
})
