import MiscellaneousServicesOutlined from '@mui/icons-material/MiscellaneousServicesOutlined'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { uygulamaAyari } from '../../store/ayar'

/** Whether the app may do more by itself than keep a copy of the records on the phone. */
export const arkaplanAyari = {
  ...uygulamaAyari(19, 0),
  baslik: 'arkaplanIslemleri',
  Ikon: MiscellaneousServicesOutlined,
  secenekler: [
    [0, 'aktif'],
    [1, 'pasif'],
  ],
  degisince(deger: number) {
    const yenidenAc = yazi('uygulamayiTamamenKapatipYenidenAcmalisiniz')
    uyariGoster(deger === 0 ? yenidenAc : `${yazi('otomatikYedekKapali')}. ${yenidenAc}`)
  },
} as const satisfies SecenekAyari
