/*
 * Builds the school list screen around its controller, without an opening argument.
 */
import { kayitListesi } from '../../lists/KayitListesi'
import { OkulListesiController } from './OkulListesiController'

export default kayitListesi(() => new OkulListesiController())
