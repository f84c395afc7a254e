/*
 * Makes the exam list's screen, with a SinavListesiController that gets the argument the screen is
 * opened with.
 */
import { kayitListesi } from '../../lists/KayitListesi'
import type { Sinav } from '../../model/tablolar'
import {
  SinavListesiController,
  type SinavListesiControllerArgument,
} from './SinavListesiController'

export default kayitListesi<Sinav, SinavListesiControllerArgument | undefined>(
  arguman => new SinavListesiController(arguman),
)
