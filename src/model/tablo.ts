interface Degerler {
  sayi: number
  ondalik: number
  metin: string
  /** Lists are read without these; `null` is "none". */
  bayt: Uint8Array<ArrayBuffer> | null
}
export type SutunTuru = keyof Degerler

/** What a missing value reads as. */
export const bosDegerler: Degerler = { sayi: 0, ondalik: 0, metin: '', bayt: null }

export interface Sutun<T extends SutunTuru = SutunTuru> {
  readonly tur: T
  readonly harf: string
  /** Its key in the documents of the sync; none when it isn't sent. */
  readonly esitlemeHarfi: string | undefined
  /** As declared in the file. What stands there must stay: files of every age are opened. */
  readonly sql: string
  /** What a new record begins with. */
  readonly ilkDeger: Degerler[T]
  /** Between these lies what the app itself can store, where more would stop something. */
  readonly aralik: readonly [enAz: number, enCok: number]
  /** Stored with the blanks around it. */
  readonly aynen: boolean
  /** An empty text is stored as NULL. */
  readonly bosNull: boolean
}

interface Secenekler<D> {
  sql?: string
  esitleme?: string | null
  ilkDeger?: D
  aralik?: readonly [enAz: number, enCok: number]
  aynen?: boolean
  bosNull?: boolean
}

/** The sum of many is still a number. */
const TOPLANIR = [-1e100, 1e100] as const
/** Unix seconds. No calendar goes further. */
export const EN_SON_ZAMAN = 8.64e12
export const zamanAraligi = [-EN_SON_ZAMAN, EN_SON_ZAMAN] as const

const sutunTuru =
  <T extends SutunTuru>(tur: T, varsayilanSql: string) =>
  (harf: string, secenekler: Secenekler<Degerler[T]> = {}): Sutun<T> => {
    const { sql = varsayilanSql, esitleme = harf, ilkDeger = bosDegerler[tur] } = secenekler
    const { aralik = TOPLANIR, aynen = false, bosNull = false } = secenekler
    const esitlemeHarfi = esitleme ?? undefined
    return { tur, harf, sql, esitlemeHarfi, ilkDeger, aralik, aynen, bosNull }
  }

/** A whole number. */
export const sayi = sutunTuru('sayi', 'INTEGER NOT NULL')
export const ondalik = sutunTuru('ondalik', 'REAL NOT NULL')
export const metin = sutunTuru('metin', 'TEXT NOT NULL')
export const bayt = sutunTuru('bayt', 'BLOB')

const ortakAlanlar = {
  /** The time in milliseconds at which the record was made; 0 until then. */
  id: sayi('a', { sql: 'INTEGER PRIMARY KEY' }),
  /** Unix seconds of the last write. */
  degisimZamani: sayi('b', { sql: 'INTEGER', aralik: zamanAraligi }),
}

export type Alanlar = Readonly<Record<string, Sutun>>

/** All that is known of one kind of record. */
export interface Tablo<A extends Alanlar = Alanlar> {
  readonly ad: string
  readonly harf: string
  readonly esitlemeHarfi: string
  readonly alanlar: typeof ortakAlanlar & A
  /** The same, in the order in which the file has them. */
  readonly sutunlar: readonly (readonly [alan: string, sutun: Sutun])[]
  /** What a new record begins with. */
  readonly ilkKayit: Readonly<Record<string, unknown>>
  /** The fields by which records are found quickly. */
  readonly dizin: readonly string[]
}

export const tablo = <A extends Alanlar>(
  ad: string,
  harf: string,
  esitlemeHarfi: string,
  ozelAlanlar: A,
  dizin: readonly (keyof A & string)[] = [],
): Tablo<A> => {
  const alanlar = { ...ortakAlanlar, ...ozelAlanlar }
  const sutunlar = Object.entries(alanlar)
  const ilkKayit = Object.fromEntries(sutunlar.map(([alan, { ilkDeger }]) => [alan, ilkDeger]))
  return { ad, harf, esitlemeHarfi, alanlar, sutunlar, ilkKayit, dizin }
}

type BaytAlani<A extends Alanlar> = {
  [F in keyof A]: A[F] extends Sutun<'bayt'> ? F : never
}[keyof A]

/** A record of this table. */
export type Kayit<T extends Tablo> = {
  readonly [F in Exclude<
    keyof T['alanlar'],
    BaytAlani<T['alanlar']>
  >]: Degerler[T['alanlar'][F]['tur']]
} & {
  readonly [F in BaytAlani<T['alanlar']>]?: Degerler['bayt']
}

/** A record that is not stored yet; its other fields hold what a new one begins with. */
export const yeniKayit = <T extends Tablo>(
  { ilkKayit }: T,
  degerler: Partial<Kayit<T>> = {},
): Kayit<T> => ({ ...(ilkKayit as Kayit<T>), ...degerler })
