import { grupla } from '../../common/grupla'
import { sabitDersAdi } from '../../form/builtIn/hazirDersler'
import type { CevapAnahtariSoru } from '../../model/tablolar'
import { DOGRU_SAYILACAK } from '../../model/yanitType'
import {
  type AnahtarDegisikligi,
  type ListeYeri,
  puanlariEsitle,
  type SoruYeri,
} from '../anahtarDegisiklikleri'
import {
  type CevapAnahtari,
  esitPaylasilmisMi,
  eslesenleriHesapla,
  eslesmisMi,
  iptalMi,
  secenekHarfleri,
} from '../grading/cevapAnahtari'
import { dersAdiEsitMi } from '../grading/ulusalSinavlar'
import type { SinavFormSeti } from '../sinavFormSeti'

// What a file holds of a key becomes a change of an exam's key.

type SoruBilgisi = Pick<
  CevapAnahtariSoru,
  'kitapcikType' | 'soruNo' | 'referansSoruNo' | 'yanitType'
>

/** A question as files have it: on another phone its lesson has another number. */
export interface DosyaSorusu extends SoruBilgisi {
  readonly dersAd: string | null
  /** Without them all questions are worth the same. */
  readonly puan?: number
}
/** A question that has its place in the exam's key, or would need one. */
export interface GelenSoru extends SoruBilgisi {
  /** None: the exam doesn't have the lesson. */
  readonly dersId: number | undefined
  readonly dersAd?: string | null
  readonly puan?: number
}

/** Finds the exam's lessons by their names. Questions without one belong to an exam that has no others. */
export function dersleriBul(
  { dersler }: SinavFormSeti,
  sorular: readonly DosyaSorusu[],
): GelenSoru[] {
  const idler = new Map<string | null, number | undefined>(
    [...new Set(sorular.map(({ dersAd }) => dersAd))].map(dersAd => [
      dersAd,
      dersAd
        ? dersler.find(ders => dersAdiEsitMi(sabitDersAdi(ders), dersAd))?.id
        : dersler.length > 1
          ? undefined
          : (dersler[0]?.id ?? 0),
    ]),
  )
  return sorular.map(soru => ({ ...soru, dersId: idler.get(soru.dersAd) }))
}

/** Puts a file of one lesson in the place of this one: its questions needn't begin with 1. */
export function dersinYerineKoy(
  { anahtar }: SinavFormSeti,
  dersId: number,
  sorular: readonly DosyaSorusu[],
): GelenSoru[] {
  const kayma = (anahtar.find(soru => soru.dersId === dersId)?.soruNo ?? 1) - 1
  const kaydir = (no: number) => (no > 0 ? no + kayma : 0)
  return sorular.map(soru => ({
    ...soru,
    dersId,
    soruNo: kaydir(soru.soruNo),
    referansSoruNo: kaydir(soru.referansSoruNo),
  }))
}

/**
 * Equal points of an exam with another question count say nothing here: the exam would be worth more or less than
 * before.
 */
export function esitPuanlariBirak(
  { anahtar }: SinavFormSeti,
  gelenler: readonly GelenSoru[],
): GelenSoru[] {
  const listesi = ({ dersId, kitapcikType }: Partial<ListeYeri>) => `${dersId} ${kitapcikType}`
  const listeler = grupla(anahtar, listesi)
  return [...grupla(gelenler, listesi)].flatMap(([yer, sorular]) => {
    const ayniSayidaMi = sorular.length === listeler.get(yer)?.length
    const puanlilar = sorular.map(soru => ({ ...soru, puan: soru.puan ?? 0 }))
    return ayniSayidaMi || !esitPaylasilmisMi(puanlilar as CevapAnahtariSoru[])
      ? sorular
      : sorular.map(({ puan: _, ...soru }) => soru)
  })
}

const soruAnahtari = ({ dersId, kitapcikType, soruNo }: Partial<SoruYeri>) =>
  `${dersId} ${kitapcikType} ${soruNo}`

/** Whether the lesson has all letters of an answer. Sums of options are even. */
const yanitGecerliMi = (yanitType: number, harfSayisi: number) =>
  iptalMi({ yanitType } as CevapAnahtariSoru) ||
  yanitType === DOGRU_SAYILACAK ||
  (yanitType >= 0 && yanitType % 2 === 0 && yanitType < 2 ** (harfSayisi + 1))

/** Parts what the exam has a place for from what it hasn't. */
export function yerlestir(
  { optikForm, anahtar }: SinavFormSeti,
  gelenler: readonly GelenSoru[],
): { readonly alinanlar: readonly GelenSoru[]; readonly yersizler: readonly GelenSoru[] } {
  const yerler = new Set(anahtar.map(soruAnahtari))
  const harfSayilari = new Map(
    [...new Set(anahtar.map(({ dersId }) => dersId))].map(dersId => [
      dersId,
      secenekHarfleri(optikForm, dersId).length,
    ]),
  )
  const yeriVarMi = (soru: GelenSoru) =>
    yerler.has(soruAnahtari(soru)) &&
    yanitGecerliMi(soru.yanitType, harfSayilari.get(soru.dersId!)!)
  return {
    alinanlar: gelenler.filter(yeriVarMi),
    // Nobody misses a question without an answer.
    yersizler: gelenler.filter(soru => soru.yanitType !== 0 && !yeriVarMi(soru)),
  }
}

/** The questions that lose what they have now. */
export const degisecekler = (
  anahtar: CevapAnahtari,
  gelenler: readonly GelenSoru[],
): CevapAnahtariSoru[] => {
  const yerler = new Set(gelenler.map(soruAnahtari))
  return anahtar.filter(
    soru => yerler.has(soruAnahtari(soru)) && (soru.yanitType !== 0 || eslesmisMi(soru)),
  )
}

/** Gives the key's questions what came for them. All others stay. */
export const gelenleriYaz =
  (gelenler: readonly GelenSoru[]): AnahtarDegisikligi =>
  anahtar => {
    const yerine = new Map(gelenler.map(soru => [soruAnahtari(soru), soru]))
    const yeniler = anahtar.map(soru => {
      const gelen = yerine.get(soruAnahtari(soru))
      if (!gelen) return soru
      const { yanitType, referansSoruNo, puan = soru.puan } = gelen
      // A match to what didn't come along would take the answer of another key.
      const eslesir =
        soru.kitapcikType > 0 &&
        yerine.has(soruAnahtari({ ...soru, kitapcikType: 0, soruNo: referansSoruNo }))
      return { ...soru, yanitType, puan, referansSoruNo: eslesir ? referansSoruNo : 0 }
    })
    // A lesson stays worth what it began with: with 100 points for each, an exam of five would be worth 500.
    const puansizListeler = new Map(
      gelenler
        .filter(({ puan }) => puan === undefined)
        .map(soru => [`${soru.dersId} ${soru.kitapcikType}`, soru as ListeYeri]),
    )
    return [...puansizListeler.values()].reduce(
      (yeni, yer) => puanlariEsitle(yer)(yeni),
      eslesenleriHesapla(yeniler) as CevapAnahtari,
    )
  }

/** The same for a file with a whole key: what it doesn't have has no answer any more. */
export const anahtarinYerineYaz =
  (gelenler: readonly GelenSoru[]): AnahtarDegisikligi =>
  anahtar =>
    gelenleriYaz(gelenler)(anahtar.map(soru => ({ ...soru, yanitType: 0, referansSoruNo: 0 })))
