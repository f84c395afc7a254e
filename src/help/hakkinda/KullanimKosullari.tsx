/*
 * Shows the terms of use as one text, with a button to write to the support where destegeYaz finds
 * a way to do so.
 */
import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { okunurGenislik } from '../../common/sayfa/okunurGenislik'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { destegeYaz } from './destegeYaz'

/**
 * The text is a single string, and `pre-line` keeps its line breaks.
 */
const KullanimKosullari: Ekran = observer(({ kapat }) => {
  // Undefined with neither a service nor a support mail; the button is then left out.
  const yaz = destegeYaz()
  return (
    <Sayfa
      baslik={yazi('kullanimKosullari')}
      geri={kapat}
      eylemler={
        yaz && (
          <Button
            color="inherit"
            onClick={() => {
              // Closed first, so that the message screen does not open on top of this one.
              kapat()
              yaz()
            }}
          >
            {yazi('mesajYazin')}
          </Button>
        )
      }
    >
      <Typography sx={{ margin: 2, whiteSpace: 'pre-line', ...okunurGenislik }}>
        {yazi('hakkindaAciklama')}
      </Typography>
    </Sayfa>
  )
})
export default KullanimKosullari
