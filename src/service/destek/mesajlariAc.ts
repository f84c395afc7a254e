import { ekranAc } from '../../common/katmanlar/gezgin'
import type { DosyaVerisi } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'

/** Opens the conversation with the support; a picture is sent at once. */
export const mesajlariAc = (resim?: DosyaVerisi): Promise<void> =>
  ekranAc(ekranlar.MesajSayfasi, resim && { resim })
