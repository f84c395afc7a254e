import { ekran } from '../common/gezgin'

export const uygulamaEkranlari = {
  Ayarlar: ekran(() => import('./ayarlar/Ayarlar')),
  DilAyarlari: ekran(() => import('./dilAyarlari/DilAyarlari')),
}
