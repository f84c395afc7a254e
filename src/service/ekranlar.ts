import { ekran } from '../common/gezgin'

export const servisEkranlari = {
  GirisSayfasi: ekran<undefined, boolean>(() => import('./hesap/GirisSayfasi')),
  HesapOlusturSayfasi: ekran<undefined, boolean>(() => import('./hesap/HesapOlusturSayfasi')),
  SifremiUnuttumSayfasi: ekran<undefined, boolean>(() => import('./hesap/SifremiUnuttumSayfasi')),
  KullaniciBilgileriSayfasi: ekran<undefined, boolean>(
    () => import('./hesap/KullaniciBilgileriSayfasi'),
  ),
  SifreGuncelleSayfasi: ekran<undefined, boolean>(() => import('./hesap/SifreGuncelleSayfasi')),
  KullaniciAyarlariSayfasi: ekran(() => import('./hesap/KullaniciAyarlariSayfasi')),
}
