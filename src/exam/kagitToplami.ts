import { kalintisiz, ondalikYuvarla } from '../common/sayilar'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import type { KagitDersSonuc } from '../model/tablolar'
import { type SinavFormSeti, ulusalSinavMi } from './sinavFormSeti'
import type { SonucluKagit } from './sinavVerisi'

type Sonuclu = Pick<SonucluKagit, 'sonuclar'>
type Toplanan = keyof Pick<KagitDersSonuc, 'dogru' | 'yanlis' | 'bos' | 'net' | 'puan'>

/** What a paper has in all its lessons together. */
export const kagitToplami = ({ sonuclar }: Sonuclu, alan: Toplanan): number =>
  sonuclar.reduce((toplam, sonuc) => toplam + sonuc[alan], 0)

/** Puts papers in the order of their scores. Equal ones may differ in their last digits. */
export const puanaGore = (a: Sonuclu, b: Sonuclu): number =>
  kalintisiz(kagitToplami(a, 'puan')) - kalintisiz(kagitToplami(b, 'puan'))

/** A total as the teacher reads it. */
export const kagitToplamiYaz = (kagit: Sonuclu, alan: Toplanan, basamak = 2): string =>
  yerelRakamliMetin(ondalikYuvarla(kagitToplami(kagit, alan), basamak))

/** Whether no answer of its booklet is known. It has no score then, which is something else than 0. */
export const anahtariYokMu = (
  { anahtar }: Pick<SinavFormSeti, 'anahtar'>,
  { kitapcikType }: Pick<SonucluKagit, 'kitapcikType'>,
): boolean => !anahtar.some(soru => soru.kitapcikType === kitapcikType && soru.yanitType !== 0)

/** What tells how a student did, the most important last. National exams have scores of their own. */
export const sonucAlanlari = ({ optikForm }: SinavFormSeti): readonly ('net' | 'puan')[] =>
  ulusalSinavMi(optikForm) ? ['net'] : ['net', 'puan']
