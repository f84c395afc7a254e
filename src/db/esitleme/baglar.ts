import { cevapAlanlari, tekDersliMi } from '../../exam/grading/cevapAnahtari'
import { sahiplikleri } from '../../model/sahipler'
import { EN_SON_ZAMAN, type Tablo } from '../../model/tablo'
import * as t from '../../model/tablolar'
import type { Database } from '../../platform/sqlite'
import { kayitlariOku, sinavinFormu } from '../degerlendir'
import { bagAlani, idleriOku, type Kosul, kosulSql, LISTEDE, sutunBul } from '../sorgu'
import { TASIMA_PAYI } from '../yazici'
import { BEKLEYENLER } from './bekleyenler'

// Two phones change records apart, and both changes count: together they may not fit. All phones join them by the same
// rules, and a correction that is still on its way stays the later one.

/** What the rows of an answer hold in a field. */
export type GelenDegerler = (tablo: Tablo, alan: string) => number[]

/** Marks that name another exam than their paper are in that of the paper; so is all that names its owner's owner. */
export function sahibiniIzlet(db: Database, gelen: GelenDegerler): void {
  for (const sahiplik of t.tablolar.flatMap(sahiplikleri))
    for (const [alan, kaynak] of Object.entries(sahiplik.bag)) {
      if (kaynak === 'id') continue
      const { sahip, ait, bag } = sahiplik
      const idler = [...gelen(sahip, 'id'), ...gelen(ait, bagAlani(bag))]
      const [harf, sahibi] = [alan, bagAlani(bag)].map(ad => sutunBul(ait, ad).harf)
      const yeni = `(SELECT ${sutunBul(sahip, kaynak).harf} FROM ${sahip.harf} WHERE a = ${ait.harf}.${sahibi})`
      db.exec(
        `UPDATE ${ait.harf} SET ${harf} = ${yeni} WHERE ${sahibi} ${LISTEDE} AND ${harf} != ${yeni}`,
        { bind: [JSON.stringify(idler)] },
      )
    }
}

/**
 * Papers that were read for a lesson which another phone has merged meanwhile name one that is gone. Marks stand in the
 * order of the form's areas: where all others are in their places, these belong to the lessons that theirs ask for now.
 * Key and outcomes of the exam go with them. Answers whether there were any. The service must hear of these: the lesson may
 * come back, and then no other phone would do the same.
 */
export function birlesenDersleriIzlet(db: Database, sinavlar: Iterable<number>): boolean {
  const { harf, alanlar } = t.kagitDersSonucTablosu
  // Those whose deletion waits here are gone on other phones.
  const duranlar = `SELECT a FROM ${t.dersTablosu.harf} WHERE a NOT IN
    (SELECT id FROM ${BEKLEYENLER} WHERE tablo = '${t.dersTablosu.harf}')`
  const derssizler = idleriOku(
    db,
    `SELECT DISTINCT ${alanlar.kagitId.harf} FROM ${harf} WHERE ${alanlar.sinavId.harf} ${LISTEDE}
     AND ${alanlar.dersId.harf} > 999 AND ${alanlar.dersId.harf} NOT IN (${duranlar})`,
    sinavlar,
  )
  if (derssizler.length === 0) return false
  const dersler = new Set(db.selectValues(duranlar))
  const tasi = (tablo: Tablo, yeni: number, kosul: Kosul) => {
    const { sql, degerler } = kosulSql(tablo, kosul)
    const { harf } = sutunBul(tablo, 'dersId')
    db.exec(
      `UPDATE ${tablo.harf} SET ${harf} = ?, b = min(ifnull(b, 0) + ${TASIMA_PAYI}, ${EN_SON_ZAMAN})${sql}`,
      { bind: [yeni, ...degerler] },
    )
  }
  let tasindi = false
  for (const { id, sinavId } of kayitlariOku(db, t.kagitTablosu, { id: derssizler })) {
    const [sinav] = kayitlariOku(db, t.sinavTablosu, { id: sinavId })
    const form = sinav && sinavinFormu(db, sinav.optikFormId)
    if (!form || tekDersliMi(form)) continue
    const sorulanlar = cevapAlanlari(form).map(({ dersId }) => dersId)
    const gittiMi = (dersId: number) =>
      dersId > 999 && !dersler.has(dersId) && !sorulanlar.includes(dersId)
    const sonuclar = kayitlariOku(db, t.kagitDersSonucTablosu, { kagitId: id }).sort(
      (a, b) => a.id - b.id,
    )
    const yerinde = sonuclar.every(({ dersId }, i) => dersId === sorulanlar[i] || gittiMi(dersId))
    if (!yerinde || sonuclar.length !== sorulanlar.length) continue
    for (const [i, { id, dersId }] of sonuclar.entries()) {
      const yeni = sorulanlar[i]!
      if (dersId === yeni) continue
      tasindi = true
      tasi(t.kagitDersSonucTablosu, yeni, { id })
      for (const tablo of [t.cevapAnahtariTablosu, t.soruKazanimTablosu])
        tasi(tablo, yeni, { sinavId, dersId })
    }
  }
  return tasindi
}
