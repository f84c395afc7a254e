import { runInAction } from 'mobx'
import { varlikOku } from '../platform/varliklar'
import type { Anahtar } from './anahtarlar'
import { ilkHarfiBuyut } from './harfler'
import { type DilNesnesi, OrtakMetinler, UygulamaMetinleri } from './metinler'
import { dilEtiketi, type Yerel } from './yerel'

/** The language files that the app ships: only these are asked for, since on a weak network a missing one holds up the start. */
const DOSYALAR: Readonly<Record<string, readonly string[]>> = __DIL_DOSYALARI__

/** From the closest file to the farthest: zh_Hant_TW, zh_Hant, zh. */
export function dilDosyasiAdaylari(etiket: string): string[] {
  const parcalar = etiket.split('-')
  return parcalar.map((_, i) => parcalar.slice(0, parcalar.length - i).join('_'))
}

/** The language that the texts are read in: that of the app, or English where it ships none for it. */
export const metinlerinDili = (yerel: Yerel | undefined): string =>
  dilDosyasiAdaylari(dilEtiketi(yerel) ?? 'en')
    .find(aday => DOSYALAR[UygulamaMetinleri.dilKlasoru]?.includes(aday))
    ?.replaceAll('_', '-') ?? 'en'

async function dilDosyasiOku(nesne: DilNesnesi, dosya: string): Promise<Record<string, string>> {
  const icerik: unknown = JSON.parse(await varlikOku(`assets/${nesne.dilKlasoru}${dosya}.json`))
  if (typeof icerik !== 'object' || icerik === null) throw new TypeError(`${dosya}: no texts`)
  const turkce = dosya === 'tr'
  return Object.fromEntries(
    Object.entries(icerik).map(([anahtar, metin]) => [anahtar, ilkHarfiBuyut(`${metin}`, turkce)]),
  )
}

const nesneler = [OrtakMetinler, UygulamaMetinleri]

/** All texts, in the best language that the app ships. */
const metinleriOku = (yerel: Yerel | undefined) =>
  Promise.all(
    nesneler.map(nesne => {
      const dosya = dilDosyasiAdaylari(dilEtiketi(yerel) ?? 'en').find(aday =>
        DOSYALAR[nesne.dilKlasoru]?.includes(aday),
      )
      return dilDosyasiOku(nesne, dosya ?? 'en')
    }),
  )

/** What these keys say in each language of the app: a file may have been written in another one. */
export async function herDildeMetinler(
  anahtarlar: readonly Anahtar[],
): Promise<ReadonlyMap<Anahtar, readonly string[]>> {
  const haritalar = await Promise.all(
    nesneler.flatMap(nesne =>
      // Languages that few need aren't on the phone before they were used.
      DOSYALAR[nesne.dilKlasoru]!.map(dosya => dilDosyasiOku(nesne, dosya).catch(() => ({}))),
    ),
  )
  return new Map(
    anahtarlar.map(anahtar => [
      anahtar,
      haritalar.flatMap((harita: Readonly<Record<string, string>>) => harita[anahtar] ?? []),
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
