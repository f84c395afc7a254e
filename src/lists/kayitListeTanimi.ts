import type { ReactElement, ReactNode } from 'react'
import type { Metin, SecenekAyari } from '../common/ayarlar/katalog'
import type { SecimMenuOgesi } from '../common/menuler'
import type { Toplu } from '../db/dbTablo'
import type { AyarSahibi } from '../store/ayarDepo'

export interface ListeKaydi {
  readonly id: number
}

/** What a row shows. */
export interface SatirBilgisi {
  /** The main text; also heads the row's menu. */
  ad: string
  /** Under it, at the start and at the end of the line. */
  alt?: string
  altSon?: string
  /** Before the texts; a button in it has a tap of its own. */
  on?: ReactNode
  renk?: string
}

/** An entry of a row's menu. Those with a side also lie under the row, where a swipe uncovers them. */
export interface SatirMenuOgesi extends SecimMenuOgesi {
  readonly taraf?: 'bas' | 'son'
}

export interface SiralamaTuru<K> {
  readonly metin: Metin
  readonly karsilastir: (a: K, b: K) => number
}

/** All that tells one record list from another. */
export interface KayitListeTanimi<K extends ListeKaydi> {
  /** The word for one record. */
  oge: Metin
  baslik: Metin
  /** Whose settings 1 to 3 are those of this list. */
  sahip: AyarSahibi
  yukle: () => Promise<readonly K[]>
  /** What the screen does once the records are shown. */
  yuklenince?: (kayitlar: readonly K[]) => Promise<unknown>
  satir: (kayit: K) => SatirBilgisi
  /** What a search looks through; the main text alone unless told. */
  arananMetinler?: (kayit: K) => readonly unknown[]
  siralamaTurleri: readonly SiralamaTuru<K>[]
  varsayilanSiralama?: number
  /** Buttons of its own in the title bar. */
  eylemler?: () => ReactNode
  /** The menus and the settings sheet: made of the entries that all lists have. */
  menu?: (ortak: readonly SecimMenuOgesi[]) => readonly SecimMenuOgesi[]
  satirMenusu?: (kayit: K, ortak: readonly SatirMenuOgesi[]) => readonly SatirMenuOgesi[]
  ayarlar?: (ortak: readonly SecenekAyari[]) => readonly (SecenekAyari | ReactElement)[]
  /** What is asked before deleting, where it says more than which or how many. */
  silmeSorusu?: (kayitlar: readonly K[]) => Promise<string | undefined>
  /** Answers whether the record is gone. Several records join a `Toplu`: one after the other they would take minutes. */
  sil?: (kayit: K, toplu?: Toplu) => Promise<boolean>
  /** Opens the page for new records, filled with what the first one begins with. Answers those stored. */
  ekle?: (taslak?: Partial<K>) => Promise<readonly K[] | undefined>
  /** Opens the page for this record. Answers it as it was stored. */
  duzenle?: (kayit: K) => Promise<readonly K[] | undefined>
  /** Stands above the rows, and decides with `suz` which of them are shown. */
  filtreCubugu?: ReactElement
  suz?: (kayit: K) => boolean
  /** In place of the text that an empty list shows. */
  bosGorunum?: ReactElement
  /** The list was opened to pick: one record by a tap, or at least so many. */
  secim?: 'tek' | { enAz: number }
}
