/*
 * Makes the exam form's screen, whose state and rules come from a SinavDuzenleController built
 * with the argument.
 */
import { kayitFormu } from '../../lists/KayitFormu'
import type { Sinav } from '../../model/tablolar'
import { SinavDuzenleController, type SinavFormArgumani } from './SinavDuzenleController'

export default kayitFormu<Sinav, SinavFormArgumani | undefined>(
  arguman => new SinavDuzenleController(arguman),
)
