/*
 * Describes for the screen tests how each report screen is reached: the records needed first, the
 * taps that lead there and something that must then be seen. The taps look for the exam by the
 * name under which kayitlar stores it, so both must be spelled alike. The type at the end ties the
 * list to the registry of report screens.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type {} from '../../test/ornekOkul/main'
import type { raporEkranlari } from './ekranlar'

/**
 * The way to the report menu of that exam, which the longer paths below spread and continue.
 */
const RAPORLAR = ['sinavlar', '=Kasım sınavı', 'raporlar'] as const

/** An exam that one student took. */
async function kayitlar() {
  // Here veri is a global of the example school; the empty type import above only makes its type
  // known.
  const { yeniKayit } = veri
  const okul = await veri.okullar.bul({ ad: 'Atatürk Lisesi' })
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Kasım sınavı', okulId: okul!.id, optikFormId: 25 }),
  )
  // The form is loaded through the exam, so the exam has to be stored first.
  const { optikForm } = (await veri.sinavVerileriniYukle(sinav))!
  // The paper needs the lessons that the form asks about. Fields whose dersId is 0 or missing
  // belong to no lesson and are skipped.
  const dersler = optikForm.alanlar!.flatMap(({ dersId }) =>
    dersId ? yeniKayit(veri.dersTablosu, { id: dersId }) : [],
  )
  const [ogrenci] = veri.ornekOgrenciler(okul!.id, 1)
  await veri.kagitlar.ekle(veri.ornekKagit(sinav.id, ogrenci!, dersler))
}

/**
 * Most screens are reached by tapping; FontSec has no path here and names the test that covers it
 * instead.
 */
export const yollar = {
  kayitlar,
  ekranlar: {
    RaporMenusu: { dokun: ['raporlar'], gorulen: 'sinavRaporlariAciklama' },
    SinavRaporlari: { dokun: RAPORLAR, gorulen: 'digerRaporlar' },
    SinavRaporu: {
      dokun: ['sinavlar', '=Kasım sınavı', 'istatistik'],
      gorulen: 'medyan',
      yeniParca: true,
    },
    KarsilastirmaRaporlari: {
      dokun: ['sinavlar', '=Birinci dönem', 'itemRaporlari.karsilastirma'],
      gorulen: 'sinifGelisim',
    },
    OgrenciRaporlari: {
      dokun: ['ogrenciler', '=Işıl İnce', 'itemRaporlari.ogrenci', '=Kasım sınavı', 'tamam'],
      gorulen: 'kazanimAnaliz',
    },
    RaporPage: { dokun: [...RAPORLAR, 'zPuani'], gorulen: 'tablo', yeniParca: true },
    FontAltKumeSec: { dokun: [...RAPORLAR, 'zPuani', 'paylas', 'font'], gorulen: '=Arabic' },
    FontSec: { test: 'karsilastirma.test.ts' },
    KagitlariDisariAktar: {
      dokun: ['sinavlar', '=Kasım sınavı', 'kagitlar', 'diger', 'diger', 'disariAktar'],
      gorulen: 'dokumanTuru',
    },
    RaporAyarSayfasi: { dokun: [...RAPORLAR, 'zPuani', 'paylas'], gorulen: 'dokumanTuru' },
  },
  pencereler: [
    { dokun: [...RAPORLAR, 'dereceYapanOgrenciler'], gorulen: '=Kasım sınavı', yeniParca: true },
    { dokun: [...RAPORLAR, 'soruAnaliz'], gorulen: 'soru' },
    { dokun: [...RAPORLAR, 'zPuani', 'grafik'], gorulen: 'grafik', yeniParca: true },
    { dokun: [...RAPORLAR, 'zPuani', 'ayarlar'], gorulen: 'gizlemeTuru' },
  ],
} satisfies EkranYollari<typeof raporEkranlari>
