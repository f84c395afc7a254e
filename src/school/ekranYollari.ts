/*
 * Gives for school and student screens the steps that lead there and what is seen then, checked by
 * satisfies against okulEkranlari; the student form takes 'ogrenciler' and then '+'.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { okulEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    OkulListesiSayfasi: { dokun: ['sayfalar', 'sayfalar', 'okullar'], gorulen: '=Atatürk Lisesi' },
    OkulFormSayfasi: { dokun: ['sayfalar', 'sayfalar', 'okullar', '+'], gorulen: 'okul' },
    OgrenciListesiEkrani: { dokun: ['ogrenciler'], gorulen: 'okul', yeniParca: true },
    OgrenciDuzenlemeEkrani: {
      dokun: ['ogrenciler', '+'],
      gorulen: 'anneTelefon',
      yeniParca: true,
    },
  },
} satisfies EkranYollari<typeof okulEkranlari>
