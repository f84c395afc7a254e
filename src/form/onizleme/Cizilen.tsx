import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Okunan } from '../../common/sayfa/Okunan'
import type { FormYapragiController } from './FormYapragiController'

interface CizilenOzellikleri {
  yaprak: FormYapragiController
  children: ReactNode
}

/** What shows a sheet; in its place, when that can't be drawn, a button that tries again. */
export const Cizilen = observer(({ yaprak: { cizilemeyen }, children }: CizilenOzellikleri) =>
  cizilemeyen ? <Okunan okuma={cizilemeyen}>{() => null}</Okunan> : children,
)
