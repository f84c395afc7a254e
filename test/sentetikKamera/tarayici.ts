import type { Cekim } from './kamera'
import type { Rastgele } from './rastgele'
import type { Resim } from './resim'

/** Even light, no lens, and a lid as white as the paper. */
export const tarayici: Partial<Cekim> = {
  egim: 0,
  kivrim: 0,
  dengesizIsik: 0,
  golge: 0,
  perde: 0,
  kararma: 0,
  bukulme: 0,
  sis: 0.01,
  odaksizlik: 0.02,
  titreme: 0,
  pozlama: 0.96,
  aydinlatma: 0,
  sikistirma: 0,
}

/** Pencil and toner lie unevenly on the grain of paper, by this share of their darkness. */
const TANE = 0.25
/** Places along the longer side at which an app measures the paper's brightness. */
const KAGIT_YERLERI = 24

/** How bright the paper is at each point: in a corner of every place most of it is free. */
function kagidiBul({ genislik, yukseklik, noktalar }: Resim): (x: number, y: number) => number {
  const boy = Math.ceil(Math.max(genislik, yukseklik) / KAGIT_YERLERI)
  const sutun = Math.ceil(genislik / boy) + 1
  const yerler = new Float32Array(sutun * (Math.ceil(yukseklik / boy) + 1))
  for (let i = 0; i < yerler.length; i++) {
    const [x0, y0] = [(i % sutun) * boy, Math.trunc(i / sutun) * boy]
    const tonlar: number[] = []
    for (let y = Math.max(0, y0 - boy); y < Math.min(yukseklik, y0 + boy); y += 5)
      for (let x = Math.max(0, x0 - boy); x < Math.min(genislik, x0 + boy); x += 5)
        tonlar.push(noktalar[y * genislik + x]!)
    yerler[i] = tonlar.sort((a, b) => a - b)[Math.trunc(tonlar.length * 0.8)]!
  }
  return (x, y) => {
    const k = Math.trunc(y / boy) * sutun + Math.trunc(x / boy)
    const [u, v] = [(x % boy) / boy, (y % boy) / boy]
    const ust = yerler[k]! + u * (yerler[k + 1]! - yerler[k]!)
    const alt = yerler[k + sutun]! + u * (yerler[k + sutun + 1]! - yerler[k + sutun]!)
    return ust + v * (alt - ust)
  }
}

/**
 * Makes a picture black and white: a scanner by one limit for all of it, an app on a phone, `yerel`, by how bright the
 * paper is around each point. What is sent on is often made smaller, which leaves greys along the edges.
 */
export function siyahBeyazYap(resim: Resim, yerel: boolean, r: Rastgele): Resim {
  const { genislik, noktalar } = resim
  // Whoever scans sees at once when the print is gone, and takes another limit.
  const sinir = yerel ? r.aralik(0.72, 0.85) : r.aralik(0.55, 0.75)
  const kagit = yerel ? kagidiBul(resim) : () => 255
  const sonuc = noktalar.map((ton, i) => {
    const taneli = ton + (255 - ton) * TANE * r.cevresinde()
    return taneli < sinir * kagit(i % genislik, Math.trunc(i / genislik)) ? 0 : 255
  })
  if (r.sans(0.7)) return { ...resim, noktalar: sonuc }
  const komsular = [-1, 0, 1].flatMap(y => [-1, 0, 1].map(x => y * genislik + x))
  const yumusak = sonuc.map((_, i) => komsular.reduce((t, k) => t + (sonuc[i + k] ?? 255), 0) / 9)
  return { ...resim, noktalar: yumusak }
}
