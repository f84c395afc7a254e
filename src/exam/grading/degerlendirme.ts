import { grupla } from '../../common/grupla'
import type {
  CevapAnahtariSoru,
  Kagit,
  KagitDersSonuc,
  OptikFormAlanKayit,
  Sinav,
} from '../../model/tablolar'
import { DOGRU_SAYILACAK, yanitKabulEdiyorMu } from '../../model/yanitType'
import {
  type AnahtarFormu,
  alaninSorulari,
  type CevapAnahtari,
  cevapAlanlari,
  iptalMi,
  type SoruAraligi,
  tekDersliMi,
} from './cevapAnahtari'

// How a paper's marks become a grade. The database's worker grades by it too, so nothing here knows texts,
// settings or a clock.

/** What a student has marked in one question. */
export interface SoruKaydi {
  readonly soruNo: number
  /** Its place in the result, from 0. */
  readonly sira: number
  /** The option, from 0; -1: none. */
  readonly yanit: number
  /** The reader couldn't tell which option is marked. */
  readonly isaretli: boolean
}

/** What is graded of a lesson's result. */
export type Notlar = Pick<
  KagitDersSonuc,
  'dogru' | 'yanlis' | 'bos' | 'net' | 'puan' | 'dogruYanlisBos'
>
type Cevaplar = Pick<KagitDersSonuc, 'dersId' | 'cevaplar'>

interface DegerlendirilenSinav {
  readonly sinav: Sinav
  readonly optikForm: AnahtarFormu
}

const yanitOku = (metin = '') => {
  const yanit = metin.trim() ? Number(metin) : -1
  return Number.isInteger(yanit) ? yanit : -1
}

/** The stored answers of a lesson, one for each question. */
export function soruListesiHazirla(
  cevaplar: string,
  { soruSayisi, ilkSoruNo }: Omit<SoruAraligi, 'dersId'>,
): SoruKaydi[] {
  const parcalar = cevaplar.split(',')
  return Array.from({ length: soruSayisi }, (_, sira) => ({
    soruNo: ilkSoruNo + sira,
    sira,
    yanit: yanitOku(parcalar[sira]),
    isaretli: false,
  }))
}

/** As they are stored. */
export const cevapMetni = (sorular: readonly Pick<SoruKaydi, 'yanit'>[]): string =>
  sorular.map(({ yanit }) => yanit).join()

/**
 * Which questions each of a paper's results answers. Of two results of one lesson, the second belongs to its second area.
 * Where questions have no lesson, one result answers them; others are from a form with lessons that the exam had before.
 */
export function sonuclarinSorulari(
  sinav: Pick<Sinav, 'soruSayisi'>,
  form: AnahtarFormu,
  sonuclar: readonly Pick<KagitDersSonuc, 'dersId'>[],
): SoruAraligi[] {
  const alanlar = cevapAlanlari(form)
  const kalanlar = grupla(alanlar, ({ dersId }) => dersId)
  const derssiz = sonuclar.find(({ dersId }) => dersId === 0) ?? sonuclar[0]
  const alanBul = (sonuc: Pick<KagitDersSonuc, 'dersId'>): OptikFormAlanKayit | undefined => {
    if (tekDersliMi(form)) return sonuc === derssiz ? alanlar[0] : undefined
    return sonuc.dersId === 0 ? alanlar[0] : kalanlar.get(sonuc.dersId)?.shift()
  }
  return sonuclar.map(sonuc => {
    const { dersId } = sonuc
    const alan = alanBul(sonuc)
    if (!alan) return { dersId, ilkSoruNo: 1, soruSayisi: 0 }
    return { ...alaninSorulari(sinav, form, alan), ...(tekDersliMi(form) ? {} : { dersId }) }
  })
}

/** The answers of each of a paper's results, one for each question on its form. */
export const soruListeleriniHazirla = (
  sinav: Pick<Sinav, 'soruSayisi'>,
  form: AnahtarFormu,
  sonuclar: readonly Cevaplar[],
): SoruKaydi[][] =>
  sonuclarinSorulari(sinav, form, sonuclar).map((aralik, i) =>
    soruListesiHazirla(sonuclar[i]!.cevaplar, aralik),
  )

/** All questions of a paper with its marks, by lesson as in the key. */
export function kagitSorulari(
  { sinav, optikForm }: DegerlendirilenSinav,
  sonuclar: readonly Cevaplar[],
): (SoruKaydi & Pick<SoruAraligi, 'dersId'>)[] {
  const araliklar = sonuclarinSorulari(sinav, optikForm, sonuclar)
  return soruListeleriniHazirla(sinav, optikForm, sonuclar).flatMap((sorular, i) =>
    sorular.map(soru => ({ ...soru, dersId: araliklar[i]!.dersId })),
  )
}

/** Correct, wrong or blank, as it is stored. */
export type SoruNotu = 'D' | 'Y' | 'B'

/** The one judge of an answer. None without an answer in the key: nobody is right or wrong there. */
export function soruNotu(
  { yanitType }: Pick<CevapAnahtariSoru, 'yanitType'>,
  yanit: number,
): SoruNotu | undefined {
  if (yanitType === 0) return undefined
  if (yanitType !== DOGRU_SAYILACAK && (iptalMi({ yanitType }) || yanit < 0)) return 'B'
  return yanitKabulEdiyorMu(yanitType, yanit) ? 'D' : 'Y'
}

/** `anahtar` has the questions of this lesson and booklet, `duzeltmeType` tells how many wrong answers cancel a right one. */
export function notlariHesapla(
  sorular: readonly SoruKaydi[],
  anahtar: CevapAnahtari,
  duzeltmeType: number,
): Notlar {
  const ilkSoruNo = sorular[0]?.soruNo ?? 0
  const sayilar = { D: 0, Y: 0, B: 0 }
  let puan = 0
  let dogruYanlisBos = ''
  for (const soru of anahtar) {
    const isaret = sorular[soru.soruNo - ilkSoruNo]
    // Another area of the lesson has it.
    const not = isaret && soruNotu(soru, isaret.yanit)
    if (!not) continue
    sayilar[not]++
    dogruYanlisBos += not
    if (not === 'D') puan += soru.puan
    else if (not === 'Y' && duzeltmeType > 0) puan -= soru.puan / duzeltmeType
  }
  const { D: dogru, Y: yanlis, B: bos } = sayilar
  const net = duzeltmeType > 0 ? dogru - yanlis / duzeltmeType : dogru
  return { dogru, yanlis, bos, net, puan, dogruYanlisBos }
}

/** Grades the papers of one exam: the results of one paper in, their grades out. */
export function degerlendirici(
  sinav: Pick<Sinav, 'soruSayisi' | 'duzeltmeType'>,
  form: AnahtarFormu,
  anahtar: CevapAnahtari,
): (kitapcikType: number, sonuclar: readonly Cevaplar[]) => Notlar[] {
  const listeler = grupla(anahtar, ({ dersId, kitapcikType }) => `${dersId} ${kitapcikType}`)
  return (kitapcikType, sonuclar) =>
    sonuclarinSorulari(sinav, form, sonuclar).map((aralik, i) =>
      notlariHesapla(
        soruListesiHazirla(sonuclar[i]!.cevaplar, aralik),
        listeler.get(`${aralik.dersId} ${kitapcikType}`) ?? [],
        sinav.duzeltmeType,
      ),
    )
}

/** The paper with the grades that this key gives. */
export function kagidiDegerlendir<K extends Kagit>(
  { sinav, optikForm, anahtar }: DegerlendirilenSinav & { readonly anahtar: CevapAnahtari },
  kagit: K,
): K {
  const sonuclar = kagit.sonuclar ?? []
  const notlar = degerlendirici(sinav, optikForm, anahtar)(kagit.kitapcikType, sonuclar)
  return { ...kagit, sonuclar: sonuclar.map((sonuc, i) => ({ ...sonuc, ...notlar[i]! })) }
}
