import { kayitListesi } from '../../lists/KayitListesi'
import {
  KagitListesiController,
  type SinavKagitlariControllerArgument,
} from './KagitListesiController'

/** The papers of an exam. */
export default kayitListesi(
  (arguman?: SinavKagitlariControllerArgument) => new KagitListesiController(arguman),
)
