/*
 * Shows the form as a drawn sheet with its grid and, over that, a button and a frame for each
 * area. Everything is placed in percent of the board, from shares that the controller works out of
 * grid cells and the current view. Events go to a single TahtaController, and the observers here
 * redraw when what they read from it changes. While something is moved, the controller writes its
 * transform straight to the element, so React doesn't render every step.
 */
import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type CSSProperties, useDeferredValue, useState } from 'react'
import { type Kutu, kutuMerkezi } from '../../../document/kutu'
import { yazi } from '../../../i18n/metinler'
import { yerelRakamliMetin } from '../../../i18n/rakamlar'
import { type FormOgesi, ogeAdi } from '../../formKusurlari'
import { Cizilen } from '../../onizleme/Cizilen'
import { TahtaController, type TahtaIslemleri } from './TahtaController'

const MAVI = '#1565c0'
/**
 * Has to stay a six-digit hex colour: the stripes of a faulty area append two digits for the
 * opacity.
 */
const KIRMIZI = '#c62828'

/** Paper: white in every theme, and never mirrored. */
const Tahta = styled('div')({
  position: 'relative',
  overflow: 'clip',
  direction: 'ltr',
  backgroundColor: '#fff',
  userSelect: 'none',
  WebkitTouchCallout: 'none',
  WebkitTapHighlightColor: 'transparent',
  '& > *': { position: 'absolute' },
  '& > .yaprak': { inset: 0, width: '100%', height: '100%', pointerEvents: 'none' },
  '& > .izgara': {
    backgroundImage:
      'linear-gradient(to right, #3f51b540 1px, transparent 1px), linear-gradient(#3f51b540 1px, transparent 1px)',
    pointerEvents: 'none',
  },
  '& > .eskiYeri': { backgroundColor: '#ffffffe6', pointerEvents: 'none' },
  '& > .tasinan': {
    opacity: 0.7,
    pointerEvents: 'none',
    boxShadow: '0 4px 12px #0008',
    willChange: 'transform',
  },
  // As large as a finger, around the middle of its area.
  '& > button': {
    minWidth: 48,
    minHeight: 48,
    padding: 0,
    border: 0,
    outline: 0,
    background: 'none',
    cursor: 'grab',
    transform: 'translate(-50%, -50%)',
  },
  '& > button:focus-visible + .alan': { outline: `3px solid ${MAVI}` },
  '& > .alan': {
    pointerEvents: 'none',
    border: '2px dashed transparent',
    // There from the start: new text takes a frame's time, and it may come while something is moved.
    '&::after': {
      content: '"!"',
      visibility: 'hidden',
      position: 'absolute',
      insetBlockStart: -2,
      insetInlineEnd: -2,
      width: 18,
      borderRadius: '50%',
      backgroundColor: KIRMIZI,
      color: '#fff',
      fontSize: 14,
      fontWeight: 700,
      lineHeight: '18px',
      textAlign: 'center',
    },
    '&.hatali': {
      borderColor: KIRMIZI,
      background: `repeating-linear-gradient(45deg, ${KIRMIZI}26 0 3px, transparent 3px 9px)`,
    },
    '&.hatali::after': { visibility: 'visible' },
    '&.kalkik': { outline: `3px solid ${MAVI}`, willChange: 'transform' },
    '&.kalkik.hatali': { outlineColor: KIRMIZI },
  },
})

const yuzde = (pay: number) => `${pay * 100}%`
/**
 * Expects shares of the board, as ekranda returns them, not cells: x 0.25 becomes left 25%. Left
 * and width count from the board's width, top and height from its height.
 */
const yeri = ({ x, y, genislik, yukseklik }: Kutu): CSSProperties => ({
  left: yuzde(x),
  top: yuzde(y),
  width: yuzde(genislik),
  height: yuzde(yukseklik),
})

interface OgeOzellikleri {
  c: TahtaController
  oge: FormOgesi
  /**
   * The index in c.ogeler, written to data-sira. The controller uses it to find the area again for
   * focus and keys, so it must follow the order of that list.
   */
  sira: number
  /** What is wrong with it. */
  kusur: string | undefined
}
/**
 * The button serves the keyboard and screen readers; a press by finger or mouse is matched to an
 * area by its position, not by the button it hits.
 */
const Oge = observer(({ c, oge, sira, kusur }: OgeOzellikleri) => {
  // Ends as soon as the thing is let go, although kaldirilan is still set until the sheet has been
  // drawn: the frame then returns to the place that the form gives.
  const kalkik = c.havadaMi && c.kaldirilan?.id === oge.id
  const yer = [
    `${yazi('solBosluk')} ${yerelRakamliMetin(oge.x)}`,
    `${yazi('ustBosluk')} ${yerelRakamliMetin(oge.y)}`,
  ]
  // The button gets the middle of this box as its corner and is pulled back by half its size in
  // the styles, so it stays centred even when 48 pixels are more than the area. A lifted frame
  // starts at 0, 0 instead, because hedefiGoster shifts it from there by a transform.
  const kutu = c.ekranda(c.kutusu(oge))
  // The frame must directly follow its button: the focus outline is drawn through the sibling
  // selector.
  return (
    <>
      <button
        type="button"
        data-sira={sira}
        data-kontrol={sira === 0 ? 'ilkFormAlani' : undefined}
        aria-label={[yazi('itemAlani', ogeAdi(oge)), ...yer, kusur].filter(Boolean).join(', ')}
        style={yeri({ ...kutu, ...kutuMerkezi(kutu) })}
      />
      <div
        ref={kalkik ? c.hedefiGoster : undefined}
        className={['alan', kusur && 'hatali', kalkik && 'kalkik'].filter(Boolean).join(' ')}
        style={yeri(kalkik ? { ...kutu, x: 0, y: 0 } : kutu)}
      />
    </>
  )
})
const Ogeler = observer(({ c }: { c: TahtaController }) => {
  // After the frame in which something has moved: it has no time left for it.
  const kusurMetinleri = useDeferredValue(c.kusurMetinleri)
  // Keyed by id, so a button keeps its element, and with it the focus, when its area moves. The
  // deferred faults may be a moment older than the places.
  return c.ogeler.map((oge, sira) => (
    <Oge key={oge.id} c={c} oge={oge} sira={sira} kusur={kusurMetinleri.get(oge.id)} />
  ))
})

/** What was lifted, cut out of the sheet once and then only shifted. */
const Tasinan = observer(({ c, oge }: { c: TahtaController; oge: FormOgesi }) => (
  <canvas
    ref={c.tasinaniGoster}
    className="tasinan"
    style={yeri({ ...c.ekranda(c.kutusu(oge)), x: 0, y: 0 })}
  />
))

/** The page on which a form's areas are laid out, as it will be printed. */
export const FormYerlesimTahtasi = observer((islemler: TahtaIslemleri) => {
  // Made once, with the first props; later ones don't reach it. That is why form is a function,
  // which must itself return the current form at each call.
  const [c] = useState(() => new TahtaController(islemler))
  // kaldirilan outlasts the release until the sheet is drawn anew, and with it the white patch and
  // the moving copy, so the old drawing doesn't flash up in between.
  const { izgara, yaprak, kaldirilan } = c
  // The whole grid, from cell 0, 0. Enlarged, it can reach beyond the board, which clips it.
  const izgaraKutusu = c.ekranda({ x: 0, y: 0, ...izgara })
  // The order of the children is their stacking: the patch covers the old place on sheet and grid
  // but lies under the frames, and the lifted copy is on top. Without a chosen view the browser
  // may scroll the page by touch; with one, the board gets all movements itself.
  return (
    <Cizilen yaprak={yaprak}>
      <Tahta
        ref={c.baslat}
        role="group"
        aria-label={yazi('onizleme')}
        onPointerDown={c.basildi}
        onPointerMove={c.oynadi}
        onPointerUp={c.kalkti}
        onPointerCancel={c.kalkti}
        onClick={c.dokunuldu}
        onFocus={c.odaklandi}
        onKeyDown={c.tuslandi}
        style={{
          aspectRatio: `${izgara.genislik} / ${izgara.yukseklik}`,
          touchAction: yaprak.secilenGorunum ? 'none' : 'pan-x pan-y',
        }}
      >
        <canvas ref={yaprak.baslat} className="yaprak" />
        <div
          className="izgara"
          style={{
            ...yeri(izgaraKutusu),
            backgroundSize: `${yuzde(1 / izgara.genislik)} ${yuzde(1 / izgara.yukseklik)}`,
          }}
        />
        {kaldirilan && <div className="eskiYeri" style={yeri(c.ekranda(c.kutusu(kaldirilan)))} />}
        <Ogeler c={c} />
        {kaldirilan && <Tasinan c={c} oge={kaldirilan} />}
      </Tahta>
    </Cizilen>
  )
})
