import { siraAc } from '../common/sirayla'
import { type Degisen, type Kosul, Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { optikFormBulId } from '../form/builtIn/standartVeriler'
import type { CevapAnahtariSoru, KagitDersSonuc, OptikForm, Sinav } from '../model/tablolar'
import { type AnahtarDegisikligi, degisenAlanlar } from './anahtarDegisiklikleri'
import {
  anahtariTamamla,
  dersVeKitapcikSorulari,
  esitPaylasilmisMi,
  eslesmisMi,
  tekDersliMi,
} from './grading/cevapAnahtari'

// The one door for all that decides a grade. What goes through it is stored together with the new grades of all
// papers concerned, or not at all.

/**
 * Grades these results anew, by keys, exams and papers as they stand after the writes that `toplu` holds so far.
 * Whoever stores papers or moves them to another exam adds this as the last step.
 */
export const notlariYenile = (kosul: Kosul<KagitDersSonuc>, toplu: Toplu): void =>
  toplu.degerlendir(kosul)

/** Grades all papers of an exam again. */
export async function sinavKagitlariniYenidenDegerlendir(sinavId: number): Promise<void> {
  const toplu = new Toplu()
  notlariYenile({ sinavId }, toplu)
  await toplu.uygula()
}

/** Each change of a key builds on what the one before has stored. */
const sirayla = siraAc()

/** Until then a key that is read may be an old one. */
export const anahtarlarKaydedilince = (): Promise<void> => sirayla(() => {})

async function anahtarYukle(sinavId: number) {
  const [sinav, kayitlilar] = await Promise.all([
    db.sinavlar.bul({ id: sinavId }),
    db.cevapAnahtarlari.sinavCevapAnahtariGetir(sinavId),
  ])
  const form = sinav && (await optikFormBulId(sinav.optikFormId))
  return { sinav, form, kayitlilar, anahtar: form ? anahtariTamamla(sinav, form, kayitlilar) : [] }
}

/** A matched question stores no answer. */
const saklanan = (soru: CevapAnahtariSoru) => (eslesmisMi(soru) ? { ...soru, yanitType: 0 } : soru)

const degistiMi = (eski: CevapAnahtariSoru | undefined, yeni: CevapAnahtariSoru) =>
  degisenAlanlar(eski, yeni).length > 0

/** Stores what a change makes of an exam's key. Keys of lessons that it doesn't touch stay as they are. */
export const anahtariDegistir = (sinavId: number, degisiklik: AnahtarDegisikligi): Promise<void> =>
  sirayla(async () => {
    const { sinav, form, kayitlilar, anahtar } = await anahtarYukle(sinavId)
    if (!sinav || !form) throw new Error(`Exam ${sinavId} is gone, or its form`)
    const yeniAnahtar = degisiklik(anahtar)
    const degisenDersler = new Set(
      yeniAnahtar.filter((soru, i) => degistiMi(anahtar[i], soru)).map(({ dersId }) => dersId),
    )
    if (degisenDersler.size === 0) return

    // Each lesson's key is stored whole: later its points are judged by all of them.
    const sorular = yeniAnahtar.filter(({ dersId }) => degisenDersler.has(dersId)).map(saklanan)
    const kayitli = new Map(kayitlilar.map(soru => [soru.id, soru]))
    const idler = new Set(sorular.map(({ id }) => id))
    const toplu = new Toplu()
    await db.cevapAnahtarlari.ekleListe(
      sorular.filter(({ id }) => id === 0),
      toplu,
    )
    await db.cevapAnahtarlari.guncelleListe(
      sorular.filter(soru => soru.id > 0 && degistiMi(kayitli.get(soru.id), soru)),
      toplu,
    )
    // What the form has no place for goes now.
    const yersizler = kayitlilar.filter(
      ({ id, dersId }) => degisenDersler.has(dersId) && !idler.has(id),
    )
    await db.cevapAnahtarlari.silListe(yersizler, toplu)
    // Papers of a form without lessons may name any.
    notlariYenile(tekDersliMi(form) ? { sinavId } : { sinavId, dersId: [...degisenDersler] }, toplu)
    await toplu.uygula()
  })

/** Deletes the whole key of an exam, in all lessons and booklets. */
export const anahtariSil = (sinavId: number): Promise<void> =>
  sirayla(async () => {
    const toplu = new Toplu()
    await db.cevapAnahtarlari.sinavCevapAnahtariniSil(sinavId, toplu)
    notlariYenile({ sinavId }, toplu)
    await toplu.uygula()
  })

/** Gives a new exam the key of another one: all of it or nothing. */
export const anahtariKopyala = (kaynakId: number, hedefId: number): Promise<void> =>
  sirayla(async () => {
    const kayitlilar = await db.cevapAnahtarlari.sinavCevapAnahtariGetir(kaynakId)
    const toplu = new Toplu()
    await db.cevapAnahtarlari.ekleListe(
      kayitlilar.map(soru => ({ ...soru, id: 0, sinavId: hedefId })),
      toplu,
    )
    notlariYenile({ sinavId: hedefId }, toplu)
    await toplu.uygula()
  })

const NOT_ALANLARI = ['optikFormId', 'soruSayisi', 'duzeltmeType'] as const

/**
 * Changes these fields of an exam, as its accessor does. Another form, question count or rule for wrong answers gives
 * its papers new grades.
 */
export const sinaviDegistir = (id: number, degisen: Degisen<Sinav>): Promise<Sinav | undefined> =>
  sirayla(async () => {
    const { sinav: eski, form, kayitlilar, anahtar } = await anahtarYukle(id)
    if (!eski) return undefined
    const yeni = { ...eski, ...degisen }
    if (NOT_ALANLARI.every(alan => eski[alan] === yeni[alan]))
      return db.sinavlar.degistir(id, degisen)
    const toplu = new Toplu()
    if (form && tekDersliMi(form) && eski.soruSayisi !== yeni.soruSayisi && kayitlilar.length > 0) {
      // Without those that nobody has touched yet, nothing tells that all points were equal. Where the stored ones
      // tell it, these would bring the points of another question count among them.
      const eksikler = anahtar.filter(
        soru =>
          soru.id === 0 &&
          !esitPaylasilmisMi(dersVeKitapcikSorulari(kayitlilar, soru.dersId, soru.kitapcikType)),
      )
      await db.cevapAnahtarlari.ekleListe(eksikler.map(saklanan), toplu)
    }
    await db.sinavlar.degistir(id, degisen, toplu)
    notlariYenile({ sinavId: id }, toplu)
    await toplu.uygula()
    return db.sinavlar.bul({ id })
  })

/** Changes these fields of a form of the teacher, with new grades for all papers of its exams. */
export const formuDegistir = (
  id: number,
  degisen: Degisen<OptikForm>,
): Promise<OptikForm | undefined> =>
  sirayla(async () => {
    const sinavlari = await db.sinavlar.sorgula({ optikFormId: id })
    const toplu = new Toplu()
    await db.optikFormlar.degistir(id, degisen, toplu)
    notlariYenile({ sinavId: sinavlari.map(({ id }) => id) }, toplu)
    await toplu.uygula()
    return db.optikFormlar.getir(id)
  })
