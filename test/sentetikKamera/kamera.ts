import type { Kutu, Nokta } from '../../src/document/kutu'
import type { Sayfa } from './boya'
import { isigaCevir, TAM_ISIK } from './isik'
import { type IsikResmi, merceklenGec } from './mercek'
import { Rastgele } from './rastgele'
import type { Resim } from './resim'
import { resmiYap, type TelefonAyarlari } from './telefon'

/** A sheet beside or under the one that is read: where its corner lies, in cells of that one, and how it is turned. */
interface Komsu {
  readonly sayfa: Sayfa
  readonly kose: Nokta
  readonly aci: number
}

/** One shot. Angles are in radians, lengths on the sheet in cells, those in the picture in points. */
export interface Cekim extends TelefonAyarlari {
  readonly genislik: number
  readonly yukseklik: number
  /** Focal length, with what most phones have as 1. */
  readonly odak: number
  /** How the sheet is turned in the picture. */
  readonly donus: number
  /** How far the phone is from looking straight down, and from which side it looks. */
  readonly egim: number
  readonly egimYonu: number
  /** The share of the picture's width or height that the sheet takes. */
  readonly doluluk: number
  /** Where it lies in the room that is left, -1 to 1. */
  readonly kayma: Nokta
  /** How far a mark lies from where it would be on a flat sheet, at most. */
  readonly kivrim: number
  readonly katSayisi: number
  /** How far opposite corners of a sheet that curls from one to the other lift off the desk, 0 to 1: as they would by themselves. */
  readonly kalkma: number
  /** The white around the page: left, top, right, bottom. */
  readonly kenarlar: readonly number[]
  /** How much darker the dim side is, 0 to 1. */
  readonly dengesizIsik: number
  readonly golge: number
  /** How much lighter black gets under a soft reflection that lies over a part of the sheet. */
  readonly perde: number
  /** Where on the sheet a lamp is reflected. */
  readonly parlama?: Nokta
  /** By which share of its distance from the middle the lens moves the picture's corners. */
  readonly bukulme: number
  /** How much darker it shows them. */
  readonly kararma: number
  /** Light that strays in the lens and reaches black places too, as a brightness. */
  readonly sis: number
  /** In cells: the disc that a point out of focus becomes, and the way that the hand goes meanwhile. */
  readonly odaksizlik: number
  readonly titreme: number
  readonly titremeYonu: number
  /** On which edge of the frame a finger lies, and how far along it. */
  readonly parmaklar: readonly { readonly yer: Nokta; readonly uc: Nokta }[]
  readonly komsular: readonly Komsu[]
}

const ADIM = 8
/** In cells. */
export const PARMAK_YARICAPI = 1.6
/** Focal length by width of the picture, as phones have it. */
const ODAK = 0.8

type Yukseklik = (x: number, y: number) => number

/** A sheet that isn't flat: curled along one direction, and folded. */
function yuzeySec(
  { genislik, yukseklik }: Kutu,
  { katSayisi, kalkma }: Cekim,
  r: Rastgele,
): Yukseklik {
  const boy = Math.hypot(genislik, yukseklik)
  const yon = r.aralik(0, Math.PI)
  const [c, s] = [Math.cos(yon) / boy, Math.sin(yon) / boy]
  const [dalga, faz] = [r.aralik(2, 7), r.aralik(0, 6)]
  const katlar = Array.from({ length: katSayisi }, () => {
    const yatik = r.sans(0.5)
    const aci = (yatik ? Math.PI / 2 : 0) + r.aralik(-0.1, 0.1)
    const yer = r.aralik(-0.25, 0.25) * (yatik ? yukseklik : genislik)
    return { c: Math.cos(aci), s: Math.sin(aci), yer, dik: r.aralik(0.02, 0.05) * r.biri([-1, 1]) }
  })
  const egri: Yukseklik = (x, y) => {
    let z = boy * 0.03 * Math.cos(dalga * (x * c + y * s) + faz)
    for (const kat of katlar) z -= kat.dik * Math.abs(x * kat.c + y * kat.s - kat.yer)
    return z
  }
  const [solUst, sagUst, solAlt, sagAlt] = [-0.5, 0.5].flatMap(j =>
    [-0.5, 0.5].map(i => egri(i * genislik, j * yukseklik)),
  ) as [number, number, number, number]
  const kalkan = (kalkma * (solUst - sagUst - solAlt + sagAlt)) / 4
  // Beyond the sheet the desk is flat again.
  const sinirla = (deger: number, kenar: number) =>
    Math.max(-0.55 * kenar, Math.min(0.55 * kenar, deger))
  return (px, py) => {
    const x = sinirla(px, genislik)
    const y = sinirla(py, yukseklik)
    const i = x / genislik + 0.5
    const j = y / yukseklik + 0.5
    const masada = (solUst * (1 - i) + sagUst * i) * (1 - j) + (solAlt * (1 - i) + sagAlt * i) * j
    return egri(x, y) - masada + kalkan * (2 * i - 1) * (2 * j - 1)
  }
}

/** Where the camera stands over the sheet. The middle of the page is 0, 0 and the height counts towards the camera. */
class Bakis {
  readonly odak: number
  private readonly satirlar: readonly (readonly number[])[]
  private yer = [0, 0, 0]
  constructor(
    readonly cekim: Cekim,
    readonly sayfa: Kutu,
  ) {
    this.odak = ODAK * cekim.odak * Math.max(cekim.genislik, cekim.yukseklik)
    const [cd, sd] = [Math.cos(cekim.donus), Math.sin(cekim.donus)]
    const [cy, sy] = [Math.cos(cekim.egimYonu), Math.sin(cekim.egimYonu)]
    const [ce, se] = [Math.cos(cekim.egim), Math.sin(cekim.egim)]
    // First the turn on the desk, then the tilt about an axis of the picture.
    const egik = [
      [cy * cy + ce * sy * sy, cy * sy * (1 - ce), -sy * se],
      [cy * sy * (1 - ce), sy * sy + ce * cy * cy, cy * se],
      [sy * se, -cy * se, ce],
    ]
    this.satirlar = egik.map(([a, b, z]) => [a! * cd + b! * sd, -a! * sd + b! * cd, z!])
    this.yerlestir()
  }
  private yerlestir() {
    const { genislik, yukseklik, doluluk, kayma } = this.cekim
    const { genislik: gx, yukseklik: gy } = this.sayfa
    this.yer = [0, 0, (this.odak * Math.max(gx, gy)) / genislik]
    for (let tur = 0; tur < 12; tur++) {
      const koseler = [-1, 1].flatMap(i =>
        [-1, 1].map(j => this.gor((i * gx) / 2, (j * gy) / 2, 0)),
      )
      const [xler, yler] = [koseler.map(k => k.x), koseler.map(k => k.y)]
      const [sol, sag, ust, alt] = [
        Math.min(...xler),
        Math.max(...xler),
        Math.min(...yler),
        Math.max(...yler),
      ]
      const oran = Math.max((sag - sol) / genislik, (alt - ust) / yukseklik)
      const z = this.yer[2]!
      const bosX = Math.max(0, genislik - (sag - sol)) / 2
      const bosY = Math.max(0, yukseklik - (alt - ust)) / 2
      this.yer[0]! += ((genislik / 2 + kayma.x * bosX - (sol + sag) / 2) * z) / this.odak
      this.yer[1]! += ((yukseklik / 2 + kayma.y * bosY - (ust + alt) / 2) * z) / this.odak
      this.yer[2]! *= oran / doluluk
    }
  }
  /** The point of the picture that shows this place. */
  gor(x: number, y: number, z: number): Nokta {
    const [u, v, w] = this.satirlar.map(
      ([a, b, c], i) => a! * x + b! * y - c! * z + this.yer[i]!,
    ) as [number, number, number]
    const { genislik, yukseklik } = this.cekim
    return { x: (this.odak * u) / w + genislik / 2, y: (this.odak * v) / w + yukseklik / 2 }
  }
  /** The place on the sheet that stands at this point of the picture. */
  bul({ x: px, y: py }: Nokta, yuzey: Yukseklik): Nokta {
    const [a, b, c] = this.satirlar as [number[], number[], number[]]
    const [tx, ty, tz] = this.yer as [number, number, number]
    const u = (px - this.cekim.genislik / 2) / this.odak
    const v = (py - this.cekim.yukseklik / 2) / this.odak
    const bas = (i: number) => -(a[i]! * tx + b[i]! * ty + c[i]! * tz)
    const yon = (i: number) => a[i]! * u + b[i]! * v + c[i]!
    const [x0, y0, z0, dx, dy, dz] = [bas(0), bas(1), bas(2), yon(0), yon(1), yon(2)]
    let x = 0
    let y = 0
    let yukseklik = 0
    for (let tur = 0; tur < 5; tur++) {
      const t = (-yukseklik - z0) / dz
      x = x0 + t * dx
      y = y0 + t * dy
      yukseklik = yuzey(x, y)
    }
    return { x, y }
  }
}

/** How many points of the picture a cell in the middle of the sheet takes, in width and height together. */
export function hucreBoyu(sayfa: Kutu, cekim: Cekim): number {
  const bakis = new Bakis(cekim, sayfa)
  const [o, a, b] = [bakis.gor(0, 0, 0), bakis.gor(1, 0, 0), bakis.gor(0, 1, 0)]
  return Math.sqrt(Math.abs((a.x - o.x) * (b.y - o.y) - (a.y - o.y) * (b.x - o.x)))
}

/** Whether no other sheet lies nearer to the middle of the picture. */
export function ortadaMi(kagit: Kutu, cekim: Cekim): boolean {
  const bakis = new Bakis(cekim, kagit)
  const uzaklik = (x: number, y: number) => {
    const g = bakis.gor(x, y, 0)
    return Math.hypot(g.x / cekim.genislik - 0.5, g.y / cekim.yukseklik - 0.5)
  }
  return cekim.komsular.every(({ sayfa, kose, aci }) => {
    const [u, v] = [sayfa.genislik / sayfa.olcek / 2, sayfa.yukseklik / sayfa.olcek / 2]
    const x = kose.x + u * Math.cos(aci) - v * Math.sin(aci) - kagit.genislik / 2
    const y = kose.y + u * Math.sin(aci) + v * Math.cos(aci) - kagit.yukseklik / 2
    return uzaklik(x, y) > uzaklik(0, 0)
  })
}

/** Makes the sheet so curled that marks are moved as far as wanted, as this camera sees it. */
function kivir(bakis: Bakis, r: Rastgele): Yukseklik {
  const { kivrim } = bakis.cekim
  const { genislik, yukseklik } = bakis.sayfa
  const yuzey = yuzeySec(bakis.sayfa, bakis.cekim, r)
  let oran = kivrim ? 1 : 0
  let enYuksek = 0
  for (let tur = 0; kivrim && tur < 2; tur++) {
    let enCok = 0.001
    for (let i = -0.45; i < 0.5; i += 0.1)
      for (let j = -0.45; j < 0.5; j += 0.1) {
        const [x, y] = [i * genislik, j * yukseklik]
        const yer = bakis.bul(bakis.gor(x, y, oran * yuzey(x, y)), () => 0)
        enCok = Math.max(enCok, Math.hypot(yer.x - x, yer.y - y))
        enYuksek = Math.max(enYuksek, Math.abs(yuzey(x, y)))
      }
    oran *= kivrim / enCok
  }
  // Where the camera looks straight down only a sheet rolled up would move its marks so far.
  oran = Math.min(oran, (0.06 * Math.hypot(genislik, yukseklik)) / enYuksek)
  return (x, y) => oran * yuzey(x, y)
}

const MASA_BOYU = 512
const masalar = new Map<number, Uint16Array>()
/** What lies around sheets: wood, cloth, other things, other papers' writing. Sixteen desks are enough. */
function masaGetir(no: number): Uint16Array {
  const eski = masalar.get(no)
  if (eski) return eski
  const r = new Rastgele(no)
  const noktalar = new Float32Array(MASA_BOYU * MASA_BOYU).fill(r.aralik(30, 210))
  const damar = r.aralik(0, 0.25)
  const [sik, egri] = [r.aralik(0.05, 0.5), r.aralik(5, 40)]
  for (let i = 0; i < noktalar.length; i++) {
    const [x, y] = [i % MASA_BOYU, i >> 9]
    noktalar[i]! *= 1 - damar * (0.5 + 0.5 * Math.sin(y * sik + Math.sin(x / egri) * 3))
  }
  for (let esya = r.tam(14); esya > 0; esya--) {
    const [x0, y0] = [r.tam(MASA_BOYU), r.tam(MASA_BOYU)]
    const [en, boy, ton] = [r.biri([4, 12, 60, 150]), r.biri([4, 12, 90, 200]), r.aralik(5, 245)]
    for (let y = y0; y < Math.min(y0 + boy, MASA_BOYU); y++)
      noktalar.fill(ton, y * MASA_BOYU + x0, y * MASA_BOYU + Math.min(x0 + en, MASA_BOYU))
  }
  const masa = Uint16Array.from(noktalar, ton => TAM_ISIK * isigaCevir(ton / 255))
  masalar.set(no, masa)
  return masa
}

/** Between points of the sheet. */
function ornekle({ noktalar, genislik, yukseklik, olcek }: Sayfa, x: number, y: number): number {
  const u = x * olcek - 0.5
  const v = y * olcek - 0.5
  // The page ends in white on every side.
  if (u < 0 || v < 0 || u >= genislik - 1 || v >= yukseklik - 1) return TAM_ISIK
  const [i, j] = [u | 0, v | 0]
  const [a, b, k] = [u - i, v - j, j * genislik + i]
  const ust = noktalar[k]! + a * (noktalar[k + 1]! - noktalar[k]!)
  const alt = noktalar[k + genislik]! + a * (noktalar[k + genislik + 1]! - noktalar[k + genislik]!)
  return ust + b * (alt - ust)
}

/** Used again for each picture: new memory costs more than drawing into it. */
let taslak = new Float32Array()

/** The light that a sheet on a desk sends towards the phone. */
function aydinlat(ilk: Bakis, bakis: Bakis, sayfa: Sayfa, r: Rastgele): IsikResmi {
  const { cekim, sayfa: kagit } = bakis
  const { genislik, yukseklik, kenarlar, komsular, bukulme } = cekim
  const [solPay, ustPay, sagPay, altPay] = kenarlar as [number, number, number, number]
  const [yariX, yariY] = [kagit.genislik / 2, kagit.yukseklik / 2]
  const yuzey = kivir(ilk, r)
  const masa = masaGetir(r.tam(16))
  const [masaX, masaY] = [r.tam(MASA_BOYU), r.tam(MASA_BOYU)]
  const isik = isikKur(bakis, r)
  const masaGor = (x: number, y: number) =>
    masa[(((y + 200) * 8 + masaY) & 511) * MASA_BOYU + (((x + 200) * 8 + masaX) & 511)]!
  const komsuGor = (x: number, y: number) => {
    for (const { sayfa, kose, aci } of komsular) {
      const c = Math.cos(aci)
      const s = Math.sin(aci)
      const u = (x - kose.x) * c + (y - kose.y) * s
      const v = (y - kose.y) * c - (x - kose.x) * s
      const icinde = u > -0.5 && u < sayfa.genislik / sayfa.olcek + 0.5
      if (icinde && v > -0.5 && v < sayfa.yukseklik / sayfa.olcek + 0.5) return ornekle(sayfa, u, v)
    }
    return masaGor(x, y)
  }
  const disariyiGor = komsular.length > 0 ? komsuGor : masaGor

  // Line of sight and light change slowly: worked out at every eighth point, and evenly between.
  const sutun = Math.ceil(genislik / ADIM) + 1
  const satir = Math.ceil(yukseklik / ADIM) + 1
  const ag = new Float64Array(sutun * satir * 4)
  for (let j = 0; j < satir; j++)
    for (let i = 0; i < sutun; i++) {
      const nokta = { x: i * ADIM, y: j * ADIM }
      const [u, v] = [nokta.x - genislik / 2, nokta.y - yukseklik / 2]
      const kat = 1 + (bukulme * 4 * (u * u + v * v)) / (genislik ** 2 + yukseklik ** 2)
      const yer = bakis.bul({ x: genislik / 2 + u * kat, y: yukseklik / 2 + v * kat }, yuzey)
      const egim = yuzey(yer.x + 0.3, yer.y + 0.3) - yuzey(yer.x, yer.y)
      const [gelen, parilti] = isik(nokta)
      const k = (j * sutun + i) * 4
      ag.set([yer.x + yariX, yer.y + yariY, (gelen * (1 + 2 * egim)) / TAM_ISIK, parilti], k)
    }

  if (taslak.length !== genislik * yukseklik) taslak = new Float32Array(genislik * yukseklik)
  for (let j = 0; j + 1 < satir; j++)
    for (let i = 0; i + 1 < sutun; i++) {
      const k = (j * sutun + i) * 4
      const alt = k + sutun * 4
      const [x0, y0, l0, p0] = [ag[k]!, ag[k + 1]!, ag[k + 2]!, ag[k + 3]!]
      const [x1, y1, l1, p1] = [ag[k + 4]!, ag[k + 5]!, ag[k + 6]!, ag[k + 7]!]
      const [x2, y2, l2, p2] = [ag[alt]!, ag[alt + 1]!, ag[alt + 2]!, ag[alt + 3]!]
      const [x3, y3, l3, p3] = [ag[alt + 4]!, ag[alt + 5]!, ag[alt + 6]!, ag[alt + 7]!]
      const sonX = Math.min(ADIM, genislik - i * ADIM)
      const sonY = Math.min(ADIM, yukseklik - j * ADIM)
      for (let b = 0; b < sonY; b++) {
        const q = b / ADIM
        let x = x0 + (x2 - x0) * q
        let y = y0 + (y2 - y0) * q
        let l = l0 + (l2 - l0) * q
        let p = p0 + (p2 - p0) * q
        const dx = (x1 + (x3 - x1) * q - x) / ADIM
        const dy = (y1 + (y3 - y1) * q - y) / ADIM
        const dl = (l1 + (l3 - l1) * q - l) / ADIM
        const dp = (p1 + (p3 - p1) * q - p) / ADIM
        let n = (j * ADIM + b) * genislik + i * ADIM
        for (const son = n + sonX; n < son; n++) {
          const iceride =
            x > -solPay &&
            x < kagit.genislik + sagPay &&
            y > -ustPay &&
            y < kagit.yukseklik + altPay
          taslak[n] = (iceride ? ornekle(sayfa, x, y) : disariyiGor(x, y)) * l + p
          x += dx
          y += dy
          l += dl
          p += dp
        }
      }
    }
  const sonuc = { genislik, yukseklik, noktalar: taslak }
  for (const parmak of cekim.parmaklar) parmakKoy(sonuc, bakis, parmak, isik)
  return sonuc
}

/**
 * Photographs a sheet on a desk: light falls on it, goes through the lens, and the phone makes a picture of it. When the
 * phone has moved since the first shot, the sheet still lies there as it did.
 */
export function cek(sayfa: Sayfa, kagit: Kutu, ilk: Cekim, tohum: number, oynayan?: Cekim): Resim {
  const r = new Rastgele(tohum)
  const cekim = oynayan ?? ilk
  const isik = aydinlat(new Bakis(ilk, kagit), new Bakis(cekim, kagit), sayfa, r)
  const hucre = hucreBoyu(kagit, cekim)
  const gorulen = merceklenGec(isik, {
    disk: cekim.odaksizlik * hucre,
    yol: cekim.titreme * hucre,
    yon: cekim.titremeYonu,
  })
  return resmiYap(gorulen, cekim)
}

/** The light on a place of the picture, and what shines from its surface without showing what stands there. */
type Isik = (nokta: Nokta) => readonly [gelen: number, parilti: number]

/** Uneven, with the shadow of a hand, with a reflection, and darker in the corners. */
function isikKur(bakis: Bakis, r: Rastgele): Isik {
  const { genislik, yukseklik, dengesizIsik, golge, perde, parlama, kararma, sis } = bakis.cekim
  const yon = r.aralik(0, Math.PI * 2)
  const [c, s] = [Math.cos(yon), Math.sin(yon)]
  const golgeYonu = r.aralik(0, Math.PI * 2)
  const [gc, gs] = [Math.cos(golgeYonu), Math.sin(golgeYonu)]
  const [golgeYeri, yumusak, dalga] = [r.aralik(-0.3, 0.3), r.aralik(0.02, 0.2), r.aralik(3, 9)]
  const [lambaIsigi, lambaBoyu] = [r.aralik(2, 4), r.aralik(0.1, 0.15) * yukseklik]
  const { genislik: gx, yukseklik: gy } = bakis.sayfa
  const lamba = parlama && bakis.gor(parlama.x - gx / 2, parlama.y - gy / 2, 0)
  const yansimaBoyu = lamba ? 1.5 * hucreBoyu(bakis.sayfa, bakis.cekim) : 0
  const [perdeYonu, perdeYeri] = [r.aralik(0, Math.PI * 2), r.aralik(-0.25, 0.25)]
  const [pc, ps] = [Math.cos(perdeYonu), Math.sin(perdeYonu)]
  return ({ x, y }) => {
    const [u, v] = [x / genislik - 0.5, y / yukseklik - 0.5]
    let parlaklik = 1 - dengesizIsik * (0.5 + 0.7 * (u * c + v * s))
    if (golge) {
      const sinir = u * gc + v * gs - golgeYeri - 0.06 * Math.sin(dalga * (v * gc - u * gs))
      parlaklik *= 1 - golge * Math.min(1, Math.max(0, 0.5 + sinir / yumusak))
    }
    let yansiyan = 0
    if (lamba) {
      const uzak = Math.hypot(x - lamba.x, y - lamba.y)
      parlaklik += lambaIsigi * Math.exp(-((uzak / lambaBoyu) ** 2))
      // In the middle it outshines even the blackest mark.
      yansiyan = lambaIsigi * Math.exp(-((uzak / yansimaBoyu) ** 2))
    }
    const gecen = 1 - kararma * 2 * (u * u + v * v)
    const ortuk = Math.min(1, Math.max(0, 0.5 + (u * pc + v * ps - perdeYeri) / 0.3))
    const parilti = isigaCevir(perde) * ortuk + isigaCevir(yansiyan)
    return [isigaCevir(parlaklik) * gecen, parilti * gecen + isigaCevir(sis)]
  }
}

function parmakKoy(
  { genislik, yukseklik, noktalar }: IsikResmi,
  bakis: Bakis,
  { yer, uc }: { yer: Nokta; uc: Nokta },
  isik: Isik,
) {
  const { genislik: gx, yukseklik: gy } = bakis.sayfa
  const [a, b] = [yer, uc].map(({ x, y }) => bakis.gor(x - gx / 2, y - gy / 2, 1)) as [Nokta, Nokta]
  const kalinlik =
    (Math.hypot(b.x - a.x, b.y - a.y) / Math.hypot(uc.x - yer.x, uc.y - yer.y)) * PARMAK_YARICAPI
  const [dx, dy] = [b.x - a.x, b.y - a.y]
  const [solX, sagX] = [Math.min(a.x, b.x) - kalinlik, Math.max(a.x, b.x) + kalinlik]
  const [ustY, altY] = [Math.min(a.y, b.y) - kalinlik, Math.max(a.y, b.y) + kalinlik]
  for (let y = Math.max(0, ustY | 0); y < Math.min(yukseklik, altY); y++)
    for (let x = Math.max(0, solX | 0); x < Math.min(genislik, sagX); x++) {
      const t = Math.min(1, Math.max(0, ((x - a.x) * dx + (y - a.y) * dy) / (dx * dx + dy * dy)))
      const uzak = Math.hypot(x - a.x - t * dx, y - a.y - t * dy) / kalinlik
      if (uzak < 1)
        noktalar[y * genislik + x] = isigaCevir(0.65 - 0.27 * uzak ** 4) * isik({ x, y })[0]
    }
}
