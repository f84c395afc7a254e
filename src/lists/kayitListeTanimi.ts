import type { ReactElement, ReactNode } from 'react'
import type { Dogrulama } from '../common/alanlar/dogrulama'
import type { Metin } from '../common/ayarlar/katalog'
import type { Okuma } from '../common/Okuma'
import type { SecimMenuOgesi } from '../common/sorular/menuler'
import type { Toplu } from '../db/dbTablo'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import type { AyarSahibi } from '../store/ayarDepo'
import type { KayitListe } from './KayitListe'
import type { ListeAyari } from './listeAyarlari'

export interface ListeKaydi {
  readonly id: number
}

/** What a row shows. */
export interface SatirBilgisi {
  /** The main text; also heads the row's menu. */
  ad: string
  /** At the end of its line. */
  adSon?: string
  /** Under it, at the start and at the end of the line. */
  alt?: string
  altSon?: string
  /** Before the texts; a button in it has a tap of its own. */
  on?: ReactNode
  /** Below them, with a look of its own. */
  ornek?: ReactNode
  renk?: string
  /** The main text is pale: of what was put away. */
  soluk?: boolean
  /** Always stands under the texts, with taps of its own. */
  altinda?: () => ReactNode
  /** Folds open under the row. */
  ayrinti?: () => ReactNode
}

/** An entry of a row's menu. Those with a side also lie under the row, where a swipe uncovers them. */
export interface SatirMenuOgesi extends SecimMenuOgesi {
  readonly taraf?: 'bas' | 'son'
}

/** A row under which records fold open. */
export interface KayitGrubu<K> {
  readonly id: number
  satir: (kayitlar: readonly K[]) => SatirBilgisi
  menu?: (kayitlar: readonly K[]) => readonly SatirMenuOgesi[]
  /** A tap folds it open, and a long press opens the menu. */
  dokununcaAcilir?: boolean
  /** Where one is picked, a tap takes the whole group. */
  sec?: (() => void) | undefined
}

/** Records that come with the app: they are switched off instead of deleted, and copied instead of changed. */
export interface HazirKayitlar<K> {
  mi: (kayit: K) => boolean
  kapat: (kayit: K, toplu?: Toplu) => Promise<boolean>
  /** The word for all of them, for the menu's entry that switches them on; without it there is none. */
  metin?: DuzAnahtar
  hepsiniAc: () => Promise<unknown>
}

/** How several records become one. */
export interface BirlestirmeTanimi<K> {
  /** The menu's entry, and the title of the question. */
  metin: Metin
  /** Throws an `Uyari` to refuse; answers what is told before, if there is anything. */
  soru: (kayitlar: readonly K[]) => Promise<string | undefined>
  /** What is wrong with the new name; it can't be that of another record. */
  dogrula: Dogrulama
  /** Leaves the first record under the new name. Wholly, or not at all. */
  uygula: (kayitlar: readonly [K, ...K[]], ad: string) => Promise<unknown>
}

/** By the rows' main text, by the time of adding, or in a way of its own. */
export type SiralamaTuru<K> =
  'ad' | 'tarih' | { readonly metin: Metin; readonly karsilastir: (a: K, b: K) => number }

/** All that tells one record list from another. What acts on the list gets it as its last argument. */
export interface KayitListeTanimi<K extends ListeKaydi> {
  /** The word for one record. */
  oge: DuzAnahtar
  baslik: Metin
  /** It tells by itself how many rows there are. */
  baslikSayisiz?: true
  /** Whose settings 1 to 3 are those of this list. */
  sahip: AyarSahibi
  /** Reads the records. A controller that needs them too gives its own `Okuma`. */
  kayitlar: Okuma<readonly K[]>['oku'] | Okuma<readonly K[]>
  /** What the screen does each time they have been read. */
  okununca?: (kayitlar: readonly K[], liste: KayitListe<K>) => Promise<unknown>
  satir: (kayit: K) => SatirBilgisi
  /** How high a row is about, where it isn't two lines. */
  satirBoyu?: () => number
  /** What a search looks through; the main text alone unless told. */
  arananMetinler?: (kayit: K) => readonly unknown[]
  /** Their places are stored: new ones come at the end. Without any, the rows stand as they were stored. */
  siralamaTurleri?: readonly SiralamaTuru<K>[]
  varsayilanSiralama?: number
  /** What a search finds stands by name, though the whole list stands as it was made. */
  bulunanlarAdaGore?: true
  /** Records whose `grupNo` is that of a group stand under it, above the others. In ascending order. */
  gruplar?: () => readonly KayitGrubu<K>[]
  grupNo?: (kayit: K) => number
  hazirlar?: HazirKayitlar<K>
  birlestir?: BirlestirmeTanimi<K>
  /** Buttons of its own in the title bar. */
  eylemler?: (liste: KayitListe<K>) => ReactNode
  /** What a tap on a row does in place of opening its menu. */
  bas?: (kayit: K, liste: KayitListe<K>) => unknown
  /** The menus and the settings sheet: made of the entries that all lists have. A menu without entries has no button. */
  menu?: (ortak: readonly SecimMenuOgesi[], liste: KayitListe<K>) => readonly SecimMenuOgesi[]
  /** Heads a row's menu; the main text unless told. */
  satirMenusuBasligi?: (kayit: K) => string
  satirMenusu?: (
    kayit: K,
    ortak: readonly SatirMenuOgesi[],
    liste: KayitListe<K>,
  ) => readonly SatirMenuOgesi[]
  ayarlar?: (ortak: readonly ListeAyari[]) => readonly (ListeAyari | ReactElement)[]
  /** What is asked before deleting, where it says more than which or how many. */
  silmeSorusu?: (kayitlar: readonly K[]) => Promise<string | undefined>
  /** Answers whether the record is gone. Several records join a `Toplu`: one after the other they would take minutes. */
  sil?: (kayit: K, toplu?: Toplu) => Promise<boolean>
  /** What follows once that is stored, such as deleting their files. */
  silinince?: (kayitlar: readonly K[]) => Promise<unknown>
  /**
   * Opens the page for new records, filled with what the first one begins with: maybe as a copy of another one.
   * Answers those stored.
   */
  ekle?: (taslak: Partial<K>, kaynak?: K) => Promise<readonly K[] | undefined>
  /** Whether the button that adds stays where it is when it is pushed. */
  dugmeSabit?: () => boolean
  /** In place of the one button that adds. */
  eklemeDugmeleri?: (liste: KayitListe<K>) => readonly SecimMenuOgesi[] | undefined
  /** What a copy of a record begins with. */
  klonla?: (kayit: K) => Partial<K>
  /** Opens the page for this record. Answers it as it was stored. */
  duzenle?: (kayit: K) => Promise<readonly K[] | undefined>
  /** What the back key does before it closes the list; answers whether it did. */
  geri?: (liste: KayitListe<K>) => boolean
  /** Only records with these values are shown, and new ones begin with them. */
  filtre?: () => Partial<K>
  /** Stands above the rows, to choose the filter. */
  filtreCubugu?: ReactElement
  /** The search field stands there too, not in the title bar. */
  aramaFiltrede?: true
  /** In place of the text that an empty list shows. */
  bosGorunum?: (liste: KayitListe<K>) => ReactElement
  /**
   * The list was opened to pick: one record by a tap, or at least so many, some of which may be picked already. Or
   * nothing can be selected.
   */
  secim?: 'tek' | 'yok' | { enAz: number; secililer?: readonly number[] }
}
