import ImageOutlined from '@mui/icons-material/ImageOutlined'
import { Box, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { yazi } from '../../i18n/metinler'
import { sagdanSolaMi } from '../../i18n/yerel'
import { grafikMetni, grafikSecenegi, kartRenkleri } from '../charts/grafikSecenegi'
import type { GrafikVerisi } from '../charts/grafikVerisi'
import { grafigiResimYap } from './grafikResmi'

const YUKSEKLIK = 320
/** Drawn a little before they come into sight. */
const PAY = '300px 0px'

/** A chart. It is only there while it is in sight, since a report may have hundreds. */
export const Grafik = observer(({ veri }: { veri: GrafikVerisi }) => {
  const kap = useRef<HTMLDivElement>(null)
  const sagdanSola = sagdanSolaMi()
  useEffect(() => {
    const { current: eleman } = kap
    if (!eleman) return
    let kaldir: (() => void) | undefined
    let gorunur = false
    const ciz = async () => {
      const { ekranaCiz } = await import('../charts/grafikCizimi')
      if (gorunur && !kaldir) kaldir = ekranaCiz(eleman, grafikSecenegi(veri, sagdanSola))
    }
    const izleyici = new IntersectionObserver(
      ([giris]) => {
        gorunur = giris!.isIntersecting
        if (gorunur) void ciz()
        else {
          kaldir?.()
          kaldir = undefined
        }
      },
      { rootMargin: PAY },
    )
    izleyici.observe(eleman)
    return () => {
      gorunur = false
      izleyici.disconnect()
      kaldir?.()
    }
  }, [veri, sagdanSola])
  const { zemin, yazi: yaziRengi } = kartRenkleri(veri)
  return (
    <Box sx={{ margin: 1, borderRadius: '18px', overflow: 'hidden', bgcolor: zemin }}>
      {/* It is mirrored already. From right to left its texts would stand on the wrong side of their places. */}
      <Box
        ref={kap}
        dir="ltr"
        role="img"
        aria-label={grafikMetni(veri)}
        sx={{ height: YUKSEKLIK }}
      />
      <Box sx={{ display: 'flex', justifyContent: 'end' }}>
        <IconButton
          aria-label={`${yazi('resim')} ${veri.baslik}`}
          onClick={() => grafigiResimYap(veri)}
          sx={{ width: 48, height: 48, color: yaziRengi }}
        >
          <ImageOutlined />
        </IconButton>
      </Box>
    </Box>
  )
})
