import type { EkranYollari } from '../../test/ekranYollari'
import type { raporEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    RaporMenusu: { dokun: ['raporlar'], gorulen: 'sinavRaporlariAciklama' },
    SinavRaporlari: { dokun: ['sinavlar', '=Deneme', 'raporlar'], gorulen: 'digerRaporlar' },
    RaporPage: {
      dokun: ['sinavlar', '=Deneme', 'raporlar', 'sinavaGirmeyenler'],
      gorulen: 'tablo',
      yeniParca: true,
    },
    RaporAyarSayfasi: {
      dokun: ['sinavlar', '=Deneme', 'raporlar', 'sinavaGirmeyenler', 'paylas'],
      gorulen: 'dokumanTuru',
    },
  },
} satisfies EkranYollari<typeof raporEkranlari>
