import { adresAc, uygulamayaDevret } from '../common/adresAc'
import { uyariGoster } from '../common/bildirimler'
import type { Dogrulama } from '../common/dogrulama'
import { yazi } from '../i18n/metinler'
import { uygulamaAyari } from '../store/ayar'
import { tamNumara } from './ulkeKodu'

/** How many digits a phone number has. */
export const telefonUzunlugu = uygulamaAyari(24, 10)

/** The phone number of a student or parent; it may stay empty. */
export const ogrenciTelefonuDogrula: Dogrulama = metin => {
  if (!metin || telefonKullanilirMi(metin)) return undefined
  return /^\d+$/.test(metin)
    ? yazi('itemAdetKarakterdenOlusmalidir', 'telefon', telefonUzunlugu.oku())
    : yazi('sayisalDegerGiriniz')
}

/** Only digits get into an address: an imported text must not change it. */
export const telefonKullanilirMi = (telefon: string): boolean =>
  /^\d+$/.test(telefon) && telefon.length === telefonUzunlugu.oku()

/** Tells the teacher when a number can't be used. */
export function telefonuDenetle(telefon: string): boolean {
  const kullanilir = telefonKullanilirMi(telefon)
  if (!kullanilir) uyariGoster(ogrenciTelefonuDogrula(telefon) ?? yazi('itemBulunmuyor', 'telefon'))
  return kullanilir
}

/** Answers whether the number could be used. */
export function telefonuAra(telefon: string): boolean {
  const kullanilir = telefonuDenetle(telefon)
  if (kullanilir) adresAc(`tel:${telefon}`)
  return kullanilir
}

/** Opens the phone's own app for messages. Answers whether it came up, as the next one does. */
export const smsUygulamasiAc = async (telefon: string, mesaj = ''): Promise<boolean> =>
  telefonuDenetle(telefon) && uygulamayaDevret(`sms:/${telefon}?body=${encodeURIComponent(mesaj)}`)

/** Opens a WhatsApp chat in which the message waits to be sent. */
export async function whatsappMesajiAc(telefon: string, mesaj = ''): Promise<boolean> {
  const numara = telefonuDenetle(telefon) && (await tamNumara(telefon))
  return !!numara && uygulamayaDevret(`https://wa.me/${numara}?text=${encodeURIComponent(mesaj)}`)
}

/** The phone's own app with all these numbers as receivers. */
export const topluSmsUygulamasiAc = (telefonlar: readonly string[]): void =>
  adresAc(`sms:/${telefonlar.join(';')}?body=`)
