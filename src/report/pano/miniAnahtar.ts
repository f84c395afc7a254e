/*
 * Makes answer keys to be cut out, in two steps. miniAnahtar gathers the written answers by
 * booklet and lesson, a form the screen uses as well; miniAnahtarBelgeleri turns it into one
 * document per booklet, with the card repeated for the wanted number of copies. All documents
 * share one group object.
 */
import type { Dugum } from '../../document/dizgi/dugumler'
import { renkSetiSec } from '../../document/raporRenkleri'
import type { Renk } from '../../document/renkler'
import { secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import type { SinavFormSeti } from '../../exam/sinavFormSeti'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { yanitMetni } from '../../model/yanitType'
import { formDersleri } from '../formDersleri'
import type { RaporBelgesi } from '../kinds/raporTuru'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { panoYazisi, rozet } from './rozet'

/** An answer key to be cut out, for each booklet. */
export interface MiniAnahtar {
  readonly sinavAdi: string
  readonly kitapciklar: readonly KitapcikCevaplari[]
}
interface KitapcikCevaplari {
  /** Its letter; empty when there is only one. */
  readonly ad: string
  readonly dersler: readonly { readonly ad: string; readonly cevaplar: readonly string[] }[]
}

/** Lessons without any answer are left out, and booklets without any lesson. */
export function miniAnahtar({ formSeti }: { readonly formSeti: SinavFormSeti }): MiniAnahtar {
  // Without booklets a single one with an empty name stands in. It has index 0, so its answers are
  // those with `kitapcikType` 0.
  const { sinav, optikForm, anahtar, kitapciklar } = formSeti
  const dersler = formDersleri(formSeti)
  // Empty booklets are filtered out after the mapping. Doing it before would shift the indexes
  // that are compared with `kitapcikType`.
  return {
    sinavAdi: sinav.ad,
    kitapciklar: (kitapciklar.length > 0 ? kitapciklar : [''])
      .map((ad, kitapcik) => ({
        ad,
        dersler: dersler.flatMap(({ id, ad = '' }) => {
          // A booklet is matched by its position in `kitapciklar`, not by its letter, so that list
          // must keep its order.
          const sorular = anahtar.filter(
            ({ dersId, kitapcikType }) => dersId === id && kitapcikType === kitapcik,
          )
          // True for an empty list as well, so a lesson without questions in this booklet also
          // goes. One answered question is enough to keep the lesson, together with its unanswered
          // ones.
          if (sorular.every(({ yanitType }) => yanitType === 0)) return []
          const harfler = secenekHarfleri(optikForm, id)
          // Question 12 with the answer C becomes 12-C. The letters are those of the lesson on
          // this form.
          const cevaplar = sorular.map(
            ({ soruNo, yanitType }) =>
              `${yerelRakamliMetin(soruNo)}-${yanitMetni(yanitType, harfler)}`,
          )
          return [{ ad, cevaplar }]
        }),
      }))
      .filter(({ dersler }) => dersler.length > 0),
  }
}

const MAVI: Renk = [33, 150, 243]
const KIRMIZI: Renk = [244, 67, 54]

/** Each booklet begins on a page of its own. A key is never cut by the end of a page. */
export const miniAnahtarBelgeleri = (
  { sinavAdi, kitapciklar }: MiniAnahtar,
  secenekler: RaporSecenekleri,
): RaporBelgesi[] => {
  const boyut = panoYazisi(secenekler)
  const renkler = renkSetiSec(secenekler.sitil)
  // All are cut from one printout.
  const grup = { ad: '' }
  return kitapciklar.map(({ ad, dersler }) => {
    // A card and the gap below it, kept together so that each copy brings its own gap.
    const kart: readonly Dugum[] = [
      {
        tur: 'sutun',
        butun: true,
        ogeler: [
          {
            tur: 'akis',
            aralik: 6,
            ortali: true,
            ogeler: [
              ...(ad ? [rozet(ad, boyut, renkler)] : []),
              { tur: 'yazi', metin: sinavAdi, boyut: boyut + 8, renk: MAVI },
            ],
          },
          { tur: 'bosluk', yukseklik: 5 },
          {
            tur: 'akis',
            aralik: 8,
            satirAraligi: 0,
            ogeler: dersler.flatMap(({ ad, cevaplar }): Dugum[] => [
              ...(ad ? [{ tur: 'yazi', metin: ad, boyut: boyut + 2, renk: KIRMIZI } as const] : []),
              ...cevaplar.map((metin): Dugum => ({ tur: 'yazi', metin, boyut })),
            ]),
          },
        ],
      },
      { tur: 'bosluk', yukseklik: 30 },
    ]
    // Three copies give six nodes: card, gap, card, gap, card, gap. The copies are the same
    // objects, so changing a node in one would change it in all.
    const ogeler = Array.from({ length: secenekler.ogrenciSayisi }, () => kart).flat()
    return { ad, grup, icerik: () => [{ tur: 'sutun', parcalariSikisir: true, ogeler }] }
  })
}
