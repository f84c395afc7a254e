import { grupla } from '../../common/grupla'
import { esitlemedenOku } from '../../model/bicimler'
import { koruyanlar, sahipAlanlari, sahipleri, sahiplikleri } from '../../model/sahipler'
import type { Tablo } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { metinOku } from '../../platform/aktarim'
import type { Database } from '../../platform/sqlite'
import { bagAlani, bagHarfi } from '../sorgu'
import type { HamKayit, SilinenSatir } from '../yazici'

// What the service answers.

export interface Bolum {
  readonly tablo: Tablo
  readonly satirlar: readonly HamKayit[]
  readonly silinecekler: readonly number[]
}

const nesneMi = (deger: unknown): deger is Readonly<Record<string, unknown>> =>
  typeof deger === 'object' && deger !== null && !Array.isArray(deger)
const liste = (deger: unknown): readonly unknown[] => (Array.isArray(deger) ? deger : [])

/** Of these the service tells every number. */
const SAYILARI_TAMLAR: readonly Tablo[] = [t.standartDataTablosu, t.smsGonderimTablosu]

/** What a record can't be without. All else may be missing: the service leaves out what is 0 or empty. */
function gerekliHarfler(tablo: Tablo): readonly string[] {
  const gerekliler = ['id', ...sahipAlanlari(tablo)]
  return tablo.sutunlar.flatMap(([alan, { tur, esitlemeHarfi }]) =>
    esitlemeHarfi &&
    (gerekliler.includes(alan) || (tur === 'sayi' && SAYILARI_TAMLAR.includes(tablo)))
      ? esitlemeHarfi
      : [],
  )
}

/** Reads an answer whole. One bad value refuses all of it. */
function bolumleriOku(tablolar: readonly Tablo[], gelen: unknown): Bolum[] {
  if (!nesneMi(gelen)) throw new TypeError('The answer has no sections')
  return tablolar.map(tablo => {
    const bolum = gelen[tablo.esitlemeHarfi]
    if (!nesneMi(bolum)) throw new TypeError(`The answer has no section for ${tablo.ad}`)
    const gerekliler = gerekliHarfler(tablo)
    const satirlar = [...liste(bolum.a), ...liste(bolum.b)].map(satir => {
      const kayit = esitlemedenOku(tablo, satir) as unknown as HamKayit
      if (gerekliler.some(harf => (satir as Record<string, unknown>)[harf] == null))
        throw new TypeError(`${tablo.ad} ${kayit.id} is not whole`)
      return kayit
    })
    const silinecekler = liste(bolum.c) as readonly number[]
    if (!silinecekler.every(Number.isInteger)) throw new TypeError(`${tablo.ad}: no id to delete`)
    return { tablo, satirlar, silinecekler }
  })
}

/** What the service said, in its own codes. Only with a success there are sections. */
export async function cevabiOku(govde: Blob, tablolar: readonly Tablo[]) {
  const cevap: unknown = JSON.parse(await metinOku(govde))
  if (!nesneMi(cevap) || !Number.isInteger(cevap.m)) throw new TypeError('The service said nothing')
  const m = cevap.m as number
  if (m !== 1) return { m, d: typeof cevap.d === 'string' ? cevap.d : '', bolumler: [] }
  return { m, d: '', bolumler: bolumleriOku(tablolar, cevap.d) }
}

/** Without any exam, paper and student there is nothing that could take the place of what the phone has. */
export const hepsiBosMu = (bolumler: readonly Bolum[]): boolean =>
  bolumler.every(
    ({ tablo, satirlar }) =>
      satirlar.length === 0 ||
      !([t.sinavTablosu, t.kagitTablosu, t.ogrenciTablosu] as Tablo[]).includes(tablo),
  )

/** For what the teacher is asked, and decides: it goes the way of an answer that brings nothing. */
export const bosCevap = (tablolar: readonly Tablo[]): Bolum[] =>
  tablolar.map(tablo => ({ tablo, satirlar: [], silinecekler: [] }))

/** What such a record needs, with the field that names it. */
const sahipBaglari = (tablo: Tablo): (readonly [Tablo, string])[] => [
  ...koruyanlar.flatMap(([sahip, ait, alan]) => (ait === tablo ? [[sahip, alan] as const] : [])),
  ...sahipleri(tablo).map(({ sahip, bag }) => [sahip, bagAlani(bag)] as const),
]

/** What was on this phone before all records were replaced, and isn't any more. */
const DEGISTIRILENLER = 'degistirilenler'
export const degistirilenleriUnut = (db: Database) =>
  db.exec(`DROP TABLE IF EXISTS ${DEGISTIRILENLER}`)

/** To be called before that: `silinenler` are those of which the service hasn't heard. */
export function degistirilenleriNotEt(
  db: Database,
  tablolar: readonly Tablo[],
  silinenler: readonly SilinenSatir[],
): void {
  db.exec(
    `CREATE TABLE IF NOT EXISTS ${DEGISTIRILENLER} (tablo, id, PRIMARY KEY (tablo, id)) WITHOUT ROWID`,
  )
  for (const { harf } of tablolar)
    db.exec(`INSERT OR IGNORE INTO ${DEGISTIRILENLER} SELECT '${harf}', a FROM ${harf}`)
  db.exec(
    `INSERT OR IGNORE INTO ${DEGISTIRILENLER} SELECT value ->> 'tablo', value ->> 'id' FROM json_each(?)`,
    { bind: [JSON.stringify(silinenler)] },
  )
}

/** What is later than here, or isn't here. */
export const dahaYeniler = (db: Database, bolumler: readonly Bolum[]): Bolum[] =>
  bolumler.map(({ tablo, satirlar }) => {
    const buradakiler = new Map(
      db.selectArrays(`SELECT a, b FROM ${tablo.harf}`) as [number, number][],
    )
    const yeniMi = ({ id, degisimZamani }: HamKayit) =>
      (degisimZamani as number) > (buradakiler.get(id) ?? Number.NEGATIVE_INFINITY)
    return { tablo, satirlar: satirlar.filter(yeniMi), silinecekler: [] }
  })

/**
 * Of all that the service has, what was never on this phone. It isn't part of what the teacher has replaced; what it
 * belongs to comes along.
 */
export function bilinmeyenler(
  db: Database,
  bolumler: readonly Bolum[],
  silinenler: readonly SilinenSatir[],
): Bolum[] {
  degistirilenleriNotEt(db, [], silinenler)
  const gelenler = new Map(
    bolumler.map(({ tablo, satirlar }) => {
      const buradakiler = new Set(db.selectValues(`SELECT a FROM ${tablo.harf}`))
      return [tablo, satirlar.filter(({ id }) => !buradakiler.has(id))]
    }),
  )
  const alinanlar = new Map(bolumler.map(({ tablo }) => [tablo, new Set<HamKayit>()]))
  const dizinler = new Map<string, Map<unknown, HamKayit[]>>()
  const bul = (tablo: Tablo, alan: string, deger: unknown) => {
    const ad = `${tablo.harf}.${alan}`
    const dizin = dizinler.get(ad) ?? grupla(gelenler.get(tablo)!, satir => satir[alan])
    dizinler.set(ad, dizin)
    return (dizin.get(deger) ?? []).filter(satir => !alinanlar.get(tablo)!.has(satir))
  }
  const al = (tablo: Tablo, satir: HamKayit) => {
    alinanlar.get(tablo)!.add(satir)
    for (const [sahip, alan] of sahipBaglari(tablo))
      for (const ust of bul(sahip, 'id', satir[alan])) hepsiyleAl(sahip, ust)
  }
  const hepsiyleAl = (tablo: Tablo, satir: HamKayit) => {
    al(tablo, satir)
    for (const { ait, bag } of sahiplikleri(tablo))
      for (const alt of bul(ait, bagAlani(bag), satir.id)) hepsiyleAl(ait, alt)
  }
  for (const [tablo, satirlar] of gelenler) {
    const gidenler = new Set(
      db.selectValues(`SELECT id FROM ${DEGISTIRILENLER} WHERE tablo = '${tablo.harf}'`),
    )
    // Marks of a paper that is here would stand beside those that it has.
    const parcasi = sahipleri(tablo).find(({ listeyiGunceller }) => listeyiGunceller)
    const dolular = new Set(
      parcasi && db.selectValues(`SELECT DISTINCT ${bagHarfi(parcasi)} FROM ${tablo.harf}`),
    )
    for (const satir of satirlar)
      if (
        !gidenler.has(satir.id) &&
        !(parcasi && dolular.has(satir[bagAlani(parcasi.bag)] as number))
      )
        al(tablo, satir)
  }
  return bolumler.map(({ tablo }) => ({
    tablo,
    satirlar: [...alinanlar.get(tablo)!],
    silinecekler: [],
  }))
}
