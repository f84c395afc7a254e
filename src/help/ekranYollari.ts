import type { EkranYollari } from '../../test/ekranYollari'
import type { yardimEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    KullanimKosullari: {
      dokun: ['sayfalar', 'hakkinda', 'kullanimKosullari'],
      gorulen: 'kullanimKosullari',
    },
    DigerUygulamalar: { dokun: ['sayfalar', 'digerUygulamalar'], gorulen: 'digerUygulamalar' },
  },
  pencereler: [{ dokun: ['sayfalar', 'biziTakipEdin'], gorulen: 'biziTakipEdin' }],
} satisfies EkranYollari<typeof yardimEkranlari>
