import { sesler } from '../platform/sesler'
import { uygulamaAyari } from '../store/ayar'

export type Ses =
  | 'olumlu'
  | 'uyari'
  | 'silindi'
  | 'tamamlandi'
  | 'mesaj_gonder'
  | 'bildirim_geldi'
  | 'ekran_alinti'
  | 'yuzen_dugme'

/** 0 on, 1 off. */
export const sesAyari = uygulamaAyari(3, 0)

export const sesAcikMi = (): boolean => sesAyari.oku() === 0

/** Plays a sound unless the teacher has switched sounds off. A phone that can't play it stays silent. */
export function sesCal(ses: Ses): void {
  if (sesAcikMi()) sesler.cal(`assets/_standart/ses/${ses}.mp3`).catch(console.warn)
}
