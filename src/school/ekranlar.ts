/*
 * Registers the school and student screens with the types they are opened with. The screens are
 * named only inside import() calls, and the other imports are types, so loading this table loads
 * none of them.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { Ogrenci, Okul } from '../model/tablolar'
import type { OgrenciDuzenlemeArgumani } from './ogrenciForm/OgrenciEditController'
import type { OgrencilerControllerArgument } from './ogrenciListesi/OgrenciListesiController'

/**
 * Where undefined is part of the first type, the screen can be opened without an argument.
 */
export const okulEkranlari = {
  OkulListesiSayfasi: ekran<undefined, readonly Okul[]>(
    () => import('./okulListesi/OkulListesiSayfasi'),
  ),
  OkulFormSayfasi: ekran<KayitFormArgumani<Okul> | undefined, readonly Okul[]>(
    () => import('./okulForm/OkulFormSayfasi'),
  ),
  OgrenciListesiEkrani: ekran<OgrencilerControllerArgument | undefined, readonly Ogrenci[]>(
    () => import('./ogrenciListesi/OgrenciListesiEkrani'),
  ),
  OgrenciDuzenlemeEkrani: ekran<OgrenciDuzenlemeArgumani | undefined, readonly Ogrenci[]>(
    () => import('./ogrenciForm/OgrenciDuzenlemeEkrani'),
  ),
}
