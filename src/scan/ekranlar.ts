/*
 * Ties each scan screen to the type of argument it opens with and to a dynamic import, so a
 * screen's module loads only when its function is called. Type-only imports keep the controllers
 * out too.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { Sinav } from '../model/tablolar'
import type { KameraControllerArgument } from './kamera/KameraController'
import type { TopluOkumaControllerArgument } from './resimOkuma/ResimOkumaSonucController'

export const taramaEkranlari = {
  KameraSayfasi: ekran<KameraControllerArgument, SonucluKagit>(
    () => import('./kamera/KameraSayfasi'),
  ),
  ResimOkumaSonuclari: ekran<TopluOkumaControllerArgument>(
    () => import('./resimOkuma/ResimOkumaSonuclari'),
  ),
  TaramaAyarlariEkrani: ekran<{ readonly sinav: Sinav }>(
    () => import('./taramaAyarlariEkrani/TaramaAyarlariEkrani'),
  ),
}
