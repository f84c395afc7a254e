import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/gezgin'
import { kayitListesi } from '../../lists/KayitListesi'
import type { SonucluKagit } from '../sinavVerisi'
import {
  KagitListesiController,
  type SinavKagitlariControllerArgument,
} from './KagitListesiController'

const Liste = kayitListesi<SonucluKagit, KagitListesiController>(c => c)

/** The papers of an exam. */
const KagitListesi: Ekran<SinavKagitlariControllerArgument | undefined> = ({ arguman, kapat }) => {
  const [c] = useState(() => new KagitListesiController(arguman))
  useEffect(() => c.baslat(kapat), [c, kapat])
  return <Liste arguman={c} cevapla={kapat} kapat={kapat} />
}
export default KagitListesi
