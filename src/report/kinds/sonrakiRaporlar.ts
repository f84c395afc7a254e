/*
 * Declares the reports that compare several exams and those about one student, so far only by key,
 * section, title and options. The shared option sets are spread into each other and then into the
 * reports. Where a name occurs twice the later one wins, so the order of the spreads decides which
 * choices a report offers.
 */
import { ayarSahipleri as s } from '../../common/ayarlar/ayarSahipleri'
import { ayarlar } from '../../store/ayar'
import { dersHarfTakimi, raporAyari } from '../raporAyarlari'
import { raporTuru, type SecenekListesi } from './raporTuru'

// Kinds that are still to come. Who builds one gives it its results, tables and charts.

const ozel = (sahip: number) => ayarlar(sahip, raporAyari)

/**
 * How numbers are shown. Sets that need other kinds of data override `dataTuru` after spreading
 * this.
 */
const SAYILAR = {
  dataTuru: [0, 1],
  yuzdeSembolu: true,
  ondalikliSayiBasamakAdedi: true,
} as const satisfies SecenekListesi
const TABLOLU = {
  negatifPuanlar: true,
  siralama: ['1', '2', '3'],
  siralamaYonu: true,
  gruplandirma: true,
} as const satisfies SecenekListesi

/**
 * The letter count is looked up under the report's own key, so the class and the student report
 * each have their own setting.
 */
const gelisim = (anahtar: 'sinavlar_gelisim_sinif' | 'sinavlar_gelisim_ogrenci') =>
  ({
    ...TABLOLU,
    ...SAYILAR,
    dersHarfSayisi: { ...ozel(s[anahtar])(1, 3), ...dersHarfTakimi },
    gizlemeTuru: true,
  }) as const satisfies SecenekListesi
/**
 * Both overrides must stay below the spread they change. With `SAYILAR` last, `dataTuru` would be
 * [0, 1] again instead of [1, 2].
 */
const SINAV_BAZLI = {
  ...TABLOLU,
  siralama: ['1', '3', '5'],
  ...SAYILAR,
  dataTuru: [1, 2],
} as const satisfies SecenekListesi
/**
 * Keeps the [0, 1] of `SAYILAR` and only widens the sort orders.
 */
const OGRENCI_BAZLI = {
  ...TABLOLU,
  siralama: ['1', '2', '3', '5'],
  ...SAYILAR,
  gizlemeTuru: true,
} as const satisfies SecenekListesi

/** Reports that compare several exams. */
export const karsilastirmaRaporlari = [
  raporTuru({
    anahtar: 'sinavlar_gelisim_sinif',
    bolum: 'gelisim',
    baslik: 'sinifGelisim',
    secenekler: gelisim('sinavlar_gelisim_sinif'),
  }),
  raporTuru({
    anahtar: 'sinavlar_gelisim_ogrenci',
    bolum: 'gelisim',
    baslik: 'ogrenciGelisim',
    secenekler: { ...gelisim('sinavlar_gelisim_ogrenci'), gizlenecek: true },
  }),
  raporTuru({
    anahtar: 'sinavlar_net_basit',
    bolum: 'sinav',
    baslik: 'basit',
    secenekler: SINAV_BAZLI,
  }),
  raporTuru({
    anahtar: 'sinavlar_net_detayli',
    bolum: 'sinav',
    baslik: 'detayli',
    secenekler: SINAV_BAZLI,
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_basit',
    bolum: 'ogrenci',
    baslik: 'basit',
    secenekler: OGRENCI_BAZLI,
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_detayli',
    bolum: 'ogrenci',
    baslik: 'detayli',
    secenekler: OGRENCI_BAZLI,
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_ortalama',
    bolum: 'ogrenci',
    baslik: 'ortalamalar',
    secenekler: { ...OGRENCI_BAZLI, gizlenecek: true },
  }),
]

/**
 * There is no `gruplandirma` here: with a single student there are no classes to group by.
 */
const ORTALAMA = {
  negatifPuanlar: true,
  siralama: ['1', '2', '3', '5'],
  siralamaYonu: true,
  ...SAYILAR,
} as const satisfies SecenekListesi

/** Reports of one student. */
export const ogrenciRaporlari = [
  raporTuru({
    anahtar: 'ogrenci_ortalama_basit',
    bolum: 'ortalama',
    baslik: 'basit',
    secenekler: ORTALAMA,
  }),
  raporTuru({
    anahtar: 'ogrenci_ortalama_detayli',
    bolum: 'ortalama',
    baslik: 'detayli',
    secenekler: ORTALAMA,
  }),
  raporTuru({
    anahtar: 'ogrenci_kazanim_analiz',
    bolum: 'diger',
    baslik: 'kazanimAnaliz',
    secenekler: { siralama: ['1', '3'], siralamaYonu: true, ...SAYILAR },
  }),
]
