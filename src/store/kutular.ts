import { type IDBPDatabase, openDB, unwrap } from 'idb'
import { createAtom } from 'mobx'
import { kayitOku, kayitYaz } from './bayt'
import { type KayitAdi, type KutuKaydi, kayitTurleri } from './kayitTurleri'

type Anahtar = number | string

let depo: IDBPDatabase | undefined
let acilis: Promise<void> | undefined

/** Told of every record that could not be read or written; the app sets it at its start. */
export const kutuHatasi: { bildir: (hata: unknown, kutu: string) => void } = {
  bildir: console.error,
}

function acikDepo() {
  if (!depo) throw new Error('The boxes are not open')
  return depo
}

/** A box on the disk: each record is read when it is asked for. */
export class DiskKutusu<A extends KayitAdi> {
  readonly #ad: A
  readonly #kutu: string
  constructor(ad: A) {
    this.#ad = ad
    this.#kutu = kayitTurleri[ad].kutu
  }
  async getir(anahtar: Anahtar): Promise<KutuKaydi<A> | undefined> {
    const baytlar: Uint8Array | undefined = await acikDepo().get(this.#kutu, anahtar)
    return baytlar && kayitOku(this.#ad, baytlar)
  }
  async ekle(kayit: KutuKaydi<A>): Promise<number> {
    return (await acikDepo().add(this.#kutu, kayitYaz(this.#ad, kayit))) as number
  }
  async koy(anahtar: Anahtar, kayit: KutuKaydi<A>): Promise<void> {
    await acikDepo().put(this.#kutu, kayitYaz(this.#ad, kayit), anahtar)
  }
  /** Adds all or none. */
  async ekleHepsi(kayitlar: readonly KutuKaydi<A>[]): Promise<void> {
    const islem = acikDepo().transaction(this.#kutu, 'readwrite')
    // Not a promise for each: there may be thousands.
    const depo = unwrap(islem.store)
    for (const kayit of kayitlar) depo.add(kayitYaz(this.#ad, kayit))
    await islem.done
  }
  async sil(anahtar: Anahtar | IDBKeyRange): Promise<void> {
    await acikDepo().delete(this.#kutu, anahtar)
  }
  async liste(): Promise<KutuKaydi<A>[]> {
    return (await acikDepo().getAll(this.#kutu)).flatMap(baytlar => this.oku(baytlar) ?? [])
  }
  /** All records with their keys, in steps: going through a long box must not hold up the page. */
  async *parcalar(): AsyncGenerator<[number, KutuKaydi<A>][]> {
    for (let son = 0; ; ) {
      const { store } = acikDepo().transaction(this.#kutu)
      const aralik = IDBKeyRange.lowerBound(son, true)
      const [anahtarlar, degerler] = await Promise.all([
        store.getAllKeys(aralik, 500) as Promise<number[]>,
        store.getAll(aralik, 500),
      ])
      if (anahtarlar.length === 0) return
      yield anahtarlar.flatMap((anahtar, i) => {
        const kayit = this.oku(degerler[i])
        return kayit ? [[anahtar, kayit]] : []
      })
      son = anahtarlar.at(-1)!
    }
  }
  /** A record that can't be read stays where it is and costs only itself. */
  oku(baytlar: Uint8Array): KutuKaydi<A> | undefined {
    try {
      return kayitOku(this.#ad, baytlar)
    } catch (hata) {
      kutuHatasi.bildir(hata, this.#kutu)
      return undefined
    }
  }
}

/** A box in memory: the next read sees what was just written, the disk follows. */
export class BellekKutusu<A extends KayitAdi> {
  readonly #kutu: string
  readonly #disk: DiskKutusu<A>
  readonly #degisim
  #kayitlar = new Map<number, KutuKaydi<A>>()
  #sonAnahtar = 0
  /** Counts the fillings from the disk, for those who keep an index of the records. */
  yuklemeNo = 0

  constructor(ad: A) {
    this.#kutu = kayitTurleri[ad].kutu
    this.#disk = new DiskKutusu(ad)
    this.#degisim = createAtom(this.#kutu)
  }
  async yukle() {
    const islem = acikDepo().transaction(this.#kutu)
    const [anahtarlar, degerler] = await Promise.all([
      islem.store.getAllKeys(),
      islem.store.getAll(),
      islem.done,
    ])
    this.#kayitlar = new Map()
    anahtarlar.forEach((anahtar, i) => {
      const kayit = this.#disk.oku(degerler[i]!)
      if (kayit) this.#kayitlar.set(anahtar as number, kayit)
    })
    this.#sonAnahtar = (anahtarlar.at(-1) as number | undefined) ?? 0
    this.yuklemeNo++
    this.#degisim.reportChanged()
  }
  #yaz(yazma: Promise<unknown>) {
    this.#degisim.reportChanged()
    yazma.catch(hata => kutuHatasi.bildir(hata, this.#kutu))
  }
  get sonrakiAnahtar(): number {
    return this.#sonAnahtar + 1
  }
  ekle(kayit: KutuKaydi<A>): number {
    const anahtar = this.sonrakiAnahtar
    this.koy(anahtar, kayit)
    return anahtar
  }
  koy(anahtar: number, kayit: KutuKaydi<A>): void {
    this.#kayitlar.set(anahtar, kayit)
    this.#sonAnahtar = Math.max(this.#sonAnahtar, anahtar)
    this.#yaz(this.#disk.koy(anahtar, kayit))
  }
  sil(anahtar: number): void {
    if (this.#kayitlar.delete(anahtar)) this.#yaz(this.#disk.sil(anahtar))
  }
  /** Makes the running reaction depend on this box. */
  izle(): void {
    this.#degisim.reportObserved()
  }
  getir(anahtar: number): KutuKaydi<A> | undefined {
    this.izle()
    return this.#kayitlar.get(anahtar)
  }
  /** [key, record] in ascending order of the keys. */
  get kayitlar(): [number, KutuKaydi<A>][] {
    this.izle()
    return [...this.#kayitlar].sort(([a], [b]) => a - b)
  }
  get ilk(): KutuKaydi<A> | undefined {
    return this.kayitlar[0]?.[1]
  }
}

export const kutular = {
  ay: new BellekKutusu('AyarKaydi'),
  lg: new DiskKutusu('GunlukKaydi'),
  ms: new BellekKutusu('MesajKaydi'),
  sl: new DiskKutusu('SilinenKayit'),
  ch: new BellekKutusu('CihazKaydi'),
  kl: new BellekKutusu('KullaniciKaydi'),
  dl: new BellekKutusu('YerelKaydi'),
  gs: new BellekKutusu('GorulenOgreticiKaydi'),
  rf: new BellekKutusu('RaporFontKaydi'),
  md: new DiskKutusu('MesajEkiKaydi'),
  ogr: new DiskKutusu('OgreticiDosyaKaydi'),
}

async function ac() {
  const yeni = await openDB('velmora', 1, {
    upgrade(db) {
      for (const { kutu } of Object.values(kayitTurleri))
        db.createObjectStore(kutu, { autoIncrement: true })
    },
    terminated() {
      depo = acilis = undefined
    },
  })
  depo = yeni
  try {
    await Promise.all(
      Object.values(kutular).map(kutu => (kutu instanceof BellekKutusu ? kutu.yukle() : undefined)),
    )
  } catch (hata) {
    depo = undefined
    yeni.close()
    throw hata
  }
}

/** All callers share one opening; after a failure the next call tries again. */
export function kutuDeposunuBaslat(): Promise<void> {
  acilis ??= ac().catch(hata => {
    acilis = undefined
    throw hata
  })
  return acilis
}
