import { ekran } from '../common/gezgin'
import type { Ogrenci } from '../model/tablolar'
import type { CevaplarArgumani } from './cevapAnahtari/CevapAnahtariController'
import type { KagitEditControllerArgument } from './kagitDuzenleme/kagitDuzenlemeyeAc'
import type { SinavKagitlariControllerArgument } from './kagitListesi/KagitListesiController'
import type { PuanGuncelleArgumani } from './puanGuncelle/PuanGuncelleController'
import type { SonucluKagit } from './sinavVerisi'

export const sinavEkranlari = {
  Cevaplar: ekran<CevaplarArgumani | undefined>(() => import('./cevapAnahtari/Cevaplar')),
  KagitDuzenlemeEkrani: ekran<KagitEditControllerArgument, readonly SonucluKagit[]>(
    () => import('./kagitDuzenleme/KagitDuzenlemeEkrani'),
  ),
  KagitListesi: ekran<SinavKagitlariControllerArgument | undefined>(
    () => import('./kagitListesi/KagitListesi'),
  ),
  OgrenciSecmeEkrani: ekran<readonly Ogrenci[], readonly Ogrenci[]>(
    () => import('./ogrenciSecme/OgrenciSecmeEkrani'),
  ),
  PuanGuncelle: ekran<PuanGuncelleArgumani>(() => import('./puanGuncelle/PuanGuncelle')),
}
