import { yazi } from '../i18n/metinler'
import { dilEtiketi, uygulamaYereli } from '../i18n/yerel'
import { konusma } from '../platform/konusma'
import { birKez } from './birKez'
import { sesAcikMi } from './sesler'
import { uyariGoster } from './sorular/bildirimler'

const sesYok = birKez(() => uyariGoster(yazi('telefonKonusamiyor')))

/** Says a text aloud, in the app's language, unless the teacher has switched sounds off. */
export function seslendir(metin: string): void {
  if (sesAcikMi()) konusma.soyle(metin, dilEtiketi(uygulamaYereli()) ?? 'en', sesYok)
}
