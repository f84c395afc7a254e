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

/** One side of a bell curve, in 256ths. The middle counts for both sides. */
function canEgrisi(sigma: number): Int32Array {
  const yarim = Array.from({ length: Math.ceil(sigma * 2) + 1 }, (_, i) =>
    Math.exp((-i * i) / (2 * sigma ** 2)),
  )
  const toplam = yarim.reduce((t, a) => t + 2 * a, -1)
  const egri = Int32Array.from(yarim, a => Math.round((a / toplam) * 256))
  egri[0] = 128 - egri.subarray(1).reduce((t, a) => t + a, 0)
  return egri
}

export function bulandir(
  { genislik, yukseklik, noktalar }: Resim,
  sigmaX: number,
  sigmaY: number,
): Resim {
  const sonuc = yeniResim(genislik, yukseklik)
  const [yatay, dikey] = [canEgrisi(sigmaX), canEgrisi(sigmaY)]
  const pay = yatay.length
  const satir = new Int32Array(genislik + 2 * pay)
  const toplam = new Int32Array(genislik)
  for (let y = 0; y < yukseklik; y++) {
    satir.fill(0)
    for (let r = 0; r < dikey.length; r++) {
      const ust = Math.max(0, y - r) * genislik
      const alt = Math.min(yukseklik - 1, y + r) * genislik
      const agirlik = dikey[r]!
      for (let x = 0; x < genislik; x++)
        satir[x + pay]! += agirlik * (noktalar[ust + x]! + noktalar[alt + x]!)
    }
    satir.fill(satir[pay]!, 0, pay)
    satir.fill(satir[pay + genislik - 1]!, pay + genislik)
    toplam.fill(1 << 15)
    for (let r = 0; r < yatay.length; r++) {
      const agirlik = yatay[r]!
      const [sol, sag] = [pay - r, pay + r]
      for (let x = 0; x < genislik; x++) toplam[x]! += agirlik * (satir[x + sol]! + satir[x + sag]!)
    }
    const bas = y * genislik
    for (let x = 0; x < genislik; x++) sonuc.noktalar[bas + x] = toplam[x]! >> 16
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
