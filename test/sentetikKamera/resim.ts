/*
 * Holds grey pictures row by row from the top, and packs them into PNG files with nothing but
 * zlib. Each chunk carries its own checksum, reckoned with a table that is built once on loading.
 */
import { deflateSync } from 'node:zlib'

/** A grey picture, one byte a point. */
export interface Resim {
  readonly genislik: number
  readonly yukseklik: number
  readonly noktalar: Uint8Array
}

export const yeniResim = (genislik: number, yukseklik: number, deger = 0): Resim => ({
  genislik,
  yukseklik,
  noktalar: new Uint8Array(genislik * yukseklik).fill(deger),
})

const crcTablosu = Int32Array.from({ length: 256 }, (_, i) => {
  let c = i
  for (let k = 0; k < 8; k++) c = c & 1 ? (c >>> 1) ^ 0xedb88320 : c >>> 1
  return c
})

/** For looking at it. */
export function pngYap({ genislik, yukseklik, noktalar }: Resim): Buffer {
  const parca = (tur: string, icerik: Buffer) => {
    const govde = Buffer.concat([Buffer.from(tur), icerik])
    // Covers type and content, but not the length. `~` gives a signed number, hence `writeInt32BE`
    // below.
    const crc = ~govde.reduce((c, b) => crcTablosu[(c ^ b) & 255]! ^ (c >>> 8), -1)
    const [boy, son] = [Buffer.alloc(4), Buffer.alloc(4)]
    boy.writeUInt32BE(icerik.length)
    son.writeInt32BE(crc)
    return Buffer.concat([boy, govde, son])
  }
  const baslik = Buffer.alloc(13)
  baslik.writeUInt32BE(genislik, 0)
  baslik.writeUInt32BE(yukseklik, 4)
  baslik.set([8, 0, 0, 0, 0], 8)
  // One more byte before each row, left at 0, tells PNG that the row is unfiltered. With a width
  // of 3, the points of row 1 start at byte 5.
  const satirlar = Buffer.alloc((genislik + 1) * yukseklik)
  for (let y = 0; y < yukseklik; y++)
    satirlar.set(noktalar.subarray(y * genislik, (y + 1) * genislik), y * (genislik + 1) + 1)
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    parca('IHDR', baslik),
    parca('IDAT', deflateSync(satirlar)),
    parca('IEND', Buffer.alloc(0)),
  ])
}
