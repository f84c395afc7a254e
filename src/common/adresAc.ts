import { yazi } from '../i18n/metinler'
import { baglantilar } from '../platform/baglantilar'
import { uyariGoster } from './bildirimler'

const IZINLI = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:'])

/** Opens an address outside of the app. */
export function adresAc(adres: string): void {
  if (URL.canParse(adres) && IZINLI.has(new URL(adres).protocol)) baglantilar.ac(adres)
  else uyariGoster(yazi('islemGerceklestirilemedi'))
}

export const internetBaglantisiVarMi = (): boolean => baglantilar.internetVarMi()
