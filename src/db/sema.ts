import { icerikTablolari } from '../model/icerikTablolari'
import type { Sutun, Tablo } from '../model/tablo'
import { tablolar } from '../model/tablolar'
import { KAYIP, KAYIT_DOSYASI } from '../platform/kayitDosyasi'
import { type Database, islemYap } from '../platform/sqlite'

export interface Sema {
  readonly surum: number
  readonly tablolar: readonly Tablo[]
  /** Columns that came with a later version than their table. Existing files were made by these statements. */
  readonly yeniSutunlar: readonly (readonly [surum: number, sql: string])[]
  /** Holds nothing of the teacher's: one that can't be opened is made anew. */
  readonly yenilenir?: true
}

/** Every database of the app, by the name of its file. */
export const semalar: Readonly<Record<string, Sema>> = {
  [KAYIT_DOSYASI]: {
    surum: 6,
    tablolar,
    yeniSutunlar: [
      [3, 'ALTER TABLE f ADD COLUMN m TEXT'],
      [3, 'ALTER TABLE f ADD COLUMN n INTEGER NOT NULL DEFAULT 0'],
      [3, 'ALTER TABLE m ADD COLUMN m INTEGER DEFAULT 0'],
      [3, 'ALTER TABLE m ADD COLUMN n INTEGER DEFAULT 0'],
      [3, 'ALTER TABLE m ADD COLUMN o INTEGER DEFAULT 0'],
      [3, 'ALTER TABLE m ADD COLUMN p TEXT'],
      [3, 'ALTER TABLE d ADD COLUMN h INTEGER DEFAULT 0'],
      [4, 'ALTER TABLE l ADD COLUMN k INTEGER NOT NULL DEFAULT 0'],
      [5, 'ALTER TABLE e ADD COLUMN d INTEGER DEFAULT 0'],
      [6, 'ALTER TABLE b ADD COLUMN d INTEGER DEFAULT 0'],
      [6, 'ALTER TABLE c ADD COLUMN d INTEGER DEFAULT 0'],
      [6, 'ALTER TABLE r ADD COLUMN e INTEGER DEFAULT 0'],
    ],
  },
  'sistem.db': {
    surum: 2,
    tablolar: icerikTablolari,
    yeniSutunlar: [[2, 'ALTER TABLE b ADD COLUMN m TEXT']],
    yenilenir: true,
  },
}

const tabloSql = ({ harf, sutunlar }: Tablo) =>
  `CREATE TABLE IF NOT EXISTS ${harf} (${sutunlar.map(([, s]) => `${s.harf} ${s.sql}`).join()})`

const dizinSql = ({ harf, alanlar, dizin }: Tablo) =>
  `CREATE INDEX IF NOT EXISTS ${harf}_index ON ${harf} (${dizin.map(alan => (alanlar as Record<string, Sutun>)[alan]!.harf).join()})`

function sutunEkle(db: Database, sql: string) {
  try {
    db.exec(sql)
  } catch (hata) {
    if (!(hata as Error).message.includes('duplicate column name')) throw hata
  }
}

/**
 * Creates the tables, or brings a file of an older version up to date: wholly, or it stays as it was. With `dolu` an
 * empty file is refused: there had been records, and the browser has dropped them.
 */
export async function tablolariKur(
  db: Database,
  { surum, tablolar, yeniSutunlar }: Sema,
  dolu = false,
) {
  const eskiSurum = db.selectValue('PRAGMA user_version') as number
  if (dolu && eskiSurum === 0) throw new DOMException('The records are gone', KAYIP)
  if (eskiSurum > surum)
    throw new DOMException(`The file has version ${eskiSurum}, not ${surum}`, 'VersionError')
  if (eskiSurum === surum) return
  await islemYap(db, () => {
    for (const tablo of tablolar) db.exec(tabloSql(tablo))
    for (const [adimSurumu, sql] of yeniSutunlar) if (adimSurumu > eskiSurum) sutunEkle(db, sql)
    for (const tablo of tablolar) if (tablo.dizin.length > 0) db.exec(dizinSql(tablo))
    db.exec(`PRAGMA user_version = ${surum}`)
  })
}
