import { uygulamaAyari } from '../store/ayar'
import { uygulamaYereli } from './yerel'

const RAKAMLAR: Record<string, string> = {
  // All from one block: a mixed row splits a number at its point, and 13.5 is drawn as 5.13.
  ar: '٠١٢٣٤٥٦٧٨٩',
  fa: '۰۱۲۳۴۵۶۷۸۹',
  ta: '௦௧௨௩௪௫௬௭௮௯',
}

/** 0 follows the language, 1 keeps Western digits, the others name a numeral system. */
export const sayiSistemiAyari = uygulamaAyari(2, 0)
const SECIMLER: Record<number, string> = { 2: 'ar', 3: 'fa', 4: 'ta' }

export function rakamCevir(metin: string, secim: number): string {
  const rakamlar = RAKAMLAR[SECIMLER[secim] ?? (secim === 0 ? uygulamaYereli()?.dilKodu : '') ?? '']
  return rakamlar ? metin.replace(/[0-9]/g, rakam => rakamlar[Number(rakam)]!) : metin
}

export const yerelRakamlaraCevir = (metin: string): string =>
  rakamCevir(metin, sayiSistemiAyari.oku())

/** Any value as text, in the chosen numerals. */
export const yerelRakamliMetin = (deger: unknown): string => yerelRakamlaraCevir(`${deger ?? ''}`)
/** How far something is: "3 / 40". */
export const ilerlemeMetni = (yapilan: number, toplam: number): string =>
  yerelRakamlaraCevir(`${yapilan} / ${toplam}`)

const hepsi = Object.values(RAKAMLAR).join('')
const yerelRakam = new RegExp(`[${hepsi}]`, 'g')

/** Rows show other digits than they store, and some keyboards write them. */
export const latinRakamlaraCevir = (metin: string): string =>
  metin.replace(yerelRakam, rakam => `${hepsi.indexOf(rakam) % 10}`)
