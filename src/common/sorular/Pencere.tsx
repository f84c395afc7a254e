/*
 * Draws a modal dialog whose title, content and buttons stand in one form, so a submit from a
 * field and a button without `bas` both end in `gonder`. It keeps no open state of its own: it is
 * shown for as long as it is rendered, and `kapat` has to make the caller take it away.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type FormEvent, type ReactNode, useState } from 'react'
import { useGeri } from '../katmanlar/Katmanlar'
import { klavyeyleKayar } from '../sayfa/klavyeyleKayar'
import { bildirimPayi } from './bildirimler'

export interface PencereDugmesi {
  /**
   * Also the button's React key, so the buttons of one window need different texts.
   */
  metin: string
  /** Without one the button submits the window's form. */
  bas?: () => void
  /** Does something that can't be taken back. */
  kirmizi?: boolean
}
interface PencereOzellikleri {
  baslik?: ReactNode
  dugmeler?: readonly PencereDugmesi[]
  /** A tap outside, Escape and the back key. */
  kapat: () => void
  /**
   * When false, `onClose` gets no handler, and neither a tap outside nor Escape calls `kapat`.
   */
  disariDokununcaKapat?: boolean
  gonder?: () => void
  children?: ReactNode
}

/** The frame of every dialog. */
export const Pencere = observer(
  ({
    baslik,
    dugmeler = [],
    kapat,
    disariDokununcaKapat = true,
    gonder,
    children,
  }: PencereOzellikleri) => {
    // True exactly when taps outside and Escape are ignored, so the back key is told the same
    // rule.
    useGeri(() => !disariDokununcaKapat)
    // The state keeps the value from the opening, 5.25rem under a visible notice and 24px
    // otherwise, so a notice that comes or goes later doesn't move the window.
    const [ust] = useState(bildirimPayi)
    const yolla = (olay: FormEvent) => {
      // Otherwise the browser would send the form itself and load a page.
      olay.preventDefault()
      gonder?.()
    }
    return (
      <Dialog
        open
        fullWidth
        maxWidth="xs"
        transitionDuration={{ enter: 120, exit: 0 }}
        onClose={disariDokununcaKapat ? kapat : undefined}
        slotProps={{
          paper: {
            sx: {
              margin: `${ust} 32px 24px`,
              width: 'calc(100% - 64px)',
              maxHeight: `calc(100% - ${ust} - 24px)`,
            },
          },
        }}
      >
        <form
          onSubmit={yolla}
          noValidate
          style={{ display: 'flex', flexDirection: 'column', minHeight: 0 }}
        >
          {baslik && <DialogTitle>{baslik}</DialogTitle>}
          {children && <DialogContent ref={klavyeyleKayar}>{children}</DialogContent>}
          {dugmeler.length > 0 && (
            <DialogActions sx={{ flexWrap: 'wrap' }}>
              {dugmeler.map(({ metin, bas, kirmizi }) => (
                <Button
                  key={metin}
                  type={bas ? 'button' : 'submit'}
                  onClick={bas}
                  {...(kirmizi && {
                    variant: 'contained',
                    color: 'error',
                    sx: { bgcolor: 'error.dark', color: '#fff' },
                  })}
                >
                  {metin}
                </Button>
              ))}
            </DialogActions>
          )}
        </form>
      </Dialog>
    )
  },
)
