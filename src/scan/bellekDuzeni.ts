/**
 * What the app and the reading engine pass each other in the engine's memory: the one table
 * from which both sides, and the tests of both, take offsets and widths. Numbers are little-endian.
 */

export interface BasitDegerler {
  f64: number
  i32: number
  /** An i32 that holds 1 or 0. */
  bayrak: boolean
  /** Holds row ids, which are times in milliseconds. */
  i64: number
  /** The address of a block. As every address it has 8 bytes, of which the upper 4 are 0. */
  adres: number
  /** The address of a text in UTF-8 that ends with a 0; the address 0 reads as the empty text. */
  metin: string
  /** Four corners: 8 f64, x and y in turn, in points of the picture. */
  dortgen: Dortgen
}
export type Dortgen = readonly number[]
export type BasitTur = keyof BasitDegerler

/** The address of one value; 0 when there is none. */
interface Tek {
  readonly tek: BasitTur
}
/** The address of values or structures in a row, of which another field holds the number; 0 when there are none. */
interface Dizi {
  readonly dizi: BasitTur | Yapi
  readonly sayiYeri: number
}
export type Tur = BasitTur | Tek | Dizi
export interface Yapi {
  readonly boyut: number
  readonly alanlar: Readonly<Record<string, readonly [yer: number, tur: Tur]>>
}

type Deger<T> = T extends BasitTur
  ? BasitDegerler[T]
  : T extends Yapi
    ? YapiDegeri<T>
    : T extends { readonly tek: infer O }
      ? Deger<O> | undefined
      : T extends { readonly dizi: infer O }
        ? readonly Deger<O>[]
        : never
/** A structure as the app has it. */
export type YapiDegeri<Y extends Yapi> = {
  readonly [A in keyof Y['alanlar']]: Deger<Y['alanlar'][A][1]>
}

// Lengths and places are in cells of the form. Its areas are measured from the centre of the top left
// corner symbol.

const soruSecenekleriYapisi = {
  boyut: 24,
  alanlar: {
    soruNo: [0, 'i32'],
    kitapcikType: [4, 'i32'],
    /** Which symbols of the pattern are accepted; 0 is the first. */
    secenekler: [16, { dizi: 'i32', sayiYeri: 8 }],
  },
} as const satisfies Yapi

const formAlaniYapisi = {
  boyut: 72,
  alanlar: {
    /** The top left corner of the cell of the first bubble, whose centre lies half a cell further. */
    x: [0, 'f64'],
    y: [8, 'f64'],
    /** 1: name, 2: student number, 3: class, 4: booklet, 5: answers */
    formAlanType: [16, 'i32'],
    dersId: [24, 'i64'],
    sembolSayisi: [32, 'i32'],
    /** Values run downward, their symbols across. */
    dikey: [36, 'bayrak'],
    /** 0 is one block. */
    blokSayisi: [40, 'i32'],
    bloktakiVeriSayisi: [44, 'i32'],
    bosluklu: [48, 'bayrak'],
    ilkSoruNumarasi: [52, 'i32'],
    etiketGizli: [56, 'bayrak'],
    sorular: [64, { dizi: soruSecenekleriYapisi, sayiYeri: 60 }],
  },
} as const satisfies Yapi

export const okumaAyarlariYapisi = {
  boyut: 160,
  alanlar: {
    cerceveYuksekligi: [0, 'f64'],
    /** From the outer edge of the frame to the centre of a corner symbol. */
    sembolMerkezUzakligi: [8, 'f64'],
    cerceveGenisligi: [16, 'f64'],
    /** Between a bubble and the edge of its cell. */
    baloncukPayi: [24, 'f64'],
    dikey: [32, 'bayrak'],
    isaretBolgesiYuksekligi: [40, 'f64'],
    isaretBolgesiGenisligi: [48, 'f64'],
    isaretBolgesiSol: [56, 'f64'],
    isaretBolgesiUst: [64, 'f64'],
    /** 1: A7, 2: A6, 3: A5, 4: A4 */
    kagitType: [72, 'i32'],
    birim: [80, 'f64'],
    /** Between the centres of the top and the bottom corner symbols. */
    sembolMerkezleriYuksekligi: [88, 'f64'],
    sembolMerkezleriGenisligi: [96, 'f64'],
    sembolKenari: [104, 'f64'],
    /** From the top left corner symbol to the first middle symbol. */
    koseOrtaMesafesi: [112, 'f64'],
    /** From the first middle symbol to the bottom left corner symbol of a vertical form, else to the top right one. */
    ortaKoseMesafesi: [120, 'f64'],
    /** 0: a question with several marks stays blank, 1: the teacher is asked */
    birdenFazlaSecenek: [128, 'i32'],
    parlamaTespiti: [132, 'bayrak'],
    /** 0 (off) to 1000 */
    odaklamaSiniri: [136, 'i32'],
    /** Percent of a bubble that must be filled. */
    doluKabulSiniri: [140, 'i32'],
    ayar35SifirMi: [148, 'bayrak'],
    alanlar: [152, { dizi: formAlaniYapisi, sayiYeri: 144 }],
  },
} as const satisfies Yapi
export type OkumaAyarlari = YapiDegeri<typeof okumaAyarlariYapisi>
export type OkumaAlani = YapiDegeri<typeof formAlaniYapisi>
export type SoruSecenekleri = YapiDegeri<typeof soruSecenekleriYapisi>

export const dosyaListesiYapisi = {
  boyut: 16,
  alanlar: { yollar: [8, { dizi: 'metin', sayiYeri: 0 }] },
} as const satisfies Yapi

/** The luminance of a picture. Its width is not told: rows may end with bytes that are no part of it. */
export const yuvGoruntuYapisi = {
  boyut: 24,
  alanlar: { noktalar: [0, 'adres'], satirBoyu: [8, 'i32'], yukseklik: [12, 'i32'] },
} as const satisfies Yapi

/** Four bytes a point: blue, green, red, alpha. */
export const bgraGoruntuYapisi = {
  boyut: 16,
  alanlar: { noktalar: [0, 'adres'], yukseklik: [8, 'i32'], genislik: [12, 'i32'] },
} as const satisfies Yapi

const alanIsaretleriYapisi = {
  boyut: 32,
  alanlar: {
    formAlanType: [0, 'i32'],
    dersId: [8, 'i64'],
    /** For each question or character the marked symbol; -1: none, below: can't be told. */
    degerler: [24, { dizi: 'i32', sayiYeri: 16 }],
  },
} as const satisfies Yapi

const sonucYapisi = {
  boyut: 64,
  alanlar: {
    kod: [0, 'i32'],
    aciklama: [16, 'metin'],
    /** Where the picture of the sheet was written. */
    resimYolu: [24, 'metin'],
    cerceve: [32, { tek: 'dortgen' }],
    koseSembolleri: [40, { dizi: 'dortgen', sayiYeri: 4 }],
    ortaSembolleri: [48, { dizi: 'dortgen', sayiYeri: 8 }],
    isaretler: [56, { dizi: alanIsaretleriYapisi, sayiYeri: 12 }],
  },
} as const satisfies Yapi

/** What the engine answers: one result for a camera frame, one for each path of a list, in its order. */
export const sonucListesiYapisi = {
  boyut: 24,
  alanlar: { sonuclar: [16, { dizi: sonucYapisi, sayiYeri: 8 }] },
} as const satisfies Yapi
export type AlanIsaretleri = YapiDegeri<typeof alanIsaretleriYapisi>

/** What the compiled engine exports. All arguments and answers but those of `calloc` and `malloc` are addresses. */
export interface Motor {
  readonly memory: WebAssembly.Memory
  /** Zero-filled. 0 when there is no room. */
  calloc(sayi: number, boyut: number): number
  malloc(boyut: number): number
  free(adres: number): void
  okuYuv(goruntu: number, klasorYolu: number, ayarlar: number): number
  okuBGRA8888(goruntu: number, klasorYolu: number, ayarlar: number): number
  okuToplu(dosyaListesi: number, klasorYolu: number, ayarlar: number): number
  /** Gives back a result with all that it points to. */
  freeMemory(sonucListesi: number): void
}

/** In cells. */
export const KAGIT_RESMI_PAYI = 0.3

/** What the engine imports from the module `env`. Both functions may use the engine's memory meanwhile. */
export interface MotorCevresi {
  /**
   * The luminance of an image file: the address of a `yuvGoruntuYapisi` whose rows have no other bytes, or
   * 0 when the file is no picture. It stays the app's, which gives it back after the engine's call.
   */
  parlaklikVer(yol: number): number
  /** Whether the picture of the sheet that was just read is wanted: drawing it takes a quarter of a frame's time. */
  resimGerekliMi(): boolean
  /**
   * Takes the grey picture of a sheet, one byte a point: upright, straightened and made of whole cells of one
   * size, from `KAGIT_RESMI_PAYI` outside the frame on. Of a photograph that can't be read it is all. Answers the address of the picture's path, or 0; the path was made with `malloc` and is the engine's.
   */
  resimAl(noktalar: number, genislik: number, yukseklik: number, klasorYolu: number): number
}
