import { ekran } from '../common/gezgin'
import type { OptikForm } from '../model/tablolar'
import type { FormResmiAyarlariArgumani } from './ciktiAyarlari/FormResmiAyarlariPage'
import type { FormArgumani } from './onizleme/OptikFormOnizlemePage'

export const formEkranlari = {
  OptikFormListesi: ekran<undefined, readonly OptikForm[]>(
    () => import('./optikFormListesi/OptikFormListesi'),
  ),
  OptikFormOnizlemePage: ekran<FormArgumani>(() => import('./onizleme/OptikFormOnizlemePage')),
  OgrencileriFormaYazPage: ekran<FormArgumani>(
    () => import('./ogrencileriFormaYaz/OgrencileriFormaYazPage'),
  ),
  FormResmiAyarlariPage: ekran<FormResmiAyarlariArgumani, true>(
    () => import('./ciktiAyarlari/FormResmiAyarlariPage'),
  ),
}
