/*
 * Names the backup screens, each with an import of its own that loads its code separately.
 */
import { ekran } from '../common/katmanlar/gezgin'

export const yedekEkranlari = {
  VeriIslemleri: ekran(() => import('./veriIslemleri/VeriIslemleri')),
  GoogleDriveYedekleme: ekran(() => import('./googleDrive/GoogleDriveYedekleme')),
  ManuelYedekleme: ekran(() => import('./manuelYedekleme/ManuelYedekleme')),
}
