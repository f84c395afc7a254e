/*
 * Lists for each backup screen, and for one window, the taps that lead there and what is seen on
 * arrival, checked against the type of the screens.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { yedekEkranlari } from './ekranlar'

/**
 * The shared beginning: deeper paths spread it and add their own taps.
 */
const veriIslemleri = ['sayfalar', 'ayarlar', 'dataIslemleri'] as const

export const yollar = {
  ekranlar: {
    VeriIslemleri: { dokun: veriIslemleri, gorulen: 'tumVerileriSil', yeniParca: true },
    GoogleDriveYedekleme: {
      dokun: [...veriIslemleri, 'googleDriveYedekleme'],
      gorulen: 'yedeklemePeriyodu',
    },
    ManuelYedekleme: {
      dokun: [...veriIslemleri, 'manuelYedekleme'],
      gorulen: 'kagitResimleriniDahilEt',
      yeniParca: true,
    },
  },
  pencereler: [
    {
      dokun: [...veriIslemleri, 'manuelYedekleme', 'yedegiGeriYukle'],
      gorulen: 'devamEt',
      yeniParca: true,
    },
  ],
} satisfies EkranYollari<typeof yedekEkranlari>
