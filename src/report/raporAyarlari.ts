import DataUsageOutlined from '@mui/icons-material/DataUsageOutlined'
import DisabledVisibleOutlined from '@mui/icons-material/DisabledVisibleOutlined'
import FormatSizeOutlined from '@mui/icons-material/FormatSizeOutlined'
import InvertColorsOutlined from '@mui/icons-material/InvertColorsOutlined'
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import MarginOutlined from '@mui/icons-material/MarginOutlined'
import PasswordOutlined from '@mui/icons-material/PasswordOutlined'
import PercentOutlined from '@mui/icons-material/PercentOutlined'
import RemoveOutlined from '@mui/icons-material/RemoveOutlined'
import ScreenRotationOutlined from '@mui/icons-material/ScreenRotationOutlined'
import TableViewOutlined from '@mui/icons-material/TableViewOutlined'
import type { ayarSahipleri } from '../common/ayarlar/ayarSahipleri'
import type { CokluSecenekAyari, SecenekAyari } from '../common/ayarlar/katalog'
import { secenekTakimlari } from '../common/ayarlar/secenekTakimlari'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { ayarlar } from '../store/ayar'

const rakamli = (deger: string | number) => () => yerelRakamliMetin(deger)
const maskeli = (harfSayisi: number, maske: string) => () =>
  yazi('aciklama').slice(0, harfSayisi) + maske

type Sahipler = typeof ayarSahipleri
/** The owners of report options. */
export type RaporTuru = Sahipler[Extract<keyof Sahipler, `${string}_${string}`>]

/** A kind's own options are `ayarlar(ayarSahipleri.sinav_net_basit, raporAyari)`. */
export const raporAyari = ayarlar<RaporTuru>()

/** The options that several kinds of report have. */
export const raporAyarlari = {
  dokumanYonu: {
    ...raporAyari(-1, 0),
    baslik: 'dokumanYonu',
    Ikon: ScreenRotationOutlined,
    secenekler: [
      [0, 'dikey'],
      [1, 'yatay'],
    ],
  },
  // In the order of the sizes, not of the stored values.
  fontBoyutu: {
    ...raporAyari(-2, 0),
    baslik: 'fontBoyutu',
    Ikon: FormatSizeOutlined,
    secenekler: [
      [3, 'cokKucuk'],
      [1, 'kucuk'],
      [0, 'normal'],
      [2, 'buyuk'],
      [4, 'cokBuyuk'],
    ],
  },
  kenarBosluk: {
    ...raporAyari(-3, 1),
    baslik: 'kenarBosluk',
    Ikon: MarginOutlined,
    secenekler: [
      [0, 'dar'],
      [1, 'normal'],
      [2, 'genis'],
    ],
  },
  sitil: {
    ...raporAyari(-4, 0),
    baslik: 'sitil',
    Ikon: InvertColorsOutlined,
    secenekler: [
      [1, 'acikRenk'],
      [0, 'koyuRenk'],
    ],
  },
  grafikTuru: {
    ...raporAyari(-11, 1),
    baslik: 'grafikTuru',
    secenekler: [
      [0, 'cizgiGrafik'],
      [1, 'alanGrafik'],
      [2, 'sutunGrafik'],
      [3, 'yigmaliSutumGrafik'],
      [4, 'pastaGrafik'],
    ],
  },
  gruplandirma: { ...raporAyari(-13, 1), ...secenekTakimlari.gruplandirma },
  negatifPuanlar: {
    ...raporAyari(-14, 1),
    baslik: 'negatifPuanlar',
    Ikon: RemoveOutlined,
    secenekler: [
      [0, 'olduguGibiBirak'],
      [1, 'sifiraEsitle'],
    ],
  },
  siralamaYonu: { ...raporAyari(-15, 0), ...secenekTakimlari.siralamaYonu },
  dataTuru: {
    ...raporAyari(-16, 0),
    baslik: 'dataTuru',
    Ikon: DataUsageOutlined,
    secenekler: [
      [0, 'adet'],
      [1, 'yuzde'],
      [2, 'ortalama'],
    ],
  },
  yuzdeSembolu: {
    ...raporAyari(-17, 0),
    ...secenekTakimlari.goster,
    baslik: 'yuzdeSembolu',
    Ikon: PercentOutlined,
  },
  ondalikliSayiBasamakAdedi: {
    ...raporAyari(-18, 1),
    baslik: 'ondalikliSayiBasamakAdedi',
    Ikon: LooksTwoOutlined,
    secenekler: [
      [0, rakamli(0), rakamli('86')],
      [1, rakamli(1), rakamli('86.1')],
      [2, rakamli(2), rakamli('86.12')],
      [3, rakamli(3), rakamli('86.123')],
      [4, rakamli(4), rakamli('86.1234')],
    ],
  },
  gorunum: {
    ...raporAyari(-21, 1),
    baslik: 'gorunum',
    Ikon: TableViewOutlined,
    secenekler: [
      [0, 'basit'],
      [1, 'detayli'],
    ],
  },
  /** How many letters of a name stay readable. */
  gizlemeTuru: {
    ...raporAyari(-23, -1),
    baslik: 'gizlemeTuru',
    Ikon: PasswordOutlined,
    secenekler: [
      [0, rakamli(0), () => '****'],
      [1, rakamli(1), maskeli(1, '****')],
      [2, rakamli(2), maskeli(2, '***')],
      [3, rakamli(3), maskeli(3, '**')],
      [4, rakamli(4), maskeli(4, '*')],
      [-1, 'gizlemeYok', 'aciklama'],
    ],
  },
  /** Which columns are masked. */
  gizlenecek: {
    ...raporAyari(-24, '1,2'),
    coklu: true,
    baslik: 'gizlenecek',
    Ikon: DisabledVisibleOutlined,
    secenekler: [
      [1, 'adSoyad'],
      [2, 'ogrenciNumara'],
    ],
  },
} as const satisfies Record<string, SecenekAyari<[RaporTuru]> | CokluSecenekAyari<[RaporTuru]>>
