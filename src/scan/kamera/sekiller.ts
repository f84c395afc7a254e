import type { Nokta } from '../../document/kutu'
import type { KareOlcusu } from '../../platform/kamera'
import type { Dortgen } from '../bellekDuzeni'

/**
 * Leads from a point of the frame to where the preview shows it: turned as the frame says, and enlarged until it
 * covers the screen, in whose middle it stands.
 */
export function onizlemeyeTasi(
  { genislik, yukseklik, donus }: KareOlcusu,
  ekran: { readonly genislik: number; readonly yukseklik: number },
): (nokta: Nokta) => Nokta {
  const yan = donus % 180 !== 0
  const gorunen = yan ? { x: yukseklik, y: genislik } : { x: genislik, y: yukseklik }
  const olcek = Math.max(ekran.genislik / gorunen.x, ekran.yukseklik / gorunen.y)
  const dondur = ({ x, y }: Nokta): Nokta => {
    if (donus === 90) return { x: yukseklik - y, y: x }
    if (donus === 180) return { x: genislik - x, y: yukseklik - y }
    if (donus === 270) return { x: y, y: genislik - x }
    return { x, y }
  }
  return nokta => {
    const { x, y } = dondur(nokta)
    return {
      x: (x - gorunen.x / 2) * olcek + ekran.genislik / 2,
      y: (y - gorunen.y / 2) * olcek + ekran.yukseklik / 2,
    }
  }
}

export const koseler = (dortgen: Dortgen): Nokta[] =>
  [0, 2, 4, 6].map(i => ({ x: dortgen[i]!, y: dortgen[i + 1]! }))
