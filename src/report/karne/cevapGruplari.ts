import { dersAdiEsitMi } from '../../exam/grading/ulusalSinavlar'
import { turkceDersAdi } from '../../form/builtIn/hazirDersler'
import type { CevapGrubu, DersSatiri } from './karneler'

type Grup = readonly [ad: string, ...dersler: string[]]

/** How the national exams put their lessons together, by `denemeType`. */
const GRUPLAR: Readonly<Record<number, readonly Grup[]>> = {
  1: [
    ['Türkçe', 'Türkçe'],
    ['İnkılap Tarihi', 'İnkılap Tarihi'],
    ['Din Kültürü', 'Din Kültürü'],
    ['Yabancı Dil', 'Yabancı Dil'],
    ['Matematik', 'Matematik'],
    ['Fen Bilimleri', 'Fen Bilimleri'],
  ],
  2: [
    ['Türkçe', 'Türkçe'],
    ['Sosyal', 'Tarih', 'Coğrafya', 'Felsefe', 'Din Kültürü'],
    ['Matematik', 'Matematik'],
    ['Fen', 'Fizik', 'Kimya', 'Biyoloji'],
  ],
  3: [
    ['Edebiyat Sosyal', 'Edebiyat', 'Tarih', 'Coğrafya'],
    ['Sosyal-2', 'Tarih-2', 'Coğrafya-2', 'Felsefe', 'Din Kültürü'],
    ['Matematik', 'Matematik'],
    ['Fen', 'Fizik', 'Kimya', 'Biyoloji'],
  ],
}

/** A longer row doesn't fit on a page. */
const EN_FAZLA_SORU = 40

/** A student's answers as rows. A lesson that a national exam has no row for gets none. */
export function cevapGruplari(dersler: readonly DersSatiri[], denemeType: number): CevapGrubu[] {
  const gruplar = GRUPLAR[denemeType]
  if (gruplar)
    return gruplar.map(([ad, ...adlar]) => ({
      ad,
      sorular: dersler
        .filter(ders => adlar.some(ad => dersAdiEsitMi(ad, turkceDersAdi(ders.dersId) ?? ders.ad)))
        .flatMap(ders => ders.sorular),
    }))
  return dersler.flatMap(({ ad, sorular }) =>
    Array.from({ length: Math.max(1, Math.ceil(sorular.length / EN_FAZLA_SORU)) }, (_, i) => ({
      ad,
      sorular: sorular.slice(i * EN_FAZLA_SORU, (i + 1) * EN_FAZLA_SORU),
    })),
  )
}
