// Finds a sheet by the black squares in its corners alone, where its outline couldn't be followed: shadows and things
// on the desk may cut a frame open or bridge it, but not four squares.
import { yeriGeriAl, yerSakla } from '../bellek'
import { isik, seviyeKullan } from '../goruntu/ornek'
import { aramaSeviyesi, seviye } from '../goruntu/piramit'
import { bolgelereAyir, isigiOlc, Leke, leke, lekeleriOlc, SOLUKLAR } from './bolgeler'
import { SEMBOL_PAYI } from './cerceve'
import { Izdusum } from './izdusum'

/** Sides of a square, in points, and how much of the upright box around it it fills at least when it stands on a corner. */
const EN_KUCUK = 4
const EN_BUYUK = 64
const EN_AZ_DOLU: f32 = 0.42

/** Directions in which the frame is looked for around a square, and cells behind its inner edge. */
const YON = 16
const ADIM: f32 = Mathf.PI / 8
const CERCEVE_BASI: f32 = 0.15
const CERCEVE_SONU: f32 = 1
const halka = memory.data(YON * 4)
/** How clearly it lies on one side. Beside a corner it takes nearly half of the directions, which count 4 together. */
const EN_AZ_TEK_YON: f32 = 0.4
/** Towards the sheet's middle there is white around a corner's square, and print around a mark. */
const ICERI_PAYI: f32 = 0.8
/** Small ones are mostly noise; from this side on none is. */
const EN_COK_PAY: f32 = 12
/** Darkness of a square, as a share of the paper's brightness. */
const EN_AZ_SIYAH: f32 = 0.15

/** What may be a corner's square: its place, its side, and in which direction the sheet ends there. */
@unmanaged
class Kose {
  guven: f32
  x: f32
  y: f32
  kenar: f32
  disX: f32
  disY: f32
}
const EN_COK_KOSE = 48
const koseler = memory.data((EN_COK_KOSE + 1) * 24)
let koseSayisi = 0

function kose(i: i32): Kose {
  return changetype<Kose>(koseler + i * offsetof<Kose>())
}

/** Keeps what has a frame on one side, the surest ones. */
function koseyeBak(x: f32, y: f32, kenar: f32, sembol: f32): void {
  const hucre = kenar / sembol
  const ic = sembol / 2 + <f32>SEMBOL_PAYI
  const siyah = isik(x, y)
  let beyaz = siyah
  for (let i = 0; i < YON; i++) {
    const sagda = Mathf.cos(<f32>i * ADIM) * hucre
    const asagida = Mathf.sin(<f32>i * ADIM) * hucre
    let enKoyu = 255
    // A thin frame lies 0.3 cell further out than a thick one.
    for (let r = ic + CERCEVE_BASI; r < ic + CERCEVE_SONU; r += 0.15) {
      const l = isik(x + sagda * r, y + asagida * r)
      enKoyu = min(enKoyu, l)
      beyaz = max(beyaz, l)
    }
    store<i32>(halka + i * 4, enKoyu)
  }
  const derin = <f32>(beyaz - siyah)
  if (derin < <f32>beyaz * EN_AZ_SIYAH) return
  let disX: f32 = 0
  let disY: f32 = 0
  for (let i = 0; i < YON; i++) {
    const koyu = <f32>(beyaz - load<i32>(halka + i * 4)) / derin
    disX += Mathf.cos(<f32>i * ADIM) * koyu
    disY += Mathf.sin(<f32>i * ADIM) * koyu
  }
  const tekYon = Mathf.sqrt(disX * disX + disY * disY)
  if (tekYon < EN_AZ_TEK_YON) return
  disX /= tekYon
  disY /= tekYon
  let iceride: f32 = 0
  for (let i = 0; i < YON; i++) {
    if (Mathf.cos(<f32>i * ADIM) * disX + Mathf.sin(<f32>i * ADIM) * disY > -0.3) continue
    iceride += <f32>(beyaz - load<i32>(halka + i * 4)) / derin
  }
  const siyahlik = derin / <f32>beyaz
  const guven =
    (siyahlik * siyahlik * tekYon * Mathf.sqrt(min(kenar, EN_COK_PAY))) / (iceride + ICERI_PAYI)
  let i = ayniKose(x, y, kenar)
  if (i < koseSayisi && kose(i).guven >= guven) return
  if (i === koseSayisi) koseSayisi = min(koseSayisi + 1, EN_COK_KOSE)
  for (; i > 0 && kose(i - 1).guven < guven; i--) {
    memory.copy(changetype<usize>(kose(i)), changetype<usize>(kose(i - 1)), offsetof<Kose>())
  }
  const k = kose(i)
  k.guven = guven
  k.x = x
  k.y = y
  k.kenar = kenar
  k.disX = disX
  k.disY = disY
}

/** The one that was found at this place in another size of the picture, or the place after the last. */
function ayniKose(x: f32, y: f32, kenar: f32): i32 {
  let i = 0
  while (i < koseSayisi && max(abs(kose(i).x - x), abs(kose(i).y - y)) > kenar / 2) i++
  return i
}

function kareMi(l: Leke): bool {
  const en = <i32>l.sag - l.sol
  const boy = <i32>l.alt - l.ust
  return (
    min(en, boy) >= EN_KUCUK &&
    max(en, boy) <= EN_BUYUK &&
    max(en, boy) < 2 * min(en, boy) &&
    <f32>l.alan > <f32>(en * boy) * EN_AZ_DOLU
  )
}

/** The corners of a long sheet don't point at each other: so much of the way between them must. */
const EN_AZ_YON: f32 = 0.5

/** Whether the sheet ends at `k` in the direction away from `n`. */
function karsisindaMi(k: Kose, n: Kose): bool {
  const x = k.x - n.x
  const y = k.y - n.y
  return k.disX * x + k.disY * y > Mathf.sqrt(x * x + y * y) * EN_AZ_YON
}

function caprazMi(k: Kose, n: Kose): bool {
  return karsisindaMi(k, n) && karsisindaMi(n, k)
}

/** On which side of the way from `a` to `b` a place lies: above 0 to the right. */
function sagda(a: Kose, b: Kose, k: Kose): f32 {
  return (b.x - a.x) * (k.y - a.y) - (b.y - a.y) * (k.x - a.x)
}

/** Four squares clockwise, as pairs of f64, and how badly they match the form. */
const EN_COK_DORTLU = 12
const DORTLU_BOYU = 72
const dortluler = memory.data((EN_COK_DORTLU + 1) * DORTLU_BOYU)
let dortluSayisi = 0

export function dortlu(i: i32): usize {
  return dortluler + i * DORTLU_BOYU
}

const duzlem = changetype<Izdusum>(memory.data(64))
const deneme = memory.data(64)
/** How badly squares may match the plane through them: in a poor picture they seem smaller, and not all alike. */
const EN_COK_FARK: f64 = 0.5
/** So much is taken for granted: then the surer ones come first. */
const FARK_PAYI: f64 = 0.6

function noktaYaz(i: i32, k: Kose): void {
  store<f64>(deneme + i * 16, k.x)
  store<f64>(deneme + i * 16, k.y, 8)
}

/** How far the sides of the four from those are that squares `en` and `boy` apart would have here; 0: not at all. */
function boyFarki(a: Kose, b: Kose, c: Kose, d: Kose, en: f64, boy: f64, sembol: f64): f64 {
  duzlem.kur(0, 0, en, boy, deneme)
  let enAz: f64 = 1e9
  let enCok: f64 = 0
  for (let i = 0; i < 4; i++) {
    const k = i < 2 ? (i ? b : a) : i === 2 ? c : d
    const hucre = duzlem.hucreBoyu(i === 1 || i === 2 ? en : 0, i >= 2 ? boy : 0)
    enAz = min(enAz, k.kenar / hucre / sembol)
    enCok = max(enCok, k.kenar / hucre / sembol)
  }
  return enCok / enAz - 1 + abs(Math.sqrt(enAz * enCok) - 1)
}

/** Keeps those four that match best. That `b` lies to the left of the way from `a` to `c` is known. */
function dortluyuDene(a: Kose, b: Kose, c: Kose, d: Kose, en: f64, boy: f64, sembol: f64): void {
  if (sagda(b, c, d) <= 0 || sagda(c, d, a) <= 0 || sagda(d, a, b) <= 0) return
  noktaYaz(0, a)
  noktaYaz(1, b)
  noktaYaz(2, c)
  noktaYaz(3, d)
  const kotu = min(boyFarki(a, b, c, d, en, boy, sembol), boyFarki(a, b, c, d, boy, en, sembol))
  if (kotu > EN_COK_FARK) return
  const guven = min(min(a.guven, b.guven), min(c.guven, d.guven))
  const bedel = (kotu + FARK_PAYI) / guven
  let i = dortluSayisi
  for (; i > 0 && load<f64>(dortlu(i - 1), 64) > bedel; i--) {
    memory.copy(dortlu(i), dortlu(i - 1), DORTLU_BOYU)
  }
  memory.copy(dortlu(i), deneme, 64)
  store<f64>(dortlu(i), bedel, 64)
  dortluSayisi = min(dortluSayisi + 1, EN_COK_DORTLU)
}

function koseleriBul(no: i32, sembol: f64): void {
  const dolu = yerSakla()
  isigiOlc(seviye(no))
  bolgelereAyir(seviye(no), SOLUKLAR)
  seviyeKullan(no)
  const kat = <f32>(1 << no)
  for (let i = lekeleriOlc() - 1; i >= 0; i--) {
    const l = leke(i)
    if (!l.alan || !kareMi(l)) continue
    const x = <f32>(<i32>l.sol + l.sag) / 2
    const y = <f32>(<i32>l.ust + l.alt) / 2
    koseyeBak(x * kat, y * kat, Mathf.sqrt(<f32>l.alan) * kat, <f32>sembol)
  }
  yeriGeriAl(dolu)
}

/** Looks for four squares of side `sembol` that stand `en` and `boy` apart; the answer is how many such there may be. */
export function dortluleriBul(en: f64, boy: f64, sembol: f64): i32 {
  koseSayisi = 0
  // Noise breaks small squares; in a smaller picture there is less of it, but they run into the frame.
  for (let no = max(aramaSeviyesi - 1, 0); no <= aramaSeviyesi; no++) koseleriBul(no, sembol)
  dortluSayisi = 0
  for (let i = 0; i < koseSayisi; i++) {
    for (let k = i + 1; k < koseSayisi; k++) {
      if (!caprazMi(kose(i), kose(k))) continue
      for (let j = i + 1; j < koseSayisi; j++) {
        if (j === k || sagda(kose(i), kose(j), kose(k)) <= 0) continue
        for (let l = i + 1; l < koseSayisi; l++) {
          if (l === k || l === j || !caprazMi(kose(j), kose(l))) continue
          dortluyuDene(kose(i), kose(j), kose(k), kose(l), en, boy, sembol)
        }
      }
    }
  }
  return dortluSayisi
}
