/*
 * Tells the tests which taps lead to a scan screen and what is seen once it is open; `satisfies`
 * checks the table against `taramaEkranlari` and keeps its literal types.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { taramaEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    // The phones of the tests have no camera.
    KameraSayfasi: {
      dokun: ['sinavlar', '=Deneme', 'kameradanOku'],
      gorulen: 'kamerayiYenile',
      yeniParca: true,
    },
    TaramaAyarlariEkrani: {
      dokun: ['sinavlar', '=Deneme', 'kameradanOku', 'ayarlar'],
      gorulen: 'kaydetmeAyarlari',
    },
    ResimOkumaSonuclari: { test: 'test/kagitlar.test.ts' },
  },
} satisfies EkranYollari<typeof taramaEkranlari>
