import type { EkranYollari } from '../../test/ekranYollari'
import type { formEkranlari } from './ekranlar'

export const yollar = {
  ekranlar: {
    OptikFormListesi: { dokun: ['formlar'], gorulen: '=LGS' },
    OptikFormOnizlemePage: {
      dokun: ['formlar', '=LGS', 'disariAktar'],
      gorulen: '=LGS',
      yeniParca: true,
    },
    OgrencileriFormaYazPage: {
      dokun: ['formlar', '=LGS', 'ogrencileriOptikFormaYaz'],
      gorulen: '=8-A',
      yeniParca: true,
    },
    FormResmiAyarlariPage: {
      dokun: ['formlar', '=LGS', 'ogrencileriOptikFormaYaz', '=8-A', 'kaydet', 'tamam'],
      gorulen: 'birlestirmeAyarlari',
      yeniParca: true,
    },
  },
  pencereler: [
    { dokun: ['formlar', '=LGS'], gorulen: 'disariAktar', yeniParca: true },
    { dokun: ['formlar', '=LGS', 'disariAktar', 'ayarlar'], gorulen: 'zebraDeseni' },
  ],
} satisfies EkranYollari<typeof formEkranlari>
