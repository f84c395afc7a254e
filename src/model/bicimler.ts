import { bosDegerler, type Kayit, type Sutun, type Tablo } from './tablo'

/** A record with letters in place of its field names. */
export type Harita = Readonly<Record<string, unknown>>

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

/** The record as the database holds it. A field that wasn't read is left out, so it isn't written either. */
export const satirHaritasi = (tablo: Tablo, kayit: object): Harita =>
  Object.fromEntries(
    tablo.sutunlar.flatMap(([alan, { harf, tur, aynen, bosNull }]) => {
      const deger = kirp(aynen, (kayit as Harita)[alan])
      if (deger === undefined) return []
      denetle(tablo, (kayit as Harita).id, alan, tur, deger)
      return [[harf, bosNull && !deger ? null : deger]]
    }),
  )

/** A column as the loop over thousands of rows needs it. */
type Okunacak = Pick<Sutun, 'tur' | 'aynen'> & { alan: string; harf: string | undefined }

const okuyucu = (harfi: 'harf' | 'esitlemeHarfi') => {
  const hazirlar = new Map<Tablo, readonly Okunacak[]>()
  const hazirla = (tablo: Tablo) => {
    const hazir = tablo.sutunlar.map(([alan, sutun]) => {
      const { tur, aynen } = sutun
      return { alan, harf: sutun[harfi], tur, aynen }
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

export const satirdanOku = okuyucu('harf')

/** New ids go on from the largest one: near the end of the exact numbers it would leave none for them. */
export const idOlabilirMi = (id: unknown): boolean =>
  Number.isInteger(id) && Math.abs(id as number) <= 2 ** 52

const disaridanOku = okuyucu('esitlemeHarfi')

/** Reads what came from outside. One value of a wrong kind refuses it all. */
export function esitlemedenOku<T extends Tablo>(tablo: T, harita: unknown): Kayit<T> {
  const kayit = disaridanOku(tablo, harita)
  const { id } = kayit as Harita
  if (!idOlabilirMi(id)) throw new TypeError(`${tablo.ad}: ${id} can't be an id`)
  return kayit
}
