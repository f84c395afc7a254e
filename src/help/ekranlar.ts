import { ekran } from '../common/gezgin'

export const yardimEkranlari = {
  KullanimKosullari: ekran(() => import('./hakkinda/KullanimKosullari')),
  DigerUygulamalar: ekran(() => import('./hakkinda/DigerUygulamalar')),
}
