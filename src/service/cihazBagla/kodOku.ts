import decodeQR from 'qr/decode.js'
import { type Kare, kareyiKopyala, kareyiOlc } from '../../platform/kamera'

/** Rows may be longer than the picture is wide. */
function sikistir(baytlar: Uint8Array, satirBoyu: number, boy: number, yukseklik: number) {
  if (satirBoyu === boy) return baytlar.subarray(0, boy * yukseklik)
  const siki = new Uint8Array(boy * yukseklik)
  for (let y = 0; y < yukseklik; y++)
    siki.set(baytlar.subarray(y * satirBoyu, y * satirBoyu + boy), y * boy)
  return siki
}

/** The text of a code that the camera sees. Closes the frame. */
export async function kodOku(kare: Kare): Promise<string | undefined> {
  const { genislik: width } = kareyiOlc(kare)
  const goruntu =
    'duzlemler' in kare ? kare : await kareyiKopyala(kare, boyut => new Uint8Array(boyut))
  const { bicim, yukseklik: height, duzlemler } = goruntu
  const { baytlar, satirBoyu } = duzlemler[0]!
  const renkli = bicim === 'BGRA8888'
  const data = sikistir(baytlar, satirBoyu, renkli ? 4 * width : width, height)
  try {
    return decodeQR({ width, height, data }, { format: renkli ? 'BGRA' : 'I420' })
  } catch {
    return undefined
  }
}
