import { isciOl } from '../platform/isci'
import { HASAR } from '../platform/kayitDosyasi'
import { kopyayiAc, nedeniBul } from '../platform/sqlite'
import { denetle } from './butunDosya'
import { semalar } from './sema'

/** What is wrong with a file, not with the phone that reads it. */
const HASARLAR = ['DataError', 'NotFoundError', 'SyntaxError', 'TypeError']

/** A page that the phone has lost reads as zeros. In the middle of a photo SQLite doesn't notice. */
const KAYIP_SAYFA =
  'SELECT 1 FROM dbstat JOIN sqlite_dbpage ON pgno = pageno WHERE data = zeroblob(length(data)) LIMIT 1'

export const islemler = {
  /** Reads a copy of one of the app's own files as a restore would. An error names damage alone as such. */
  async denetle(dosya: string, kopya: Blob): Promise<void> {
    const db = await kopyayiAc(kopya)
    try {
      await denetle(db, semalar[dosya]!)
      if (db.selectValue(KAYIP_SAYFA)) throw new DOMException('A page is lost', HASAR)
    } catch (hata) {
      const neden = nedeniBul(hata) as Error
      throw HASARLAR.includes(neden.name) ? new DOMException(neden.message, HASAR) : neden
    } finally {
      db.close()
    }
  },
}
isciOl(islemler)
