import type { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import type { GrafikTanimi } from '../charts/grafikYaz'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import type { TabloTanimi } from '../tables/raporTablosuYaz'

/** Its options: all choices, only these ones, or an option of its own under this number. */
export type SecenekListesi = {
  readonly [A in keyof RaporSecenekleri]?:
    | true
    | readonly RaporSecenekleri[A][]
    | { readonly no: number }
}

/**
 * A kind of report. All that is special about it stands here: screen, menus and files ask for what a row has and
 * never which one it is.
 */
export interface RaporTuru<V = SinavRaporVerisi, S = unknown> {
  /** Also names the owner of its settings. */
  readonly anahtar: keyof typeof ayarSahipleri
  readonly bolum: DuzAnahtar
  readonly baslik: DuzAnahtar
  /** In the order in which they are shown. */
  readonly secenekler: SecenekListesi
  /** What tables and charts tell of. A pure function, like the two below. */
  readonly sonuclar: (veri: V, secenekler: RaporSecenekleri) => S
  readonly tablolar?: (sonuclar: S, secenekler: RaporSecenekleri) => readonly TabloTanimi[]
  readonly grafikler?: (sonuclar: S, secenekler: RaporSecenekleri) => readonly GrafikTanimi[]
  /** Its tables always have the same columns, so they may be made to fit the screen. */
  readonly sabitSutunlu?: boolean
}

/** Checks a row by its own types; in the list of all kinds they don't matter any more. */
export const raporTuru = <V, S>(tur: RaporTuru<V, S>): RaporTuru<V> => tur as RaporTuru<V>
