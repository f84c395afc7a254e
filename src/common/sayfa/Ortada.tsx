import { Stack } from '@mui/material'
import type { ReactNode } from 'react'

/** What a screen shows in place of its content: a text, and maybe what to do about it. */
export const Ortada = ({ children }: { children: ReactNode }) => (
  <Stack sx={{ margin: 'auto', padding: 3, gap: 1, alignItems: 'center', textAlign: 'center' }}>
    {children}
  </Stack>
)
