/*
 * Checks how tablolariKur treats files of older, equal and later versions. Each case fills a file
 * as a given version would have left it, runs the real schema or a broken one over it, and
 * compares structure, version number and records. A database set up from nothing serves as the
 * model for the structure.
 */
import { expect, test } from 'vitest'
import { eskiSurumuDoldur } from '../../test/eskiSurumler'
import { satirdanOku } from '../model/bicimler'
import { tablolar } from '../model/tablolar'
import { type Database, sqliteAc } from '../platform/sqlite'
import { semalar, tablolariKur } from './sema'
import { satirlariOku } from './sorgu'

const sema = semalar['velmora2.db']!

async function eskiDosya(surum: number) {
  const db = await sqliteAc('eski.db')
  eskiSurumuDoldur(db, surum)
  return db
}

/** Columns and indexes; where an added column stands doesn't matter. */
const yapi = (db: Database) => [
  db.selectArrays(
    `SELECT t.name, c.name, c.type, c.pk, c."notnull" FROM sqlite_master t, pragma_table_info(t.name) c
     WHERE t.type = 'table' AND NOT (t.name = 'f' AND c.name = 'n') ORDER BY 1, 2`,
  ),
  db.selectArrays(
    `SELECT t.tbl_name, t.name, c.seqno, c.name FROM sqlite_master t, pragma_index_info(t.name) c
     WHERE t.type = 'index' ORDER BY 1, 2, 3`,
  ),
]

// Versions 1 to 5 go through the upgrade; 6 is already current, so tablolariKur returns without
// touching it.
test.each([1, 2, 3, 4, 5, 6])(
  'a file of version %i opens with its records and can do what a new one can',
  async surum => {
    const yeni = await sqliteAc('yeni.db')
    await tablolariKur(yeni, sema)
    const db = await eskiDosya(surum)
    // Counted before the upgrade, as tables created by it are empty. The old file holds one record
    // with id 7 in each table, so this is also the number of records to be read back.
    const satirSayisi = db.selectValue("SELECT count(*) FROM sqlite_master WHERE type = 'table'")

    await tablolariKur(db, sema)
    expect(yapi(db)).toEqual(yapi(yeni))
    expect(db.selectValue('PRAGMA user_version')).toBe(6)
    // Reads through the current descriptions, which name every column but photos, so a column the
    // upgrade missed would make the query fail.
    const okunanlar = tablolar.flatMap(tablo =>
      JSON.parse(satirlariOku(db, tablo, { sql: '', degerler: [] })).map((satir: unknown) =>
        satirdanOku(tablo, satir),
      ),
    )
    expect(okunanlar).toHaveLength(Number(satirSayisi))
    expect(okunanlar.every(kayit => kayit.id === 7)).toBe(true)
  },
)

test('a step that fails leaves the file as it was, and it opens once the cause is gone', async () => {
  const db = await eskiDosya(3)
  const once = yapi(db)
  // Stands last and is newer than version 3, so the real steps for 4 to 6 have run before it
  // fails. They must be undone with it. sutunEkle swallows only duplicate columns, so this error
  // gets through.
  const bozukAdim = [6, 'ALTER TABLE yok ADD COLUMN x TEXT'] as const
  const bozukSema = { ...sema, yeniSutunlar: [...sema.yeniSutunlar, bozukAdim] }
  await expect(tablolariKur(db, bozukSema)).rejects.toThrow('no such table: yok')
  expect(yapi(db)).toEqual(once)
  expect(db.selectValue('PRAGMA user_version')).toBe(3)

  await tablolariKur(db, sema)
  // Column `k` comes with step 4; the existing row gets its default of 0.
  expect(db.selectValue('SELECT k FROM l')).toBe(0)
})

test('a file of a later version is left alone', async () => {
  const db = await eskiDosya(6)
  // One above the schema's 6, which is refused before any statement writes.
  db.exec('PRAGMA user_version = 7')
  await expect(tablolariKur(db, sema)).rejects.toMatchObject({ name: 'VersionError' })
  expect(db.selectValue('PRAGMA user_version')).toBe(7)
})
