import { ekranAc, henuzYok } from '../../common/gezgin'
import type { DosyaVerisi } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { servisVarMi } from '../istemci/istemci'

/** Opens the conversation with the support; a picture is sent at once. */
export const mesajlariAc = async (resim?: DosyaVerisi): Promise<void> =>
  servisVarMi() ? ekranAc(ekranlar.MesajSayfasi, resim && { resim }) : henuzYok()
