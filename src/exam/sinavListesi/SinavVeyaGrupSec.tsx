import { useCallback, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { kayitListesi } from '../../lists/KayitListesi'
import type { Sinav, SinavGrup } from '../../model/tablolar'
import { SinavListesiController } from './SinavListesiController'

export type SinavVeyaGrup = { readonly sinav: Sinav } | { readonly grup: SinavGrup }

const Liste = kayitListesi<Sinav, SinavListesiController>(c => c)

/** The exam list, to pick one exam or one whole group. */
const SinavVeyaGrupSec: Ekran<undefined, SinavVeyaGrup> = ({ cevapla, kapat }) => {
  const [c] = useState(
    () => new SinavListesiController({ tekSecim: true, grupSec: grup => cevapla({ grup }) }),
  )
  // Kept: the list begins anew with another one.
  const sec = useCallback(
    ([sinav]: readonly Sinav[] = []) => cevapla(sinav && { sinav }),
    [cevapla],
  )
  return <Liste arguman={c} cevapla={sec} kapat={kapat} />
}
export default SinavVeyaGrupSec
