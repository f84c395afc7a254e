import { useState } from 'react'
import type { Ekran } from '../../common/gezgin'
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
  const sec = (sinavlar: readonly Sinav[] = []) => cevapla(sinavlar[0] && { sinav: sinavlar[0] })
  return <Liste arguman={c} cevapla={sec} kapat={kapat} />
}
export default SinavVeyaGrupSec
