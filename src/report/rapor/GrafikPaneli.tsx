/*
 * Shows the charts of a report in a scrolling list below two rows of icon buttons. A button writes
 * its setting under the owner number of the report's kind. The drawing code is read through an
 * Okuma, and the list appears once Okunan can hand over `ekranaCiz`. The list keeps only the cards
 * in and near sight in the page, placing each by its calculated start.
 */
import AreaChartOutlined from '@mui/icons-material/AreaChartOutlined'
import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import DarkModeOutlined from '@mui/icons-material/DarkModeOutlined'
import LightModeOutlined from '@mui/icons-material/LightModeOutlined'
import PieChartOutlined from '@mui/icons-material/PieChartOutlined'
import ShowChartOutlined from '@mui/icons-material/ShowChartOutlined'
import StackedBarChartOutlined from '@mui/icons-material/StackedBarChartOutlined'
import type { SvgIcon } from '@mui/material'
import { Box, ToggleButton, ToggleButtonGroup } from '@mui/material'
import { useVirtualizer } from '@tanstack/react-virtual'
import { observer } from 'mobx-react-lite'
import { type ComponentProps, useRef, useState } from 'react'
import { metinOku } from '../../common/ayarlar/katalog'
import { Okuma } from '../../common/Okuma'
import { Okunan } from '../../common/sayfa/Okunan'
import { grafikKodu } from '../charts/grafikKodu'
import { raporAyarlari } from '../raporAyarlari'
import { Grafik, KART_BOYU } from './Grafik'
import type { RaporController } from './RaporController'

/**
 * The stored value is the index here, so the order must follow the values of the setting. A new
 * icon in the middle would shift those after it.
 */
const TURLER = [
  ShowChartOutlined,
  AreaChartOutlined,
  BarChartOutlined,
  StackedBarChartOutlined,
  PieChartOutlined,
]
/** By their stored values. */
const SITILLER = [DarkModeOutlined, LightModeOutlined]

interface SecimOzellikleri {
  ayar: typeof raporAyarlari.grafikTuru | typeof raporAyarlari.sitil
  /**
   * Used both to read and to write, so the button shown as pressed belongs to the value that a
   * click changes.
   */
  sahip: number
  ikonlar: readonly (typeof SvgIcon)[]
}

/**
 * An exclusive group reports null when the pressed button is pressed again. That is ignored, so a
 * choice can be changed but not removed.
 */
const IkonluSecim = observer(({ ayar, sahip, ikonlar }: SecimOzellikleri) => (
  <ToggleButtonGroup
    exclusive
    size="small"
    aria-label={metinOku(ayar.baslik)}
    value={ayar.oku(sahip)}
    onChange={(_, deger: number | null) => deger !== null && ayar.yaz(deger, sahip)}
  >
    {ayar.secenekler.map(([deger, metin]) => {
      // Each value of the setting needs an icon at its index: undefined can't be rendered as a
      // component.
      const Ikon = ikonlar[deger]!
      return (
        <ToggleButton
          key={deger}
          value={deger}
          aria-label={metinOku(metin)}
          sx={{ minWidth: 48, minHeight: 48 }}
        >
          <Ikon />
        </ToggleButton>
      )
    })}
  </ToggleButtonGroup>
))

const BOSLUK = 8

interface GrafiklerOzellikleri extends Pick<ComponentProps<typeof Grafik>, 'ekranaCiz'> {
  c: RaporController
}

/** Only those in sight are there: a school's students have thousands. */
const Grafikler = observer(({ c, ekranaCiz }: GrafiklerOzellikleri) => {
  const kap = useRef<HTMLDivElement>(null)
  const { grafikler } = c
  // The report must be there before this is rendered. Without one `grafikler` would just be empty,
  // but this line would throw.
  const { secenekler } = c.rapor!
  // Three charts of 368 pixels take 8 + 3 × 368 + 2 × 8 + 8 = 1136 in height, and the third starts
  // at 8 + 2 × 376 = 760.
  const liste = useVirtualizer({
    count: grafikler.length,
    // Asked for later, as the ref is still null during the first render.
    getScrollElement: () => kap.current,
    // Cards are not measured afterwards, so this is their final height. If Grafik grows without
    // KART_BOYU, cards will overlap.
    estimateSize: () => KART_BOYU,
    gap: BOSLUK,
    paddingStart: BOSLUK,
    paddingEnd: BOSLUK,
    overscan: 1,
  })
  return (
    // By keyboard only what has the focus is scrolled.
    <Box ref={kap} tabIndex={0} sx={{ flex: 1, overflow: 'auto' }}>
      <Box sx={{ position: 'relative', height: liste.getTotalSize() }}>
        {liste.getVirtualItems().map(({ index, start }) => (
          <Box
            key={index}
            style={{ top: start }}
            sx={{ position: 'absolute', insetInline: BOSLUK }}
          >
            <Grafik tanim={grafikler[index]!} secenekler={secenekler} ekranaCiz={ekranaCiz} />
          </Box>
        ))}
      </Box>
    </Box>
  )
})

/** All charts of a report, with the choice of their kind and colours above them. */
export const GrafikPaneli = observer(({ c }: { c: RaporController }) => {
  const { sahip } = c.tur
  // The function form makes one Okuma for as long as the panel stands. Made directly in the body,
  // each render would bring a new one.
  const [kod] = useState(() => new Okuma(grafikKodu))
  return (
    <Box sx={{ flex: 1, minHeight: 0, display: 'flex', flexDirection: 'column' }}>
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          justifyContent: 'space-between',
          gap: 1,
          padding: 1,
          borderBottom: 1,
          borderColor: 'divider',
        }}
      >
        <IkonluSecim ayar={raporAyarlari.grafikTuru} sahip={sahip} ikonlar={TURLER} />
        <IkonluSecim ayar={raporAyarlari.sitil} sahip={sahip} ikonlar={SITILLER} />
      </Box>
      <Okunan okuma={kod}>{({ ekranaCiz }) => <Grafikler c={c} ekranaCiz={ekranaCiz} />}</Okunan>
    </Box>
  )
})
