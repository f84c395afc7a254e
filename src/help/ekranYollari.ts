/*
 * Tells the tests how each screen of yardimEkranlari is reached: the keys to tap in their order,
 * and the key that must then be seen. Two screens name a test file instead of a path.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { yardimEkranlari } from './ekranlar'

/**
 * `satisfies` checks the keys against the screen map at compile time and keeps the literal types,
 * so a screen renamed in ekranlar.ts has to be renamed here too.
 */
export const yollar = {
  ekranlar: {
    KullanimKosullari: {
      dokun: ['sayfalar', 'hakkinda', 'kullanimKosullari'],
      gorulen: 'kullanimKosullari',
    },
    DigerUygulamalar: { dokun: ['sayfalar', 'digerUygulamalar'], gorulen: 'digerUygulamalar' },
    Ogreticiler: {
      dokun: ['sayfalar', 'yardim', 'ogreticiler'],
      gorulen: 'tumOgreticiler',
      yeniParca: true,
    },
    KonuOgreticileri: { test: 'test/ogretici.test.ts' },
    Yenilikler: { dokun: ['sayfalar', 'hakkinda', 'yenilikler'], gorulen: 'yenilikler' },
    OgreticiOynatici: { test: 'test/ogretici.test.ts' },
    NasilKullanilir: {
      dokun: ['sayfalar', 'yardim', 'nasilKullanilir'],
      gorulen: 'ogrenmekIcinDokunun',
      yeniParca: true,
    },
  },
  pencereler: [{ dokun: ['sayfalar', 'biziTakipEdin'], gorulen: 'biziTakipEdin' }],
} satisfies EkranYollari<typeof yardimEkranlari>
