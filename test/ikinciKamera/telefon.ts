import { createCanvas, ImageData } from '@napi-rs/canvas'
import type { Goruntu } from './dunya'
import { gecis, type Rastgele, sikistir } from './rastgele'

export interface Telefon {
  /** The opening of the lens in millimetres, and the distance that is sharp. */
  readonly aciklik: number
  readonly netlik: number
  /** How far the hand moves the picture while it is taken, in thousandths of its long side. */
  readonly titreme: number
  /** Electrons that white paper leaves in a point: the fewer, the more noise. */
  readonly elektron: number
  /** How light white paper becomes, 0 to 1 in linear light. */
  readonly pozlama: number
  /** Each point of the sensor sees one colour alone; video is made of several points. */
  readonly mozaik: boolean
  readonly parazitSilme: number
  readonly keskinlestirme: number
  /** How much dark places are lifted. */
  readonly golgeAcma: number
  readonly karsitlik: number
  /** Made white as by an app that scans papers. */
  readonly belgeKipi: boolean
}

/** What the best lens still spreads, in points of the sensor. */
const EN_KESKIN = 0.85

/** A blur that is a disc whose size depends on the distance, and the way of a hand that trembles. */
function bulanik(
  { en, boy, isik, uzaklik }: Goruntu,
  F: number,
  kat: number,
  t: Telefon,
  r: Rastgele,
) {
  const uzunKenar = Math.max(en, boy)
  const yon = r.ara(0, 2 * Math.PI)
  const bukum = r.sapma(1)
  const yaricap = (x: number, y: number) =>
    Math.hypot(EN_KESKIN * kat, 0.5 * t.aciklik * F * Math.abs(1 / uzaklik(x, y) - 1 / t.netlik))
  const kayma = (t.titreme / 1000) * uzunKenar
  const koseler = [0, en].flatMap(x => [0, boy].map(y => yaricap(x, y)))
  const NOKTA = Math.max(...koseler) + kayma < 2.5 ? 9 : 21
  const cikan = new Float32Array(isik)
  const pay = Math.ceil(Math.max(...koseler) + kayma) + 1
  const BLOK = 24
  const yerler = new Int32Array(NOKTA)
  for (let y = pay; y < boy - pay; y++)
    for (let x = pay; x < en - pay; x += BLOK) {
      const R = yaricap(x + BLOK / 2, y)
      for (let i = 0; i < NOKTA; i++) {
        const disk = R * Math.sqrt((i + 0.5) / NOKTA)
        // A point of the disc is no neighbour of the next one in time.
        const an = ((i * 8) % NOKTA) / (NOKTA - 1) - 0.5
        const yol = yon + bukum * an
        const dx = Math.round(disk * Math.cos(i * 2.4) + kayma * an * Math.cos(yol))
        const dy = Math.round(disk * Math.sin(i * 2.4) + kayma * an * Math.sin(yol))
        yerler[i] = 3 * (dy * en + dx)
      }
      const son = 3 * (y * en + Math.min(x + BLOK, en - pay))
      for (let k = 3 * (y * en + x); k < son; k++) {
        let toplam = 0
        for (let i = 0; i < NOKTA; i++) toplam += isik[k + yerler[i]!]!
        cikan[k] = toplam / NOKTA
      }
    }
  return cikan
}

function kucult(isik: Float32Array, en: number, boy: number, kat: number) {
  if (kat === 1) return isik
  const [W, H] = [en / kat, boy / kat]
  const cikan = new Float32Array(W * H * 3)
  for (let y = 0; y < boy; y++)
    for (let x = 0; x < en; x++) {
      const i = ((((y / kat) | 0) * W + x / kat) | 0) * 3
      const k = (y * en + x) * 3
      for (let c = 0; c < 3; c++) cikan[i + c]! += isik[k + c]! / kat ** 2
    }
  return cikan
}

/** Each point becomes the mean of the square around it. */
function yumusat(duzlem: Float32Array, W: number, H: number, R: number) {
  const yatay = new Float32Array(W * H)
  const cikan = new Float32Array(W * H)
  const pay = 1 / (2 * R + 1)
  for (let y = 0; y < H; y++) {
    const bas = y * W
    const son = bas + W - 1
    let toplam = duzlem[bas]! * (R + 1)
    for (let x = 0; x < R; x++) toplam += duzlem[bas + x]!
    for (let i = bas; i <= son; i++) {
      toplam += duzlem[Math.min(i + R, son)]! - duzlem[Math.max(i - R - 1, bas)]!
      yatay[i] = toplam * pay
    }
  }
  const toplamlar = new Float64Array(W)
  const satirEkle = (y: number, kat: number) => {
    const bas = sikistir(y, 0, H - 1) * W
    for (let x = 0; x < W; x++) toplamlar[x]! += yatay[bas + x]! * kat
  }
  for (let y = -R; y < R; y++) satirEkle(y, pay)
  for (let y = 0; y < H; y++) {
    satirEkle(y + R, pay)
    cikan.set(toplamlar, y * W)
    satirEkle(y - R, -pay)
  }
  return cikan
}

/** Fills in the two colours that each point of the sensor hasn't seen, green first. */
function renkleriTamamla(ham: Float32Array, W: number, H: number) {
  const cikan = new Float32Array(W * H * 3)
  const al = (x: number, y: number) =>
    ham[Math.abs(y < H ? y : 2 * H - 2 - y) * W + Math.abs(x < W ? x : 2 * W - 2 - x)]!
  for (let y = 0, i = 0; y < H; y++)
    for (let x = 0; x < W; x++, i++) {
      const kendi = ham[i]!
      let yesil = kendi
      if (((x + y) & 1) === 0) {
        const sol = al(x - 1, y)
        const sag = al(x + 1, y)
        const ust = al(x, y - 1)
        const alt = al(x, y + 1)
        const yatay = Math.abs(sol - sag)
        const dikey = Math.abs(ust - alt)
        const pay = (dikey + 0.001) / (yatay + dikey + 0.002)
        yesil = ((sol + sag) * pay + (ust + alt) * (1 - pay)) / 2
      }
      cikan.fill(yesil, 3 * i, 3 * i + 3)
    }
  const farklar = ham.map((deger, i) => deger - cikan[3 * i + 1]!)
  for (let y = 1; y < H - 1; y++)
    for (let x = 1, i = y * W + 1; x < W - 1; x++, i++)
      for (let c = 0; c < 3; c += 2) {
        // Red stands on even columns of even lines, blue on odd ones of odd lines.
        const dx = (x + c / 2) & 1
        const dy = ((y + c / 2) & 1) * W
        const fark =
          farklar[i - dx - dy]! +
          farklar[i + dx + dy]! +
          farklar[i + dx - dy]! +
          farklar[i - dx + dy]!
        cikan[3 * i + c] = Math.max(0, cikan[3 * i + 1]! + fark / 4)
      }
  return cikan
}

const CAN = (() => {
  const cift = Array.from({ length: 32768 }, (_, i) => Math.sqrt(-2 * Math.log((i + 0.5) / 32768)))
  return Float32Array.from(
    cift.flatMap((u, i) => [u * Math.cos(i * 2.399963), u * Math.sin(i * 2.399963)]),
  )
})()
/** Light that comes in grains. */
function algila(isik: Float32Array, W: number, H: number, t: Telefon, r: Rastgele) {
  const ham = t.mozaik ? new Float32Array(W * H) : new Float32Array(isik.length)
  let durum = r.ara(1, 2 ** 31) | 0
  // Sensors see less red and blue.
  const duyarlik = [0.55, 1, 0.65]
  const olc = (deger: number, c: number) => {
    durum = (Math.imul(durum, 1664525) + 1013904223) | 0
    const e = Math.max(0, deger) * t.elektron * duyarlik[c]!
    const gurultu = CAN[durum >>> 16]! * Math.sqrt(e + 9)
    return Math.max(0, e + gurultu) / (t.elektron * duyarlik[c]!)
  }
  if (!t.mozaik) for (let i = 0; i < ham.length; i++) ham[i] = olc(isik[i]!, i % 3)
  else
    for (let y = 0, i = 0; y < H; y++)
      for (let x = 0; x < W; x++, i++) {
        const c = (x + y) & 1 ? 1 : y & 1 ? 2 : 0
        ham[i] = olc(isik[3 * i + c]!, c)
      }
  return t.mozaik ? renkleriTamamla(ham, W, H) : ham
}

/** Averages neighbours that are nearly alike: edges stay, pale pencil gets smeared. */
function parazitSil(Y: Float32Array, W: number, H: number, { parazitSilme, elektron }: Telefon) {
  const temiz = new Float32Array(Y)
  const esik = parazitSilme * (1.2 / Math.sqrt(elektron) + 0.01)
  const R = parazitSilme > 1.5 ? 2 : 1
  for (let y = R; y < H - R; y++)
    for (let x = R, i = y * W + R; x < W - R; x++, i++) {
      const orta = Y[i]!
      let toplam = 0
      let adet = 0
      for (let b = -R; b <= R; b++)
        for (let k = i + b * W - R; k <= i + b * W + R; k++) {
          const deger = Y[k]!
          if (Math.abs(deger - orta) < esik) {
            toplam += deger
            adet++
          }
        }
      temiz[i] = toplam / adet
    }
  return temiz
}

export interface Fotograf {
  readonly en: number
  readonly boy: number
  /** Red, green, blue, alpha */
  readonly noktalar: Uint8ClampedArray<ArrayBuffer>
}

/** Takes the picture. `kat`: so many points of the light's picture are one of the photograph. */
export function cek(goruntu: Goruntu, F: number, kat: number, t: Telefon, r: Rastgele): Fotograf {
  const [W, H] = [goruntu.en / kat, goruntu.boy / kat]
  const gelen = kucult(bulanik(goruntu, F, kat, t, r), goruntu.en, goruntu.boy, kat)

  // White balance and exposure go by the lightest tenth, but leave some of the lamp's colour.
  const tonlar = [0, 1, 2].map(c => {
    const ornekler: number[] = []
    for (let i = c; i < gelen.length; i += 3 * 997) ornekler.push(gelen[i]!)
    return ornekler.toSorted((a, b) => a - b)[Math.floor(ornekler.length * 0.85)]!
  })
  const katlar = tonlar.map(ton => t.pozlama / (ton ** 0.8 * tonlar[1]! ** 0.2))
  for (let i = 0; i < gelen.length; i++) gelen[i]! *= katlar[i % 3]!
  const rgb = algila(gelen, W, H, { ...t, elektron: t.elektron / t.pozlama }, r)

  const N = W * H
  const [Y, Cb, Cr] = [new Float32Array(N), new Float32Array(N), new Float32Array(N)]
  const egri = Float32Array.from({ length: 4097 }, (_, i) => {
    const ton = (i / 4096) ** (1 / 2.2)
    return ton + t.karsitlik * (gecis(0, 1, ton) - ton)
  })
  const yer = t.golgeAcma > 0 || t.belgeKipi ? Math.round(Math.max(W, H) / 40) : 0
  /** How much lighter each place becomes than it was. */
  let kaldir: Float32Array | undefined
  if (yer) {
    // What scans papers goes by the lightest places around.
    const us = t.belgeKipi ? 4 : 1
    const cevre = new Float32Array(N)
    for (let i = 0; i < N; i++) cevre[i] = rgb[3 * i + 1]! ** us
    const tablo = Float32Array.from({ length: 1025 }, (_, i) => {
      const isik = (i / 1024) ** (1 / us)
      return t.belgeKipi ? 0.95 / (isik * 1.08 + 0.02) : (t.pozlama / (isik + 0.03)) ** t.golgeAcma
    })
    kaldir = yumusat(yumusat(cevre, W, H, yer), W, H, yer)
    for (let i = 0; i < N; i++) kaldir[i] = tablo[sikistir(kaldir[i]! * 1024, 0, 1024) | 0]!
  }
  for (let i = 0; i < N; i++) {
    const kat = 4096 * (kaldir?.[i] ?? 1)
    const renk = (c: number) => egri[sikistir(rgb[3 * i + c]! * kat, 0, 4096) | 0]!
    const R = renk(0)
    const G = renk(1)
    const B = renk(2)
    Y[i] = 0.299 * R + 0.587 * G + 0.114 * B
    Cb[i] = B - Y[i]!
    Cr[i] = R - Y[i]!
  }

  const temiz = parazitSil(Y, W, H, t)
  const bulanikY = yumusat(temiz, W, H, W * H > 4e6 ? 2 : 1)
  const renkR = W * H > 4e6 ? 3 : 1
  const [cb, cr] = [yumusat(Cb, W, H, renkR), yumusat(Cr, W, H, renkR)]
  const noktalar = new Uint8ClampedArray(4 * N)
  for (let i = 0; i < N; i++) {
    const y = temiz[i]! + t.keskinlestirme * (temiz[i]! - bulanikY[i]!)
    const R = y + cr[i]!
    const B = y + cb[i]!
    noktalar[4 * i] = 255 * R
    noktalar[4 * i + 1] = (255 * (y - 0.299 * R - 0.114 * B)) / 0.587
    noktalar[4 * i + 2] = 255 * B
    noktalar[4 * i + 3] = 255
  }
  return { en: W, boy: H, noktalar }
}

/** A file as the phone stores it, or as it arrives after it was sent to somebody, who gets a smaller one. */
export async function jpegYap(
  { en, boy, noktalar }: Fotograf,
  kalite: number,
  uzunKenar = Infinity,
) {
  const tuval = createCanvas(en, boy)
  tuval.getContext('2d').putImageData(new ImageData(noktalar, en, boy), 0, 0)
  const olcek = Math.min(1, uzunKenar / Math.max(en, boy))
  const kucuk = createCanvas(Math.round(en * olcek), Math.round(boy * olcek))
  const kalem = kucuk.getContext('2d')
  kalem.imageSmoothingQuality = 'high'
  kalem.drawImage(tuval, 0, 0, kucuk.width, kucuk.height)
  return new Uint8Array(await (olcek < 1 ? kucuk : tuval).encode('jpeg', kalite))
}
