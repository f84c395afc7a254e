import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { maskele } from '../tables/metinler'
import type { Kisi } from '../tables/siralama'

/** Whose sheet it is, as far as that may be seen. */
export const ogrenciAdi = (
  { adSoyad, numara, sinif }: Kisi,
  secenekler: RaporSecenekleri,
): string =>
  [
    maskele(adSoyad, 'adSoyad', secenekler),
    maskele(yerelRakamlaraCevir(numara), 'numara', secenekler),
    sinif,
  ]
    .filter(Boolean)
    .join(' ')
