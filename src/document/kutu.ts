// Places and sizes in the unit of the page they are on: cells on a form, points on a report.

export interface Nokta {
  readonly x: number
  readonly y: number
}
export interface Cizgi {
  readonly bas: Nokta
  readonly son: Nokta
}
export interface Boyut {
  readonly genislik: number
  readonly yukseklik: number
}
export interface Kutu extends Nokta, Boyut {}

export const kutuMerkezi = ({ x, y, genislik, yukseklik }: Kutu): Nokta => ({
  x: x + genislik / 2,
  y: y + yukseklik / 2,
})
/** The box made smaller by `pay` on every side. */
export const icKutu = ({ x, y, genislik, yukseklik }: Kutu, pay: number): Kutu => ({
  x: x + pay,
  y: y + pay,
  genislik: genislik - 2 * pay,
  yukseklik: yukseklik - 2 * pay,
})
