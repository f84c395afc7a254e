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
export interface OkunanDosya {
  readonly ad: string
  readonly sayfalar: readonly TabloSayfasi[]
}

/** Where something stands in the files, for the teacher who has to find it. */
export interface DosyadakiYer {
  readonly dosya: string
  readonly sayfa: string
  readonly satir: number
}
/** What isn't stored as the file has it, and why. */
export interface Bulgu {
  readonly yer: DosyadakiYer
  readonly kim: string
  readonly neden: string
}
