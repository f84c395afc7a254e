import { Button } from '@mui/material'

interface GenisDugmeOzellikleri {
  metin: string
  /** Without it the button sends the form that it stands in. */
  bas?: () => void
  /** Must carry white letters. */
  renk?: string
}

/** The main button of a dialog or form. */
export const GenisDugme = ({ metin, bas, renk = 'marka.main' }: GenisDugmeOzellikleri) => (
  <Button
    fullWidth
    type={bas ? 'button' : 'submit'}
    onClick={bas}
    sx={{
      bgcolor: renk,
      '&:hover': { bgcolor: renk },
      color: '#fff',
      borderRadius: '25px',
      padding: '15px 10px',
    }}
  >
    {metin}
  </Button>
)
