import { runInAction } from 'mobx'
import { varlikOku } from '../platform/varliklar'
import type { Anahtar } from './anahtarlar'
import { ilkHarfiBuyut } from './harfler'
import {
  type DilNesnesi,
  type Metin,
  type Metinler,
  OrtakMetinler,
  UygulamaMetinleri,
} from './metinler'
import { DIL_DOSYALARI, dilDosyasiAdaylari, dilEtiketi, type Yerel } from './yerel'

/** What any value of a file stands for: a text, or one for each plural form. */
function metniOku(deger: unknown, bicimle: (metin: string) => string): Metin {
  if (typeof deger !== 'object' || deger === null) return bicimle(`${deger}`)
  const bicimler = Object.entries(deger).map(([kural, metin]) => [kural, bicimle(`${metin}`)])
  return Object.fromEntries(bicimler)
}

async function dilDosyasiOku(nesne: DilNesnesi, dosya: string): Promise<Metinler> {
  const icerik: unknown = JSON.parse(await varlikOku(`assets/${nesne.dilKlasoru}${dosya}.json`))
  if (typeof icerik !== 'object' || icerik === null) throw new TypeError(`${dosya}: no texts`)
  const turkce = dosya === 'tr'
  const aynen = 'bicim' in icerik && icerik.bicim === 'aynen'
  const bicimle = (metin: string) => (aynen ? metin : ilkHarfiBuyut(metin, turkce))
  return Object.fromEntries(
    Object.entries(icerik).map(([anahtar, deger]) => [anahtar, metniOku(deger, bicimle)]),
  )
}

const nesneler = [OrtakMetinler, UygulamaMetinleri]

/** All texts, in the best language that the app ships. */
const metinleriOku = (yerel: Yerel | undefined) =>
  Promise.all(
    nesneler.map(nesne => {
      const dosya = dilDosyasiAdaylari(dilEtiketi(yerel) ?? 'en').find(aday =>
        DIL_DOSYALARI[nesne.dilKlasoru]?.includes(aday),
      )
      return dilDosyasiOku(nesne, dosya ?? 'en')
    }),
  )

/** What these keys say in each language of the app: a file may have been written in another one. */
export async function herDildeMetinler<A extends string = Anahtar>(
  anahtarlar: readonly A[],
): Promise<ReadonlyMap<A, readonly string[]>> {
  const haritalar = await Promise.all(
    nesneler.flatMap(nesne =>
      // Languages that few need aren't on the phone before they were used.
      DIL_DOSYALARI[nesne.dilKlasoru]!.map(dosya => dilDosyasiOku(nesne, dosya).catch(() => ({}))),
    ),
  )
  return new Map(
    anahtarlar.map(anahtar => [
      anahtar,
      [
        // Also when none can be read.
        ...nesneler.map(nesne => nesne.metin(anahtar)),
        ...haritalar.map((harita: Metinler) => harita[anahtar]),
      ].filter(metin => typeof metin === 'string'),
    ]),
  )
}

interface Yukleme {
  dil: string | undefined
  /** Whether the app is in this language now; a later choice may have overtaken it. */
  sonuc: Promise<boolean>
}
let suren: Yukleme | undefined
/** The language that the texts were last asked for in. */
let gosterilen: string | undefined
export const gosterilenDil = (): string | undefined => gosterilen

async function yukle(yerel: Yerel | undefined, sonMu: () => boolean): Promise<boolean> {
  try {
    const haritalar = await metinleriOku(yerel).catch(hata => {
      if (!OrtakMetinler.bosMu) throw hata
      // At the start any text is better than none.
      console.warn('Language files', hata)
      return metinleriOku(undefined)
    })
    if (!sonMu()) return false
    runInAction(() => {
      for (const [i, nesne] of nesneler.entries()) nesne.haritadanDoldur(haritalar[i]!)
    })
    gosterilen = dilEtiketi(yerel)
    return true
  } catch (hata) {
    if (!sonMu()) return false
    throw hata
  } finally {
    if (sonMu()) suren = undefined
  }
}

/**
 * Puts the app into a language. Fails when its texts can't be read: those shown stay. Of two quick choices the
 * last one wins, and no screen mixes two languages.
 */
export function dilYukle(yerel: Yerel | undefined): Promise<boolean> {
  const dil = dilEtiketi(yerel)
  if (!suren || suren.dil !== dil) {
    const yeni: Yukleme = { dil, sonuc: yukle(yerel, () => suren === yeni) }
    suren = yeni
  }
  return suren.sonuc
}
