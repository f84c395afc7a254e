/*
 * Builds the student list screen from a factory that hands the opening argument to its controller.
 */
import { kayitListesi } from '../../lists/KayitListesi'
import {
  OgrenciListesiController,
  type OgrencilerControllerArgument,
} from './OgrenciListesiController'

export default kayitListesi(
  (arguman?: OgrencilerControllerArgument) => new OgrenciListesiController(arguman),
)
