import sqlite3InitModule, {
  type Database,
  type SAHPoolUtil,
  type SQLite3Error,
  type Sqlite3Static,
} from '@sqlite.org/sqlite-wasm'
import { HASAR, KAYIT_DOSYASI } from './kayitDosyasi'
import { yedekYer } from './yedekYer'

export type { Database }

/** What SQLite allows where nothing is said. */
const EN_COK_SAYFA = 4_294_967_294

let sqlite: Sqlite3Static
/** SQLite only says that a file could not be read or written; this is why. */
let dosyaHatasi: Error | undefined

/** In front of each file SQLite keeps a sector with its name. */
const BASLIK_BOYU = 4096
/** How many files SQLite can have: two databases with their journals, and some to spare. */
const DOSYA_SAYISI = 6
/** A file that came from outside, as long as it is looked at. */
const GELEN = '/gelen.db'
/** What will take a damaged file's place, and the mark that it is whole. */
const YENISI = '.yeni'
const HAZIR = '.hazir'

/** As SQLite writes them in front of a file. */
function adiYaz(yazici: FileSystemSyncAccessHandle, ad: string) {
  const baslik = new Uint8Array(BASLIK_BOYU)
  new TextEncoder().encodeInto(ad, baslik)
  new DataView(baslik.buffer).setUint32(512, sqlite.capi.SQLITE_OPEN_MAIN_DB)
  yazici.write(baslik, { at: 0 })
  yazici.flush()
}

/**
 * SQLite takes a file without a good name for a free one and empties it. That is right for a journal or copy whose
 * deletion was cut short. But where no file has the records' name, such a database is what has lost it: it gets it back.
 */
async function adiniGeriVer() {
  let adsiz: FileSystemFileHandle | undefined
  let klasor = await navigator.storage.getDirectory()
  for (const ad of ['.opfs-sahpool', '.opaque'])
    klasor = await klasor.getDirectoryHandle(ad, { create: true })
  for await (const oge of klasor.values() as AsyncIterable<FileSystemFileHandle>) {
    const dosya = await oge.getFile()
    const [ad = ''] = (await dosya.slice(0, 512).text()).split('\0')
    if (ad === `/${KAYIT_DOSYASI}`) return
    const icerik = dosya.slice(BASLIK_BOYU, BASLIK_BOYU + 13)
    if (!/^\/[\w.-]+$/.test(ad) && (await icerik.text()) === 'SQLite format') adsiz = oge
  }
  if (!adsiz) return
  const yazici = await adsiz.createSyncAccessHandle()
  try {
    adiYaz(yazici, `/${KAYIT_DOSYASI}`)
  } finally {
    yazici.close()
  }
}

/** In its private tabs WebKit has all that is needed, but hands out no folder. */
async function dosyaTutulurMu() {
  try {
    await navigator.storage.getDirectory()
    return 'createSyncAccessHandle' in FileSystemFileHandle.prototype
  } catch (hata) {
    if (['UnknownError', 'TypeError'].includes((hata as Error).name)) return false
    throw hata
  }
}

/** Lays the new file over the damaged one. Cut short, the next start does it again. */
async function yeniyiYerineKoy(havuz: SAHPoolUtil, yol: string) {
  // What the damaged one has left in it would be written into the new one.
  havuz.unlink(`${yol}-journal`)
  await havuz.importDb(yol, havuz.exportFile(yol + YENISI))
  havuz.unlink(yol + HAZIR)
  havuz.unlink(yol + YENISI)
}

async function modulYukle() {
  const sqlite3ApiConfig = {
    error: (...bilgi: unknown[]) => {
      dosyaHatasi = bilgi.find(b => b instanceof Error)
    },
    warn: () => {},
    // Other ways to keep files, which would only cost time.
    disable: { vfs: { opfs: true, 'opfs-wl': true, kvvfs: true } },
  }
  Object.assign(globalThis, { sqlite3ApiConfig })
  sqlite = await sqlite3InitModule().catch((hata: Error) => {
    // It only tells that it has given up; only with the network's name does the app go on when that is back.
    throw /fetch|NetworkError/.test(hata.message)
      ? new DOMException(hata.message, 'NetworkError')
      : hata
  })
}

async function baslat() {
  await modulYukle()
  if (!('WorkerGlobalScope' in globalThis))
    return { havuz: undefined, ac: () => new sqlite.oo1.DB(':memory:') }
  if (!(await dosyaTutulurMu()))
    throw new DOMException('The browser keeps no files for SQLite', 'NotSupportedError')
  await adiniGeriVer()
  const secenekler = {
    // Without this SQLite deletes all its files when it can't open one of them.
    preserveOnInitFailure: true,
    // The second try below is one. The types don't know this option.
    forceReinitIfPreviouslyFailed: true,
  }
  const havuzuKur = () => sqlite.installOpfsSAHPoolVfs(secenekler)
  const havuz = await havuzuKur().catch(async hata => {
    if (hata.name !== 'QuotaExceededError') throw hata
    // SQLite makes a file to see whether it can: without room for that, a full phone would keep all records locked.
    await yedekYer.birak()
    return havuzuKur()
  })
  // A first start that was cut short, or a full phone, has left only some of them.
  await havuz.reserveMinimumCapacity(DOSYA_SAYISI)
  // The page may have ended while it was looked at.
  havuz.unlink(GELEN)
  const adlar = havuz.getFileNames()
  for (const ad of adlar.filter(ad => ad.endsWith(YENISI))) {
    const yol = ad.slice(0, -YENISI.length)
    if (adlar.includes(yol + HAZIR)) await yeniyiYerineKoy(havuz, yol)
    else havuz.unlink(ad)
  }
  void yedekYer.ayir()
  return { havuz, ac: (dosya: string) => new havuz.OpfsSAHPoolDb(`/${dosya}`) }
}
let acilis: ReturnType<typeof baslat> | undefined

/**
 * Opens a database file of the app, in a worker. After a failure start a new worker: SQLite remembers it.
 * In unit tests the file is in memory.
 */
export async function sqliteAc(dosya: string): Promise<Database> {
  return (await hazirla()).ac(dosya)
}

const hazirla = () => {
  acilis ??= baslat()
  return acilis
}

/** Whether there is such a file; to open it would make one. */
export const dosyaVarMi = async (dosya: string): Promise<boolean> =>
  (await hazirla()).havuz?.getFileNames().includes(`/${dosya}`) ?? false

/** Answers whether there was such a file. */
export const dosyaSil = async (dosya: string): Promise<boolean> =>
  (await hazirla()).havuz?.unlink(`/${dosya}`) ?? false

/** The application's number in a file that may be too damaged to be opened, or gone. */
export async function basliktakiNo(dosya: string): Promise<number> {
  if (!(await dosyaVarMi(dosya))) return 0
  const baytlar = (await hazirla()).havuz!.exportFile(`/${dosya}`)
  return baytlar.length < 100 ? 0 : new DataView(baytlar.buffer).getInt32(68)
}

/** Replaces a file that nobody has open by a new one, once `doldur` has made it whole. */
export async function dosyayiYenile(
  dosya: string,
  doldur: (db: Database) => Promise<void>,
): Promise<void> {
  const havuz = (await hazirla()).havuz!
  const yol = `/${dosya}`
  await havuz.reserveMinimumCapacity(DOSYA_SAYISI + 3)
  havuz.unlink(yol + YENISI)
  const db = new havuz.OpfsSAHPoolDb(yol + YENISI)
  try {
    db.exec('PRAGMA page_size = 4096; PRAGMA journal_mode = MEMORY')
    await doldur(db)
  } finally {
    db.close()
  }
  new havuz.OpfsSAHPoolDb(yol + HAZIR).close()
  await yeniyiYerineKoy(havuz, yol)
}

/** The bytes of an open file. Between two transactions they are a whole database. */
export async function sqliteKopyala(dosya: string): Promise<Uint8Array<ArrayBuffer>> {
  const { havuz } = await hazirla()
  return havuz!.exportFile(`/${dosya}`) as Uint8Array<ArrayBuffer>
}

const KOPYA_PARCASI = 1 << 20

/** Opens a copy in memory, beside all files. It comes in parts, or it would stand there twice. */
export async function kopyayiAc(kopya: Blob): Promise<Database> {
  await modulYukle()
  const { capi, wasm } = sqlite
  const { size } = kopya
  const yer = wasm.alloc(size)
  for (let bas = 0; bas < size; bas += KOPYA_PARCASI) {
    const parca = await kopya.slice(bas, bas + KOPYA_PARCASI).arrayBuffer()
    wasm.heap8u().set(new Uint8Array(parca), Number(yer) + bas)
  }
  const db = new sqlite.oo1.DB(':memory:')
  const { SQLITE_DESERIALIZE_FREEONCLOSE, SQLITE_DESERIALIZE_RESIZEABLE } = capi
  const nasil = SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE
  db.checkRc(capi.sqlite3_deserialize(db.pointer!, 'main', yer, size, size, nasil))
  return db
}

/** Lays a file from outside beside the app's own, in place of an earlier one. What is no database is refused. */
export async function gelenAc(icerik: Blob): Promise<Database> {
  const { havuz } = await hazirla()
  const baytlar = new Uint8Array(await icerik.arrayBuffer())
  // It needs its name first: content without a name would look like a lost database at the next start.
  havuz!.unlink(GELEN)
  await havuz!.reserveMinimumCapacity(DOSYA_SAYISI + 1)
  new havuz!.OpfsSAHPoolDb(GELEN).close()
  try {
    await havuz!.importDb(GELEN, baytlar)
  } catch (hata) {
    if ((hata as Error).name === 'QuotaExceededError') throw hata
    const { message } = hata as Error
    throw new DOMException(
      message,
      message.startsWith('Expected to write') ? 'QuotaExceededError' : 'DataError',
    )
  }
  const db = new havuz!.OpfsSAHPoolDb(GELEN)
  try {
    // Nothing in its structure may run functions of ours, and a broken copy is thrown away, not mended.
    db.exec('PRAGMA trusted_schema = OFF; PRAGMA journal_mode = MEMORY')
    return db
  } catch (hata) {
    db.close()
    throw hata
  }
}

/** While `is` works, the file beside is read as `gelen`. */
export async function gelenle<T>(db: Database, is: () => Promise<T>): Promise<T> {
  db.exec(`ATTACH '${GELEN}' AS gelen; PRAGMA gelen.journal_mode = MEMORY`)
  try {
    return await is()
  } finally {
    db.exec('DETACH gelen')
  }
}

export async function geleniSil(): Promise<void> {
  const { havuz } = await hazirla()
  havuz!.unlink(GELEN)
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

/**
 * The same. On a full phone it may use the reserve for its journal and log, as long as the file needn't grow:
 * so there records can be deleted, and others stored in their place.
 */
export async function yerBularakYap<T>(db: Database, is: () => Promise<T>): Promise<T> {
  try {
    return await islemYap(db, is)
  } catch (hata) {
    const neden = nedeniBul(hata, HASAR)
    if ((neden as Error).name !== 'QuotaExceededError') throw neden
    await yedekYer.birak()
    db.exec(`PRAGMA max_page_count = ${db.selectValue('PRAGMA page_count')}`)
    try {
      return await islemYap(db, is)
    } finally {
      db.exec(`PRAGMA max_page_count = ${EN_COK_SAYFA}`)
      await yedekYer.ayir()
    }
  }
}

/** Gives an error the name of its cause, if that is the phone or a damaged file: `bozuk`, when it is the app's own. */
export function nedeniBul(hata: unknown, bozuk = 'DataError'): unknown {
  // Extended codes keep the plain one in their last byte.
  const kod = ((hata as Partial<SQLite3Error>).resultCode ?? 0) & 0xff
  const { SQLITE_FULL, SQLITE_CORRUPT, SQLITE_NOTADB } = sqlite.capi
  const doluMu =
    kod === SQLITE_FULL ||
    dosyaHatasi?.name === 'QuotaExceededError' ||
    // Said when fewer bytes were written than asked for.
    dosyaHatasi?.message === 'Unknown write() failure.'
  dosyaHatasi = undefined
  const bozukMu = kod === SQLITE_CORRUPT || kod === SQLITE_NOTADB
  if (!doluMu && !bozukMu) return hata
  const { message } = hata as Error
  return new DOMException(message, doluMu ? 'QuotaExceededError' : bozuk)
}
