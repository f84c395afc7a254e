import { BarChart, LineChart, PieChart } from 'echarts/charts'
import {
  GridComponent,
  LegendComponent,
  TitleComponent,
  TooltipComponent,
} from 'echarts/components'
import * as echarts from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'
import type { Adim } from '../../document/adimlar'
import type { Boyut } from '../../document/kutu'
import { sagdanSolaMi } from '../../i18n/yerel'
import { grafikSecenegi, kartRenkleri } from './grafikSecenegi'
import type { GrafikVerisi } from './grafikVerisi'
import { svgAdimlari } from './svgCizimi'

// Only the parts in use. This module is loaded with the first chart.
echarts.use([
  BarChart,
  LineChart,
  PieChart,
  GridComponent,
  LegendComponent,
  TitleComponent,
  TooltipComponent,
  SVGRenderer,
])

const KOSE = 18

/** A chart on its card, as steps of a drawing. */
export function grafikCiz(veri: GrafikVerisi, { genislik, yukseklik }: Boyut): Adim[] {
  const grafik = echarts.init(null, null, {
    renderer: 'svg',
    ssr: true,
    width: genislik,
    height: yukseklik,
  })
  try {
    grafik.setOption(grafikSecenegi(veri, sagdanSolaMi(), genislik))
    const kart = `M${KOSE} 0H${genislik - KOSE}A${KOSE} ${KOSE} 0 0 1 ${genislik} ${KOSE}V${yukseklik - KOSE}A${KOSE} ${KOSE} 0 0 1 ${genislik - KOSE} ${yukseklik}H${KOSE}A${KOSE} ${KOSE} 0 0 1 0 ${yukseklik - KOSE}V${KOSE}A${KOSE} ${KOSE} 0 0 1 ${KOSE} 0Z`
    return [
      { tur: 'yol', yol: kart, donusum: [1, 0, 0, 1, 0, 0], dolgu: kartRenkleri(veri).zemin },
      ...svgAdimlari(grafik.renderToSVGString(), { genislik, yukseklik }),
    ]
  } finally {
    // Without it a process never ends.
    grafik.dispose()
  }
}

/** Shows a chart in an element of the page; answers what takes it away again. */
export function ekranaCiz(
  eleman: HTMLElement,
  veri: GrafikVerisi,
  sagdanSola: boolean,
): () => void {
  const grafik = echarts.init(eleman, null, { renderer: 'svg' })
  const ciz = () => grafik.setOption(grafikSecenegi(veri, sagdanSola, eleman.clientWidth))
  ciz()
  let genislik = eleman.clientWidth
  const izleyici = new ResizeObserver(() => {
    if (eleman.clientWidth === genislik) return
    genislik = eleman.clientWidth
    grafik.resize()
    ciz()
  })
  izleyici.observe(eleman)
  return () => {
    izleyici.disconnect()
    grafik.dispose()
  }
}
