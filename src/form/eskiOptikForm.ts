import { eskiKayitOku, GEREKLI } from '../model/eskiKayit'
import { yeniKayit } from '../model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../model/tablolar'

// Forms as the app's first generation kept them, in template files, backups and its database. They only come in.

type Nesne = Readonly<Record<string, unknown>>

export const ESKI_FORM = {
  id: GEREKLI,
  ad: '',
  yonType: 0,
  sinavType: 0,
  denemeType: 0,
  olusturulmaType: 0,
  tarihDuzenleme: 0,
  formSurum: 0,
  kagitType: 0,
}
export const ESKI_ALAN = {
  id: GEREKLI,
  optikFormId: 0,
  dersId: 0,
  tarihDuzenleme: 0,
  blokSayisi: 0,
  bloktakiVeriSayisi: 0,
  bloklarArasinaBoslukBirak: false,
  desen: '',
  etiket: '',
  formAlanType: 0,
  ilkSoruNumarasi: 1,
  x: 0,
  y: 0,
  yonType: 0,
}
type EskiOptikForm = Readonly<typeof ESKI_FORM>
type OptikFormAlan = Readonly<typeof ESKI_ALAN>

export const eskiFormOku = (nesne: Nesne): EskiOptikForm => eskiKayitOku(ESKI_FORM, nesne)
export const eskiAlanOku = (nesne: Nesne): OptikFormAlan => eskiKayitOku(ESKI_ALAN, nesne)

/** The form as a new one, without areas. */
export function eskiFormuDonustur(eski: EskiOptikForm): OptikForm {
  const { ad, kagitType, yonType, sinavType, denemeType, olusturulmaType } = eski
  return {
    ...yeniKayit(optikFormTablosu, {
      ad,
      kagitType,
      yonType,
      sinavType,
      denemeType,
      olusturulmaType,
    }),
    alanlar: [],
    bilgilendirmeAlanlari: [],
  }
}
/** The area as a new one. Whoever stores it links it to its form and lesson. */
export function eskiAlaniDonustur(eski: OptikFormAlan): OptikFormAlanKayit {
  const { id, optikFormId, dersId, tarihDuzenleme, bloklarArasinaBoslukBirak, ...degerler } = eski
  return yeniKayit(optikFormAlanTablosu, {
    ...degerler,
    bloklarArasinaBoslukBirak: Number(bloklarArasinaBoslukBirak),
  })
}
