/*
 * Shows a picture under a movable frame and answers the framed part as bytes. Loading the picture
 * sets the first frame; after that, dragging and the ratio buttons change it. The frame is kept in
 * percent of the picture, so it doesn't depend on the size on screen, and becomes pixels only on
 * confirming. A picture that fails to load closes the page without a frame ever being set.
 */
import 'react-image-crop/dist/ReactCrop.css'
import { Box, styled, ToggleButton, ToggleButtonGroup } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useRef, useState } from 'react'
import ReactCrop, { centerCrop, makeAspectCrop, type PercentCrop } from 'react-image-crop'
import type { EkranOzellikleri } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { resmiYukle } from '../../common/resim/ProfilResmi'
import { ResimHelper } from '../../common/resim/resimHelper'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { yazi } from '../../i18n/metinler'

/**
 * Width divided by height. The entry without a ratio leaves the shape to the teacher.
 */
const ORANLAR = [
  { oran: undefined, ad: () => yazi('ozel') },
  { oran: 1, ad: () => '1:1' },
  { oran: 3 / 2, ad: () => '3:2' },
  { oran: 4 / 3, ad: () => '4:3' },
  { oran: 16 / 9, ad: () => '16:9' },
]
/**
 * Used for the button that is lit at first and for the frame set on load: the two must agree.
 */
const KARE = 1

/** As large a frame of this shape as the picture holds, with a rim to take hold of. */
const cerceveYap = ({ width, height }: HTMLImageElement, oran: number): PercentCrop =>
  centerCrop(
    makeAspectCrop({ unit: '%', width: 90, height: 90 }, oran, width, height),
    width,
    height,
  )

/**
 * As a size container it gives the picture's cqw and cqh limits their meaning: 100 of each is this
 * box, not the window. The zero minimum height lets it shrink inside the column instead of pushing
 * the buttons out.
 */
const Alan = styled('div')({
  containerType: 'size',
  flex: 1,
  minHeight: 0,
  display: 'grid',
  placeItems: 'center',
})

export interface KirpiciArgumani {
  resim: Blob
  /** Of the answer, in pixels. */
  enGenis: number
}

/** Lets the teacher frame a part of a picture and answers it; nothing when it is no picture. */
const Kirpici = observer(
  ({
    arguman: { resim, enGenis },
    cevapla,
    kapat,
  }: EkranOzellikleri<KirpiciArgumani, Uint8Array<ArrayBuffer>>) => {
    const [oran, setOran] = useState<number | undefined>(KARE)
    // Undefined until the picture has loaded, and so long confirming is barred.
    const [cerceve, setCerceve] = useState<PercentCrop>()
    const oge = useRef<HTMLImageElement>(null)
    // Kept the same between renders: React calls a new ref function again, so the picture would be
    // loaded anew with each move of the frame.
    const goster = useCallback(
      (img: HTMLImageElement) => {
        oge.current = img
        return resmiYukle(img, resim)
      },
      [resim],
    )
    // A ratio replaces the frame by a new, centred one. The free shape only lifts the restriction
    // and leaves the frame where it is.
    const oranSec = (yeni: number | undefined) => {
      setOran(yeni)
      if (yeni) setCerceve(cerceveYap(oge.current!, yeni))
    }
    const kirp = () =>
      komut('Kirpici->kirp', async () => {
        const { naturalWidth, naturalHeight } = oge.current!
        // Percent of the natural size: in a picture of 2000 by 1000, a frame at x 25, y 10 with
        // width 50 and height 80 starts at 500, 100 and measures 1000 by 800 pixels.
        const { x, y, width, height } = cerceve!
        cevapla(
          await ResimHelper.kirp(
            oge.current!,
            {
              x: (x / 100) * naturalWidth,
              y: (y / 100) * naturalHeight,
              genislik: (width / 100) * naturalWidth,
              yukseklik: (height / 100) * naturalHeight,
            },
            enGenis,
          ),
        )
      })
    // A frame without width or height can't be confirmed. In the button group 0 stands for the
    // free shape, whose ratio is undefined and could not mark its button as chosen.
    return (
      <OnaySayfasi
        baslik={yazi('kirp')}
        kapat={kapat}
        onayla={kirp}
        onaylanamaz={!cerceve?.width || !cerceve.height}
      >
        <Box sx={{ height: 1, display: 'flex', flexDirection: 'column', gap: 2, padding: 2 }}>
          <Alan dir="ltr">
            <ReactCrop
              keepSelection
              crop={cerceve}
              aspect={oran}
              onChange={(_, yeni) => setCerceve(yeni)}
            >
              <img
                ref={goster}
                alt={yazi('fotograf')}
                style={{ maxWidth: '100cqw', maxHeight: '100cqh' }}
                onLoad={({ currentTarget }) => setCerceve(cerceveYap(currentTarget, KARE))}
                onError={kapat}
              />
            </ReactCrop>
          </Alan>
          <ToggleButtonGroup exclusive fullWidth value={oran ?? 0}>
            {ORANLAR.map(({ oran: deger, ad }) => (
              <ToggleButton key={ad()} value={deger ?? 0} onClick={() => oranSec(deger)}>
                {ad()}
              </ToggleButton>
            ))}
          </ToggleButtonGroup>
        </Box>
      </OnaySayfasi>
    )
  },
)
export default Kirpici
