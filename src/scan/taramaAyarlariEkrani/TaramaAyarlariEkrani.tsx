/*
 * Shows the reading settings of one exam, a card for each group of taramaAyarGruplari and a row
 * for each name in it. Every row gets its setting and the exam as owner, so a setting added to a
 * group appears here without a change to the screen.
 */
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { taramaAyarGruplari, taramaAyarlari } from '../taramaAyarlari'

/** How the sheets of one exam are read. */
const TaramaAyarlariEkrani: Ekran<{ readonly sinav: Sinav }> = observer(
  ({ arguman: { sinav }, kapat }) => (
    <Sayfa baslik={yazi('ayarlar')} geri={kapat}>
      {taramaAyarGruplari.map(([baslik, ayarlar]) => (
        <BaslikliKart key={baslik} baslik={yazi(baslik)}>
          {ayarlar.map(ad => (
            <AyarSatiri key={ad} ayar={taramaAyarlari[ad]} sahip={sinav} />
          ))}
        </BaslikliKart>
      ))}
    </Sayfa>
  ),
)
export default TaramaAyarlariEkrani
