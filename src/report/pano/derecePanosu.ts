/*
 * Turns ranked classes into printable documents, one per class. Each holds the headings, a flow of
 * boxes with a badge and a name, and a gap at the end. The number on a badge is the position in
 * `adlar` plus one, so the names must arrive in their order.
 */
import type { Dugum } from '../../document/dizgi/dugumler'
import { renkSetiSec } from '../../document/raporRenkleri'
import type { Renk } from '../../document/renkler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { RaporBelgesi } from '../kinds/raporTuru'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { panoYazisi, rozet } from './rozet'

/** The best students of an exam, for a notice board. */
export interface Dereceler {
  readonly sinavAdi: string
  readonly siniflar: readonly {
    readonly sinifAdi?: string
    /** The best one first. */
    readonly adlar: readonly string[]
  }[]
}

const KIRMIZI: Renk = [244, 67, 54]

/** Classes follow one another on a page. */
export const dereceBelgeleri = (
  { sinavAdi, siniflar }: Dereceler,
  secenekler: RaporSecenekleri,
): RaporBelgesi[] => {
  const boyut = panoYazisi(secenekler)
  const renkler = renkSetiSec(secenekler.sitil)
  // The exam name passes a colour and the class name none, which leaves `renk` undefined there.
  const baslik = (metin: string, renk?: Renk): Dugum => ({
    tur: 'yazi',
    metin,
    boyut,
    renk,
    hiza: 'orta',
    bagli: true,
  })
  // Only the first class has `ayniSayfada` false: three classes give false, true, true.
  return siniflar.map(({ sinifAdi = '', adlar }, sira) => ({
    ad: sinifAdi,
    ayniSayfada: sira > 0,
    // The nodes are built when this is called, not before. The inner `sira` is the student's place
    // and hides that of the class.
    icerik: () => [
      baslik(sinavAdi, KIRMIZI),
      ...(sinifAdi ? [baslik(sinifAdi)] : []),
      {
        tur: 'akis',
        aralik: 8,
        ogeler: adlar.map((ad, sira) => ({
          tur: 'kutu',
          bosluk: 8,
          oge: {
            tur: 'satir',
            aralik: boyut / 2,
            ortali: true,
            ogeler: [
              rozet(yerelRakamliMetin(sira + 1), boyut, renkler),
              { tur: 'yazi', metin: ad, boyut },
            ],
          },
        })),
      },
      { tur: 'bosluk', yukseklik: 30 },
    ],
  }))
}
