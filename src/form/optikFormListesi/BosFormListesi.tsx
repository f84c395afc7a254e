import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Ortada } from '../../common/sayfa/Ortada'
import { yazi } from '../../i18n/metinler'
import { optikFormOlusturMenusuGoster } from '../builtIn/hazirFormMenuleri'

/** What to begin with when the question for the first forms was left without an answer. */
export const BosFormListesi = observer(({ eklenince }: { eklenince: () => unknown }) => (
  <Ortada>
    <Typography>{yazi('itemBulunmuyor', 'optikForm')}</Typography>
    <Button
      variant="contained"
      size="large"
      onClick={() => optikFormOlusturMenusuGoster(eklenince)}
    >
      {yazi('itemOlustur', 'optikForm')}
    </Button>
  </Ortada>
))
