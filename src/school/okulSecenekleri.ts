import type { Secenek } from '../common/secenekDialog'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import type { Okul } from '../model/tablolar'

/** What a field for a school offers; 0 stands for none. */
export const okulSecenekleri = (okullar: readonly Okul[] = []): Secenek<number>[] => [
  { deger: 0, metin: yazi('itemSec', 'okul') },
  ...okullar
    .toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))
    .map(({ id, ad }) => ({ deger: id, metin: ad })),
]
