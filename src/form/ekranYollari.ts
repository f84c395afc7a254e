/*
 * Gives, for the form screens and two further windows, the taps that lead there from `formlar` on
 * and one thing that can be seen on arrival. `satisfies` checks the lists against the type of
 * `formEkranlari` and still keeps their own narrow type.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type { formEkranlari } from './ekranlar'

/**
 * Longer paths repeat shorter ones: `=8-A`, which shows that `OgrencileriFormaYazPage` is there,
 * is the next tap on the way to `FormResmiAyarlariPage`. A step that changes on one screen has to
 * change in every path that leads through it.
 */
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
    HizliOptikFormPage: {
      dokun: ['formlar', '+', 'hizliEkle', 'devamEt'],
      gorulen: 'kitapcikTuruOlacak',
      yeniParca: true,
    },
    OptikFormEditPage: {
      dokun: ['formlar', '=LGS', 'klonla'],
      gorulen: 'optikFormAlan',
      yeniParca: true,
    },
    OptikFormAlanEditPage: {
      dokun: ['formlar', '=LGS', 'klonla', 'ekle', 'isaretlemeAlani'],
      gorulen: 'onizleme',
      yeniParca: true,
    },
    BilgilendirmeAlaniEditPage: {
      dokun: ['formlar', '=LGS', 'klonla', 'ekle', 'bilgilendirmeAlani'],
      gorulen: 'tamam',
    },
  },
  pencereler: [
    { dokun: ['formlar', '=LGS'], gorulen: 'disariAktar', yeniParca: true },
    { dokun: ['formlar', '=LGS', 'disariAktar', 'ayarlar'], gorulen: 'zebraDeseni' },
  ],
} satisfies EkranYollari<typeof formEkranlari>
