import { harfleriCoz } from '../../document/metinCoz'
import type { TasinanCevap } from '../../platform/tasiyici'
import type { SmsHesapBilgi } from './hesapBilgisi'

export interface SmsMesaj {
  readonly telefon: string
  readonly mesaj: string
}

/** What is known of the messages: the provider took so many of them, it took none, or nobody can tell. */
export type SmsSonucu =
  | {
      readonly tur: 'alindi'
      readonly metin: string
      readonly adet: number
      readonly maliyet: number
    }
  | { readonly tur: 'alinmadi'; readonly metin: string }
  | { readonly tur: 'bilinmiyor'; readonly metin?: string }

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

const metniCoz = ({ icerikTuru, govde }: Pick<TasinanCevap, 'icerikTuru' | 'govde'>): string =>
  harfleriCoz(govde, /charset="?([\w-]+)/i.exec(icerikTuru)?.[1])

/** What a page says, as short as a teacher can read it out to somebody. */
const okunurMetin = (sayfa: string) =>
  sayfa
    .replace(/<(style|script|title)\b.*?<\/\1>|<[^>]*>/gis, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, 200)

/** A server on the way writes such lines: 10:22:05: 504: Gateway Timeout */
const SAATLI_SATIR = /^\s*\d{1,2}:\d\d:\d\d(?!\d)/
/** `code:…:text:how many:what it cost`. Nobody says whether it counts messages or their credits. */
const ALINDI = /^\s*(\d+):[^:]*:([^:]*):\s*(\d+)\s*:([^:]*)/
/** `2:why not`, unless more was answered behind it. */
const ALINMADI = /^\s*2:(?!.*\d:[^:]*:[^:]*:\d+:)([^:]*)/s

/**
 * Only the provider's own clean words count. Whatever else comes may be from a server on the way, or from one that broke
 * off: the messages may be gone all the same, and would go out twice if that were taken for a refusal.
 */
export function guvenSmsCevabi(
  cevap: Pick<TasinanCevap, 'durum' | 'icerikTuru' | 'govde'>,
): SmsSonucu {
  const metin = metniCoz(cevap)
  const basarili = cevap.durum >= 200 && cevap.durum < 300
  const onunMu = basarili && !SAATLI_SATIR.test(metin)
  const [, neden] = (onunMu && ALINMADI.exec(metin)) || []
  if (neden !== undefined) return { tur: 'alinmadi', metin: neden.trim() }
  const [, kod, sonuc = '', adet, maliyet] = (onunMu && ALINDI.exec(metin)) || []
  if (kod !== undefined && Number(kod) !== 2)
    return { tur: 'alindi', metin: sonuc, adet: Number(adet), maliyet: Number(maliyet) || 0 }
  const okunan = [basarili ? '' : cevap.durum, okunurMetin(metin)].filter(Boolean).join(' ')
  return { tur: 'bilinmiyor', ...(okunan && { metin: okunan }) }
}
