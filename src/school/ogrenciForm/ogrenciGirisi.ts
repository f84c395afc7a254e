import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/alanlar/dogrulama'
import type { Ogrenci, OgrenciPuan } from '../../model/tablolar'

/** The scores a student brings along, in the order in which they are asked for. */
export const puanAlanlari = [
  ['diplomaPuani', 'Diploma Puanı'],
  ['tytTurkceNet', 'TYT Türkçe Net'],
  ['tytSosyalNet', 'TYT Sosyal Net'],
  ['tytMatematikNet', 'TYT Matematik Net'],
  ['tytFenNet', 'TYT Fen Net'],
] as const
type PuanAlani = (typeof puanAlanlari)[number][0]
type Puanlar = Pick<OgrenciPuan, PuanAlani>

/** What the form asks for: the student, and the scores where they are kept. */
export type OgrenciGirisi = Ogrenci & Partial<Puanlar>

export const puanlariAl = (giris: Partial<Puanlar> = {}): Puanlar =>
  Object.fromEntries(puanAlanlari.map(([alan]) => [alan, giris[alan] ?? 0])) as Puanlar

/** Those that are in it. */
export const yazilanPuanlar = (giris: Partial<Puanlar>): Partial<Puanlar> =>
  Object.fromEntries(puanAlanlari.flatMap(([alan]) => (alan in giris ? [[alan, giris[alan]]] : [])))

export const numaraDogrula = ilkHata(bosBirakilamazDogrula, enFazla(11))

/** The smallest number that is not taken. */
export function bosNumaraBul(alinanlar: readonly number[]): number {
  const alinmis = new Set(alinanlar)
  let numara = 1
  while (alinmis.has(numara)) numara++
  return numara
}
