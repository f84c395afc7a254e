import { Typography } from '@mui/material'

interface KenarliBaslikOzellikleri {
  metin: string
  /** In points of 1/16 of the text size. */
  boyut: number
  kenarRengi: string
}

/** White letters with an outline, readable on any colour. */
export const KenarliBaslik = ({ metin, boyut, kenarRengi }: KenarliBaslikOzellikleri) => (
  <Typography
    component="h1"
    noWrap
    sx={{
      fontSize: `${boyut / 16}rem`,
      fontWeight: 500,
      color: '#fff',
      WebkitTextStroke: `3px ${kenarRengi}`,
      paintOrder: 'stroke fill',
    }}
  >
    {metin}
  </Typography>
)
