import { observer } from 'mobx-react-lite'
import { KaydiriciAyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { yazi } from '../../i18n/metinler'
import { formCiktiAyarlari } from './formCiktiAyarlari'

/** How many sheets each student gets. */
export const KopyaSayisiSatiri = observer(() => (
  <KaydiriciAyarSatiri
    baslik={yazi('kopyaSayisi')}
    deger={formCiktiAyarlari.kopyaSayisi.oku()}
    enAz={1}
    enFazla={8}
    bolme={7}
    degisince={adet => formCiktiAyarlari.kopyaSayisi.yaz(adet)}
  />
))
