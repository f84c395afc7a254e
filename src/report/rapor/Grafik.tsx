import ImageOutlined from '@mui/icons-material/ImageOutlined'
import { Box, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useRef } from 'react'
import { yazi } from '../../i18n/metinler'
import { sagdanSolaMi } from '../../i18n/yerel'
import type { grafikKodu } from '../charts/grafikKodu'
import { grafikMetni, kartRenkleri } from '../charts/grafikSecenegi'
import { type GrafikTanimi, grafikYaz } from '../charts/grafikYaz'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { grafigiResimYap } from './grafikResmi'

const YUKSEKLIK = 320
const DUGME = 48
export const KART_BOYU = YUKSEKLIK + DUGME

interface GrafikOzellikleri {
  tanim: GrafikTanimi
  secenekler: RaporSecenekleri
  ekranaCiz: Awaited<ReturnType<typeof grafikKodu>>['ekranaCiz']
}

/** A chart on its card. */
export const Grafik = observer(({ tanim, secenekler, ekranaCiz }: GrafikOzellikleri) => {
  // A new one would be drawn anew each time something else scrolls into sight.
  const veri = useMemo(() => grafikYaz(tanim, secenekler), [tanim, secenekler])
  const kap = useRef<HTMLDivElement>(null)
  const sagdanSola = sagdanSolaMi()
  useEffect(() => {
    const { current: eleman } = kap
    return eleman ? ekranaCiz(eleman, veri, sagdanSola) : undefined
  }, [ekranaCiz, veri, sagdanSola])
  const { zemin, yazi: yaziRengi } = kartRenkleri(veri)
  return (
    <Box sx={{ borderRadius: '18px', overflow: 'hidden', bgcolor: zemin }}>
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
          sx={{ width: DUGME, height: DUGME, color: yaziRengi }}
        >
          <ImageOutlined />
        </IconButton>
      </Box>
    </Box>
  )
})
