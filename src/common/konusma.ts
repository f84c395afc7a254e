import { dilEtiketi, uygulamaYereli } from '../i18n/yerel'
import { konusma } from '../platform/konusma'
import { hatayiGoster } from './komut'

/** Says a text aloud, in the app's language. Never fails: the teacher reads why there is no voice. */
export function seslendir(metin: string): void {
  try {
    konusma.soyle(metin, dilEtiketi(uygulamaYereli()) ?? 'en')
  } catch (hata) {
    hatayiGoster(hata, 'KonusmaHelper->seslendir')
  }
}
