import Close from '@mui/icons-material/Close'
import SupportAgentOutlined from '@mui/icons-material/SupportAgentOutlined'
import { Box, ButtonBase, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { gezgin } from '../../common/katmanlar/katman'
import { yazi } from '../../i18n/metinler'
import { kalinanOgretici, ogreticiyeAraVer, ogreticiyeDon, yardimEkraniMi } from './asistan'

/**
 * The way back to the tutorial that is being tried out. It has room of its own below the screens: anywhere on them it
 * would cover what the tutorial teaches.
 */
export const KalinanOgreticiSeridi = observer(() => {
  const kalinan = kalinanOgretici()
  if (!kalinan || yardimEkraniMi(gezgin.katmanlar[gezgin.ilkGorunen])) return null
  const { baslik } = kalinan.ogretici
  return (
    <Box
      component="nav"
      inert={gezgin.ust?.pencere}
      sx={{
        flex: 'none',
        display: 'flex',
        borderTop: 1,
        borderColor: 'divider',
        bgcolor: 'zemin.sayfacik',
        color: 'primary.main',
      }}
    >
      <ButtonBase
        onClick={ogreticiyeDon}
        sx={{
          flex: 1,
          minWidth: 0,
          minHeight: 48,
          gap: 1.5,
          paddingInline: 2,
          justifyContent: 'start',
          textAlign: 'start',
          // Very large letters would take the room of the screen.
          font: 'inherit',
          fontSize: 'min(0.875rem, 18px)',
          lineHeight: 1.2,
        }}
      >
        <SupportAgentOutlined />
        <bdi>{baslik}</bdi>
      </ButtonBase>
      <IconButton
        color="inherit"
        aria-label={`${yazi('kapat')}: ${baslik}`}
        onClick={() => ogreticiyeAraVer(undefined)}
      >
        <Close />
      </IconButton>
    </Box>
  )
})
