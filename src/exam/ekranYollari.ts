import type { EkranYollari } from '../../test/ekranYollari'
import type { sinavEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    Cevaplar: { sonra: 'SinavListesi' },
    KagitDuzenlemeEkrani: { sonra: 'SinavListesi' },
    KagitListesi: { sonra: 'SinavListesi' },
    OgrenciSecmeEkrani: { sonra: 'SinavListesi' },
    PuanGuncelle: { sonra: 'SinavListesi' },
  },
} satisfies EkranYollari<typeof sinavEkranlari>
