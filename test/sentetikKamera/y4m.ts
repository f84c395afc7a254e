import type { Resim } from './resim'

/** A film of one frame, which a browser can take for its camera. */
export function y4mYap({ genislik, yukseklik, noktalar }: Resim): Buffer {
  const renksiz = Buffer.alloc(noktalar.length / 2, 128)
  const baslik = `YUV4MPEG2 W${genislik} H${yukseklik} F30:1 Ip A1:1 C420jpeg\nFRAME\n`
  return Buffer.concat([Buffer.from(baslik), noktalar, renksiz])
}
