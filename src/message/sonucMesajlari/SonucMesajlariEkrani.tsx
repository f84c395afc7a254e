import { kayitListesi } from '../../lists/KayitListesi'
import { type SonucMesajlariArgumani, SonucMesajlariController } from './SonucMesajlariController'

/** The messages of an exam, to be handed to the phone's apps one by one. */
export default kayitListesi(
  (arguman: SonucMesajlariArgumani) => new SonucMesajlariController(arguman),
)
