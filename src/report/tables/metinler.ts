import { ondalikYuvarla } from '../../common/sayilar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import { gosterilirMi, type RaporSecenekleri } from '../raporSecenekleri'

export const yuzdeIsaretiEkle = (metin: string): string =>
  sagdanSolaMi() ? `% ${metin}` : `${metin} %`

export interface SayiBicimi {
  /** Decimals; else as many as the teacher has chosen. */
  readonly basamak?: number
  /** It isn't more exact than that; further places are zeros. */
  readonly enCokBasamak?: number
  /** Below 0 it stays as it is, whatever was chosen. */
  readonly eksiKalir?: boolean
}

/** A number that is shown: rounded, never below 0 when that was chosen. */
export function raporSayisi(
  deger: number,
  secenekler: RaporSecenekleri,
  {
    basamak = secenekler.ondalikliSayiBasamakAdedi,
    enCokBasamak = basamak,
    eksiKalir,
  }: SayiBicimi = {},
): number {
  // Rounded once: by way of 18.95, 18.947 would become 19.0.
  const sayi = ondalikYuvarla(deger, Math.min(basamak, enCokBasamak))
  return sayi < 0 && secenekler.negatifPuanlar === 1 && !eksiKalir ? 0 : sayi
}

/** The one way to write a number in a report. Nothing stands for what isn't known. */
export function raporSayiMetni(
  deger: number,
  secenekler: RaporSecenekleri,
  bicim: SayiBicimi & { readonly yuzdeIsareti?: boolean } = {},
): string {
  if (Number.isNaN(deger)) return ''
  const { basamak = secenekler.ondalikliSayiBasamakAdedi } = bicim
  const sayi = raporSayisi(deger, secenekler, bicim)
  const metin = yerelRakamlaraCevir(sayi.toFixed(basamak))
  return bicim.yuzdeIsareti && gosterilirMi(secenekler.yuzdeSembolu)
    ? yuzdeIsaretiEkle(metin)
    : metin
}

const GIZLENECEKLER = { adSoyad: '1', numara: '2' } as const
export type GizliAlan = keyof typeof GIZLENECEKLER

/** Whether anything of a student is to be hidden. */
export const gizliMi = ({
  gizlemeTuru,
  gizlenecek,
}: Pick<RaporSecenekleri, 'gizlemeTuru' | 'gizlenecek'>): boolean =>
  gizlemeTuru !== -1 && gizlenecek !== ''

/** What is left of a student's name or number when it is to be hidden. */
export function maskele(
  metin: string,
  alan: GizliAlan,
  { gizlemeTuru, gizlenecek }: Pick<RaporSecenekleri, 'gizlemeTuru' | 'gizlenecek'>,
): string {
  if (gizlemeTuru === -1 || !gizlenecek.split(',').includes(GIZLENECEKLER[alan])) return metin
  return metin
    .split(' ')
    .map(kelime => `${[...kelime].slice(0, Math.max(0, gizlemeTuru)).join('')}***`)
    .join(' ')
}

/** Of three letters it would leave one. */
const ARAPCA_TANIMLIK = /^ال(?=\p{L}{2})/u

/** "Matematik" becomes "Mat", "Tarih-2" becomes "Tar-2". What stands for a lesson without a name stays whole. */
function kisalt(ad: string, harfSayisi: number): string {
  if (harfSayisi < 0 || [...ad].length <= harfSayisi || ad === yazi('ders')) return ad
  const [bas = '', ikinci] = ad.replace(ARAPCA_TANIMLIK, '').split('-')
  const kisa = [...bas].slice(0, harfSayisi).join('').trimEnd()
  return ikinci === undefined ? kisa : `${kisa}-${ikinci}`
}

/** Beside "Genel Kültür", "Genel Yetenek" keeps more letters: as many as tell it from the other `dersler`. */
export function dersAdiKisalt(
  ad: string,
  harfSayisi: number,
  dersler: readonly string[] = [],
): string {
  const kisa = kisalt(ad, harfSayisi)
  const ayni = dersler.some(ders => ders !== ad && kisalt(ders, harfSayisi) === kisa)
  return ayni && kisa !== ad ? dersAdiKisalt(ad, harfSayisi + 1, dersler) : kisa
}

export const ilkHarf = (anahtar: 'dogru' | 'yanlis' | 'bos'): string => [...yazi(anahtar)][0] ?? ''
