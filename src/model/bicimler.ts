import { bosDegerler, type Kayit, type Sutun, type Tablo } from './tablo'

/** A record with letters in place of its field names. */
export type Harita = Readonly<Record<string, unknown>>

type Harf = (sutun: Sutun) => string | undefined
const satirHarfi: Harf = sutun => sutun.harf
const esitlemeHarfi: Harf = sutun => sutun.esitlemeHarfi

/** Most texts are kept without the blanks around them. */
const kirp = (aynen: boolean, deger: unknown) =>
  typeof deger === 'string' && !aynen ? deger.trim() : deger

/** The record with its texts as they will be read again. */
export const kirpilmis = <K extends Harita>({ sutunlar }: Tablo, kayit: K): K => ({
  ...kayit,
  ...Object.fromEntries(
    sutunlar
      .filter(([alan, { tur }]) => tur === 'metin' && alan in kayit)
      .map(([alan, sutun]) => [alan, kirp(sutun.aynen, kayit[alan])]),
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
function denetle({ ad }: Tablo, id: unknown, alan: string, tur: Sutun['tur'], deger: unknown) {
  if (deger == null || uyar[tur](deger)) return
  const gelen = typeof deger === 'number' ? deger : `a ${typeof deger}`
  throw new TypeError(`${ad} ${id}: ${alan} can't be ${gelen}`)
}

const haritala = (tablo: Tablo, kayit: Harita, harfi: Harf): Harita =>
  Object.fromEntries(
    tablo.sutunlar.flatMap(([alan, sutun]) => {
      const harf = harfi(sutun)
      const deger = kirp(sutun.aynen, kayit[alan])
      if (!harf || deger === undefined) return []
      denetle(tablo, kayit.id, alan, sutun.tur, deger)
      return [[harf, sutun.bosNull && !deger ? null : deger]]
    }),
  )

/** The record as the database holds it. A field that wasn't read is left out, so it isn't written either. */
export const satirHaritasi = (tablo: Tablo, kayit: object): Harita =>
  haritala(tablo, kayit as Harita, satirHarfi)

/** A column as the loop over thousands of rows needs it. */
type Okunacak = Pick<Sutun, 'tur' | 'aynen'> & { alan: string; harf: string | undefined }

const okuyucu = (harfi: Harf) => {
  const hazirlar = new Map<Tablo, readonly Okunacak[]>()
  const hazirla = (tablo: Tablo) => {
    const hazir = tablo.sutunlar.map(([alan, sutun]) => {
      const { tur, aynen } = sutun
      return { alan, harf: harfi(sutun), tur, aynen }
    })
    hazirlar.set(tablo, hazir)
    return hazir
  }
  return <T extends Tablo>(tablo: T, harita: unknown): Kayit<T> => {
    if (typeof harita !== 'object' || harita === null)
      throw new TypeError(`${tablo.ad}: not a record`)
    const sutunlar = hazirlar.get(tablo) ?? hazirla(tablo)
    const kayit: Record<string, unknown> = {}
    // By index: the first list of 5,000 students is read before an iterator would be fast.
    for (let i = 0; i < sutunlar.length; i++) {
      const { alan, harf, tur, aynen } = sutunlar[i]!
      const deger = harf && (harita as Harita)[harf]
      if (deger === undefined && tur === 'bayt') continue
      denetle(tablo, kayit.id, alan, tur, deger)
      kayit[alan] = kirp(aynen, deger ?? bosDegerler[tur])
    }
    return kayit as Kayit<T>
  }
}

export const satirdanOku = okuyucu(satirHarfi)

/** New ids go on from the largest one: near the end of the exact numbers it would leave none for them. */
export const idOlabilirMi = (id: unknown): boolean =>
  Number.isInteger(id) && Math.abs(id as number) <= 2 ** 52

const disaridanOku = okuyucu(esitlemeHarfi)

/** Reads what came from outside. One value of a wrong kind refuses it all. */
export function esitlemedenOku<T extends Tablo>(tablo: T, harita: unknown): Kayit<T> {
  const kayit = disaridanOku(tablo, harita)
  const { id } = kayit as Harita
  if (!idOlabilirMi(id)) throw new TypeError(`${tablo.ad}: ${id} can't be an id`)
  return kayit
}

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
