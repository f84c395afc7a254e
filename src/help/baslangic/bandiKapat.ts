/*
 * Asks before the band with the way to the guide is hidden for good, then tells where the guide is
 * found from now on.
 */
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import { baslangicAyarlari } from './baslangicAyarlari'

export async function bandiKapat() {
  const kapatilir = await onayIste({
    mesaj: yazi('nasilKullanilacaginiOgrenKapat'),
    onayMetni: yazi('simdiKapat'),
  })
  if (!kapatilir) return
  // Home's band watches this setting, so it is gone before the dialog opens.
  baslangicAyarlari.nasilKullanilirBandi.yaz(false)
  await uyariDialogGoster(yazi('nasilKullanilacaginiOgrenNerede'))
}
