/*
 * Reaches the file list by following the form's path to its picture settings and adding one more
 * step, 'kaydet'.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import { yollar as formYollari } from '../form/ekranYollari'
import type { belgeEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    DosyaListesiSayfasi: {
      dokun: [...formYollari.ekranlar.FormResmiAyarlariPage.dokun, 'kaydet'],
      gorulen: '=8-A 1',
      yeniParca: true,
    },
  },
} satisfies EkranYollari<typeof belgeEkranlari>
