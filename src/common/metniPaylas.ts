import { yazi } from '../i18n/metinler'
import { paylasim } from '../platform/paylasim'
import { Uyari } from './hatalar'

/** Opens the phone's share sheet with a text. */
export async function metniPaylas(metin: string): Promise<void> {
  if ((await paylasim.metniPaylas(metin)) === false)
    throw new Uyari(yazi('islemGerceklestirilemedi'))
}
