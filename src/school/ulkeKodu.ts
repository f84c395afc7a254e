import { secenekSecDialogGoster } from '../common/sorular/secenekDialog'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import { dilEtiketi, telefonUlkesi, uygulamaYereli } from '../i18n/yerel'
import { uygulamaAyari } from '../store/ayar'
import { ulkeKodlari } from './ulkeKodlari'

const TURKIYE = 'TR'

/** The country whose dial code stands before phone numbers, once the teacher has chosen one. */
const ulkeAyari = uygulamaAyari(40, '')

/** Known without a question: many phones in Turkey are set to English (US), so no other country is. */
const bilinenUlke = () => {
  const ulke = telefonUlkesi()
  return ulkeAyari.oku() || (!ulke || ulke === TURKIYE ? TURKIYE : undefined)
}

/** A number as it is dialled from abroad, where Turkish ones have no 0 before them. */
const uluslararasiNumara = (ulke: string, telefon: string): string =>
  ulkeKodlari.get(ulke)! + (ulke === TURKIYE ? telefon.replace(/^0/, '') : telefon)

export const ulkeKoduMetni = (): string => {
  const ulke = bilinenUlke()
  return ulke ? `+${ulkeKodlari.get(ulke)}` : ''
}

/** Lets the teacher choose the country by what becomes of a number, and keeps it. */
export async function ulkeKoduSor(telefon = ''): Promise<string | undefined> {
  const adlar = new Intl.DisplayNames([dilEtiketi(uygulamaYereli()) ?? 'en'], { type: 'region' })
  const ulkeler = [...ulkeKodlari.keys()]
    .map(deger => ({ deger, metin: adlar.of(deger) ?? deger }))
    .sort((a, b) => dogalKarsilastir(a.metin, b.metin))
  const onde = new Set([TURKIYE, telefonUlkesi()])
  const secilen = await secenekSecDialogGoster({
    baslik: yazi('ulkeKodu'),
    secenekler: [
      ...ulkeler.filter(({ deger }) => onde.has(deger)),
      ...ulkeler.filter(({ deger }) => !onde.has(deger)),
    ].map(secenek => ({
      ...secenek,
      // Kept from left to right in Arabic too.
      altMetin: `\u2066+${uluslararasiNumara(secenek.deger, telefon)}\u2069`,
    })),
    secili: ulkeAyari.oku() || undefined,
  })
  if (secilen) ulkeAyari.yaz(secilen.deger)
  return secilen?.deger
}

/** The whole number for a chat, digits only. Asks for the country where it isn't known; nothing without an answer. */
export async function tamNumara(telefon: string): Promise<string | undefined> {
  const ulke = bilinenUlke() ?? (await ulkeKoduSor(telefon))
  return ulke && uluslararasiNumara(ulke, telefon)
}
