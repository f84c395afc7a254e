import type { ComponentType, ReactElement } from 'react'
import type { Dogrulama } from '../common/alanlar/dogrulama'
import type { Metin } from '../common/ayarlar/katalog'
import type { YarimArgumani } from '../common/katmanlar/yarimIs'
import type { Okuma } from '../common/Okuma'
import type { Secenek } from '../common/sorular/secenekDialog'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import type { AlanDugmesi } from './AlanSatiri'
import type { ListeKaydi } from './kayitListeTanimi'

type SayiAlani<K> = { [A in keyof K]-?: K[A] extends number ? A : never }[keyof K]

interface OrtakAlan {
  readonly dugmeler?: readonly AlanDugmesi[]
  /** While it isn't shown, nothing in it is wrong. */
  readonly gorunur?: () => boolean
  /** Two such fields share a line. */
  readonly dar?: true
}

/** What draws a text field gets this. */
export interface MetinGirisi {
  readonly metin: string
  readonly degisince: (metin: string) => void
  readonly hata?: string | undefined
}

/** A text field, told by data. What it holds may be a number. */
export interface MetinAlani<K> extends OrtakAlan {
  readonly alan: {
    [A in keyof K]-?: K[A] extends string | number | undefined ? A : never
  }[keyof K]
  readonly etiket: Metin
  readonly dogrula?: Dogrulama
  /** The phone's keyboard; the numeric one takes digits alone. */
  readonly klavye?: 'numeric' | 'decimal' | 'email'
  /** A name or code that others have given: the phone must not write it with a capital. */
  readonly aynen?: true
  /** A password: not to be read on the screen, and not kept with a draft. */
  readonly gizli?: true
  /** Holds a sentence or more. */
  readonly cokSatirli?: true
  /** In place of the usual field. */
  readonly Giris?: ComponentType<MetinGirisi>
}

/** A drop-down field with fixed choices. */
export interface SecenekAlani<K> extends OrtakAlan {
  readonly alan: MetinAlani<K>['alan']
  readonly etiket: Metin
  readonly secenekler: () => readonly Secenek<number | string>[]
  /** One of them must be chosen: a new record begins with none. */
  readonly zorunlu?: true
}

/** A yes or a no, as 1 or 0. */
export interface AnahtarAlani<K> extends OrtakAlan {
  readonly alan: SayiAlani<K>
  readonly etiket: Metin
  readonly anahtar: true
}

/** A day, as a Unix time in seconds. */
export interface TarihAlani<K> extends OrtakAlan {
  readonly alan: SayiAlani<K>
  readonly etiket: Metin
  readonly tarih: true
}

export interface AdliKayit extends ListeKaydi {
  readonly ad: string
}

/** A drop-down field for a record of another kind. It holds its id, or 0. */
export interface KayitAlani<K> extends OrtakAlan {
  readonly alan: SayiAlani<K>
  readonly etiket: DuzAnahtar
  /** Stands for 0, where that is an answer too. */
  readonly yok?: DuzAnahtar
  readonly kayitlar: Okuma<readonly AdliKayit[]>
  /** Opens the page that adds one. */
  readonly ekle?: () => Promise<readonly AdliKayit[] | undefined>
  /** One of them must be chosen; `varsa`: unless there is none. */
  readonly zorunlu?: true | 'varsa'
  /** A new record begins with it where there is just one to choose. */
  readonly tekiSecilir?: true
}

export type FormAlani<K> =
  MetinAlani<K> | KayitAlani<K> | SecenekAlani<K> | AnahtarAlani<K> | TarihAlani<K>

/** What was typed but not stored. */
export interface YarimKayit<K> {
  readonly degisenler: Partial<K>
  readonly yazilanlar: readonly (readonly [keyof K, string])[]
}

/** What the page is opened with: a record to change, or what a new one begins with. */
export interface KayitFormArgumani<K> extends YarimArgumani<YarimKayit<K>> {
  kayit?: K
  taslak?: Partial<K>
  /** One new record is wanted: the page closes after it. */
  tekKayit?: boolean
}

/** All that tells one add and edit page from another. */
export interface KayitFormTanimi<K extends ListeKaydi> {
  /** The word for one record. */
  oge: DuzAnahtar
  /** Reads what the page needs before anything can be typed. Answers what of the record wasn't known yet. */
  yukle?: (kayit: K) => Promise<Partial<K>>
  /** Asked for anew after each record that was stored, and may take over something of it. */
  yeni: (onceki?: K) => K
  ad: (kayit: K) => string
  alanlar: readonly (FormAlani<K> | ReactElement)[]
  /** What fields hold that nobody has touched, by what the others do. */
  onerilen?: (kayit: K) => Partial<K>
  /** What else changes with these fields. */
  degisince?: (degisen: Partial<K>, kayit: K) => Partial<K>
  /** Makes of what was typed what is taken. */
  tamamla?: (kayit: K) => K
  /** What is wrong with the record as a whole. */
  denetle?: (kayit: K) => string | undefined
  /** A stored record of exactly this name: two records can't share one. */
  adiylaBul?: (ad: string) => Promise<ListeKaydi | undefined>
  /** Fields that only make sense together: where one of them was changed, all of these are stored. */
  birlikte?: readonly (readonly (keyof K)[])[]
  /**
   * Both answer the record as it was stored, or nothing when it wasn't. Of a stored record only what was changed on
   * the page comes here: the rest may have been stored meanwhile. Without them the page only hands one record to the
   * screen that opened it.
   */
  depo?: {
    ekle: (kayit: K) => Promise<K | undefined>
    degistir: (id: number, degisen: Partial<K>) => Promise<K | undefined>
  }
}
