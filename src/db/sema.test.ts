import { expect, test } from 'vitest'
import { satirdanOku } from '../model/bicimler'
import { tablolar } from '../model/tablolar'
import { type Database, sqliteAc } from '../platform/sqlite'
import { semalar, tablolariKur } from './sema'
import { satirlariOku } from './sorgu'

/** The statements by which phones made their files, step by step. */
const SURUMLER = [
  `CREATE TABLE a (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL, k REAL NOT NULL);
   CREATE INDEX a_index ON a (c);
   CREATE TABLE b (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL);
   CREATE TABLE c (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL);
   CREATE TABLE d (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d TEXT NOT NULL, e TEXT, f TEXT NOT NULL, g INTEGER NOT NULL);
   CREATE INDEX d_index ON d (c);
   CREATE TABLE e (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL);
   CREATE TABLE f (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d TEXT NOT NULL, e INTEGER NOT NULL, f TEXT, g TEXT, h TEXT, k TEXT, l BLOB);
   CREATE INDEX f_index ON f (c);
   CREATE TABLE g (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL);
   CREATE TABLE h (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL);
   CREATE TABLE k (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h TEXT NOT NULL, k TEXT NOT NULL, l INTEGER NOT NULL, m INTEGER NOT NULL, n INTEGER NOT NULL, o INTEGER NOT NULL, p INTEGER NOT NULL, r INTEGER NOT NULL);
   CREATE INDEX k_index ON k (c);
   CREATE TABLE l (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d TEXT NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL);
   CREATE INDEX l_index ON l (c);
   CREATE TABLE m (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL, k INTEGER NOT NULL, l INTEGER NOT NULL);
   CREATE TABLE n (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL);
   CREATE TABLE o (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL);
   CREATE INDEX o_index ON o (c);
   CREATE TABLE p (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d TEXT NOT NULL, e INTEGER, f INTEGER);
   CREATE INDEX p_index ON p (c);
   CREATE TABLE r (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL, d TEXT NOT NULL);
   CREATE TABLE s (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d INTEGER NOT NULL, e INTEGER NOT NULL, f INTEGER NOT NULL, g INTEGER NOT NULL, h INTEGER NOT NULL, k INTEGER NOT NULL, l REAL NOT NULL, m REAL NOT NULL, n TEXT NOT NULL);
   CREATE INDEX s_index ON s (c, d);
   CREATE TABLE t (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER NOT NULL, d REAL NOT NULL, e REAL NOT NULL, f REAL NOT NULL, g REAL NOT NULL, h REAL NOT NULL);`,
  'CREATE TABLE u (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL, d INTEGER, e TEXT NOT NULL)',
  `ALTER TABLE f ADD COLUMN m TEXT;
   ALTER TABLE f ADD COLUMN n INTEGER NOT NULL DEFAULT 0;
   ALTER TABLE m ADD COLUMN m INTEGER DEFAULT 0;
   ALTER TABLE m ADD COLUMN n INTEGER DEFAULT 0;
   ALTER TABLE m ADD COLUMN o INTEGER DEFAULT 0;
   ALTER TABLE m ADD COLUMN p TEXT;
   ALTER TABLE d ADD COLUMN h INTEGER DEFAULT 0;
   CREATE TABLE v (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER DEFAULT 0, d INTEGER DEFAULT 0);`,
  'ALTER TABLE l ADD COLUMN k INTEGER NOT NULL DEFAULT 0',
  `CREATE TABLE y (a INTEGER PRIMARY KEY, b INTEGER, c TEXT NOT NULL);
   ALTER TABLE e ADD COLUMN d INTEGER DEFAULT 0;`,
  `CREATE TABLE z (a INTEGER PRIMARY KEY, b INTEGER, c INTEGER, d INTEGER);
   ALTER TABLE b ADD COLUMN d INTEGER;
   ALTER TABLE c ADD COLUMN d INTEGER;
   ALTER TABLE r ADD COLUMN e INTEGER;
   CREATE INDEX e_index ON e (d);`,
]
const sema = semalar['velmora2.db']!

/** A file as an app of this version left it, with one row in each table. */
async function eskiDosya(surum: number) {
  const db = await sqliteAc('eski.db')
  for (const sql of SURUMLER.slice(0, surum)) db.exec(sql)
  db.exec(`PRAGMA user_version = ${surum}`)
  for (const tablo of db.selectValues("SELECT name FROM sqlite_master WHERE type = 'table'")) {
    const sutunSayisi = db.selectValue('SELECT count(*) FROM pragma_table_info(?)', [tablo])
    db.exec(`INSERT INTO ${tablo} VALUES (${Array.from({ length: Number(sutunSayisi) }, () => 7)})`)
  }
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

test.each([1, 2, 3, 4, 5, 6])(
  'a file of version %i opens with its records and can do what a new one can',
  async surum => {
    const yeni = await sqliteAc('yeni.db')
    await tablolariKur(yeni, sema)
    const db = await eskiDosya(surum)
    const satirSayisi = db.selectValue("SELECT count(*) FROM sqlite_master WHERE type = 'table'")

    await tablolariKur(db, sema)
    expect(yapi(db)).toEqual(yapi(yeni))
    expect(db.selectValue('PRAGMA user_version')).toBe(6)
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
  const bozukAdim = [6, 'ALTER TABLE yok ADD COLUMN x TEXT'] as const
  const bozukSema = { ...sema, yeniSutunlar: [...sema.yeniSutunlar, bozukAdim] }
  await expect(tablolariKur(db, bozukSema)).rejects.toThrow('no such table: yok')
  expect(yapi(db)).toEqual(once)
  expect(db.selectValue('PRAGMA user_version')).toBe(3)

  await tablolariKur(db, sema)
  expect(db.selectValue('SELECT k FROM l')).toBe(0)
})

test('a file of a later version is left alone', async () => {
  const db = await eskiDosya(6)
  db.exec('PRAGMA user_version = 7')
  await expect(tablolariKur(db, sema)).rejects.toMatchObject({ name: 'VersionError' })
  expect(db.selectValue('PRAGMA user_version')).toBe(7)
})
