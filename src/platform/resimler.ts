/** A grey picture, one byte a point. */
export interface GriResim {
  readonly genislik: number
  readonly yukseklik: number
  readonly noktalar: Uint8Array
}

/** Some phones take photographs that are too large for their own browser. */
const EN_UZUN_KENAR = 4096

export interface Resimler {
  /** In pixels, without opening it; only for the page. 0 when it is no picture. */
  boyutOku(dosya: Blob): Promise<{ readonly genislik: number; readonly yukseklik: number }>
  /** How light each point of an image file is, upright as it is shown; none when it is no picture. */
  parlaklikOku(dosya: Blob): Promise<GriResim | undefined>
  griJpegYap(resim: GriResim): Promise<Blob>
}

function tuvalAc(genislik: number, yukseklik: number) {
  const tuval = new OffscreenCanvas(genislik, yukseklik)
  return { tuval, cizim: tuval.getContext('2d', { willReadFrequently: true, alpha: false })! }
}

export const resimler: Resimler = {
  async boyutOku(dosya) {
    const oge = new Image()
    const adres = URL.createObjectURL(dosya)
    await new Promise(bitti => {
      oge.onload = bitti
      oge.onerror = bitti
      // It is drawn nowhere, so browsers read only its beginning.
      oge.src = adres
    })
    URL.revokeObjectURL(adres)
    return { genislik: oge.naturalWidth, yukseklik: oge.naturalHeight }
  },
  async parlaklikOku(dosya) {
    const goruntu = await createImageBitmap(dosya).catch(() => undefined)
    if (!goruntu) return undefined
    const olcek = Math.min(1, EN_UZUN_KENAR / Math.max(goruntu.width, goruntu.height))
    const genislik = Math.round(goruntu.width * olcek)
    const yukseklik = Math.round(goruntu.height * olcek)
    const { cizim } = tuvalAc(genislik, yukseklik)
    cizim.drawImage(goruntu, 0, 0, genislik, yukseklik)
    goruntu.close()
    const renkler = cizim.getImageData(0, 0, genislik, yukseklik).data
    const noktalar = new Uint8Array(genislik * yukseklik)
    for (let i = 0, k = 0; i < noktalar.length; i++, k += 4)
      noktalar[i] = (renkler[k]! * 77 + renkler[k + 1]! * 150 + renkler[k + 2]! * 29) >> 8
    return { genislik, yukseklik, noktalar }
  },
  async griJpegYap({ genislik, yukseklik, noktalar }) {
    const { tuval, cizim } = tuvalAc(genislik, yukseklik)
    const veri = cizim.createImageData(genislik, yukseklik)
    const renkler = new Uint32Array(veri.data.buffer)
    for (let i = 0; i < noktalar.length; i++) renkler[i] = 0xff000000 | (noktalar[i]! * 0x10101)
    cizim.putImageData(veri, 0, 0)
    return tuval.convertToBlob({ type: 'image/jpeg', quality: 0.7 })
  },
}
