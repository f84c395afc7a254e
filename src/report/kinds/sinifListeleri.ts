import { grupla } from '../../common/grupla'
import { artanMi, grupluMu, type RaporSecenekleri } from '../raporSecenekleri'
import { type Kisi, siniflariKarsilastir, sirala } from '../tables/siralama'

/** The students of one class, in reports that don't go by lesson. */
export interface SinifListesi<K> {
  /** None when they aren't grouped by class. */
  readonly sinifAdi?: string
  readonly kisiler: readonly K[]
}

export function sinifListeleri<K extends Kisi>(
  kisiler: readonly K[],
  secenekler: RaporSecenekleri,
  kisiSirasi?: (a: K, b: K) => number,
  sinifSirasi = (a: SinifListesi<K>, b: SinifListesi<K>) =>
    siniflariKarsilastir(a.sinifAdi, b.sinifAdi),
): readonly SinifListesi<K>[] {
  const artan = artanMi(secenekler)
  const siniflar = grupla(kisiler, ({ sinif }) => (grupluMu(secenekler) ? sinif : undefined))
  return sirala(
    [...siniflar].map(([sinifAdi, sinif]) => ({
      sinifAdi,
      kisiler: sirala(sinif, kisiSirasi, artan),
    })),
    sinifSirasi,
    artan,
  )
}
