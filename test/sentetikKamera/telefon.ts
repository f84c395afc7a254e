import { isigaCevir, parlakligaCevir } from './isik'
import type { IsikResmi } from './mercek'
import { Rastgele } from './rastgele'
import type { Resim } from './resim'

/** What sensor and software of a phone do to the light behind its lens. */
export interface TelefonAyarlari {
  /** How bright white paper gets, with 1 as the brightest that the sensor can tell. */
  readonly pozlama: number
  /** Noise on white paper, as a share of the brightest. */
  readonly gurultu: number
  readonly gurultuTohumu: number
  /** The share of faint differences that is taken for noise and removed. */
  readonly temizleme: number
  /** How much is added to clear differences, so that edges look sharp. */
  readonly keskinlestirme: number
  /** By how much the darkest regions are lifted. */
  readonly aydinlatma: number
  /** How coarsely the picture is packed: 1 is a photograph of the lowest quality that phones offer. */
  readonly sikistirma: number
}

const GURULTU = (() => {
  const r = new Rastgele(7)
  return Float32Array.from({ length: 1 << 16 }, () => r.cevresinde() * Math.sqrt(3))
})()

/** From the root of light to brightness. */
const KOKLER = 4096
const tonlar = Float32Array.from(
  { length: KOKLER + 1 },
  (_, i) => 255 * parlakligaCevir((i / KOKLER) ** 2),
)

let ham = new Float32Array()
let yumusak = new Float32Array()

export function resmiYap(isik: IsikResmi, ayarlar: TelefonAyarlari): Resim {
  const { genislik, yukseklik } = isik
  if (ham.length !== isik.noktalar.length) {
    ham = new Float32Array(isik.noktalar.length)
    yumusak = new Float32Array(isik.noktalar.length)
  }
  algila(isik, ayarlar)
  isle(genislik, yukseklik, ayarlar)
  if (ayarlar.sikistirma) sikistir(genislik, yukseklik, ayarlar.sikistirma)
  return { genislik, yukseklik, noktalar: Uint8Array.from(new Uint8ClampedArray(ham)) }
}

/** Counts light. Its noise grows with its root, and what is too much is cut off. */
function algila({ noktalar }: IsikResmi, { pozlama, gurultu, gurultuTohumu }: TelefonAyarlari) {
  const r = new Rastgele(gurultuTohumu)
  const kat = Math.sqrt(isigaCevir(pozlama)) * KOKLER
  // So the root itself has the same noise everywhere.
  const siddet = 1.1 * gurultu * KOKLER
  let k = 0
  for (let i = 0; i < noktalar.length; i++) {
    if ((i & 1023) === 0) k = r.tam(1 << 16)
    const kok = Math.sqrt(noktalar[i]!) * kat + GURULTU[(k + i) & 65535]! * siddet
    ham[i] = tonlar[Math.min(KOKLER, Math.max(0, kok)) | 0]!
  }
}

/** Side of the regions that are lifted together, in points. */
const BOLGE = 40

/** How much brighter each region gets; between them it changes evenly. */
function kazanclariBul(genislik: number, yukseklik: number, aydinlatma: number) {
  const sutun = Math.ceil(genislik / BOLGE) + 1
  const satir = Math.ceil(yukseklik / BOLGE) + 1
  const kazanclar = new Float32Array(sutun * satir)
  for (let j = 0; j < satir; j++)
    for (let i = 0; i < sutun; i++) {
      let [toplam, sayi] = [0, 0]
      for (let y = Math.max(0, (j - 1) * BOLGE); y < Math.min(yukseklik, (j + 1) * BOLGE); y += 4)
        for (
          let x = Math.max(0, (i - 1) * BOLGE);
          x < Math.min(genislik, (i + 1) * BOLGE);
          x += 4
        ) {
          toplam += ham[y * genislik + x]!
          sayi++
        }
      kazanclar[j * sutun + i] = 1 + aydinlatma * (1 - toplam / Math.max(sayi, 1) / 255)
    }
  return { kazanclar, sutun }
}

/** Faint differences from the surroundings are noise and go, clear ones are edges and grow beyond what they were. */
function isle(
  genislik: number,
  yukseklik: number,
  { gurultu, temizleme, keskinlestirme, aydinlatma }: TelefonAyarlari,
) {
  const { kazanclar, sutun } = kazanclariBul(genislik, yukseklik, aydinlatma)
  for (let i = 2; i < ham.length - 2; i++)
    yumusak[i] = (ham[i - 2]! + ham[i + 2]! + 4 * (ham[i - 1]! + ham[i + 1]!) + 6 * ham[i]!) / 16
  const esik = 2 + 3 * 255 * gurultu
  const satirBasi = (y: number) => Math.min(yukseklik - 1, Math.max(0, y)) * genislik
  for (let y = 0; y < yukseklik; y++) {
    const [a, b, c, d, e] = [-2, -1, 0, 1, 2].map(k => satirBasi(y + k)) as [
      number,
      number,
      number,
      number,
      number,
    ]
    const [j, v] = [Math.trunc(y / BOLGE) * sutun, (y % BOLGE) / BOLGE]
    for (let x = 0; x < genislik; x++) {
      const cevre =
        (yumusak[a + x]! +
          yumusak[e + x]! +
          4 * (yumusak[b + x]! + yumusak[d + x]!) +
          6 * yumusak[c + x]!) /
        16
      const fark = ham[c + x]! - cevre
      const belirgin = Math.min(1, Math.abs(fark) / esik)
      const kat = 1 - temizleme + (temizleme + keskinlestirme) * belirgin
      const k = j + ((x / BOLGE) | 0)
      const u = (x % BOLGE) / BOLGE
      const ust = kazanclar[k]! + u * (kazanclar[k + 1]! - kazanclar[k]!)
      const alt = kazanclar[k + sutun]! + u * (kazanclar[k + sutun + 1]! - kazanclar[k + sutun]!)
      ham[c + x] = Math.min(255, Math.max(0, (cevre + fark * kat) * (ust + v * (alt - ust))))
    }
  }
}

const N = 8
/** Waves of eight points, by which blocks are packed. */
const dalgalar = Float32Array.from({ length: N * N }, (_, i) => {
  const dalga = Math.trunc(i / N)
  return (dalga ? 0.5 : Math.SQRT1_2 / 2) * Math.cos(((2 * (i % N) + 1) * dalga * Math.PI) / 16)
})
/** Finer waves are told more coarsely, as eyes see them less. */
const adimlar = Float32Array.from(
  { length: N * N },
  (_, i) => 10 + 3.5 * ((i % N) + Math.trunc(i / N)) ** 1.35,
)
const blok = new Float32Array(N * N)

/** Eight points of the block into waves: those that are the same on both sides, and those that are turned round. */
function dalgayaCevir(ilk: number, adim: number) {
  const nokta = (i: number) => blok[ilk + i * adim]!
  const [a, b, c, d] = [nokta(0), nokta(1), nokta(2), nokta(3)]
  const [e, f, g, h] = [nokta(4), nokta(5), nokta(6), nokta(7)]
  for (let k = 0, j = 0; k < N; k += 2, j += 2 * N) {
    blok[ilk + k * adim] =
      (a + h) * dalgalar[j]! +
      (b + g) * dalgalar[j + 1]! +
      (c + f) * dalgalar[j + 2]! +
      (d + e) * dalgalar[j + 3]!
    blok[ilk + (k + 1) * adim] =
      (a - h) * dalgalar[j + N]! +
      (b - g) * dalgalar[j + N + 1]! +
      (c - f) * dalgalar[j + N + 2]! +
      (d - e) * dalgalar[j + N + 3]!
  }
}
function noktayaCevir(ilk: number, adim: number) {
  const dalga = (k: number) => blok[ilk + k * adim]!
  const [a, b, c, d] = [dalga(0), dalga(1), dalga(2), dalga(3)]
  const [e, f, g, h] = [dalga(4), dalga(5), dalga(6), dalga(7)]
  for (let i = 0; i < 4; i++) {
    const ayni =
      a * dalgalar[i]! +
      c * dalgalar[i + 2 * N]! +
      e * dalgalar[i + 4 * N]! +
      g * dalgalar[i + 6 * N]!
    const ters =
      b * dalgalar[i + N]! +
      d * dalgalar[i + 3 * N]! +
      f * dalgalar[i + 5 * N]! +
      h * dalgalar[i + 7 * N]!
    blok[ilk + i * adim] = ayni + ters
    blok[ilk + (7 - i) * adim] = ayni - ters
  }
}

/** Photographs and video forget the same way. That colours get softer doesn't reach their brightness. */
function sikistir(genislik: number, yukseklik: number, kabalik: number) {
  for (let y = 0; y + N <= yukseklik; y += N)
    for (let x = 0; x + N <= genislik; x += N) {
      const yer = y * genislik + x
      for (let i = 0; i < N * N; i++) blok[i] = ham[yer + (i >> 3) * genislik + (i & 7)]!
      for (let i = 0; i < N; i++) dalgayaCevir(i * N, 1)
      for (let i = 0; i < N; i++) dalgayaCevir(i, N)
      for (let i = 0; i < N * N; i++) {
        const adim = Math.max(1, adimlar[i]! * kabalik)
        blok[i] = Math.round(blok[i]! / adim) * adim
      }
      for (let i = 0; i < N; i++) noktayaCevir(i, N)
      for (let i = 0; i < N; i++) noktayaCevir(i * N, 1)
      for (let i = 0; i < N * N; i++) ham[yer + (i >> 3) * genislik + (i & 7)] = blok[i]!
    }
}
