import { readFile } from 'node:fs/promises'
import { type Canvas, createCanvas, GlobalFonts, loadImage, Path2D } from '@napi-rs/canvas'
import { paket } from '../src/platform/varliklar'

// What a browser has for drawing, so that the same code draws in unit tests.

class TuvalYerine {
  constructor(genislik: number, yukseklik: number) {
    const tuval = createCanvas(genislik, yukseklik)
    const convertToBlob = async ({ type = 'image/png' } = {}) => {
      // Whatever is not PNG is encoded as JPEG, yet the blob keeps the type that was asked for.
      const baytlar = type === 'image/png' ? await tuval.encode('png') : await tuval.encode('jpeg')
      return new Blob([new Uint8Array(baytlar)], { type })
    }
    // biome-ignore lint/correctness/noConstructorReturn: callers use it as the canvas
    return Object.assign(tuval, { convertToBlob })
  }
}
class YaziYuzuYerine {
  constructor(ad: string, baytlar: Uint8Array) {
    GlobalFonts.register(Buffer.from(baytlar), ad)
  }
  async load() {
    return this
  }
}
Object.assign(globalThis, {
  OffscreenCanvas: TuvalYerine,
  Path2D,
  FontFace: YaziYuzuYerine,
  fonts: { add() {} },
  createImageBitmap: async (kaynak: Blob | Canvas) => {
    const baytlar =
      kaynak instanceof Blob ? await kaynak.arrayBuffer() : kaynak.toBuffer('image/png')
    // Browser code may call `close` on a bitmap; the loaded image gets an empty one.
    return Object.assign(await loadImage(baytlar), { close() {} })
  },
})
// The dot makes an address such as `/a.ttf` a path below the working directory.
paket.oku = async adres => new Uint8Array(await readFile(`.${adres}`))
