/*
 * Lays out a titled section as a card; the title stands in a bdi element, so its writing direction
 * does not disturb the page's.
 */
import { Card, Typography } from '@mui/material'
import type { ReactNode } from 'react'

/** Groups the rows or fields of a page under a title. */
export const BaslikliKart = ({ baslik, children }: { baslik: string; children: ReactNode }) => (
  <Card
    component="section"
    elevation={1}
    sx={{
      borderRadius: '6px',
      margin: '20px 10px 5px',
      'main > &:last-child': { marginBottom: '25px' },
    }}
  >
    <Typography
      component="h2"
      sx={{
        padding: '11px 11px 5px',
        borderBottom: '1px solid',
        // Appends two hex digits for opacity, 3c being about 24%, so the theme's main colour must
        // be written as #rrggbb.
        borderColor: ({ palette }) => `${palette.primary.main}3c`,
        color: 'primary.main',
        fontWeight: 500,
      }}
    >
      <bdi>{baslik}</bdi>
    </Typography>
    {children}
  </Card>
)
