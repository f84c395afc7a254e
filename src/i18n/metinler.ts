import { computed, observable } from 'mobx'
import { type Anahtar, type Deger, type Degerler, sablonGruplari } from './anahtarlar'
import { ilkHarfiBuyut, kelimeleriBuyukHarfleBaslat } from './harfler'
import { yerelRakamliMetin } from './rakamlar'
import { metinlerinDili, uygulamaYereli } from './yerel'

/** A text, or one wording for each plural form of the language. */
export type Metin = string | { readonly [kural in Intl.LDMLPluralRule]?: string }
export type Metinler = Readonly<Record<string, Metin>>

/** The texts of one language file, in the language of the app. */
export class DilNesnesi {
  readonly dilKlasoru: string
  readonly #metinler = observable.box<Metinler>({}, { deep: false })
  constructor(dilKlasoru: string) {
    this.dilKlasoru = dilKlasoru
  }
  /** Replaces all texts: none of the language before stays. */
  haritadanDoldur(harita: Metinler): void {
    this.#metinler.set(harita)
  }
  get bosMu(): boolean {
    return Object.keys(this.#metinler.get()).length === 0
  }
  metin(anahtar: string): Metin | undefined {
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

const cogulKurallari = computed(
  () => new Intl.PluralRules(metinlerinDili(uygulamaYereli())),
  // Asked for by many texts of a list: making one takes longer than all of them.
  { keepAlive: true },
)

/** The text of a key as its file has it; of several plural forms the one for this count. */
function metinBul(anahtar: string, sayi?: number): string | undefined {
  const metin = OrtakMetinler.metin(anahtar) ?? UygulamaMetinleri.metin(anahtar)
  if (typeof metin !== 'object') return metin
  return (sayi === undefined ? undefined : metin[cogulKurallari.get().select(sayi)]) ?? metin.other
}

/**
 * The finished text of a key: placeholders filled, case set. A language file may hold a whole sentence for a
 * text with its words, such as `itemSilindi.ogrenci`, and one for each plural form of a count. Views that call it must be observers.
 */
export function yazi<K extends Anahtar>(anahtar: K, ...degerler: Degerler<K>): string {
  const sablon = sablonlar.get(anahtar)
  if (!sablon) return metinBul(anahtar) ?? 'UNDEFINED'
  const verilenler = degerler as readonly Deger[]
  const kelimeler = verilenler.filter(deger => typeof deger === 'string')
  const sayi = verilenler.find(deger => typeof deger === 'number')
  const metin =
    metinBul([anahtar, ...kelimeler].join('.'), sayi) ?? metinBul(anahtar, sayi) ?? 'UNDEFINED'
  // Some languages write names and nouns with capitals: such a file says that its texts stay as written.
  const bicim = metinBul('bicim') === 'aynen' ? 'aynen' : sablon.bicim
  const yerler = sablon.yerler.map(yer => yer.toLowerCase())
  const doldur = (dolacak: string, degeri: (deger: Deger) => string | undefined) =>
    dolacak.replace(
      sablon.yer,
      yer => degeri(verilenler[yerler.indexOf(yer.toLowerCase())]!) ?? yer,
    )
  const kelimeli = doldur(metin, deger => {
    if (Array.isArray(deger)) return yazi(...(deger as [K, ...Degerler<K>]))
    if (typeof deger === 'string') return metinBul(deger) ?? 'UNDEFINED'
    if (typeof deger !== 'number') return undefined
    return 'latinRakam' in sablon ? `${deger}` : yerelRakamliMetin(deger)
  })
  // What the teacher typed comes last: it keeps its own capitals.
  return doldur(bicimler[bicim](kelimeli), deger =>
    typeof deger === 'object' && 'aynen' in deger ? deger.aynen : undefined,
  )
}
