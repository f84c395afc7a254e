import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/gezgin'
import { Uyari } from '../../common/hatalar'
import { onayIste } from '../../common/onayDialog'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { listeAyari } from '../../lists/listeAyarlari'
import { baglantilar } from '../../platform/baglantilar'
import { ayarlar } from '../../store/ayar'
import { FontServis } from './FontServis'

const soruldu = ayarlar(ayarSahipleri.RaporFontu, listeAyari)(4, false)

export async function raporFontuSec(): Promise<void> {
  if (!baglantilar.internetVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
  await ekranAc(ekranlar.FontAltKumeSec)
}

/** Offers to choose a font, once: who doesn't want one has the built-in ones. */
export async function raporFontuKontrol(): Promise<void> {
  if (soruldu.oku() || !baglantilar.internetVarMi()) return
  if (await FontServis.fontVerisiniGetir()) return
  soruldu.yaz(true)
  if (await onayIste({ mesaj: yazi('raporFontSecUyari'), onayMetni: yazi('evet') }))
    await raporFontuSec()
}
