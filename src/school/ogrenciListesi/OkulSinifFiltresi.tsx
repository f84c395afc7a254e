/*
 * Draws the pickers for school and class from the controller's state and gives each choice back to
 * it, so that the list and its bar share one filter.
 */
import { observer } from 'mobx-react-lite'
import { FiltreCubugu } from '../../lists/FiltreCubugu'
import { KayitSecimAlani } from '../../lists/KayitSecimAlani'
import { SinifSecimAlani } from '../SinifSecimAlani'
import type { OgrenciListesiController } from './OgrenciListesiController'
import { okulVeSinifFiltresi } from './ogrenciListesiAyarlari'

/** Chooses the school and the class whose students are shown. */
export const OkulSinifFiltresi = observer(({ c }: { c: OgrenciListesiController }) => {
  // With 0, the default, the bar is shown. With 1 it is gone, and the list hides nobody even after
  // a school was chosen.
  if (okulVeSinifFiltresi.oku() !== 0) return null
  return (
    <FiltreCubugu>
      <KayitSecimAlani etiket="okul" kayitlar={c.okullar} deger={c.okulId} degisince={c.okulSec} />
      <SinifSecimAlani c={c} />
    </FiltreCubugu>
  )
})
