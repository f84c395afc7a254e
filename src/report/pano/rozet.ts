import { yaz } from '../../document/adimlar'
import type { CizimDugumu } from '../../document/dizgi/dugumler'
import { boyutSec } from '../../document/pdfDokuman'
import type { RaporRenkSeti } from '../../document/raporRenkleri'
import { renkMetni } from '../../document/renkler'
import type { RaporSecenekleri } from '../raporSecenekleri'

/** Texts that are read from afar. The largest and the smallest choice go beyond the others: both were as small as "small". */
export const panoYazisi = ({ fontBoyutu }: RaporSecenekleri): number =>
  boyutSec([24, 16, 28, 14, 32], fontBoyutu, 24)

/** How much larger than its text a badge is. */
const ROZET_PAYI = 20

/** A round badge with a number or a letter. */
export function rozet(metin: string, yazi: number, renkler: RaporRenkSeti): CizimDugumu {
  const boy = yazi + ROZET_PAYI
  const daire = { tur: 'daire', merkez: { x: boy / 2, y: boy / 2 }, yaricap: boy / 2 - 1 } as const
  return {
    tur: 'cizim',
    genislik: boy,
    yukseklik: boy,
    adimlar: [
      { ...daire, dolgu: renkMetni(renkler.baslikZemini) },
      { ...daire, kalem: { renk: '#000000', kalinlik: 2 } },
      yaz(
        metin,
        { x: 4, y: 0, genislik: boy - 8, yukseklik: boy },
        { boyut: yazi + 8, renk: renkler.baslikYazisi },
      ),
    ],
  }
}
