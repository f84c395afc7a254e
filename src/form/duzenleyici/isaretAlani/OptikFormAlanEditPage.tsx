/*
 * Binds the record form for one area to a controller built from the argument the form is opened
 * with.
 */
import { kayitFormu } from '../../../lists/KayitFormu'
import type { OptikFormAlanKayit } from '../../../model/tablolar'
import {
  type OptikFormAlanEditArgumani,
  OptikFormAlanEditController,
} from './OptikFormAlanEditController'

export default kayitFormu<OptikFormAlanKayit, OptikFormAlanEditArgumani>(
  arguman => new OptikFormAlanEditController(arguman),
)
