import { Box } from '@mui/material'
import { renkSetiSec } from '../../document/raporRenkleri'
import { renkMetni } from '../../document/renkler'

/** A round badge with a number or a letter. Its sizes follow the text of its surroundings. */
export const Rozet = ({ metin, sitil }: { metin: string; sitil: number }) => {
  const { baslikZemini, baslikYazisi } = renkSetiSec(sitil)
  return (
    <Box
      component="span"
      sx={{
        flex: 'none',
        display: 'grid',
        placeItems: 'center',
        boxSizing: 'border-box',
        width: '1.9em',
        height: '1.9em',
        border: '2px solid #000',
        borderRadius: '50%',
        bgcolor: renkMetni(baslikZemini),
        color: renkMetni(baslikYazisi),
        fontSize: '1.25em',
        lineHeight: 1,
      }}
    >
      {metin}
    </Box>
  )
}
