import { sahipleri } from '../../model/sahipler'
import type { Tablo } from '../../model/tablo'
import * as t from '../../model/tablolar'
import type { Database } from '../../platform/sqlite'
import { bagHarfi, idleriOku, kayitSayisi, LISTEDE, sutunBul } from '../sorgu'
import type { Bolum } from './gelen'

// Deletions from other phones that must not happen without the teacher's word.

/** The column by which a teacher knows such a record, if it has a name of its own. */
function adHarfi(tablo: Tablo): string | undefined {
  if (tablo === t.isaretDeseniTablosu) return sutunBul(tablo, 'desen').harf
  if (tablo === t.kazanimTablosu) return sutunBul(tablo, 'kazanim').harf
  return ['ad', 'adSoyad'].flatMap(alan => tablo.alanlar[alan]?.harf ?? [])[0]
}

/** So many of a kind may go without a question, and one in ten of those that there are. */
const SORMADAN = { sayi: 5, oran: 10 }
/** Switches of ready-made items. Nothing is lost with them. */
const SORULMAYANLAR: readonly Tablo[] = [t.standartDataTablosu]

/** Without any of these their owner is worth nothing. They are stored anew with it, so their number alone says little. */
const BUTUNLER: readonly (readonly [ait: Tablo, alan: string])[] = [
  [t.cevapAnahtariTablosu, 'sinavId'],
  [t.kagitDersSonucTablosu, 'kagitId'],
  [t.optikFormAlanTablosu, 'optikFormId'],
]

/**
 * What was deleted on another phone and stays here: until the teacher has decided, or with the time 0 for good. Then the
 * service may not have taken it back yet, as a whole. The table stands in the file, so that it changes together with the
 * records; a backup is read without it.
 */
export const BEKLEYENLER = 'bekleyen_silmeler'
export const bekleyenleriUnut = (db: Database) => db.exec(`DROP TABLE IF EXISTS ${BEKLEYENLER}`)

export interface SilinecekKayit {
  readonly ad: string
  /** The name of its table. */
  readonly tur: string
}

/** By table, the ids of some rows. */
export type Satirlar = Map<Tablo, Set<number>>
export const satirVarMi = (satirlar: Satirlar): boolean =>
  [...satirlar.values()].some(({ size }) => size > 0)

/** Within a transaction: what waits, and which of an answer's deletions have to. */
export class BekleyenSilmeler {
  readonly #db: Database
  readonly #bolumler: readonly Bolum[]
  constructor(db: Database, bolumler: readonly Bolum[]) {
    this.#db = db
    this.#bolumler = bolumler
    db.exec(`CREATE TABLE IF NOT EXISTS ${BEKLEYENLER}
      (tablo, id, zaman, PRIMARY KEY (tablo, id)) WITHOUT ROWID`)
  }

  /** What the teacher is asked about, by the names that he knows: a key by its exam, marks by their paper. */
  sorulacaklar(): SilinecekKayit[] {
    const { bekleyenler } = this.oku()
    return [...bekleyenler].flatMap(([tablo, idler]) => {
      const kendileri = this.#kendiGidenler(tablo, idler, bekleyenler)
      if (kendileri.length === 0) return []
      const ad = adHarfi(tablo)
      const sahiplik = sahipleri(tablo)[0]
      const adlar = ad
        ? this.#idler(`SELECT ${ad} FROM ${tablo.harf} WHERE a ${LISTEDE}`, kendileri)
        : this.#idler(
            `SELECT ${adHarfi(sahiplik!.sahip)} FROM ${sahiplik!.sahip.harf} WHERE a IN (SELECT ${bagHarfi(sahiplik!)}
             FROM ${tablo.harf} WHERE a ${LISTEDE})`,
            kendileri,
          )
      return adlar.map(ad => ({ ad: `${ad}`, tur: tablo.ad }))
    })
  }

  #idler = (sql: string, ...listeler: readonly Iterable<number>[]) =>
    idleriOku(this.#db, sql, ...listeler)

  /** Those that are still there, and that no other phone has brought back; and whether one has brought back any. */
  oku(): { bekleyenler: Satirlar; donenVar: boolean } {
    const bekleyenler = this.#oku('zaman > 0')
    let donenVar = false
    for (const { tablo, satirlar } of this.#bolumler) {
      const idler = bekleyenler.get(tablo)!
      if (idler.size > 0) for (const { id } of satirlar) donenVar = idler.delete(id) || donenVar
    }
    return { bekleyenler, donenVar }
  }
  kalanlariOku = (): Satirlar => this.#oku('zaman = 0')
  #oku = (kosul: string): Satirlar =>
    new Map(
      this.#bolumler.map(({ tablo }) => {
        const idler = `SELECT id FROM ${BEKLEYENLER} WHERE tablo = '${tablo.harf}' AND ${kosul}`
        return [tablo, new Set(this.#idler(`SELECT a FROM ${tablo.harf} WHERE a IN (${idler})`))]
      }),
    )
  yaz(bekleyenler: Satirlar, zaman: number, kalanlar: Satirlar): void {
    this.#db.exec(`DELETE FROM ${BEKLEYENLER}`)
    for (const [satirlar, an] of [
      [bekleyenler, zaman],
      [kalanlar, 0],
    ] as const)
      for (const [{ harf }, idler] of satirlar)
        this.#db.exec(`INSERT INTO ${BEKLEYENLER} SELECT ?, value, ? FROM json_each(?)`, {
          bind: [harf, an, JSON.stringify([...idler])],
        })
  }

  /** Those of these rows that don't go with their owner: it stays. */
  #kendiGidenler(tablo: Tablo, idler: Iterable<number>, silinecekler: Satirlar): number[] {
    const sahiplikler = sahipleri(tablo).filter(({ silinen }) => silinen === 'hepsi')
    const kosullar = sahiplikler.map(
      sahiplik => ` AND ${bagHarfi(sahiplik)} IN (SELECT a FROM ${sahiplik.sahip.harf}
        WHERE a NOT ${LISTEDE})`,
    )
    return this.#idler(
      `SELECT a FROM ${tablo.harf} WHERE a ${LISTEDE}${kosullar.join('')}`,
      idler,
      ...sahiplikler.map(({ sahip }) => silinecekler.get(sahip)!),
    )
  }
  /**
   * Whether hardly anything would be left of what the service knew. Nobody deletes so by hand: another phone may have had
   * its copy dropped, and couldn't send the new one yet.
   */
  bosaltirMi(silinecekler: Satirlar, beri: number): boolean {
    const kendiBasinalar = [...silinecekler].filter(
      ([tablo]) =>
        !SORULMAYANLAR.includes(tablo) && sahipleri(tablo).every(s => s.silinen !== 'hepsi'),
    )
    const silinen = kendiBasinalar.reduce((toplam, [, { size }]) => toplam + size, 0)
    if (silinen < 2) return false
    const kalanlar = kendiBasinalar.flatMap(([{ harf }, idler]) =>
      this.#idler(
        `SELECT a FROM ${harf} WHERE a NOT ${LISTEDE} AND (b < ${beri} OR ${beri} = 0)`,
        idler,
      ),
    )
    return kalanlar.length * SORMADAN.oran <= silinen
  }

  /** What must not go without anybody knowing. */
  coklariBul(
    silinecekler: Satirlar,
    eskidenBekleyenler: Satirlar,
    eskiSayilar: ReadonlyMap<Tablo, number>,
  ): Satirlar {
    return new Map(
      [...silinecekler].map(([tablo, idler]) => {
        const yeniler = [...idler].filter(id => !eskidenBekleyenler.get(tablo)!.has(id))
        if (yeniler.length === 0 || SORULMAYANLAR.includes(tablo)) return [tablo, new Set()]
        const kendileri = this.#kendiGidenler(tablo, yeniler, silinecekler)
        const sayi = kayitSayisi(this.#db, tablo)
        // A key or marks that were entered anew are other rows.
        const yerineGelen = adHarfi(tablo) ? 0 : sayi - eskiSayilar.get(tablo)!
        const eksilen = kendileri.length - yerineGelen
        if (eksilen > SORMADAN.sayi && eksilen * SORMADAN.oran > sayi)
          return [tablo, new Set(kendileri)]
        return [tablo, new Set(this.#sonuncular(tablo, kendileri))]
      }),
    )
  }
  /** Those without which nothing would be left of a key, a paper or a form. */
  #sonuncular(tablo: Tablo, idler: readonly number[]): number[] {
    const butun = BUTUNLER.find(([ait]) => ait === tablo)
    if (!butun || idler.length === 0) return []
    const { harf } = sutunBul(tablo, butun[1])
    return this.#idler(
      `SELECT a FROM ${tablo.harf} WHERE a IN (SELECT value FROM json_each(?1)) AND ${harf} NOT IN
       (SELECT ${harf} FROM ${tablo.harf} WHERE a NOT IN (SELECT value FROM json_each(?1)))`,
      idler,
    )
  }
}
