import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import EmojiEventsOutlined from '@mui/icons-material/EmojiEventsOutlined'
import FactCheckOutlined from '@mui/icons-material/FactCheckOutlined'
import KeyOutlined from '@mui/icons-material/KeyOutlined'
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import MilitaryTechOutlined from '@mui/icons-material/MilitaryTechOutlined'
import PersonOffOutlined from '@mui/icons-material/PersonOffOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import QuizOutlined from '@mui/icons-material/QuizOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import VpnKeyOutlined from '@mui/icons-material/VpnKeyOutlined'
import { ayarSahipleri as s } from '../../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { kitapcikHarfleri } from '../../exam/grading/cevapAnahtari'
import { yazi } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'
import { basariliOgrenciAyarlari } from '../basariliOgrenciAyarlari'
import { dersHarfTakimi, raporAyari } from '../raporAyarlari'
import type { SinavRaporVerisi } from '../raporVerisi'
import { raporTuru, type SecenekListesi } from './raporTuru'

// Kinds that are still to come. Who builds one gives it its results, tables and charts.

const ozel = (sahip: number) => ayarlar(sahip, raporAyari)
const goster = secenekTakimlari.goster

const SAYILAR = {
  dataTuru: [0, 1],
  yuzdeSembolu: true,
  ondalikliSayiBasamakAdedi: true,
} as const satisfies SecenekListesi
const GIZLEME = { gizlemeTuru: true, gizlenecek: true } as const satisfies SecenekListesi
const ogrenciSayisi = (sahip: number, varsayilan: number, enFazla: number) => ({
  ...ozel(sahip)(1, varsayilan),
  baslik: () => yazi('itemSayisi', 'ogrenci'),
  Ikon: LooksTwoOutlined,
  enAz: 1,
  enFazla,
})

const kitapciklar = ({ formSeti }: SinavRaporVerisi) =>
  kitapcikHarfleri(formSeti.optikForm).map((metin, deger) => ({ deger, metin }))
const kitapcikTakimi = { baslik: 'kitapcikTuru', secenekler: [[-1, 'tumu']] } as const
const cevapAnaliz = ozel(s.sinav_analiz_cevap)

const TABLOLU = {
  negatifPuanlar: true,
  siralama: ['1', '2', '3'],
  siralamaYonu: true,
  gruplandirma: true,
} as const satisfies SecenekListesi

export const soruRaporlari = [
  raporTuru({
    anahtar: 'sinav_analiz_cevap',
    bolum: 'analizRaporlari',
    baslik: 'cevapAnaliz',
    Ikon: FactCheckOutlined,
    secenekler: {
      ...TABLOLU,
      kitapcikTuru: { ...cevapAnaliz(1, -1), ...kitapcikTakimi },
      ...SAYILAR,
      cevapAnahtari: { ...cevapAnaliz(2, 0), ...goster, baslik: 'cevapAnahtari' },
    },
    ekSecenekler: { kitapcikTuru: kitapciklar },
  }),
  raporTuru({
    anahtar: 'sinav_analiz_soru',
    bolum: 'analizRaporlari',
    baslik: 'soruAnaliz',
    Ikon: QuizOutlined,
    secenekler: {
      ...TABLOLU,
      kitapcikTuru: { ...ozel(s.sinav_analiz_soru)(1, -1), ...kitapcikTakimi },
      ...SAYILAR,
      dataTuru: true,
    },
    ekSecenekler: { kitapcikTuru: kitapciklar },
  }),
  raporTuru({
    anahtar: 'sinav_kazanim_analiz',
    bolum: 'analizRaporlari',
    baslik: 'kazanimAnaliz',
    Ikon: SchoolOutlined,
    secenekler: {
      siralama: ['1', '2', '3'],
      siralamaYonu: true,
      gruplandirma: {
        ...secenekTakimlari.gruplandirma,
        secenekler: [
          [0, 'gruplandirmaYok'],
          [1, () => yazi('itemBazli', 'sinav')],
          [2, () => yazi('itemBazli', 'ogrenci')],
        ],
      },
      ...SAYILAR,
    },
  }),
  raporTuru({
    anahtar: 'sinav_ogrenci_soru_analiz',
    bolum: 'analizRaporlari',
    baslik: 'ogrenciSoruAnaliz',
    Ikon: PersonSearchOutlined,
    secenekler: {
      ...TABLOLU,
      gorunum: true,
      dogruYanlisBos: {
        ...ozel(s.sinav_ogrenci_soru_analiz)(1, 0),
        ...goster,
        baslik: 'dogruYanlisBos',
      },
      ...SAYILAR,
      ...GIZLEME,
    },
  }),
]

export const sonAnalizRaporlari = [
  raporTuru({
    anahtar: 'sinav_basarili_istatistik',
    bolum: 'analizRaporlari',
    baslik: 'istatistik',
    Ikon: BarChartOutlined,
    secenekler: {
      negatifPuanlar: true,
      siralama: ['1', '4'],
      siralamaYonu: true,
      gruplandirma: true,
      sitil: true,
      ondalikliSayiBasamakAdedi: true,
    },
  }),
  raporTuru({
    anahtar: 'sinav_kopya_analiz',
    bolum: 'analizRaporlari',
    baslik: 'kopyaAnaliz',
    Ikon: ContentCopyOutlined,
    secenekler: {
      minYanlisCevapBenzerlik: {
        ...ozel(s.sinav_kopya_analiz)(1, 30),
        baslik: 'minYanlisCevapBenzerlik',
        Ikon: LooksTwoOutlined,
        enAz: 0,
        enFazla: 100,
        birim: '%',
      },
      ...TABLOLU,
      siralama: [],
      ...SAYILAR,
    },
  }),
]

export const digerRaporlar = [
  raporTuru({
    anahtar: 'sinav_girmeyenler',
    bolum: 'digerRaporlar',
    baslik: 'sinavaGirmeyenler',
    Ikon: PersonOffOutlined,
    secenekler: {
      siralama: ['1', '2'],
      siralamaYonu: true,
      gruplandirma: true,
      tumOgrenciler: { ...ozel(s.sinav_girmeyenler)(1, false), baslik: 'tumOgrenciler' },
      ondalikliSayiBasamakAdedi: true,
    },
  }),
  raporTuru({
    anahtar: 'sinav_basarili_ogrenciler',
    bolum: 'digerRaporlar',
    baslik: 'basariliOgrenciler',
    Ikon: EmojiEventsOutlined,
    secenekler: {
      ...basariliOgrenciAyarlari,
      siralama: ['1', '2', '3'],
      siralamaYonu: true,
      gruplandirma: true,
      ondalikliSayiBasamakAdedi: true,
    },
  }),
  raporTuru({
    anahtar: 'sinav_derece_yapanlar',
    bolum: 'digerRaporlar',
    baslik: 'dereceYapanOgrenciler',
    Ikon: MilitaryTechOutlined,
    secenekler: {
      ogrenciSayisi: ogrenciSayisi(s.sinav_derece_yapanlar, 3, 10),
      gruplandirma: true,
      sitil: true,
      fontBoyutu: true,
    },
  }),
  raporTuru({
    anahtar: 'sinav_cevap_anahtari',
    bolum: 'digerRaporlar',
    baslik: 'cevapAnahtari',
    Ikon: KeyOutlined,
    secenekler: { siralamaYonu: true },
  }),
  raporTuru({
    anahtar: 'sinav_mini_cevap_anahtari',
    bolum: 'digerRaporlar',
    baslik: 'miniCevapAnahtari',
    Ikon: VpnKeyOutlined,
    secenekler: {
      ogrenciSayisi: ogrenciSayisi(s.sinav_mini_cevap_anahtari, 5, 20),
      sitil: true,
      fontBoyutu: true,
    },
  }),
  raporTuru({
    anahtar: 'sinav_basarili_kazanim',
    bolum: 'digerRaporlar',
    baslik: 'kazanimlar',
    Ikon: SchoolOutlined,
    secenekler: { siralama: ['1', '2'], siralamaYonu: true },
  }),
]

const gelisim = (anahtar: 'sinavlar_gelisim_sinif' | 'sinavlar_gelisim_ogrenci') =>
  ({
    ...TABLOLU,
    ...SAYILAR,
    dersHarfSayisi: { ...ozel(s[anahtar])(1, 3), ...dersHarfTakimi },
    gizlemeTuru: true,
  }) as const satisfies SecenekListesi
const SINAV_BAZLI = {
  ...TABLOLU,
  siralama: ['1', '3', '5'],
  ...SAYILAR,
  dataTuru: [1, 2],
} as const satisfies SecenekListesi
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
