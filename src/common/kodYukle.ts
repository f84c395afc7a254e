import { yazi } from '../i18n/metinler'
import { hataKaydet, Uyari } from './hatalar'

/** Loads code that may not be on the phone yet. Without a network it says so. */
export async function kodYukle<T>(yukle: () => Promise<T>): Promise<T> {
  try {
    return await yukle()
  } catch (hata) {
    if (!(hata instanceof TypeError)) throw hata
    hataKaydet(hata, 'kodYukle')
    throw new Uyari(yazi('internetBaglantisiYok'))
  }
}
