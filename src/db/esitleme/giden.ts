import type { Sutun, Tablo } from '../../model/tablo'
import * as t from '../../model/tablolar'
import type { Database } from '../../platform/sqlite'
import { ifade } from '../sorgu'
import type { SilinenSatir } from '../yazici'

// What goes up, and what is written here meanwhile.

/** What is written or deleted here while the service is asked. It counts more than the answer, which can't know of it. */
export const DEGISENLER = 'arada_degisenler'
const OLAYLAR = { INSERT: 'NEW', UPDATE: 'NEW', DELETE: 'OLD' }

export function izlemeyiBirak(db: Database, tablolar: readonly Tablo[]): void {
  for (const { harf } of tablolar)
    for (const olay of Object.keys(OLAYLAR)) db.exec(`DROP TRIGGER IF EXISTS temp.${harf}_${olay}`)
  db.exec(`DROP TABLE IF EXISTS temp.${DEGISENLER}`)
}

export function izlemeyeBasla(db: Database, tablolar: readonly Tablo[]): void {
  izlemeyiBirak(db, tablolar)
  db.exec(`CREATE TEMP TABLE ${DEGISENLER} (tablo, id, PRIMARY KEY (tablo, id)) WITHOUT ROWID`)
  for (const { harf } of tablolar)
    for (const [olay, satir] of Object.entries(OLAYLAR))
      db.exec(`CREATE TEMP TRIGGER ${harf}_${olay} AFTER ${olay} ON main.${harf}
        BEGIN INSERT OR IGNORE INTO ${DEGISENLER} VALUES ('${harf}', ${satir}.a); END`)
}

/** The value as other phones read it: those without one have the empty one. */
function gidenIfade(sutun: Sutun): string {
  const deger = ifade(sutun)
  if (sutun.tur !== 'metin') return `ifnull(${deger}, 0)`
  return sutun.bosNull ? `nullif(${deger}, '')` : `ifnull(${deger}, '')`
}

/**
 * Marks whose paper, key, form or exam was changed: grades and exam follow these, and go up with the times of the marks.
 */
function izleyenler(): string {
  const { harf: sinav, alanlar } = t.sinavTablosu
  const sonuc = t.kagitDersSonucTablosu.alanlar
  const degisen = (alan: string, { harf }: Tablo) => `SELECT ${alan} FROM ${harf} WHERE b >= ?1`
  const formlar = `${degisen('a', t.optikFormTablosu)} UNION
    ${degisen(t.optikFormAlanTablosu.alanlar.optikFormId.harf, t.optikFormAlanTablosu)}`
  return `${sonuc.kagitId.harf} IN (${degisen('a', t.kagitTablosu)}) OR ${sonuc.sinavId.harf} IN (
    ${degisen(t.cevapAnahtariTablosu.alanlar.sinavId.harf, t.cevapAnahtariTablosu)} UNION
    ${degisen('a', t.sinavTablosu)} UNION
    SELECT a FROM ${sinav} WHERE ${alanlar.optikFormId.harf} IN (${formlar}))`
}

/** What changed since a time, and what was deleted, as JSON. The page hands it on unread. */
export function paketiTopla(
  db: Database,
  tablolar: readonly Tablo[],
  { cihazNo, beri, bos, silinenler }: EsitlemeIstegi & { silinenler: readonly SilinenSatir[] },
): Blob {
  const bolumler = tablolar.map(({ harf, sutunlar, esitlemeHarfi }) => {
    const alanlar = sutunlar.flatMap(([, sutun]) =>
      sutun.esitlemeHarfi ? `'${sutun.esitlemeHarfi}',${gidenIfade(sutun)}` : [],
    )
    const notlar = harf === t.kagitDersSonucTablosu.harf ? ` OR ${izleyenler()}` : ''
    const satirlar = db.selectValue(
      `SELECT json_group_array(json_object(${alanlar})) FROM ${harf} WHERE ifnull(b, 0) >= ?1${notlar}`,
      [bos ? Number.MAX_SAFE_INTEGER : beri],
    )
    const idler = silinenler.filter(({ tablo }) => !bos && tablo === harf).map(({ id }) => id)
    return `"${esitlemeHarfi}":{"a":${JSON.stringify(idler)},"b":${satirlar}}`
  })
  return new Blob([`{"1":${cihazNo},"2":${beri},${bolumler.join()}}`])
}

export interface EsitlemeIstegi {
  cihazNo: number
  /** Unix seconds; 0 sends everything. */
  beri: number
  /** Nothing is sent, only asked for. */
  bos: boolean
}
