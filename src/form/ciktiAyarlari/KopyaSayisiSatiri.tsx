import { observer } from 'mobx-react-lite'
import { KaydiriciAyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { formCiktiAyarlari } from '../../common/ayarlar/formCiktiAyarlari'
import { yazi } from '../../i18n/metinler'

const SAHIP = ayarSahipleri.FormCiktisi

/** How many sheets each student gets. */
export const KopyaSayisiSatiri = observer(() => (
  <KaydiriciAyarSatiri
    baslik={yazi('kopyaSayisi')}
    deger={formCiktiAyarlari.kopyaSayisi.oku(SAHIP)}
    enAz={1}
    enFazla={8}
    bolme={7}
    degisince={adet => formCiktiAyarlari.kopyaSayisi.yaz(adet, SAHIP)}
  />
))
