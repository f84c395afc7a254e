import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { RaporTuru } from '../kinds/raporTuru'
import { raporAyarlari } from '../raporAyarlari'
import { RaporFontuSatiri } from '../raporFontu/RaporFontuSatiri'

/** How the pages of a kind of report look. */
export const GorunumSatirlari = observer(({ sahip }: Pick<RaporTuru<unknown>, 'sahip'>) => {
  const { dokumanYonu, kenarBosluk, sitil, fontBoyutu } = raporAyarlari
  return (
    <>
      {[dokumanYonu, kenarBosluk, sitil, fontBoyutu].map(ayar => (
        <AyarSatiri key={ayar.no} ayar={ayar} sahip={sahip} />
      ))}
      <RaporFontuSatiri />
    </>
  )
})

/** The options of a kind of report beside these rows. */
export function veriSecenekleri<V>({ secenekler }: RaporTuru<V>): RaporTuru<V>['secenekler'] {
  const { sitil: _, fontBoyutu: __, ...digerleri } = secenekler
  return digerleri
}
