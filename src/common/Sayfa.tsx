import ArrowBack from '@mui/icons-material/ArrowBack'
import { AppBar, Box, IconButton, type SvgIcon, Toolbar, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { MouseEvent, ReactNode } from 'react'
import { yazi } from '../i18n/metinler'

export interface UstCubukOzellikleri {
  baslik: ReactNode
  altBaslik?: string
  /** Closes the screen; the leading button is the back arrow unless `on` replaces it. */
  geri?: () => void
  on?: ReactNode
  eylemler?: ReactNode
}

export const GeriDugmesi = observer(({ bas }: { bas: () => void }) => (
  <IconButton color="inherit" aria-label={yazi('geri')} onClick={bas}>
    <ArrowBack sx={theme => ({ transform: theme.direction === 'rtl' ? 'scaleX(-1)' : '' })} />
  </IconButton>
))

interface CubukDugmesiOzellikleri {
  /** For screen readers. */
  metin: string
  Ikon: typeof SvgIcon
  bas: (olay: MouseEvent<HTMLElement>) => unknown
}

/** A button of the title bar. */
export const CubukDugmesi = ({ metin, Ikon, bas }: CubukDugmesiOzellikleri) => (
  <IconButton color="inherit" aria-label={metin} onClick={bas}>
    <Ikon />
  </IconButton>
)

/** The title bar of every screen. */
export const UstCubuk = observer(
  ({ baslik, altBaslik, geri, on, eylemler }: UstCubukOzellikleri) => (
    <AppBar component="header">
      <Toolbar variant="dense" sx={{ minHeight: altBaslik ? 78 : 56, paddingInline: 0.5 }}>
        {on ?? (geri && <GeriDugmesi bas={geri} />)}
        <Box sx={{ flex: 1, minWidth: 0, paddingInline: 1 }}>
          <Typography
            component="h1"
            noWrap
            // A long name is cut at its end, also where the app runs the other way.
            dir="auto"
            sx={{ fontSize: '1.125rem', fontWeight: 500, textAlign: 'left' }}
          >
            {baslik}
          </Typography>
          {altBaslik && <Typography noWrap>{altBaslik}</Typography>}
        </Box>
        {eylemler}
      </Toolbar>
    </AppBar>
  ),
)

interface SayfaOzellikleri extends Partial<UstCubukOzellikleri> {
  /** In place of the ordinary title bar. */
  cubuk?: ReactNode
  /** Stands below the scrolling part. */
  alt?: ReactNode
  children?: ReactNode
}

/** A whole screen: title bar, scrolling body, and what stays below it. */
export const Sayfa = ({ cubuk, alt, children, baslik, ...ustCubuk }: SayfaOzellikleri) => (
  <>
    {cubuk ?? <UstCubuk baslik={baslik} {...ustCubuk} />}
    <Box component="main" sx={{ flex: 1, minHeight: 0, overflow: 'auto', position: 'relative' }}>
      {children}
    </Box>
    {alt}
  </>
)
