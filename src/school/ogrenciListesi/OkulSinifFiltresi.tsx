import { observer } from 'mobx-react-lite'
import { SecimAlani } from '../../common/SecimAlani'
import { yazi } from '../../i18n/metinler'
import { FiltreCubugu } from '../../lists/FiltreCubugu'
import { KayitSecimAlani } from '../../lists/KayitSecimAlani'
import type { OgrenciListesiController } from './OgrenciListesiController'
import { okulVeSinifFiltresi } from './ogrenciListesiAyarlari'

/** Chooses the school and the class whose students are shown. */
export const OkulSinifFiltresi = observer(({ c }: { c: OgrenciListesiController }) => {
  if (okulVeSinifFiltresi.oku() !== 0) return null
  return (
    <FiltreCubugu>
      <KayitSecimAlani etiket="okul" kayitlar={c.okullar} deger={c.okulId} degisince={c.okulSec} />
      <SecimAlani
        etiket={yazi('sinif')}
        deger={c.sinif}
        degisince={c.sinifSec}
        secenekler={[
          { deger: undefined, metin: yazi('itemSec', 'sinif') },
          ...c.siniflar.map(sinif => ({ deger: sinif, metin: sinif || yazi('yok') })),
        ]}
      />
    </FiltreCubugu>
  )
})
