import { ekran, eksikEkran, type TembelEkran } from '../common/gezgin'
import type { CevaplarArgumani } from './cevapAnahtari/CevapAnahtariController'
import type { KagitEditControllerArgument } from './kagitDuzenleme/kagitDuzenlemeyeAc'
import type { PuanGuncelleArgumani } from './puanGuncelle/PuanGuncelleController'
import type { SonucluKagit } from './sinavVerisi'

const kagitDuzenleme:
  | typeof eksikEkran
  | TembelEkran<KagitEditControllerArgument, readonly SonucluKagit[]> = eksikEkran

export const sinavEkranlari = {
  Cevaplar: ekran<CevaplarArgumani | undefined>(() => import('./cevapAnahtari/Cevaplar')),
  KagitDuzenlemeEkrani: kagitDuzenleme,
  PuanGuncelle: ekran<PuanGuncelleArgumani>(() => import('./puanGuncelle/PuanGuncelle')),
}
