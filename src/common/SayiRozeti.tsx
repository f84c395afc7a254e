import { Badge } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yerelRakamliMetin } from '../i18n/rakamlar'

/** A red count at the corner of what it belongs to; none while there is nothing to count. */
export const SayiRozeti = observer(({ sayi, children }: { sayi: number; children: ReactNode }) => (
  <Badge color="error" invisible={sayi < 1} badgeContent={yerelRakamliMetin(sayi)}>
    {children}
  </Badge>
))
