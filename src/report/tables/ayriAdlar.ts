import { yerelRakamliMetin } from '../../i18n/rakamlar'

/**
 * Names by which each one can be found: two students may have the same, and hidden names or deleted lessons all read
 * alike. The later ones are counted.
 */
export function ayriAdlar<K extends { readonly anahtar: string }>(
  kayitlar: Iterable<K>,
  adi: (kayit: K) => string,
): (kayit: K) => string {
  const adlar = new Map<string, string>()
  const sayilar = new Map<string, number>()
  for (const kayit of kayitlar) {
    if (adlar.has(kayit.anahtar)) continue
    const ad = adi(kayit)
    const sayi = (sayilar.get(ad) ?? 0) + 1
    sayilar.set(ad, sayi)
    adlar.set(kayit.anahtar, sayi === 1 ? ad : `${ad} (${yerelRakamliMetin(sayi)})`)
  }
  return ({ anahtar }) => adlar.get(anahtar)!
}

/** The same for lessons. */
export function dersleriAyir<D extends { readonly id: number; readonly ad: string }>(
  dersler: readonly D[],
): D[] {
  const anahtari = ({ id, ad }: D) => ({ anahtar: `${id}`, ad })
  const adi = ayriAdlar(dersler.map(anahtari), ({ ad }) => ad)
  return dersler.map(ders => ({ ...ders, ad: adi(anahtari(ders)) }))
}
