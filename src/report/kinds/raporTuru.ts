import type { SvgIcon } from '@mui/material'
import type { ComponentType } from 'react'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type {
  AnahtarAyari,
  KaydiriciAyari,
  SecenekAyari,
  SecenekTakimi,
} from '../../common/ayarlar/katalog'
import type { Calisma } from '../../common/komut'
import type { Secenek } from '../../common/sorular/secenekDialog'
import type { Dugum } from '../../document/dizgi/dugumler'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import type { GrafikTanimi } from '../charts/grafikYaz'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import type { TabloTanimi } from '../tables/raporTablosuYaz'

type OzelAyar = SecenekAyari | KaydiriciAyari | AnahtarAyari

/**
 * By name, in the order in which they are shown: with all choices, with some of them, with others in their place, or
 * an option of the kind's own.
 */
export type SecenekListesi = {
  readonly [A in keyof RaporSecenekleri]?:
    | true
    | readonly RaporSecenekleri[A][]
    | SecenekTakimi<RaporSecenekleri[A]>
    | OzelAyar
}

/** A document that isn't made of tables, in one file or in a file for each of its parts. */
export interface RaporBelgesi {
  readonly ad: string
  readonly icerik: () => readonly Dugum[]
  /** Follows the one before, without a new page. */
  readonly ayniSayfada?: boolean
  /** Parts of one group share a file, which has its name. */
  readonly grup?: { readonly ad: string }
}

export interface OzelGorunum<S> {
  readonly sonuclar: S
  readonly secenekler: RaporSecenekleri
}

/**
 * A kind of report. All that is special about it stands here: screen, menus and files ask for what a row has and
 * never which one it is.
 */
export interface RaporTuru<V = SinavRaporVerisi, S = unknown> {
  readonly anahtar: keyof typeof ayarSahipleri
  /** Who owns its settings: the owner that `anahtar` names. */
  readonly sahip: number
  readonly bolum: DuzAnahtar
  readonly baslik: DuzAnahtar
  /** Below it in the menu: what comes out, where the name alone doesn't say so. */
  readonly aciklama?: DuzAnahtar
  readonly Ikon?: typeof SvgIcon
  readonly secenekler: SecenekListesi
  /** What holds until the teacher chooses, where it isn't the same as for other kinds. */
  readonly varsayilanlar?: Partial<RaporSecenekleri>
  /** What is chosen of its files alone. */
  readonly ciktiSecenekleri?: SecenekListesi
  /** Choices that depend on what the report is about. */
  readonly ekSecenekler?: {
    readonly [A in keyof RaporSecenekleri]?: (
      veri: V,
    ) => readonly Secenek<RaporSecenekleri[A] & (string | number)>[]
  }
  /** What holds where such a choice was made for an exam that had it, and this one hasn't. */
  readonly sunulmayinca?: {
    readonly [A in keyof RaporSecenekleri]?: (veri: V) => RaporSecenekleri[A]
  }
  /** Options that are back at their defaults whenever the report is opened. */
  readonly unutulanlar?: readonly (keyof SecenekListesi)[]
  /** What tables and charts tell of. A pure function, like those below. */
  readonly sonuclar?: (veri: V, secenekler: RaporSecenekleri) => S
  /** In its place where they take long: a worker finds them while the page answers, until it is cancelled. */
  readonly uzunSonuclar?: (veri: V, secenekler: RaporSecenekleri, calisma: Calisma) => Promise<S>
  readonly tablolar?: (sonuclar: S, secenekler: RaporSecenekleri, veri: V) => readonly TabloTanimi[]
  readonly grafikler?: (sonuclar: S, secenekler: RaporSecenekleri) => readonly GrafikTanimi[]
  /** Stand below the table, and on each page. */
  readonly dipnotlar?: (veri: V, sonuclar: S) => readonly string[]
  /** What its PDF is made of in place of tables: each part begins on a page of its own. */
  readonly belgeler?: (
    sonuclar: S,
    secenekler: RaporSecenekleri,
    veri: V,
  ) => readonly RaporBelgesi[]
  /** Nothing stands above its pages. */
  readonly ustBilgisiz?: boolean
  /** In place of tables and charts on the screen. */
  readonly gorunum?: () => Promise<{ readonly default: ComponentType<OzelGorunum<S>> }>
  /** Its tables always have the same columns, so they may be made to fit the screen. */
  readonly sabitSutunlu?: boolean
}

/** Checks a row by its own types; in the list of all kinds they don't matter any more. */
export const raporTuru = <S, V = SinavRaporVerisi>(
  satir: Omit<RaporTuru<V, S>, 'sahip'>,
): RaporTuru<V> => ({ ...satir, sahip: ayarSahipleri[satir.anahtar] }) as RaporTuru<V>
