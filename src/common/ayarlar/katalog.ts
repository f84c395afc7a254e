import type { SvgIcon } from '@mui/material'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import type { Ayar } from '../../store/ayar'
import type { AyarSahibi } from '../../store/ayarDepo'
import type { Secenek } from '../sorular/secenekDialog'

/** A text by its key, or worked out when it is shown. */
export type Metin = DuzAnahtar | (() => string)

/** What a row of choices shows. */
export interface SecenekTakimi<D = number> {
  readonly baslik: Metin
  readonly Ikon?: typeof SvgIcon
  /** [value, label, what stands under the label], in the order of the list. */
  readonly secenekler: readonly (readonly [deger: D, metin: Metin, altMetin?: Metin])[]
  /** Shows what stands under the label of the current choice in place of the label. */
  readonly altMetinGoster?: boolean
}

/** Who has to be named with a setting: nobody when it knows its owner. */
export type Sahibi = readonly AyarSahibi[]

/** A setting and what a change brings about. */
export interface DegisenAyar<D, S extends Sahibi = []> extends Ayar<D, S> {
  /** Asked before a change; a no keeps the old value. */
  readonly degismedenOnce?: (deger: D) => Promise<boolean>
  readonly degisince?: (deger: D) => unknown
}

/** A setting of the catalogue: its number and default, what its row shows, and what a change brings about. */
export interface SecenekAyari<S extends Sahibi = [], D = number>
  extends DegisenAyar<D, S>,
    SecenekTakimi<D> {}

/** A setting that is on or off. */
export interface AnahtarAyari<S extends Sahibi = []> extends DegisenAyar<boolean, S> {
  readonly baslik: Metin
  readonly Ikon?: typeof SvgIcon
  /** Under the title, for each state. */
  readonly aciklama?: { readonly acik: Metin; readonly kapali: Metin }
}

/** A setting that is a whole number between two others. */
export interface KaydiriciAyari<S extends Sahibi = []> extends DegisenAyar<number, S> {
  readonly baslik: Metin
  readonly Ikon?: typeof SvgIcon
  readonly enAz: number
  readonly enFazla: number
  /** As it is read below the slider; else the number alone. */
  readonly degerMetni?: (deger: number) => string
}

/** A setting that holds several of its choices, as "1,2". */
export interface CokluSecenekAyari<S extends Sahibi = []> extends Ayar<string, S>, SecenekTakimi {
  readonly coklu: true
}

export const metinOku = (metin: Metin): string =>
  typeof metin === 'function' ? metin() : yazi(metin)

export const secenekleriOku = <D>({ secenekler }: SecenekTakimi<D>): Secenek<D>[] =>
  secenekler.map(([deger, metin, altMetin]) => ({
    deger,
    metin: metinOku(metin),
    altMetin: altMetin && metinOku(altMetin),
  }))

export async function ayarDegistir<D, S extends Sahibi>(
  ayar: DegisenAyar<D, S>,
  deger: D,
  ...sahip: S
): Promise<void> {
  if (ayar.degismedenOnce && !(await ayar.degismedenOnce(deger))) return
  ayar.yaz(deger, ...sahip)
  await ayar.degisince?.(deger)
}
