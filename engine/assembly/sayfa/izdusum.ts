// From places on the flat sheet, in cells from the centre of its top left square, to points of the picture.

/** The point that the last call of `nokta` found. */
export let px: f64 = 0
export let py: f64 = 0

/** The lens that took a picture of this size, as phones have it: its focal length in points. */
export function odakUzakligi(en: i32, boy: i32): f64 {
  return 0.8 * max(en, boy)
}

/** A view of a plane: 8 numbers, the ninth is 1. */
@unmanaged
export class Izdusum {
  a: f64
  b: f64
  c: f64
  d: f64
  e: f64
  f: f64
  g: f64
  h: f64

  /** Makes this view show a rectangle's corners, clockwise from the top left, at four points (pairs of f64). */
  kur(sol: f64, ust: f64, genislik: f64, yukseklik: f64, koseler: usize): void {
    const x0 = load<f64>(koseler)
    const y0 = load<f64>(koseler, 8)
    const x1 = load<f64>(koseler, 16)
    const y1 = load<f64>(koseler, 24)
    const x2 = load<f64>(koseler, 32)
    const y2 = load<f64>(koseler, 40)
    const x3 = load<f64>(koseler, 48)
    const y3 = load<f64>(koseler, 56)
    const dx1 = x1 - x2
    const dy1 = y1 - y2
    const dx2 = x3 - x2
    const dy2 = y3 - y2
    const dx3 = x0 - x1 + x2 - x3
    const dy3 = y0 - y1 + y2 - y3
    const pay = dx1 * dy2 - dx2 * dy1
    const g = (dx3 * dy2 - dx2 * dy3) / pay
    const h = (dx1 * dy3 - dx3 * dy1) / pay
    this.olcekle(x1 - x0 + g * x1, x3 - x0 + h * x3, x0, sol, ust, genislik, yukseklik, 0)
    this.olcekle(y1 - y0 + g * y1, y3 - y0 + h * y3, y0, sol, ust, genislik, yukseklik, 24)
    const gs = g / genislik
    const hs = h / yukseklik
    const bolen = 1 - gs * sol - hs * ust
    this.a /= bolen
    this.b /= bolen
    this.c /= bolen
    this.d /= bolen
    this.e /= bolen
    this.f /= bolen
    this.g = gs / bolen
    this.h = hs / bolen
  }

  /** One row, from the unit square to the rectangle. */
  private olcekle(
    x: f64,
    y: f64,
    sabit: f64,
    sol: f64,
    ust: f64,
    genislik: f64,
    yukseklik: f64,
    yeri: usize,
  ): void {
    const p = changetype<usize>(this) + yeri
    store<f64>(p, x / genislik)
    store<f64>(p, y / yukseklik, 8)
    store<f64>(p, sabit - (x / genislik) * sol - (y / yukseklik) * ust, 16)
  }

  /** Makes this view leave all where it is. */
  birim(): void {
    this.a = this.e = 1
    this.b = this.c = this.d = this.f = this.g = this.h = 0
  }

  /** Makes this view show at each place that `m` leads to what `h` shows where it came from. */
  tasi(h: Izdusum, m: Izdusum): void {
    const a = m.e - m.f * m.h
    const b = m.c * m.h - m.b
    const c = m.b * m.f - m.c * m.e
    const d = m.f * m.g - m.d
    const e = m.a - m.c * m.g
    const f = m.c * m.d - m.a * m.f
    const g = m.d * m.h - m.e * m.g
    const k = m.b * m.g - m.a * m.h
    const l = m.a * m.e - m.b * m.d
    const bolen = h.g * c + h.h * f + l
    this.a = (h.a * a + h.b * d + h.c * g) / bolen
    this.b = (h.a * b + h.b * e + h.c * k) / bolen
    this.c = (h.a * c + h.b * f + h.c * l) / bolen
    this.d = (h.d * a + h.e * d + h.f * g) / bolen
    this.e = (h.d * b + h.e * e + h.f * k) / bolen
    this.f = (h.d * c + h.e * f + h.f * l) / bolen
    this.g = (h.g * a + h.h * d + g) / bolen
    this.h = (h.g * b + h.h * e + k) / bolen
  }

  /** How many points of the picture a cell has here, in width and height together. */
  hucreBoyu(u: f64, v: f64): f64 {
    const w = this.g * u + this.h * v + 1
    const alan =
      this.a * (this.e - this.f * this.h) -
      this.b * (this.d - this.f * this.g) +
      this.c * (this.d * this.h - this.e * this.g)
    return Math.sqrt(abs(alan / (w * w * w)))
  }

  nokta(u: f64, v: f64): void {
    const w = 1 / (this.g * u + this.h * v + 1)
    px = (this.a * u + this.b * v + this.c) * w
    py = (this.d * u + this.e * v + this.f) * w
  }
}
