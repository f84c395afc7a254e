import { bayt, type Kayit, metin, ondalik, sayi, tablo, zamanAraligi } from './tablo'

// All records of the teacher. Each line is one column: field, letter in the file, how it is declared
// there. First come the table's letter and its key in the documents of the sync, which often differ.
// A field that holds the id of another record ends in `Id`; 0 is "none". A yes is 1, a no is 0.
// A new column is one line here and one step in db/sema.ts.

const VARSAYILAN_0 = 'INTEGER DEFAULT 0'
/** How many questions, bubbles or cells there are: more would be counted for ever. */
const SAYILIR = { aralik: [-9999, 9999] } as const
const ZAMAN = { aralik: zamanAraligi } as const

/** A question of an exam's answer key, for one booklet. */
export const cevapAnahtariTablosu = tablo(
  'CevapAnahtariSoru',
  'a',
  'a',
  {
    sinavId: sayi('c'),
    dersId: sayi('d'),
    /** 0 is the first booklet. */
    kitapcikType: sayi('e'),
    soruNo: sayi('f'),
    /** Its number in the reference booklet. */
    referansSoruNo: sayi('g'),
    /** The accepted options: bit 1 is the first. 0: no answer entered, 1: all are right, -1: cancelled. */
    yanitType: sayi('h'),
    puan: ondalik('k'),
  },
  ['sinavId'],
)
export type CevapAnahtariSoru = Kayit<typeof cevapAnahtariTablosu>

export const dersTablosu = tablo('Ders', 'b', 'b', {
  ad: metin('c'),
  /** 1: comes with the app. */
  olusturulmaType: sayi('d', { sql: 'INTEGER' }),
})
export type Ders = Kayit<typeof dersTablosu>

/** The symbols that one value on a form can be marked with, such as ABCDE. */
export const isaretDeseniTablosu = tablo('IsaretDeseni', 'c', 'c', {
  desen: metin('c'),
  /** 1: comes with the app. */
  olusturulmaType: sayi('d', { sql: 'INTEGER' }),
})
export type IsaretDeseni = Kayit<typeof isaretDeseniTablosu>

/** One student's form in one exam. */
export const kagitTablosu = tablo(
  'Kagit',
  'd',
  'd',
  {
    sinavId: sayi('c'),
    adSoyad: metin('d'),
    sinif: metin('e', { sql: 'TEXT', bosNull: true }),
    /** As marked: "0012" is student 12. */
    numara: metin('f'),
    kitapcikType: sayi('g'),
    online: sayi('h', { sql: VARSAYILAN_0 }),
  },
  ['sinavId'],
)
export type Kagit = Kayit<typeof kagitTablosu> & {
  readonly sonuclar?: readonly KagitDersSonuc[]
  /** The picture that the reader has left among the app's files; not stored. */
  readonly geciciResimYolu?: string
  /** The places of questions whose mark the reader couldn't tell, in each of its results; not stored. */
  readonly belirsizler?: readonly (readonly number[])[]
}

/** A learning outcome. */
export const kazanimTablosu = tablo(
  'Kazanim',
  'e',
  'e',
  {
    kazanimGrupId: sayi('d', { sql: VARSAYILAN_0 }),
    kazanim: metin('c'),
  },
  ['kazanimGrupId'],
)
export type Kazanim = Kayit<typeof kazanimTablosu>

export const kazanimGrupTablosu = tablo('KazanimGrup', 'y', 'f', { ad: metin('c') })
export type KazanimGrup = Kayit<typeof kazanimGrupTablosu>

export const ogrenciTablosu = tablo(
  'Ogrenci',
  'f',
  'h',
  {
    okulId: sayi('c'),
    adSoyad: metin('d'),
    numara: sayi('e'),
    sinif: metin('f', { sql: 'TEXT', bosNull: true }),
    telefonAnne: metin('g', { sql: 'TEXT', bosNull: true }),
    telefonBaba: metin('h', { sql: 'TEXT', bosNull: true }),
    telefonOgrenci: metin('k', { sql: 'TEXT', bosNull: true }),
    resim: bayt('l', { esitleme: null }),
    email: metin('m', { sql: 'TEXT', esitleme: 'l' }),
    /** The student's account in the companion app. */
    hesapId: sayi('n', { sql: VARSAYILAN_0, esitleme: 'm' }),
  },
  ['okulId'],
)
export type Ogrenci = Kayit<typeof ogrenciTablosu> & { readonly puanlar?: readonly OgrenciPuan[] }

export const okulTablosu = tablo('Okul', 'g', 'k', { ad: metin('c') })
export type Okul = Kayit<typeof okulTablosu> & { readonly ogrenciler?: readonly Ogrenci[] }

/** The layout of a printable answer form. */
export const optikFormTablosu = tablo('OptikForm', 'h', 'l', {
  ad: metin('c'),
  /** 1: A7, 2: A6, 3: A5, 4: A4 */
  kagitType: sayi('d'),
  /** 1: landscape, 2: portrait */
  yonType: sayi('e'),
  /** 1: one lesson, 2: practice exam over several lessons */
  sinavType: sayi('f'),
  /** Which national exam is practised. */
  denemeType: sayi('g'),
  /** 1: comes with the app. */
  olusturulmaType: sayi('h'),
})
export type OptikForm = Kayit<typeof optikFormTablosu> & {
  readonly alanlar?: readonly OptikFormAlanKayit[]
  readonly bilgilendirmeAlanlari?: readonly BilgilendirmeAlani[]
}

/** A block of bubbles on a form, placed in cells. */
export const optikFormAlanTablosu = tablo(
  'OptikFormAlanKayit',
  'k',
  'm',
  {
    optikFormId: sayi('c'),
    dersId: sayi('d'),
    blokSayisi: sayi('e', SAYILIR),
    bloktakiVeriSayisi: sayi('f', SAYILIR),
    bloklarArasinaBoslukBirak: sayi('g'),
    desen: metin('h'),
    etiket: metin('k'),
    etiketiGizle: sayi('l'),
    /** 1: name, 2: student number, 3: class, 4: booklet, 5: answers */
    formAlanType: sayi('m'),
    ilkSoruNumarasi: sayi('n', { ilkDeger: 1, ...SAYILIR }),
    x: sayi('o', SAYILIR),
    y: sayi('p', SAYILIR),
    /** 1: values run across, 2: downward */
    yonType: sayi('r'),
  },
  ['optikFormId'],
)
export type OptikFormAlanKayit = Kayit<typeof optikFormAlanTablosu>

/** A text or photo box printed on a form, placed in cells. */
export const bilgilendirmeAlaniTablosu = tablo(
  'BilgilendirmeAlani',
  'l',
  'n',
  {
    optikFormId: sayi('c'),
    metin: metin('d'),
    x: sayi('e', SAYILIR),
    y: sayi('f', SAYILIR),
    genislik: sayi('g', SAYILIR),
    yukseklik: sayi('h', SAYILIR),
    /** 1: text, 2: photo */
    tur: sayi('k', { sql: 'INTEGER NOT NULL DEFAULT 0' }),
  },
  ['optikFormId'],
)
export type BilgilendirmeAlani = Kayit<typeof bilgilendirmeAlaniTablosu>

export const sinavTablosu = tablo('Sinav', 'm', 'o', {
  ad: metin('c'),
  okulId: sayi('d'),
  optikFormId: sayi('e'),
  sinavGrupId: sayi('f'),
  /** How many wrong answers cancel a right one; 0: none do. */
  duzeltmeType: sayi('g'),
  soruSayisi: sayi('h', SAYILIR),
  arsivlendi: sayi('k'),
  /** Unix seconds, like the two times below. */
  tarihOlusturulma: sayi('l', ZAMAN),
  /** 0: normal, 1: online, 2: shared */
  sinavDurumu: sayi('m', { sql: VARSAYILAN_0 }),
  baslangic: sayi('n', { sql: VARSAYILAN_0, ...ZAMAN }),
  bitis: sayi('o', { sql: VARSAYILAN_0, ...ZAMAN }),
  dosyaUrl: metin('p', { sql: 'TEXT', aynen: true }),
})
export type Sinav = Kayit<typeof sinavTablosu>

/** A coloured folder of exams. */
export const sinavGrupTablosu = tablo('SinavGrup', 'n', 'p', {
  ad: metin('c'),
  arsivlendi: sayi('d'),
  renkR: sayi('e'),
  renkG: sayi('f'),
  renkB: sayi('g'),
  renkVar: sayi('h'),
})
export type SinavGrup = Kayit<typeof sinavGrupTablosu>

/** What a question of an exam tests. */
export const soruKazanimTablosu = tablo(
  'SoruKazanim',
  'o',
  'r',
  {
    sinavId: sayi('c'),
    dersId: sayi('d'),
    kazanimId: sayi('e'),
    soruNo: sayi('f'),
  },
  ['sinavId'],
)
export type SoruKazanim = Kayit<typeof soruKazanimTablosu>

/** A student who takes an exam online. */
export const onlineSinavKatilimciTablosu = tablo('OnlineSinavKatilimci', 'v', 's', {
  sinavId: sayi('c', { sql: VARSAYILAN_0, esitleme: 'd' }),
  hesapId: sayi('d', { sql: VARSAYILAN_0, esitleme: 'c' }),
})
export type OnlineSinavKatilimci = Kayit<typeof onlineSinavKatilimciTablosu>

/** A message that was sent about an exam. */
export const smsGonderimTablosu = tablo(
  'SmsGonderim',
  'p',
  'v',
  {
    sinavId: sayi('c'),
    /** A phone number, the id of a paper, or both with a blank between them. */
    alici: metin('d'),
    gonderimType: sayi('e', { sql: 'INTEGER' }),
    /** Unix seconds. */
    islemTarihi: sayi('f', { sql: 'INTEGER', ...ZAMAN }),
  },
  ['sinavId'],
)
export type SmsGonderim = Kayit<typeof smsGonderimTablosu>

export const mesajSablonTablosu = tablo('MesajSablon', 'r', 'g', {
  ad: metin('c'),
  mesaj: metin('d'),
  /** 1: comes with the app. */
  olusturulmaType: sayi('e', { sql: 'INTEGER' }),
})
export type MesajSablon = Kayit<typeof mesajSablonTablosu>

/** The result of a paper in one lesson. */
export const kagitDersSonucTablosu = tablo(
  'KagitDersSonuc',
  's',
  'y',
  {
    sinavId: sayi('c'),
    kagitId: sayi('d'),
    dersId: sayi('e'),
    /** The marked options, joined with commas. Declared as a number, so a single answer is stored as one. */
    cevaplar: metin('f', { sql: 'INTEGER NOT NULL', aynen: true }),
    dogru: sayi('g'),
    yanlis: sayi('h'),
    bos: sayi('k'),
    net: ondalik('l'),
    puan: ondalik('m'),
    /** A letter for each question. */
    dogruYanlisBos: metin('n', { aynen: true }),
  },
  ['sinavId', 'kagitId'],
)
export type KagitDersSonuc = Kayit<typeof kagitDersSonucTablosu>

/** Marks an item that comes with the app as switched on. */
export const standartDataTablosu = tablo('StandartData', 'z', 'z', {
  /** 1: form, 2: lesson, 3: mark pattern, 4: message template; 5, 6: a form was printed with 29 or 26 letters */
  tur: sayi('c', { sql: 'INTEGER' }),
  kayitId: sayi('d', { sql: 'INTEGER' }),
})
export type StandartData = Kayit<typeof standartDataTablosu>

/** An account at an SMS provider. */
export const smsHesapTablosu = tablo('SmsHesap', 'u', 't', {
  ad: metin('c'),
  saglayici: sayi('d', { sql: 'INTEGER' }),
  /** What the provider asks for, enciphered. No other phone could read it. */
  bilgi: metin('e', { aynen: true, esitleme: null }),
})
export type SmsHesap = Kayit<typeof smsHesapTablosu>

/** Scores a student brings along. */
export const ogrenciPuanTablosu = tablo('OgrenciPuan', 't', 'x', {
  ogrenciId: sayi('c'),
  diplomaPuani: ondalik('d'),
  tytTurkceNet: ondalik('e'),
  tytMatematikNet: ondalik('f'),
  tytSosyalNet: ondalik('g'),
  tytFenNet: ondalik('h'),
})
export type OgrenciPuan = Kayit<typeof ogrenciPuanTablosu>

/** In the order in which the sync tells them. */
export const tablolar = [
  cevapAnahtariTablosu,
  dersTablosu,
  isaretDeseniTablosu,
  kagitTablosu,
  kazanimTablosu,
  kazanimGrupTablosu,
  mesajSablonTablosu,
  ogrenciTablosu,
  okulTablosu,
  optikFormTablosu,
  optikFormAlanTablosu,
  bilgilendirmeAlaniTablosu,
  sinavTablosu,
  sinavGrupTablosu,
  soruKazanimTablosu,
  onlineSinavKatilimciTablosu,
  smsHesapTablosu,
  smsGonderimTablosu,
  kagitDersSonucTablosu,
  standartDataTablosu,
  ogrenciPuanTablosu,
] as const
