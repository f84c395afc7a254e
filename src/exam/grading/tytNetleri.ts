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

const toplamNet = ({ sonuclar }: SonucluKagit) =>
  sonuclar.reduce((toplam, { net }) => toplam + net, 0)

/**
 * What a student's papers of TYT practice exams say of him: one at least. An area that none of them asks for is
 * missing.
 */
export function tytNetleriniHesapla(
  kagitlar: readonly SonucluKagit[],
  tur: NetHesaplamaTuru,
  dersAdi: (id: number) => string,
): Partial<Pick<OgrenciPuan, TytNeti>> {
  const sirali = kagitlar.toSorted((a, b) => toplamNet(a) - toplamNet(b))
  const sayilan = tur === 'ortalama' ? kagitlar : [tur === 'enYuksek' ? sirali.at(-1)! : sirali[0]!]
  const sonuclar = sayilan.flatMap(kagit => kagit.sonuclar)
  return Object.fromEntries(
    Object.entries(ALANLAR).flatMap(([alan, dersler]) => {
      const alaninki = sonuclar.filter(({ dersId }) =>
        dersler.some(ders => dersAdiEsitMi(ders, dersAdi(dersId))),
      )
      const toplam = alaninki.reduce((net, sonuc) => net + sonuc.net, 0)
      return alaninki.length > 0 ? [[alan, toplam / sayilan.length]] : []
    }),
  )
}
