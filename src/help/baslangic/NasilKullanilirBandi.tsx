import Close from '@mui/icons-material/Close'
import { Box, ButtonBase, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { baslangicAyarlari } from './baslangicAyarlari'

/** The way to the guide, for home. */
export const NasilKullanilirBandi = observer(() =>
  baslangicAyarlari.nasilKullanilirBandi.oku() ? (
    <Box
      sx={{
        display: 'flex',
        border: '1px solid #613905',
        borderRadius: '20px',
        overflow: 'hidden',
        // Dark enough for white letters.
        bgcolor: '#b45309',
        color: '#fff',
      }}
    >
      <ButtonBase
        onClick={() => ekranAc(ekranlar.NasilKullanilir)}
        sx={{ flex: 1, minHeight: 48, paddingInline: 2, borderRadius: 'inherit', font: 'inherit' }}
      >
        {yazi('nasilKullanilir')}
      </ButtonBase>
      <IconButton
        color="inherit"
        aria-label={yazi('kapat')}
        onClick={async () => (await import('./bandiKapat')).bandiKapat()}
      >
        <Close />
      </IconButton>
    </Box>
  ) : null,
)
