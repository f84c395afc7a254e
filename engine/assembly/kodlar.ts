// What the engine answers, in the numbers in which app and engine tell each other. Both import this file, so it has nothing
// that only one of their compilers knows.

/** What became of a picture. */
export const OKUNAMADI = 0
export const OKUNDU = 1
/** The next frame may be read. */
export const BEKLE = 2
export const CERCEVE_YOK = 3
export const KOSELER_YOK = 4
/** Something lies on a corner. */
export const BAZI_KOSELER_YOK = 5
export const ORTALAR_YOK = 6
export const BAZI_ORTALAR_YOK = 7
export const ORTALAR_KAYMIS = 8
export const COK_PARLAK = 9
export const COK_KOYU = 10
/** Read, but a fold hides some of it. */
export const KIRISIK = 11
/** Read, but some marks can't be told. */
export const COKLU_ISARET = 12
export const ODAKLANIYOR = 13
/** Another form, a sheet that bends too much, and one that is too far away. */
export const BASKA_FORM = 15
export const BUKUK = 16
export const UZAK = 17

/** Whether the sheet was read, surely or with a doubt. With all other codes there are no marks. */
export function okunduMu<T extends number>(kod: T): boolean {
  return kod === OKUNDU || kod === KIRISIK || kod === COKLU_ISARET
}

/** What was read in one place: the marked symbol, from 0 on, or one of these. */
export const BOS = -1
/** Several plain marks. In camera frames, and in what the app makes of a photograph, all that can't be told. */
export const COKLU = -2
// The others are told of photographs alone, which are then read in other ways too.
/** What can't be told in this picture. */
export const BELIRSIZ = -3
/** What a fold hides. */
export const GIZLI = -4
/** Something that is hardly darker than noise or the ink of a letter: if nothing else shows it, it is none. */
export const HAFIF = -5
/** A stroke in the first bubble that looks like all others, but is paler; one less with each further bubble. */
export const SOLUK = -6
