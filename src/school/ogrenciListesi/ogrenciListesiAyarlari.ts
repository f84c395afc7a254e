import TextRotationNoneOutlined from '@mui/icons-material/TextRotationNoneOutlined'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { ayar } from '../../store/ayar'

const kontrol = ayar(6, 0)

/** Asks for shorter class names. */
export const sinifAdiUzunlukKontrolu = {
  ...kontrol,
  // Off has been stored as 1 and as 2.
  oku: sahip => (kontrol.oku(sahip) === 0 ? 0 : 1),
  baslik: 'sinifAdiUzunlukKontrolu',
  Ikon: TextRotationNoneOutlined,
  secenekler: [
    [0, 'aktif'],
    [1, 'pasif'],
  ],
} as const satisfies SecenekAyari

/** Whether the bar of schools and classes stands above the rows. */
export const okulVeSinifFiltresi = {
  ...ayar(4, 0),
  ...secenekTakimlari.goster,
  baslik: 'okulVeSinifFiltresi',
} as const satisfies SecenekAyari
