import { ekran } from '../common/gezgin'
import type { GirisYolu } from './giris/girisYollari'

export const eokulEkranlari = {
  SayfadaGirisEkrani: ekran<GirisYolu, true>(() => import('./giris/SayfadaGirisEkrani')),
  SifreGirisEkrani: ekran<undefined, true>(() => import('./giris/SifreGirisEkrani')),
  YerIsaretiEkrani: ekran(() => import('./giris/YerIsaretiEkrani')),
}
