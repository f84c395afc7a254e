/** A row with the texts of its cells. Rows without any text don't exist. */
export interface TabloSatiri {
  /** As the spreadsheet program counts it, from 1 on. */
  readonly no: number
  readonly hucreler: readonly string[]
}
/** A sheet of a file that somebody else has made. */
export interface TabloSayfasi {
  readonly ad: string
  readonly satirlar: readonly TabloSatiri[]
}
