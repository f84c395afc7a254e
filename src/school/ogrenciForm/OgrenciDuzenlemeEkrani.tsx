/*
 * Builds the student form's page around a controller made from the page's argument.
 */
import { kayitFormu } from '../../lists/KayitFormu'
import { type OgrenciDuzenlemeArgumani, OgrenciEditController } from './OgrenciEditController'

export default kayitFormu(
  (arguman?: OgrenciDuzenlemeArgumani) => new OgrenciEditController(arguman),
)
