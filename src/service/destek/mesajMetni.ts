import { type MesajKaydi, yonler } from './mesajServis'

/** The support writes in two languages; the second one is the teacher's. */
export const mesajMetniSec = ({ yon, metin, ekBilgi }: MesajKaydi): string =>
  (yon === yonler.destek && ekBilgi) || metin

/** For the title of a menu. */
export const metniKisalt = (metin: string, uzunluk = 20): string =>
  metin.length > uzunluk ? `${metin.slice(0, uzunluk).trim()}…` : metin

const ADRES = /(https?:\/\/[^\s<>"]+|www\.[^\s<>"]+|[^\s<>"@]+@[^\s<>"@]+\.[\p{L}\d]+)/u
/** Ends the sentence, not the address. */
const SONDAKI_NOKTALAMA = /[.,;:!?)\]}'’”]+$/

function adresi(parca: string): string {
  if (/^https?:/.test(parca)) return parca
  return parca.startsWith('www.') ? `https://${parca}` : `mailto:${parca}`
}

export interface MetinParcasi {
  readonly metin: string
  /** Of a web page or an e-mail; nothing for ordinary text. */
  readonly adres?: string
}

/** Finds the addresses in a text. Only those of web pages and e-mails become links. */
export function baglantilariBul(metin: string): readonly MetinParcasi[] {
  return metin.split(ADRES).flatMap((parca, sira): MetinParcasi[] => {
    if (sira % 2 === 0) return parca ? [{ metin: parca }] : []
    const son = SONDAKI_NOKTALAMA.exec(parca)?.[0] ?? ''
    const baglanti = parca.slice(0, parca.length - son.length)
    return [{ metin: baglanti, adres: adresi(baglanti) }, ...(son ? [{ metin: son }] : [])]
  })
}
