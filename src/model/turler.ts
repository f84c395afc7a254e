// Small sets of codes that screens and workers share. None of them is stored. Those with a place of their
// own: `Kose` and `EsitlemeOlayType`.

/** The kind of file that the teacher is asked to pick; `custom` goes by its extension. */
export const dosyaTurleri = ['any', 'media', 'image', 'video', 'audio', 'custom'] as const
export type DosyaType = (typeof dosyaTurleri)[number]

export const resimTurleri = ['png', 'jpeg'] as const
export type ResimType = (typeof resimTurleri)[number]

/** The colours of round buttons: coloured letters on white, or white ones on the colour. */
export const dugmeRenkleri = {
  olumlu: '#4c9602',
  olumsuz: '#ff0000',
  uyari: '#f5820c',
  mor: '#b60be0',
  mavi: '#324dff',
  koyu: '#03071a',
} as const
export type ButtonStyleType = `${keyof typeof dugmeRenkleri}${'Bos' | 'Dolu'}`

/** A step of the list of first steps. */
export const gerceklesmeDurumlari = ['yapildi', 'yapilmadi', 'bilinmiyor'] as const
export type GerceklesmeDurumType = (typeof gerceklesmeDurumlari)[number]

/** Where a text stands in a cell or line of a report. */
export const hizalamalar = ['sol', 'orta', 'sag'] as const
export type HizalamaType = (typeof hizalamalar)[number]

/** The layout of a page of results. */
export const gorunumler = ['secilmedi', 'tablo', 'tabloVeGrafik', 'ozel'] as const
export type GorunumType = (typeof gorunumler)[number]

/** What a report is made for. */
export const raporDosyaTurleri = ['pdf', 'excel', 'grafik', 'text'] as const
export type RaporDosyaType = (typeof raporDosyaTurleri)[number]

/** Where a long task with a screen of its own stands. */
export const durumlar = [
  'baslamadi',
  'baslatiliyor',
  'basladi',
  'bitti',
  'hata',
  'iptalEdildi',
  'girisYapilmadi',
  'oturumKontrolEdiliyor',
] as const
export type DurumType = (typeof durumlar)[number]

/** Whose pages the import from the school system reads. */
export const okulTurleri = ['ilkOgretim', 'lise'] as const
export type OkulType = (typeof okulTurleri)[number]
