import { observable, runInAction } from 'mobx'
import type { FunctionComponent } from 'react'

interface GecGelenler {
  /** Stands on home above the tiles. */
  anaSayfaBandi?: FunctionComponent
  /** Lies over all screens. */
  yuzenDugmeler?: FunctionComponent
}
/** Parts of home and root whose code comes after their first picture. */
export const gecGelenler = observable.object<GecGelenler>({}, {}, { deep: false })

export const gecGeleniKoy = (gelen: GecGelenler): void =>
  runInAction(() => void Object.assign(gecGelenler, gelen))
