/*
 * Draws the area being edited while it is complete enough, and only the heading otherwise. The
 * outer component decides whether there is a picture, and the inner one owns the controller that
 * paints the canvas.
 */
import { Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { yazi } from '../../../i18n/metinler'
import type { OptikForm } from '../../../model/tablolar'
import { Cizilen } from '../../onizleme/Cizilen'
import { FormYapragiController } from '../../onizleme/FormYapragiController'

/** In points: small areas are shown larger than on the board. */
const EN_BUYUK_HUCRE = 24

interface Onizlenen {
  readonly optikForm: OptikForm
  readonly onizlenen: OptikForm | undefined
}

const Resim = observer(({ c }: { c: Onizlenen }) => {
  // The initial function makes one controller per mount, which reads the current area through c.
  // The whole form stands in if the area becomes incomplete before the picture is taken away.
  const [yaprak] = useState(
    () =>
      new FormYapragiController(() => c.onizlenen ?? c.optikForm, {
        // Cuts the picture down to the area's box, or shows the sheet when there is no area.
        parca: ({ alanlar: [alan], sayfa }) => alan?.kutu ?? sayfa,
        yerlesik: true,
      }),
  )
  // These shape the canvas: 10 cells across give at most 240px, less where the screen is narrower.
  const { genislik, yukseklik } = yaprak.parca
  return (
    <Cizilen yaprak={yaprak}>
      <canvas
        ref={yaprak.baslat}
        aria-hidden
        style={{
          display: 'block',
          aspectRatio: `${genislik} / ${yukseklik}`,
          width: `min(100%, ${genislik * EN_BUYUK_HUCRE}px)`,
          marginInline: 'auto',
          backgroundColor: '#fff',
        }}
      />
    </Cizilen>
  )
})

/** The area as it will be printed. */
export const AlanOnizleme = observer(({ c }: { c: Onizlenen }) => (
  <div>
    <Typography color="primary" sx={{ fontWeight: 500, marginBlockEnd: 1 }}>
      {yazi('onizleme')}
    </Typography>
    {c.onizlenen && <Resim c={c} />}
  </div>
))
