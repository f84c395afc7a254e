import CheckOutlined from '@mui/icons-material/CheckOutlined'
import ErrorOutlineOutlined from '@mui/icons-material/ErrorOutlineOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import WarningAmberOutlined from '@mui/icons-material/WarningAmberOutlined'
import { Box, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import { type BildirimTuru, bildirimler } from '../common/bildirimler'
import { yazi } from '../i18n/metinler'

const GORUNUSLER: Record<BildirimTuru, { renk: string; Ikon: typeof InfoOutlined }> = {
  basarili: { renk: '#4caf509c', Ikon: CheckOutlined },
  bilgi: { renk: '#b4dcec9c', Ikon: InfoOutlined },
  uyari: { renk: '#f099199c', Ikon: WarningAmberOutlined },
  hata: { renk: '#e535359c', Ikon: ErrorOutlineOutlined },
}

/** The notice bar. All screens and windows make room for it above. A tap sends it away. */
export const BildirimCubugu = observer(() => {
  const bildirim = bildirimler.gorunen
  useLayoutEffect(() => {
    const { activeElement: alan } = document
    if (bildirim && alan instanceof HTMLInputElement) alan.scrollIntoView({ block: 'nearest' })
  })
  if (!bildirim) return null
  const { renk, Ikon } = GORUNUSLER[bildirim.tur]
  return (
    <Box
      key={bildirim.no}
      data-yuzey
      role={bildirim.tur === 'hata' ? 'alert' : 'status'}
      onClick={bildirimler.kapat}
      sx={theme => ({
        flex: 'none',
        width: 'calc(100% - 24px)',
        maxWidth: 560,
        margin: '6px auto 12px',
        display: 'flex',
        alignItems: 'center',
        gap: 1.5,
        padding: 1.5,
        borderRadius: 2,
        boxShadow: 6,
        color: bildirim.tur === 'bilgi' ? '#000' : 'text.primary',
        // Over a solid ground, or the rows beneath would show through the letters.
        background: `linear-gradient(${renk}, ${renk}), ${theme.palette.background.paper}`,
        animation: 'belir 160ms ease-out',
      })}
    >
      <Ikon />
      <div>
        <Typography sx={{ fontSize: '1rem', fontWeight: 800 }}>{yazi(bildirim.tur)}</Typography>
        {bildirim.mesaj !== yazi(bildirim.tur) && (
          <Typography
            sx={{
              fontSize: '0.875rem',
              whiteSpace: 'pre-line',
              unicodeBidi: 'plaintext',
              textAlign: 'left',
            }}
          >
            {bildirim.mesaj}
          </Typography>
        )}
      </div>
    </Box>
  )
})
