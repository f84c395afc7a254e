/*
 * Registers two screens whose code is loaded by dynamic import.
 */
import { ekran } from '../common/katmanlar/gezgin'

export const uygulamaEkranlari = {
  Ayarlar: ekran(() => import('./ayarlar/Ayarlar')),
  DilAyarlari: ekran(() => import('./dilAyarlari/DilAyarlari')),
}
