/*
 * Lets students be ticked class by class and answers the ticked ones on confirmation. The given
 * students are grouped into classes once, and every class shown writes its ticks into the same
 * selection, which is read back when the user confirms.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci } from '../../model/tablolar'
import { OgrenciSecimi } from '../../school/sinifSecimi/OgrenciSecimi'
import { okulSinifGruplari } from '../../school/sinifSecimi/okulSinifGruplari'
import { SinifSecimi } from '../../school/sinifSecimi/SinifSecimi'

export interface OgrenciSecmeArgumani {
  readonly ogrenciler: readonly Ogrenci[]
  /** What they are ticked for; "students" without it. */
  readonly baslik?: string
  /** Tells below each student whether he has an account in the companion app. */
  readonly hesaplar?: boolean
}

/** Students to be ticked by class. Answers them. */
const OgrenciSecmeEkrani: Ekran<OgrenciSecmeArgumani, readonly Ogrenci[]> = observer(
  ({ arguman: { ogrenciler, baslik, hesaplar }, cevapla, kapat }) => {
    // Made on the first render only, so that the ticks outlast later ones.
    const [secim] = useState(() => new OgrenciSecimi())
    // Grouped once as well: a list handed over later wouldn't change the classes on the screen.
    const [siniflar] = useState(() => okulSinifGruplari([], ogrenciler).flatMap(o => o.siniflar))
    const tamam = () => {
      // They come in the order of the classes, not in that of the ticking. An empty list is never
      // answered: the warning leaves the screen open for another try.
      const secilenler = siniflar.flatMap(secim.seciliOgrenciler)
      if (secilenler.length > 0) cevapla(secilenler)
      else uyariGoster(yazi('itemSecmediniz', 'ogrenci'))
    }
    return (
      <OnaySayfasi baslik={yazi('itemSec', 'ogrenci')} kapat={kapat} onayla={tamam}>
        {siniflar.length === 0 ? (
          <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'ogrenci')} />
        ) : (
          <BaslikliKart baslik={baslik ?? yazi('ogrenciler')}>
            {siniflar.map(sinif => (
              <SinifSecimi key={sinif.ad} secim={secim} sinif={sinif} hesaplar={hesaplar} />
            ))}
          </BaslikliKart>
        )}
      </OnaySayfasi>
    )
  },
)
export default OgrenciSecmeEkrani
