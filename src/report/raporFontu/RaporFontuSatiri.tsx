/*
 * Shows the name of the chosen report font, or no subtitle without one, from the same
 * FontServis.secilen that is renewed after a download, and starts the choice.
 */
import FontDownloadOutlined from '@mui/icons-material/FontDownloadOutlined'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { FontServis } from './FontServis'
import { raporFontuSec } from './raporFontuSec'

export const RaporFontuSatiri = observer(() => (
  <Satir
    baslik={yazi('font')}
    altBaslik={FontServis.secilen.deger?.ad}
    Ikon={FontDownloadOutlined}
    bas={() => komut('RaporFontu->sec', raporFontuSec)}
  />
))
