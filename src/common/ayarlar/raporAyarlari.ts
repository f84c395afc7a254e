/*
 * Describes the report options as a table of stored settings joined with the rows that offer them.
 * Each entry spreads a setting, made from a number and a default, and then its title, icon and
 * choices, some of them taken from `secenekTakimlari`. What stands later in an entry wins, so
 * `yuzdeSembolu` has to name its own title and icon after the shared set. A choice is stored by
 * its first item and not by its place in the list, so the default has to match one of those
 * values. Sample texts are functions, worked out by `secenekleriOku` when the list is built.
 */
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
import TaskAltOutlined from '@mui/icons-material/TaskAltOutlined'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { ayar, metinAyar } from '../../store/ayar'
import type { CokluSecenekAyari, SecenekAyari } from './katalog'
import { secenekTakimlari } from './secenekTakimlari'

/**
 * The outer call fixes the value, the inner one makes the text each time it is asked for, so
 * nothing is formatted while the module loads. Samples with decimals are given as strings, which
 * fixes the digits to be shown: `rakamli('86.12')` goes with the choice 2.
 */
const rakamli = (deger: string | number) => () => yerelRakamliMetin(deger)
/**
 * Shows the masking on the translated word for `aciklama`: its first letters, then the mask. If
 * that word were "Example", `maskeli(1, '****')` would give "E****" and `maskeli(3, '**')`
 * "Exa**". The mask isn't worked out from the word; the pairs in `gizlemeTuru` are chosen so that
 * letters and stars make five together. Change both arguments together to keep that. A word
 * shorter than the number of letters is shown whole before the mask.
 */
const maskeli = (harfSayisi: number, maske: string) => () =>
  yazi('aciklama').slice(0, harfSayisi) + maske

/** The options of a report kind that several kinds share. */
export const raporAyarlari = {
  dokumanYonu: {
    ...ayar(-1, 0),
    baslik: 'dokumanYonu',
    Ikon: ScreenRotationOutlined,
    secenekler: [
      [0, 'dikey'],
      [1, 'yatay'],
    ],
  },
  // In the order of the sizes, not of the stored values.
  fontBoyutu: {
    ...ayar(-2, 0),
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
    ...ayar(-3, 1),
    baslik: 'kenarBosluk',
    Ikon: MarginOutlined,
    secenekler: [
      [0, 'dar'],
      [1, 'normal'],
      [2, 'genis'],
    ],
  },
  sitil: {
    ...ayar(-4, 0),
    baslik: 'sitil',
    Ikon: InvertColorsOutlined,
    secenekler: [
      [1, 'acikRenk'],
      [0, 'koyuRenk'],
    ],
  },
  grafikTuru: {
    ...ayar(-11, 1),
    baslik: 'grafikTuru',
    secenekler: [
      [0, 'cizgiGrafik'],
      [1, 'alanGrafik'],
      [2, 'sutunGrafik'],
      [3, 'yigmaliSutumGrafik'],
      [4, 'pastaGrafik'],
    ],
  },
  gruplandirma: { ...ayar(-13, 1), ...secenekTakimlari.gruplandirma },
  negatifPuanlar: {
    ...ayar(-14, 1),
    baslik: 'negatifPuanlar',
    Ikon: RemoveOutlined,
    secenekler: [
      [0, 'olduguGibiBirak'],
      [1, 'sifiraEsitle'],
    ],
  },
  siralamaYonu: { ...ayar(-15, 0), ...secenekTakimlari.siralamaYonu },
  dataTuru: {
    ...ayar(-16, 0),
    baslik: 'dataTuru',
    Ikon: DataUsageOutlined,
    secenekler: [
      [0, 'adet'],
      [1, 'yuzde'],
      [2, 'ortalama'],
    ],
  },
  yuzdeSembolu: {
    ...ayar(-17, 0),
    ...secenekTakimlari.goster,
    baslik: 'yuzdeSembolu',
    Ikon: PercentOutlined,
  },
  ondalikliSayiBasamakAdedi: {
    ...ayar(-18, 1),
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
    ...ayar(-21, 1),
    baslik: 'gorunum',
    Ikon: TableViewOutlined,
    secenekler: [
      [0, 'basit'],
      [1, 'detayli'],
    ],
  },
  /** How many letters of a name stay readable. */
  gizlemeTuru: {
    ...ayar(-23, -1),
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
    ...metinAyar(-24, '1,2'),
    coklu: true,
    baslik: 'gizlenecek',
    Ikon: DisabledVisibleOutlined,
    secenekler: [
      [1, 'adSoyad'],
      [2, 'ogrenciNumara'],
    ],
  },
  /** Only one report kind has it: others use the same number for something else. */
  durum: {
    ...ayar(2, 0),
    baslik: 'durum',
    Ikon: TaskAltOutlined,
    secenekler: [
      [0, 'basarili'],
      [1, 'basarisiz'],
      [2, 'tumu'],
    ],
  },
} as const satisfies Record<string, SecenekAyari | CokluSecenekAyari>
