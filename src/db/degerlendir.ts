/*
 * Reads stored records and recomputes grades from them, writing nothing itself. Results are
 * grouped by exam, so that the exam, its form and its completed key are read once for the group,
 * then by paper. Each paper's results are graded together, and only rows whose grades differ are
 * returned for the caller to store.
 */
import { grupla } from '../common/grupla'
import type { AnahtarFormu } from '../exam/grading/cevapAnahtari'
import { anahtariTamamla } from '../exam/grading/cevapAnahtari'
import { degerlendirici, type Notlar } from '../exam/grading/degerlendirme'
import { hazirAnahtarFormu } from '../form/builtIn/hazirFormTarifleri'
import { satirdanOku } from '../model/bicimler'
import type { Kayit, Tablo } from '../model/tablo'
import * as t from '../model/tablolar'
import type { Database } from '../platform/sqlite'
import { type Kosul, kosulSql, satirlariOku } from './sorgu'

export const kayitlariOku = <T extends Tablo>(db: Database, tablo: T, kosul: Kosul): Kayit<T>[] =>
  JSON.parse(satirlariOku(db, tablo, kosulSql(tablo, kosul))).map((satir: unknown) =>
    satirdanOku(tablo, satir),
  )

export function sinavinFormu(db: Database, id: number): AnahtarFormu | undefined {
  const [form] = kayitlariOku(db, t.optikFormTablosu, { id })
  // An id without a stored row is looked up among the built-in forms; undefined means that neither
  // has it.
  if (!form) return hazirAnahtarFormu(id)
  return { ...form, alanlar: kayitlariOku(db, t.optikFormAlanTablosu, { optikFormId: id }) }
}

const ayniMi = (sonuc: t.KagitDersSonuc, notlar: Notlar) =>
  Object.entries(notlar).every(([alan, deger]) => sonuc[alan as keyof Notlar] === deger)

/**
 * Works out the grades of these results by exam, form and key as they stand within the transaction. Answers
 * those that differ from what is stored.
 */
export function degisenNotlar(
  db: Database,
  kosul: Kosul,
): (Notlar & Pick<t.KagitDersSonuc, 'id'>)[] {
  // A condition that picks only some results of a paper has it graded from those alone.
  const sinavlar = grupla(
    kayitlariOku(db, t.kagitDersSonucTablosu, kosul),
    ({ sinavId }) => sinavId,
  )
  return [...sinavlar].flatMap(([sinavId, sonuclar]) => {
    const [sinav] = kayitlariOku(db, t.sinavTablosu, { id: sinavId })
    const form = sinav && sinavinFormu(db, sinav.optikFormId)
    // Without an exam or form nothing is returned, so the stored grades stand.
    if (!form) return []
    const anahtar = anahtariTamamla(
      sinav,
      form,
      kayitlariOku(db, t.cevapAnahtariTablosu, { sinavId }),
    )
    const degerlendir = degerlendirici(sinav, form, anahtar)
    const kagitlar = grupla(sonuclar, ({ kagitId }) => kagitId)
    const kitapciklar = kayitlariOku(db, t.kagitTablosu, { id: [...kagitlar.keys()] })
    return kitapciklar.flatMap(({ id, kitapcikType }) => {
      // Grades are matched to rows by position: ids 9 and 4 become 4 and 9, and the grade at index
      // 0 belongs to 4.
      const sirali = kagitlar.get(id)!.sort((a, b) => a.id - b.id)
      return degerlendir(kitapcikType, sirali).flatMap((notlar, i) => {
        const sonuc = sirali[i]!
        return ayniMi(sonuc, notlar) ? [] : { id: sonuc.id, ...notlar }
      })
    })
  })
}
