import { listeFarki } from '../common/listeFarki'
import { type Harita, saklanacakHarita } from '../model/bicimler'
import { type Liste, listeleri, type Sahiplik, sahiplikleri } from '../model/sahipler'
import { EN_SON_ZAMAN, type Tablo } from '../model/tablo'
import type { Database } from '../platform/sqlite'
import { degisenNotlar } from './degerlendir'
import { aitSql, type Kosul, kosulSql, type Parca, sutunBul } from './sorgu'

/** A record whose kind is only known at run time. */
export type HamKayit = Harita & { readonly id: number }

/** Gives lesson results the grades that the answer keys give, as these stand after the writes before. */
interface Degerlendirme {
  readonly islem: 'degerlendir'
  readonly kosul: Kosul
}

/** What is to be written, as data. Ids and times stand in the records already. */
export type Yazma = { readonly tablo: string } & (
  | { readonly islem: 'ekle' | 'guncelle'; readonly kayitlar: readonly HamKayit[] }
  | { readonly islem: 'degistir'; readonly kosul: Kosul; readonly degerler: Harita }
  | { readonly islem: 'sil' | 'silKosullu'; readonly kosul: Kosul }
  | Degerlendirme
)

export interface SilinenSatir {
  readonly tablo: string
  readonly id: number
}

/** Names the step in the log: the teacher's tap alone doesn't tell which of its records failed. */
function etiketle<T>({ sahip }: Sahiplik, islem: string, is: () => T): T {
  try {
    return is()
  } catch (hata) {
    const { message } = hata as Error
    throw Object.assign(hata as Error, {
      message: `${sahip.ad}DbTablo->${islem}BaglantiliKayitlar: ${message}`,
    })
  }
}

/** Undefined when it wasn't read. */
const aitleri = (kayit: Harita, { liste }: Liste) =>
  kayit[liste] === null ? [] : (kayit[liste] as readonly HamKayit[] | undefined)

/** By what a list that wasn't read follows its owner, if that changes now: the results of a paper to another exam. */
const tasiyanBaglar = ({ bag }: Liste, sahip: Harita) =>
  Object.entries(bag).filter(([, kaynak]) => kaynak !== 'id' && sahip[kaynak] !== undefined)

/** New grades make marks a second later each time; a correction, in seconds, stays the later one. */
const DUZELTME_PAYI = 60
/** Between them, what gives marks to another lesson. */
export const TASIMA_PAYI = 10

/** Writes within one transaction. */
export class Yazici {
  /** The rows that the sync has to hear of. */
  readonly silinenler: SilinenSatir[] = []
  /** The tables in which anything was changed. */
  readonly degisenler = new Set<string>()
  readonly #db: Database
  readonly #ifadeler = new Map<string, ReturnType<Database['prepare']>>()
  constructor(db: Database) {
    this.#db = db
  }

  /** Answers the ids of the rows that were written or deleted. */
  yaz(tablo: Tablo, yazma: Yazma): number[] {
    switch (yazma.islem) {
      case 'ekle':
        for (const kayit of yazma.kayitlar) this.#ekle(tablo, kayit)
        return yazma.kayitlar.map(({ id }) => id)
      case 'guncelle':
        return yazma.kayitlar.flatMap(kayit => (this.#guncelle(tablo, kayit) ? kayit.id : []))
      case 'sil':
        return this.#sil(tablo, kosulSql(tablo, yazma.kosul))
      case 'degistir':
        return this.#degistir(
          tablo,
          yazma.degerler,
          kosulSql(tablo, yazma.kosul),
          yazma.degerler.degisimZamani ? DUZELTME_PAYI : TASIMA_PAYI,
        )
      case 'silKosullu':
        return this.#satirlariSil(tablo, kosulSql(tablo, yazma.kosul))
      case 'degerlendir':
        return this.#degerlendir(tablo, yazma)
    }
  }
  kapat(): void {
    for (const ifade of this.#ifadeler.values()) ifade.finalize()
  }

  /** A change of rows that are there; answers their ids. */
  #yazdir({ harf }: Tablo, sql: string, degerler: Parca['degerler']): number[] {
    const idler = this.#calistir(`${sql} RETURNING a`, degerler)
    if (idler.length > 0) this.degisenler.add(harf)
    return idler
  }
  /** Answers the first column. */
  #calistir(sql: string, degerler: Parca['degerler']): number[] {
    let ifade = this.#ifadeler.get(sql)
    if (!ifade) {
      ifade = this.#db.prepare(sql)
      this.#ifadeler.set(sql, ifade)
    }
    if (degerler.length > 0) ifade.bind(degerler)
    const sonuc: number[] = []
    while (ifade.step()) sonuc.push(ifade.get(0) as number)
    ifade.reset()
    return sonuc
  }

  #degerlendir(tablo: Tablo, { kosul }: Degerlendirme) {
    return degisenNotlar(this.#db, kosul).flatMap(notlar =>
      this.#izlet(tablo, notlar, kosulSql(tablo, { id: notlar.id })),
    )
  }
  /** A new grade or exam is no change of the marks: those that were corrected on another phone, unseen here, are later. */
  #izlet = (tablo: Tablo, degerler: Harita, kosul: Parca) =>
    this.#degistir(tablo, { ...degerler, degisimZamani: 0 }, kosul, 1)

  #ekle(tablo: Tablo, kayit: HamKayit) {
    const satir = saklanacakHarita(tablo, kayit)
    const harfler = Object.keys(satir)
    this.degisenler.add(tablo.harf)
    this.#calistir(
      `INSERT INTO ${tablo.harf} (${harfler}) VALUES (${harfler.map(() => '?')})`,
      Object.values(satir) as Parca['degerler'],
    )
    for (const liste of listeleri(tablo))
      etiketle(liste, 'ekle', () => {
        for (const ait of aitleri(kayit, liste) ?? [])
          if (!liste.tasinir || !this.#guncelle(liste.ait, ait)) this.#ekle(liste.ait, ait)
      })
  }

  #guncelle(tablo: Tablo, kayit: HamKayit) {
    const id = { sql: ' WHERE a = ?', degerler: [kayit.id] }
    const listeler = listeleri(tablo).filter(
      liste =>
        liste.listeyiGunceller && (aitleri(kayit, liste) || tasiyanBaglar(liste, kayit).length > 0),
    )
    // Found by their owner as it is stored: what they are linked by may change now.
    const eskiler = listeler.map(liste => {
      const { sql, degerler } = aitSql(liste, id)
      return this.#calistir(`SELECT a FROM ${liste.ait.harf}${sql}`, degerler)
    })
    if (this.#degistir(tablo, kayit, id).length === 0) return false
    listeler.forEach((liste, i) => {
      etiketle(liste, 'guncelle', () => this.#listeyiGuncelle(liste, eskiler[i]!, kayit))
    })
    return true
  }
  #listeyiGuncelle(liste: Liste, eskiler: readonly number[], sahip: HamKayit) {
    const { ait } = liste
    const yeniler = aitleri(sahip, liste)
    if (!yeniler) {
      const { sql, degerler } = kosulSql(ait, { id: eskiler })
      for (const [alan, kaynak] of tasiyanBaglar(liste, sahip)) {
        const yeni = sahip[kaynak] as number
        const digerleri = `${sql} AND ${sutunBul(ait, alan).harf} != ?`
        this.#izlet(ait, { [alan]: yeni }, { sql: digerleri, degerler: [...degerler, yeni] })
      }
      return
    }
    const fark = listeFarki(eskiler, yeniler, (eski, yeni) => eski === yeni.id)
    for (const kayit of fark.guncellenecek) this.#guncelle(ait, kayit)
    for (const kayit of fark.eklenecek) this.#ekle(ait, kayit)
    this.#sil(ait, kosulSql(ait, { id: fark.silinecek }))
  }
  /** Each is later than what it replaces by `pay`, also when that was written by a phone whose clock is ahead. */
  #degistir(tablo: Tablo, degerler: Harita, kosul: Parca, pay = DUZELTME_PAYI) {
    const { a: _id, b: zaman, ...satir } = saklanacakHarita(tablo, degerler)
    const atamalar = Object.keys(satir).map(harf => `${harf} = ?, `)
    // A list was changed, and nothing here: that would undo what another phone has changed of the record.
    if (atamalar.length === 0)
      return this.#calistir(`SELECT a FROM ${tablo.harf}${kosul.sql}`, kosul.degerler)
    return this.#yazdir(
      tablo,
      `UPDATE ${tablo.harf} SET ${atamalar.join('')}b = min(max(?, ifnull(b + (b > ?) * ${pay}, 0)), ${EN_SON_ZAMAN})${kosul.sql}`,
      [...Object.values(satir), zaman, zaman, ...kosul.degerler] as Parca['degerler'],
    )
  }

  #sil(tablo: Tablo, kosul: Parca) {
    for (const sahiplik of sahiplikleri(tablo))
      if (sahiplik.silinen === 'hepsi')
        etiketle(sahiplik, 'sil', () => this.#sil(sahiplik.ait, aitSql(sahiplik, kosul)))
    const idler = this.#satirlariSil(tablo, kosul)
    for (const id of idler) this.silinenler.push({ tablo: tablo.harf, id })
    return idler
  }
  #satirlariSil = (tablo: Tablo, { sql, degerler }: Parca) =>
    this.#yazdir(tablo, `DELETE FROM ${tablo.harf}${sql}`, degerler)
}
