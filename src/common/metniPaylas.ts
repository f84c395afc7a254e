import { yazi } from '../i18n/metinler'
import { paylasim } from '../platform/paylasim'
import { bilgiMesajiGoster } from './sorular/bildirimler'

export async function metniKopyala(metin: string): Promise<void> {
  await paylasim.kopyala(metin)
  bilgiMesajiGoster(yazi('kopyalandi'))
}

/** Opens the phone's share sheet with a text. Where the browser has none, the text is copied. */
export async function metniPaylas(metin: string): Promise<void> {
  if ((await paylasim.metniPaylas(metin)) === false) await metniKopyala(metin)
}
