import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { BaslikliKart } from '../../common/BaslikliKart'
import { BosDurumGorunumu } from '../../common/BosDurumGorunumu'
import { uyariGoster } from '../../common/bildirimler'
import type { Ekran } from '../../common/gezgin'
import { OnaySayfasi } from '../../common/OnaySayfasi'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci } from '../../model/tablolar'
import { OgrenciSecimi } from '../../school/sinifSecimi/OgrenciSecimi'
import { okulSinifGruplari } from '../../school/sinifSecimi/okulSinifGruplari'
import { SinifSecimi } from '../../school/sinifSecimi/SinifSecimi'

/** Students of one school to be ticked by class. Answers them. */
const OgrenciSecmeEkrani: Ekran<readonly Ogrenci[], readonly Ogrenci[]> = observer(
  ({ arguman: ogrenciler, cevapla, kapat }) => {
    const [secim] = useState(() => new OgrenciSecimi())
    const [siniflar] = useState(() => okulSinifGruplari([], ogrenciler).flatMap(o => o.siniflar))
    const tamam = () => {
      const secilenler = siniflar.flatMap(secim.seciliOgrenciler)
      if (secilenler.length > 0) cevapla(secilenler)
      else uyariGoster(yazi('itemSecmediniz', 'ogrenci'))
    }
    return (
      <OnaySayfasi baslik={yazi('itemSec', 'ogrenci')} kapat={kapat} onayla={tamam}>
        {siniflar.length === 0 ? (
          <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'ogrenci')} />
        ) : (
          <BaslikliKart baslik={yazi('ogrenciler')}>
            {siniflar.map(sinif => (
              <SinifSecimi key={sinif.ad} secim={secim} sinif={sinif} />
            ))}
          </BaslikliKart>
        )}
      </OnaySayfasi>
    )
  },
)
export default OgrenciSecmeEkrani
