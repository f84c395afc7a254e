/*
 * Walks through the given steps, with the index of the current one as its only React state. The
 * light is a single box whose huge shadow darkens everything round it, and the words go where
 * yaziYeri finds room beside it. Positions are written straight to the elements' styles by a loop
 * that runs on each animation frame, so scrolling or turning needs no render. The window closes
 * after the last step, when the teacher ends it, or when the loop finds no control or no place for
 * the words.
 */
import { keyframes } from '@emotion/react'
import { Box, Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type KeyboardEvent, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { metinOku } from '../../common/ayarlar/katalog'
import type { EkranOzellikleri } from '../../common/katmanlar/gezgin'
import { katmandakiYeri } from '../../common/katmanlar/katmandakiYeri'
import { yazi } from '../../i18n/metinler'
import type { TurAdimi } from './turlar'
import { yanindakiYerler, yaziYeri } from './yaziYeri'

/** A step with the control that it lights. */
export interface GosterilenAdim extends TurAdimi {
  /**
   * Looked up before the window opens; it may vanish while the tour runs, and the frame loop then
   * closes the window.
   */
  readonly oge: HTMLElement
}

/**
 * Pixels of light round the control on each side: one 100 wide at x 50 gets a light 112 wide at x
 * 44.
 */
const PAY = 6
/** Sizes of the letters. Pictures only stand beside those of full size. */
const OLCEKLER = [1, 0.999, 0.85, 0.7, 0.6]

const nabiz = keyframes({ '50%': { outlineColor: '#ffc10766' } })

/** A dark layer with one control in the light and words beside it. A tap goes on, "skip", Escape and back end it. */
export const TurPenceresi = observer(
  ({ arguman: adimlar, kapat }: EkranOzellikleri<readonly GosterilenAdim[], void>) => {
    const [sira, setSira] = useState(0)
    const kap = useRef<HTMLDivElement>(null)
    const delik = useRef<HTMLDivElement>(null)
    const kutu = useRef<HTMLDivElement>(null)
    // The list must not be empty, or there is no step to read here; turuGoster and ipucunuGoster
    // both check that before opening.
    const { oge, baslik, metin, Resim } = adimlar[sira]!
    const sonMu = sira === adimlar.length - 1
    // Bound to the outermost box alone: the button that goes on has no handler of its own, its
    // click bubbles up to there.
    const ilerle = () => (sonMu ? kapat() : setSira(sira + 1))

    /** Answers whether the control is still there. */
    const yerlestir = useEffectEvent(() => {
      const { x, y, width, height } = katmandakiYeri(oge, kap.current!)
      if (width === 0) return false
      const { clientWidth, clientHeight } = kap.current!
      const isik = { x: x - PAY, y: y - PAY, width: width + 2 * PAY, height: height + 2 * PAY }
      // Measuring the words forces a layout, so a frame in which nothing has changed stops here.
      // The step belongs to the key because each step mounts a new, unplaced box of words, even if
      // its light were in the same place.
      const yeni = JSON.stringify([isik, clientWidth, clientHeight, sira])
      if (delik.current!.dataset.yer === yeni) return true
      Object.assign(delik.current!.dataset, { yer: yeni })
      const { borderRadius } = getComputedStyle(oge)
      Object.assign(delik.current!.style, {
        left: `${isik.x}px`,
        top: `${isik.y}px`,
        width: `${isik.width}px`,
        height: `${isik.height}px`,
        borderRadius: borderRadius === '0px' ? '8px' : borderRadius,
      })
      const { style } = kutu.current!
      // Measures by trying: it sets width and letter size on the real box and reads the height
      // that results. The box keeps whatever was tried last.
      const boyu = (genislik: number, olcek: number) => {
        style.width = `${genislik}px`
        style.setProperty('--olcek', `${olcek}`)
        // The picture needs a scale of exactly 1. The next one, 0.999, thus tries letters of
        // practically full size without the picture before they really shrink.
        style.setProperty('--resim', olcek === 1 ? 'block' : 'none')
        return kutu.current!.scrollHeight
      }
      const bulunan = yaziYeri(
        yanindakiYerler(isik, { width: clientWidth, height: clientHeight }),
        OLCEKLER,
        boyu,
      )
      if (!bulunan) return false
      const { yer, olcek } = bulunan
      // Calling boyu again also puts the chosen width and size back, since yaziYeri may have tried
      // others after them. In a place 300 high, words of 180 leave 120, by which a box above the
      // control moves down. Words higher than the place leave 0 and scroll within maxHeight.
      const bos = yer.height - Math.min(boyu(yer.width, olcek), yer.height)
      // Close to the control, not at the far edge of a free place above it.
      const ustte = yer.y + yer.height <= isik.y
      Object.assign(style, {
        left: `${yer.x}px`,
        top: `${yer.y + (ustte ? bos : 0)}px`,
        maxHeight: `${yer.height}px`,
      })
      return true
    })

    // The page may scroll or turn meanwhile, and the keyboard go.
    useLayoutEffect(() => {
      oge.scrollIntoView({ block: 'center' })
      // Key presses reach the Escape handler only with the focus inside the window. Each step
      // mounts a new box, so the focus is set anew, without scrolling away from the control just
      // centred.
      kutu.current!.focus({ preventScroll: true })
      let kare = 0
      const izle = () => {
        if (!yerlestir()) return kapat()
        kare = requestAnimationFrame(izle)
      }
      izle()
      // Ends the loop of the old step before the next one starts its own, and when the window
      // goes.
      return () => cancelAnimationFrame(kare)
    }, [oge, kapat])

    const tuslandi = ({ key }: KeyboardEvent) => key === 'Escape' && kapat()
    return (
      <Box
        ref={kap}
        onClick={ilerle}
        onKeyDown={tuslandi}
        sx={{ position: 'absolute', inset: 0, overflow: 'hidden', animation: 'belir 200ms' }}
      >
        <Box
          ref={delik}
          sx={{
            position: 'absolute',
            boxShadow: '0 0 0 200vmax #000c',
            outline: '3px solid #ffc107',
            animation: `${nabiz} 1s infinite`,
            transition: 'all 200ms ease-out',
          }}
        />
        <Box
          ref={kutu}
          key={sira}
          role="dialog"
          aria-labelledby="tur-baslik"
          aria-describedby="tur-metin"
          tabIndex={-1}
          sx={{
            position: 'absolute',
            overflow: 'auto',
            outline: 'none',
            boxSizing: 'border-box',
            padding: 1,
            borderRadius: 2,
            // What lies beneath must not show between the letters.
            bgcolor: '#000c',
            color: '#fff',
            animation: 'belir 300ms',
            '& > svg': { display: 'var(--resim)', fontSize: 64, marginBottom: 1 },
            '& > h2, & > p': { margin: 0, lineHeight: 1.3, overflowWrap: 'break-word' },
            '& > h2': { fontSize: 'calc(1.5625rem * var(--olcek))', color: '#ffc107' },
            '& > p': {
              fontSize: 'calc(1.25rem * var(--olcek))',
              marginTop: 1,
              whiteSpace: 'pre-line',
            },
            '& > div': { display: 'flex', flexWrap: 'wrap', gap: 1, marginTop: 1 },
            '& button': { minHeight: 48, color: '#fff', borderColor: '#fff8' },
          }}
        >
          {Resim && <Resim />}
          <h2 id="tur-baslik">{metinOku(baslik)}</h2>
          <p id="tur-metin">{metin && metinOku(metin)}</p>
          <div>
            <Button variant="outlined">{yazi(sonMu ? 'tamam' : 'devamEt')}</Button>
            {!sonMu && (
              <Button
                onClick={olay => {
                  // Otherwise the click would bubble to the outermost box and go on to the next
                  // step as well.
                  olay.stopPropagation()
                  kapat()
                }}
              >
                {yazi('atla')}
              </Button>
            )}
          </div>
        </Box>
      </Box>
    )
  },
)
