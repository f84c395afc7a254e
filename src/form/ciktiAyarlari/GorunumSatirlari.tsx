/*
 * Groups the rows for a sheet's look; colour has a row of its own because its setting carries no
 * title or options for `AyarSatiri`.
 */
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { FormRengiSatiri } from './FormRengiSatiri'
import { formCiktiAyarlari } from './formCiktiAyarlari'

const { zebraDeseni, koyuluk, uyariYazilari } = formCiktiAyarlari

/** What changes the look of a sheet. */
export const GorunumSatirlari = observer(() => (
  <>
    <FormRengiSatiri />
    {[zebraDeseni, koyuluk, uyariYazilari].map(ayar => (
      <AyarSatiri key={ayar.no} ayar={ayar} />
    ))}
  </>
))
