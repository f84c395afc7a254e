import ErrorRounded from '@mui/icons-material/ErrorRounded'
import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type CSSProperties, useState } from 'react'
import { type Kutu, kutuMerkezi } from '../../../document/kutu'
import { yazi } from '../../../i18n/metinler'
import { yerelRakamliMetin } from '../../../i18n/rakamlar'
import { type FormOgesi, ogeAdi } from '../../formKusurlari'
import { Cizilen } from '../../onizleme/Cizilen'
import { TahtaController, type TahtaIslemleri } from './TahtaController'

const MAVI = '#1565c0'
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
    color: KIRMIZI,
    pointerEvents: 'none',
    '&.hatali > svg': { display: 'block' },
    '&.hatali': {
      border: `2px dashed ${KIRMIZI}`,
      background: `repeating-linear-gradient(45deg, ${KIRMIZI}26 0 3px, transparent 3px 9px)`,
    },
    '&.kalkik': { outline: `3px solid ${MAVI}` },
    '&.kalkik.hatali': { outlineColor: KIRMIZI },
    // There from the start: one that comes while something is moved would cost a frame.
    '& > svg': {
      display: 'none',
      position: 'absolute',
      insetBlockStart: -2,
      insetInlineEnd: -2,
      fontSize: 20,
      borderRadius: '50%',
      backgroundColor: '#fff',
    },
  },
})

const yuzde = (pay: number) => `${pay * 100}%`
const yeri = ({ x, y, genislik, yukseklik }: Kutu): CSSProperties => ({
  left: yuzde(x),
  top: yuzde(y),
  width: yuzde(genislik),
  height: yuzde(yukseklik),
})

/** One for all, so that it isn't drawn anew with its area. */
const hataSimgesi = <ErrorRounded />

interface OgeOzellikleri {
  c: TahtaController
  oge: FormOgesi
  sira: number
  /** What is wrong with it. */
  kusur: string
}
const Oge = observer(({ c, oge, sira, kusur }: OgeOzellikleri) => {
  const kalkik = c.havadaMi && c.kaldirilan?.id === oge.id
  const yer = [
    `${yazi('solBosluk')} ${yerelRakamliMetin(oge.x)}`,
    `${yazi('ustBosluk')} ${yerelRakamliMetin(oge.y)}`,
  ]
  const kutu = c.ekranda(c.kutusu(oge))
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
        className={['alan', kusur && 'hatali', kalkik && 'kalkik'].filter(Boolean).join(' ')}
        style={yeri(kutu)}
      >
        {hataSimgesi}
      </div>
    </>
  )
})
/** Only what another place of the lifted area changes is drawn anew. */
const Ogeler = observer(({ c }: { c: TahtaController }) =>
  c.ogeler.map((oge, sira) => (
    <Oge key={oge.id} c={c} oge={oge} sira={sira} kusur={c.kusurMetni(oge)} />
  )),
)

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
  const [c] = useState(() => new TahtaController(islemler))
  const { izgara, yaprak, kaldirilan } = c
  const izgaraKutusu = c.ekranda({ x: 0, y: 0, ...izgara })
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
