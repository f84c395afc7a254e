import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { formCiktiAyarlari } from '../../common/ayarlar/formCiktiAyarlari'
import { FormRengiSatiri } from './FormRengiSatiri'

const { zebraDeseni, koyuluk, uyariYazilari } = formCiktiAyarlari

/** What changes the look of a sheet. */
export const GorunumSatirlari = observer(() => (
  <>
    <FormRengiSatiri />
    {[zebraDeseni, koyuluk, uyariYazilari].map(ayar => (
      <AyarSatiri key={ayar.no} ayar={ayar} sahip={ayarSahipleri.FormCiktisi} />
    ))}
  </>
))
