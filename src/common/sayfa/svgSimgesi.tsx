import { Box } from '@mui/material'

/** An icon of the app's own for menus, in their colour and size. */
export const svgSimgesi = (ad: string) => () => (
  <Box
    sx={{
      width: `${21 / 16}rem`,
      height: `${21 / 16}rem`,
      margin: `${1.5 / 16}rem`,
      bgcolor: 'currentcolor',
      mask: `url(${import.meta.env.BASE_URL}assets/svg/${ad}.svg) center / contain no-repeat`,
    }}
  />
)
