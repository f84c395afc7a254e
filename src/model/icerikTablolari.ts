import { type Kayit, metin, sayi, tablo } from './tablo'

// The tutorials, in a file of their own that holds nothing of the teacher's. They come in the form in which the service
// sends them: by the letters that stand as `esitleme`. What nobody reads is kept as it came, under its letter.

const SAYI = 'INTEGER'
const METIN = 'TEXT'

export const ogreticiGrupTablosu = tablo('OgreticiGrup', 'a', 'd', {
  ad: metin('c', { sql: METIN, esitleme: 'f' }),
  sira: sayi('d', { sql: SAYI, esitleme: 'g' }),
})
export type OgreticiGrup = Kayit<typeof ogreticiGrupTablosu>

export const ogreticiTablosu = tablo('Ogretici', 'b', 'a', {
  grupId: sayi('c', { sql: SAYI, esitleme: 'f' }),
  baslik: metin('d', { sql: METIN, esitleme: 'g' }),
  aciklama: metin('e', { sql: METIN, esitleme: 'h' }),
  /** The version of the app that brought what it tells of. */
  surum: metin('f', { sql: METIN, esitleme: 'k' }),
  videoAdresi: metin('g', { sql: METIN, esitleme: 'l' }),
  h: sayi('h', { sql: SAYI, esitleme: 'm' }),
  /** 3 and 4: among the popular ones, 1: behind these. */
  tur: sayi('k', { sql: SAYI, esitleme: 'n' }),
  l: sayi('l', { sql: SAYI, esitleme: 'd' }),
  anahtarKelimeler: metin('m', { sql: METIN, esitleme: 'o' }),
})
export type Ogretici = Kayit<typeof ogreticiTablosu>

/** Which steps a tutorial has. */
export const ogreticiAdimBagTablosu = tablo('OgreticiAdimBag', 'c', 'c', {
  ogreticiId: sayi('c', { sql: SAYI, esitleme: 'f' }),
  adimId: sayi('d', { sql: SAYI, esitleme: 'g' }),
  sira: sayi('e', { sql: SAYI, esitleme: 'h' }),
})
export type OgreticiAdimBag = Kayit<typeof ogreticiAdimBagTablosu>

export const ogreticiAdimTablosu = tablo('OgreticiAdim', 'd', 'b', {
  c: sayi('c', { sql: SAYI, esitleme: 'd' }),
  d: sayi('d', { sql: SAYI, esitleme: 'k' }),
  metin: metin('e', { sql: METIN, esitleme: 'f' }),
})
export type OgreticiAdim = Kayit<typeof ogreticiAdimTablosu>

export const icerikTablolari = [
  ogreticiTablosu,
  ogreticiAdimBagTablosu,
  ogreticiGrupTablosu,
  ogreticiAdimTablosu,
]
