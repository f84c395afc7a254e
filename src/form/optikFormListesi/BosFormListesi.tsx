import { Button, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { yazi } from '../../i18n/metinler'
import { optikFormOlusturMenusuGoster } from '../builtIn/hazirFormMenuleri'

/** What to begin with when the question for the first forms was left without an answer. */
export const BosFormListesi = observer(({ eklenince }: { eklenince: () => unknown }) => (
  <Stack sx={{ margin: 'auto', padding: 3, gap: 1, alignItems: 'center', textAlign: 'center' }}>
    <Typography>{yazi('itemBulunmuyor', 'optikForm')}</Typography>
    <Button onClick={() => optikFormOlusturMenusuGoster(eklenince)}>
      {yazi('itemOlustur', 'optikForm')}
    </Button>
  </Stack>
))
