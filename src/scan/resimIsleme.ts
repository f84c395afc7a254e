import type { GriResim } from '../platform/resimler'

/** Makes another picture of one, in which some things are easier to see. */
export type ResimIslemi = (resim: GriResim) => GriResim

const yeniNoktalar = (resim: GriResim, noktalar: Uint8Array): GriResim => ({ ...resim, noktalar })

/** Of so many points one is looked at, and this share of them may be neither black nor white. */
const BAKILAN = 97
const EN_COK_GRI = 0.25
const EN_AZ_SIYAH = 0.004

/** Whether a scanner or an app has left hardly more than black and white. */
export function siyahBeyazMi({ noktalar }: GriResim): boolean {
  let [siyah, gri, hepsi] = [0, 0, 0]
  for (let i = 0; i < noktalar.length; i += BAKILAN, hepsi++) {
    const ton = noktalar[i]!
    if (ton < 16) siyah++
    else if (ton < 240) gri++
  }
  return siyah > hepsi * EN_AZ_SIYAH && gri < hepsi * EN_COK_GRI
}

/** Each point becomes the mean of those around it, by 1, 2, 1 across and down. */
export const yumusat: ResimIslemi = resim => {
  const { genislik, yukseklik, noktalar } = resim
  const sonuc = new Uint8Array(noktalar.length)
  for (let y = 0; y < yukseklik; y++) {
    let orta = y * genislik
    let ust = y > 0 ? orta - genislik : orta
    let alt = y + 1 < yukseklik ? orta + genislik : orta
    const son = orta + genislik - 1
    // Three columns next to each other, of which the left one goes and a new one comes at each step.
    let bu = noktalar[ust]! + 2 * noktalar[orta]! + noktalar[alt]!
    let sol = bu
    while (orta < son) {
      const sag = noktalar[++ust]! + 2 * noktalar[orta + 1]! + noktalar[++alt]!
      sonuc[orta++] = (sol + 2 * bu + sag + 8) >> 4
      sol = bu
      bu = sag
    }
    sonuc[son] = (sol + 3 * bu + 8) >> 4
  }
  return yeniNoktalar(resim, sonuc)
}

/** Makes it smaller: to this share of its sides, a half at least. */
export const kucult =
  (oran: number): ResimIslemi =>
  ({ genislik, yukseklik, noktalar }) => {
    const [en, boy] = [Math.floor(genislik * oran), Math.floor(yukseklik * oran)]
    const sonuc = new Uint8Array(en * boy)
    // Between which points each one lies, in 256ths.
    const yerler = (kac: number, son: number) =>
      Int32Array.from({ length: kac }, (_, i) =>
        Math.min(Math.max(((i + 0.5) / oran - 0.5) * 256, 0), son * 256 - 257),
      )
    const [xler, yler] = [yerler(en, genislik), yerler(boy, yukseklik)]
    for (let y = 0, i = 0; y < boy; y++) {
      const asagi = yler[y]! & 255
      const satir = (yler[y]! >> 8) * genislik
      for (let x = 0; x < en; x++, i++) {
        const yana = xler[x]! & 255
        const k = satir + (xler[x]! >> 8)
        const ust = noktalar[k]! * (256 - yana) + noktalar[k + 1]! * yana
        const alt = noktalar[k + genislik]! * (256 - yana) + noktalar[k + genislik + 1]! * yana
        sonuc[i] = (ust * (256 - asagi) + alt * asagi + 32768) >> 16
      }
    }
    return { genislik: en, yukseklik: boy, noktalar: sonuc }
  }

/** Lifts what is dark most. */
export const aydinlat: ResimIslemi = resim => {
  const tonlar = Uint8Array.from({ length: 256 }, (_, ton) => 255 * (ton / 255) ** 0.6)
  return yeniNoktalar(
    resim,
    resim.noktalar.map(ton => tonlar[ton]!),
  )
}

/** Adds to each point what it differs by from those around it. */
export const keskinlestir: ResimIslemi = resim => {
  const cevre = yumusat(yumusat(resim)).noktalar
  const sonuc = new Uint8ClampedArray(cevre.length)
  for (let i = 0; i < cevre.length; i++)
    sonuc[i] = resim.noktalar[i]! + 2 * (resim.noktalar[i]! - cevre[i]!)
  return yeniNoktalar(resim, new Uint8Array(sonuc.buffer))
}

/** Places along the longer side at which the light is measured. */
const ISIK_YERLERI = 40
/** This share of the points around such a place is at least as light as the paper there. */
const KAGIT_PAYI = 0.15
/** How bright dark paper becomes, and what is too dark for paper. */
const KAGIT = 200
const EN_KOYU_KAGIT = 20

/** Makes paper bright everywhere, also in a shadow. What is brighter stays so: a reflection must still be seen as one. */
export const isigiEsitle: ResimIslemi = resim => {
  const { genislik, yukseklik, noktalar } = resim
  const boy = Math.ceil(Math.max(genislik, yukseklik) / ISIK_YERLERI)
  const [sutun, satir] = [Math.ceil(genislik / boy) + 1, Math.ceil(yukseklik / boy) + 1]
  const katlar = new Float32Array(sutun * satir)
  const sayilar = new Uint32Array(256)
  for (let j = 0; j < satir; j++)
    for (let i = 0; i < sutun; i++) {
      sayilar.fill(0)
      const [ust, alt] = [Math.max(0, (j - 1) * boy), Math.min(yukseklik, (j + 1) * boy)]
      const [sol, sag] = [Math.max(0, (i - 1) * boy), Math.min(genislik, (i + 1) * boy)]
      let aranan = 0
      for (let y = ust; y < alt; y += 2)
        for (let x = sol; x < sag; x += 2) {
          sayilar[noktalar[y * genislik + x]!]!++
          aranan += KAGIT_PAYI
        }
      let kagit = 255
      for (let t = sayilar[255]!; t < aranan && kagit > EN_KOYU_KAGIT; t += sayilar[kagit]!) kagit--
      katlar[j * sutun + i] = Math.max(1, KAGIT / kagit)
    }
  const sonuc = new Uint8Array(noktalar.length)
  const satirdaki = new Float32Array(sutun)
  for (let y = 0, k = 0; y < yukseklik; y++) {
    const j = Math.trunc(y / boy)
    for (let i = 0; i < sutun; i++) {
      const ust = katlar[j * sutun + i]!
      satirdaki[i] = ust + (katlar[(j + 1) * sutun + i]! - ust) * ((y % boy) / boy)
    }
    for (let i = 0, x = 0; x < genislik; i++) {
      const adim = (satirdaki[i + 1]! - satirdaki[i]!) / boy
      let kat = satirdaki[i]!
      for (const son = Math.min(x + boy, genislik); x < son; x++, k++, kat += adim)
        sonuc[k] = Math.min(255, noktalar[k]! * kat + 0.5)
    }
  }
  return yeniNoktalar(resim, sonuc)
}
