/*
 * Builds a block of two rows, headings above values, with a gap below. Both rows come from the
 * same list through one helper.
 */
import type { Dugum, SatirDugumu, YaziDugumu } from '../document/dizgi/dugumler'
import type { Renk } from '../document/renkler'

export const BILGI_RENGI: Renk = [96, 125, 139]

/** A heading with its value below. */
export type Bilgi = readonly [baslik: string, deger: string, pay?: number]

/**
 * `hangisi` picks the heading or the value. Shares are 1 where none is given, and equal in both
 * rows, so each value stays under its heading.
 */
const yaziSatiri = (
  bilgiler: readonly Bilgi[],
  hangisi: 0 | 1,
  bicim: Partial<YaziDugumu>,
): SatirDugumu => ({
  tur: 'satir',
  aralik: 4,
  paylar: bilgiler.map(([, , pay = 1]) => pay),
  ogeler: bilgiler.map(bilgi => ({ tur: 'yazi', metin: bilgi[hangisi], ...bicim })),
})

const ALTINDA = { tur: 'bosluk', yukseklik: 6 } as const

/** What a page tells of a student, side by side. */
export const bilgiSatiri = (
  bilgiler: readonly Bilgi[],
  degerBicimi: Partial<YaziDugumu> = { boyut: 14 },
): Dugum => ({
  tur: 'sutun',
  butun: true,
  ogeler: [
    yaziSatiri(bilgiler, 0, { boyut: 11, renk: BILGI_RENGI }),
    yaziSatiri(bilgiler, 1, degerBicimi),
    ALTINDA,
  ],
})
