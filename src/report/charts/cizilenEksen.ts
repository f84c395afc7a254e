import { type Adim, yaz } from '../../document/adimlar'
import type { Boyut, Kutu } from '../../document/kutu'
import type { Renk } from '../../document/renkler'

// Charts of which each student has one: the library for charts would take too long.

/** A place as it lies where one reads from the right. */
export const aynala =
  ({ genislik }: Boyut, sagdanSola: boolean) =>
  (kutu: Kutu): Kutu =>
    sagdanSola ? { ...kutu, x: genislik - kutu.x - kutu.genislik } : kutu

interface EksenTanimi {
  /** How much room the values have. */
  readonly en: number
  readonly degerler: readonly number[]
  readonly y: (deger: number) => number
  readonly metin: (deger: number) => string
  readonly cizgiRengi: string
  readonly yazi: { readonly boyut: number; readonly renk: Renk }
}

/** Lines across the chart, each behind its value. */
export function eksenCiz(
  { en, degerler, y, metin, cizgiRengi, yazi }: EksenTanimi,
  boyut: Boyut,
  sagdanSola: boolean,
): Adim[] {
  const yeri = aynala(boyut, sagdanSola)
  const { x, genislik } = yeri({ x: en, y: 0, genislik: boyut.genislik - en, yukseklik: 0 })
  return degerler.flatMap((deger): Adim[] => [
    {
      tur: 'cizgi',
      yer: { bas: { x, y: y(deger) }, son: { x: x + genislik, y: y(deger) } },
      kalem: { renk: cizgiRengi, kalinlik: 0.5 },
    },
    yaz(metin(deger), yeri({ x: 0, y: y(deger) - 6, genislik: en - 4, yukseklik: 12 }), {
      ...yazi,
      hiza: sagdanSola ? 'sol' : 'sag',
    }),
  ])
}
