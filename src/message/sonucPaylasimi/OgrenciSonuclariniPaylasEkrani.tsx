import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/gezgin'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { kayitListesi } from '../../lists/KayitListesi'
import {
  OgrenciSonuclariniPaylasController,
  type OgrenciSonuclariniPaylasControllerArgument,
} from './OgrenciSonuclariniPaylasController'

const Liste = kayitListesi<SonucluKagit, OgrenciSonuclariniPaylasController>(c => c)

/** The result sheets of an exam, to be shared one by one or all at once. */
const OgrenciSonuclariniPaylasEkrani: Ekran<OgrenciSonuclariniPaylasControllerArgument> = ({
  arguman,
  kapat,
}) => {
  const [c] = useState(() => new OgrenciSonuclariniPaylasController(arguman))
  useEffect(() => c.baslat(kapat), [c, kapat])
  return <Liste arguman={c} cevapla={kapat} kapat={kapat} />
}
export default OgrenciSonuclariniPaylasEkrani
