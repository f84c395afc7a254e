/*
 * Describes the app's settings as data for the settings screen. Most entries spread a setting that
 * is defined beside the code it belongs to, and add the title, the icon and the options to choose
 * from. The spread stands first, so a field written here wins over one of the same name. `asistan`
 * and `arkaplanIslemleri` arrive complete and are taken as they are. `satisfies` checks the
 * entries against the common type and still keeps their exact keys and literals. The number
 * systems add a function to each option, which writes the ten digits in that system when it is
 * called.
 */
import AutoAwesomeOutlined from '@mui/icons-material/AutoAwesomeOutlined'
import CropOutlined from '@mui/icons-material/CropOutlined'
import DirectionsOutlined from '@mui/icons-material/DirectionsOutlined'
import FullscreenOutlined from '@mui/icons-material/FullscreenOutlined'
import InvertColorsOutlined from '@mui/icons-material/InvertColorsOutlined'
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import MusicNoteOutlined from '@mui/icons-material/MusicNoteOutlined'
import TextIncreaseOutlined from '@mui/icons-material/TextIncreaseOutlined'
import { arkaplanAyari } from '../../backup/arkaplan/arkaplanAyari'
import {
  gorunumAyari,
  metinOlceklemeAyari,
  tamEkranAyari,
  temaAyari,
} from '../../common/ayarlar/gorunumAyarlari'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { sesAyari } from '../../common/sesler'
import { kaplamalariSifirla, tamEkranOlurMu } from '../../common/sistemCubuklari'
import { asistanAyari } from '../../help/ogretici/asistanAyari'
import { rakamCevir, sayiSistemiAyari } from '../../i18n/rakamlar'
import { metinYonuAyari } from '../../i18n/yerel'
import { uygulamaAyari } from '../../store/ayar'

// Kept in this order by marks: right to left, Arabic digits would change places around the hyphens.
const rakamOrnegi = (sayiSistemi: number) => () =>
  `\u202D${rakamCevir('0-1-2-3-4-5-6-7-8-9', sayiSistemi)}\u202C`

/**
 * Here 0 goes with `aktif` and 1 with `pasif`, the reverse of the usual reading of a number as
 * true or false: `if (value)` would be met when the setting is off. Three settings share the list,
 * so a change reaches all of them. `as const` keeps the pairs as tuples with literal text keys,
 * which the check at the end of the settings needs.
 */
const ACIK_KAPALI = [
  [0, 'aktif'],
  [1, 'pasif'],
] as const

/** The settings of the whole app. */
export const uygulamaAyarlari = {
  tema: {
    ...temaAyari,
    baslik: 'tema',
    Ikon: InvertColorsOutlined,
    secenekler: [
      [0, 'sistem'],
      [1, 'parlak'],
      [2, 'koyu'],
    ],
  },
  gorunum: {
    ...gorunumAyari,
    baslik: 'gorunum',
    Ikon: AutoAwesomeOutlined,
    secenekler: [
      [0, 'klasik'],
      [1, 'modern'],
    ],
  },
  metinYonu: {
    ...metinYonuAyari,
    baslik: 'metinYonu',
    Ikon: DirectionsOutlined,
    secenekler: [
      [0, 'dileGore'],
      [1, 'soldanSaga'],
      [2, 'sagdanSola'],
    ],
  },
  metinOlcekleme: {
    ...metinOlceklemeAyari,
    baslik: 'metinOlcekleme',
    Ikon: TextIncreaseOutlined,
    secenekler: [
      [0, 'sistem'],
      [1, 'kucuk'],
      [2, 'normal'],
      [3, 'buyuk'],
      [4, 'cokBuyuk'],
    ],
  },
  sayiSistemi: {
    ...sayiSistemiAyari,
    baslik: 'sayiSistemi',
    Ikon: LooksTwoOutlined,
    altMetinGoster: true,
    secenekler: [
      [0, 'dileGore', rakamOrnegi(0)],
      [1, 'latinSayiSistemi', rakamOrnegi(1)],
      [2, 'doguArap', rakamOrnegi(2)],
      [3, 'farsca', rakamOrnegi(3)],
      [4, 'tamilce', rakamOrnegi(4)],
    ],
  },
  sesliBildirim: {
    ...sesAyari,
    baslik: 'sesliBildirim',
    Ikon: MusicNoteOutlined,
    secenekler: ACIK_KAPALI,
  },
  asistan: asistanAyari,
  tamEkran: {
    ...tamEkranAyari,
    baslik: 'tamEkran',
    Ikon: FullscreenOutlined,
    secenekler: ACIK_KAPALI,
    degismedenOnce: tamEkranOlurMu,
    degisince: kaplamalariSifirla,
  },
  arkaplanIslemleri: arkaplanAyari,
  ekranAlintisi: {
    ...uygulamaAyari(5, 0),
    baslik: 'ekranAlintisi',
    Ikon: CropOutlined,
    secenekler: ACIK_KAPALI,
  },
} as const satisfies Record<string, SecenekAyari>
