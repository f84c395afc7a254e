import CheckOutlined from '@mui/icons-material/CheckOutlined'
import ErrorOutlineOutlined from '@mui/icons-material/ErrorOutlineOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import WarningAmberOutlined from '@mui/icons-material/WarningAmberOutlined'
import { Box, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { gezgin } from '../common/katmanlar/katman'
import { type BildirimTuru, bildirimler } from '../common/sorular/bildirimler'
import { yazi } from '../i18n/metinler'

const GORUNUSLER: Record<BildirimTuru, { renk: string; Ikon: typeof InfoOutlined }> = {
  basarili: { renk: '#4caf509c', Ikon: CheckOutlined },
  bilgi: { renk: '#b4dcec9c', Ikon: InfoOutlined },
  uyari: { renk: '#f099199c', Ikon: WarningAmberOutlined },
  hata: { renk: '#e535359c', Ikon: ErrorOutlineOutlined },
}

const KENAR = 12

/** What steps aside while the notice lies there: the add button, or the field that is being filled in. */
function yerAc(cubuk: HTMLElement): () => void {
  const kok = cubuk.parentElement!
  const boy = cubuk.offsetHeight + KENAR
  let ekran: HTMLElement | null | undefined
  const alaniGoster = () => {
    const { activeElement: alan } = document
    if (!alan?.matches('input, textarea')) return
    if (alan.getBoundingClientRect().bottom < cubuk.getBoundingClientRect().top) return
    ekran = alan.closest<HTMLElement>('[data-yuzey]')
    if (ekran) ekran.style.bottom = `${boy + KENAR}px`
    alan.scrollIntoView({ block: 'nearest' })
  }
  kok.style.setProperty('--bildirim', `${boy}px`)
  alaniGoster()
  document.addEventListener('focusin', alaniGoster)
  return () => {
    document.removeEventListener('focusin', alaniGoster)
    kok.style.removeProperty('--bildirim')
    if (ekran) ekran.style.bottom = ''
  }
}

/**
 * The notice bar. It lies over the lower edge and moves nothing from under the thumb; over a window it lies at the
 * upper one, away from the buttons. A tap sends it away.
 */
export const BildirimCubugu = observer(() => {
  const bildirim = bildirimler.gorunen
  const cubuk = useRef<HTMLDivElement>(null)
  const pencereVar = gezgin.ust?.pencere
  // biome-ignore lint/correctness/useExhaustiveDependencies: each notice has a height of its own
  useLayoutEffect(
    () => (cubuk.current && !pencereVar ? yerAc(cubuk.current) : undefined),
    [bildirim, pencereVar],
  )
  if (!bildirim) return null
  const { renk, Ikon } = GORUNUSLER[bildirim.tur]
  return (
    <Box
      ref={cubuk}
      key={bildirim.no}
      data-yuzey
      role={bildirim.tur === 'hata' ? 'alert' : 'status'}
      onClick={bildirimler.kapat}
      sx={theme => ({
        position: 'absolute',
        insetInline: KENAR,
        [pencereVar ? 'top' : 'bottom']: KENAR,
        maxWidth: 560,
        marginInline: 'auto',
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
