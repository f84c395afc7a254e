/*
 * Lists the screens of the service, each with a function that imports its code when called, so
 * loading this list doesn't load the screens.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { DosyaVerisi } from '../document/dosyalar'

/**
 * The first type is what the opener hands over, as `mesajlariAc` does with `{ resim }`. `yollar`
 * uses the same keys and is checked against this object.
 */
export const servisEkranlari = {
  GirisSayfasi: ekran<undefined, boolean>(() => import('./hesap/GirisSayfasi')),
  HesapOlusturSayfasi: ekran<undefined, boolean>(() => import('./hesap/HesapOlusturSayfasi')),
  SifremiUnuttumSayfasi: ekran<undefined, boolean>(() => import('./hesap/SifremiUnuttumSayfasi')),
  KullaniciBilgileriSayfasi: ekran<undefined, boolean>(
    () => import('./hesap/KullaniciBilgileriSayfasi'),
  ),
  SifreGuncelleSayfasi: ekran<undefined, boolean>(() => import('./hesap/SifreGuncelleSayfasi')),
  KullaniciAyarlariSayfasi: ekran(() => import('./hesap/KullaniciAyarlariSayfasi')),
  CihazBagla: ekran(() => import('./cihazBagla/CihazBagla')),
  WebOturumUyariSayfasi: ekran(() => import('./cihazBagla/WebOturumUyariSayfasi')),
  MesajSayfasi: ekran<{ resim: DosyaVerisi } | undefined>(() => import('./destek/MesajSayfasi')),
  ResimIsaretleme: ekran<{ dosya: DosyaVerisi }, DosyaVerisi>(
    () => import('./resimIsaretleme/ResimIsaretleme'),
  ),
}
