import { type RefObject, useCallback, useEffect, useLayoutEffect, useRef } from 'react'
import { gezgin, type Katman } from './katman'

const SOLMA_SURESI = 100

/** The picture of a screen or window that was just closed fades out. It takes no taps, and the screen itself has ended. */
function solarakGit(oge: HTMLElement, kaydirilanlar: ReadonlySet<unknown>) {
  const { parentElement: kap } = oge
  if (!kap || getComputedStyle(oge).visibility === 'hidden') return
  const resim = oge.cloneNode(true) as HTMLElement
  resim.inert = true
  resim.ariaHidden = 'true'
  resim.style.animation = `sol ${SOLMA_SURESI}ms ease-in forwards`
  kap.append(resim)
  if (kaydirilanlar.size > 0) {
    const kopyalar = resim.querySelectorAll('*')
    oge.querySelectorAll('*').forEach((asil, sira) => {
      if (kaydirilanlar.has(asil)) kopyalar[sira]!.scrollTop = asil.scrollTop
    })
  }
  setTimeout(() => resim.remove(), SOLMA_SURESI)
}

export function useSolma(oge: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const { current } = oge
    // Asking every element of a closed screen for its place would lay out the page while the next one waits.
    const kaydirilanlar = new Set<unknown>()
    const izle = ({ target }: Event) => void kaydirilanlar.add(target)
    current!.addEventListener('scroll', izle, { capture: true, passive: true })
    return () => {
      current!.removeEventListener('scroll', izle, { capture: true })
      solarakGit(current!, kaydirilanlar)
    }
  }, [oge])
}

/**
 * Keeps the focus in the topmost layer, or a screen reader falls silent and the keyboard starts from the top: it
 * goes to where it was before another layer came, or else to the title, unless a field has taken it.
 */
export function useOdak(katman: Katman, oge: RefObject<HTMLElement | null>) {
  const serbest = katman === gezgin.ust && katman.calismalar.length === 0
  const sonOdak = useRef<HTMLElement>(undefined)
  const odakla = useCallback(() => {
    const { current: kap } = oge
    if (!kap || kap.contains(document.activeElement)) return
    const baslik = kap.querySelector<HTMLElement>('h1, h2')
    baslik?.setAttribute('tabindex', '-1')
    const hedef = sonOdak.current?.isConnected ? sonOdak.current : baslik
    hedef?.focus({ preventScroll: true })
  }, [oge])
  useEffect(() => {
    if (serbest) odakla()
  }, [odakla, serbest])
  return {
    onClick({ target }: { target: EventTarget }) {
      // Some buttons are gone with their own tap, as the one that opens the archive.
      setTimeout(() => {
        if (katman === gezgin.ust && !(target as Element).isConnected) odakla()
      })
    },
    onFocus({ target }: { target: EventTarget }) {
      sonOdak.current = target as HTMLElement
    },
    onBlur() {
      // A field that the teacher has left would bring the phone's keyboard back.
      if (katman === gezgin.ust) sonOdak.current = undefined
    },
  }
}
