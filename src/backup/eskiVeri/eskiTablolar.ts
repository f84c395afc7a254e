import { ESKI_ALAN, ESKI_FORM } from '../../form/eskiOptikForm'
import { GEREKLI } from '../../model/eskiKayit'

const ADLI = { id: GEREKLI, ad: '', tarihDuzenleme: 0 }

/**
 * The records of the app's first generation: each field with what a missing one reads as. A backup has a section for
 * each kind, the database a table, `sms_sablon` for `smsSablon`.
 */
export const eskiTablolar = {
  kazanim: { id: GEREKLI, sinavId: 0, dersId: 0, soruNo: 0, kazanim: '' },
  smsSablon: { ...ADLI, mesaj: '' },
  sinavGrup: { ...ADLI, arsivlendi: false, renkR: 0, renkG: 0, renkB: 0 },
  cevapAnahtari: {
    id: GEREKLI,
    sinavId: GEREKLI,
    dersId: 0,
    kitapcikType: 0,
    soruNo: 0,
    referansSoruNo: 0,
    yanitType: 0,
    puan: 0,
  },
  ders: ADLI,
  desen: { id: GEREKLI, desen: '' },
  kagit: {
    id: GEREKLI,
    sinavId: 0,
    adSoyad: '',
    sinif: '',
    numara: '',
    kitapcikType: 0,
    tarihDuzenleme: 0,
  },
  ogrenci: {
    id: GEREKLI,
    okulId: 0,
    adSoyad: '',
    sinif: '',
    numara: 0,
    tarihDuzenleme: 0,
    telefonAnne: '',
    telefonBaba: '',
    telefonOgrenci: '',
    diplomaPuani: 0,
    tytTurkceNet: 0,
    tytMatematikNet: 0,
    tytSosyalNet: 0,
    tytFenNet: 0,
  },
  okul: { id: GEREKLI, ad: '' },
  optikFormAlan: ESKI_ALAN,
  optikForm: ESKI_FORM,
  sinav: {
    ...ADLI,
    optikFormId: 0,
    sinavGrupId: 0,
    okulId: 0,
    duzeltmeType: 0,
    soruSayisi: 0,
    arsivlendi: false,
    tarihOlusturulma: 0,
  },
  sonuc: {
    id: GEREKLI,
    tarihDuzenleme: 0,
    dersId: 0,
    /** Only in the database. */
    sinavId: 0,
    puan: 0,
    bos: 0,
    cevaplar: '',
    dogru: 0,
    dogruYanlisBos: '',
    net: 0,
    kagitId: 0,
    yanlis: 0,
  },
  /** Only in the database. */
  smsGonderim: { id: GEREKLI, sinavId: 0, telefon: '', gonderimType: 0, islemTarihi: 0 },
}
type Tablolar = typeof eskiTablolar
export type EskiTabloAdi = keyof Tablolar

type EskiKayit<T extends EskiTabloAdi> = Readonly<Tablolar[T]> & {
  /** A student's photo; only in the database. */
  readonly resim?: Uint8Array<ArrayBuffer> | null
}

export interface EskiVeriler {
  readonly kayitlar: { readonly [T in EskiTabloAdi]: readonly EskiKayit<T>[] }
  /** How many records could not be read. */
  readonly bozukSayisi: number
}

/** Reads each record by itself: a bad one is left out and counted. */
export function eskiVerileriOku<H>(
  hamlar: (ad: EskiTabloAdi) => readonly H[],
  oku: (alanlar: Tablolar[EskiTabloAdi], ham: H) => object,
): EskiVeriler {
  let bozukSayisi = 0
  const kayitlar = Object.entries(eskiTablolar).map(([ad, alanlar]) => [
    ad,
    hamlar(ad as EskiTabloAdi).flatMap(ham => {
      try {
        return oku(alanlar, ham)
      } catch {
        bozukSayisi++
        return []
      }
    }),
  ])
  return { kayitlar: Object.fromEntries(kayitlar), bozukSayisi }
}

export const eskiVeriVarMi = ({ kayitlar }: EskiVeriler): boolean =>
  Object.values(kayitlar).some(({ length }) => length > 0)
