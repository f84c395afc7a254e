import { icKutu, type Kutu, kutuMerkezi } from '../formYerlesimi'
import type { Adim } from './adimlar'

/** A student's photo as large as it is printed, for canvas and PDF. */
export interface Fotograf {
  readonly tuval: OffscreenCanvas
  readonly jpeg: ArrayBuffer
}

/** Pixels per cell: 300 to the inch on an A4 sheet. */
const OLCEK = 56

/** The photo in the middle of its box, whole and as large as it can be. */
export async function fotografYerlestir(baytlar: Uint8Array, kutu: Kutu): Promise<Adim[]> {
  const resim = await createImageBitmap(new Blob([baytlar as BlobPart]))
  const oran = Math.min(kutu.genislik / resim.width, kutu.yukseklik / resim.height)
  const [genislik, yukseklik] = [resim.width * oran, resim.height * oran]
  const tuval = new OffscreenCanvas(Math.ceil(genislik * OLCEK), Math.ceil(yukseklik * OLCEK))
  tuval.getContext('2d')!.drawImage(resim, 0, 0, tuval.width, tuval.height)
  const jpeg = await tuval.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
  const merkez = kutuMerkezi(kutu)
  return [
    // The box says what belongs into it.
    { tur: 'kutu', kutu: icKutu(kutu, 0.05), dolgu: '#ffffff' },
    {
      tur: 'resim',
      kutu: { x: merkez.x - genislik / 2, y: merkez.y - yukseklik / 2, genislik, yukseklik },
      resim: { tuval, jpeg: await jpeg.arrayBuffer() },
    },
  ]
}
