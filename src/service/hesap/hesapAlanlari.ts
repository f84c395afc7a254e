/*
 * Describes name, phone, e-mail and password once; pages use them as they are or spread them to
 * override a part.
 */
import {
  adSoyadDogrula,
  bosBirakilamazDogrula,
  epostaDogrula,
  telefonDogrula,
} from '../../common/alanlar/dogrulama'
import { yazi } from '../../i18n/metinler'
import type { HesapAlani } from './HesapForm'

// The fields that several account pages share.

export const adAlani: HesapAlani = {
  etiket: () => yazi('adSoyad'),
  dogrula: adSoyadDogrula,
  autoComplete: 'name',
}
export const telefonAlani: HesapAlani = {
  etiket: () => yazi('telefon'),
  dogrula: telefonDogrula,
  autoComplete: 'tel-national',
  tur: 'telefon',
}
export const epostaAlani: HesapAlani = {
  etiket: () => yazi('email'),
  dogrula: epostaDogrula,
  autoComplete: 'username',
  tur: 'eposta',
}
/**
 * 'new-password' lets password managers suggest one; the sign-in page overrides it with
 * 'current-password'.
 */
export const sifreAlani: HesapAlani = {
  etiket: () => yazi('sifre'),
  dogrula: bosBirakilamazDogrula,
  autoComplete: 'new-password',
  tur: 'sifre',
}
/**
 * Keeps tur 'sifre', by which the form finds the second password to compare.
 */
export const sifreTekrarAlani: HesapAlani = { ...sifreAlani, etiket: () => yazi('sifreTekrar') }
