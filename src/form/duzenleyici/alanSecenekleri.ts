/*
 * Supplies the choices of the form editors: fixed lists of options, and the patterns with which an
 * area can be marked. A list is a function, so its names are looked up in the current language
 * each time it is called. Patterns are loaded by desenleriYukle and then narrowed for one area by
 * uygunDesenler, which drops those of a single character and, for a student number, all that
 * aren't purely digits: 0123456789 stays, ABCD goes.
 */
import type { Secenek } from '../../common/sorular/secenekDialog'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import type { IsaretDeseni } from '../../model/tablolar'
import { alanTurleri, DIKEY, FOTOGRAF, YATAY } from '../alanOlculeri'
import { varsayilanDesenler } from '../builtIn/hazirDesenler'
import { desenleriGetir } from '../builtIn/standartVeriler'

// What the form editors offer, in the order shown.

type Ad = DuzAnahtar | { readonly aynen: string }
/**
 * A plain string is a key to be translated; a name wrapped by adi is shown as it stands.
 */
const secenekler =
  (...liste: readonly (readonly [deger: number, ad: Ad])[]) =>
  (): Secenek<number>[] =>
    liste.map(([deger, ad]) => ({ deger, metin: typeof ad === 'string' ? yazi(ad) : ad.aynen }))

const adi = (aynen: string): Ad => ({ aynen })

export const sinavTuruSecenekleri = secenekler([1, 'tekDersSinavi'], [2, 'denemeSinavi'])
/**
 * The position decides only the order shown, the number is the value chosen: 10 comes before 9 on
 * purpose of display, so rows can be moved but not renumbered.
 */
export const denemeTuruSecenekleri = secenekler(
  [0, 'ozel'],
  [1, adi('LGS')],
  [2, adi('TYT')],
  [3, adi('AYT')],
  [4, adi('YDT')],
  [5, adi('ALES')],
  [6, adi('DGS')],
  [7, adi('KPSS-EĞİTİM')],
  [8, adi('KPSS-GENEL')],
  [10, adi('KPSS-ÖABT')],
  [9, adi('TUS')],
  [11, adi('BURSLULUK')],
)
/**
 * The value isn't the number in the paper's name: A5 is 3 and A7 is 1.
 */
export const kagitBoyutuSecenekleri = secenekler(
  [4, adi('A4')],
  [3, adi('A5')],
  [2, adi('A6')],
  [1, adi('A7')],
)
export const yonSecenekleri = secenekler([YATAY, 'yatay'], [DIKEY, 'dikey'])
export const formAlaniTuruSecenekleri = secenekler(
  [alanTurleri.cevaplar, 'cevaplar'],
  [alanTurleri.numara, 'ogrenciNumara'],
  [alanTurleri.kitapcik, 'kitapcikTuru'],
  [alanTurleri.adSoyad, 'adSoyad'],
  [alanTurleri.sinif, 'sinif'],
)
/**
 * The editor shows its text field only for 1, and empties the text for FOTOGRAF.
 */
export const bilgilendirmeAlaniTuruSecenekleri = secenekler([1, 'aciklama'], [FOTOGRAF, 'fotograf'])

/** On a new phone no pattern is switched on yet: then all ready-made ones are offered. */
export async function desenleriYukle(): Promise<IsaretDeseni[]> {
  const desenler = await desenleriGetir()
  return desenler.length > 0 ? desenler : varsayilanDesenler()
}

/** The patterns that an area can take. Marked with letters, a number finds no student. */
export const uygunDesenler = (
  desenler: readonly IsaretDeseni[] = [],
  formAlanType: number,
): string[] =>
  desenler
    .map(({ desen }) => desen)
    .filter(
      desen =>
        [...desen].length > 1 && (formAlanType !== alanTurleri.numara || /^\d+$/.test(desen)),
    )
