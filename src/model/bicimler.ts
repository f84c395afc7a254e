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

/** Refuses a value that could not be read again, or that came from outside in another kind or size. */
function denetle(
  { ad }: Tablo,
  id: unknown,
  alan: string,
  { tur, aralik: [enAz, enCok] }: Pick<Sutun, 'tur' | 'aralik'>,
  deger: unknown,
) {
  const sigarMi = typeof deger !== 'number' || (deger >= enAz && deger <= enCok)
  if (deger == null || (uyar[tur](deger) && sigarMi)) return
  const gelen = typeof deger === 'number' ? deger : `a ${typeof deger}`
  throw new TypeError(`${ad} ${id}: ${alan} can't be ${gelen}`)
}

/** What the app has stored once can be read and shared, whatever it is. */
const SINIRSIZ = [-Infinity, Infinity] as const

const haritaYapan =
  (sinirli: boolean) =>
  (tablo: Tablo, kayit: object): Harita =>
    Object.fromEntries(
      tablo.sutunlar.flatMap(([alan, { harf, tur, aralik, aynen, bosNull }]) => {
        const deger = kirp(aynen, (kayit as Harita)[alan])
        if (deger === undefined) return []
        const sutun = { tur, aralik: sinirli ? aralik : SINIRSIZ }
        denetle(tablo, (kayit as Harita).id, alan, sutun, deger)
        return [[harf, bosNull && !deger ? null : deger]]
      }),
    )
/** The record as the database holds it. A field that wasn't read is left out, so it isn't written either. */
export const satirHaritasi = haritaYapan(false)
/** The same for what is to be stored. */
export const saklanacakHarita = haritaYapan(true)

/** A column as the loop over thousands of rows needs it. */
type Okunacak = Pick<Sutun, 'tur' | 'aralik' | 'aynen'> & { alan: string; harf: string | undefined }

const okuyucu = (harfi: 'harf' | 'esitlemeHarfi', disaridan: boolean) => {
  const hazirlar = new Map<Tablo, readonly Okunacak[]>()
  const hazirla = (tablo: Tablo) => {
    const hazir = tablo.sutunlar.map(([alan, sutun]) => {
      const { tur, aynen } = sutun
      const aralik = disaridan ? sutun.aralik : SINIRSIZ
      return { alan, harf: sutun[harfi], tur, aralik, aynen }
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
      const okunacak = sutunlar[i]!
      const { alan, harf, tur, aynen } = okunacak
      const deger = harf && (harita as Harita)[harf]
      if (deger === undefined && tur === 'bayt') continue
      denetle(tablo, kayit.id, alan, okunacak, deger)
      kayit[alan] = kirp(aynen, deger ?? bosDegerler[tur])
    }
    return kayit as Kayit<T>
  }
}

export const satirdanOku = okuyucu('harf', false)

/** They are times in milliseconds; this one comes in the year 3084. Nothing beyond is taken from outside. */
export const EN_BUYUK_ID = 2 ** 45
export const idOlabilirMi = (id: unknown): boolean =>
  Number.isInteger(id) && Math.abs(id as number) <= EN_BUYUK_ID

/**
 * Two phones of an account make records in the same moment. So each has a lane: all its ids end in the same three
 * digits, and those of no other phone do.
 */
export const SERIT_SAYISI = 1000
export const idSeridi = (id: number): number => id % SERIT_SAYISI

/** Reads what came from outside. One value that the app itself could not store refuses it all. */
const disaridanOku = (harfi: 'harf' | 'esitlemeHarfi') => {
  const oku = okuyucu(harfi, true)
  return <T extends Tablo>(tablo: T, harita: unknown): Kayit<T> => {
    const kayit = oku(tablo, harita)
    const { id } = kayit as Harita
    if (!idOlabilirMi(id)) throw new TypeError(`${tablo.ad}: ${id} can't be an id`)
    return kayit
  }
}
export const esitlemedenOku = disaridanOku('esitlemeHarfi')
/** The same from a backup, with the letters of the columns. */
export const dosyadanOku = disaridanOku('harf')
