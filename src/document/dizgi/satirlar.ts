import { yaziOlc } from '../yaziTipleri'

const SATIR_ARALIGI = 1.2

/** Blanks at which no line ends are part of a word; so is the one between a number and its percent sign. */
const ARA = /(?!(?<=%)\s\p{Nd})[^\S\u00a0\u202f]+(?!%)/u
const kelimeler = (metin: string) => metin.split(ARA)

/** In font sizes. */
export const enUzunKelime = (metin: string, kalin: boolean): number =>
  ARA.test(metin)
    ? Math.max(...kelimeler(metin).map(kelime => yaziOlc(kelime, kalin).genislik))
    : yaziOlc(metin, kalin).genislik

/** High enough for the dots and tails of all scripts. */
export function satirYuksekligi(metin: string, kalin: boolean): number {
  const { ust, alt } = yaziOlc(metin, kalin)
  return Math.max(SATIR_ARALIGI, ust + alt)
}

/** A word that no line can hold goes on in the next one. */
function kelimeyiBol(kelime: string, enFazla: number, kalin: boolean): string[] {
  const parcalar = ['']
  // A letter and its accents aren't parted.
  for (const harf of kelime.match(/\P{M}\p{M}*/gu) ?? []) {
    const uzayan = parcalar.at(-1)! + harf
    if (parcalar.at(-1) && yaziOlc(uzayan, kalin).genislik > enFazla) parcalar.push(harf)
    else parcalar[parcalar.length - 1] = uzayan
  }
  return parcalar
}

/** `enFazla` is the width of a line, in font sizes. */
export function satirlaraBol(metin: string, enFazla: number, kalin: boolean): string[] {
  // Measured widths and those added up differ in their last digits.
  const sinir = enFazla + 1e-6
  if (!metin.includes('\n') && yaziOlc(metin, kalin).genislik <= sinir) return [metin]
  const bosluk = yaziOlc(' ', kalin).genislik
  return metin.split('\n').flatMap(paragraf => {
    const satirlar: string[] = []
    let genislik = Infinity
    for (const kelime of kelimeler(paragraf)) {
      const uzunluk = yaziOlc(kelime, kalin).genislik
      if (genislik + bosluk + uzunluk <= sinir) {
        satirlar.push(`${satirlar.pop()} ${kelime}`)
        genislik += bosluk + uzunluk
      } else if (uzunluk <= sinir) {
        satirlar.push(kelime)
        genislik = uzunluk
      } else {
        satirlar.push(...kelimeyiBol(kelime, sinir, kalin))
        genislik = yaziOlc(satirlar.at(-1)!, kalin).genislik
      }
    }
    return satirlar
  })
}
