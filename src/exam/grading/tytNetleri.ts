import type { OgrenciPuan } from '../../model/tablolar'
import type { SonucluKagit } from '../sinavVerisi'
import { dersAdiEsitMi } from './ulusalSinavlar'

export type NetHesaplamaTuru = 'ortalama' | 'enYuksek' | 'enDusuk'
type TytNeti = 'tytTurkceNet' | 'tytMatematikNet' | 'tytSosyalNet' | 'tytFenNet'

const ALANLAR: Readonly<Record<TytNeti, readonly string[]>> = {
  tytTurkceNet: ['Türkçe'],
  tytMatematikNet: ['Matematik'],
  tytSosyalNet: ['Tarih', 'Coğrafya', 'Felsefe', 'Din Kültürü'],
  tytFenNet: ['Fizik', 'Kimya', 'Biyoloji'],
}

/** What a lesson's net counts for. */
export const tytAlani = (dersAdi: string): TytNeti | undefined =>
  (Object.keys(ALANLAR) as TytNeti[]).find(alan =>
    ALANLAR[alan].some(ders => dersAdiEsitMi(ders, dersAdi)),
  )

const toplamNet = ({ sonuclar }: SonucluKagit) =>
  sonuclar.reduce((toplam, { net }) => toplam + net, 0)

/**
 * What a student's papers of TYT practice exams say of him: one at least. `alanlar` tells what each lesson counts for;
 * an area that no paper asks for is missing.
 */
export function tytNetleriniHesapla(
  kagitlar: readonly SonucluKagit[],
  tur: NetHesaplamaTuru,
  alanlar: ReadonlyMap<number, TytNeti | undefined>,
): Partial<Pick<OgrenciPuan, TytNeti>> {
  const sirali = kagitlar.toSorted((a, b) => toplamNet(a) - toplamNet(b))
  const sayilan = tur === 'ortalama' ? kagitlar : [tur === 'enYuksek' ? sirali.at(-1)! : sirali[0]!]
  const toplamlar = new Map<TytNeti, number>()
  for (const { dersId, net } of sayilan.flatMap(kagit => kagit.sonuclar)) {
    const alan = alanlar.get(dersId)
    if (alan) toplamlar.set(alan, (toplamlar.get(alan) ?? 0) + net)
  }
  return Object.fromEntries([...toplamlar].map(([alan, net]) => [alan, net / sayilan.length]))
}
