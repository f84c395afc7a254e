import { grupla } from '../../common/grupla'
import { alanTurleri, blokSayisi, type FormSayfasi, semboller } from '../../form/alanOlculeri'
import { alanSigarMi } from '../../form/formYerlesimi'
import { yeniKayit } from '../../model/tablo'
import {
  type CevapAnahtariSoru,
  cevapAnahtariTablosu,
  type OptikForm,
  type OptikFormAlanKayit,
  type Sinav,
} from '../../model/tablolar'

// How the stored entries of an exam become its answer key. The database's worker grades by it too, so nothing
// here knows texts, settings or a clock.

export type CevapAnahtari = readonly CevapAnahtariSoru[]

/** What an answer key needs to know of a form. */
export type AnahtarFormu = Pick<OptikForm, 'sinavType' | 'alanlar'> & FormSayfasi
/** What it needs to know of an exam. */
export type AnahtarSinavi = Pick<Sinav, 'id' | 'soruSayisi'>

const TEK_DERS = 1
const TOPLAM_PUAN = 100
const IPTAL = -1

/** What the questions of a lesson are worth together, until the teacher changes their points. */
export const ilkToplamPuan = (dersId: number, soruSayisi: number): number =>
  dersId === 0 ? TOPLAM_PUAN : soruSayisi

/** What a paper without a mistake gets. */
export const tamPuan = (anahtar: CevapAnahtari): number =>
  anahtar.reduce(
    (toplam, { kitapcikType, puan }) => (kitapcikType === 0 ? toplam + puan : toplam),
    0,
  )

/** Its questions have no lesson, and the exam tells how many there are. */
export const tekDersliMi = ({ sinavType }: AnahtarFormu): boolean => sinavType === TEK_DERS

/** Only questions of other booklets are matched to those of the first. */
export const eslesmisMi = ({ kitapcikType, referansSoruNo }: CevapAnahtariSoru): boolean =>
  kitapcikType > 0 && referansSoruNo > 0

/** Those that stand on the printed sheet. */
export const cevapAlanlari = (form: AnahtarFormu): OptikFormAlanKayit[] =>
  (form.alanlar ?? []).filter(
    alan => alan.formAlanType === alanTurleri.cevaplar && alanSigarMi(form, alan),
  )

/** The area in which a lesson is answered; the first one when the questions have no lesson. */
export function dersIcinCevapAlani(
  form: AnahtarFormu,
  dersId: number,
): OptikFormAlanKayit | undefined {
  const alanlar = cevapAlanlari(form)
  return tekDersliMi(form) || dersId === 0
    ? alanlar[0]
    : alanlar.find(alan => alan.dersId === dersId)
}

/** The letters that a lesson's questions are answered with. */
export function secenekHarfleri(form: AnahtarFormu, dersId: number): string[] {
  const alan = dersIcinCevapAlani(form, dersId)
  return alan ? semboller(alan) : []
}

/** The letters of the booklets; none when the form doesn't ask which one a student has. */
export function kitapcikHarfleri({ alanlar = [] }: AnahtarFormu): string[] {
  const alan = alanlar.find(({ formAlanType }) => formAlanType === alanTurleri.kitapcik)
  return alan ? semboller(alan) : []
}

/** Questions with numbers on end, as an answers area has them. */
export interface SoruAraligi {
  readonly dersId: number
  readonly ilkSoruNo: number
  readonly soruSayisi: number
}

export const alaninSorulari = (
  { soruSayisi }: Pick<Sinav, 'soruSayisi'>,
  form: AnahtarFormu,
  alan: OptikFormAlanKayit,
): SoruAraligi =>
  tekDersliMi(form)
    ? { dersId: 0, ilkSoruNo: 1, soruSayisi }
    : {
        dersId: alan.dersId,
        ilkSoruNo: alan.ilkSoruNumarasi,
        soruSayisi: blokSayisi(alan) * alan.bloktakiVeriSayisi,
      }

/** The numbers of each lesson's questions. Two areas of one lesson share its key. */
function dersSorulari(sinav: AnahtarSinavi, form: AnahtarFormu): Map<number, number[]> {
  const araliklar = tekDersliMi(form)
    ? [{ dersId: 0, ilkSoruNo: 1, soruSayisi: sinav.soruSayisi }]
    : cevapAlanlari(form)
        .filter(({ dersId }) => dersId !== 0)
        .map(alan => alaninSorulari(sinav, form, alan))
  const dersler = new Map<number, number[]>()
  for (const { dersId, ilkSoruNo, soruSayisi } of araliklar) {
    const nolar = Array.from({ length: soruSayisi }, (_, sira) => ilkSoruNo + sira)
    dersler.set(dersId, [...(dersler.get(dersId) ?? []), ...nolar])
  }
  for (const [dersId, nolar] of dersler)
    dersler.set(
      dersId,
      [...new Set(nolar)].sort((a, b) => a - b),
    )
  return dersler
}

/** A cancelled question is a blank on every paper. */
export const iptalMi = ({ yanitType }: Pick<CevapAnahtariSoru, 'yanitType'>) => yanitType === IPTAL

/** Whether these questions of a lesson share their points equally, as when nobody has changed them. */
export function esitPaylasilmisMi(sorular: CevapAnahtari): boolean {
  const sayilanlar = sorular.filter(soru => !iptalMi(soru))
  const puan = sayilanlar[0]?.puan ?? 0
  const toplam = ilkToplamPuan(sorular[0]?.dersId ?? 0, sorular.length)
  return (
    sorular.length > 0 &&
    sayilanlar.every(soru => Math.abs(soru.puan - puan) < 1e-9) &&
    (sayilanlar.length === 0 || Math.abs(puan * sayilanlar.length - toplam) < 1e-6)
  )
}

/** The questions of one lesson and booklet, with those that were never stored. */
function listeyiTamamla(
  kayitlilar: CevapAnahtari,
  nolar: readonly number[],
  yer: Pick<CevapAnahtariSoru, 'sinavId' | 'dersId' | 'kitapcikType'>,
): CevapAnahtariSoru[] {
  const noyaGore = new Map(kayitlilar.map(soru => [soru.soruNo, soru]))
  const toplam = ilkToplamPuan(yer.dersId, nolar.length)
  const puan = toplam / nolar.length
  const sorular = nolar.map(
    soruNo => noyaGore.get(soruNo) ?? yeniKayit(cevapAnahtariTablosu, { ...yer, soruNo, puan }),
  )
  const ayniSorularMi = noyaGore.size === nolar.length && sorular.every(({ id }) => id > 0)
  if (ayniSorularMi || !esitPaylasilmisMi(kayitlilar)) return sorular
  // Another question count: the lesson would be worth more or less than it should.
  const pay = toplam / sorular.filter(soru => !iptalMi(soru)).length
  return sorular.map(soru => (iptalMi(soru) ? soru : { ...soru, puan: pay }))
}

const yeri = (dersId: number, kitapcikType: number, soruNo = 0) =>
  `${dersId} ${kitapcikType} ${soruNo}`

/** Gives matched questions the answer and points that the first booklet has now. */
export function eslesenleriHesapla(anahtar: CevapAnahtari): CevapAnahtariSoru[] {
  const ilkKitapcik = new Map(
    anahtar
      .filter(({ kitapcikType }) => kitapcikType === 0)
      .map(soru => [yeri(soru.dersId, 0, soru.soruNo), soru]),
  )
  return anahtar.map(soru => {
    if (!eslesmisMi(soru)) return soru.referansSoruNo === 0 ? soru : { ...soru, referansSoruNo: 0 }
    const { yanitType = 0, puan = soru.puan } =
      ilkKitapcik.get(yeri(soru.dersId, 0, soru.referansSoruNo)) ?? {}
    return soru.yanitType === yanitType && soru.puan === puan ? soru : { ...soru, yanitType, puan }
  })
}

/**
 * The whole key: an entry for each question on the sheet, by lesson, booklet and number. Stored entries that
 * the form has no place for don't count, but they are kept: the teacher may have taken a wrong form.
 */
export function anahtariTamamla(
  sinav: AnahtarSinavi,
  form: AnahtarFormu,
  kayitlilar: CevapAnahtari,
): CevapAnahtariSoru[] {
  const gruplar = grupla(
    // Of a question that was stored twice the later entry counts.
    kayitlilar.toSorted((a, b) => a.id - b.id),
    ({ dersId, kitapcikType }) => yeri(dersId, kitapcikType),
  )
  const kitapciklar = Array.from(
    { length: Math.max(kitapcikHarfleri(form).length, 1) },
    (_, i) => i,
  )
  const sorular = [...dersSorulari(sinav, form)].flatMap(([dersId, nolar]) =>
    kitapciklar.flatMap(kitapcikType =>
      listeyiTamamla(gruplar.get(yeri(dersId, kitapcikType)) ?? [], nolar, {
        sinavId: sinav.id,
        dersId,
        kitapcikType,
      }),
    ),
  )
  return eslesenleriHesapla(sorular)
}

/** The questions of one lesson and booklet, by their numbers. */
export const dersVeKitapcikSorulari = (
  anahtar: CevapAnahtari,
  dersId: number,
  kitapcikType: number,
): CevapAnahtariSoru[] =>
  anahtar.filter(soru => soru.dersId === dersId && soru.kitapcikType === kitapcikType)
