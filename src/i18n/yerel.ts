import { computed, observable, runInAction } from 'mobx'
import { uygulamaAyari } from '../store/ayar'
import { kutular } from '../store/kutular'

export interface Yerel {
  readonly dilKodu: string
  readonly yaziKodu?: string | null
  readonly ulkeKodu?: string | null
}

/** Those of the languages with texts of their own: English ones run from left to right, whatever was chosen. */
const SAGDAN_SOLA = new Set(['ar', 'fa', 'he', 'ps', 'ur'])

const platformYereli = observable.box<Yerel | undefined>(undefined, { deep: false })

/** The codes of a locale, deprecated ones replaced by those in use today: "iw" becomes "he". */
export function kanonikYerel(yerel: Yerel): Yerel {
  try {
    const { language, script, region } = new Intl.Locale(
      [yerel.dilKodu, yerel.yaziKodu, yerel.ulkeKodu].filter(Boolean).join('-'),
    )
    // Browsers shorten Northern Kurdish to all of Kurdish; the app only knows this one.
    return { dilKodu: language === 'ku' ? 'kmr' : language!, yaziKodu: script, ulkeKodu: region }
  } catch {
    return yerel
  }
}

/** Nothing for a tag that the browser got wrong. */
export function etiketiCoz(etiket: string): Yerel | undefined {
  try {
    const { language, script, region } = new Intl.Locale(etiket)
    return { dilKodu: language!, yaziKodu: script, ulkeKodu: region }
  } catch {
    return undefined
  }
}

/** The phone's language, as the browser tells it. */
export const platformYereliniAyarla = (etiket: string): void =>
  runInAction(() => platformYereli.set(etiketiCoz(etiket)))

/** The country that the phone is set to, if it tells one. */
export const telefonUlkesi = (): string | undefined => platformYereli.get()?.ulkeKodu ?? undefined

const secilenYerel = computed(
  () => {
    const yerel = kutular.dil.ilk ?? platformYereli.get()
    return yerel && kanonikYerel(yerel)
  },
  // Asked for by every text: without this it is worked out anew outside of views.
  { keepAlive: true },
)

/** The language that the teacher chose, else the phone's. */
export const uygulamaYereli = (): Yerel | undefined => secilenYerel.get()
/** Its code, for those outside who ask for one: "tr". */
export const uygulamaDilKodu = (): string => uygulamaYereli()?.dilKodu ?? 'en'

export function yereliKaydet(yerel: Yerel): void {
  const [anahtar] = kutular.dil.girdiler[0] ?? [kutular.dil.sonrakiAnahtar]
  const { dilKodu, yaziKodu = null, ulkeKodu = null } = yerel
  kutular.dil.koy(anahtar, { dilKodu, yaziKodu, ulkeKodu })
}

/** "tr", "en-US", "zh-Hant-TW"; undefined without a locale. */
export function dilEtiketi(yerel: Yerel | undefined): string | undefined {
  if (!yerel) return undefined
  const { dilKodu, yaziKodu, ulkeKodu } = kanonikYerel(yerel)
  return [dilKodu, yaziKodu, ulkeKodu].filter(Boolean).join('-')
}

/** The language files that the app ships: only these are asked for, since on a weak network a missing one holds up the start. */
export const DIL_DOSYALARI: Readonly<Record<string, readonly string[]>> = __DIL_DOSYALARI__

/** From the closest file to the farthest: zh_Hant_TW, zh_Hant, zh. */
export function dilDosyasiAdaylari(etiket: string): string[] {
  const parcalar = etiket.split('-')
  return parcalar.map((_, i) => parcalar.slice(0, parcalar.length - i).join('_'))
}

/** The language that the texts are read in: that of the app, or English where it ships none for it. */
export const metinlerinDili = (yerel: Yerel | undefined): string =>
  dilDosyasiAdaylari(dilEtiketi(yerel) ?? 'en')
    .find(aday => DIL_DOSYALARI['dil/']?.includes(aday))
    ?.replaceAll('_', '-') ?? 'en'

export const dilTurkceMi = (): boolean => uygulamaYereli()?.dilKodu === 'tr'

/** 0 as the language runs, 1 left to right, 2 right to left. */
export const metinYonuAyari = uygulamaAyari(1, 0)

export type MetinYonu = 'ltr' | 'rtl'

export function getMetinYonu(): MetinYonu {
  const secim = metinYonuAyari.oku()
  if (secim === 1) return 'ltr'
  if (secim === 2) return 'rtl'
  return SAGDAN_SOLA.has(metinlerinDili(uygulamaYereli())) ? 'rtl' : 'ltr'
}

export const sagdanSolaMi = (): boolean => getMetinYonu() === 'rtl'

/** Behind an Arabic word the class 5-A would be drawn as A-5. For what is read, not for names of files. */
export const siniflariKoru = (metin: string): string =>
  sagdanSolaMi() ? metin.replace(/\d+\P{L}\p{Script=Latin}+/gu, '\u2066$&\u2069') : metin
