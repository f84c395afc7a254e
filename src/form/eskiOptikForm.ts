import { yeniKayit } from '../model/tablo'
import {
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../model/tablolar'

// Forms as the app's first generation kept them, in template files, backups and its database. They only come in.

type Nesne = Readonly<Record<string, unknown>>

/** The fields with what a missing one reads as. A record without an id is refused. */
const ESKI_FORM = {
  id: Number.NaN,
  ad: '',
  yonType: 0,
  sinavType: 0,
  denemeType: 0,
  olusturulmaType: 0,
  tarihDuzenleme: 0,
  formSurum: 0,
  kagitType: 0,
}
const ESKI_ALAN = {
  id: Number.NaN,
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
export type EskiOptikForm = Readonly<typeof ESKI_FORM>
export type OptikFormAlan = Readonly<typeof ESKI_ALAN>

/** A record of the old database, with the names that JSON has: `form_surum` is `formSurum`, 1 is yes. */
const satirdanNesne = (satir: Nesne, alanlar: Nesne): Nesne =>
  Object.fromEntries(
    Object.entries(alanlar).map(([alan, ilkDeger]) => {
      const deger = satir[alan.replace(/[A-Z]/g, harf => `_${harf.toLowerCase()}`)]
      return [
        alan,
        typeof ilkDeger === 'boolean' && typeof deger === 'number' ? deger === 1 : deger,
      ]
    }),
  )

function oku<T extends Nesne>(alanlar: T, nesne: Nesne): T {
  const kayit = Object.entries(alanlar).map(([alan, ilkDeger]) => {
    const deger = nesne[alan] ?? ilkDeger
    if (typeof deger !== typeof ilkDeger || (typeof deger === 'number' && !Number.isInteger(deger)))
      throw new TypeError(`${alan} can't be ${deger}`)
    return [alan, deger]
  })
  return Object.fromEntries(kayit)
}

export const eskiFormOku = (nesne: Nesne): EskiOptikForm => oku(ESKI_FORM, nesne)
export const eskiAlanOku = (nesne: Nesne): OptikFormAlan => oku(ESKI_ALAN, nesne)
export const eskiFormSatiriOku = (satir: Nesne): EskiOptikForm =>
  eskiFormOku(satirdanNesne(satir, ESKI_FORM))
export const eskiAlanSatiriOku = (satir: Nesne): OptikFormAlan =>
  eskiAlanOku(satirdanNesne(satir, ESKI_ALAN))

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
