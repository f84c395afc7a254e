import { internetBaglantisiVarMi } from '../../common/adresAc'
import { uygulamaDilKodu } from '../../i18n/yerel'
import { servisVarMi } from '../../service/istemci/istemci'
import { kullanimListesiIndir } from './kullanimServis'
import { ogreticileriIndir } from './ogreticiKontrolServis'

let indirilenDil: string | undefined

/** Once in each run of the app, and again for another language. Answers whether it was due. */
export async function icerikleriIndir(): Promise<boolean> {
  const dil = uygulamaDilKodu()
  if (!servisVarMi() || !internetBaglantisiVarMi() || indirilenDil === dil) return false
  await ogreticileriIndir()
  await kullanimListesiIndir()
  indirilenDil = dil
  return true
}
