import { kayitListesi } from '../../lists/KayitListesi'
import {
  OgrenciSonuclariniPaylasController,
  type OgrenciSonuclariniPaylasControllerArgument,
} from './OgrenciSonuclariniPaylasController'

/** The result sheets of an exam, to be shared one by one or all at once. */
export default kayitListesi(
  (arguman: OgrenciSonuclariniPaylasControllerArgument) =>
    new OgrenciSonuclariniPaylasController(arguman),
)
