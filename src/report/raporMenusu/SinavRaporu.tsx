import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import type { Sinav } from '../../model/tablolar'
import { raporTurleri } from '../kinds/raporTurleri'
import RaporPage from '../rapor/RaporPage'
import { sinavRaporVerisiYukle } from '../raporVerisiYukle'

export interface SinavRaporuArgumani {
  readonly sinav: Sinav
  /** The title of a report that no other has. */
  readonly baslik: DuzAnahtar
}

/** One report of an exam, without the menu of all. */
const SinavRaporu: Ekran<SinavRaporuArgumani> = ({ arguman: { sinav, baslik }, ...ekran }) => {
  const [arguman] = useState(() => ({
    tur: raporTurleri.sinav.find(tur => tur.baslik === baslik)!,
    konu: sinav.ad,
    veri: new Okuma(() => sinavRaporVerisiYukle(sinav)),
  }))
  return <RaporPage arguman={arguman} {...ekran} />
}
export default SinavRaporu
