import { ekranAc } from '../../common/katmanlar/gezgin'
import { onayIste } from '../../common/sorular/onayDialog'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { KullaniciServis } from './kullanici'

/** For what needs an account: offers to sign in. Answers whether somebody was signed in before. */
export async function oturumKontrolEt(): Promise<boolean> {
  if (KullaniciServis.oturumAcikMi) return true
  const girilir = await onayIste({
    mesaj: `${yazi('oturumAcmanizGerekiyor')}. ${yazi('simdiOturumAcmakIstermisiniz')}`,
    onayMetni: yazi('evet'),
  })
  if (girilir) void ekranAc(ekranlar.GirisSayfasi)
  return false
}
