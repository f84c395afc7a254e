import Close from '@mui/icons-material/Close'
import { IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { yazi } from '../../i18n/metinler'

/** Empties the text field at whose end it stands, and leaves the keyboard where it is. */
export const AlaniBosalt = observer(({ etiket, bas }: { etiket: string; bas: () => void }) => (
  <IconButton
    edge="end"
    aria-label={`${yazi('sil')} ${etiket}`}
    onMouseDown={olay => olay.preventDefault()}
    onClick={bas}
  >
    <Close />
  </IconButton>
))
