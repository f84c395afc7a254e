import { computed } from 'mobx'
import { dilEtiketi, uygulamaYereli } from './yerel'

// Kept: a sort asks some 60,000 times.
const karsilastirici = computed(() => new Intl.Collator(dilEtiketi(uygulamaYereli())).compare, {
  keepAlive: true,
})

/** The order of words that a person reads: that of the app language's alphabet. */
export const metinKarsilastir = (a: string, b: string): number => karsilastirici.get()(a, b)

/** The first whole number written in a text. Long ones are exact: their digits are compared. */
export function ilkSayiyiAl(metin: string): number | bigint | undefined {
  const sayi = /-?[0-9]+/.exec(metin)?.[0]
  if (sayi === undefined) return undefined
  return sayi.length > 15 ? BigInt(sayi) : Number(sayi)
}

export function sayiyaGoreKarsilastir(a: string, b: string): number {
  const sayiA = ilkSayiyiAl(a)
  const sayiB = ilkSayiyiAl(b)
  if (sayiA === undefined || sayiB === undefined)
    return sayiA === sayiB ? metinKarsilastir(a, b) : sayiA === undefined ? 1 : -1
  return sayiA < sayiB ? -1 : sayiA > sayiB ? 1 : metinKarsilastir(a, b)
}

type Metin = string | null | undefined

function rakamMi(metin: string, yer: number): boolean {
  const kod = metin.charCodeAt(yer)
  return kod >= 48 && kod <= 57
}

/** "9-A" before "10-A", "Soru 2" before "Soru 10"; a missing text last. */
export function dogalKarsilastir(a: Metin, b: Metin): number {
  if (a == null || b == null) return a == null ? (b == null ? 0 : 1) : -1
  const ortakUzunluk = Math.min(a.length, b.length)
  let rakamYeri = 0
  while (rakamYeri < ortakUzunluk && !rakamMi(a, rakamYeri) && !rakamMi(b, rakamYeri)) rakamYeri++
  if (rakamYeri === ortakUzunluk) return metinKarsilastir(a, b)
  return (
    metinKarsilastir(a.slice(0, rakamYeri), b.slice(0, rakamYeri)) || sayiyaGoreKarsilastir(a, b)
  )
}

export const yonluSirala = <T>(
  liste: readonly T[],
  karsilastir: (a: T, b: T) => number,
  artan: boolean,
): T[] => liste.toSorted(artan ? karsilastir : (a, b) => karsilastir(b, a))
