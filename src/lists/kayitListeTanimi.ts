import type { ReactElement, ReactNode } from 'react'
import type { Metin, SecenekAyari } from '../common/ayarlar/katalog'
import type { SecimMenuOgesi } from '../common/menuler'
import type { Okuma } from '../common/Okuma'
import type { Toplu } from '../db/dbTablo'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import type { AyarSahibi } from '../store/ayarDepo'
import type { KayitListe } from './KayitListe'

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

/** By the rows' main text, by the time of adding, or in a way of its own. */
export type SiralamaTuru<K> =
  'ad' | 'tarih' | { readonly metin: Metin; readonly karsilastir: (a: K, b: K) => number }

/** All that tells one record list from another. What acts on the list gets it as its last argument. */
export interface KayitListeTanimi<K extends ListeKaydi> {
  /** The word for one record. */
  oge: DuzAnahtar
  baslik: Metin
  /** Whose settings 1 to 3 are those of this list. */
  sahip: AyarSahibi
  /** Reads the records. A controller that needs them too gives its own `Okuma`. */
  kayitlar: (() => Promise<readonly K[]>) | Okuma<readonly K[]>
  /** What the screen does each time they have been read. */
  okununca?: (kayitlar: readonly K[], liste: KayitListe<K>) => Promise<unknown>
  satir: (kayit: K) => SatirBilgisi
  /** What a search looks through; the main text alone unless told. */
  arananMetinler?: (kayit: K) => readonly unknown[]
  /** Their places are stored: new ones come at the end. Without any, the rows stand as they were stored. */
  siralamaTurleri?: readonly SiralamaTuru<K>[]
  varsayilanSiralama?: number
  /** Buttons of its own in the title bar. */
  eylemler?: (liste: KayitListe<K>) => ReactNode
  /** The menus and the settings sheet: made of the entries that all lists have. */
  menu?: (ortak: readonly SecimMenuOgesi[], liste: KayitListe<K>) => readonly SecimMenuOgesi[]
  satirMenusu?: (
    kayit: K,
    ortak: readonly SatirMenuOgesi[],
    liste: KayitListe<K>,
  ) => readonly SatirMenuOgesi[]
  ayarlar?: (ortak: readonly SecenekAyari[]) => readonly (SecenekAyari | ReactElement)[]
  /** What is asked before deleting, where it says more than which or how many. */
  silmeSorusu?: (kayitlar: readonly K[]) => Promise<string | undefined>
  /** Answers whether the record is gone. Several records join a `Toplu`: one after the other they would take minutes. */
  sil?: (kayit: K, toplu?: Toplu) => Promise<boolean>
  /** Opens the page for new records, filled with what the first one begins with. Answers those stored. */
  ekle?: (taslak: Partial<K>) => Promise<readonly K[] | undefined>
  /** Opens the page for this record. Answers it as it was stored. */
  duzenle?: (kayit: K) => Promise<readonly K[] | undefined>
  /** What the back key does before it closes the list; answers whether it did. */
  geri?: (liste: KayitListe<K>) => boolean
  /** Only records with these values are shown, and new ones begin with them. */
  filtre?: () => Partial<K>
  /** Stands above the rows, to choose the filter. */
  filtreCubugu?: ReactElement
  /** In place of the text that an empty list shows. */
  bosGorunum?: (liste: KayitListe<K>) => ReactElement
  /** The list was opened to pick: one record by a tap, or at least so many. */
  secim?: 'tek' | { enAz: number }
}
