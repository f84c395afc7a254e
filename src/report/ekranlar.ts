/*
 * Lists the screens for reports under the names by which they are opened. Each module is imported
 * by a function, so its code is loaded only when that function is called. The argument types come
 * in as type imports, which vanish when compiled and so don't load the screens early.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { RaporAyarArgumani } from './ciktiAyarlari/RaporAyarSayfasi'
import type { KagitlariDisariAktarArgumani } from './disariAktar/KagitlariDisariAktar'
import type { RaporArgumani } from './rapor/RaporController'
import type { FontAltKumesi, IndirilebilirFont } from './raporFontu/fontKatalogu'
import type { KarsilastirmaRaporlariArgumani } from './raporMenusu/KarsilastirmaRaporlari'
import type { OgrenciRaporlariArgumani } from './raporMenusu/OgrenciRaporlari'
import type { SinavRaporlariArgumani } from './raporMenusu/SinavRaporlari'
import type { SinavRaporuArgumani } from './raporMenusu/SinavRaporu'

/**
 * The first type is what a screen is opened with, the second what it answers. They repeat what the
 * screen itself declares: RaporAyarSayfasi takes a RaporAyarArgumani and answers true.
 * FontAltKumeSec needs no argument but has an answer, hence the undefined.
 */
export const raporEkranlari = {
  RaporMenusu: ekran(() => import('./raporMenusu/RaporMenusu')),
  SinavRaporlari: ekran<SinavRaporlariArgumani>(() => import('./raporMenusu/SinavRaporlari')),
  SinavRaporu: ekran<SinavRaporuArgumani>(() => import('./raporMenusu/SinavRaporu')),
  KarsilastirmaRaporlari: ekran<KarsilastirmaRaporlariArgumani>(
    () => import('./raporMenusu/KarsilastirmaRaporlari'),
  ),
  OgrenciRaporlari: ekran<OgrenciRaporlariArgumani>(() => import('./raporMenusu/OgrenciRaporlari')),
  RaporPage: ekran<RaporArgumani>(() => import('./rapor/RaporPage')),
  FontAltKumeSec: ekran<undefined, readonly FontAltKumesi[]>(
    () => import('./raporFontu/FontAltKumeSec'),
  ),
  FontSec: ekran<FontAltKumesi, readonly IndirilebilirFont[]>(() => import('./raporFontu/FontSec')),
  RaporAyarSayfasi: ekran<RaporAyarArgumani, true>(
    () => import('./ciktiAyarlari/RaporAyarSayfasi'),
  ),
  KagitlariDisariAktar: ekran<KagitlariDisariAktarArgumani>(
    () => import('./disariAktar/KagitlariDisariAktar'),
  ),
}
