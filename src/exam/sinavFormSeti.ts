import { tekDildeAdlandir } from '../form/builtIn/hazirDersler'
import { dersBulId } from '../form/builtIn/standartVeriler'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import type { Ders, OptikForm, Sinav } from '../model/tablolar'
import {
  anahtariTamamla,
  type CevapAnahtari,
  cevapAlanlari,
  kitapcikHarfleri,
  tekDersliMi,
} from './grading/cevapAnahtari'

/** An exam with its form and its whole answer key. */
export interface SinavFormSeti {
  readonly sinav: Sinav
  readonly optikForm: OptikForm
  /** By name. None on a form for a single lesson: its questions and results have the lesson 0. */
  readonly dersler: readonly Pick<Ders, 'id' | 'ad'>[]
  /** Their letters; the place of each is its `kitapcikType`. None when the form doesn't ask for one. */
  readonly kitapciklar: readonly string[]
  /** An entry for each question of each lesson and booklet, in this order. Matched ones have the answer of the first booklet. */
  readonly anahtar: CevapAnahtari
}

/** `kayitlilar` are the stored entries of the key, `tumDersler` all lessons that the teacher has. */
export const formSetiOlustur = (
  sinav: Sinav,
  optikForm: OptikForm,
  tumDersler: readonly Ders[],
  kayitlilar: CevapAnahtari,
): SinavFormSeti => ({
  sinav,
  optikForm,
  dersler: tekDersliMi(optikForm)
    ? []
    : tekDildeAdlandir(
        [...new Set(cevapAlanlari(optikForm).map(({ dersId }) => dersId))]
          .filter(dersId => dersId !== 0)
          .map(id => ({
            id,
            ad: dersBulId(tumDersler, id)?.ad ?? yazi('itemSilindi', 'ders'),
          })),
      ).toSorted((a, b) => dogalKarsilastir(a.ad, b.ad)),
  kitapciklar: kitapcikHarfleri(optikForm),
  anahtar: anahtariTamamla(sinav, optikForm, kayitlilar),
})

const LGS = 1
/** TYT, AYT, YDT, ALES, DGS and KPSS. */
const DORT_YANLIS = [2, 3, 4, 5, 6, 7, 8, 10]
/** How many wrong answers cancel a right one in the national exam that a form is for; 0: none do, or it is for no such. */
export const ulusalDuzeltme = (form: Pick<OptikForm, 'sinavType' | 'denemeType'>): number => {
  if (!ulusalSinavMi(form)) return 0
  if (form.denemeType === LGS) return 3
  return DORT_YANLIS.includes(form.denemeType) ? 4 : 0
}

/** Whether it follows a national exam, which has scores of its own in place of the points. */
export const ulusalSinavMi = ({
  sinavType,
  denemeType,
}: Pick<OptikForm, 'sinavType' | 'denemeType'>): boolean => sinavType === 2 && denemeType !== 0
