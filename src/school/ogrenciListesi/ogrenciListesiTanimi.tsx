/*
 * Describes the student list to the shared list code: its records, rows, search, orders, menus,
 * settings and forms. It holds no state; what changes lives in the controller, and the entries
 * here read it or call it. `varsayilanSiralama` is a position in `siralamaTurleri`, where 1 is the
 * order by number, so moving those entries changes the default.
 */
import { Divider } from '@mui/material'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ogrenciler } from '../../db/kayitlar'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Ogrenci } from '../../model/tablolar'
import { BosOgrenciListesi } from './BosOgrenciListesi'
import type { OgrenciListesiController } from './OgrenciListesiController'
import { OgrenciResmi } from './OgrenciResmi'
import { OkulSinifFiltresi } from './OkulSinifFiltresi'
import { okulVeSinifFiltresi, sinifAdiUzunlukKontrolu } from './ogrenciListesiAyarlari'
import { ogrenciListesiMenusu, ogrenciSatirMenusu } from './ogrenciMenuleri'
import { TelefonUzunlukAyarSatiri, UlkeKoduAyarSatiri } from './TelefonAyarSatirlari'

export const ogrenciListesiTanimi = (c: OgrenciListesiController): KayitListeTanimi<Ogrenci> => ({
  oge: 'ogrenci',
  baslik: 'ogrenciler',
  sahip: ayarSahipleri.OgrenciListesi,
  kayitlar: c.ogrenciler,
  okununca: c.siniflariKontrolEt,
  satir: ogrenci => ({
    ad: ogrenci.adSoyad,
    // 0 is none.
    alt: yerelRakamliMetin(ogrenci.numara || ''),
    altSon: ogrenci.sinif,
    on: <OgrenciResmi ogrenci={ogrenci} resimler={c.resimler} />,
  }),
  // The number is searched too, so "12" finds the student who has it.
  arananMetinler: ({ adSoyad, sinif, numara }) => [adSoyad, sinif, numara],
  siralamaTurleri: [
    'ad',
    { metin: 'ogrenciNumara', karsilastir: (a, b) => a.numara - b.numara },
    { metin: 'sinif', karsilastir: (a, b) => dogalKarsilastir(a.sinif, b.sinif) },
    'tarih',
  ],
  varsayilanSiralama: 1,
  menu: ortak => ogrenciListesiMenusu(c, ortak),
  satirMenusu: ogrenciSatirMenusu,
  // The first shared setting is taken out by position, so that the switch for the filter bar can
  // stand between it and the settings for sorting.
  ayarlar: ([kayitSayisi, ...siralama]) => [
    kayitSayisi!,
    okulVeSinifFiltresi,
    ...siralama,
    <Divider key="ayrac" />,
    sinifAdiUzunlukKontrolu,
    <TelefonUzunlukAyarSatiri key="telefon" />,
    <UlkeKoduAyarSatiri key="ulke" />,
  ],
  sil: (ogrenci, toplu) => ogrenciler.sil(ogrenci, toplu),
  ekle: taslak => c.ogrenciFormuAc({ taslak }),
  duzenle: kayit => c.ogrenciFormuAc({ kayit }),
  // A function, so the filter is read anew at each call; a plain value would stay as it was when
  // this object was built.
  filtre: () => c.filtre,
  filtreCubugu: <OkulSinifFiltresi c={c} />,
  bosGorunum: () => <BosOgrenciListesi c={c} />,
  secim: c.arguman.tekSecim ? 'tek' : undefined,
})
