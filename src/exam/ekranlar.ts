import { ekran } from '../common/gezgin'
import type { CevaplarArgumani } from './cevapAnahtari/CevapAnahtariController'
import type { PuanGuncelleArgumani } from './puanGuncelle/PuanGuncelleController'

export const sinavEkranlari = {
  Cevaplar: ekran<CevaplarArgumani | undefined>(() => import('./cevapAnahtari/Cevaplar')),
  PuanGuncelle: ekran<PuanGuncelleArgumani>(() => import('./puanGuncelle/PuanGuncelle')),
}
