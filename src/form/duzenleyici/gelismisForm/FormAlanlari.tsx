/*
 * Shows the heading, the add button and the board on which areas are moved and tapped. It keeps no
 * state: the layout comes from the controller, and moving, tapping and adding go straight back to
 * its methods, which are bound to it and can be passed as they are.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import { IconButton, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { yazi } from '../../../i18n/metinler'
import { FormYerlesimTahtasi } from '../yerlesimTahtasi/FormYerlesimTahtasi'
import type { OptikFormEditController } from './OptikFormEditController'

/** The areas of a form on their page, and the button that adds one. */
export const FormAlanlari = observer(({ c }: { c: OptikFormEditController }) => {
  // Both are needed before there is a page to draw. Until then the board is left out, but the add
  // button stays and its menu leads to a message about what is missing.
  const { kagitType, yonType } = c.yerlesim
  return (
    <div>
      <div style={{ display: 'flex', alignItems: 'center', justifyContent: 'space-between' }}>
        <Typography component="h3" color="primary" sx={{ fontWeight: 500 }}>
          {yazi('optikFormAlan')}
        </Typography>
        <IconButton
          color="primary"
          aria-label={yazi('ekle')}
          data-kontrol="alanEkle"
          onClick={c.ekleMenusuGoster}
        >
          <AddCircleOutlined sx={{ fontSize: 32 }} />
        </IconButton>
      </div>
      {kagitType > 0 && yonType > 0 && (
        // As wide as the card: each cell counts.
        <div style={{ marginInline: -14 }}>
          <FormYerlesimTahtasi form={() => c.yerlesim} tasi={c.tasi} sec={c.ogeMenusuGoster} />
        </div>
      )}
    </div>
  )
})
