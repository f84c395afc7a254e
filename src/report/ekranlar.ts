import { ekran } from '../common/gezgin'
import type { RaporAyarArgumani } from './ciktiAyarlari/RaporAyarSayfasi'
import type { RaporArgumani } from './rapor/RaporController'
import type { SinavRaporlariArgumani } from './raporMenusu/SinavRaporlari'
import type { SinavRaporuArgumani } from './raporMenusu/SinavRaporu'

export const raporEkranlari = {
  RaporMenusu: ekran(() => import('./raporMenusu/RaporMenusu')),
  SinavRaporlari: ekran<SinavRaporlariArgumani>(() => import('./raporMenusu/SinavRaporlari')),
  SinavRaporu: ekran<SinavRaporuArgumani>(() => import('./raporMenusu/SinavRaporu')),
  RaporPage: ekran<RaporArgumani>(() => import('./rapor/RaporPage')),
  RaporAyarSayfasi: ekran<RaporAyarArgumani, true>(
    () => import('./ciktiAyarlari/RaporAyarSayfasi'),
  ),
}
