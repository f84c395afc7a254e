/** What the teacher has chosen for a kind of report, as plain values. */
export interface RaporSecenekleri {
  /** 1: a table for each class. */
  readonly gruplandirma: number
  /** 1: what is below 0 is shown as 0. */
  readonly negatifPuanlar: number
  /** 0: ascending */
  readonly siralamaYonu: number
  /** 0: counts, 1: percentages, 2: averages */
  readonly dataTuru: number
  /** 0: percentages have their sign. */
  readonly yuzdeSembolu: number
  readonly ondalikliSayiBasamakAdedi: number
  /** 1: name, 2: number, 3: score, 4: average, 5: date, 6: net, or what a kind offers besides */
  readonly siralama: string
  /** How many letters of a masked word stay; -1: nothing is masked. */
  readonly gizlemeTuru: number
  /** 1: names, 2: numbers; joined by commas */
  readonly gizlenecek: string
  /** 0: line, 1: area, 2: column, 3: stacked column, 4: pie */
  readonly grafikTuru: number
  /** 0: dark colours */
  readonly sitil: number
  /** Letters of a lesson's name; -1: all. */
  readonly dersHarfSayisi: number
  /** 0: columns for correct, wrong and blank answers too */
  readonly dogruYanlisBos: number
  /** What stands on a student's sheet; 0: it does. */
  readonly grafik: number
  readonly cevaplar: number
  readonly kazanim: number
  readonly kazanimAnaliz: number
  /** 0: upright */
  readonly dokumanYonu: number
  readonly kenarBosluk: number
  readonly fontBoyutu: number
}

export const YUZDE = 1

export const artanMi = ({ siralamaYonu }: RaporSecenekleri): boolean => siralamaYonu === 0
export const grupluMu = ({ gruplandirma }: RaporSecenekleri): boolean => gruplandirma === 1
export const yuzdeliMi = ({ dataTuru }: RaporSecenekleri): boolean => dataTuru === YUZDE

/** What holds until something else is chosen. */
export const VARSAYILAN_SECENEKLER: RaporSecenekleri = {
  gruplandirma: 1,
  negatifPuanlar: 1,
  siralamaYonu: 0,
  dataTuru: 0,
  yuzdeSembolu: 0,
  ondalikliSayiBasamakAdedi: 1,
  siralama: '2',
  gizlemeTuru: -1,
  gizlenecek: '1,2',
  grafikTuru: 1,
  sitil: 0,
  dersHarfSayisi: 3,
  dogruYanlisBos: 0,
  grafik: 0,
  cevaplar: 0,
  kazanim: 0,
  kazanimAnaliz: 0,
  dokumanYonu: 0,
  kenarBosluk: 1,
  fontBoyutu: 0,
}
