import SortOutlined from '@mui/icons-material/SortOutlined'
import type { SecenekAyari, SecenekTakimi } from '../common/ayarlar/katalog'
import { secenekTakimlari } from '../common/ayarlar/secenekTakimlari'
import { ayarlar } from '../store/ayar'
import type { AyarSahibi } from '../store/ayarDepo'

export type ListeAyari = SecenekAyari<[liste: AyarSahibi]>

/** Every record list has these. A list's own settings are `ayarlar(ayarSahipleri.OkulListesi, listeAyari)`. */
export const listeAyari = ayarlar<AyarSahibi>()

export const listeAyarlari = {
  kayitSayisi: { ...listeAyari(1, 0), ...secenekTakimlari.goster, baslik: 'kayitSayisi' },
  siralamaYonu: { ...listeAyari(3, 0), ...secenekTakimlari.siralamaYonu },
} as const satisfies Record<string, ListeAyari>

const siralamaTuru = listeAyari(2, 0)

/** Each list sorts in ways of its own. */
export const siralamaTuruAyari = (
  secenekler: SecenekTakimi['secenekler'],
  varsayilan = 0,
): ListeAyari => ({
  ...siralamaTuru.varsayilanla(varsayilan),
  baslik: 'siralamaTuru',
  Ikon: SortOutlined,
  secenekler,
})
