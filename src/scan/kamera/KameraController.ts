import type { Sinav } from '../../model/tablolar'

export interface KameraControllerArgument {
  readonly sinav: Sinav
  /** Answers the first sheet that is read, and stores nothing. */
  readonly tekKagit?: boolean
}
