import type { Sahiplik } from '../model/sahipler'
import type { Sutun, Tablo } from '../model/tablo'
import type { Database } from '../platform/sqlite'

/**
 * Fields and what they hold; a list stands for any of its values. A number asked of a text finds the texts
 * that write it: 12 finds "0012".
 */
export type Kosul = Readonly<Record<string, unknown>>

// SQLite refuses an empty list of values.
export const tekDeger = (db: Database, { sql, degerler }: Parca) =>
  db.selectValue(sql, degerler.length > 0 ? degerler : undefined)

/** Names of columns come from our description alone, whatever a caller passes. */
export function sutunBul({ ad, alanlar }: Tablo, alan: string): Sutun {
  if (!Object.hasOwn(alanlar, alan)) throw new Error(`${ad} has no ${alan}`)
  return (alanlar as Readonly<Record<string, Sutun>>)[alan]!
}

/** The rest of a statement, with its values. */
export interface Parca {
  readonly sql: string
  readonly degerler: (string | number | null | Uint8Array)[]
}

/** For a list as JSON. */
export const LISTEDE = 'IN (SELECT value FROM json_each(?))'

const sart = ({ harf, tur }: Sutun, deger: unknown) => {
  if (Array.isArray(deger)) return `${harf} ${LISTEDE}`
  if (tur === 'metin' && typeof deger === 'number')
    return `${harf} != '' AND ${harf} NOT GLOB '*[^0-9]*' AND CAST(${harf} AS INTEGER) = ?`
  return `${harf} = ?`
}

export function kosulSql(tablo: Tablo, kosul: Kosul): Parca {
  const alanlar = Object.entries(kosul)
  return {
    sql: alanlar.length
      ? ` WHERE ${alanlar.map(([alan, deger]) => sart(sutunBul(tablo, alan), deger)).join(' AND ')}`
      : '',
    degerler: alanlar.map(([, deger]) =>
      Array.isArray(deger) ? JSON.stringify(deger) : (deger as string | number),
    ),
  }
}

// A text in a column that was declared a number may come back as one.
export const ifade = ({ harf, tur, sql }: Sutun) =>
  tur === 'metin' && sql.startsWith('INTEGER') ? `CAST(${harf} AS TEXT)` : harf

/**
 * The rows as one JSON text, which takes half the time of fetching them column by column. Photos don't fit
 * into it.
 */
export function satirlariOku(db: Database, { harf, sutunlar }: Tablo, { sql, degerler }: Parca) {
  const alanlar = sutunlar.flatMap(([, sutun]) =>
    sutun.tur === 'bayt' ? [] : `'${sutun.harf}',${ifade(sutun)}`,
  )
  const ifadeler = `json_group_array(json_object(${alanlar}))`
  return tekDeger(db, { sql: `SELECT ${ifadeler} FROM ${harf}${sql}`, degerler }) as string
}

/** The records that belong to these owners. */
export function aitSql({ sahip, ait, bag }: Sahiplik, sahipler: Parca): Parca {
  const baglar = Object.keys(bag).map(alan => sutunBul(ait, alan).harf)
  const kaynaklar = Object.values(bag).map(alan => sutunBul(sahip, alan).harf)
  return {
    sql: ` WHERE (${baglar}) IN (SELECT ${kaynaklar} FROM ${sahip.harf}${sahipler.sql})`,
    degerler: sahipler.degerler,
  }
}

/** The field of the owned record that holds its owner's id, and its column. */
export const bagAlani = (bag: Sahiplik['bag']) => Object.keys(bag).find(alan => bag[alan] === 'id')!
export const bagHarfi = ({ ait, bag }: Sahiplik) => sutunBul(ait, bagAlani(bag)).harf

/** The numbers that a statement answers; each list stands for a `LISTEDE` in it. */
export function idleriOku(
  db: Database,
  sql: string,
  ...listeler: readonly Iterable<number>[]
): number[] {
  const degerler = listeler.map(idler => JSON.stringify([...idler]))
  return db.selectValues(sql, degerler.length > 0 ? degerler : undefined) as number[]
}

export const kayitSayisi = (db: Database, { harf }: Tablo) =>
  db.selectValue(`SELECT count(*) FROM ${harf}`) as number
