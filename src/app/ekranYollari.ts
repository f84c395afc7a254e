/*
 * Gives a test the labels to tap, starting at the home screen, and a text to be seen at the end;
 * `satisfies` checks the entries against the registered screens.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { uygulamaEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    Ayarlar: { dokun: ['sayfalar', 'ayarlar'], gorulen: 'tema', yeniParca: true },
    DilAyarlari: { dokun: ['sayfalar', 'ayarlar', 'dil'], gorulen: 'dilAyarlari', yeniParca: true },
  },
  pencereler: [
    { dokun: [], gorulen: 'formlar', yeniParca: true },
    { dokun: ['sayfalar'], gorulen: 'uygulamayiPaylas', yeniParca: true },
    { dokun: ['sayfalar', 'hakkinda'], gorulen: 'yenilikler' },
    { dokun: ['sayfalar', 'ayarlar', 'tema'], gorulen: 'parlak', yeniParca: true },
  ],
} satisfies EkranYollari<typeof uygulamaEkranlari>
