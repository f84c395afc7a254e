/**
 * The table from which the boxes in `kutular.ts` take their store names and entry types. A key
 * such as `dil` picks a line; its `kutu` names the object store, and `Girdi` turns its `alanlar`
 * into the type that the box takes and returns.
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

interface KutuTuru {
  no: number
  /**
   * The object store's name. Stores are created while the database is upgraded, so a line added
   * here makes none in a database that already stands at the version given to `openDB`. A line
   * without a box in `kutular`, such as `chw`, gets its store too.
   */
  kutu: string
  /** In the order of their stored field numbers. */
  alanlar: Record<string, AlanTuru>
}

/** The small entries, one line a kind. Numbers and box names are part of the stored data: never reuse one. */
export const kutuTurleri = {
  ayarlar: {
    no: 0,
    kutu: 'ay',
    alanlar: {
      sahipId: 'tamsayi',
      ayarNo: 'tamsayi',
      guncellemeZamani: 'tamsayi',
      deger: 'deger?',
    },
  },
  gunluk: {
    no: 1,
    kutu: 'lg',
    alanlar: { zaman: 'tarih', hataMetni: 'metin', etiket: 'metin', yigin: 'metin?' },
  },
  mesajlar: {
    no: 2,
    kutu: 'ms',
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
  silinenler: {
    no: 3,
    kutu: 'sl',
    alanlar: { kayitId: 'tamsayi', tablo: 'metin', zaman: 'tamsayi' },
  },
  cihaz: { no: 4, kutu: 'ch', alanlar: { cihazNo: 'metin' } },
  chw: { no: 5, kutu: 'chw', alanlar: { deger: 'metin' } },
  kullanicilar: { no: 6, kutu: 'kl', alanlar: { hesap: 'metin' } },
  dil: {
    no: 7,
    kutu: 'dl',
    alanlar: { dilKodu: 'metin', yaziKodu: 'metin?', ulkeKodu: 'metin?' },
  },
  gorulenler: {
    no: 8,
    kutu: 'gs',
    alanlar: { ogreticiId: 'metin', zaman: 'tamsayi' },
  },
  raporFontu: { no: 9, kutu: 'rf', alanlar: { ad: 'metin', dosya: 'bayt' } },
  mesajEkleri: { no: 11, kutu: 'md', alanlar: { dosya: 'bayt' } },
  ogreticiDosyalari: { no: 12, kutu: 'ogr', alanlar: { dosya: 'bayt' } },
} as const satisfies Record<string, KutuTuru>

export type KutuAdi = keyof typeof kutuTurleri
/**
 * `Girdi<'raporFontu'>` is `{ readonly ad: string; readonly dosya: Uint8Array }`.
 */
export type Girdi<A extends KutuAdi> = {
  readonly [F in keyof (typeof kutuTurleri)[A]['alanlar']]: AlanTipleri[(typeof kutuTurleri)[A]['alanlar'][F] &
    AlanTuru]
}
