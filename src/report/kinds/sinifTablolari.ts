import { type DersDali, dersSiniflari, type SinifGrubu } from '../sonucAgaci'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'

type Ozet = NonNullable<TabloTanimi['ozet']>

/** A table for each class of each lesson. Rows and summary are worked out when they are asked for. */
export const sinifTablolari = <S>(
  dersler: readonly DersDali<S>[],
  sutunlar: (ders: DersDali<S>) => readonly Sutun<S>[],
  ozet?: (sinif: SinifGrubu<S>, ders: DersDali<S>) => Omit<Ozet, 'ad'>,
): TabloTanimi<S>[] =>
  dersSiniflari(dersler).map(({ ders, sinif }) => ({
    basliklar: { ders: ders.dersAdi, sinif: sinif.sinifAdi },
    sutunlar: sutunlar(ders),
    get satirlar() {
      return sinif.satirlar
    },
    get ozet() {
      return ozet && { ad: sinif.sinifAdi ?? '', ...ozet(sinif, ders) }
    },
  }))
