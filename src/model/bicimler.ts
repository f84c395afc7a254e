import { bosDegerler, type Kayit, type Sutun, type Tablo } from './tablo'

/** A record with letters in place of its field names. */
export type Harita = Readonly<Record<string, unknown>>

type Harf = (sutun: Sutun) => string | undefined
const satirHarfi: Harf = sutun => sutun.harf
const esitlemeHarfi: Harf = sutun => sutun.esitlemeHarfi

/** Most texts are kept without the blanks around them. */
const kirp = ({ aynen }: Sutun, deger: unknown) =>
  typeof deger === 'string' && !aynen ? deger.trim() : deger

/** The record with its texts as they will be read again. */
export const kirpilmis = <K extends Harita>({ sutunlar }: Tablo, kayit: K): K => ({
  ...kayit,
  ...Object.fromEntries(
    sutunlar
      .filter(([alan, { tur }]) => tur === 'metin' && alan in kayit)
      .map(([alan, sutun]) => [alan, kirp(sutun, kayit[alan])]),
  ),
})

const uyar: Record<Sutun['tur'], (deger: unknown) => boolean> = {
  // Answer codes may lie above the safe integers.
  sayi: Number.isInteger,
  ondalik: Number.isFinite,
  metin: deger => typeof deger === 'string',
  bayt: deger => deger instanceof Uint8Array,
}

/** Refuses a value that could not be read again, or that came from outside in another kind. */
function denetle({ ad }: Tablo, id: unknown, alan: string, { tur }: Sutun, deger: unknown) {
  if (deger == null || uyar[tur](deger)) return
  const gelen = typeof deger === 'number' ? deger : `a ${typeof deger}`
  throw new TypeError(`${ad} ${id}: ${alan} can't be ${gelen}`)
}

const haritala = (tablo: Tablo, kayit: Harita, harfi: Harf): Harita =>
  Object.fromEntries(
    tablo.sutunlar.flatMap(([alan, sutun]) => {
      const harf = harfi(sutun)
      const deger = kirp(sutun, kayit[alan])
      if (!harf || deger === undefined) return []
      denetle(tablo, kayit.id, alan, sutun, deger)
      return [[harf, sutun.bosNull && !deger ? null : deger]]
    }),
  )

/** The record as the database holds it. A field that wasn't read is left out, so it isn't written either. */
export const satirHaritasi = (tablo: Tablo, kayit: object): Harita =>
  haritala(tablo, kayit as Harita, satirHarfi)

function oku<T extends Tablo>(tablo: T, harita: unknown, harfi: Harf): Kayit<T> {
  if (typeof harita !== 'object' || harita === null)
    throw new TypeError(`${tablo.ad}: not a record`)
  const kayit: Record<string, unknown> = {}
  for (const [alan, sutun] of tablo.sutunlar) {
    const harf = harfi(sutun)
    const deger = harf && (harita as Harita)[harf]
    if (deger === undefined && sutun.tur === 'bayt') continue
    denetle(tablo, kayit.id, alan, sutun, deger)
    kayit[alan] = kirp(sutun, deger ?? bosDegerler[sutun.tur])
  }
  return kayit as Kayit<T>
}

export const satirdanOku = <T extends Tablo>(tablo: T, satir: unknown): Kayit<T> =>
  oku(tablo, satir, satirHarfi)

/** Reads what came from outside. One value of a wrong kind refuses it all. */
export const esitlemedenOku = <T extends Tablo>(tablo: T, nesne: unknown): Kayit<T> =>
  oku(tablo, nesne, esitlemeHarfi)

const ondalikMetni = (deger: number) => (Number.isInteger(deger) ? deger.toFixed(1) : `${deger}`)

/** JSON in which these numbers keep their fraction: some readers refuse the 5 that stands for 5.0. */
export const jsonMetni = (harita: Harita, ondaliklar: readonly string[]): string =>
  `{${Object.entries(harita)
    .map(([anahtar, deger]) => {
      const metin = ondaliklar.includes(anahtar)
        ? ondalikMetni(deger as number)
        : JSON.stringify(deger)
      return `${JSON.stringify(anahtar)}:${metin}`
    })
    .join()}}`

/** The record as it stands in a document of the sync. */
export const esitlemeMetni = <T extends Tablo>(tablo: T, kayit: Kayit<T>): string =>
  jsonMetni(
    haritala(tablo, kayit as Harita, esitlemeHarfi),
    tablo.sutunlar.flatMap(([, sutun]) =>
      sutun.tur === 'ondalik' ? (sutun.esitlemeHarfi ?? []) : [],
    ),
  )
