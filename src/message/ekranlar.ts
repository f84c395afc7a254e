/*
 * Lists the message screens, each with the type of what it is opened with, the type of what it
 * gives back and a function that imports its module. A screen's code is fetched when that function
 * is called, not when this list is read. The imports at the top are types apart from `ekran`, so
 * they bring in no screen code; a plain import of a screen here would undo that.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { MesajSablon, SmsHesap } from '../model/tablolar'
import type { KagitSahipleriArgumani } from './kagitSahipleri/KagitSahipleriEkrani'
import type { SupheliKagit } from './kagitSahipleri/sahipleriSor'
import type { MesajSablonlariArgumani } from './sablonListesi/MesajSablonlari'
import type { PaylasimSatiri } from './sinavMesajlari'
import type { SonucMesajlariArgumani } from './sonucMesajlari/SonucMesajlariController'
import type { OgrenciSonuclariniPaylasControllerArgument } from './sonucPaylasimi/OgrenciSonuclariniPaylasController'
import type { SmsOnizlemeArguments } from './topluSms/SmsOnizlemeController'
import type { SmsOnizlemeOgesi } from './topluSms/smsOgeleri'
import type { TopluSmsArguments } from './topluSms/TopluSmsController'

/**
 * A first type with `| undefined` lets a screen be opened without an argument, as a list or an
 * empty form is. Lists and forms give back an array of records, the shape `kayitSec` takes its
 * first element from. The keys are also those used in the paths of `ekranYollari`, so a new name
 * has to be carried over there. Keep each import path a plain string, since bundlers split the
 * code by it.
 */
export const mesajEkranlari = {
  MesajSablonlari: ekran<MesajSablonlariArgumani | undefined, readonly MesajSablon[]>(
    () => import('./sablonListesi/MesajSablonlari'),
  ),
  MesajSablonDuzenlemeEkrani: ekran<
    KayitFormArgumani<MesajSablon> | undefined,
    readonly MesajSablon[]
  >(() => import('./sablonForm/MesajSablonDuzenlemeEkrani')),
  SonucMesajlariEkrani: ekran<SonucMesajlariArgumani, readonly PaylasimSatiri[]>(
    () => import('./sonucMesajlari/SonucMesajlariEkrani'),
  ),
  OgrenciSonuclariniPaylasEkrani: ekran<
    OgrenciSonuclariniPaylasControllerArgument,
    readonly SonucluKagit[]
  >(() => import('./sonucPaylasimi/OgrenciSonuclariniPaylasEkrani')),
  SmsHesaplari: ekran(() => import('./smsHesaplari/SmsHesaplari')),
  SmsHesapFormu: ekran<KayitFormArgumani<SmsHesap> | undefined, readonly SmsHesap[]>(
    () => import('./smsHesaplari/SmsHesapFormu'),
  ),
  TopluSmsEkrani: ekran<TopluSmsArguments>(() => import('./topluSms/TopluSmsEkrani')),
  SmsOnizlemeEkrani: ekran<SmsOnizlemeArguments, readonly SmsOnizlemeOgesi[]>(
    () => import('./topluSms/SmsOnizlemeEkrani'),
  ),
  KagitSahipleriEkrani: ekran<KagitSahipleriArgumani, readonly SupheliKagit[]>(
    () => import('./kagitSahipleri/KagitSahipleriEkrani'),
  ),
}
