/*
 * Declares the file list screen behind a dynamic import, so loading this table does not load it.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { DosyaListesiArgumani } from './dosyaListesi/DosyaListesiSayfasi'

export const belgeEkranlari = {
  DosyaListesiSayfasi: ekran<DosyaListesiArgumani, unknown>(
    () => import('./dosyaListesi/DosyaListesiSayfasi'),
  ),
}
