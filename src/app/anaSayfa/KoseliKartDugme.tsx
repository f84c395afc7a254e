import { ButtonBase } from '@mui/material'
import type { ReactNode } from 'react'

/** The corners as they stand left to right; right to left they are mirrored. */
export type Kose = 'solUst' | 'sagUst' | 'solAlt' | 'sagAlt'

const KOSE_STILI = {
  solUst: 'borderStartStartRadius',
  sagUst: 'borderStartEndRadius',
  solAlt: 'borderEndStartRadius',
  sagAlt: 'borderEndEndRadius',
} as const

interface KoseliKartDugmeOzellikleri {
  koseler: readonly Kose[]
  yaricap: string
  bas: () => void
  children: ReactNode
}

/** A tile whose corners are rounded one by one, so that neighbours read as one block. */
export const KoseliKartDugme = ({
  koseler,
  yaricap,
  bas,
  children,
}: KoseliKartDugmeOzellikleri) => (
  <ButtonBase
    onClick={bas}
    style={Object.fromEntries(koseler.map(kose => [KOSE_STILI[kose], yaricap]))}
    sx={{
      bgcolor: 'marka.main',
      color: '#fff',
      fontFamily: 'inherit',
      boxShadow: '0 1px 6px #9e9e9e80',
      '&.Mui-focusVisible': {
        outline: '3px solid',
        outlineColor: 'text.primary',
        outlineOffset: 2,
      },
    }}
  >
    {children}
  </ButtonBase>
)
