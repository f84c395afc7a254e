/**
 * One table states, as plain data, which fields each kind of small record has and in which box it
 * lies, and the TypeScript types of the records are derived from it. A tag such as `tamsayi` is
 * looked up in `AlanTipleri` to find the type of its value. `as const` keeps the tags as literals
 * so that this lookup works, while `satisfies` still checks the shape of each line.
 */
interface AlanTipleri {
  tamsayi: number
  metin: string
  'metin?': string | null
  tarih: Date
  bayt: Uint8Array
  'deger?': number | string | null
}
export type AlanTuru = keyof AlanTipleri

interface KayitTuru {
  /**
   * Gaps are allowed: the table goes from 9 to 11.
   */
  no: number
  kutu: string
  /** `bellek`: all records are held in memory. `disk`: a record is read when asked for. */
  yer: 'bellek' | 'disk'
  /** In the order of their stored field numbers. */
  alanlar: Record<string, AlanTuru>
}

/** The small records, one line a kind. Numbers and box names are part of the stored data: never reuse one. */
export const kayitTurleri = {
  AyarKaydi: {
    no: 0,
    kutu: 'ay',
    yer: 'bellek',
    alanlar: {
      sahipId: 'tamsayi',
      ayarNo: 'tamsayi',
      guncellemeZamani: 'tamsayi',
      deger: 'deger?',
    },
  },
  GunlukKaydi: {
    no: 1,
    kutu: 'lg',
    yer: 'disk',
    alanlar: { zaman: 'tarih', hataMetni: 'metin', etiket: 'metin', yigin: 'metin?' },
  },
  MesajKaydi: {
    no: 2,
    kutu: 'ms',
    yer: 'bellek',
    alanlar: {
      mesajId: 'tamsayi',
      metin: 'metin',
      ekBilgi: 'metin?',
      ekAdresi: 'metin?',
      zaman: 'tamsayi',
      okunmaZamani: 'tamsayi',
      yon: 'tamsayi',
    },
  },
  SilinenKayit: {
    no: 3,
    kutu: 'sl',
    yer: 'disk',
    alanlar: { kayitId: 'tamsayi', tablo: 'metin', zaman: 'tamsayi' },
  },
  CihazKaydi: { no: 4, kutu: 'ch', yer: 'bellek', alanlar: { cihazNo: 'metin' } },
  ChwKaydi: { no: 5, kutu: 'chw', yer: 'bellek', alanlar: { deger: 'metin' } },
  KullaniciKaydi: { no: 6, kutu: 'kl', yer: 'bellek', alanlar: { hesap: 'metin' } },
  YerelKaydi: {
    no: 7,
    kutu: 'dl',
    yer: 'bellek',
    alanlar: { dilKodu: 'metin', yaziKodu: 'metin?', ulkeKodu: 'metin?' },
  },
  GorulenOgreticiKaydi: {
    no: 8,
    kutu: 'gs',
    yer: 'bellek',
    alanlar: { ogreticiId: 'metin', zaman: 'tamsayi' },
  },
  RaporFontKaydi: { no: 9, kutu: 'rf', yer: 'bellek', alanlar: { ad: 'metin', dosya: 'bayt' } },
  MesajEkiKaydi: { no: 11, kutu: 'md', yer: 'disk', alanlar: { dosya: 'bayt' } },
  OgreticiDosyaKaydi: { no: 12, kutu: 'ogr', yer: 'disk', alanlar: { dosya: 'bayt' } },
} as const satisfies Record<string, KayitTuru>

export type KayitAdi = keyof typeof kayitTurleri
/**
 * For `CihazKaydi` this gives `{ readonly cihazNo: string }`. A tag ending in `?` allows null but
 * doesn't make the property optional: `yaziKodu` has to be given, as null if need be.
 */
export type KutuKaydi<A extends KayitAdi> = {
  readonly [F in keyof (typeof kayitTurleri)[A]['alanlar']]: AlanTipleri[(typeof kayitTurleri)[A]['alanlar'][F] &
    AlanTuru]
}
