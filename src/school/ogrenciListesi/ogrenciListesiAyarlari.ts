import TextRotationNoneOutlined from '@mui/icons-material/TextRotationNoneOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { listeAyari } from '../../lists/listeAyarlari'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.OgrenciListesi, listeAyari)
const kontrol = ayar(6, 0)

/** Asks for shorter class names. */
export const sinifAdiUzunlukKontrolu = {
  ...kontrol,
  // Off has been stored as 1 and as 2.
  oku: () => (kontrol.oku() === 0 ? 0 : 1),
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
