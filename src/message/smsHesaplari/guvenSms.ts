import type { TasinanCevap } from '../../platform/tasiyici'
import type { SmsHesapBilgi } from './hesapBilgisi'

export interface SmsMesaj {
  readonly telefon: string
  readonly mesaj: string
}

/** What the provider says: it took the messages, or it didn't. Nothing when these aren't its words. */
export type SmsSonucu =
  | {
      readonly gitti: true
      readonly metin: string
      readonly adet: number
      readonly maliyet: number
    }
  | { readonly gitti: false; readonly metin: string }

/** The provider's numbers for letters that don't pass as they are. The last one is a backslash before an n. */
const KODLAR: Readonly<Record<string, string>> = {
  ç: '64',
  ğ: '66',
  ı: '67',
  ö: '62',
  ş: '65',
  ü: '63',
  Ç: '70',
  Ğ: '73',
  İ: '72',
  Ö: '68',
  Ş: '71',
  Ü: '69',
  '@': '01',
  '£': '02',
  $: '03',
  '€': '05',
  _: '14',
  '!': '26',
  "'": '27',
  '#': '28',
  '%': '30',
  '&': '31',
  '(': '33',
  ')': '34',
  '*': '35',
  '+': '36',
  '-': '38',
  '/': '39',
  ':': '40',
  ';': '41',
  '<': '42',
  '=': '43',
  '>': '44',
  '?': '45',
  '{': '46',
  '}': '47',
  '~': '49',
  '^': '51',
  '\\n': '61',
}
const KODLANANLAR = /\\n|[^\w\s."[\]|\\,]|_/gu

export const metniKodla = (metin: string): string =>
  metin.replace(KODLANANLAR, harf => (harf in KODLAR ? `|${KODLAR[harf]}|` : harf))

/** The account's fields go out as they were typed: the provider reads them so. */
export function guvenSmsIstegi(
  { kno, kulad, sifre, gonderen }: SmsHesapBilgi,
  mesajlar: readonly SmsMesaj[],
): string {
  const telmesajlar = mesajlar.map(
    ({ telefon, mesaj }) =>
      `<telmesaj><tel>${telefon}</tel><mesaj>${metniKodla(mesaj)}</mesaj></telmesaj>`,
  )
  return `data=<sms><kno>${kno}</kno><kulad>${kulad}</kulad><sifre>${sifre}</sifre><tur>Turkce</tur><gonderen>${gonderen}</gonderen><telmesajlar>${telmesajlar.join('')}</telmesajlar></sms>`
}

function metniCoz({ icerikTuru, govde }: Pick<TasinanCevap, 'icerikTuru' | 'govde'>): string {
  const kodlama = /charset="?([\w-]+)/i.exec(icerikTuru)?.[1]
  try {
    return new TextDecoder(kodlama ?? 'utf-8', { fatal: true }).decode(govde)
  } catch {
    return new TextDecoder('windows-1254').decode(govde)
  }
}

const tamSayi = (metin = '') => (/^\s*-?\d+\s*$/.test(metin) ? Number(metin) : undefined)

/** `2:why not`, or `code:…:text:how many:what it cost`. */
export function guvenSmsCevabi(
  cevap: Pick<TasinanCevap, 'icerikTuru' | 'govde'>,
): SmsSonucu | undefined {
  const metin = metniCoz(cevap)
  // A server on the way has written this page: the provider may have taken the messages all the same.
  if (/^\s*</.test(metin)) return undefined
  const [kod, ret, sonuc, adet, maliyet] = metin.split(':')
  if ((tamSayi(kod) ?? 2) === 2) return ret === undefined ? undefined : { gitti: false, metin: ret }
  // Any other code says that it took them, however much of the rest has arrived.
  return {
    gitti: true,
    metin: sonuc ?? '',
    adet: tamSayi(adet) ?? 0,
    maliyet: Number(maliyet) || 0,
  }
}
