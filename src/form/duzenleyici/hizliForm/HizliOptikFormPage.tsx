/*
 * Gives kayitFormu the way to build a quick form's controller.
 */
import { kayitFormu } from '../../../lists/KayitFormu'
import { type HizliForm, HizliOptikFormController } from './HizliOptikFormController'

export default kayitFormu<HizliForm>(arguman => new HizliOptikFormController(arguman))
