import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import {
  Component,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
} from 'react'
import { yazi } from '../../i18n/metinler'
import { hataKaydet } from '../hatalar'
import { CalismaKatmani } from '../sayfa/MesgulKatmani'
import { hataMesajiGoster } from '../sorular/bildirimler'
import { dokunuslariSuz, yuzeyDegisti } from './dokunusSuzgeci'
import { gezgin, type Katman } from './katman'
import { useOdak, useSolma } from './katmanGecisi'

const KatmanBaglami = createContext<Katman | undefined>(undefined)

/** The layer on which a part of a screen stands. */
export const useKatman = (): Katman | undefined => useContext(KatmanBaglami)

/** How many handlers have come with the drawing that is just being finished. */
let yeniIsleyici = 0

/**
 * Lets a part of a screen use the back key before the screen is closed by it. The handler answers whether it did.
 * Parts are asked from the inside out.
 */
export function useGeri(isleyici: () => boolean): void {
  const katman = useKatman()
  const isle = useEffectEvent(isleyici)
  useEffect(() => {
    if (!katman) return
    const { geriIsleyiciler } = katman
    const kayitli = () => isle()
    // Inner parts come before the parts around them, or later.
    if (yeniIsleyici === 0)
      queueMicrotask(() => {
        yeniIsleyici = 0
      })
    geriIsleyiciler.splice(yeniIsleyici++, 0, kayitli)
    return () => {
      geriIsleyiciler.splice(geriIsleyiciler.indexOf(kayitli), 1)
    }
  }, [katman])
}

/** A screen that can't be drawn closes with a notice instead of taking the whole app along. */
class HataSiniri extends Component<{ katman: Katman; children: ReactNode }> {
  override state = { hatali: false }
  static getDerivedStateFromError() {
    return { hatali: true }
  }
  override componentDidCatch(hata: unknown) {
    const { katman } = this.props
    hataKaydet(hata, katman.Bilesen.displayName ?? katman.Bilesen.name)
    hataMesajiGoster(yazi('islemGerceklestirilemedi'))
    if (gezgin.katmanlar.length > 1) katman.kapat()
  }
  override render() {
    return this.state.hatali ? null : this.props.children
  }
}

const KatmanGorunumu = observer(({ katman, sira }: { katman: Katman; sira: number }) => {
  const { Bilesen } = katman
  const ustte = katman === gezgin.ust
  const gizli = sira < gezgin.ilkGorunen
  const oge = useRef<HTMLDivElement>(null)
  const odak = useOdak(katman, oge)
  useSolma(oge)
  // Kept: a screen isn't drawn anew when another one covers it.
  const icerik = useMemo(
    () => (
      <HataSiniri katman={katman}>
        <Bilesen arguman={katman.arguman} cevapla={katman.cevapla} kapat={katman.kapat} />
      </HataSiniri>
    ),
    [Bilesen, katman],
  )
  return (
    <KatmanBaglami value={katman}>
      <Box
        ref={oge}
        inert={!ustte}
        data-yuzey={Bilesen.displayName ?? ''}
        {...odak}
        sx={{
          position: 'absolute',
          inset: 0,
          // What floats above the screens lies below windows.
          zIndex: sira,
          // Windows stay in it too, beneath the notice.
          contain: 'layout',
          isolation: 'isolate',
          // Hidden screens keep their scroll position. With `contentVisibility` Chromium sometimes left them hidden for good.
          ...(gizli && { visibility: 'hidden', contain: 'strict' }),
          ...(!katman.pencere && {
            display: 'flex',
            flexDirection: 'column',
            bgcolor: 'background.default',
            ...(sira > 0 && { animation: 'gir 160ms ease-out' }),
          }),
        }}
      >
        {icerik}
        {ustte && katman.calismalar.length > 0 && (
          <CalismaKatmani calisma={katman.calismalar.at(-1)!} />
        )}
      </Box>
    </KatmanBaglami>
  )
})

/** All open screens and windows, the newest on top. */
export const Katmanlar = observer(() => {
  useEffect(dokunuslariSuz, [])
  useLayoutEffect(() => yuzeyDegisti(gezgin.ust))
  return gezgin.katmanlar.map((katman, sira) => (
    <KatmanGorunumu key={katman.no} katman={katman} sira={sira} />
  ))
})
