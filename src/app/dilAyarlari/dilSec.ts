import { olumluMesajGoster } from '../../common/bildirimler'
import { dilYukle } from '../../i18n/dilDosyalari'
import type { DilSecenek } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { uygulamaYereli, yereliKaydet } from '../../i18n/yerel'
import { uygulamaAyari } from '../../store/ayar'
import { kutular } from '../../store/kutular'

/** When the tutorials were last fetched, in Unix seconds. */
export const ogreticiZamaniAyari = uygulamaAyari(20, 0)

/** Puts the app into a language. Not a `komut`, which would hold back a second choice: the last one wins. */
export async function dilSec(dil: DilSecenek): Promise<void> {
  // The tutorials on the phone are in the language before.
  if (kutular.dil.ilk) ogreticiZamaniAyari.yaz(0)
  yereliKaydet(dil)
  if (await dilYukle(uygulamaYereli())) olumluMesajGoster(yazi('basarili'))
}
