/*
 * Builds the data of a whole exam report from a short description: lessons with their question
 * counts, and papers with counts of right, wrong and blank answers. The lessons become records
 * first, and the optical form, the answer key and the results on the papers then refer to their
 * ids. Students, national scores and learning goals stay empty unless the caller passes them.
 */
import { formSetiOlustur } from '../src/exam/sinavFormSeti'
import type { SonucluKagit } from '../src/exam/sinavVerisi'
import { yeniKayit } from '../src/model/tablo'
import * as t from '../src/model/tablolar'
import type { SinavRaporVerisi } from '../src/report/raporVerisi'

/** Correct, wrong and blank answers. */
type Cevaplar = readonly [dogru: number, yanlis: number, bos: number]
interface OrnekKagit {
  readonly ad: string
  readonly no: string
  readonly sinif: string
  /** In the order of the lessons. */
  readonly cevaplar: readonly Cevaplar[]
}

const HARFLER = 'ABCD'

/**
 * An exam with lessons of so many questions, 5 points each; four wrong answers cancel a right one. A is always right.
 */
export function ornekSinav(
  dersler: Readonly<Record<string, number>>,
  kagitlar: readonly OrnekKagit[],
  { denemeType = 0, ...degisen }: Partial<SinavRaporVerisi> & { denemeType?: number } = {},
): SinavRaporVerisi {
  // Ready-made lessons have the numbers below 100.
  const kayitlar = Object.keys(dersler).map((ad, i) =>
    yeniKayit(t.dersTablosu, { id: 101 + i, ad }),
  )
  const sinav = yeniKayit(t.sinavTablosu, { id: 1, ad: 'Deneme 1', duzeltmeType: 4 })
  // With 30 questions a lesson gets two blocks of 20, with 12 one block of 12.
  const optikForm: t.OptikForm = {
    ...yeniKayit(t.optikFormTablosu, { kagitType: 4, yonType: 2, sinavType: 2, denemeType }),
    alanlar: kayitlar.map(({ id, ad }, i) =>
      yeniKayit(t.optikFormAlanTablosu, {
        dersId: id,
        formAlanType: 5,
        // A column has room for 20 questions.
        blokSayisi: Math.ceil(dersler[ad]! / 20),
        bloktakiVeriSayisi: Math.min(dersler[ad]!, 20),
        desen: HARFLER,
        x: 6 * i,
        yonType: 2,
      }),
    ),
  }
  // Question numbers begin at 1 again in each lesson, so id and soruNo repeat and it takes dersId
  // to tell two rows apart.
  const anahtar = kayitlar.flatMap(({ id: dersId, ad }) =>
    Array.from({ length: dersler[ad]! }, (_, i) =>
      yeniKayit(t.cevapAnahtariTablosu, {
        id: i + 1,
        dersId,
        soruNo: i + 1,
        yanitType: 2,
        puan: 5,
      }),
    ),
  )
  // degisen is spread last, so a caller's fields replace the empty lists and even the papers built
  // here.
  return {
    formSeti: formSetiOlustur(sinav, optikForm, kayitlar, anahtar),
    kagitlar: kagitlar.map(
      ({ ad: adSoyad, no: numara, sinif, cevaplar }, i): SonucluKagit => ({
        ...yeniKayit(t.kagitTablosu, { id: 1001 + i, adSoyad, numara, sinif }),
        sonuclar: cevaplar.map(([dogru, yanlis, bos], ders) => {
          // With 6 right and 4 wrong, net is 6 - 1 = 5 and puan 25. It can fall below zero: 2
          // right and 12 wrong give -1.
          const net = dogru - yanlis / 4
          // A paper's counts follow the order of dersler and may not be more than there are
          // lessons. 2 right, 1 wrong and 1 blank answer are stored as 0,0,1,-1.
          return yeniKayit(t.kagitDersSonucTablosu, {
            dersId: kayitlar[ders]!.id,
            cevaplar: [
              ...Array(dogru).fill(0),
              ...Array(yanlis).fill(1),
              ...Array(bos).fill(-1),
            ].join(),
            dogru,
            yanlis,
            bos,
            net,
            puan: net * 5,
          })
        }),
      }),
    ),
    ogrenciler: [],
    ulusalPuanlar: new Map(),
    kazanimlar: [],
    soruKazanimlari: [],
    ...degisen,
  }
}
