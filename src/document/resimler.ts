import type { Adim, ResimAdimi } from './adimlar'
import { type Boyut, type Kutu, kutuMerkezi } from './kutu'

/** A picture as large as it is printed, for canvas and PDF. */
export interface AcikResim {
  readonly kutu: Kutu
  /** None when the picture goes into a PDF as it is. */
  readonly tuval?: OffscreenCanvas
  readonly jpeg: ArrayBuffer
}

/** The long side of an A4 page with 300 pixels to the inch. */
const SAYFA_PIKSELI = 3508

async function resmiAc({ baytlar, kutu, dik }: ResimAdimi, olcek: number): Promise<AcikResim> {
  const resim = await createImageBitmap(new Blob([baytlar as BlobPart]))
  const [en, boy] = dik ? [resim.height, resim.width] : [resim.width, resim.height]
  const oran = Math.min(kutu.genislik / en, kutu.yukseklik / boy)
  const [genislik, yukseklik] = [en * oran, boy * oran]
  const tuval = new OffscreenCanvas(Math.ceil(genislik * olcek), Math.ceil(yukseklik * olcek))
  const { width, height } = tuval
  const kalem = tuval.getContext('2d')!
  if (dik) kalem.transform(0, -1, 1, 0, 0, height)
  kalem.drawImage(resim, 0, 0, dik ? height : width, dik ? width : height)
  resim.close()
  const jpeg = await tuval.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
  const merkez = kutuMerkezi(kutu)
  return {
    kutu: { x: merkez.x - genislik / 2, y: merkez.y - yukseklik / 2, genislik, yukseklik },
    tuval,
    jpeg: await jpeg.arrayBuffer(),
  }
}

/** The pictures of a drawing that can be read, for a PDF or for the screen. */
export async function resimleriAc(
  adimlar: readonly Adim[],
  { genislik, yukseklik }: Boyut,
  pdf: boolean,
): Promise<Map<Adim, AcikResim>> {
  const acilanlar = new Map<Adim, AcikResim>()
  const olcek = SAYFA_PIKSELI / Math.max(genislik, yukseklik)
  for (const adim of adimlar)
    if (adim.tur === 'resim')
      try {
        acilanlar.set(
          adim,
          pdf && adim.baytlar instanceof Blob && !adim.dik
            ? { kutu: adim.kutu, jpeg: await adim.baytlar.arrayBuffer() }
            : await resmiAc(adim, olcek),
        )
      } catch (hata) {
        // One bad photo must not keep back the papers of a class.
        console.warn(hata)
      }
  return acilanlar
}
