export type SutunHizalama = 'sol' | 'orta' | 'sag'

/** A table with finished texts: screen, paper, workbook and text file all come from it. */
export interface RaporTablosu {
  /** In a document that runs from right to left, the first column is the one at the right. */
  readonly sagdanSolaCevrilir: boolean
  /** What the table is about: the kind of thing, and its name. */
  readonly basliklar: ReadonlyMap<string, string>
  /** The first one holds the headings. */
  readonly satirlar: readonly (readonly string[])[]
  /** A small table below, its first row holds the headings. */
  readonly ozetSatirlar: readonly (readonly string[])[]
  /** By row below the headings: columns, counted from 0 at the second one. */
  readonly isaretliHucreler: ReadonlyMap<number, readonly number[]>
  readonly hizalamalar: readonly SutunHizalama[]
  readonly ozetHizalamalar: readonly SutunHizalama[]
  /** Columns that stand again where a table goes on beside itself on another page. */
  readonly tekrarlananlar?: readonly number[]
  /** Columns that a workbook keeps as text: a program would make a date of 5/1. */
  readonly metinSutunlari?: readonly number[]
  /** Columns that aren't parted from the one before. */
  readonly bitisikler?: readonly number[]
}

export const tabloBasligi = ({ basliklar }: RaporTablosu): string =>
  [...basliklar.values()].filter(Boolean).join(' ')
