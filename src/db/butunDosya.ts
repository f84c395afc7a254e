import { dosyadanOku } from '../model/bicimler'
import type { Tablo } from '../model/tablo'
import { type Database, gelenAc, nedeniBul } from '../platform/sqlite'
import { type Sema, tablolariKur } from './sema'
import { satirlariOku } from './sorgu'

// Steps that concern a whole file: its copy, what replaces all of it, and a file from outside.

/** So many rows are read at once: all papers of three years would not fit into a cheap phone's memory. */
const PARCA = 2000

/** The number is part of the file, so that records and pictures change in the same moment. */
export const resimKlasoruOku = (db: Database): number =>
  db.selectValue('PRAGMA application_id') as number

/** Reads every record as a list will. One that it would choke on refuses the file. */
function kayitlariDenetle(db: Database, tablo: Tablo) {
  for (let sonId = Number.MIN_SAFE_INTEGER; ; ) {
    const parca = `SELECT a FROM ${tablo.harf} WHERE a > ? ORDER BY a LIMIT ${PARCA}`
    const json = satirlariOku(db, tablo, { sql: ` WHERE a IN (${parca})`, degerler: [sonId] })
    const idler = (JSON.parse(json) as unknown[]).map(
      satir => dosyadanOku(tablo, satir).id as number,
    )
    if (idler.length < PARCA) break
    sonId = idler.reduce((buyuk, id) => Math.max(buyuk, id))
  }
  for (const [, { tur, harf }] of tablo.sutunlar)
    if (
      tur === 'bayt' &&
      db.selectValue(
        `SELECT 1 FROM ${tablo.harf} WHERE typeof(${harf}) NOT IN ('blob', 'null') LIMIT 1`,
      )
    )
      throw new TypeError(`${tablo.ad}: a photo is none`)
}

/** Without these no version of the app has left a file. */
const HEP_OLANLAR = ['Ogrenci', 'Okul', 'Sinav', 'Kagit']

/** Throws unless each record in it can be read; a file of an older version is brought up to date. */
export async function denetle(db: Database, sema: Sema) {
  const tabloMu = ({ harf }: Tablo) =>
    db.selectValue(
      "SELECT type = 'table' FROM pragma_table_list WHERE schema = 'main' AND name = ?",
      [harf],
    )
  // Version 0 is what another program's file has. It would come in as one without records.
  if (
    db.selectValue('PRAGMA user_version') === 0 ||
    !sema.tablolar.filter(({ ad }) => HEP_OLANLAR.includes(ad)).every(tabloMu)
  )
    throw new DOMException('The file is none of the app', 'NotFoundError')
  if (db.selectValue('PRAGMA quick_check(1)') !== 'ok')
    throw new DOMException('The file is damaged', 'DataError')
  await tablolariKur(db, sema)
  for (const tablo of sema.tablolar) {
    // A view could tell anything, at every reading something else.
    if (!tabloMu(tablo)) throw new TypeError(`${tablo.ad} is no table`)
    kayitlariDenetle(db, tablo)
  }
}

const NEDENLER = ['NotFoundError', 'DataError', 'VersionError', 'QuotaExceededError']

/** Lays a file from outside beside the open one and refuses it, with the reason as the error's name. */
export async function geleniDenetle(icerik: Blob, sema: Sema): Promise<void> {
  let db: Database | undefined
  try {
    db = await gelenAc(icerik)
    await denetle(db, sema)
  } catch (hata) {
    const neden = nedeniBul(hata) as Error
    if (NEDENLER.includes(neden.name)) throw neden
    throw new DOMException(neden.message, 'DataError')
  } finally {
    db?.close()
  }
}

/**
 * Within a transaction: empties all tables and, if asked, fills them from the attached file, column by column. So
 * nothing else that a foreign file has gets in.
 */
export function hepsiniDegistir(
  db: Database,
  { tablolar }: Sema,
  { gelenden, yeniResimler }: { gelenden: boolean; yeniResimler: boolean },
): number {
  for (const { harf, sutunlar } of tablolar) {
    db.exec(`DELETE FROM main.${harf}`)
    const harfler = sutunlar.map(([, sutun]) => sutun.harf).join()
    // Where a phone's older file demands a value that the newer one leaves out, its default is taken.
    if (gelenden)
      db.exec(
        `INSERT OR REPLACE INTO main.${harf} (${harfler}) SELECT ${harfler} FROM gelen.${harf}`,
      )
  }
  const klasor = resimKlasoruOku(db) + Number(yeniResimler)
  db.exec(`PRAGMA main.application_id = ${klasor}`)
  return klasor
}
