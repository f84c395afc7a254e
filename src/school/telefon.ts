import { adresAc } from '../common/adresAc'
import { uyariGoster } from '../common/bildirimler'
import type { Dogrulama } from '../common/dogrulama'
import { yazi } from '../i18n/metinler'
import { uygulamaAyari } from '../store/ayar'

/** How many digits a phone number has. */
export const telefonUzunlugu = uygulamaAyari(24, 10)

/** The phone number of a student or parent; it may stay empty. */
export const ogrenciTelefonuDogrula: Dogrulama = metin => {
  if (!metin) return undefined
  if (!/^\d+$/.test(metin)) return yazi('sayisalDegerGiriniz')
  return metin.length === telefonUzunlugu.oku() ? undefined : uzunlukHatasi()
}
const uzunlukHatasi = () => yazi('itemAdetKarakterdenOlusmalidir', 'telefon', telefonUzunlugu.oku())

export const telefonKullanilirMi = (telefon: string): boolean =>
  telefon.length === telefonUzunlugu.oku()

/** Answers whether the number could be used. */
function numaraylaAc(telefon: string, adres: (numara: string) => string) {
  if (!telefonKullanilirMi(telefon)) {
    uyariGoster(uzunlukHatasi())
    return false
  }
  // An imported text must not change the address.
  adresAc(adres(encodeURIComponent(telefon)))
  return true
}

export const telefonuAra = (telefon: string): boolean =>
  numaraylaAc(telefon, numara => `tel:${numara}`)

/** Opens the phone's own app for messages. */
export const smsUygulamasiAc = (telefon: string, mesaj = ''): boolean =>
  numaraylaAc(telefon, numara => `sms:/${numara}?body=${encodeURIComponent(mesaj)}`)

/** The same with all these numbers as receivers. */
export const topluSmsUygulamasiAc = (telefonlar: readonly string[]): void =>
  adresAc(`sms:/${telefonlar.map(encodeURIComponent).join(';')}?body=`)
