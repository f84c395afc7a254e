import CenterFocusStrongOutlined from '@mui/icons-material/CenterFocusStrongOutlined'
import ChecklistOutlined from '@mui/icons-material/ChecklistOutlined'
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import KeyOffOutlined from '@mui/icons-material/KeyOffOutlined'
import RuleOutlined from '@mui/icons-material/RuleOutlined'
import TonalityOutlined from '@mui/icons-material/TonalityOutlined'
import type { SecenekAyari } from '../common/ayarlar/katalog'
import { yazi } from '../i18n/metinler'
import type { Sinav } from '../model/tablolar'
import { ayarlar } from '../store/ayar'

const uyar = () => yazi('itemGoster', 'uyari')

/** Each exam has its own: `ayar.oku(sinav)`. */
export const sinavAyari = ayarlar<Sinav>()

/** How sheets are read and what is asked meanwhile. */
export const taramaAyarlari = {
  birdenFazlaSecenek: {
    ...sinavAyari(4, 1),
    baslik: 'birdenFazlaSecenekIsaretleme',
    Ikon: ChecklistOutlined,
    secenekler: [
      [0, 'bosBirak'],
      [1, uyar],
    ],
  },
  ayniNumaraliKagitlar: {
    ...sinavAyari(5, 0),
    baslik: 'ayniNumaraliKagitlar',
    Ikon: ContentCopyOutlined,
    secenekler: [
      [0, uyar],
      [2, 'farkliKaydet'],
      [1, 'oncekiniGuncelle'],
    ],
  },
  odaklamaKontrolu: {
    ...sinavAyari(25, 1),
    baslik: 'odaklamaKontrolu',
    Ikon: CenterFocusStrongOutlined,
    secenekler: [
      [0, 'devreDisi'],
      [1, 'normal'],
      [2, 'iyi'],
      [3, 'cokIyi'],
      [4, 'yuksek'],
      [5, 'cokYuksek'],
    ],
  },
  cevaplanmayanSorular: {
    ...sinavAyari(28, 0),
    baslik: 'cevaplanmayanSorular',
    Ikon: RuleOutlined,
    secenekler: [
      [0, 'hicBirSeyYapma'],
      [1, uyar],
    ],
  },
  /** Percent of a bubble. */
  doluKabulSiniri: {
    ...sinavAyari(30, 70),
    baslik: 'doluKabulEdilmeSiniri',
    Ikon: TonalityOutlined,
    secenekler: [
      [80, 'tamamenIsaretli'],
      [70, 'normalIsaretli'],
      [60, 'yarimIsaretli'],
      [50, 'azIsaretli'],
      [40, 'cokAzIsaretli'],
    ],
  },
  cevapAnahtariYoksa: {
    ...sinavAyari(31, 1),
    baslik: 'cevapAnahtariYoksa',
    Ikon: KeyOffOutlined,
    secenekler: [
      [0, 'hicBirSeyYapma'],
      [1, uyar],
    ],
  },
} as const satisfies Record<string, SecenekAyari<[sinav: Sinav]>>

export const parlamaTespitiAyari = sinavAyari(23, true)
/** 0: the teacher is reminded that papers aren't matched to students, 1: not */
export const otomatikEslemeKontrolAyari = sinavAyari(33, 0)
/** Has no row; the reader is told whether it is 0. */
export const ayar35 = sinavAyari(35, 0)
