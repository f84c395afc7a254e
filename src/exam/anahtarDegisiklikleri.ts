import { kalintisiz } from '../common/sayilar'
import type { CevapAnahtariSoru } from '../model/tablolar'
import { DOGRU_SAYILACAK } from '../model/yanitType'
import {
  type CevapAnahtari,
  dersVeKitapcikSorulari,
  eslesenleriHesapla,
  eslesmisMi,
  ilkToplamPuan,
  iptalMi,
} from './grading/cevapAnahtari'

/** What a tap makes of a key: the same questions in the same order. So it can be shown at once and stored behind. */
export type AnahtarDegisikligi = (anahtar: CevapAnahtari) => CevapAnahtari

/** One booklet's questions of a lesson. */
export type ListeYeri = Pick<CevapAnahtariSoru, 'dersId' | 'kitapcikType'>
export type SoruYeri = ListeYeri & Pick<CevapAnahtariSoru, 'soruNo'>

const listedeMi = (yer: ListeYeri) => (soru: ListeYeri) =>
  soru.dersId === yer.dersId && soru.kitapcikType === yer.kitapcikType
const soruMu = (yer: SoruYeri) => (soru: SoruYeri) =>
  listedeMi(yer)(soru) && soru.soruNo === yer.soruNo

/** Not matched: with an answer and points of its own. */
const kendininMi = (yer: ListeYeri) => (soru: CevapAnahtariSoru) =>
  listedeMi(yer)(soru) && !eslesmisMi(soru)

/** Matched questions follow by themselves. */
const degistir =
  (
    secilirMi: (soru: CevapAnahtariSoru) => boolean,
    degistirilmis: (soru: CevapAnahtariSoru) => Partial<CevapAnahtariSoru>,
  ): AnahtarDegisikligi =>
  anahtar =>
    eslesenleriHesapla(
      anahtar.map(soru => (secilirMi(soru) ? { ...soru, ...degistirilmis(soru) } : soru)),
    )

/** A tap on a letter: on, or off again. A cancelled, counted or matched question shows no letters; a late tap does nothing. */
export const harfDegistir = (yer: SoruYeri, secenek: number): AnahtarDegisikligi => {
  const bit = 2 ** (secenek + 1)
  const isaretliMi = (yanitType: number) => Math.floor(yanitType / bit) % 2 === 1
  return degistir(
    soru =>
      soruMu(yer)(soru) &&
      soru.yanitType !== DOGRU_SAYILACAK &&
      !iptalMi(soru) &&
      !eslesmisMi(soru),
    ({ yanitType }) => ({ yanitType: yanitType + (isaretliMi(yanitType) ? -bit : bit) }),
  )
}

/** What a list's own questions began with. */
function ilkToplami(anahtar: CevapAnahtari, yer: ListeYeri): number {
  const liste = anahtar.filter(listedeMi(yer))
  const kendininPayi = liste.filter(kendininMi(yer)).length / liste.length
  return ilkToplamPuan(yer.dersId, liste.length) * kendininPayi
}
/** What they are worth together. All cancelled, they have no points. */
function toplami(anahtar: CevapAnahtari, yer: ListeYeri): number {
  const sorular = anahtar.filter(kendininMi(yer))
  return sorular.every(iptalMi)
    ? ilkToplami(anahtar, yer)
    : // Thirds and the like don't add up exactly: a question restored would have other points than before.
      Number(sorular.reduce((toplam, { puan }) => toplam + puan, 0).toFixed(9))
}

/** The questions of a list that aren't cancelled share these points. */
const paylastir =
  (yer: ListeYeri, toplam: number): AnahtarDegisikligi =>
  anahtar => {
    const paylasan = anahtar.filter(soru => kendininMi(yer)(soru) && !iptalMi(soru)).length
    return degistir(kendininMi(yer), soru => ({ puan: iptalMi(soru) ? 0 : toplam / paylasan }))(
      anahtar,
    )
  }

/** Gives the questions of a list equal points again, as many as they began with. */
export const puanlariEsitle =
  (yer: ListeYeri): AnahtarDegisikligi =>
  anahtar =>
    paylastir(yer, ilkToplami(anahtar, yer))(anahtar)

/**
 * Cancels a question (-1), counts it as correct for everybody (1) or makes it a normal one without an answer (0). The
 * list stays worth what it was, and its questions share that equally.
 */
export const ozelYanitVer =
  (yer: SoruYeri, yanitType: 0 | 1 | -1): AnahtarDegisikligi =>
  anahtar => {
    const soru = anahtar.find(soruMu(yer))
    if (!soru || eslesmisMi(soru) || soru.yanitType === yanitType) return anahtar
    const yeni = degistir(soruMu(yer), () => ({ yanitType }))(anahtar)
    return paylastir(yer, toplami(anahtar, yer))(yeni)
  }

const DEGISENLER = ['yanitType', 'puan', 'referansSoruNo'] as const
/** A question with what has become of it, and nothing else. */
export type SoruFarki = SoruYeri &
  Pick<CevapAnahtariSoru, 'sinavId'> &
  Partial<Pick<CevapAnahtariSoru, (typeof DEGISENLER)[number]>>

/** What of a question is another one now. */
export const degisenAlanlar = (eski: CevapAnahtariSoru | undefined, yeni: CevapAnahtariSoru) =>
  DEGISENLER.filter(alan => yeni[alan] !== eski?.[alan])

/** What taps have made of a key. */
export const anahtarFarki = (eski: CevapAnahtari, yeni: CevapAnahtari): SoruFarki[] =>
  yeni.flatMap((soru, i) => {
    const degisenler = degisenAlanlar(eski[i], soru)
    if (degisenler.length === 0) return []
    const { sinavId, dersId, kitapcikType, soruNo } = soru
    const yeniler = Object.fromEntries(degisenler.map(alan => [alan, soru[alan]]))
    return { sinavId, dersId, kitapcikType, soruNo, ...yeniler }
  })

/** Does the same to a key that may have changed since. */
export const farkiUygula = (fark: readonly SoruFarki[]): AnahtarDegisikligi => {
  const bul = (yer: SoruYeri) => fark.find(soruMu(yer))
  return degistir(
    soru => bul(soru) !== undefined,
    soru => {
      const { sinavId: _, ...yeniler } = bul(soru)!
      return yeniler
    },
  )
}

export const puanVer = (yer: SoruYeri, puan: number): AnahtarDegisikligi =>
  degistir(
    soru => soruMu(yer)(soru) && !eslesmisMi(soru),
    () => ({ puan }),
  )

/** Matches a question to one of the first booklet. It loses its own answer. */
export const eslestir = (yer: SoruYeri, referansSoruNo: number): AnahtarDegisikligi =>
  degistir(
    soru => soruMu(yer)(soru) && soru.kitapcikType > 0,
    () => ({ referansSoruNo, yanitType: 0 }),
  )

/**
 * Without its match a question has no answer. One that was cancelled in the first booklet counts again. A booklet that
 * has lost its last match is worth what the first one is.
 */
export const eslesmeyiSil =
  (yer: SoruYeri): AnahtarDegisikligi =>
  anahtar => {
    const soru = anahtar.find(soruMu(yer))
    if (!soru || !eslesmisMi(soru)) return anahtar
    const toplam = toplami(anahtar, { ...yer, kitapcikType: 0 })
    const puan = iptalMi(soru) ? toplam / anahtar.filter(listedeMi(yer)).length : soru.puan
    const yeni = degistir(soruMu(yer), () => ({ referansSoruNo: 0, yanitType: 0, puan }))(anahtar)
    const ayniMi = eslesmeleri(yeni, yer).length > 0 || Math.abs(toplami(yeni, yer) - toplam) < 1e-6
    return ayniMi ? yeni : paylastir(yer, toplam)(yeni)
  }

/** Gives a question this answer alone, whether it was matched, cancelled or neither. */
export const cevapVer =
  (yer: SoruYeri, yanitType: number): AnahtarDegisikligi =>
  anahtar => {
    const kendinin = eslesmeyiSil(yer)(anahtar)
    const iptal = kendinin.some(soru => soruMu(yer)(soru) && iptalMi(soru))
    const sayilan = iptal ? ozelYanitVer(yer, 0)(kendinin) : kendinin
    return degistir(soruMu(yer), () => ({ yanitType }))(sayilan)
  }

/** The numbers of the first booklet that a question can be matched to: each is taken once. */
export function eslestirilebilirNolar(anahtar: CevapAnahtari, yer: ListeYeri): number[] {
  const alinanlar = new Set(anahtar.filter(listedeMi(yer)).map(soru => soru.referansSoruNo))
  return dersVeKitapcikSorulari(anahtar, yer.dersId, 0)
    .map(({ soruNo }) => soruNo)
    .filter(soruNo => !alinanlar.has(soruNo))
}

/** What a booklet loses when its questions are to be matched. */
export const kendiCevaplari = (anahtar: CevapAnahtari, yer: ListeYeri): CevapAnahtariSoru[] =>
  anahtar.filter(soru => listedeMi(yer)(soru) && !eslesmisMi(soru) && soru.yanitType !== 0)
export const kendiCevaplariniSil =
  (yer: ListeYeri): AnahtarDegisikligi =>
  anahtar => {
    const yeni = degistir(kendininMi(yer), () => ({ yanitType: 0 }))(anahtar)
    const iptalVar = anahtar.some(soru => kendininMi(yer)(soru) && iptalMi(soru))
    return iptalVar ? paylastir(yer, toplami(anahtar, yer))(yeni) : yeni
  }

/** What a booklet loses when it is to have its own answers. */
export const eslesmeleri = (anahtar: CevapAnahtari, yer: ListeYeri): CevapAnahtariSoru[] =>
  anahtar.filter(soru => listedeMi(yer)(soru) && eslesmisMi(soru))
export const eslesmeleriSil =
  (yer: ListeYeri): AnahtarDegisikligi =>
  anahtar =>
    eslesmeleri(anahtar, yer).reduce<CevapAnahtari>(
      (yeni, soru) => eslesmeyiSil(soru)(yeni),
      anahtar,
    )

export interface PuanAraligi {
  /** [0] on a form without lessons. */
  readonly dersler: readonly number[]
  /** [0] on a form without booklets. */
  readonly kitapciklar: readonly number[]
  readonly ilkSoru: number
  readonly sonSoru: number
  /** Of each question. */
  readonly puan: number
}
const araliktaMi =
  ({ dersler, kitapciklar, ilkSoru, sonSoru }: PuanAraligi) =>
  (soru: CevapAnahtariSoru) =>
    dersler.includes(soru.dersId) &&
    kitapciklar.includes(soru.kitapcikType) &&
    soru.soruNo >= ilkSoru &&
    soru.soruNo <= sonSoru &&
    !iptalMi(soru) &&
    !eslesmisMi(soru)

/** The questions that get the points of a range; cancelled ones keep theirs. */
export const araliktakiler = (anahtar: CevapAnahtari, aralik: PuanAraligi): CevapAnahtariSoru[] =>
  anahtar.filter(araliktaMi(aralik))
export const araligaPuanVer = (aralik: PuanAraligi): AnahtarDegisikligi =>
  degistir(araliktaMi(aralik), () => ({ puan: aralik.puan }))

const kullanilabilir = (puan: number) => (Number.isFinite(puan) && puan > 0 ? puan : undefined)

/**
 * What the calculators beside the fields of such a range write; nothing when that makes no sense. Only the total is
 * rounded: three questions that share 100 points would be worth 99.999999.
 */
export const toplamPuan = (ilkSoru: number, sonSoru: number, tekSoruPuani: number) =>
  kullanilabilir(kalintisiz((sonSoru - ilkSoru + 1) * tekSoruPuani))
export const tekSoruPuani = (ilkSoru: number, sonSoru: number, toplamPuan: number) =>
  kullanilabilir(toplamPuan / (sonSoru - ilkSoru + 1))
