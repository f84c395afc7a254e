/*
 * Describes the school list to the shared list code: rows with their number of students, three
 * orders, merging, deleting and the form. The counts and questions come from the controller, whose
 * methods are passed bare and must therefore be bound before this object is built.
 */
import { okulAdiDogrula } from '../../common/alanlar/dogrulama'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { ogrenciler, okullar } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Okul } from '../../model/tablolar'
import type { OkulListesiController } from './OkulListesiController'
import { okullariBirlestir } from './okullariBirlestir'

export const okulListesiTanimi = (c: OkulListesiController): KayitListeTanimi<Okul> => ({
  oge: 'okul',
  baslik: 'okullar',
  sahip: ayarSahipleri.OkulListesi,
  kayitlar: c.okullariOku,
  satir: okul => ({
    ad: okul.ad,
    alt: yazi('adetItem', c.ogrenciSayisi(okul), 'ogrenci'),
  }),
  siralamaTurleri: [
    'ad',
    'tarih',
    {
      metin: () => yazi('itemSayisi', 'ogrenci'),
      // Fewest students first; schools that are missing from the counts compare as 0.
      karsilastir: (a, b) => c.ogrenciSayisi(a) - c.ogrenciSayisi(b),
    },
  ],
  birlestir: {
    metin: 'okullariBirlestir',
    soru: c.birlestirmeSorusu,
    dogrula: okulAdiDogrula,
    uygula: okullariBirlestir,
  },
  silmeSorusu: c.silmeSorusu,
  // The students are read at the moment of deleting and handed over with the school, so that they
  // go with it. Its exams are not passed along and stay.
  sil: async (okul, toplu) =>
    okullar.sil({ ...okul, ogrenciler: await ogrenciler.okulOgrencileriGetir(okul.id) }, toplu),
  ekle: taslak => ekranAc(ekranlar.OkulFormSayfasi, { taslak }),
  duzenle: kayit => ekranAc(ekranlar.OkulFormSayfasi, { kayit }),
})
