import { dilEtiketi, uygulamaYereli } from '../i18n/yerel'
import { konusma } from '../platform/konusma'
import { hatayiGoster } from './komut'
import { sesAcikMi } from './sesler'

/**
 * Says a text aloud, in the app's language, unless the teacher has switched sounds off. Never fails: the teacher
 * reads why there is no voice.
 */
export function seslendir(metin: string): void {
  if (!sesAcikMi()) return
  try {
    konusma.soyle(metin, dilEtiketi(uygulamaYereli()) ?? 'en')
  } catch (hata) {
    hatayiGoster(hata, 'KonusmaHelper->seslendir')
  }
}
