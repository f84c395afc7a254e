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
  kutu: string
  /** `bellek`: all entries are held in memory. `disk`: an entry is read when asked for. */
  yer: 'bellek' | 'disk'
  /** In the order of their stored field numbers. */
  alanlar: Record<string, AlanTuru>
}

/** The small entries, one line a kind. Numbers and box names are part of the stored data: never reuse one. */
export const kutuTurleri = {
  ayarlar: {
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
  gunluk: {
    no: 1,
    kutu: 'lg',
    yer: 'disk',
    alanlar: { zaman: 'tarih', hataMetni: 'metin', etiket: 'metin', yigin: 'metin?' },
  },
  mesajlar: {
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
  silinenler: {
    no: 3,
    kutu: 'sl',
    yer: 'disk',
    alanlar: { kayitId: 'tamsayi', tablo: 'metin', zaman: 'tamsayi' },
  },
  cihaz: { no: 4, kutu: 'ch', yer: 'bellek', alanlar: { cihazNo: 'metin' } },
  chw: { no: 5, kutu: 'chw', yer: 'bellek', alanlar: { deger: 'metin' } },
  kullanicilar: { no: 6, kutu: 'kl', yer: 'bellek', alanlar: { hesap: 'metin' } },
  dil: {
    no: 7,
    kutu: 'dl',
    yer: 'bellek',
    alanlar: { dilKodu: 'metin', yaziKodu: 'metin?', ulkeKodu: 'metin?' },
  },
  gorulenler: {
    no: 8,
    kutu: 'gs',
    yer: 'bellek',
    alanlar: { ogreticiId: 'metin', zaman: 'tamsayi' },
  },
  raporFontu: { no: 9, kutu: 'rf', yer: 'bellek', alanlar: { ad: 'metin', dosya: 'bayt' } },
  mesajEkleri: { no: 11, kutu: 'md', yer: 'disk', alanlar: { dosya: 'bayt' } },
  ogreticiDosyalari: { no: 12, kutu: 'ogr', yer: 'disk', alanlar: { dosya: 'bayt' } },
} as const satisfies Record<string, KutuTuru>

export type KutuAdi = keyof typeof kutuTurleri
export type Girdi<A extends KutuAdi> = {
  readonly [F in keyof (typeof kutuTurleri)[A]['alanlar']]: AlanTipleri[(typeof kutuTurleri)[A]['alanlar'][F] &
    AlanTuru]
}
