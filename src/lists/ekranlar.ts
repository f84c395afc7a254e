/*
 * Makes the file list a screen whose page is imported only when called for.
 */
import { ekran } from '../common/gezgin'
import type { DosyaListesiArgumani } from './dosyaListesi/DosyaListesiSayfasi'

export const listeEkranlari = {
  DosyaListesiSayfasi: ekran<DosyaListesiArgumani, unknown>(
    () => import('./dosyaListesi/DosyaListesiSayfasi'),
  ),
}
