/*
 * Gives kayitFormu the way to build the controller from the page's argument.
 */
import { kayitFormu } from '../../../lists/KayitFormu'
import type { OptikForm } from '../../../model/tablolar'
import { OptikFormEditController } from './OptikFormEditController'

export default kayitFormu<OptikForm>(arguman => new OptikFormEditController(arguman))
