import { ondalikYuvarla, sayilariKarsilastir } from '../common/sayilar'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import type { KagitDersSonuc } from '../model/tablolar'
import { type SinavFormSeti, ulusalSinavMi } from './sinavFormSeti'
import type { SonucluKagit } from './sinavVerisi'

type Sonuclu = Pick<SonucluKagit, 'sonuclar'>
const SAYILANLAR = ['dogru', 'yanlis', 'bos', 'net', 'puan'] as const
type Toplanan = (typeof SAYILANLAR)[number]

/**
 * The one answer to whether there is a result. Each question that the key has an answer for counts as right, wrong or
 * blank: where nothing was counted the booklet has no key, and the result isn't 0 but missing.
 */
export const notluMu = (sonuc: Pick<KagitDersSonuc, Toplanan>): boolean =>
  SAYILANLAR.some(alan => sonuc[alan] !== 0)
export const sonucuVarMi = ({ sonuclar }: Sonuclu): boolean => sonuclar.some(notluMu)

/** What a paper has in all its lessons together; nothing while it has no result. */
export const kagitToplami = (kagit: Sonuclu, alan: Toplanan): number | undefined =>
  sonucuVarMi(kagit) ? kagit.sonuclar.reduce((toplam, sonuc) => toplam + sonuc[alan], 0) : undefined

/** Puts papers in the order of their scores. */
export const puanaGore = (a: Sonuclu, b: Sonuclu): number =>
  sayilariKarsilastir(kagitToplami(a, 'puan'), kagitToplami(b, 'puan'))

/** A total as the teacher reads it. */
export const kagitToplamiYaz = (kagit: Sonuclu, alan: Toplanan, basamak = 2): string => {
  const toplam = kagitToplami(kagit, alan)
  return toplam === undefined ? '-' : yerelRakamliMetin(ondalikYuvarla(toplam, basamak))
}

/** What tells how a student did, the most important last. National exams have scores of their own. */
export const sonucAlanlari = ({ optikForm }: SinavFormSeti): readonly ('net' | 'puan')[] =>
  ulusalSinavMi(optikForm) ? ['net'] : ['net', 'puan']
