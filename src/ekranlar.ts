import { type Ekran, eksikEkran, type TembelEkran } from './common/gezgin'
import type { FormResmiAyarlariArgumani } from './form/ciktiAyarlari/FormResmiAyarlariPage'
import type { FormArgumani } from './form/onizleme/OptikFormOnizlemePage'
import type { DosyaListesiArgumani } from './lists/dosyaListesi/DosyaListesiSayfasi'
import type { KayitFormArgumani } from './lists/kayitFormTanimi'
import type { Ogrenci, Okul, OptikForm } from './model/tablolar'
import type { OgrenciDuzenlemeArgumani } from './school/ogrenciForm/OgrenciEditController'
import type { OgrencilerControllerArgument } from './school/ogrenciListesi/OgrenciListesiController'

// The types are named here, not taken from the module: screens open each other.
const ekran = <A = undefined, S = void>(
  yukle: () => Promise<{ default: Ekran<A, S> }>,
): TembelEkran<A, S> => ({ yukle })

/** Every screen that another part of the app opens, by name. Its code is loaded when it is first opened. */
export const ekranlar = {
  Ayarlar: ekran(() => import('./app/ayarlar/Ayarlar')),
  DilAyarlari: ekran(() => import('./app/dilAyarlari/DilAyarlari')),
  OkulListesi: ekran<undefined, readonly Okul[]>(
    () => import('./school/okulListesi/OkulListesiSayfasi'),
  ),
  OkulFormSayfasi: ekran<KayitFormArgumani<Okul> | undefined, readonly Okul[]>(
    () => import('./school/okulForm/OkulFormSayfasi'),
  ),
  OgrenciListesi: ekran<OgrencilerControllerArgument | undefined, readonly Ogrenci[]>(
    () => import('./school/ogrenciListesi/OgrenciListesiEkrani'),
  ),
  OgrenciDuzenlemeEkrani: ekran<OgrenciDuzenlemeArgumani | undefined, readonly Ogrenci[]>(
    () => import('./school/ogrenciForm/OgrenciDuzenlemeEkrani'),
  ),
  OptikFormListesi: ekran<undefined, readonly OptikForm[]>(
    () => import('./form/optikFormListesi/OptikFormListesi'),
  ),
  OptikFormOnizlemePage: ekran<FormArgumani>(() => import('./form/onizleme/OptikFormOnizlemePage')),
  OgrencileriFormaYazPage: ekran<FormArgumani>(
    () => import('./form/ogrencileriFormaYaz/OgrencileriFormaYazPage'),
  ),
  FormResmiAyarlariPage: ekran<FormResmiAyarlariArgumani, true>(
    () => import('./form/ciktiAyarlari/FormResmiAyarlariPage'),
  ),
  DosyaListesiSayfasi: ekran<DosyaListesiArgumani, unknown>(
    () => import('./lists/dosyaListesi/DosyaListesiSayfasi'),
  ),
}

/** Screens that come with a later version. Who builds one moves its line up. */
export const eksikEkranlar = {
  SinavListesi: eksikEkran,
  Cevaplar: eksikEkran,
  KagitListesi: eksikEkran,
  Raporlar: eksikEkran,
  DersListesi: eksikEkran,
  DesenListesi: eksikEkran,
  SinavGruplari: eksikEkran,
  Kazanimlar: eksikEkran,
  KazanimGruplari: eksikEkran,
  MesajSablonlari: eksikEkran,
  SmsHesaplari: eksikEkran,
  VeriIslemleri: eksikEkran,
  GirisSayfasi: eksikEkran,
  HesapOlusturSayfasi: eksikEkran,
  MesajSayfasi: eksikEkran,
  Ogreticiler: eksikEkran,
  Yenilikler: eksikEkran,
  KullanimKosullari: eksikEkran,
  DigerUygulamalar: eksikEkran,
}
