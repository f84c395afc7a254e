import { ekran } from '../common/gezgin'

export const yedekEkranlari = {
  VeriIslemleri: ekran(() => import('./veriIslemleri/VeriIslemleri')),
  ManuelYedekleme: ekran(() => import('./manuelYedekleme/ManuelYedekleme')),
}
