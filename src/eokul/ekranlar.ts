/*
 * Registers the e-Okul screens with `ekran`, each behind a dynamic import, so that a screen's
 * module is loaded when its loader runs and not with this table. The first type argument is what
 * the opener passes, the second what the screen may answer.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { GirisYolu } from './giris/girisYollari'
import type { BilgiAliciArgumani } from './ogrenciAlma/BilgiAliciController'
import type { PuanAktarimArgumani } from './puanAktarim/PuanAktarimController'
import type { OgrenciBilgileriAlmaArgumani } from './sinifAlma/OgrenciBilgileriAlmaController'
import type { SinifEkraniArgumani } from './sinifAlma/SinifEkraniController'
import type { SinifBilgisi } from './sinifAlma/sinifBilgisi'

/**
 * The answer 'bos' travels back through the import flow, which then explains why no students came.
 */
export const eokulEkranlari = {
  SayfadaGirisEkrani: ekran<GirisYolu, true>(() => import('./giris/SayfadaGirisEkrani')),
  SifreGirisEkrani: ekran<undefined, true>(() => import('./giris/SifreGirisEkrani')),
  YerIsaretiEkrani: ekran(() => import('./giris/YerIsaretiEkrani')),
  BilgiAliciEkrani: ekran<BilgiAliciArgumani, 'bos'>(
    () => import('./ogrenciAlma/BilgiAliciEkrani'),
  ),
  OgrenciBilgileriAlma: ekran<OgrenciBilgileriAlmaArgumani, 'bos'>(
    () => import('./sinifAlma/OgrenciBilgileriAlma'),
  ),
  SinifEkrani: ekran<SinifEkraniArgumani, SinifBilgisi>(() => import('./sinifAlma/SinifEkrani')),
  PuanAktarimEkrani: ekran<PuanAktarimArgumani | undefined>(
    () => import('./puanAktarim/PuanAktarimEkrani'),
  ),
}
