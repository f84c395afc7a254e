import type { EkranYollari } from '../../test/ekranYollari'
import type { sinavEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    Cevaplar: { sonra: 'SinavListesi' },
    KagitDuzenlemeEkrani: { sonra: 'KagitListesi' },
    PuanGuncelle: { sonra: 'SinavListesi' },
  },
} satisfies EkranYollari<typeof sinavEkranlari>
