import type { EkranYollari } from '../../test/ekranYollari'
import type { raporEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    RaporMenusu: { dokun: ['raporlar'], gorulen: 'sinavRaporlariAciklama' },
    SinavRaporlari: { sonra: 'SinavListesi' },
    RaporPage: { sonra: 'SinavListesi' },
    RaporAyarSayfasi: { sonra: 'SinavListesi' },
  },
} satisfies EkranYollari<typeof raporEkranlari>
