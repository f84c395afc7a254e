import type { EkranYollari } from '../../test/ekranYollari'
import type { taramaEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    KameraSayfasi: { sonra: 'SinavListesi' },
    TaramaAyarlariEkrani: { sonra: 'SinavListesi' },
  },
} satisfies EkranYollari<typeof taramaEkranlari>
