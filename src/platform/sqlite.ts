import sqlite3InitModule, {
  type Database,
  type SQLite3Error,
  type Sqlite3Static,
} from '@sqlite.org/sqlite-wasm'

export type { Database }

/** SQLite only says that a file could not be read or written; this is why. */
let dosyaHatasi: Error | undefined

async function baslat() {
  const sqlite3ApiConfig = {
    error: (...bilgi: unknown[]) => {
      dosyaHatasi = bilgi.find(b => b instanceof Error)
    },
    warn: () => {},
    // Other ways to keep files, which would only cost time.
    disable: { vfs: { opfs: true, 'opfs-wl': true, kvvfs: true } },
  }
  Object.assign(globalThis, { sqlite3ApiConfig })
  const sqlite = await sqlite3InitModule()
  if (!('WorkerGlobalScope' in globalThis))
    return { sqlite, ac: () => new sqlite.oo1.DB(':memory:') }
  if (!('createSyncAccessHandle' in FileSystemFileHandle.prototype))
    throw new DOMException('The browser keeps no files for SQLite', 'NotSupportedError')
  // Without this SQLite deletes all its files when it can't open one of them.
  const havuz = await sqlite.installOpfsSAHPoolVfs({ preserveOnInitFailure: true })
  return { sqlite, ac: (dosya: string) => new havuz.OpfsSAHPoolDb(`/${dosya}`) }
}
let acilis: ReturnType<typeof baslat> | undefined
let sqlite: Sqlite3Static

/**
 * Opens a database file of the app, in a worker. After a failure start a new worker: SQLite remembers it.
 * In unit tests the file is in memory.
 */
export async function sqliteAc(dosya: string): Promise<Database> {
  acilis ??= baslat()
  const acik = await acilis
  sqlite = acik.sqlite
  return acik.ac(dosya)
}

/** All that `is` writes, or nothing. */
export async function islemYap<T>(db: Database, is: () => T | Promise<T>): Promise<T> {
  db.exec('BEGIN IMMEDIATE')
  try {
    const sonuc = await is()
    db.exec('COMMIT')
    return sonuc
  } catch (hata) {
    // A full phone may have ended it already.
    if (!sqlite.capi.sqlite3_get_autocommit(db)) db.exec('ROLLBACK')
    throw hata
  }
}

/** Gives an error the name of its cause, if that is the phone or a damaged file. */
export function nedeniBul(hata: unknown): unknown {
  // Extended codes keep the plain one in their last byte.
  const kod = ((hata as Partial<SQLite3Error>).resultCode ?? 0) & 0xff
  const { SQLITE_FULL, SQLITE_CORRUPT, SQLITE_NOTADB } = sqlite.capi
  // A write that falls short has found no room.
  const doluMu = kod === SQLITE_FULL || /quota|write/i.test(`${dosyaHatasi}`)
  dosyaHatasi = undefined
  const bozukMu = kod === SQLITE_CORRUPT || kod === SQLITE_NOTADB
  if (!doluMu && !bozukMu) return hata
  const { message } = hata as Error
  return new DOMException(message, doluMu ? 'QuotaExceededError' : 'DataError')
}
