import SortOutlined from '@mui/icons-material/SortOutlined'
import { ayar } from '../../store/ayar'
import type { SecenekAyari, SecenekTakimi } from './katalog'
import { secenekTakimlari } from './secenekTakimlari'

/** The settings that every record list has; its owner stands in `ayarSahipleri`. */
export const listeAyarlari = {
  kayitSayisi: { ...ayar(1, 0), ...secenekTakimlari.goster, baslik: 'kayitSayisi' },
  siralamaYonu: { ...ayar(3, 0), ...secenekTakimlari.siralamaYonu },
} as const satisfies Record<string, SecenekAyari>

/** Each list sorts in ways of its own. */
export const siralamaTuruAyari = (
  secenekler: SecenekTakimi['secenekler'],
  varsayilan = 0,
): SecenekAyari => ({
  ...ayar(2, varsayilan),
  baslik: 'siralamaTuru',
  Ikon: SortOutlined,
  secenekler,
})
