import type { SutunTuru, SutunTuruBul } from './mesajAlanlari'

/** A template as its texts and, between them, the words that stand for a field. */
export type SablonParcalari = readonly {
  readonly metin: string
  readonly tur?: SutunTuru | undefined
}[]

/** "#1" is a number, no tag. */
const ETIKET = /(#+[\p{L}_][^\s#]*)/u
const ETIKET_ADI = /#+[\p{L}_][\p{L}\p{M}\p{N}_]*/gu
/** The name goes on here: "#Netice" is no "#Net". */
const DEVAMI = /^_*[\p{L}\p{M}\p{N}]/u

/** A tag ends where its name ends: a comma or a quotation mark may stand behind it. */
function etiketiAyir(parca: string, bul: SutunTuruBul): SablonParcalari {
  for (let son = parca.length; son > 1; son--) {
    const kalan = parca.slice(son)
    const metin = parca.slice(0, son)
    const tur = DEVAMI.test(kalan) ? undefined : bul(metin)
    if (tur) return [{ metin, tur }, { metin: kalan }]
  }
  return [{ metin: parca }]
}

/**
 * A template that marks its fields with # has no others: else "Net : #Net" would tell the net twice. In one without any,
 * each word between blanks that is a heading is a field.
 */
export const sablonuAyir = (sablon: string, bul: SutunTuruBul): SablonParcalari =>
  ETIKET.test(sablon)
    ? sablon
        .split(ETIKET)
        .flatMap(parca => (ETIKET.test(parca) ? etiketiAyir(parca, bul) : { metin: parca }))
    : sablon.split(/( )/).map(metin => ({ metin, tur: bul(metin) }))

/** The tags that still stand in a text: families would read them as they are. */
export const etiketler = (metin: string): readonly string[] => [
  ...new Set(metin.match(ETIKET_ADI) ?? []),
]

export interface MesajMetni {
  readonly mesaj: string
  /** What stands in it as a tag, or has left a hole. */
  readonly eksikler: readonly string[]
}

export function mesajMetniOlustur(
  parcalar: SablonParcalari,
  deger: (tur: SutunTuru) => string,
): MesajMetni {
  const dolular = parcalar.map(({ metin, tur }) => {
    const dolu = tur ? deger(tur) : metin
    return { dolu, eksikler: tur ? (dolu.trim() ? [] : [metin]) : etiketler(metin) }
  })
  return {
    // Only templates of old need a blank between a field and a comma.
    mesaj: dolular
      .map(({ dolu }) => dolu)
      .join('')
      .replace(/ +,/g, ','),
    eksikler: [...new Set(dolular.flatMap(({ eksikler }) => eksikler))],
  }
}

/** The tags of a template that are no field. */
export const bilinmeyenEtiketler = (sablon: string, bul: SutunTuruBul): readonly string[] =>
  mesajMetniOlustur(sablonuAyir(sablon, bul), tur => tur).eksikler
