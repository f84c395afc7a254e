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
  /** How many records stay behind, since they or their owners could not be read. */
  readonly bozukSayisi: number
  /** Of which kinds there is nothing that can be read. */
  readonly okunamayanlar: readonly EskiTabloAdi[]
}

/** Without its owner nobody would ever see such a record, or could delete it. Owners stand before what they own. */
const SAHIPLIKLER: readonly (readonly [ait: EskiTabloAdi, alan: string, sahip: EskiTabloAdi])[] = [
  ['kagit', 'sinavId', 'sinav'],
  ['sonuc', 'kagitId', 'kagit'],
  ['cevapAnahtari', 'sinavId', 'sinav'],
  ['kazanim', 'sinavId', 'sinav'],
  ['smsGonderim', 'sinavId', 'sinav'],
  ['optikFormAlan', 'optikFormId', 'optikForm'],
]

type HamKayit = Readonly<Record<string, unknown>>

/** Reads each kind and each record by itself: what can't be read is left out and told. */
export function eskiVerileriOku<H>(
  hamlar: (ad: EskiTabloAdi) => readonly H[],
  oku: (alanlar: Tablolar[EskiTabloAdi], ham: H) => HamKayit,
): EskiVeriler {
  let bozukSayisi = 0
  const okunamayanlar: EskiTabloAdi[] = []
  const bolumuOku = (ad: EskiTabloAdi) => {
    try {
      return hamlar(ad)
    } catch {
      okunamayanlar.push(ad)
      return []
    }
  }
  const kayitlar: Record<string, readonly HamKayit[]> = Object.fromEntries(
    (Object.keys(eskiTablolar) as EskiTabloAdi[]).map(ad => [
      ad,
      bolumuOku(ad).flatMap<HamKayit>(ham => {
        try {
          return oku(eskiTablolar[ad], ham)
        } catch {
          bozukSayisi++
          return []
        }
      }),
    ]),
  )
  const eksikVar = bozukSayisi + okunamayanlar.length > 0
  for (const [ait, alan, sahip] of SAHIPLIKLER) {
    const sahipler = new Set(kayitlar[sahip]!.map(({ id }) => id))
    const kalanlar = kayitlar[ait]!.filter(kayit => sahipler.has(kayit[alan]))
    // Where all could be read, these are leftovers of what was deleted.
    if (eksikVar) bozukSayisi += kayitlar[ait]!.length - kalanlar.length
    kayitlar[ait] = kalanlar
  }
  return { kayitlar: kayitlar as unknown as EskiVeriler['kayitlar'], bozukSayisi, okunamayanlar }
}

export const eskiVeriVarMi = ({ kayitlar }: EskiVeriler): boolean =>
  Object.values(kayitlar).some(({ length }) => length > 0)
