/*
 * Makes the outcome list screen; with tekSecim it serves to pick one outcome.
 */
import { kayitListesi } from '../../lists/KayitListesi'
import { KazanimListesiController } from './KazanimListesiController'

export default kayitListesi(
  (arguman?: { tekSecim?: true }) => new KazanimListesiController(arguman?.tekSecim),
)
