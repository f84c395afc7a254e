import { observable, runInAction } from 'mobx'
import { ekranSistemi } from '../../platform/ekran'
import { uygulamaAyari } from '../../store/ayar'

/** 0 as the phone, 1 light, 2 dark. */
export const temaAyari = uygulamaAyari(4, 0)
/** 0 classic, 1 modern. */
export const gorunumAyari = uygulamaAyari(23, 1)
/** 0 as the phone, 1 small, 2 normal, 3 large, 4 very large. */
export const metinOlceklemeAyari = uygulamaAyari(18, 0)
/** 0 full screen, 1 with the system bars. */
export const tamEkranAyari = uygulamaAyari(21, 1)

const telefonKoyu = observable.box(false)

export function telefonKaranliginiIzle(): void {
  ekranSistemi.karanligiIzle(koyu => runInAction(() => telefonKoyu.set(koyu)))
}

export type Parlaklik = 'dark' | 'light'

export function getTemaParlakligi(): Parlaklik {
  const secim = temaAyari.oku()
  return (secim === 0 ? telefonKoyu.get() : secim === 2) ? 'dark' : 'light'
}

export const modernGorunumMu = (): boolean => gorunumAyari.oku() === 1

const METIN_OLCEKLERI: Record<number, number> = { 1: 0.8, 3: 1.2, 4: 1.4 }

/** How much larger texts are drawn; undefined leaves it to the phone. */
export function metinOlcegi(): number | undefined {
  const secim = metinOlceklemeAyari.oku()
  return secim === 0 ? undefined : (METIN_OLCEKLERI[secim] ?? 1)
}
