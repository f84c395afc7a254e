/*
 * Ties each form screen to the types it is opened with and to a function that imports its page.
 * The page modules appear here only as type imports, which leave nothing at run time, and inside
 * `import()`, so loading this table loads none of them. The table's type is also what the tap
 * paths in `ekranYollari.ts` are checked against.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { BilgilendirmeAlani, OptikForm, OptikFormAlanKayit } from '../model/tablolar'
import type { FormResmiAyarlariArgumani } from './ciktiAyarlari/FormResmiAyarlariPage'
import type { BilgilendirmeAlaniEditArgumani } from './duzenleyici/bilgiAlani/BilgilendirmeAlaniEditPage'
import type { HizliForm } from './duzenleyici/hizliForm/HizliOptikFormController'
import type { OptikFormAlanEditArgumani } from './duzenleyici/isaretAlani/OptikFormAlanEditController'
import type { FormArgumani } from './onizleme/OptikFormOnizlemePage'

/**
 * `HizliOptikFormPage` and `OptikFormEditPage` also take `undefined`, so they open without a
 * record, while the two area editors insist on an argument. Renaming a key here means renaming it
 * in `yollar` too.
 */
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
  HizliOptikFormPage: ekran<KayitFormArgumani<HizliForm> | undefined, readonly OptikForm[]>(
    () => import('./duzenleyici/hizliForm/HizliOptikFormPage'),
  ),
  OptikFormEditPage: ekran<KayitFormArgumani<OptikForm> | undefined, readonly OptikForm[]>(
    () => import('./duzenleyici/gelismisForm/OptikFormEditPage'),
  ),
  OptikFormAlanEditPage: ekran<OptikFormAlanEditArgumani, readonly OptikFormAlanKayit[]>(
    () => import('./duzenleyici/isaretAlani/OptikFormAlanEditPage'),
  ),
  BilgilendirmeAlaniEditPage: ekran<BilgilendirmeAlaniEditArgumani, readonly BilgilendirmeAlani[]>(
    () => import('./duzenleyici/bilgiAlani/BilgilendirmeAlaniEditPage'),
  ),
}
