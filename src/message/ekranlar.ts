import { ekran } from '../common/gezgin'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { MesajSablon } from '../model/tablolar'
import type { MesajSablonlariArgumani } from './sablonListesi/MesajSablonlari'
import type { SonucMesajlariArgumani } from './sonucMesajlari/SonucMesajlariController'
import type { OgrenciSonuclariniPaylasControllerArgument } from './sonucPaylasimi/OgrenciSonuclariniPaylasController'

export const mesajEkranlari = {
  MesajSablonlari: ekran<MesajSablonlariArgumani | undefined, readonly MesajSablon[]>(
    () => import('./sablonListesi/MesajSablonlari'),
  ),
  MesajSablonDuzenlemeEkrani: ekran<
    KayitFormArgumani<MesajSablon> | undefined,
    readonly MesajSablon[]
  >(() => import('./sablonForm/MesajSablonDuzenlemeEkrani')),
  SonucMesajlariEkrani: ekran<SonucMesajlariArgumani>(
    () => import('./sonucMesajlari/SonucMesajlariEkrani'),
  ),
  OgrenciSonuclariniPaylasEkrani: ekran<OgrenciSonuclariniPaylasControllerArgument>(
    () => import('./sonucPaylasimi/OgrenciSonuclariniPaylasEkrani'),
  ),
}
