import { adresAc, uygulamayaDevret } from '../common/adresAc'
import type { Dogrulama } from '../common/alanlar/dogrulama'
import { uyariGoster } from '../common/sorular/bildirimler'
import { yazi } from '../i18n/metinler'
import { latinRakamlaraCevir } from '../i18n/rakamlar'
import { uygulamaAyari } from '../store/ayar'
import { tamNumara } from './ulkeKodu'

/** How many digits a phone number has. */
export const telefonUzunlugu = uygulamaAyari(24, 10)

const bitisik = (metin: string) => latinRakamlaraCevir(metin).replace(/[\s()[\]./\p{Pd}]/gu, '')

/**
 * The digits of a phone number however it was written, with a 0 or the country's code before it. Empty where none is
 * meant, undefined where it can't be told. Only digits get into an address: an imported text must not change it.
 */
export function telefonOku(metin: string, uzunluk = telefonUzunlugu.oku()): string | undefined {
  const yazilan = bitisik(metin)
  const kodsuz = yazilan.replace(new RegExp(`^(\\+|00)?90(?=0?\\d{${uzunluk}}$)`), '')
  return [yazilan, kodsuz, kodsuz.replace(/^0/, '')].find(
    aday => !aday || (/^\d+$/.test(aday) && aday.length === uzunluk),
  )
}
export const telefonKullanilirMi = (telefon: string): boolean => !!telefonOku(telefon)

/** As it is kept. What can't be read stays for the teacher to mend. */
export const telefonuDuzelt = (telefon: string): string => telefonOku(telefon) ?? telefon

/** The phone number of a student or parent; it may stay empty. */
export const ogrenciTelefonuDogrula: Dogrulama = metin => {
  if (telefonOku(metin ?? '') !== undefined) return undefined
  return /^\d+$/.test(bitisik(metin!))
    ? yazi('itemAdetKarakterdenOlusmalidir', 'telefon', telefonUzunlugu.oku())
    : yazi('sayisalDegerGiriniz')
}

/** The number as it is dialled. Tells the teacher when it can't be used. */
export function telefonuDenetle(telefon: string): string | undefined {
  const okunan = telefonOku(telefon)
  if (okunan) return okunan
  uyariGoster(ogrenciTelefonuDogrula(telefon) ?? yazi('itemBulunmuyor', 'telefon'))
  return undefined
}

/** Answers whether the number could be used. */
export function telefonuAra(telefon: string): boolean {
  const numara = telefonuDenetle(telefon)
  if (numara) adresAc(`tel:${numara}`)
  return !!numara
}

/** Opens the phone's own app for messages. Answers whether it came up, as the next one does. */
export async function smsUygulamasiAc(telefon: string, mesaj = ''): Promise<boolean> {
  const numara = telefonuDenetle(telefon)
  return !!numara && uygulamayaDevret(`sms:/${numara}?body=${encodeURIComponent(mesaj)}`)
}

/** Opens a WhatsApp chat in which the message waits to be sent. */
export async function whatsappMesajiAc(telefon: string, mesaj = ''): Promise<boolean> {
  const okunan = telefonuDenetle(telefon)
  const numara = okunan && (await tamNumara(okunan))
  return !!numara && uygulamayaDevret(`https://wa.me/${numara}?text=${encodeURIComponent(mesaj)}`)
}

/** The phone's own app with all these numbers as receivers. */
export const topluSmsUygulamasiAc = (telefonlar: readonly string[]): void =>
  adresAc(`sms:/${telefonlar.join(';')}?body=`)
