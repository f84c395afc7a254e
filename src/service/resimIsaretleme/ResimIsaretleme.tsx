/*
 * Shows a picture as one SVG with freehand strokes over it, and answers the finished file to
 * whoever opened the screen. The page makes one controller, starts loading the bitmap, and shows
 * the drawing area and the send button once it is there. Pointer events go first to the shared
 * zoom hook and then, turned into picture pixels, to the controller, whose observable strokes
 * redraw the SVG.
 */
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import OpenWithOutlined from '@mui/icons-material/OpenWithOutlined'
import PaletteOutlined from '@mui/icons-material/PaletteOutlined'
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type PointerEvent, useEffect, useRef, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { resmiYukle } from '../../common/resim/ProfilResmi'
import { useYakinGorunum } from '../../common/resim/yakinGorunum'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import type { DosyaVerisi } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { type KalemCizgisi, ResimIsaretlemeController } from './ResimIsaretlemeController'

/**
 * An observer is memoised too: while a stroke grows, the controller replaces only the last object
 * of the array, so earlier paths keep their props and are not rendered again.
 */
const Cizgi = observer(
  ({ cizgi: { renk, yol }, kalinlik }: { cizgi: KalemCizgisi; kalinlik: number }) => (
    <path
      d={yol}
      fill="none"
      stroke={`rgb(${renk})`}
      strokeWidth={kalinlik}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ),
)

/** One finger draws, two enlarge and move. */
const CizimAlani = observer(
  ({ c, resim }: { c: ResimIsaretlemeController; resim: ImageBitmap }) => {
    const { width: genislik, height: yukseklik } = resim
    // Kept in state so that the ref stays the same function. React calls a new ref function after
    // each render, which would load the picture again with every move of the finger.
    const [resmiAc] = useState(() => (oge: SVGImageElement) => resmiYukle(oge, c.dosya.icerik))
    const katman = useRef<SVGGElement>(null)
    const { gorunum, parmaklar, olaylar } = useYakinGorunum(
      () => ({ genislik, yukseklik }),
      () => c.tasiniyor,
    )
    /** The finger that draws. */
    const kalem = useRef<number>(undefined)
    // The inverse matrix undoes both the viewBox fit and the zoom. With the group shown at scale 2
    // from (10, 20), a touch at (110, 220) becomes (50, 100) in the picture.
    const resimdeki = ({ clientX, clientY }: PointerEvent) =>
      new DOMPoint(clientX, clientY).matrixTransform(katman.current!.getScreenCTM()!.inverse())
    // Only the drawing finger's own lift ends the stroke; the hook hears of every finger.
    const birak = (olay: PointerEvent) => {
      if (kalem.current === olay.pointerId) kalem.current = undefined
      olaylar.onPointerUp(olay)
    }
    // The viewBox fits the picture until the hook has a view; then the group's transform takes
    // over, so the two are not applied together. onDoubleClick comes after the spread to override
    // any such handler from the hook.
    return (
      <svg
        role="img"
        aria-label={c.dosya.tamAd}
        direction="ltr"
        width="100%"
        height="100%"
        viewBox={gorunum ? undefined : `0 0 ${genislik} ${yukseklik}`}
        style={{ display: 'block', touchAction: 'none' }}
        {...olaylar}
        onDoubleClick={undefined}
        onPointerDown={olay => {
          // The hook goes first, because the size checked below has to count this finger already.
          olaylar.onPointerDown(olay)
          if (c.tasiniyor) return
          if (parmaklar.size === 1) {
            kalem.current = olay.pointerId
            c.cizgiBasla(resimdeki(olay))
          } else if (kalem.current !== undefined) {
            // Forgetting the finger stops its further moves from drawing. It also keeps a third
            // finger from calling cizgiBirak again, which would take away an earlier, finished
            // stroke.
            kalem.current = undefined
            c.cizgiBirak()
          }
        }}
        onPointerMove={olay => {
          olaylar.onPointerMove(olay)
          if (kalem.current === olay.pointerId) c.cizgiSurdur(resimdeki(olay))
        }}
        onPointerUp={birak}
        onPointerCancel={birak}
      >
        <title>{c.dosya.tamAd}</title>
        <g
          ref={katman}
          transform={gorunum && `translate(${gorunum.x} ${gorunum.y}) scale(${gorunum.olcek})`}
        >
          <image ref={resmiAc} width={genislik} height={yukseklik} />
          {c.cizgiler.map((cizgi, sira) => (
            <Cizgi key={sira} cizgi={cizgi} kalinlik={c.kalinlik} />
          ))}
        </g>
      </svg>
    )
  },
)

/** Lets the teacher draw on a picture. Answers it with the strokes; nothing when the page is left. */
const ResimIsaretleme: Ekran<{ dosya: DosyaVerisi }, DosyaVerisi> = observer(
  ({ arguman: { dosya }, cevapla, kapat }) => {
    const [c] = useState(() => new ResimIsaretlemeController(dosya))
    useEffect(() => {
      // A failed load gives false, and the page closes without an answer.
      void c.resmiYukle().then(resimMi => resimMi || kapat())
    }, [c, kapat])
    // Reads the strokes when it is asked, so a cleared picture counts as nothing to lose.
    const [cizgileri] = useState(() => () => (c.cizgiler.length > 0 ? true : undefined))
    const cik = useYarimIs(cizgileri, kapat, {
      saklanir: false,
      soru: () => yazi('cizdiklerinizKaydedilmedi'),
    })
    // Sending waits for the bitmap, since the export reads it. An export that gives nothing leaves
    // the page open with its strokes.
    return (
      <Sayfa
        baslik={yazi('resim')}
        geri={cik}
        eylemler={
          <>
            <CubukDugmesi metin={yazi('sil')} Ikon={DeleteOutlined} bas={c.temizle} />
            <CubukDugmesi metin={yazi('renk')} Ikon={PaletteOutlined} bas={c.renkDegistir} />
            <CubukDugmesi
              metin={yazi('tasi')}
              Ikon={OpenWithOutlined}
              basili={c.tasiniyor}
              bas={c.tasimayiDegistir}
            />
          </>
        }
        alt={
          c.resim && (
            <Box sx={{ padding: 1 }}>
              <GenisDugme
                metin={yazi('gonder')}
                bas={() => c.disariAktar().then(cizilen => cizilen && cevapla(cizilen))}
              />
            </Box>
          )
        }
      >
        <Box sx={{ height: 1, bgcolor: '#000' }}>
          {c.resim && <CizimAlani c={c} resim={c.resim} />}
        </Box>
      </Sayfa>
    )
  },
)
export default ResimIsaretleme
