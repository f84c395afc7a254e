import { idSeridi } from '../../model/bicimler'
import { koruyanlar, sahiplikleri } from '../../model/sahipler'
import { bosDegerler, EN_SON_ZAMAN, type Tablo } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { tekiller } from '../../model/tekiller'
import type { Database } from '../../platform/sqlite'
import { bagHarfi, idleriOku, kayitSayisi, LISTEDE, sutunBul } from '../sorgu'
import { type HamKayit, type SilinenSatir, Yazici } from '../yazici'
import { birlesenDersleriIzlet, type GelenDegerler, sahibiniIzlet } from './baglar'
import { BEKLEYENLER, BekleyenSilmeler, type Satirlar, satirVarMi } from './bekleyenler'
import { type Bolum, degistirilenleriUnut } from './gelen'
import { DEGISENLER } from './giden'

// What becomes of an answer.

export interface EsitlemeSecimi {
  /** All that isn't in the answer goes. */
  hepsi: boolean
  /** For deletions that begin to wait. */
  degisimZamani: number
  /** For what stays, though it was deleted: the service takes back only what is later than the deletion. */
  kalanZamani?: number
  /** When the last sync began. */
  beri: number
  /** Nothing is taken in but what was never here; these were, and are deleted. */
  bilinenSilinenler?: readonly SilinenSatir[]
  /** And what is newer than here: other phones have written it after all records were replaced. */
  yenileriyle?: boolean
  /** Not an answer but what the teacher says of the deletions that wait. */
  karar?: SilmeKarari
  /** In which lane this phone makes its ids. */
  serit: number
}
const AY = 30 * 86_400

/** What the teacher decides: they go here too, or stay on all phones. */
export type SilmeKarari = 'sil' | 'kalsin'

export interface Uygulanan {
  /** Whether any record changed. */
  readonly degisti: boolean
  /** What the service has to hear of: it would bring it back. */
  readonly silinenler: readonly SilinenSatir[]
  /** Whether deletions wait for the teacher. */
  readonly bekleyenVar: boolean
  /** Whether the service has to get something again: what stays though it was deleted there, or marks of a merged lesson. */
  readonly kalanVar: boolean
  /** Another phone makes its ids in the lane of this one. */
  readonly seritDolu: boolean
}

/** Within a transaction: what an answer makes of the records, or the teacher's decision on those that wait. */
export class Uygulayici {
  readonly #db: Database
  readonly #secim: EsitlemeSecimi
  readonly #bolumler: readonly Bolum[]
  readonly #bekleyenler: BekleyenSilmeler
  readonly #degisenler: ReadonlyMap<string, ReadonlySet<number>>
  constructor(db: Database, bolumler: readonly Bolum[], secim: EsitlemeSecimi) {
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
    this.#bekleyenler = new BekleyenSilmeler(db, bolumler)
  }

  uygula(): Uygulanan {
    const { hepsi, karar } = this.#secim
    const gelenler = this.#bolumler.map(bolum => ({
      ...bolum,
      satirlar: bolum.satirlar.filter(({ id }) => !this.#aradaDegistiMi(bolum.tablo, id)),
    }))
    const silinecekler = this.#silinecekleriBul()
    const { bekleyenler: eskidenBekleyenler, donenVar } = this.#bekleyenler.oku()
    const seritDolu = this.#bolumler.some(this.#seridimdeMi)
    const sayilar = new Map(
      this.#bolumler.map(({ tablo }) => [tablo, kayitSayisi(this.#db, tablo)]),
    )
    for (const { tablo, satirlar } of gelenler) this.#yaz(tablo, satirlar)

    const [kalanlar, bekleyenler] = [this.#bosSatirlar(), this.#bosSatirlar()]
    let beklemeZamani = this.#secim.degisimZamani
    if (!hepsi) {
      for (const [tablo, idler] of eskidenBekleyenler)
        for (const id of idler) silinecekler.get(tablo)!.add(id)
      // The service has taken back their owners, and not yet these.
      for (const [tablo, idler] of this.#bekleyenler.kalanlariOku())
        this.#ayir(tablo, idler, silinecekler, kalanlar)
      // Nothing is kept then either: what comes back is what counts. The service may have dropped its copy: then there is
      // no deletion that what the teacher keeps would have to be later than, but perhaps a change.
      if (!karar && this.#bekleyenler.bosaltirMi(silinecekler, this.#secim.beri)) {
        this.#hepsiniAyir(silinecekler, silinecekler, bekleyenler)
        beklemeZamani = 1
      }
      this.#sahipleriAyir(silinecekler, kalanlar)
      if (karar === 'kalsin') this.#hepsiniAyir(silinecekler, silinecekler, kalanlar)
      if (!karar) {
        // With some of them back, the others are deletions like any that come now.
        const bekleyecekler = donenVar ? this.#bosSatirlar() : eskidenBekleyenler
        const coklar = this.#bekleyenler.coklariBul(silinecekler, bekleyecekler, sayilar)
        this.#hepsiniAyir(bekleyecekler, silinecekler, bekleyenler)
        this.#hepsiniAyir(coklar, silinecekler, bekleyenler)
        this.#sahipleriAyir(silinecekler, bekleyenler)
      }
    }
    const anahtariEksilenler = this.#idler(
      `SELECT DISTINCT ${sutunBul(t.cevapAnahtariTablosu, 'sinavId').harf}
       FROM ${t.cevapAnahtariTablosu.harf} WHERE a ${LISTEDE}`,
      silinecekler.get(t.cevapAnahtariTablosu)!,
    )
    const { harf, alanlar } = t.kagitDersSonucTablosu
    const dersiGidenler = this.#idler(
      `SELECT DISTINCT ${alanlar.sinavId.harf} FROM ${harf}
       WHERE ${alanlar.dersId.harf} ${LISTEDE}`,
      silinecekler.get(t.dersTablosu)!,
    )
    // The service has what is here: a later restore begins from it.
    if (!karar && !this.#secim.bilinenSilinenler) degistirilenleriUnut(this.#db)
    for (const [tablo, idler] of kalanlar) this.#yenidenGonder(tablo, idler)
    for (const [tablo, idler] of silinecekler) this.#sil(tablo, idler)
    this.#bekleyenler.yaz(bekleyenler, beklemeZamani, kalanlar)

    const yazilanlar = gelenler.filter(({ satirlar }) => satirlar.length > 0)
    const gelen: GelenDegerler = (tablo, alan) =>
      yazilanlar
        .filter(bolum => bolum.tablo === tablo)
        .flatMap(({ satirlar }) => satirlar.map(satir => satir[alan] as number))
    sahibiniIzlet(this.#db, gelen)
    const sinavlar = new Set([
      ...anahtariEksilenler,
      ...dersiGidenler,
      ...this.#degisenSinavlar(gelen),
    ])
    const tasindi = birlesenDersleriIzlet(this.#db, sinavlar)
    const fazlalar = this.#tekillestir(yazilanlar.map(({ tablo }) => tablo))
    this.#degerlendir(sinavlar)
    const silinenler = [...silinecekler].flatMap(([{ harf }, idler]) =>
      [...idler].map(id => ({ tablo: harf, id })),
    )
    return {
      degisti: yazilanlar.length > 0 || silinenler.length > 0,
      // Since it waited here, it may have been changed and sent.
      silinenler: karar ? [...silinenler, ...fazlalar] : fazlalar,
      bekleyenVar: satirVarMi(bekleyenler),
      kalanVar: satirVarMi(kalanlar) || tasindi,
      seritDolu,
    }
  }

  #idler = (sql: string, ...listeler: readonly Iterable<number>[]) =>
    idleriOku(this.#db, sql, ...listeler)
  #aradaDegistiMi = ({ harf }: Tablo, id: number) => this.#degisenler.get(harf)!.has(id)
  #bosSatirlar = (): Satirlar => new Map(this.#bolumler.map(({ tablo }) => [tablo, new Set()]))

  /** What is older may have been made before there were lanes. */
  #seridimdeMi = ({ tablo, satirlar }: Bolum): boolean => {
    const { degisimZamani, serit } = this.#secim
    const idler = satirlar.flatMap(({ id }) =>
      idSeridi(id) === serit && id > (degisimZamani - AY) * 1000 ? id : [],
    )
    const yeniler = `SELECT value FROM json_each(?) WHERE value NOT IN (SELECT a FROM ${tablo.harf})`
    return idler.length > 0 && this.#idler(yeniler, idler).length > 0
  }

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
      const aitler = `SELECT a FROM ${sahiplik.ait.harf} WHERE ${bagHarfi(sahiplik)} ${LISTEDE}`
      this.#ayir(sahiplik.ait, this.#idler(aitler, sahipler), silinecekler, ayrilanlar)
    }
  }
  #hepsiniAyir(satirlar: Satirlar, silinecekler: Satirlar, ayrilanlar: Satirlar) {
    for (const [tablo, idler] of satirlar) this.#ayir(tablo, idler, silinecekler, ayrilanlar)
  }
  /** Papers that were read here for an exam that was deleted elsewhere keep it, and all that belongs to it. */
  #sahipleriAyir(silinecekler: Satirlar, ayrilanlar: Satirlar) {
    for (const [sahip, ait, alan] of koruyanlar) {
      const { harf } = sutunBul(ait, alan)
      const kalanlar = this.#idler(
        `SELECT DISTINCT ${harf} FROM ${ait.harf} WHERE ${harf} ${LISTEDE}
         AND a NOT ${LISTEDE}`,
        silinecekler.get(sahip)!,
        silinecekler.get(ait)!,
      )
      this.#ayir(sahip, kalanlar, silinecekler, ayrilanlar)
    }
  }

  /** No later than they must be: what another phone has changed meanwhile counts more than what stood here. */
  #yenidenGonder({ harf }: Tablo, idler: Iterable<number>) {
    this.#db.exec(
      `UPDATE ${harf} SET b = min(${EN_SON_ZAMAN},
         max(?, ifnull(b, 0) + 1, (SELECT ifnull(max(zaman), 0) + 1 FROM ${BEKLEYENLER})))
       WHERE a ${LISTEDE}`,
      { bind: [this.#secim.kalanZamani ?? 0, JSON.stringify([...idler])] },
    )
  }
  #sil({ harf }: Tablo, idler: ReadonlySet<number>) {
    if (idler.size > 0)
      this.#db.exec(`DELETE FROM ${harf} WHERE a ${LISTEDE}`, {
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

  /** Those of whose papers something decides the grade that has come. */
  #degisenSinavlar(gelen: GelenDegerler): number[] {
    const { harf, alanlar } = t.kagitTablosu
    const formlar = [
      ...gelen(t.optikFormTablosu, 'id'),
      ...gelen(t.optikFormAlanTablosu, 'optikFormId'),
    ]
    return [
      ...gelen(t.sinavTablosu, 'id'),
      ...gelen(t.cevapAnahtariTablosu, 'sinavId'),
      ...gelen(t.kagitTablosu, 'sinavId'),
      ...this.#idler(
        `SELECT DISTINCT ${alanlar.sinavId.harf} FROM ${harf} WHERE a ${LISTEDE}`,
        gelen(t.kagitDersSonucTablosu, 'kagitId'),
      ),
      ...this.#idler(
        `SELECT a FROM ${t.sinavTablosu.harf} WHERE ${sutunBul(t.sinavTablosu, 'optikFormId').harf} ${LISTEDE}`,
        formlar,
      ),
    ]
  }
  /** A paper that was read on one phone keeps no grade by the key that was corrected on another. */
  #degerlendir(sinavlar: ReadonlySet<number>) {
    if (sinavlar.size === 0) return
    const yazici = new Yazici(this.#db)
    try {
      yazici.yaz(t.kagitDersSonucTablosu, {
        tablo: t.kagitDersSonucTablosu.harf,
        islem: 'degerlendir',
        kosul: { sinavId: [...sinavlar] },
      })
    } finally {
      yazici.kapat()
    }
  }
}
