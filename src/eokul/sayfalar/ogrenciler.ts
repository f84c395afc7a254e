/** A student as the pages of e-Okul tell of him: what isn't there is absent. */
export interface EokulOgrenci {
  readonly tcKimlikNo?: string
  readonly ad?: string
  readonly soyad?: string
  /** The level of the class, 9 of 9-A. */
  readonly sinif?: number
  readonly sube?: string
  readonly okulNo?: number
  readonly resim?: Uint8Array<ArrayBuffer>
  readonly anneTelefonu?: string
  readonly babaTelefonu?: string
  readonly resimAdresi?: string
  readonly cinsiyet?: 'KIZ' | 'ERKEK'
}
