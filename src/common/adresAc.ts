import { yazi } from '../i18n/metinler'
import { baglantilar } from '../platform/baglantilar'
import { uyariGoster } from './sorular/bildirimler'

const IZINLI = new Set(['http:', 'https:', 'mailto:', 'tel:', 'sms:'])

const acilirMi = (adres: string) => URL.canParse(adres) && IZINLI.has(new URL(adres).protocol)

/** The same for one that was downloaded: it may lead to a page, never to a call or a message at the teacher's cost. */
export const sayfaAc = (adres: string): void => adresAc(/^https?:/i.test(adres) ? adres : '')

/** Opens an address outside of the app. */
export function adresAc(adres: string): void {
  if (acilirMi(adres)) baglantilar.ac(adres)
  else uyariGoster(yazi('islemGerceklestirilemedi'))
}

/** Opens an address in another app. Answers whether that came up; else the teacher is told. */
export async function uygulamayaDevret(adres: string): Promise<boolean> {
  const acildi = acilirMi(adres) && (await baglantilar.devret(adres))
  if (!acildi) uyariGoster(yazi('uygulamaAcilmadi'))
  return acildi
}

export const internetBaglantisiVarMi = (): boolean => baglantilar.internetVarMi()
