import AspectRatioOutlined from '@mui/icons-material/AspectRatioOutlined'
import FormatBoldOutlined from '@mui/icons-material/FormatBoldOutlined'
import MarginOutlined from '@mui/icons-material/MarginOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import TextureOutlined from '@mui/icons-material/TextureOutlined'
import WallpaperOutlined from '@mui/icons-material/WallpaperOutlined'
import WarningAmberOutlined from '@mui/icons-material/WarningAmberOutlined'
import { yazi } from '../../i18n/metinler'
import { type Ayar, ayar, boolAyar, metinAyar } from '../../store/ayar'
import { ayarSahipleri } from './ayarSahipleri'
import type { SecenekAyari } from './katalog'

/** How answer forms are printed, all forms alike. They belong to `ayarSahipleri.FormCiktisi`. */
export const formCiktiAyarlari = {
  boyut: {
    ...ayar(4, 0),
    baslik: 'boyut',
    Ikon: AspectRatioOutlined,
    secenekler: [
      [2, 'kucultulmus'],
      [0, 'normal'],
      [1, 'buyutulmus'],
    ],
  },
  kenarBosluk: {
    ...ayar(5, 1),
    baslik: 'kenarBosluk',
    Ikon: MarginOutlined,
    secenekler: [
      [0, 'dar'],
      [1, 'normal'],
      [2, 'genis'],
      [3, 'cokGenis'],
      [4, 'ultraGenis'],
    ],
  },
  koyuluk: {
    ...ayar(6, 1),
    baslik: () => yazi('itemKoyulugu', yazi('optikForm')),
    Ikon: FormatBoldOutlined,
    secenekler: [
      [1, 'normal'],
      [2, 'koyu'],
      [3, 'cokKoyu'],
    ],
  },
  siralamaTuru: {
    ...ayar(7, 1),
    baslik: 'siralamaTuru',
    Ikon: SortOutlined,
    secenekler: [
      [1, 'ogrenciNumara'],
      [0, 'adSoyad'],
    ],
  },
  /** Red, green and blue, joined by "-". */
  renk: metinAyar(8, '0-0-0'),
  uyariYazilari: {
    ...ayar(9, 0),
    baslik: 'uyariYazilari',
    Ikon: WarningAmberOutlined,
    secenekler: [
      [0, 'goster'],
      [1, 'gosterme'],
    ],
  },
  pdf: boolAyar(10, true),
  resim: boolAyar(11, true),
  zip: boolAyar(12, false),
  /** For each student, 1 to 8. */
  kopyaSayisi: ayar(13, 1),
  tekilResim: boolAyar(14, false),
  goruntuKalitesi: {
    ...ayar(15, 3),
    baslik: 'goruntuKalitesi',
    Ikon: WallpaperOutlined,
    secenekler: [
      [1, 'cokDusuk'],
      [2, 'dusuk'],
      [3, 'normal'],
      [4, 'iyi'],
      [5, 'cokIyi'],
      [6, 'yuksek'],
      [7, 'cokYuksek'],
    ],
  },
  formlariBirlestir: boolAyar(16, true),
  formKonumu: {
    ...ayar(17, 3),
    baslik: 'formKonumu',
    secenekler: [
      [0, 'solUst'],
      [1, 'solAlt'],
      [2, 'sagUst'],
      [3, 'sagAlt'],
    ],
  },
  zebraDeseni: {
    ...ayar(18, 1),
    baslik: 'zebraDeseni',
    Ikon: TextureOutlined,
    secenekler: [
      [0, 'aktif'],
      [1, 'pasif'],
    ],
  },
  yerlesim: {
    ...ayar(19, 0),
    baslik: 'yerlesim',
    secenekler: [
      [0, 'normal'],
      [1, 'dondurulmus'],
    ],
  },
} as const satisfies Record<string, SecenekAyari | Ayar<number> | Ayar<string> | Ayar<boolean>>

/** What is chosen now, as plain values. */
export type CiktiSecenekleri = {
  readonly [A in keyof typeof formCiktiAyarlari]: ReturnType<(typeof formCiktiAyarlari)[A]['oku']>
}
export const ciktiSecenekleriOku = (): CiktiSecenekleri =>
  Object.fromEntries(
    Object.entries(formCiktiAyarlari).map(([ad, ayar]) => [
      ad,
      ayar.oku(ayarSahipleri.FormCiktisi),
    ]),
  ) as unknown as CiktiSecenekleri
