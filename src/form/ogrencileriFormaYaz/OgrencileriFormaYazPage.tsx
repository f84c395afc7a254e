/*
 * Lets the user choose students class by class and puts out the form for them. The controller's
 * `okullar` fills the list, each class row works on the one shared `secim`, and the output buttons
 * take `c.gruplar` from it. The groups are read inside the callback, so an output gets the choice
 * as it stands at that moment.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { Okunan } from '../../common/sayfa/Okunan'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { CiktiDugmeleri } from '../../document/CiktiDugmeleri'
import { yazi } from '../../i18n/metinler'
import { SinifSecimi } from '../../school/sinifSecimi/SinifSecimi'
import type { FormArgumani } from '../onizleme/OptikFormOnizlemePage'
import { formuCikar } from '../output/formuCikar'
import { OgrencileriFormaYazController } from './OgrencileriFormaYazController'

/** Prints, saves and shares a form with a sheet for each chosen student. */
const OgrencileriFormaYazPage: Ekran<FormArgumani> = observer(({ arguman: { form }, kapat }) => {
  // One controller for as long as the page is mounted. Made anew at each render, it would lose the
  // choice and start with schools that are not read yet.
  const [c] = useState(() => new OgrencileriFormaYazController(form))
  return (
    <Sayfa
      baslik={form.ad}
      geri={kapat}
      eylemler={
        <CiktiDugmeleri
          yazdirMetni={yazi('optikFormuDisariAktar')}
          cikar={hedef => formuCikar(hedef, form, c.gruplar)}
        />
      }
    >
      <Okunan okuma={c.okullar}>
        {okullar =>
          okullar.length === 0 ? (
            <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'ogrenci')} />
          ) : (
            okullar.map(({ ad, siniflar }, sira) => (
              <BaslikliKart key={sira} baslik={ad}>
                {siniflar.map(sinif => (
                  <SinifSecimi key={sinif.ad} secim={c.secim} sinif={sinif} />
                ))}
              </BaslikliKart>
            ))
          )
        }
      </Okunan>
    </Sayfa>
  )
})
export default OgrencileriFormaYazPage
