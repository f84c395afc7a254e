import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/gezgin'
import { kayitListesi } from '../../lists/KayitListesi'
import type { PaylasimSatiri } from '../sinavMesajlari'
import { type SonucMesajlariArgumani, SonucMesajlariController } from './SonucMesajlariController'

const Liste = kayitListesi<PaylasimSatiri, SonucMesajlariController>(c => c)

/** The messages of an exam, to be handed to the phone's apps one by one. */
const SonucMesajlariEkrani: Ekran<SonucMesajlariArgumani> = ({ arguman, kapat }) => {
  const [c] = useState(() => new SonucMesajlariController(arguman))
  useEffect(() => c.baslat(kapat), [c, kapat])
  return <Liste arguman={c} cevapla={kapat} kapat={kapat} />
}
export default SonucMesajlariEkrani
