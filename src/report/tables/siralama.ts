import { sayilariKarsilastir } from '../../common/sayilar'
import { dogalKarsilastir, yonluSirala } from '../../i18n/siralama'

type Karsilastirma<K> = (a: K, b: K) => number

/** Whom a row is about. */
export interface Kisi {
  readonly adSoyad: string
  readonly numara: string
  readonly sinif: string
}

export const adaGore: Karsilastirma<Kisi> = (a, b) => dogalKarsilastir(a.adSoyad, b.adSoyad)
/** A paper without a number stands last. */
export const numarayaGore: Karsilastirma<Kisi> = (a, b) =>
  dogalKarsilastir(a.numara || null, b.numara || null)

/** "9-A" before "10-A", students without a class last. */
export const siniflariKarsilastir = (a = '', b = ''): number =>
  dogalKarsilastir(a || null, b || null)

export const sayiyaGore =
  <K>(sayi: (kayit: K) => number | undefined): Karsilastirma<K> =>
  (a, b) =>
    sayilariKarsilastir(sayi(a), sayi(b))

/** Without a way to compare, the order stays. */
export const sirala = <K>(
  kayitlar: readonly K[],
  karsilastir: Karsilastirma<K> | undefined,
  artan: boolean,
): readonly K[] => (karsilastir ? yonluSirala(kayitlar, karsilastir, artan) : kayitlar)
