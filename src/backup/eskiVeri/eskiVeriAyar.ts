import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.EskiVeriler)

export const eskiVeriAyar = {
  /** Whether nothing of the app's first generation waits on this phone any more. */
  donusturuldu: ayar(2, false),
  /** In Unix seconds. */
  donusturmeZamani: ayar(3, 0),
}
