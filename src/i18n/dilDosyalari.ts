import { runInAction } from 'mobx'
import { varlikOku } from '../platform/varliklar'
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

/** The texts of one object in the best language that the app ships; undefined when none can be read. */
async function dilDosyasiYukle(nesne: DilNesnesi, yerel: Yerel | undefined) {
  const adaylar = [...dilDosyasiAdaylari(dilEtiketi(yerel) ?? 'en'), 'en']
  for (const dosya of adaylar.filter(aday => DOSYALAR[nesne.dilKlasoru]?.includes(aday))) {
    try {
      return await dilDosyasiOku(nesne, dosya)
    } catch (hata) {
      console.warn(`Language file ${dosya}`, hata)
    }
  }
  return undefined
}

interface Yukleme {
  dil: string | undefined
  /** Whether the app is in this language now; a later choice may have overtaken it. */
  sonuc: Promise<boolean>
}
let suren: Yukleme | undefined

async function yukle(yerel: Yerel | undefined, sonMu: () => boolean): Promise<boolean> {
  const nesneler = [OrtakMetinler, UygulamaMetinleri]
  const haritalar = await Promise.all(nesneler.map(nesne => dilDosyasiYukle(nesne, yerel)))
  if (!sonMu()) return false
  suren = undefined
  runInAction(() => {
    nesneler.forEach((nesne, i) => {
      const harita = haritalar[i]
      if (harita) nesne.haritadanDoldur(harita)
    })
  })
  return true
}

/** Puts the app into a language. Of two quick choices the last one wins, and no screen mixes two languages. */
export function dilYukle(yerel: Yerel | undefined): Promise<boolean> {
  const dil = dilEtiketi(yerel)
  if (!suren || suren.dil !== dil) {
    const yeni: Yukleme = { dil, sonuc: yukle(yerel, () => suren === yeni) }
    suren = yeni
  }
  return suren.sonuc
}
