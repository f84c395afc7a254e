import { dosyaVarMi, nedeniBul, sqliteAc } from '../platform/sqlite'

type Satir = Readonly<Record<string, unknown>>

/** All rows of these tables, by the table's name; nothing when there is no such file. One that isn't there is empty. */
export async function eskiTablolariOku(
  dosya: string,
  tablolar: readonly string[],
): Promise<Record<string, Satir[]> | undefined> {
  if (!(await dosyaVarMi(dosya))) return undefined
  const db = await sqliteAc(dosya)
  try {
    const olanlar = new Set(
      db.selectValues("SELECT name FROM sqlite_schema WHERE type = 'table'") as string[],
    )
    return Object.fromEntries(
      tablolar.map(ad => [ad, olanlar.has(ad) ? db.selectObjects(`SELECT * FROM "${ad}"`) : []]),
    )
  } catch (hata) {
    throw nedeniBul(hata)
  } finally {
    db.close()
  }
}
