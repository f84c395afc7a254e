import { hataKaydet } from '../hatalar'

type Baytlar = Uint8Array<ArrayBuffer>

/** A part of a picture, in its own pixels. */
export interface Kesit {
  x: number
  y: number
  genislik: number
  yukseklik: number
}

interface Cikti {
  bicim?: 'png' | 'jpeg'
  /** Of a JPEG, up to 100. */
  kalite?: number
}

async function ciz(
  kaynak: CanvasImageSource,
  { x, y, genislik, yukseklik }: Kesit,
  hedefGenislik: number,
  { bicim = 'png', kalite = 80 }: Cikti,
): Promise<Baytlar> {
  const tuval = new OffscreenCanvas(
    hedefGenislik,
    Math.max(1, Math.trunc((yukseklik * hedefGenislik) / genislik)),
  )
  const cizim = tuval.getContext('2d')!
  cizim.imageSmoothingQuality = 'high'
  if (bicim === 'jpeg') {
    // What is transparent would turn black.
    cizim.fillStyle = '#fff'
    cizim.fillRect(0, 0, tuval.width, tuval.height)
  }
  cizim.drawImage(kaynak, x, y, genislik, yukseklik, 0, 0, tuval.width, tuval.height)
  const dosya = await tuval.convertToBlob({ type: `image/${bicim}`, quality: kalite / 100 })
  return new Uint8Array(await dosya.arrayBuffer())
}

export const ResimHelper = {
  /** The picture at this width; nothing when there is none or it can't be read. */
  async yenidenBoyutlandir(
    resim: Baytlar | null | undefined,
    genislik: number,
    { darsaBirak = true, ...cikti }: Cikti & { darsaBirak?: boolean } = {},
  ): Promise<Baytlar | undefined> {
    if (!resim) return undefined
    try {
      const goruntu = await createImageBitmap(new Blob([resim]))
      if (darsaBirak && goruntu.width <= genislik) return resim
      const tumu = { x: 0, y: 0, genislik: goruntu.width, yukseklik: goruntu.height }
      return await ciz(goruntu, tumu, genislik, cikti)
    } catch (hata) {
      hataKaydet(hata, 'ResimHelper')
      return undefined
    }
  },

  /**
   * A part of a picture that is shown on the screen, no wider than this. Cut and made small at once: at full size
   * a part of a large photograph is more than some phones can draw.
   */
  kirp: (resim: CanvasImageSource, kesit: Kesit, enGenis: number): Promise<Baytlar> =>
    ciz(resim, kesit, Math.min(Math.round(kesit.genislik), enGenis), { bicim: 'jpeg' }),
}
