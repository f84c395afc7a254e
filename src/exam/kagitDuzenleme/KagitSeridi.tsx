import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import {
  type ReactNode,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
} from 'react'
import { gezgin } from '../../common/katmanlar/gezgin'
import { useKatman } from '../../common/katmanlar/Katmanlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import type { KagitEditController } from './KagitEditController'
import type { KagitSayfasi } from './KagitSayfasi'

const Serit = styled('div')({
  position: 'relative',
  flex: 1,
  minHeight: 0,
  overflow: 'auto hidden',
  scrollSnapType: 'x mandatory',
  scrollbarWidth: 'none',
  overscrollBehaviorX: 'contain',
  '& > section': {
    position: 'absolute',
    insetBlock: 0,
    width: '100%',
    overflow: 'hidden auto',
    outline: 0,
    scrollSnapAlign: 'start',
    // One swipe, one paper.
    scrollSnapStop: 'always',
  },
})

/** Turns the papers by arrow keys, wherever the focus is. In a field they move the cursor. */
function useOkTuslari(git: (adim: number) => void) {
  const katman = useKatman()
  const tuslandi = useEffectEvent((olay: KeyboardEvent) => {
    const { key, target, altKey, ctrlKey, metaKey, shiftKey, defaultPrevented } = olay
    const adim = key === 'ArrowRight' ? 1 : key === 'ArrowLeft' ? -1 : 0
    const baskasinin = defaultPrevented || altKey || ctrlKey || metaKey || shiftKey
    const serbest = katman === gezgin.ust && katman?.calismalar.length === 0
    if (adim === 0 || baskasinin || !serbest || (target as Element).matches('input, select')) return
    olay.preventDefault()
    git(sagdanSolaMi() ? -adim : adim)
  })
  useEffect(() => {
    const isle = (olay: KeyboardEvent) => tuslandi(olay)
    document.addEventListener('keydown', isle)
    return () => document.removeEventListener('keydown', isle)
  }, [])
}

interface KagitSeridiOzellikleri {
  c: KagitEditController
  children: (sayfa: KagitSayfasi) => ReactNode
}

/** Papers side by side, changed by a swipe. Only the one in sight and its neighbours exist. */
export const KagitSeridi = observer(({ c, children }: KagitSeridiOzellikleri) => {
  const serit = useRef<HTMLDivElement>(null)
  const genislik = useRef(0)
  const { sayfalar, sira } = c
  // The neighbours are drawn once the paper itself stands.
  const cizilen = useDeferredValue(sira, -9)
  const yerineGit = () => {
    const oge = serit.current!
    genislik.current = oge.clientWidth
    const yon = getComputedStyle(oge).direction === 'rtl' ? -1 : 1
    const yeri = yon * c.sira * oge.clientWidth
    if (Math.abs(oge.scrollLeft - yeri) >= oge.clientWidth / 2) oge.scrollLeft = yeri
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: another paper is to be seen
  useLayoutEffect(() => {
    yerineGit()
    // Left behind, the focus would be lost: the keyboard would scroll nothing and start from the top.
    const yeni = serit.current!.querySelector<HTMLElement>(':scope > :not([inert])')
    if (document.activeElement?.closest('section[inert]')) yeni?.focus({ preventScroll: true })
  }, [sira, sayfalar])
  useOkTuslari(adim => c.kagidaGit(c.sira + adim))
  const kaydi = () => {
    const { clientWidth, scrollLeft } = serit.current!
    // The phone was turned: the place of a paper is another one now.
    if (clientWidth !== genislik.current) return yerineGit()
    const yeni = Math.round(Math.abs(scrollLeft) / clientWidth)
    if (yeni !== c.sira) c.kagidaGit(yeni)
  }
  return (
    <Serit ref={serit} onScroll={kaydi}>
      {sayfalar.map((sayfa, i) =>
        i === sira || Math.abs(i - cizilen) <= 1 ? (
          <section
            key={sayfa.no}
            tabIndex={-1}
            aria-hidden={i !== sira}
            inert={i !== sira}
            style={{ insetInlineStart: `${i * 100}%` }}
          >
            {children(sayfa)}
          </section>
        ) : null,
      )}
    </Serit>
  )
})
