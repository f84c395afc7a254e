import { ekran } from '../common/gezgin'
import type { CevaplarArgumani } from './cevapAnahtari/CevapAnahtariController'
import type { KagitEditControllerArgument } from './kagitDuzenleme/kagitDuzenlemeyeAc'
import type { PuanGuncelleArgumani } from './puanGuncelle/PuanGuncelleController'
import type { SonucluKagit } from './sinavVerisi'

export const sinavEkranlari = {
  Cevaplar: ekran<CevaplarArgumani | undefined>(() => import('./cevapAnahtari/Cevaplar')),
  KagitDuzenlemeEkrani: ekran<KagitEditControllerArgument, readonly SonucluKagit[]>(
    () => import('./kagitDuzenleme/KagitDuzenlemeEkrani'),
  ),
  PuanGuncelle: ekran<PuanGuncelleArgumani>(() => import('./puanGuncelle/PuanGuncelle')),
}
