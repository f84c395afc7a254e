import type { EkranYollari } from '../../test/ekranYollari'
import type { raporEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    RaporMenusu: { dokun: ['raporlar'], gorulen: 'sinavRaporlariAciklama' },
    SinavRaporlari: { dokun: ['sinavlar', '=Deneme', 'raporlar'], gorulen: 'digerRaporlar' },
    RaporPage: {
      dokun: ['sinavlar', '=Deneme', 'raporlar', 'siniflariKarsilastir'],
      gorulen: 'tablo',
      yeniParca: true,
    },
    RaporAyarSayfasi: {
      dokun: ['sinavlar', '=Deneme', 'raporlar', 'siniflariKarsilastir', 'paylas'],
      gorulen: 'dokumanTuru',
    },
  },
} satisfies EkranYollari<typeof raporEkranlari>
