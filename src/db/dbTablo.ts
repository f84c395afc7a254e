import { kirpilmis, satirdanOku } from '../model/bicimler'
import { type Liste, listeleri } from '../model/sahipler'
import type { Tablo } from '../model/tablo'
import { type KagitDersSonuc, kagitDersSonucTablosu } from '../model/tablolar'
import { yazmayiIzle } from '../store/yazmalar'
import { idKullanildi, yeniKayitId } from './kayitIdleri'
import { anaVeritabani } from './sqliteDb'
import { degisimAni } from './veriDegisiklikServis'
import type { HamKayit, Yazma } from './yazici'

type TemelKayit = Readonly<Record<'id' | 'degisimZamani', number>>

export interface KayitOzeti {
  readonly sayi: number
  readonly sonId: number
}

/** A record with the lists it owns. */
type Dolu<K, L extends keyof K> = K & Required<Pick<K, L>>

/** What fields must hold; a list stands for any of its values, a number for every text that writes it. */
export type Kosul<K> = {
  readonly [A in keyof K]?: K[A] | readonly K[A][] | (K[A] extends string ? number : never)
}

/** What is changed about a record; a list counts as one field. */
export type Degisen<K> = Partial<Omit<K, keyof TemelKayit>>

/** Writes that belong together: nothing is stored before `uygula`, then all of it or nothing. */
export class Toplu {
  readonly #yazmalar: Yazma[] = []
  readonly #db
  constructor(db = anaVeritabani) {
    this.#db = db
  }
  yaz(...yazmalar: readonly Yazma[]): void {
    this.#yazmalar.push(...yazmalar)
  }
  /** Gives lesson results the grades that the answer keys give, as these stand after the writes before. */
  degerlendir(kosul: Kosul<KagitDersSonuc>): void {
    this.yaz({ tablo: kagitDersSonucTablosu.harf, islem: 'degerlendir', kosul })
  }
  async uygula(): Promise<number[][]> {
    return this.#yazmalar.length > 0 ? yazmayiIzle(this.#db.yaz(this.#yazmalar)) : []
  }
  /** The same in the place of all records there are; their pictures go too. */
  hepsininYerineUygula(): Promise<void> {
    const yazmalar = this.#yazmalar
    return this.#db.hepsiniDegistir({ gelenden: false, yeniResimler: true, yazmalar })
  }
}

/** The record as it will be stored: with an id and a time, and so the lists that are stored with it. */
function damgala(tablo: Tablo, kayit: HamKayit, islem: 'ekle' | 'guncelle'): HamKayit {
  const id = islem === 'ekle' && kayit.id < 1 ? yeniKayitId() : kayit.id
  idKullanildi(id)
  const damgali = kirpilmis<HamKayit>(tablo, { ...kayit, id, degisimZamani: degisimAni() })
  const listeler = listeleri(tablo)
    .filter(({ liste, listeyiGunceller }) => kayit[liste] && (islem === 'ekle' || listeyiGunceller))
    .map(({ liste, ait, bag }) => {
      const baglar = Object.fromEntries(
        Object.entries(bag).flatMap(([alan, kaynak]) =>
          kaynak in damgali ? [[alan, damgali[kaynak]]] : [],
        ),
      )
      const aitler = kayit[liste] as readonly HamKayit[]
      return [liste, aitler.map(a => damgala(ait, { ...a, ...baglar }, 'ekle'))]
    })
  return { ...damgali, ...Object.fromEntries(listeler) }
}

const BIR_SEFERDE = 2000

/** In parts: the thousands of results of an exam would hold up a slow phone. */
async function satirlariCoz(tablo: Tablo, json: string): Promise<HamKayit[]> {
  const satirlar: readonly unknown[] = JSON.parse(json)
  const kayitlar: HamKayit[] = []
  while (kayitlar.length < satirlar.length) {
    if (kayitlar.length > 0) await new Promise(devam => setTimeout(devam))
    const parca = satirlar.slice(kayitlar.length, kayitlar.length + BIR_SEFERDE)
    kayitlar.push(...parca.map(satir => satirdanOku(tablo, satir) as HamKayit))
  }
  return kayitlar
}

async function listeyiBagla(
  sahipler: readonly HamKayit[],
  { ait, bag, liste }: Liste,
  json: string,
): Promise<HamKayit[]> {
  const sahipAlani = Object.keys(bag).find(alan => bag[alan] === 'id')!
  const gruplar = new Map<unknown, HamKayit[]>(sahipler.map(({ id }) => [id, []]))
  for (const kayit of await satirlariCoz(ait, json)) gruplar.get(kayit[sahipAlani])?.push(kayit)
  return sahipler.map(sahip => ({ ...sahip, [liste]: gruplar.get(sahip.id) }))
}

/**
 * Reads and writes one kind of record; `L` names the lists it owns. Records are never changed: a write
 * answers them as they were stored. A field or list that wasn't read isn't written. With a `Toplu` a write
 * waits for the others.
 */
export class DbTablo<K extends TemelKayit, L extends keyof K = never> {
  readonly #tablo: Tablo
  readonly #db
  constructor(tablo: Tablo, db = anaVeritabani) {
    this.#tablo = tablo
    this.#db = db
  }

  /** Records without photos, and without their lists unless asked for. */
  sorgula(kosul: Kosul<K>, secenek: { listeler: true }): Promise<Dolu<K, L>[]>
  sorgula(kosul?: Kosul<K>): Promise<K[]>
  async sorgula(kosul: Kosul<K> = {}, { listeler = false } = {}): Promise<K[]> {
    const aitler = listeler ? listeleri(this.#tablo).map(({ ait }) => ait.harf) : []
    const [ilk, ...digerleri] = await this.#db.sorgula(this.#tablo.harf, kosul, aitler)
    let kayitlar = await satirlariCoz(this.#tablo, ilk!)
    for (const [i, json] of digerleri.entries())
      kayitlar = await listeyiBagla(kayitlar, listeleri(this.#tablo)[i]!, json)
    return kayitlar as unknown as K[]
  }
  /** One record with its lists. */
  async getir(id: number): Promise<Dolu<K, L> | undefined> {
    return (await this.sorgula({ id } as Kosul<K>, { listeler: true }))[0]
  }
  async bul(kosul: Kosul<K>): Promise<K | undefined> {
    return (await this.sorgula(kosul))[0]
  }
  sayi(kosul: Kosul<K> = {}): Promise<number> {
    return this.#db.say(this.#tablo.harf, kosul)
  }
  /** How many records there are, by what this field of theirs holds: the students of each school. */
  async sayilar<A extends keyof K & string>(
    alan: A,
    kosul: Kosul<K> = {},
  ): Promise<Map<K[A], number>> {
    return new Map([...(await this.ozetler(alan, kosul))].map(([deger, { sayi }]) => [deger, sayi]))
  }
  /** The same with the id of the latest record, which tells when it was stored. */
  async ozetler<A extends keyof K & string>(
    alan: A,
    kosul: Kosul<K> = {},
  ): Promise<Map<K[A], KayitOzeti>> {
    const satirlar = await this.#db.sayilar(this.#tablo.harf, alan, kosul)
    return new Map(satirlar.map(([deger, sayi, sonId]) => [deger as K[A], { sayi, sonId }]))
  }
  async varMi(): Promise<boolean> {
    return (await this.sayi()) > 0
  }
  /** What a column of photos holds, by id. */
  protected async baytlariOku(alan: keyof K & string, idler: readonly number[]) {
    return new Map(await this.#db.baytlariOku(this.#tablo.harf, alan, idler))
  }

  async ekle(kayit: K, toplu?: Toplu): Promise<K> {
    return (await this.ekleListe([kayit], toplu))[0]!
  }
  ekleListe(kayitlar: readonly K[], toplu?: Toplu): Promise<K[]> {
    return this.#kaydet('ekle', kayitlar, toplu)
  }
  /**
   * Changes these fields of the records with these ids and nothing else: what was stored in the others meanwhile
   * stays. Answers the records as they stand then, without those that are gone. With a `Toplu` it can't tell yet.
   */
  degistir(id: number, degisen: Degisen<K>): Promise<K | undefined>
  degistir(idler: readonly number[], degisen: Degisen<K>): Promise<K[]>
  degistir(id: number | readonly number[], degisen: Degisen<K>, toplu: Toplu): Promise<undefined>
  async degistir(
    id: number | readonly number[],
    degisen: Degisen<K>,
    toplu?: Toplu,
  ): Promise<K | K[] | undefined> {
    const idler = [id].flat()
    if (idler.length > 0 && Object.values(degisen).some(deger => deger !== undefined)) {
      const kayitlar = idler.map(id =>
        damgala(this.#tablo, { ...(degisen as object), id }, 'guncelle'),
      )
      await this.#yaz(toplu, { tablo: this.#tablo.harf, islem: 'guncelle', kayitlar })
    }
    if (toplu) return undefined
    const guncel = await this.sorgula({ id: idler } as unknown as Kosul<K>)
    return typeof id === 'number' ? guncel[0] : guncel
  }
  /**
   * For a record that was made anew as a whole: it takes the place of all that is stored of it. Answers nothing when
   * there is none.
   */
  async guncelle(kayit: K, toplu?: Toplu): Promise<K | undefined> {
    return (await this.guncelleListe([kayit], toplu))[0]
  }
  guncelleListe(kayitlar: readonly K[], toplu?: Toplu): Promise<K[]> {
    return this.#kaydet('guncelle', kayitlar, toplu)
  }
  async #kaydet(islem: 'ekle' | 'guncelle', kayitlar: readonly K[], toplu?: Toplu): Promise<K[]> {
    const { harf } = this.#tablo
    const damgalilar = kayitlar.map(kayit =>
      damgala(this.#tablo, kayit as TemelKayit as HamKayit, islem),
    )
    const yazilan = await this.#yaz(toplu, { tablo: harf, islem, kayitlar: damgalilar })
    return damgalilar.filter(({ id }) => yazilan?.has(id) ?? true) as unknown as K[]
  }

  /** Answers whether there was such a record. */
  sil(kayit: K, toplu?: Toplu): Promise<boolean> {
    return this.silListe([kayit], toplu)
  }
  async silListe(kayitlar: readonly K[], toplu?: Toplu): Promise<boolean> {
    const { harf } = this.#tablo
    const idler = kayitlar.map(({ id }) => id)
    const listedekiler = listeleri(this.#tablo)
      .filter(({ silinen }) => silinen === 'listedekiler')
      .map(({ ait, bag, liste }): Yazma => {
        const aitler = kayitlar.flatMap(
          kayit => ((kayit as TemelKayit as HamKayit)[liste] as readonly HamKayit[]) ?? [],
        )
        // Not what has come to another owner since.
        const baglar = Object.fromEntries(Object.keys(bag).map(alan => [alan, idler]))
        const id = aitler.map(ait => ait.id)
        return { tablo: ait.harf, islem: 'sil', kosul: { ...baglar, id } }
      })
    const sahipler: Yazma = { tablo: harf, islem: 'sil', kosul: { id: idler } }
    const silinen = await this.#yaz(toplu, ...listedekiler, sahipler)
    return idler.every(id => silinen?.has(id) ?? true)
  }
  /** Deletes these rows alone, without what they own and without a word to the sync. */
  async silKosullu(kosul: Kosul<K> = {}, toplu?: Toplu): Promise<boolean> {
    const silinen = await this.#yaz(toplu, { tablo: this.#tablo.harf, islem: 'silKosullu', kosul })
    return silinen?.size !== 0
  }

  /** Answers the ids of the last write, or nothing when it waits for others. */
  async #yaz(toplu: Toplu | undefined, ...yazmalar: readonly Yazma[]) {
    const hepsi = toplu ?? new Toplu(this.#db)
    hepsi.yaz(...yazmalar)
    return toplu ? undefined : new Set((await hepsi.uygula()).at(-1))
  }
}
