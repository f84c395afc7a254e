import { esitlemedenOku, idOlabilirMi } from '../model/bicimler'
import { type Sahiplik, sahipAlanlari, sahiplikleri } from '../model/sahipler'
import type { Sutun, Tablo } from '../model/tablo'
import * as t from '../model/tablolar'
import { tekiller } from '../model/tekiller'
import { metinOku } from '../platform/aktarim'
import type { Database } from '../platform/sqlite'
import { ifade, sutunBul } from './sorgu'
import { type HamKayit, type SilinenSatir, Yazici } from './yazici'

// One run of the sync, as the file sees it: what goes up, and what becomes of the answer.

/** What is written or deleted here while the service is asked. It counts more than the answer, which can't know of it. */
const DEGISENLER = 'arada_degisenler'
const OLAYLAR = { INSERT: 'NEW', UPDATE: 'NEW', DELETE: 'OLD' }

export function izlemeyiBirak(db: Database, tablolar: readonly Tablo[]): void {
  for (const { harf } of tablolar)
    for (const olay of Object.keys(OLAYLAR)) db.exec(`DROP TRIGGER IF EXISTS temp.${harf}_${olay}`)
  db.exec(`DROP TABLE IF EXISTS temp.${DEGISENLER}`)
}

export function izlemeyeBasla(db: Database, tablolar: readonly Tablo[]): void {
  izlemeyiBirak(db, tablolar)
  db.exec(`CREATE TEMP TABLE ${DEGISENLER} (tablo, id, PRIMARY KEY (tablo, id)) WITHOUT ROWID`)
  for (const { harf } of tablolar)
    for (const [olay, satir] of Object.entries(OLAYLAR))
      db.exec(`CREATE TEMP TRIGGER ${harf}_${olay} AFTER ${olay} ON main.${harf}
        BEGIN INSERT OR IGNORE INTO ${DEGISENLER} VALUES ('${harf}', ${satir}.a); END`)
}

/** The value as other phones read it: those without one have the empty one. */
function gidenIfade(sutun: Sutun): string {
  const deger = ifade(sutun)
  if (sutun.tur !== 'metin') return `ifnull(${deger}, 0)`
  return sutun.bosNull ? `nullif(${deger}, '')` : `ifnull(${deger}, '')`
}

/** The exams of a changed key, form or rule: the new grades of their papers go up with the times of the marks. */
function notuDegisenler(): string {
  const [anahtar, sinav, form] = [t.cevapAnahtariTablosu, t.sinavTablosu, t.optikFormTablosu]
  const degisen = (alan: string, { harf }: Tablo) => `SELECT ${alan} FROM ${harf} WHERE b >= ?1`
  return `${degisen(anahtar.alanlar.sinavId.harf, anahtar)} UNION ${degisen('a', sinav)}
    UNION SELECT a FROM ${sinav.harf} WHERE ${sinav.alanlar.optikFormId.harf} IN (${degisen('a', form)})`
}

/** What changed since a time, and what was deleted, as JSON. The page hands it on unread. */
export function paketiTopla(
  db: Database,
  tablolar: readonly Tablo[],
  { cihazNo, beri, bos, silinenler }: EsitlemeIstegi & { silinenler: readonly SilinenSatir[] },
): Blob {
  const bolumler = tablolar.map(({ harf, sutunlar, esitlemeHarfi }) => {
    const alanlar = sutunlar.flatMap(([, sutun]) =>
      sutun.esitlemeHarfi ? `'${sutun.esitlemeHarfi}',${gidenIfade(sutun)}` : [],
    )
    const notlar =
      harf === t.kagitDersSonucTablosu.harf
        ? ` OR ${t.kagitDersSonucTablosu.alanlar.sinavId.harf} IN (${notuDegisenler()})`
        : ''
    const satirlar = db.selectValue(
      `SELECT json_group_array(json_object(${alanlar})) FROM ${harf} WHERE ifnull(b, 0) >= ?1${notlar}`,
      [bos ? Number.MAX_SAFE_INTEGER : beri],
    )
    const idler = silinenler.filter(({ tablo }) => !bos && tablo === harf).map(({ id }) => id)
    return `"${esitlemeHarfi}":{"a":${JSON.stringify(idler)},"b":${satirlar}}`
  })
  return new Blob([`{"1":${cihazNo},"2":${beri},${bolumler.join()}}`])
}

export interface EsitlemeIstegi {
  cihazNo: number
  /** Unix seconds; 0 sends everything. */
  beri: number
  /** Nothing is sent, only asked for. */
  bos: boolean
}

interface Bolum {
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
    if (!silinecekler.every(idOlabilirMi)) throw new TypeError(`${tablo.ad}: no id to delete`)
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

/** The column of the owned record that holds its owner's id. */
const bagHarfi = ({ ait, bag }: Sahiplik) =>
  sutunBul(ait, Object.keys(bag).find(alan => bag[alan] === 'id')!).harf

/** Of these a teacher hears before many go. */
const SORULANLAR: readonly Tablo[] = [t.sinavTablosu, t.kagitTablosu, t.ogrenciTablosu]
/** One in so many may go without a question. */
const SORMADAN = 10

/** An owner that was deleted on another phone, and what may have been added to it on this one. */
const KORUYANLAR = [
  [t.sinavTablosu, t.kagitTablosu],
  [t.okulTablosu, t.ogrenciTablosu],
] as const

/** Without any exam, paper and student there is nothing that could take the place of what the phone has. */
export const hepsiBosMu = (bolumler: readonly Bolum[]): boolean =>
  bolumler.every(({ tablo, satirlar }) => satirlar.length === 0 || !SORULANLAR.includes(tablo))

export interface EsitlemeSecimi {
  /** All that isn't in the answer goes. */
  hepsi: boolean
  /** What is done when the answer would delete much: ask first, do it, or keep the records and send them again. */
  silmeler: 'sor' | 'sil' | 'kalsin'
  /** For what has to go up again. */
  degisimZamani: number
  /** When the last sync began. */
  beri: number
}
export interface SilinecekKayit {
  readonly ad: string
  readonly tur: string
}
export class SilmeOnayiGerekli extends Error {
  constructor(readonly silinecekler: readonly SilinecekKayit[]) {
    super('Much would be deleted')
  }
}

export interface Uygulanan {
  /** Whether any record changed. */
  readonly degisti: boolean
  /** What stood twice. The service has it yet, and would bring it back after the other one was deleted. */
  readonly fazlalar: readonly SilinenSatir[]
}

/** Within a transaction: what an answer makes of the records. */
export class Uygulayici {
  readonly #db: Database
  readonly #secim: EsitlemeSecimi
  readonly #bolumler: readonly Bolum[]
  readonly #degisenler: ReadonlyMap<string, ReadonlySet<number>>
  constructor(db: Database, bolumler: readonly Bolum[], secim: EsitlemeSecimi) {
    this.#db = db
    this.#secim = secim
    this.#bolumler = bolumler
    this.#degisenler = new Map(
      bolumler.map(({ tablo: { harf } }) => [
        harf,
        new Set(this.#idler(`SELECT id FROM temp.${DEGISENLER} WHERE tablo = '${harf}'`)),
      ]),
    )
  }

  uygula(): Uygulanan {
    const gelenler = this.#bolumler.map(bolum => ({
      ...bolum,
      satirlar: bolum.satirlar.filter(({ id }) => !this.#aradaDegistiMi(bolum.tablo, id)),
    }))
    const silinecekler = this.#silinecekleriBul()
    for (const { tablo, satirlar } of gelenler) this.#yaz(tablo, satirlar)
    if (!this.#secim.hepsi) this.#sahipleriKoru(silinecekler)
    const anahtariEksilenler = this.#idler(
      `SELECT DISTINCT ${sutunBul(t.cevapAnahtariTablosu, 'sinavId').harf}
       FROM ${t.cevapAnahtariTablosu.harf} WHERE a IN (SELECT value FROM json_each(?))`,
      [...silinecekler.get(t.cevapAnahtariTablosu)!],
    )
    const kalsin = this.#secim.silmeler === 'kalsin'
    if (this.#secim.silmeler === 'sor') this.#sor(silinecekler)
    for (const [tablo, idler] of silinecekler)
      if (kalsin) this.#yenidenGonder(tablo, [...idler])
      else this.#sil(tablo, [...idler])
    const yazilanlar = gelenler.filter(({ satirlar }) => satirlar.length > 0)
    const fazlalar = this.#tekillestir(yazilanlar.map(({ tablo }) => tablo))
    this.#degerlendir(yazilanlar, anahtariEksilenler)
    const degisti = yazilanlar.length > 0 || [...silinecekler.values()].some(({ size }) => size > 0)
    return { degisti, fazlalar }
  }

  #idler(sql: string, idler?: readonly number[]): number[] {
    return this.#db.selectValues(sql, idler && [JSON.stringify(idler)]) as number[]
  }
  #aradaDegistiMi = ({ harf }: Tablo, id: number) => this.#degisenler.get(harf)!.has(id)

  /** By table, the rows that are there and shall go. */
  #silinecekleriBul(): Map<Tablo, Set<number>> {
    return new Map(
      this.#bolumler.map(({ tablo, satirlar, silinecekler }) => {
        const kosul = this.#secim.hepsi ? 'NOT IN' : 'IN'
        const idler = this.#idler(
          `SELECT a FROM ${tablo.harf} WHERE a ${kosul} (SELECT value FROM json_each(?))`,
          this.#secim.hepsi ? satirlar.map(({ id }) => id) : silinecekler,
        )
        return [tablo, new Set(idler.filter(id => !this.#aradaDegistiMi(tablo, id)))]
      }),
    )
  }

  /** Decided by what is there now: a row that came back, or was never here, isn't lost. What isn't sent stays. */
  #yaz({ harf, sutunlar }: Tablo, satirlar: readonly HamKayit[]) {
    if (satirlar.length === 0) return
    const gelenler = sutunlar.filter(([, sutun]) => sutun.esitlemeHarfi)
    const harfler = gelenler.map(([, sutun]) => sutun.harf)
    const ifade = this.#db.prepare(
      `INSERT INTO ${harf} (${harfler}) VALUES (${harfler.map(() => '?')})
       ON CONFLICT (a) DO UPDATE SET ${harfler.map(h => `${h} = excluded.${h}`)}`,
    )
    try {
      for (const satir of satirlar) {
        const degerler = gelenler.map(([alan, { bosNull }]) =>
          bosNull && !satir[alan] ? null : satir[alan],
        )
        ifade.bind(degerler as (string | number | null)[]).stepReset()
      }
    } finally {
      ifade.finalize()
    }
  }

  /** Papers that were read here for an exam that was deleted elsewhere keep it, and all that belongs to it. */
  #sahipleriKoru(silinecekler: ReadonlyMap<Tablo, Set<number>>) {
    for (const [sahip, ait] of KORUYANLAR) {
      const gidenSahipler = silinecekler.get(sahip)!
      const gidenler = silinecekler.get(ait)!
      if (gidenSahipler.size === 0) continue
      const sahipHarfi = bagHarfi(sahiplikleri(sahip).find(sahiplik => sahiplik.ait === ait)!)
      const kalanlar = new Set(
        (
          this.#db.selectArrays(
            `SELECT a, ${sahipHarfi} FROM ${ait.harf} WHERE ${sahipHarfi} IN (SELECT value FROM json_each(?))`,
            [JSON.stringify([...gidenSahipler])],
          ) as [number, number][]
        ).flatMap(([id, sahipId]) => (gidenler.has(id) ? [] : sahipId)),
      )
      this.#koru(sahip, [...kalanlar], silinecekler)
    }
  }
  #koru(tablo: Tablo, idler: readonly number[], silinecekler: ReadonlyMap<Tablo, Set<number>>) {
    if (idler.length === 0) return
    for (const id of idler) silinecekler.get(tablo)!.delete(id)
    this.#yenidenGonder(tablo, idler)
    for (const sahiplik of sahiplikleri(tablo)) {
      const aitler = `SELECT a FROM ${sahiplik.ait.harf} WHERE ${bagHarfi(sahiplik)} IN (SELECT value FROM json_each(?))`
      this.#koru(sahiplik.ait, this.#idler(aitler, idler), silinecekler)
    }
  }

  /** Ends the transaction when too much would go without anybody knowing. */
  #sor(silinecekler: ReadonlyMap<Tablo, ReadonlySet<number>>) {
    const cokMu = ({ harf }: Tablo, { size }: ReadonlySet<number>) =>
      size * SORMADAN > (this.#db.selectValue(`SELECT count(*) FROM ${harf}`) as number)
    const sorulanlar = SORULANLAR.map(tablo => [tablo, silinecekler.get(tablo)!] as const)
    if (!sorulanlar.some(([tablo, idler]) => idler.size > 0 && cokMu(tablo, idler))) return
    throw new SilmeOnayiGerekli(
      sorulanlar.flatMap(([tablo, idler]) => {
        const ad = sutunBul(tablo, 'ad' in tablo.alanlar ? 'ad' : 'adSoyad').harf
        const adlar = this.#db.selectValues(
          `SELECT ${ad} FROM ${tablo.harf} WHERE a IN (SELECT value FROM json_each(?))`,
          [JSON.stringify([...idler])],
        ) as string[]
        return adlar.map(ad => ({ ad, tur: tablo.ad }))
      }),
    )
  }

  #yenidenGonder({ harf }: Tablo, idler: readonly number[]) {
    this.#db.exec(
      `UPDATE ${harf} SET b = max(?, ifnull(b, 0) + 1) WHERE a IN (SELECT value FROM json_each(?))`,
      { bind: [this.#secim.degisimZamani, JSON.stringify(idler)] },
    )
  }
  #sil({ harf }: Tablo, idler: readonly number[]) {
    if (idler.length > 0)
      this.#db.exec(`DELETE FROM ${harf} WHERE a IN (SELECT value FROM json_each(?))`, {
        bind: [JSON.stringify(idler)],
      })
  }

  #tekillestir(yazilanlar: readonly Tablo[]): SilinenSatir[] {
    return tekiller.flatMap(({ tablo, alanlar, kalan, arasinda = {} }) => {
      if (!yazilanlar.includes(tablo)) return []
      const harfi = (alan: string) => sutunBul(tablo, alan).harf
      const kosul = Object.entries(arasinda).map(
        ([alan, degerler]) => ` WHERE ${harfi(alan)} IN (${degerler})`,
      )
      const sira = kalan === 'son' ? 'b DESC, a DESC' : 'a'
      const idler =
        this.#idler(`DELETE FROM ${tablo.harf} WHERE a IN (SELECT a FROM (SELECT a, row_number() OVER
        (PARTITION BY ${alanlar.map(harfi)} ORDER BY ${sira}) AS sira FROM ${tablo.harf}${kosul}) WHERE sira > 1) RETURNING a`)
      return idler.map(id => ({ tablo: tablo.harf, id }))
    })
  }

  /** A paper that was read on one phone keeps no grade by the key that was corrected on another. */
  #degerlendir(yazilanlar: readonly Bolum[], anahtariEksilenler: readonly number[]) {
    const idleri = (tablo: Tablo, alan: string) =>
      yazilanlar
        .filter(bolum => bolum.tablo === tablo)
        .flatMap(({ satirlar }) => satirlar.map(satir => satir[alan] as number))
    const formlar = [
      ...idleri(t.optikFormTablosu, 'id'),
      ...idleri(t.optikFormAlanTablosu, 'optikFormId'),
    ]
    const sinavlar = new Set([
      ...anahtariEksilenler,
      ...idleri(t.sinavTablosu, 'id'),
      ...[t.cevapAnahtariTablosu, t.kagitTablosu, t.kagitDersSonucTablosu].flatMap(tablo =>
        idleri(tablo, 'sinavId'),
      ),
      ...this.#idler(
        `SELECT a FROM m WHERE ${sutunBul(t.sinavTablosu, 'optikFormId').harf} IN (SELECT value FROM json_each(?))`,
        formlar,
      ),
    ])
    if (sinavlar.size === 0) return
    const yazici = new Yazici(this.#db)
    const { degisimZamani, beri } = this.#secim
    try {
      yazici.yaz(t.kagitDersSonucTablosu, {
        tablo: t.kagitDersSonucTablosu.harf,
        islem: 'degerlendir',
        kosul: { sinavId: [...sinavlar] },
        degisimZamani,
        beri,
      })
    } finally {
      yazici.kapat()
    }
  }
}
