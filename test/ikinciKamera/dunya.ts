import { type Doku, dokuYap, type Kagit } from './kagit'
import { desenKur, gecis, type Rastgele, sikistir } from './rastgele'

// Lengths are in millimetres. The table is the plane z = 0, its y grows towards whoever takes the picture.

type Uc = readonly [number, number, number]
const topla = ([a, b, c]: Uc, [x, y, z]: Uc, kat = 1): Uc => [a + x * kat, b + y * kat, c + z * kat]
const fark = (a: Uc, b: Uc) => topla(a, b, -1)
const carpim = ([a, b, c]: Uc, [x, y, z]: Uc) => a * x + b * y + c * z
const capraz = ([a, b, c]: Uc, [x, y, z]: Uc): Uc => [b * z - c * y, c * x - a * z, a * y - b * x]
const birim = (v: Uc): Uc => topla([0, 0, 0], v, 1 / Math.hypot(...v))

/** How a sheet lies: bent around one direction as paper can be, and folded. */
export interface Durus {
  readonly x: number
  readonly y: number
  readonly aci: number
  /** Radius of its bow; below 0 it stands up in the middle. */
  readonly yay: number
  /** How far its edges roll up. */
  readonly kivrim: number
  readonly yon: number
  /** Angles of folds through its middle: across the bow's direction and along it. */
  readonly katlar: readonly [number, number]
}

export interface Isik {
  readonly lamba: Uc
  readonly lambaRengi: Uc
  /** How large the lamp is: small ones throw sharp shadows. */
  readonly lambaBoyu: number
  /** What comes from everywhere, as a share of all light, and its colour. */
  readonly ortam: number
  readonly ortamRengi: Uc
  /** Whether the phone and the arm that holds it are in the light's way. */
  readonly telefonGolgesi: boolean
}

export interface Bakis {
  readonly yer: Uc
  readonly hedef: Uc
  readonly donus: number
  /** Focal length in widths of the picture's long side. */
  readonly odak: number
  readonly bozulma: number
}

/** Light that arrives at the sensor, and how far away each point of the table is. */
export interface Goruntu {
  readonly en: number
  readonly boy: number
  readonly isik: Float32Array
  readonly uzaklik: (x: number, y: number) => number
}

/** Points of a surface with what light they get, in rows. */
interface Ag {
  readonly sutun: number
  readonly satir: number
  /** Place in the picture, place on the surface, light from all around, from the lamp, mirrored. */
  readonly noktalar: Float32Array
}
const OZELLIK = 7

/** Heights and places along a bent sheet of paper, which never gets longer. */
function kesit({ yay, kivrim, katlar }: Durus, yarim: number) {
  const adet = 2 * Math.ceil(yarim) + 1
  const x = new Float64Array(adet)
  const z = new Float64Array(adet)
  const egim = (s: number) =>
    s / yay +
    Math.sign(s) * kivrim * Math.exp((Math.abs(s) - yarim) / 28) +
    katlar[0] * (gecis(-2, 2, s) - 0.5)
  for (let i = 1; i < adet; i++) {
    const aci = egim(i - 0.5 - adet / 2)
    x[i] = x[i - 1]! + Math.cos(aci)
    z[i] = z[i - 1]! + Math.sin(aci)
  }
  const [orta, enAz] = [x[adet >> 1]!, Math.min(...z)]
  return (s: number) => {
    const yer = sikistir(s + adet / 2, 0, adet - 1.001)
    const [i, t] = [Math.floor(yer), yer % 1]
    return [x[i]! + (x[i + 1]! - x[i]!) * t - orta, z[i]! + (z[i + 1]! - z[i]!) * t - enAz] as const
  }
}

/** Where a point of a sheet lies. */
function yuzeyKur({ en, boy }: Pick<Kagit, 'en' | 'boy'>, durus: Durus, taban: number) {
  const [c, s] = [Math.cos(durus.yon), Math.sin(durus.yon)]
  const [C, S] = [Math.cos(durus.aci), Math.sin(durus.aci)]
  const kes = kesit(durus, (Math.abs(c) * en + Math.abs(s) * boy) / 2)
  return (u: number, v: number): Uc => {
    const [a, b] = [u - en / 2, v - boy / 2]
    const t = b * c - a * s
    const [boyuna, z] = kes(a * c + b * s)
    const [x, y] = [boyuna * c - t * s, boyuna * s + t * c]
    const kat = Math.abs(durus.katlar[1]) * Math.abs(t) * 0.5 * gecis(0, 6, Math.abs(t))
    return [durus.x + x * C - y * S, durus.y + x * S + y * C, taban + z + kat]
  }
}

function mercekKur({ yer, hedef, donus, odak, bozulma }: Bakis, en: number, boy: number) {
  const ileri = birim(fark(hedef, yer))
  const sag = birim(capraz(ileri, [Math.sin(donus), Math.cos(donus), 0]))
  const asagi = capraz(ileri, sag).map(n => -n) as unknown as Uc
  const F = odak * Math.max(en, boy)
  return {
    ileri,
    sag,
    asagi,
    F,
    izdusum(p: Uc) {
      const v = fark(p, yer)
      // What lies behind the phone has no place in its picture.
      const z = Math.max(0, carpim(v, ileri)) || Number.NaN
      const [x, y] = [carpim(v, sag) / z, carpim(v, asagi) / z]
      const k = F * (1 + bozulma * (x * x + y * y))
      return [en / 2 + x * k, boy / 2 + y * k] as const
    },
  }
}

/** A sheet's frame is printed at least so far from its edge. */
const KENAR = 3

/** Whether the picture shows all that is printed on a sheet. */
export function butunMu(
  kagit: Pick<Kagit, 'en' | 'boy'>,
  durus: Durus,
  bakis: Bakis,
  [en, boy]: readonly [number, number],
): boolean {
  const yuzey = yuzeyKur(kagit, durus, 0)
  const { izdusum } = mercekKur(bakis, en, boy)
  return [KENAR, kagit.en - KENAR].every(u =>
    [KENAR, kagit.boy - KENAR].every(v => {
      const [x, y] = izdusum(yuzey(u, v))
      return x > 0 && x < en && y > 0 && y < boy
    }),
  )
}

/** How much of the lamp a point sees past the phone and the arm behind it: 1 is all. */
function golgeKur({ yer: [tx, ty, tz], donus }: Bakis, isik: Isik) {
  const [lx, ly, lz] = isik.lamba
  const [c, s] = [Math.cos(donus), Math.sin(donus)]
  return ([x, y, z]: Uc) => {
    if (!isik.telefonGolgesi || lz <= tz) return 1
    // Where the ray to the lamp passes the height of the phone.
    const t = (tz - z) / (lz - z)
    const [dx, dy] = [x + (lx - x) * t - tx, y + (ly - y) * t - ty]
    const [a, b] = [dx * c - dy * s, dx * s + dy * c]
    const telefon = Math.max(Math.abs(a) - 38, Math.abs(b + 10) - 78)
    const el = Math.hypot(a - 30, b - 30 - sikistir(b - 30, 0, 60)) - 42
    const kol = Math.max(Math.abs(a - 40 - b * 0.2) - 38, 60 - b)
    const yumusak = isik.lambaBoyu * t * 0.5 + 2
    return gecis(-yumusak, yumusak, Math.min(telefon, el, kol))
  }
}

export function goruntule(
  kagitlar: readonly { kagit: Pick<Kagit, 'en' | 'boy' | 'doku'>; durus: Durus }[],
  masa: Doku,
  isik: Isik,
  bakis: Bakis,
  [en, boy]: readonly [number, number],
): Goruntu {
  const mercek = mercekKur(bakis, en, boy)
  const golge = golgeKur(bakis, isik)
  const cikan = new Float32Array(en * boy * 3)
  const ortu = new Uint8Array(en * boy)

  const agKur = (
    [uEn, vBoy]: readonly [number, number],
    adim: number,
    yuzey: (u: number, v: number) => Uc,
  ): Ag => {
    const [sutun, satir] = [Math.ceil(uEn / adim) + 1, Math.ceil(vBoy / adim) + 1]
    const noktalar = new Float32Array(sutun * satir * OZELLIK)
    for (let j = 0, k = 0; j < satir; j++)
      for (let i = 0; i < sutun; i++, k += OZELLIK) {
        const [u, v] = [(i * uEn) / (sutun - 1), (j * vBoy) / (satir - 1)]
        const p = yuzey(u, v)
        const [sagda, altta] = [yuzey(u + 1, v), yuzey(u, v + 1)]
        const dik = birim(capraz(fark(sagda, p), fark(altta, p)))
        const lambaya = fark(isik.lamba, p)
        const uzak = Math.hypot(...lambaya)
        const gelis = birim(lambaya)
        const gorunen = golge(p)
        const dusen = Math.max(0, carpim(dik, gelis)) * (isik.lamba[2] / uzak) ** 2 * gorunen
        const yari = birim(topla(gelis, birim(fark(bakis.yer, p))))
        const ayna = Math.max(0, carpim(dik, yari)) ** 90 * gorunen
        noktalar.set([...mercek.izdusum(p), u, v, 0.45 + 0.55 * dik[2], dusen, ayna], k)
      }
    return { sutun, satir, noktalar }
  }

  /** Calls for each point of the picture that a triangle covers, with what its corners have there. */
  const ucgenler = (
    { sutun, satir, noktalar }: Ag,
    boya: (yer: number, adet: number, deger: Float64Array, egim: Float64Array) => void,
  ) => {
    const deger = new Float64Array(OZELLIK)
    const egim = new Float64Array(OZELLIK)
    const ucgen = (a: number, b: number, c: number) => {
      const n = noktalar
      const [ax, ay, bx, by, cx, cy] = [n[a]!, n[a + 1]!, n[b]!, n[b + 1]!, n[c]!, n[c + 1]!]
      const alan = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay)
      if (!(Math.abs(alan) > 0.05)) return
      const ust = Math.max(0, Math.ceil(Math.min(ay, by, cy)))
      const alt = Math.min(boy - 1, Math.floor(Math.max(ay, by, cy)))
      for (let y = ust; y <= alt; y++) {
        let [sol, sag] = [Infinity, -Infinity]
        for (const [px, py, qx, qy] of [
          [ax, ay, bx, by],
          [bx, by, cx, cy],
          [cx, cy, ax, ay],
        ] as const) {
          if (py === qy || Math.min(py, qy) > y || Math.max(py, qy) < y) continue
          const x = px + ((qx - px) * (y - py)) / (qy - py)
          sol = Math.min(sol, x)
          sag = Math.max(sag, x)
        }
        const bas = Math.max(0, Math.ceil(sol))
        const adet = Math.min(en - 1, Math.floor(sag)) - bas + 1
        if (!(adet > 0)) continue
        for (let k = 2; k < OZELLIK; k++) {
          const [A, B, C] = [n[a + k]!, n[b + k]!, n[c + k]!]
          egim[k] = ((B - A) * (cy - ay) - (C - A) * (by - ay)) / alan
          const dikey = ((C - A) * (bx - ax) - (B - A) * (cx - ax)) / alan
          deger[k] = A + egim[k]! * (bas - ax) + dikey * (y - ay)
        }
        boya(y * en + bas, adet, deger, egim)
      }
    }
    for (let j = 0; j < satir - 1; j++)
      for (let i = 0; i < sutun - 1; i++) {
        const a = (j * sutun + i) * OZELLIK
        const alt = a + sutun * OZELLIK
        ucgen(a, a + OZELLIK, alt)
        ucgen(a + OZELLIK, alt + OZELLIK, alt)
      }
  }

  /** Points of a sample of the lamp's face: together they make soft edges. */
  const LAMBA_NOKTALARI = 8
  const golgeDusur = (yuzey: (u: number, v: number) => Uc, boyut: readonly [number, number]) => {
    ortu.fill(0)
    for (let i = 0; i < LAMBA_NOKTALARI; i++) {
      const uzak = (isik.lambaBoyu / 2) * Math.sqrt((i + 0.5) / LAMBA_NOKTALARI)
      const lamba = topla(isik.lamba, [uzak * Math.cos(i * 2.4), uzak * Math.sin(i * 2.4), 0])
      const ag = agKur(boyut, 8, (u, v) => {
        const p = yuzey(u, v)
        return topla(p, fark(p, lamba), p[2] / (lamba[2] - p[2]))
      })
      ucgenler(ag, (yer, adet) => {
        for (let k = yer; k < yer + adet; k++) ortu[k]!++
      })
    }
  }

  const doseme = ({ katlar, noktaMm }: Doku, ag: Ag) =>
    ucgenler(ag, (yer, adet, deger, egim) => {
      const adim = Math.hypot(egim[2]!, egim[3]!) * noktaMm
      const kat = sikistir(Math.floor(Math.log2(adim) + 0.35), 0, katlar.length - 1)
      const { en: dEn, boy: dBoy, noktalar } = katlar[kat]!
      const olcek = noktaMm / 2 ** kat
      let [, , u, v, ortam, lamba, ayna] = deger as unknown as number[] as [
        number,
        number,
        number,
        number,
        number,
        number,
        number,
      ]
      for (let i = yer; i < yer + adet; i++) {
        const x = sikistir(u * olcek - 0.5, 0, dEn - 1.001)
        const y = sikistir(v * olcek - 0.5, 0, dBoy - 1.001)
        const [x0, y0] = [x | 0, y | 0]
        const k = (y0 * dEn + x0) * 4
        const [a, b] = [x - x0, y - y0]
        const [p, q, r, s] = [(1 - a) * (1 - b), a * (1 - b), (1 - a) * b, a * b]
        const alt = k + dEn * 4
        const acik = 1 - ortu[i]! / LAMBA_NOKTALARI
        const renk = (c: number) =>
          (noktalar[k + c]! * p +
            noktalar[k + 4 + c]! * q +
            noktalar[alt + c]! * r +
            noktalar[alt + 4 + c]! * s) /
          65535
        const parlak = renk(3) * ayna * 2.2
        for (let c = 0; c < 3; c++)
          cikan[i * 3 + c] =
            renk(c) * isik.ortam * isik.ortamRengi[c]! * ortam +
            (renk(c) * lamba + parlak) * (1 - isik.ortam) * isik.lambaRengi[c]! * acik
        u += egim[2]!
        v += egim[3]!
        ortam += egim[4]!
        lamba += egim[5]!
        ayna += egim[6]!
      }
    })

  const yuzeyler = kagitlar.map(({ kagit, durus }, i) => yuzeyKur(kagit, durus, i * 0.3))
  const masaEni = masa.katlar[0]!.en / masa.noktaMm
  const masaYuzeyi = (u: number, v: number): Uc => [u - masaEni / 2, v - masaEni / 2, 0]
  const katman = [masaYuzeyi, ...yuzeyler]
  for (const [i, yuzey] of katman.entries()) {
    const kagit = kagitlar[i - 1]?.kagit
    const ustteki = kagitlar[i]?.kagit
    if (ustteki) golgeDusur(katman[i + 1]!, [ustteki.en, ustteki.boy])
    else ortu.fill(0)
    const boyut = kagit ? ([kagit.en, kagit.boy] as const) : ([masaEni, masaEni] as const)
    doseme(kagit?.doku ?? masa, agKur(boyut, kagit ? 2.5 : 8, yuzey))
  }
  const { ileri, sag, asagi, F } = mercek
  return {
    en,
    boy,
    isik: cikan,
    uzaklik(x, y) {
      const isin = topla(topla(ileri, sag, (x - en / 2) / F), asagi, (y - boy / 2) / F)
      return bakis.yer[2] / Math.max(-isin[2], 0.05)
    },
  }
}

export type MasaTuru = 'ahsap' | 'sira' | 'kumas' | 'koyu'
const MASALAR: Readonly<Record<MasaTuru, readonly (readonly [Uc, number])[]>> = {
  ahsap: [
    [[0.42, 0.24, 0.12], 0.25],
    [[0.2, 0.1, 0.05], 0.25],
    [[0.6, 0.42, 0.25], 0.2],
  ],
  sira: [
    [[0.62, 0.58, 0.5], 0.06],
    [[0.45, 0.5, 0.48], 0.05],
    [[0.75, 0.75, 0.74], 0.05],
  ],
  kumas: [
    [[0.35, 0.08, 0.09], 0.3],
    [[0.12, 0.2, 0.35], 0.3],
    [[0.7, 0.66, 0.58], 0.2],
  ],
  koyu: [[[0.04, 0.04, 0.045], 0.2]],
}

/** A table, large enough to fill the picture. */
export function masaYap(tur: MasaTuru, r: Rastgele): Doku {
  const noktaMm = 1.6
  const en = 1400
  const desen = desenKur(r)
  const [renk, guc] = r.sec(MASALAR[tur])
  const noktalar = new Uint16Array(en * en * 4)
  const kare = r.ara(12, 30)
  for (let y = 0, i = 0; y < en; y++)
    for (let x = 0; x < en; x++, i += 4) {
      const [a, b] = [x / noktaMm, y / noktaMm]
      let ton = 0
      if (tur === 'ahsap') {
        const dalga = 3 * desen(a / 90, b / 25)
        const damar = desen(a / 60, b / 1.6 + dalga * 3) + 0.6 * desen(a / 14, b / 0.7)
        ton = damar - 0.8 - (b % 120 < 0.8 ? 1.5 : 0)
      } else if (tur === 'kumas') {
        const cizgi = Number(a % (2 * kare) < kare) + Number(b % (2 * kare) < kare) - 1
        ton = cizgi + 0.8 * Math.sin(a * 5.2) * Math.sin(b * 5.2) + desen(a * 1.5, b * 1.5) - 0.5
      } else ton = desen(a * 1.6, b * 1.6) + desen(a / 40, b / 40) * 2 - 1.5
      const kat = Math.max(0.1, 1 + guc * ton)
      for (let c = 0; c < 3; c++) noktalar[i + c] = Math.min(1, renk[c]! * kat) * 65535
      noktalar[i + 3] = 65535 * (tur === 'kumas' ? 0 : 0.15)
    }
  return dokuYap(noktaMm, en, en, noktalar)
}
