import {
  type BilgiAlmaSonucu,
  dersGrubunaKat,
  ogrencileriKat,
  okulaKat,
} from '../ogrenciAlma/bilgiAlmaSonucu'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'

/** Which class it is that was taken by hand. */
export interface SinifBilgisi {
  readonly okul: string
  readonly sinif: number
  readonly sube: string
  /** None where only the class counts. */
  readonly ders?: string | undefined
}

/** With this class in the place of what was taken of it before. */
export function sinifiKat(
  sonuc: BilgiAlmaSonucu,
  alinanlar: readonly EokulOgrenci[],
  { okul: ad, sinif, sube, ders: dersAdi }: SinifBilgisi,
): BilgiAlmaSonucu {
  const ogrenciler = alinanlar
    .filter(({ okulNo }) => okulNo !== undefined)
    .map(ogrenci => ({ ...ogrenci, sinif, sube }))
  return okulaKat(sonuc, ad, okul => {
    const yeni = { ...okul, ogrenciler: ogrencileriKat(okul.ogrenciler, ogrenciler) }
    return dersAdi ? dersGrubunaKat(yeni, { dersAdi, sinif, sube, ogrenciler }) : yeni
  })
}
export const alindiMetni = ({ sinif, sube, ders }: SinifBilgisi): string =>
  `${sinif}${sube}${ders ? ` ${ders}` : ''} öğrencileri alındı`
