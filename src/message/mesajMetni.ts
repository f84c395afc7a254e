import { alanDegeri, type MesajKaynagi, type SutunTuru, type SutunTuruBul } from './mesajAlanlari'

/** A template as its words, and which of them are fields. */
export type MesajKelimeleri = readonly {
  readonly kelime: string
  readonly tur: SutunTuru | undefined
}[]

/** Fields are whole words between blanks. */
export const kelimelereAyir = (sablon: string, bul: SutunTuruBul): MesajKelimeleri =>
  sablon.split(' ').map(kelime => ({ kelime, tur: bul(kelime) }))

/** Only a template needs a blank between a field and a comma. */
export const kelimeleriBirlestir = (kelimeler: readonly string[]): string =>
  kelimeler.join(' ').replace(/ +,/g, ',')

export const mesajMetniOlustur = (kelimeler: MesajKelimeleri, kaynak: MesajKaynagi): string =>
  kelimeleriBirlestir(
    kelimeler.map(({ kelime, tur }) => (tur ? alanDegeri(tur, kaynak) : kelime)),
  ).trim()

/** The words with a "#" that are no field: parents would read them as they are. */
export const bilinmeyenEtiketler = (sablon: string, bul: SutunTuruBul): readonly string[] => [
  ...new Set(
    kelimelereAyir(sablon, bul).flatMap(({ kelime, tur }) =>
      tur ? [] : kelime.split(/\s/).filter(parca => parca.includes('#')),
    ),
  ),
]
