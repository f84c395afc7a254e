import { Box } from '@mui/material'
import { type PointerEvent, type ReactNode, useCallback, useEffect, useRef, useState } from 'react'

const GIZLI_KALMA_SURESI = 2000
/** A finger never rests quite still. */
const TITREME = 10

interface GizlenebilirDugmeOzellikleri {
  etkin?: boolean
  children: ReactNode
}

/** Floats over the end of a screen. Pushed aside, the button is gone for a moment and lets see what it covers. */
export const GizlenebilirDugme = ({ etkin = true, children }: GizlenebilirDugmeOzellikleri) => {
  const [gizli, setGizli] = useState(false)
  const basilan = useRef<PointerEvent>(undefined)
  useEffect(() => {
    if (!gizli) return
    const sayac = setTimeout(() => setGizli(false), GIZLI_KALMA_SURESI)
    return () => clearTimeout(sayac)
  }, [gizli])
  const oynadi = ({ clientX, clientY, buttons }: PointerEvent) => {
    const { current: ilk } = basilan
    // A mouse was let go while the button was hidden: nobody has told.
    if (buttons === 0) basilan.current = undefined
    else if (etkin && ilk && Math.hypot(clientX - ilk.clientX, clientY - ilk.clientY) > TITREME)
      setGizli(true)
  }
  // Whatever it covers can be scrolled from under it, also where several buttons stand one above the other.
  const yerAyir = useCallback((oge: HTMLElement) => {
    const gozlemci = new ResizeObserver(() =>
      oge.parentElement?.style.setProperty('--dugmeBoyu', `${oge.offsetHeight + 8}px`),
    )
    gozlemci.observe(oge)
    return () => gozlemci.disconnect()
  }, [])
  return (
    <Box
      ref={yerAyir}
      onPointerDown={olay => {
        basilan.current = olay
      }}
      onPointerMove={oynadi}
      onPointerUp={() => {
        basilan.current = undefined
      }}
      sx={{
        position: 'absolute',
        zIndex: 1,
        insetInlineEnd: 8,
        // Above a notice.
        bottom: 'calc(8px + var(--bildirim, 0px))',
        padding: 1,
        touchAction: 'none',
        visibility: gizli ? 'hidden' : 'visible',
      }}
    >
      {children}
    </Box>
  )
}
