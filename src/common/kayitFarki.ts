import { compareStructural } from 'mobx'

/** The fields of a record that aren't as they were. */
export const kayitFarki = <K extends object>(ilk: K, simdi: K): Partial<K> =>
  Object.fromEntries(
    Object.entries(simdi).filter(
      ([alan, deger]) => !compareStructural(ilk[alan as keyof K], deger),
    ),
  ) as Partial<K>
