import { yazi } from '../i18n/metinler'
import { yerelBildirim } from '../platform/yerelBildirim'
import { ayarlar } from '../store/ayar'
import { ayarSahipleri } from './ayarlar/ayarSahipleri'
import { onayDialogGoster } from './sorular/onayDialog'

const birDahaSorma = ayarlar(ayarSahipleri.Bildirimler)(1, false)

/**
 * Asks whether the app may notify, right after a tap. Answers whether it may. No page can ask again after a no: with
 * `acikla` the teacher reads where that is changed.
 */
export async function bildirimIzniIste({ acikla = false } = {}): Promise<boolean> {
  const izin = yerelBildirim.izin()
  if (izin === 'default') return yerelBildirim.izinIste()
  if (izin === 'denied' && acikla && !birDahaSorma.oku()) {
    const birDahaGosterme = await onayDialogGoster({
      baslik: yazi('uyari'),
      mesaj: yazi('bildirimIzinleriniCihazdanVerUyari'),
      onayMetni: yazi('birdahaGosterme'),
      iptalMetni: yazi('iptal'),
    })
    if (birDahaGosterme) birDahaSorma.yaz(true)
  }
  return izin === 'granted'
}
