import { grupla } from '../common/grupla'
import { esitlemedenOku } from '../model/bicimler'
import { type Sahiplik, sahipAlanlari, sahipleri, sahiplikleri } from '../model/sahipler'
import { bosDegerler, EN_SON_ZAMAN, type Sutun, type Tablo } from '../model/tablo'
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

/** The field of the owned record that holds its owner's id, and its column. */
const bagAlani = (bag: Sahiplik['bag']) => Object.keys(bag).find(alan => bag[alan] === 'id')!
const bagHarfi = ({ ait, bag }: Sahiplik) => sutunBul(ait, bagAlani(bag)).harf

/** The column by which a teacher knows such a record, if it has a name of its own. */
function adHarfi(tablo: Tablo): string | undefined {
  if (tablo === t.isaretDeseniTablosu) return sutunBul(tablo, 'desen').harf
  if (tablo === t.kazanimTablosu) return sutunBul(tablo, 'kazanim').harf
  return ['ad', 'adSoyad'].flatMap(alan => tablo.alanlar[alan]?.harf ?? [])[0]
}

/** Without any exam, paper and student there is nothing that could take the place of what the phone has. */
export const hepsiBosMu = (bolumler: readonly Bolum[]): boolean =>
  bolumler.every(
    ({ tablo, satirlar }) =>
      satirlar.length === 0 ||
      !([t.sinavTablosu, t.kagitTablosu, t.ogrenciTablosu] as Tablo[]).includes(tablo),
  )

/** So many of a kind may go without a question, and one in ten of those that there are. */
const SORMADAN = { sayi: 5, oran: 10 }
/** Switches of ready-made items. Nothing is lost with them. */
const SORULMAYANLAR: readonly Tablo[] = [t.standartDataTablosu]

/** Who stays where something is that it belongs to, by the field that names it there. */
const KORUYANLAR: readonly (readonly [sahip: Tablo, ait: Tablo, alan: string])[] = [
  [t.okulTablosu, t.ogrenciTablosu, 'okulId'],
  [t.sinavTablosu, t.kagitTablosu, 'sinavId'],
  [t.optikFormTablosu, t.sinavTablosu, 'optikFormId'],
]
/** What such a record needs, with the field that names it. */
const sahipBaglari = (tablo: Tablo): (readonly [Tablo, string])[] => [
  ...KORUYANLAR.flatMap(([sahip, ait, alan]) => (ait === tablo ? [[sahip, alan] as const] : [])),
  ...sahipleri(tablo).map(({ sahip, bag }) => [sahip, bagAlani(bag)] as const),
]

/** Without any of these their owner is worth nothing. They are stored anew with it, so their number alone says little. */
const BUTUNLER: readonly (readonly [ait: Tablo, alan: string])[] = [
  [t.cevapAnahtariTablosu, 'sinavId'],
  [t.kagitDersSonucTablosu, 'kagitId'],
  [t.optikFormAlanTablosu, 'optikFormId'],
]

/**
 * What was deleted on another phone and stays here until the teacher has decided. The table stands in the file, so
 * that it changes together with the records; a backup is read without it.
 */
const BEKLEYENLER = 'bekleyen_silmeler'
export const bekleyenleriUnut = (db: Database) => db.exec(`DROP TABLE IF EXISTS ${BEKLEYENLER}`)

/** What was on this phone before all records were replaced, and isn't any more. */
const GIDENLER = 'degistirilenler'
const gidenleriKur = (db: Database) =>
  db.exec(
    `CREATE TABLE IF NOT EXISTS ${GIDENLER} (tablo, id, PRIMARY KEY (tablo, id)) WITHOUT ROWID`,
  )

/** To be called before that: `silinenler` are those of which the service hasn't heard. */
export function gidenleriNotEt(
  db: Database,
  tablolar: readonly Tablo[],
  silinenler: readonly SilinenSatir[],
): void {
  gidenleriKur(db)
  for (const { harf } of tablolar)
    db.exec(`INSERT OR IGNORE INTO ${GIDENLER} SELECT '${harf}', a FROM ${harf}`)
  db.exec(
    `INSERT OR IGNORE INTO ${GIDENLER} SELECT value ->> 'tablo', value ->> 'id' FROM json_each(?)`,
    { bind: [JSON.stringify(silinenler)] },
  )
}

/**
 * Of all that the service has, what was never on this phone. It isn't part of what the teacher has replaced; what it
 * belongs to comes along.
 */
export function bilinmeyenler(
  db: Database,
  bolumler: readonly Bolum[],
  silinenler: readonly SilinenSatir[],
): Bolum[] {
  gidenleriNotEt(db, [], silinenler)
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
      db.selectValues(`SELECT id FROM ${GIDENLER} WHERE tablo = '${tablo.harf}'`),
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

export interface EsitlemeSecimi {
  /** All that isn't in the answer goes. */
  hepsi: boolean
  /** For what has to go up again. */
  degisimZamani: number
  /** When the last sync began. */
  beri: number
  /** Nothing is taken in but what was never here; these were, and are deleted. */
  bilinenSilinenler?: readonly SilinenSatir[]
  /** Not an answer but what the teacher says of the deletions that wait. */
  karar?: SilmeKarari
}
/** What the teacher decides: they go here too, or stay on all phones. */
export type SilmeKarari = 'sil' | 'kalsin'

export interface SilinecekKayit {
  readonly ad: string
  /** The name of its table. */
  readonly tur: string
}

export interface Uygulanan {
  /** Whether any record changed. */
  readonly degisti: boolean
  /** What the service has to hear of: it would bring it back. */
  readonly silinenler: readonly SilinenSatir[]
  /** Whether deletions wait for the teacher. */
  readonly bekleyenVar: boolean
}

/** For what the teacher is asked, and decides: it goes the way of an answer that brings nothing. */
export const bosCevap = (tablolar: readonly Tablo[]): Bolum[] =>
  tablolar.map(tablo => ({ tablo, satirlar: [], silinecekler: [] }))
const YALNIZ_OKUNUR: EsitlemeSecimi = { hepsi: false, karar: 'kalsin', degisimZamani: 0, beri: 0 }

type Satirlar = Map<Tablo, Set<number>>

/** Within a transaction: what an answer makes of the records, or the teacher's decision on those that wait. */
export class Uygulayici {
  readonly #db: Database
  readonly #secim: EsitlemeSecimi
  readonly #bolumler: readonly Bolum[]
  readonly #degisenler: ReadonlyMap<string, ReadonlySet<number>>
  constructor(db: Database, bolumler: readonly Bolum[], secim = YALNIZ_OKUNUR) {
    this.#db = db
    this.#secim = secim
    this.#bolumler = bolumler
    this.#degisenler = new Map(
      bolumler.map(({ tablo: { harf } }) => [
        harf,
        new Set(
          secim.karar
            ? []
            : this.#idler(`SELECT id FROM temp.${DEGISENLER} WHERE tablo = '${harf}'`),
        ),
      ]),
    )
    db.exec(`CREATE TABLE IF NOT EXISTS ${BEKLEYENLER}
      (tablo, id, zaman, PRIMARY KEY (tablo, id)) WITHOUT ROWID`)
  }

  uygula(): Uygulanan {
    const { hepsi, karar } = this.#secim
    const gelenler = this.#bolumler.map(bolum => ({
      ...bolum,
      satirlar: bolum.satirlar.filter(({ id }) => !this.#aradaDegistiMi(bolum.tablo, id)),
    }))
    const [eskidenBekleyenler, silinecekler] = [this.#bekleyenleriOku(), this.#silinecekleriBul()]
    const sayilar = new Map(this.#bolumler.map(({ tablo }) => [tablo, this.#sayi(tablo)]))
    for (const { tablo, satirlar } of gelenler) this.#yaz(tablo, satirlar)

    const [kalanlar, bekleyenler] = [this.#bosSatirlar(), this.#bosSatirlar()]
    if (!hepsi) {
      for (const [tablo, idler] of eskidenBekleyenler)
        for (const id of idler) silinecekler.get(tablo)!.add(id)
      this.#sahipleriAyir(silinecekler, kalanlar)
      if (karar === 'kalsin') this.#hepsiniAyir(silinecekler, silinecekler, kalanlar)
      if (!karar) {
        const coklar = this.#coklariBul(silinecekler, eskidenBekleyenler, sayilar)
        this.#hepsiniAyir(eskidenBekleyenler, silinecekler, bekleyenler)
        this.#hepsiniAyir(coklar, silinecekler, bekleyenler)
        this.#sahipleriAyir(silinecekler, bekleyenler)
      }
    }
    const anahtariEksilenler = this.#idler(
      `SELECT DISTINCT ${sutunBul(t.cevapAnahtariTablosu, 'sinavId').harf}
       FROM ${t.cevapAnahtariTablosu.harf} WHERE a IN (SELECT value FROM json_each(?))`,
      silinecekler.get(t.cevapAnahtariTablosu)!,
    )
    // The service has what is here: a later restore begins from it.
    if (!karar && !this.#secim.bilinenSilinenler) this.#db.exec(`DROP TABLE IF EXISTS ${GIDENLER}`)
    for (const [tablo, idler] of kalanlar) this.#yenidenGonder(tablo, idler)
    for (const [tablo, idler] of silinecekler) this.#sil(tablo, idler)
    const bekleyenVar = this.#bekleyenleriYaz(bekleyenler)

    const yazilanlar = gelenler.filter(({ satirlar }) => satirlar.length > 0)
    const fazlalar = this.#tekillestir(yazilanlar.map(({ tablo }) => tablo))
    this.#degerlendir(yazilanlar, anahtariEksilenler)
    const silinenler = [...silinecekler].flatMap(([{ harf }, idler]) =>
      [...idler].map(id => ({ tablo: harf, id })),
    )
    return {
      degisti: yazilanlar.length > 0 || silinenler.length > 0,
      // Since it waited here, it may have been changed and sent.
      silinenler: karar ? [...silinenler, ...fazlalar] : fazlalar,
      bekleyenVar,
    }
  }

  /** What the teacher is asked about, by the names that he knows: a key by its exam, marks by their paper. */
  sorulacaklar(): SilinecekKayit[] {
    const bekleyenler = this.#bekleyenleriOku()
    return [...bekleyenler].flatMap(([tablo, idler]) => {
      const kendileri = this.#kendiGidenler(tablo, idler, bekleyenler)
      if (kendileri.length === 0) return []
      const ad = adHarfi(tablo)
      const sahiplik = sahipleri(tablo)[0]
      const adlar = ad
        ? this.#idler(
            `SELECT ${ad} FROM ${tablo.harf} WHERE a IN (SELECT value FROM json_each(?))`,
            kendileri,
          )
        : this.#idler(
            `SELECT ${adHarfi(sahiplik!.sahip)} FROM ${sahiplik!.sahip.harf} WHERE a IN (SELECT ${bagHarfi(sahiplik!)}
             FROM ${tablo.harf} WHERE a IN (SELECT value FROM json_each(?)))`,
            kendileri,
          )
      return adlar.map(ad => ({ ad: `${ad}`, tur: tablo.ad }))
    })
  }

  #idler(sql: string, ...listeler: readonly Iterable<number>[]): number[] {
    const degerler = listeler.map(idler => JSON.stringify([...idler]))
    return this.#db.selectValues(sql, degerler.length > 0 ? degerler : undefined) as number[]
  }
  #sayi = ({ harf }: Tablo) => this.#db.selectValue(`SELECT count(*) FROM ${harf}`) as number
  #aradaDegistiMi = ({ harf }: Tablo, id: number) => this.#degisenler.get(harf)!.has(id)
  #bosSatirlar = (): Satirlar => new Map(this.#bolumler.map(({ tablo }) => [tablo, new Set()]))

  /** By table, the rows that are there and shall go. */
  #silinecekleriBul(): Satirlar {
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

  /** Those that are still there, and that no other phone has brought back. */
  #bekleyenleriOku(): Satirlar {
    return new Map(
      this.#bolumler.map(({ tablo, satirlar }) => {
        const idler = new Set(
          this.#idler(
            `SELECT a FROM ${tablo.harf} WHERE a IN (SELECT id FROM ${BEKLEYENLER} WHERE tablo = '${tablo.harf}')`,
          ),
        )
        if (idler.size > 0) for (const { id } of satirlar) idler.delete(id)
        return [tablo, idler]
      }),
    )
  }
  #bekleyenleriYaz(bekleyenler: Satirlar): boolean {
    this.#db.exec(`DELETE FROM ${BEKLEYENLER}`)
    for (const [{ harf }, idler] of bekleyenler)
      this.#db.exec(`INSERT INTO ${BEKLEYENLER} SELECT ?, value, ? FROM json_each(?)`, {
        bind: [harf, this.#secim.degisimZamani, JSON.stringify([...idler])],
      })
    return [...bekleyenler.values()].some(({ size }) => size > 0)
  }

  /** Decided by what is there now: a row that came back, or was never here, isn't lost. What isn't sent stays. */
  #yaz({ harf, sutunlar }: Tablo, satirlar: readonly HamKayit[]) {
    if (satirlar.length === 0) return
    const harfler = sutunlar.map(([, sutun]) => sutun.harf)
    const gelenler = sutunlar.flatMap(([, sutun]) => (sutun.esitlemeHarfi ? sutun.harf : []))
    const ifade = this.#db.prepare(
      `INSERT INTO ${harf} (${harfler}) VALUES (${harfler.map(() => '?')})
       ON CONFLICT (a) DO UPDATE SET ${gelenler.map(h => `${h} = excluded.${h}`)}`,
    )
    try {
      for (const satir of satirlar) {
        const degerler = sutunlar.map(([alan, { bosNull, tur }]) =>
          bosNull && !satir[alan] ? null : (satir[alan] ?? bosDegerler[tur]),
        )
        ifade.bind(degerler as (string | number | null)[]).stepReset()
      }
    } finally {
      ifade.finalize()
    }
  }

  /** Takes these out of what shall go, with all that belongs to them. */
  #ayir(tablo: Tablo, idler: Iterable<number>, silinecekler: Satirlar, ayrilanlar: Satirlar) {
    const sahipler = [...idler]
    if (sahipler.length === 0) return
    for (const id of sahipler)
      if (silinecekler.get(tablo)!.delete(id)) ayrilanlar.get(tablo)!.add(id)
    for (const sahiplik of sahiplikleri(tablo)) {
      const aitler = `SELECT a FROM ${sahiplik.ait.harf} WHERE ${bagHarfi(sahiplik)} IN (SELECT value FROM json_each(?))`
      this.#ayir(sahiplik.ait, this.#idler(aitler, sahipler), silinecekler, ayrilanlar)
    }
  }
  #hepsiniAyir(satirlar: Satirlar, silinecekler: Satirlar, ayrilanlar: Satirlar) {
    for (const [tablo, idler] of satirlar) this.#ayir(tablo, idler, silinecekler, ayrilanlar)
  }
  /** Papers that were read here for an exam that was deleted elsewhere keep it, and all that belongs to it. */
  #sahipleriAyir(silinecekler: Satirlar, ayrilanlar: Satirlar) {
    for (const [sahip, ait, alan] of KORUYANLAR) {
      const { harf } = sutunBul(ait, alan)
      const kalanlar = this.#idler(
        `SELECT DISTINCT ${harf} FROM ${ait.harf} WHERE ${harf} IN (SELECT value FROM json_each(?))
         AND a NOT IN (SELECT value FROM json_each(?))`,
        silinecekler.get(sahip)!,
        silinecekler.get(ait)!,
      )
      this.#ayir(sahip, kalanlar, silinecekler, ayrilanlar)
    }
  }

  /** Those of these rows that don't go with their owner: it stays. */
  #kendiGidenler(tablo: Tablo, idler: Iterable<number>, silinecekler: Satirlar): number[] {
    const sahiplikler = sahipleri(tablo).filter(({ silinen }) => silinen === 'hepsi')
    const kosullar = sahiplikler.map(
      sahiplik => ` AND ${bagHarfi(sahiplik)} IN (SELECT a FROM ${sahiplik.sahip.harf}
        WHERE a NOT IN (SELECT value FROM json_each(?)))`,
    )
    return this.#idler(
      `SELECT a FROM ${tablo.harf} WHERE a IN (SELECT value FROM json_each(?))${kosullar.join('')}`,
      idler,
      ...sahiplikler.map(({ sahip }) => silinecekler.get(sahip)!),
    )
  }
  /** What must not go without anybody knowing. */
  #coklariBul(
    silinecekler: Satirlar,
    eskidenBekleyenler: Satirlar,
    eskiSayilar: ReadonlyMap<Tablo, number>,
  ): Satirlar {
    return new Map(
      [...silinecekler].map(([tablo, idler]) => {
        const yeniler = [...idler].filter(id => !eskidenBekleyenler.get(tablo)!.has(id))
        if (yeniler.length === 0 || SORULMAYANLAR.includes(tablo)) return [tablo, new Set()]
        const kendileri = this.#kendiGidenler(tablo, yeniler, silinecekler)
        const sayi = this.#sayi(tablo)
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

  /** Later than their deletion, or the service wouldn't take them back. */
  #yenidenGonder({ harf }: Tablo, idler: Iterable<number>) {
    this.#db.exec(
      `UPDATE ${harf} SET b = min(${EN_SON_ZAMAN},
         max(?, ifnull(b, 0) + 1, (SELECT ifnull(max(zaman), 0) + 1 FROM ${BEKLEYENLER})))
       WHERE a IN (SELECT value FROM json_each(?))`,
      { bind: [this.#secim.degisimZamani, JSON.stringify([...idler])] },
    )
  }
  #sil({ harf }: Tablo, idler: ReadonlySet<number>) {
    if (idler.size > 0)
      this.#db.exec(`DELETE FROM ${harf} WHERE a IN (SELECT value FROM json_each(?))`, {
        bind: [JSON.stringify([...idler])],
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
