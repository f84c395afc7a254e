import { grupla } from '../common/grupla'
import { numaraOku } from '../exam/kagitNumarasi'
import { katla } from '../i18n/harfler'
import type { Kagit, Ogrenci } from '../model/tablolar'

/**
 * Whose paper it is. Only the teacher can tell when there is no `ogrenci`: a name that was read may have a wrong
 * letter, or the number has a new owner. `adaylar` are those with the paper's number.
 */
export interface KagitSahibi {
  readonly ogrenci?: Ogrenci
  readonly adaylar: readonly Ogrenci[]
}

const adi = ({ adSoyad }: Pick<Kagit, 'adSoyad'>) => katla(adSoyad.trim().replace(/\s+/g, ' '))

/** Finds the students of an exam's school to whom its papers surely belong. */
export function sahipBulucu(
  ogrenciler: readonly Ogrenci[],
): (kagit: Pick<Kagit, 'numara' | 'adSoyad'>) => KagitSahibi {
  const numaralilar = grupla(ogrenciler, ({ numara }) => numara)
  return kagit => {
    const numara = numaraOku(kagit.numara)
    const adaylar = (numara !== undefined && numaralilar.get(numara)) || []
    const ad = adi(kagit)
    const uyanlar = ad ? adaylar.filter(ogrenci => adi(ogrenci) === ad) : adaylar
    return { ogrenci: uyanlar.length === 1 ? uyanlar[0] : undefined, adaylar }
  }
}
