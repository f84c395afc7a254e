/** Light as it falls on the sensor: 1 is what white paper sends at the brightest place. */
export interface IsikResmi {
  readonly genislik: number
  readonly yukseklik: number
  readonly noktalar: Float32Array
}

/** How a lens smears each place, in points of the picture. */
export interface Yayilma {
  /** Across the disc that is left of a point out of focus. */
  readonly disk: number
  /** The way that the hand goes while the picture is taken. */
  readonly yol: number
  readonly yon: number
}

/**
 * No phone is sharper than this: its lens, the colours that are guessed from neighbours and the smaller size of a frame
 * take their share.
 */
const EN_KESKIN = 1.8
/** A large disc is even enough with so many places in it. */
const EN_COK_NOKTA = 250
const ALTIN_ACI = Math.PI * (3 - Math.sqrt(5))

/** The share of a place's light that goes to a point so far beside it. */
interface Pay {
  readonly x: number
  readonly y: number
  readonly pay: number
}

function yayilanlar({ disk, yol, yon }: Yayilma): Pay[] {
  const yaricap = Math.hypot(EN_KESKIN, disk) / 2
  const uzak = Math.ceil(yaricap + yol / 2) + 1
  const en = 2 * uzak + 1
  const paylar = new Float64Array(en * en)
  const disktekiler = Math.min(EN_COK_NOKTA, Math.ceil(12 + 12 * yaricap ** 2))
  const yoldakiler = Math.ceil(yol * 2) + 1
  for (let i = 0; i < disktekiler; i++)
    for (let j = 0; j < yoldakiler; j++) {
      const r = yaricap * Math.sqrt((i + 0.5) / disktekiler)
      const t = ((j + 0.5) / yoldakiler - 0.5) * yol
      const x = uzak + r * Math.cos(i * ALTIN_ACI) + t * Math.cos(yon)
      const y = uzak + r * Math.sin(i * ALTIN_ACI) + t * Math.sin(yon)
      const [a, b] = [Math.floor(x), Math.floor(y)]
      const [u, v] = [x - a, y - b]
      const k = b * en + a
      paylar[k]! += (1 - u) * (1 - v)
      paylar[k + 1]! += u * (1 - v)
      paylar[k + en]! += (1 - u) * v
      paylar[k + en + 1]! += u * v
    }
  const enAz = Math.max(...paylar) / 50
  const gorunenler = [...paylar.entries()].filter(([, pay]) => pay > enAz)
  const toplam = gorunenler.reduce((t, [, pay]) => t + pay, 0)
  return gorunenler.map(([k, pay]) => ({
    x: (k % en) - uzak,
    y: Math.trunc(k / en) - uzak,
    pay: pay / toplam,
  }))
}

let bulanik = new Float32Array()

/** What the sensor gets of the light before the lens. It is good until the next picture is taken. */
export function merceklenGec(
  { genislik, yukseklik, noktalar }: IsikResmi,
  yayilma: Yayilma,
): IsikResmi {
  if (bulanik.length !== noktalar.length) bulanik = new Float32Array(noktalar.length)
  const hepsi = yayilanlar(yayilma)
  const kenar = Math.max(...hepsi.map(({ x }) => Math.abs(x)))
  bulanik.fill(0)
  // Four at a time, since reading and writing takes longer than reckoning.
  while (hepsi.length % 4) hepsi.push({ x: 0, y: 0, pay: 0 })
  for (let j = 0; j < hepsi.length; j += 4) {
    const [a, b, c, d] = hepsi.slice(j) as [Pay, Pay, Pay, Pay]
    const [pa, pb, pc, pd] = [a.pay, b.pay, c.pay, d.pay]
    for (let y = 0; y < yukseklik; y++) {
      // Beyond the picture it goes on as at its edge.
      const yer = (pay: Pay) => Math.min(yukseklik - 1, Math.max(0, y + pay.y)) * genislik + pay.x
      const [ka, kb, kc, kd] = [yer(a), yer(b), yer(c), yer(d)]
      const satir = y * genislik
      for (let x = kenar; x < genislik - kenar; x++)
        bulanik[satir + x]! +=
          pa * noktalar[ka + x]! +
          pb * noktalar[kb + x]! +
          pc * noktalar[kc + x]! +
          pd * noktalar[kd + x]!
    }
  }
  for (let satir = 0; satir < bulanik.length; satir += genislik) {
    const [sol, sag] = [satir + kenar, satir + genislik - kenar]
    bulanik.fill(bulanik[sol]!, satir, sol).fill(bulanik[sag - 1]!, sag, satir + genislik)
  }
  return { genislik, yukseklik, noktalar: bulanik }
}
