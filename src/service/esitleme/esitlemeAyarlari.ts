import SyncOutlined from '@mui/icons-material/SyncOutlined'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { yazi } from '../../i18n/metinler'
import { uygulamaAyari } from '../../store/ayar'

export const esitlemeModu = {
  ...uygulamaAyari(7, 1),
  baslik: () => yazi('itemAyarlari', 'esitleme'),
  Ikon: SyncOutlined,
  secenekler: [
    [0, 'manuel', 'esitlemeManuelAciklama'],
    [1, 'baslangista', 'esitlemeBaslangictaAciklama'],
    [2, 'aralikli', 'esitlemeEkranKapanincaAciklama'],
    [3, 'anlik', 'esitlemeAnlikAciklama'],
  ],
} as const satisfies SecenekAyari

/** The account to which the records here belong; empty before anybody has signed in. See `hesapAdi`. */
export const kayitlarinHesabi = uygulamaAyari(60, '')
/** How the teacher knows that account. */
export const kayitlarinEpostasi = uygulamaAyari(65, '')
/** The account whose copy at the service is older than a restore or a deletion here: it goes before the next sync. */
export const sifirlanacakHesap = uygulamaAyari(61, '')
/**
 * What has come to that copy since then, and was never on this phone, is fetched before it goes: by this phone's clock,
 * when all was deleted. 0: since ever, for the records were replaced.
 */
export const hepsininSilinmesi = uygulamaAyari(66, 0)
/** When the service was told to drop it, by its own clock, until it has said that it did. */
export const sifirlamaAni = uygulamaAyari(68, 0)
/** When all records were replaced, by this phone's clock: what others have written since counts more. */
export const degistirmeAni = uygulamaAyari(69, 0)
/** The account from which all records have yet to come, after they were lost on this phone. */
export const beklenenHesap = uygulamaAyari(63, '')
