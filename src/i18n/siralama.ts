import { computed } from 'mobx'
import { dilEtiketi, uygulamaYereli } from './yerel'

// Kept: a sort asks some 60,000 times.
const karsilastirici = computed(
  () => new Intl.Collator(dilEtiketi(uygulamaYereli()), { numeric: true }).compare,
  { keepAlive: true },
)

type Metin = string | null | undefined

/**
 * The order in which a person reads names: that of the app language's alphabet, "9-A" before "10-A", "Soru 2"
 * before "Soru 10", a missing text last.
 */
export const dogalKarsilastir = (a: Metin, b: Metin): number =>
  a == null || b == null ? Number(a == null) - Number(b == null) : karsilastirici.get()(a, b)

export const yonluSirala = <T>(
  liste: readonly T[],
  karsilastir: (a: T, b: T) => number,
  artan: boolean,
): T[] => liste.toSorted(artan ? karsilastir : (a, b) => karsilastir(b, a))
