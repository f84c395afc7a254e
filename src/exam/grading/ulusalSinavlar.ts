import { sabitDersAdi } from '../../form/builtIn/hazirDersler'
import { katla } from '../../i18n/harfler'
import type { CevapAnahtariSoru, OgrenciPuan } from '../../model/tablolar'
import { sahipBulucu } from '../kagitSahibi'
import { sonucuVarMi } from '../kagitToplami'
import { type SinavFormSeti, ulusalSinavMi } from '../sinavFormSeti'
import type { SinavVerisi } from '../sinavVerisi'
import { dersVeKitapcikSorulari, iptalMi } from './cevapAnahtari'

/** A score of a national exam: what was reached, and the most that can be. */
export interface PuanTuru {
  readonly ad: string
  readonly deger: number
  readonly enFazla: number
}
/** What a paper is worth in the national exam that its form follows. */
export interface UlusalPuanlar {
  readonly puanlar: readonly PuanTuru[]
  /** With the student's diploma. */
  readonly yerlestirmePuanlari: readonly PuanTuru[]
  /** What the student has brought along. */
  readonly ogrenciPuani?: OgrenciPuan
}

type DersDegerleri = Readonly<Record<string, number>>

interface UlusalSinav {
  /** How many questions each lesson has in the real exam. */
  readonly soruSayilari: DersDegerleri
  readonly puanlar: readonly {
    readonly ad: string
    readonly enFazla: number
    readonly sabit: number
    /** What a right answer is worth, by lesson. */
    readonly agirliklar: DersDegerleri
  }[]
  /** The student's results of the exam before count too. */
  readonly tytNetleriyle?: true
  /** What the diploma counts for: a part of each score, or of a second one that decides on the place. */
  readonly diploma?: 'puanda' | 'yerlestirmede'
}

const ayni = (agirlik: number, ...dersler: readonly string[]): DersDegerleri =>
  Object.fromEntries(dersler.map(ders => [ders, agirlik]))
const SAYISAL_SOZEL = { 'Sayısal Bölüm': 50, 'Sözel Bölüm': 50 }
const YERLESTIRME_EN_FAZLA = 560
const BURSLULUK_DERSLERI = ['Türkçe', 'Edebiyat', 'Matematik', 'Fen Bilimleri', 'Sosyal Bilimler']

/** By `denemeType`. The others have no scores of their own. */
const SINAVLAR: Readonly<Record<number, UlusalSinav>> = {
  // LGS
  1: {
    soruSayilari: {
      Türkçe: 20,
      'İnkılap Tarihi': 10,
      'Din Kültürü': 10,
      'Yabancı Dil': 10,
      Matematik: 20,
      'Fen Bilimleri': 20,
    },
    puanlar: [
      {
        ad: 'LGS',
        enFazla: 500,
        sabit: 200.004394,
        agirliklar: {
          Türkçe: 3.44603333,
          'İnkılap Tarihi': 1.47508889,
          'Din Kültürü': 1.59244444,
          'Yabancı Dil': 1.33975278,
          Matematik: 5.78783333,
          'Fen Bilimleri': 3.56228333,
        },
      },
    ],
  },
  // TYT
  2: {
    soruSayilari: {
      Türkçe: 40,
      Tarih: 5,
      Coğrafya: 5,
      Felsefe: 5,
      'Din Kültürü': 5,
      'Ek Sosyal': 5,
      Matematik: 40,
      Fizik: 7,
      Kimya: 7,
      Biyoloji: 6,
    },
    puanlar: [
      {
        ad: 'TYT',
        enFazla: 500,
        sabit: 100,
        agirliklar: {
          ...ayni(3.3, 'Türkçe', 'Matematik'),
          ...ayni(3.4, 'Tarih', 'Coğrafya', 'Felsefe', 'Din Kültürü', 'Ek Sosyal'),
          ...ayni(3.4, 'Fizik', 'Kimya', 'Biyoloji'),
        },
      },
    ],
    diploma: 'yerlestirmede',
  },
  // AYT
  3: {
    soruSayilari: {
      Edebiyat: 24,
      Tarih: 10,
      Coğrafya: 6,
      Matematik: 40,
      Fizik: 14,
      Kimya: 13,
      Biyoloji: 13,
      'Tarih-2': 11,
      'Coğrafya-2': 11,
      Felsefe: 12,
      'Din Kültürü': 6,
      'Ek Sosyal': 6,
    },
    puanlar: [
      {
        ad: 'SAY',
        enFazla: 500,
        sabit: 100,
        agirliklar: { Matematik: 3, Fizik: 2.85, Kimya: 3.07, Biyoloji: 3.07 },
      },
      {
        ad: 'EA',
        enFazla: 500,
        sabit: 100,
        agirliklar: { Matematik: 3, Edebiyat: 3, Tarih: 2.8, Coğrafya: 3.33 },
      },
      {
        ad: 'SÖZ',
        enFazla: 500,
        sabit: 100,
        agirliklar: {
          Edebiyat: 3,
          Tarih: 2.8,
          Coğrafya: 3.33,
          'Tarih-2': 2.91,
          'Coğrafya-2': 2.91,
          Felsefe: 3,
          'Din Kültürü': 3.33,
          'Ek Sosyal': 3.33,
        },
      },
    ],
    tytNetleriyle: true,
    diploma: 'yerlestirmede',
  },
  // YDT
  4: {
    soruSayilari: { 'Yabancı Dil': 80 },
    puanlar: [{ ad: 'DİL', enFazla: 500, sabit: 100, agirliklar: { 'Yabancı Dil': 3 } }],
    tytNetleriyle: true,
    diploma: 'yerlestirmede',
  },
  // ALES
  5: {
    soruSayilari: SAYISAL_SOZEL,
    puanlar: [
      {
        ad: 'SÖZ',
        enFazla: 100,
        sabit: 33.421,
        agirliklar: { 'Sözel Bölüm': 1, 'Sayısal Bölüm': 0.25 },
      },
      {
        ad: 'SAY',
        enFazla: 100,
        sabit: 35.594,
        agirliklar: { 'Sözel Bölüm': 0.4, 'Sayısal Bölüm': 0.8 },
      },
      {
        ad: 'EA',
        enFazla: 100,
        sabit: 35.858,
        agirliklar: { 'Sözel Bölüm': 0.75, 'Sayısal Bölüm': 0.5 },
      },
    ],
  },
  // DGS
  6: {
    soruSayilari: SAYISAL_SOZEL,
    puanlar: [
      {
        ad: 'SÖZ',
        enFazla: 359.312,
        sabit: 127.704,
        agirliklar: { 'Sözel Bölüm': 3.091, 'Sayısal Bölüm': 0.581 },
      },
      {
        ad: 'SAY',
        enFazla: 369.606,
        sabit: 145.426,
        agirliklar: { 'Sözel Bölüm': 0.618, 'Sayısal Bölüm': 2.905 },
      },
      {
        ad: 'EA',
        enFazla: 364.459,
        sabit: 136.564,
        agirliklar: { 'Sözel Bölüm': 1.855, 'Sayısal Bölüm': 1.743 },
      },
    ],
    diploma: 'puanda',
  },
  // KPSS
  8: {
    soruSayilari: { 'Genel Yetenek': 60, 'Genel Kültür': 60 },
    puanlar: [
      {
        ad: 'P3',
        enFazla: 105,
        sabit: 45.178,
        agirliklar: ayni(0.5, 'Genel Yetenek', 'Genel Kültür'),
      },
    ],
  },
  // Bursluluk
  11: {
    soruSayilari: ayni(25, ...BURSLULUK_DERSLERI),
    puanlar: [
      { ad: 'Puan', enFazla: 500, sabit: 210, agirliklar: ayni(2.9, ...BURSLULUK_DERSLERI) },
    ],
  },
}

/** Lessons are recognised by their names: "TURKCE" is "Türkçe". */
const sadelestir = (ad: string) =>
  katla(ad)
    .normalize('NFD')
    .replace(/[\u0306\u0308\u0327]/g, '')

export const dersAdiEsitMi = (a: string, b: string): boolean => sadelestir(a) === sadelestir(b)

/** What a table says of a lesson. */
const dersDegeri = (degerler: DersDegerleri, ad: string) =>
  Object.entries(degerler).find(([ders]) => dersAdiEsitMi(ders, ad))?.[1]

const sayilirMi = (soru: CevapAnahtariSoru) => soru.yanitType !== 0 && !iptalMi(soru)

/** By how much the net of each lesson grows to that of the real exam: cancelled and missing questions cost nothing. */
function dersKatsayilari(
  { anahtar, dersler, kitapciklar }: SinavFormSeti,
  { soruSayilari }: UlusalSinav,
  adi: (id: number) => string,
): Map<number, number> {
  const taninanlar = new Set<string>()
  return new Map(
    dersler.map(({ id }) => {
      const ad = sadelestir(adi(id))
      // Of two lessons of one name only the first is that of the real exam.
      const resmiSayi = taninanlar.has(ad) ? undefined : dersDegeri(soruSayilari, ad)
      taninanlar.add(ad)
      const listeler = [...(kitapciklar.length > 1 ? kitapciklar : ['']).keys()].map(kitapcik =>
        dersVeKitapcikSorulari(anahtar, id, kitapcik),
      )
      const sorular = listeler.find(liste => liste.some(sayilirMi))
      return [id, sorular ? (resmiSayi ?? sorular.length) / sorular.filter(sayilirMi).length : 1]
    }),
  )
}

/**
 * The scores of an exam's papers in the national exam that its form follows, by their ids; none when it follows
 * none, or a paper has no result. `ogrenciPuanlari` are the scores that students bring along.
 */
export function ulusalPuanlariHesapla(
  { formSeti, kagitlar, ogrenciler }: SinavVerisi,
  ogrenciPuanlari: readonly OgrenciPuan[],
): Map<number, UlusalPuanlar> {
  const ulusalSinav = SINAVLAR[formSeti.optikForm.denemeType]
  if (!ulusalSinav || !ulusalSinavMi(formSeti.optikForm)) return new Map()
  const adlar = new Map(formSeti.dersler.map(ders => [ders.id, sabitDersAdi(ders)]))
  const katsayilar = dersKatsayilari(formSeti, ulusalSinav, id => adlar.get(id)!)
  const puanlari = new Map(ogrenciPuanlari.map(puan => [puan.ogrenciId, puan]))
  const sahibiniBul = sahipBulucu(ogrenciler)

  const agirliklar = ulusalSinav.puanlar.map(
    puan => new Map([...adlar].map(([id, ad]) => [id, dersDegeri(puan.agirliklar, ad) ?? 0])),
  )
  return new Map(
    kagitlar.filter(sonucuVarMi).map(kagit => {
      const { id, sonuclar } = kagit
      const kendi = puanlari.get(sahibiniBul(kagit).ogrenci?.id ?? 0)
      const tyt =
        ulusalSinav.tytNetleriyle && kendi
          ? 1.32 * (kendi.tytTurkceNet + kendi.tytSosyalNet) +
            1.36 * (kendi.tytMatematikNet + kendi.tytFenNet)
          : 0
      const diploma = ulusalSinav.diploma ? 0.6 * (kendi?.diplomaPuani ?? 0) : 0
      const puanlar = ulusalSinav.puanlar.map(({ ad, enFazla, sabit }, i): PuanTuru => {
        const deger = sonuclar.reduce(
          (toplam, { dersId, net }) =>
            toplam + (agirliklar[i]!.get(dersId) ?? 0) * (katsayilar.get(dersId) ?? 1) * net,
          sabit + tyt + (ulusalSinav.diploma === 'puanda' ? diploma : 0),
        )
        return { ad, enFazla, deger }
      })
      const yerlestirmePuanlari =
        ulusalSinav.diploma === 'yerlestirmede'
          ? puanlar.map(({ ad, deger }) => ({
              ad: `Y-${ad}`,
              enFazla: YERLESTIRME_EN_FAZLA,
              deger: deger + diploma,
            }))
          : []
      return [id, { puanlar, yerlestirmePuanlari, ogrenciPuani: kendi }]
    }),
  )
}
