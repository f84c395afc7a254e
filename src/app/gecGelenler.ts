import { observable, runInAction } from 'mobx'
import type { FunctionComponent } from 'react'

interface GecGelenler {
  /** Lies over all screens. */
  yuzenDugmeler?: FunctionComponent
  /** Stands below them. */
  ogreticiSeridi?: FunctionComponent
}
/** Parts of the root whose code comes after its first picture. */
export const gecGelenler = observable.object<GecGelenler>({}, {}, { deep: false })

export const gecGeleniKoy = (gelen: GecGelenler): void =>
  runInAction(() => void Object.assign(gecGelenler, gelen))
