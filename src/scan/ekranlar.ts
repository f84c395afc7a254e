import { ekran } from '../common/gezgin'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { Sinav } from '../model/tablolar'
import type { KameraControllerArgument } from './kamera/KameraController'

export const taramaEkranlari = {
  KameraSayfasi: ekran<KameraControllerArgument, SonucluKagit>(
    () => import('./kamera/KameraSayfasi'),
  ),
  TaramaAyarlariEkrani: ekran<{ readonly sinav: Sinav }>(
    () => import('./taramaAyarlariEkrani/TaramaAyarlariEkrani'),
  ),
}
