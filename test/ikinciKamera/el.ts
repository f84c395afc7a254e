import type { SKRSContext2D } from '@napi-rs/canvas'
import type { Rastgele } from './rastgele'

/** How capitals are written by hand: lines through places on a grid, four wide and six high. */
const HARFLER: Readonly<Record<string, string>> = Object.fromEntries(
  `A=06 20 46|14 34, B=06 00 30 41 42 33 03|33 44 45 36 06, C=41 30 10 01 05 16 36 45,
  D=00 06 26 45 41 20 00, E=40 00 06 46|03 33, F=40 00 06|03 33,
  G=41 30 10 01 05 16 36 45 43 23, H=00 06|40 46|03 43, I=20 26, J=40 45 36 16 05,
  K=00 06|40 03 46, L=00 06 46, M=06 00 23 40 46, N=06 00 46 40, O=20 01 05 26 45 41 20,
  P=06 00 30 41 42 33 03, R=06 00 30 41 42 33 03|13 46, S=41 30 10 01 02 13 33 44 45 36 16 05,
  T=00 40|20 26, U=00 05 16 36 45 40, V=00 26 40, Y=00 23 40|23 26, Z=00 40 06 46,
  0=20 01 05 26 45 41 20, 1=11 20 26, 2=01 10 30 41 42 06 46, 3=00 30 41 42 23|23 44 45 36 06,
  4=30 04 44|33 36, 5=40 00 02 32 43 45 36 06, 6=30 03 05 16 36 45 44 33 04, 7=00 40 16,
  8=33 42 41 30 10 01 02 13 33 44 45 36 16 05 04 13, 9=42 13 02 01 10 30 41 43 26, -=13 33`
    .split(',')
    .map(harf => harf.trim().split('=')),
)
/** What stands above or below a letter. */
const EKLER: Readonly<Record<string, readonly [yol: string, kayma: number]>> = {
  '\u0307': ['20 21', -2],
  '\u0308': ['10 11|30 31', -2],
  '\u0306': ['00 21 40', -2],
  '\u0327': ['20 31 12', 6],
}

export type IsaretTuru = 'dolu' | 'acik' | 'tasan' | 'tik' | 'carpi' | 'silinmis'
/** Who ticks or crosses one bubble does so everywhere. */
export type Cizgi = 'tik' | 'carpi' | ''

/** A student with something to write with. Lengths are in millimetres. */
export interface El {
  readonly kalem: string
  readonly uc: number
  readonly renk: readonly [number, number, number]
  /** 1 leaves nothing of the paper. */
  readonly baski: number
  /** Leaves its colour only where paper stands out. */
  readonly kursun: boolean
  /** How much of a lamp shows in it. */
  readonly parlaklik: number
  /** 0 fills bubbles to their rings, and no further. */
  readonly dikkatsizlik: number
  readonly bicim: 'tarama' | 'sarmal'
}
const KURSUN = { kursun: true, renk: [38, 38, 42] } as const
const TUKENMEZ = { kursun: false, parlaklik: 0.02, baski: 0.88 } as const
const KALEMLER = {
  yumusak: { ...KURSUN, uc: 0.8, baski: 0.82, parlaklik: 0.1 },
  orta: { ...KURSUN, uc: 0.6, baski: 0.7, parlaklik: 0.12 },
  sert: { ...KURSUN, uc: 0.45, baski: 0.58, parlaklik: 0.12 },
  parlak: { ...KURSUN, uc: 0.7, baski: 0.8, parlaklik: 0.25 },
  mavi: { ...TUKENMEZ, uc: 0.45, renk: [28, 44, 140] },
  siyah: { ...TUKENMEZ, uc: 0.45, renk: [26, 26, 34] },
  jel: { ...TUKENMEZ, uc: 0.7, renk: [14, 14, 20], baski: 1 },
} as const
export type Kalem = keyof typeof KALEMLER

export function elSec(r: Rastgele, kalemler: readonly Kalem[], dikkatsizlik: number): El {
  const kalem = r.sec(kalemler)
  const bicim = r.sec(['tarama', 'sarmal'] as const)
  const { baski, ...gerisi } = KALEMLER[kalem]
  return {
    ...gerisi,
    kalem,
    bicim,
    dikkatsizlik: r.ara(0.3, 1) * dikkatsizlik,
    // Some press lightly, and then everywhere.
    baski: Math.max(0.5, baski * (1 - r.ara(0, 0.3) * dikkatsizlik)),
  }
}

type Yol = readonly (readonly [x: number, y: number])[]

/** One stroke without corners. */
function cek(tuval: SKRSContext2D, yol: Yol) {
  tuval.beginPath()
  tuval.moveTo(...yol[0]!)
  for (let i = 1; i < yol.length - 1; i++) {
    const [[x, y], [x1, y1]] = [yol[i]!, yol[i + 1]!]
    tuval.quadraticCurveTo(x, y, (x + x1) / 2, (y + y1) / 2)
  }
  tuval.lineTo(...yol.at(-1)!)
  tuval.stroke()
}

const kalemAl = (tuval: SKRSContext2D, el: El, olcek: number, baski = 1) => {
  tuval.lineWidth = el.uc * olcek
  tuval.lineCap = 'round'
  tuval.lineJoin = 'round'
  tuval.strokeStyle = `rgba(${el.renk}, ${el.baski * baski})`
}

/** `olcek` is how many points a millimetre has. */
export function elleYaz(
  tuval: SKRSContext2D,
  el: El,
  r: Rastgele,
  olcek: number,
  metin: string,
  { x, y, boy }: { x: number; y: number; boy: number },
) {
  kalemAl(tuval, { ...el, uc: Math.min(el.uc, 0.6) }, olcek)
  const birim = boy / 6
  let sol = x - birim * 6
  for (const harf of metin.normalize('NFD')) {
    const ek = EKLER[harf]
    if (!ek) sol += birim * r.ara(5.4, 6.4)
    const ust = y + r.sapma(birim * 0.4) + (ek?.[1] ?? 0) * birim
    for (const cizgi of (ek?.[0] ?? HARFLER[harf] ?? '').split('|').filter(Boolean))
      cek(
        tuval,
        cizgi.split(' ').map(([a, b]) => {
          const yukari = Number(b) * birim
          const egik = (6 * birim - yukari) * 0.12
          return [
            sol + Number(a) * birim + egik + r.sapma(birim * 0.35),
            ust + yukari + r.sapma(birim * 0.35),
          ]
        }),
      )
  }
}

/** Marks a baloncuk. One that was rubbed out leaves a trace of what the student marks with. */
export function isaretle(
  tuval: SKRSContext2D,
  el: El,
  r: Rastgele,
  olcek: number,
  tur: IsaretTuru,
  baloncuk: { x: number; y: number; yaricap: number },
  cizgi: Cizgi,
) {
  const { dikkatsizlik: d } = el
  const R = baloncuk.yaricap
  const kayma = tur === 'tasan' ? 0.35 : 0.12 * d
  const yon = r.ara(0, 2 * Math.PI)
  const x = baloncuk.x + R * (r.sapma(0.1 * d) + kayma * Math.cos(yon))
  const y = baloncuk.y + R * (r.sapma(0.1 * d) + kayma * Math.sin(yon))
  const nokta = (a: number, b: number) => [x + a * R, y + b * R] as const
  // Much paler than the marks around it, one would be taken for a trace.
  kalemAl(tuval, el, olcek, { acik: 0.8, silinmis: r.ara(0.1, 0.22) }[tur as string])
  const bicim = cizgi || tur
  if (bicim === 'tik') return cek(tuval, [nokta(-0.7, 0), nokta(-0.15, 0.75), nokta(1.1, -1.1)])
  if (bicim === 'carpi') {
    cek(tuval, [nokta(-0.8, -0.8), nokta(0, r.sapma(0.2)), nokta(0.8, 0.8)])
    return cek(tuval, [nokta(0.8, -0.8), nokta(r.sapma(0.2), 0), nokta(-0.8, 0.8)])
  }
  const uc = (el.uc * olcek) / R
  const dis = 1 - uc / 2 + r.sapma(0.15 * d) - (tur === 'tasan' ? 0.05 : 0)
  const adim = uc * r.ara(0.6, 0.85 + 0.35 * d)
  const yol: [number, number][] = []
  if (el.bicim === 'sarmal')
    for (let aci = 0, ic = 0.05; ic < dis + adim; aci += 0.5, ic += (adim * 0.5) / (2 * Math.PI)) {
      const uzak = Math.min(ic, dis) * (1 + 0.1 * d * Math.sin(aci * 1.3 + yon) + r.sapma(0.12 * d))
      yol.push([x + R * uzak * Math.cos(aci), y + R * uzak * Math.sin(aci)])
    }
  else {
    const egim = r.ara(0.5, 1.1)
    const [c, s] = [Math.cos(egim), Math.sin(egim)]
    for (let t = -dis, yan = 1; t <= dis; t += adim * 0.8, yan = -yan) {
      const boy = yan * Math.sqrt(dis * dis - t * t) * (1 + r.sapma(0.25 * d))
      yol.push([x + R * (t * c - boy * s), y + R * (t * s + boy * c)])
    }
    // Sharp turns, as a hand makes them that goes to and fro.
    tuval.beginPath()
    for (const yer of yol) tuval.lineTo(...yer)
    if (d < 0.4) tuval.ellipse(x, y, dis * R, dis * R, yon, 0, 2 * Math.PI)
    return tuval.stroke()
  }
  cek(tuval, yol)
}
