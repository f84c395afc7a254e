import { observable } from 'mobx'
import { type Anahtar, type Degerler, sablonGruplari } from './anahtarlar'
import { ilkHarfiBuyut, kelimeleriBuyukHarfleBaslat } from './harfler'
import { yerelRakamliMetin } from './rakamlar'

type Harita = Readonly<Record<string, string>>

/** The texts of one language file, in the language of the app. */
export class DilNesnesi {
  readonly dilKlasoru: string
  readonly #metinler = observable.box<Harita>({}, { deep: false })
  constructor(dilKlasoru: string) {
    this.dilKlasoru = dilKlasoru
  }
  /** Replaces all texts: none of the language before stays. */
  haritadanDoldur(harita: Harita): void {
    this.#metinler.set(harita)
  }
  metin(anahtar: string): string | undefined {
    return this.#metinler.get()[anahtar]
  }
}

export const OrtakMetinler = new DilNesnesi('_standart/dil/')
export const UygulamaMetinleri = new DilNesnesi('dil/')

const sablonlar = new Map(
  sablonGruplari.flatMap(({ anahtarlar, ...sablon }) =>
    anahtarlar.map(anahtar => [
      anahtar as Anahtar,
      // The loader writes all but the first letter of a text small, placeholders too.
      { ...sablon, yer: new RegExp(sablon.yerler.join('|'), 'gi') },
    ]),
  ),
)
const bicimler = {
  cumle: (metin: string) => ilkHarfiBuyut(metin),
  baslik: kelimeleriBuyukHarfleBaslat,
  aynen: (metin: string) => metin,
}

/** The finished text of a key: placeholders filled, case set. Views that call it must be observers. */
export function yazi<K extends Anahtar>(anahtar: K, ...degerler: Degerler<K>): string {
  const metin = OrtakMetinler.metin(anahtar) ?? UygulamaMetinleri.metin(anahtar) ?? 'UNDEFINED'
  const sablon = sablonlar.get(anahtar)
  if (!sablon) return metin
  const yerler = sablon.yerler.map(yer => yer.toLowerCase())
  const dolu = metin.replace(sablon.yer, yer => {
    const deger = (degerler as readonly (string | number)[])[yerler.indexOf(yer.toLowerCase())]
    return typeof deger === 'number' && !('latinRakam' in sablon)
      ? yerelRakamliMetin(deger)
      : `${deger}`
  })
  return bicimler[sablon.bicim](dolu)
}
