import { Box, IconButton, styled } from '@mui/material'
import type { ReactNode } from 'react'
import type { SecimMenuOgesi } from '../common/sorular/menuler'

/** What a field offers besides typing. */
export type AlanDugmesi = Required<Pick<SecimMenuOgesi, 'metin' | 'Ikon' | 'bas'>>

const Satir = styled('div')({
  display: 'flex',
  flexWrap: 'wrap',
  justifyContent: 'flex-end',
  '& > :first-of-type': { flex: '1 1 10rem', minWidth: 0 },
})

/** A field with its buttons: beside it, or below when large text leaves no room. */
export const AlanSatiri = ({
  etiket,
  dugmeler = [],
  kontrol,
  children,
}: {
  /** The field's name, where another field has the same buttons: by ear they would be one. */
  etiket?: string
  dugmeler?: readonly AlanDugmesi[]
  /** Which control it is, for tours. */
  kontrol?: PropertyKey
  children: ReactNode
}) => (
  <Satir data-kontrol={kontrol && String(kontrol)}>
    <div>{children}</div>
    <Box
      sx={{
        display: dugmeler.length > 0 ? 'flex' : 'none',
        alignItems: 'flex-start',
        paddingBlock: 0.5,
      }}
    >
      {dugmeler.map(({ metin, Ikon, bas }) => (
        <IconButton
          key={metin}
          color="primary"
          aria-label={etiket ? `${metin} (${etiket})` : metin}
          // The cursor stays in its field, and with it the phone's keyboard.
          onMouseDown={olay => olay.preventDefault()}
          onClick={bas}
        >
          <Ikon />
        </IconButton>
      ))}
    </Box>
  </Satir>
)
