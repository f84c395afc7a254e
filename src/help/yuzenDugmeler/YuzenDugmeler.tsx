/*
 * Draws up to two round buttons that float over the screens and can be dragged, or a tab at the
 * edge while neither is out. Which ones are out is kept in the shared set acikYuzenDugmeler, and
 * every change to it here goes through yuzenDugmeleriGoster, be it a tap, a new message or a
 * changed setting. The outer component measures its layer and decides what may be seen; each
 * button turns pointer events into a place, which it stores when the finger lifts. The tab hides
 * itself while something that can be tapped lies beneath it.
 */
import CancelRounded from '@mui/icons-material/CancelRounded'
import ForumOutlined from '@mui/icons-material/ForumOutlined'
import SupportAgentOutlined from '@mui/icons-material/SupportAgentOutlined'
import { Badge, Box, type SvgIcon, styled } from '@mui/material'
import { autorun, reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import {
  type MouseEvent,
  type PointerEvent,
  type RefObject,
  useEffect,
  useRef,
  useState,
} from 'react'
import { gezgin } from '../../common/katmanlar/katman'
import { sesCal } from '../../common/sesler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import { MesajServis } from '../../service/destek/mesajServis'
import { destegeYaz } from '../hakkinda/destegeYaz'
import { asistaniAc, yardimEkraniMi } from '../ogretici/asistan'
import { asistanAyari } from '../ogretici/asistanAyari'
import { BOYUT, ekranaSigdir, ilkYer, type Nokta, type Olcu } from './dugmeYeri'
import {
  acikYuzenDugmeler,
  SECILMEDI,
  type YuzenDugmeTuru,
  yuzenDugmeleriGoster,
  yuzenDugmeYerleri,
} from './yuzenDugmeDurumu'

/**
 * Must stay a six-digit hex colour: the shadow below appends e6 to it as the alpha, about 90 %.
 */
const CAMGOBEGI = '#00bcd4'
/** A finger never rests quite still. */
const TITREME = 8
/**
 * Checkboxes, radio buttons and sliders take the focus too, but nobody types into them.
 */
const YAZILAN = 'textarea, input:not([type=checkbox], [type=radio], [type=range])'

const Yuvarlak = styled('button')(({ theme: { palette } }) => ({
  display: 'grid',
  placeItems: 'center',
  padding: 0,
  borderRadius: '50%',
  border: `3px solid ${CAMGOBEGI}`,
  boxShadow: `0 0 11px ${palette.mode === 'dark' ? CAMGOBEGI : '#9e9e9e'}e6`,
  backgroundColor: palette.zemin.kart,
  color: palette.mode === 'dark' ? CAMGOBEGI : '#00838f',
  cursor: 'pointer',
  WebkitTapHighlightColor: 'transparent',
  '&:focus-visible': { outline: '3px solid', outlineOffset: 2 },
}))

interface DugmeOzellikleri {
  tur: YuzenDugmeTuru
  metin: string
  Ikon: typeof SvgIcon
  kontrol?: string
  /**
   * Pixels by which the first place lies below the middle of the screen. With -70 and 70 the tops
   * are 140 apart, which leaves 80 between two buttons of 60.
   */
  kayma: number
  ekran: Olcu
  /**
   * Zero, like no number at all, shows no badge and adds nothing to the label.
   */
  sayi?: number
  bas: () => unknown
  kapat: () => void
}

/**
 * The place comes from the first of three sources that has one: the drag that is going on, the
 * stored place, or the first place for this screen.
 */
const YuzenDugme = observer(
  ({ tur, metin, Ikon, kontrol, kayma, ekran, sayi = 0, bas, kapat }: DugmeOzellikleri) => {
    const kap = useRef<HTMLDivElement>(null)
    // Where the finger went down, in window coordinates, and where the button lay then. Undefined
    // while no finger holds it, so that a mouse that merely passes over moves nothing. Nothing
    // drawn depends on it, hence a ref.
    const tutulan = useRef<Nokta & { readonly yer: Nokta }>(undefined)
    // Set from the first move that counts as a drag until just after the click that follows it.
    const [suruklenen, setSuruklenen] = useState<Nokta>()
    const { x, y } = yuzenDugmeYerleri[tur]
    const adet = sayi > 0 ? yerelRakamliMetin(sayi) : undefined
    const sakli = { x: x.oku(), y: y.oku() }
    // Looking at x is enough, since both are written together and a stored x is at least 20, never
    // -1. The fitted place isn't written back: a button stored at y 700 lies at 320 while the
    // screen is 400 high, and at 700 again once it is 800 high.
    const yer =
      suruklenen ??
      ekranaSigdir(sakli.x === SECILMEDI ? ilkYer(ekran, sagdanSolaMi(), kayma) : sakli, ekran)
    // Where the button belongs for this event, or undefined when no finger holds it or the finger
    // has merely trembled.
    const yeni = ({ clientX, clientY }: PointerEvent) => {
      const { current: bas } = tutulan
      if (!bas) return undefined
      // The layer may be drawn scaled, while `left` and `top` count unscaled pixels. A button
      // drawn 90 wide gives 1.5, so 30 pixels of the finger move it by 20.
      const buyutme = kap.current!.getBoundingClientRect().width / BOYUT
      const [dx, dy] = [clientX - bas.x, clientY - bas.y]
      // Applies only until the drag begins: 5 across and 6 down make 7.8, still a tap. After that
      // short distances count too, or the button could not be brought back near its start.
      if (!suruklenen && Math.hypot(dx, dy) < TITREME) return undefined
      return { x: bas.yer.x + dx / buyutme, y: bas.yer.y + dy / buyutme }
    }
    // Ends the hold for a lifted and for a cancelled pointer alike. After a mere tap nothing is
    // stored, and the click goes on to open something.
    const birak = (olay: PointerEvent) => {
      const son = yeni(olay)
      // Cleared only after `yeni` has read it.
      tutulan.current = undefined
      if (!son) return
      const konum = ekranaSigdir(son, ekran)
      x.yaz(Math.round(konum.x))
      y.yaz(Math.round(konum.y))
      // After the click that belongs to this finger, which must open nothing.
      setTimeout(() => setSuruklenen(undefined))
    }
    return (
      <div
        ref={kap}
        // Not in `sx`, where a right-to-left language would swap the sides.
        style={{ position: 'absolute', left: yer.x, top: yer.y, width: BOYUT, height: BOYUT }}
      >
        <Yuvarlak
          type="button"
          aria-label={adet ? `${metin} (${adet})` : metin}
          data-kontrol={kontrol}
          onPointerDown={olay => {
            // Without the capture, a quick finger that leaves the button would take the move and
            // up events with it.
            olay.currentTarget.setPointerCapture(olay.pointerId)
            tutulan.current = { x: olay.clientX, y: olay.clientY, yer }
          }}
          onPointerMove={olay => {
            const konum = yeni(olay)
            if (konum) setSuruklenen(konum)
          }}
          onPointerUp={birak}
          onPointerCancel={birak}
          onClick={() => {
            // The click follows the lifting of the finger, and the state is still set then because
            // `birak` clears it in a later task.
            if (suruklenen) return
            yuzenDugmeleriGoster([])
            bas()
          }}
          style={{ width: BOYUT, height: BOYUT, touchAction: 'none' }}
        >
          <Badge badgeContent={adet} color="error">
            <Ikon sx={{ fontSize: 32 }} />
          </Badge>
        </Yuvarlak>
        <Box
          component="button"
          type="button"
          aria-label={`${yazi('kapat')}: ${metin}`}
          onClick={kapat}
          sx={{
            position: 'absolute',
            top: -22,
            insetInlineEnd: -20,
            width: 48,
            height: 48,
            padding: 0,
            border: 0,
            background: 'none',
            color: 'error.main',
            cursor: 'pointer',
            '& > svg': { borderRadius: '50%', bgcolor: 'background.paper' },
          }}
        >
          <CancelRounded />
        </Box>
      </div>
    )
  },
)

/** While something is typed, nothing lies over it. */
function useYaziliyor() {
  // Starts as false and follows the focus of the whole document, not of one field.
  const [yaziliyor, setYaziliyor] = useState(false)
  useEffect(() => {
    const bitir = new AbortController()
    const bak = () => setYaziliyor(document.activeElement?.matches(YAZILAN) ?? false)
    document.addEventListener('focusin', bak, { signal: bitir.signal })
    // While a field loses the focus the next one doesn't have it yet. Looking a task later keeps a
    // step from field to field from passing for the end of typing.
    document.addEventListener('focusout', () => setTimeout(bak), { signal: bitir.signal })
    return () => bitir.abort()
  }, [])
  return yaziliyor
}

/**
 * The way to the support and to the tutorials from every screen: two buttons that can be dragged, or a small tab at
 * the edge that brings them out. They lie above the screens and below windows.
 */
const YuzenDugmeler = observer(() => {
  const kap = useRef<HTMLDivElement>(null)
  // Unknown until the first measurement; nothing is drawn before, since each place depends on it.
  const [ekran, setEkran] = useState<Olcu>()
  const yaziliyor = useYaziliyor()
  useEffect(() => {
    // The observer also reports once right after it starts, which gives the first size. The client
    // sizes are unscaled, like the places.
    const gozlemci = new ResizeObserver(() =>
      setEkran({ width: kap.current!.clientWidth, height: kap.current!.clientHeight }),
    )
    gozlemci.observe(kap.current!)
    return () => gozlemci.disconnect()
  }, [])

  // Set up once and taken down together. The reaction skips the value it starts with, so that
  // mounting alone brings nothing out; a change to 0 brings out both buttons, and one to any other
  // value puts them away.
  useEffect(() => {
    // Who switches the assistant on wants to see it.
    const ayarIzi = reaction(
      () => asistanAyari.oku(),
      konum => yuzenDugmeleriGoster(konum === 0 ? undefined : []),
    )
    // A message that waits to be read brings out its button, but not under a thumb that works.
    let bilinen = 0
    const mesajIzi = autorun(() => {
      const { okunmamisSayisi: sayi } = MesajServis
      const yeniVar = sayi > bilinen
      // Leaves `bilinen` as it was, so the message isn't forgotten: with 0 known and 2 unread, the
      // next run still finds 2 > 0.
      if (yeniVar && !gezgin.bosta) return
      // Also follows the number down: after 3 were read it is 0, and a single new message counts
      // again. Taken over before the setting is asked, so messages that came while it wasn't 0
      // bring out nothing later.
      bilinen = sayi
      if (yeniVar && asistanAyari.oku() === 0) yuzenDugmeleriGoster(['mesaj'])
    })
    // Whoever taps beside the buttons goes on with something else. Told before that tap brings out others.
    const devamEdildi = ({ target }: Event) => {
      // The layer itself takes no pointer events, so a tap inside it is one on its buttons or on
      // the tab.
      if (!kap.current!.contains(target as Node)) yuzenDugmeleriGoster([])
    }
    // In the capture phase, ahead of the handlers of what was tapped. The removal below must pass
    // the same flag, or the listener would stay.
    document.addEventListener('click', devamEdildi, true)
    return () => {
      ayarIzi()
      mesajIzi()
      document.removeEventListener('click', devamEdildi, true)
    }
  }, [])

  const ekranKatmani = gezgin.katmanlar[gezgin.ilkGorunen]
  const mesajYaz = destegeYaz()
  const konum = asistanAyari.oku()
  // Any of these hides the buttons and the tab without emptying the set, so what was out returns
  // afterwards unless a tap has put it away.
  const kapaliMi = konum === 2 || yaziliyor || yardimEkraniMi(gezgin.ust)
  // On the message page itself the button would lead nowhere new, so it is left out though it
  // stays in the set.
  const mesajVar =
    acikYuzenDugmeler.has('mesaj') && ekranKatmani?.Bilesen.displayName !== 'MesajSayfasi'
  const ogreticiVar = acikYuzenDugmeler.has('ogretici')
  return (
    <Box
      ref={kap}
      inert={gezgin.ust?.pencere}
      sx={{
        position: 'absolute',
        inset: 0,
        zIndex: gezgin.ilkGorunen,
        pointerEvents: 'none',
        '& button': { pointerEvents: 'auto' },
      }}
    >
      {ekran && !kapaliMi && (
        <>
          {mesajYaz && mesajVar && (
            <YuzenDugme
              tur="mesaj"
              metin={yazi('mesajYazin')}
              Ikon={ForumOutlined}
              kayma={-70}
              ekran={ekran}
              sayi={MesajServis.okunmamisSayisi}
              bas={mesajYaz}
              kapat={() => yuzenDugmeleriGoster(ogreticiVar ? ['ogretici'] : [])}
            />
          )}
          {ogreticiVar && (
            <YuzenDugme
              tur="ogretici"
              metin={yazi('asistan')}
              Ikon={SupportAgentOutlined}
              kontrol="asistan"
              kayma={70}
              ekran={ekran}
              bas={asistaniAc}
              kapat={() => yuzenDugmeleriGoster(mesajVar ? ['mesaj'] : [])}
            />
          )}
          {konum === 0 && acikYuzenDugmeler.size === 0 && <KenarSekmesi />}
        </>
      )}
    </Box>
  )
})
export default YuzenDugmeler

const KONTROL =
  'a, button, label, input, textarea, canvas, [role=button], [role=combobox], [role=grid], [tabindex="0"]'

/** What can be tapped there beneath the tab, or a table whose numbers it would cover. */
const altindakiKontrol = (sekme: HTMLElement, x: number, y: number) =>
  document
    .elementsFromPoint(x, y)
    .find(oge => !sekme.contains(oge))
    ?.closest<HTMLElement>(KONTROL)

/** Whether nothing that can be tapped lies beneath the tab. */
function useAltiBos(sekme: RefObject<HTMLButtonElement | null>) {
  // Hidden until the first look has found the place free.
  const [bos, setBos] = useState(false)
  useEffect(() => {
    let sayac: ReturnType<typeof setTimeout> | undefined
    const bak = () => {
      // Lets the next change start a new wait.
      sayac = undefined
      // Works for the hidden tab too, because `visibility` keeps its box, where `display: none`
      // would measure zero.
      const { left, top, width, height } = sekme.current!.getBoundingClientRect()
      const ortasi = left + width / 2
      setBos(
        [0.1, 0.5, 0.9].every(pay => !altindakiKontrol(sekme.current!, ortasi, top + height * pay)),
      )
    }
    // A list that is scrolled is looked at a few times a second, not for each row.
    const degisti = () => {
      // Later changes join the wait that is already running instead of restarting it. A long
      // scroll is thus looked at about every 200 ms, not only once it has ended.
      sayac ??= setTimeout(bak, 200)
    }
    bak()
    const gozlemci = new MutationObserver(degisti)
    // Only added and removed elements are watched. Showing or hiding the tab changes just its
    // style, so a look never sets off the next one.
    gozlemci.observe(document.body, { childList: true, subtree: true })
    const bitir = new AbortController()
    // Scroll events of inner lists don't bubble and reach the window only in the capture phase.
    for (const olay of ['scroll', 'resize', 'transitionend', 'animationend'])
      window.addEventListener(olay, degisti, { capture: true, signal: bitir.signal })
    return () => {
      // A look still waiting would find the ref empty after the unmount and throw.
      clearTimeout(sayac)
      gozlemci.disconnect()
      bitir.abort()
    }
  }, [sekme])
  return bos
}

/** Tall enough for a thumb at the edge, and only there where it takes no tap from what lies beneath. */
const KenarSekmesi = () => {
  const sekme = useRef<HTMLButtonElement>(null)
  const gorunur = useAltiBos(sekme)
  // A click from the keyboard has a `detail` of 0 and no useful coordinates, so it opens the
  // buttons at once. A real tap on a control beneath is handed on to that control.
  const bas = ({ clientX, clientY, detail, currentTarget }: MouseEvent<HTMLElement>) => {
    // By a finger that was quicker than the tab, or beside its middle.
    const alttaki = detail > 0 && altindakiKontrol(currentTarget, clientX, clientY)
    if (alttaki) return alttaki.click()
    sesCal('yuzen_dugme')
    yuzenDugmeleriGoster()
  }
  return (
    <Box
      ref={sekme}
      component="button"
      type="button"
      aria-label={yazi('asistan')}
      onClick={bas}
      style={{ visibility: gorunur ? 'visible' : 'hidden' }}
      sx={{
        position: 'absolute',
        top: 'calc(50% - 36px)',
        insetInlineEnd: 0,
        display: 'grid',
        placeItems: 'center',
        // Narrower than what is seen: its middle lies beside the tiles of a small home, but not beside cards.
        width: 24,
        height: 72,
        padding: 0,
        border: 0,
        background: 'none',
        cursor: 'pointer',
        WebkitTapHighlightColor: 'transparent',
      }}
    >
      <Yuvarlak
        as="span"
        data-kontrol="asistan"
        sx={{ width: 26, height: 26, borderWidth: 1, opacity: 0.4, '& > svg': { fontSize: 18 } }}
      >
        <SupportAgentOutlined />
      </Yuvarlak>
    </Box>
  )
}
