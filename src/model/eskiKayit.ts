// Records as the app's first generation kept them, in files, backups and its database. They only come in.

type Nesne = Readonly<Record<string, unknown>>

/** In place of a default: without this number the record is refused. */
export const GEREKLI = Number.NaN

/** Everything else that is a number is a whole one. */
const ONDALIKLAR = new Set([
  'puan',
  'net',
  'diplomaPuani',
  'tytTurkceNet',
  'tytMatematikNet',
  'tytSosyalNet',
  'tytFenNet',
])

/** Reads the fields of `alanlar`, which gives each its kind and what a missing one reads as. */
export function eskiKayitOku<T extends Nesne>(alanlar: T, nesne: Nesne): T {
  const kayit = Object.entries(alanlar).map(([alan, ilkDeger]) => {
    const deger = nesne[alan] ?? ilkDeger
    const sayiMi = ONDALIKLAR.has(alan) ? Number.isFinite : Number.isInteger
    if (typeof deger !== typeof ilkDeger || (typeof deger === 'number' && !sayiMi(deger)))
      throw new TypeError(`${alan} can't be ${deger}`)
    return [alan, deger]
  })
  return Object.fromEntries(kayit)
}

/** A column of the old database: `formSurum` is `form_surum`. */
export const eskiSutunAdi = (alan: string): string =>
  alan.replace(/[A-Z]/g, harf => `_${harf.toLowerCase()}`)

/** A row of the old database, where 1 is yes. */
export const eskiSatirOku = <T extends Nesne>(alanlar: T, satir: Nesne): T =>
  eskiKayitOku(
    alanlar,
    Object.fromEntries(
      Object.entries(alanlar).map(([alan, ilkDeger]) => {
        const deger = satir[eskiSutunAdi(alan)]
        return [
          alan,
          typeof ilkDeger === 'boolean' && typeof deger === 'number' ? deger === 1 : deger,
        ]
      }),
    ),
  )
