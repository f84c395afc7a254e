import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import { yazi } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'
import { raporAyari } from '../raporAyarlari'
import type { SecenekListesi } from './raporTuru'

/** How numbers are shown. */
export const SAYILAR = {
  dataTuru: [0, 1],
  yuzdeSembolu: true,
  ondalikliSayiBasamakAdedi: true,
} as const satisfies SecenekListesi

/** A kind's own first option: how many students it is for. */
export const ogrenciSayisi = (sahip: number, varsayilan: number, enFazla: number) => ({
  ...ayarlar(sahip, raporAyari)(1, varsayilan),
  baslik: () => yazi('itemSayisi', 'ogrenci'),
  Ikon: LooksTwoOutlined,
  enAz: 1,
  enFazla,
})
