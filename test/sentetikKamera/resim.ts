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

/** One side of a bell curve in 256ths, from the middle on. */
function canEgrisi(sigma: number): Int32Array {
  const yarim = Array.from({ length: Math.max(2, Math.ceil(sigma * 2)) + 1 }, (_, i) =>
    Math.exp((-i * i) / (2 * sigma ** 2)),
  )
  const toplam = yarim.reduce((t, a) => t + 2 * a, -1)
  const egri = Int32Array.from(yarim, a => Math.round((a / toplam) * 256))
  egri[0] = 256 - 2 * egri.subarray(1).reduce((t, a) => t + a, 0)
  return egri
}

export function bulandir(
  { genislik, yukseklik, noktalar }: Resim,
  sigmaX: number,
  sigmaY: number,
): Resim {
  const sonuc = yeniResim(genislik, yukseklik)
  const yatay = canEgrisi(sigmaX)
  const dikey = canEgrisi(sigmaY)
  const [y0, y1, y2] = yatay as unknown as [number, number, number]
  const [d0, d1, d2] = dikey as unknown as [number, number, number]
  const pay = yatay.length
  const satir = new Int32Array(genislik + 2 * pay)
  const bas = (y: number) => Math.min(yukseklik - 1, Math.max(0, y)) * genislik
  for (let y = 0; y < yukseklik; y++) {
    const [a, b, c, d, e] = [bas(y - 2), bas(y - 1), bas(y), bas(y + 1), bas(y + 2)]
    for (let x = 0; x < genislik; x++)
      satir[x + pay] =
        d0 * noktalar[c + x]! +
        d1 * (noktalar[b + x]! + noktalar[d + x]!) +
        d2 * (noktalar[a + x]! + noktalar[e + x]!)
    for (let r = 3; r < dikey.length; r++) {
      const [ust, alt, agirlik] = [bas(y - r), bas(y + r), dikey[r]!]
      for (let x = 0; x < genislik; x++)
        satir[x + pay]! += agirlik * (noktalar[ust + x]! + noktalar[alt + x]!)
    }
    satir.fill(satir[pay]!, 0, pay)
    satir.fill(satir[pay + genislik - 1]!, pay + genislik)
    for (let x = pay, n = c; x < pay + genislik; x++, n++) {
      let toplam =
        y0 * satir[x]! + y1 * (satir[x - 1]! + satir[x + 1]!) + y2 * (satir[x - 2]! + satir[x + 2]!)
      for (let r = 3; r < pay; r++) toplam += yatay[r]! * (satir[x - r]! + satir[x + r]!)
      sonuc.noktalar[n] = (toplam + 32768) >> 16
    }
  }
  return sonuc
}

const crcTablosu = Int32Array.from({ length: 256 }, (_, i) => {
  let c = i
  for (let k = 0; k < 8; k++) c = c & 1 ? (c >>> 1) ^ 0xedb88320 : c >>> 1
  return c
})

/** For looking at it. */
export function pngYap({ genislik, yukseklik, noktalar }: Resim): Buffer {
  const parca = (tur: string, icerik: Buffer) => {
    const govde = Buffer.concat([Buffer.from(tur), icerik])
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
