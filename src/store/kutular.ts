import { type IDBPDatabase, openDB, unwrap } from 'idb'
import { createAtom } from 'mobx'
import { girdiOku, girdiYaz } from './bayt'
import { type Girdi, type KutuAdi, kutuTurleri } from './kutuTurleri'

type Anahtar = number | string

let depo: IDBPDatabase | undefined
let acilis: Promise<void> | undefined

/** Told of every entry that could not be read or written; the app sets it at its start. */
export const kutuHatasi: { bildir: (hata: unknown, kutu: string) => void } = {
  bildir: console.error,
}

function acikDepo() {
  if (!depo) throw new Error('The boxes are not open')
  return depo
}

/** A box on the disk: each entry is read when it is asked for. */
export class DiskKutusu<A extends KutuAdi> {
  readonly #ad: A
  readonly #kutu: string
  constructor(ad: A) {
    this.#ad = ad
    this.#kutu = kutuTurleri[ad].kutu
  }
  async getir(anahtar: Anahtar): Promise<Girdi<A> | undefined> {
    const baytlar: Uint8Array | undefined = await acikDepo().get(this.#kutu, anahtar)
    return baytlar && girdiOku(this.#ad, baytlar)
  }
  async ekle(girdi: Girdi<A>): Promise<number> {
    return (await acikDepo().add(this.#kutu, girdiYaz(this.#ad, girdi))) as number
  }
  async koy(anahtar: Anahtar, girdi: Girdi<A>): Promise<void> {
    await acikDepo().put(this.#kutu, girdiYaz(this.#ad, girdi), anahtar)
  }
  /** Adds all or none. */
  async ekleHepsi(girdiler: readonly Girdi<A>[]): Promise<void> {
    const islem = acikDepo().transaction(this.#kutu, 'readwrite')
    // Not a promise for each: there may be thousands.
    const depo = unwrap(islem.store)
    for (const girdi of girdiler) depo.add(girdiYaz(this.#ad, girdi))
    await islem.done
  }
  async sil(anahtar: Anahtar | IDBKeyRange): Promise<void> {
    await acikDepo().delete(this.#kutu, anahtar)
  }
  async liste(): Promise<Girdi<A>[]> {
    return (await acikDepo().getAll(this.#kutu)).flatMap(baytlar => this.oku(baytlar) ?? [])
  }
  /** All entries with their keys, in steps: going through a long box must not hold up the page. */
  async *parcalar(): AsyncGenerator<[number, Girdi<A>][]> {
    for (let son = 0; ; ) {
      const { store } = acikDepo().transaction(this.#kutu)
      const aralik = IDBKeyRange.lowerBound(son, true)
      const [anahtarlar, degerler] = await Promise.all([
        store.getAllKeys(aralik, 500) as Promise<number[]>,
        store.getAll(aralik, 500),
      ])
      if (anahtarlar.length === 0) return
      yield anahtarlar.flatMap((anahtar, i) => {
        const girdi = this.oku(degerler[i])
        return girdi ? [[anahtar, girdi]] : []
      })
      son = anahtarlar.at(-1)!
    }
  }
  /** An entry that can't be read stays where it is and costs only itself. */
  oku(baytlar: Uint8Array): Girdi<A> | undefined {
    try {
      return girdiOku(this.#ad, baytlar)
    } catch (hata) {
      kutuHatasi.bildir(hata, this.#kutu)
      return undefined
    }
  }
}

/** A box in memory: the next read sees what was just written, the disk follows. */
export class BellekKutusu<A extends KutuAdi> {
  readonly #kutu: string
  readonly #disk: DiskKutusu<A>
  readonly #degisim
  #girdiler = new Map<number, Girdi<A>>()
  #sonAnahtar = 0
  readonly #yukleme
  #yuklemeNo = 0

  constructor(ad: A) {
    this.#kutu = kutuTurleri[ad].kutu
    this.#disk = new DiskKutusu(ad)
    this.#degisim = createAtom(this.#kutu)
    this.#yukleme = createAtom(this.#kutu)
  }
  async yukle() {
    const islem = acikDepo().transaction(this.#kutu)
    const [anahtarlar, degerler] = await Promise.all([
      islem.store.getAllKeys(),
      islem.store.getAll(),
      islem.done,
    ])
    this.#girdiler = new Map()
    anahtarlar.forEach((anahtar, i) => {
      const girdi = this.#disk.oku(degerler[i]!)
      if (girdi) this.#girdiler.set(anahtar as number, girdi)
    })
    this.#sonAnahtar = (anahtarlar.at(-1) as number | undefined) ?? 0
    this.#yuklemeNo++
    this.#yukleme.reportChanged()
    this.#degisim.reportChanged()
  }
  #yaz(yazma: Promise<unknown>) {
    this.#degisim.reportChanged()
    yazma.catch(hata => kutuHatasi.bildir(hata, this.#kutu))
  }
  get sonrakiAnahtar(): number {
    return this.#sonAnahtar + 1
  }
  ekle(girdi: Girdi<A>): number {
    const anahtar = this.sonrakiAnahtar
    this.koy(anahtar, girdi)
    return anahtar
  }
  koy(anahtar: number, girdi: Girdi<A>): void {
    this.#girdiler.set(anahtar, girdi)
    this.#sonAnahtar = Math.max(this.#sonAnahtar, anahtar)
    this.#yaz(this.#disk.koy(anahtar, girdi))
  }
  sil(anahtar: number): void {
    if (this.#girdiler.delete(anahtar)) this.#yaz(this.#disk.sil(anahtar))
  }
  /** Counts the fillings from the disk, for those who keep an index of the entries. */
  get yuklemeNo(): number {
    this.#yukleme.reportObserved()
    return this.#yuklemeNo
  }
  /** Makes the running reaction depend on this box. */
  izle(): void {
    this.#degisim.reportObserved()
  }
  getir(anahtar: number): Girdi<A> | undefined {
    this.izle()
    return this.#girdiler.get(anahtar)
  }
  /** [key, entry] in ascending order of the keys. */
  get girdiler(): [number, Girdi<A>][] {
    this.izle()
    return [...this.#girdiler].sort(([a], [b]) => a - b)
  }
  get ilk(): Girdi<A> | undefined {
    return this.girdiler[0]?.[1]
  }
}

export const kutular = {
  ayarlar: new BellekKutusu('ayarlar'),
  gunluk: new DiskKutusu('gunluk'),
  mesajlar: new BellekKutusu('mesajlar'),
  silinenler: new DiskKutusu('silinenler'),
  cihaz: new BellekKutusu('cihaz'),
  kullanicilar: new BellekKutusu('kullanicilar'),
  dil: new BellekKutusu('dil'),
  gorulenler: new BellekKutusu('gorulenler'),
  raporFontu: new BellekKutusu('raporFontu'),
  mesajEkleri: new DiskKutusu('mesajEkleri'),
  ogreticiDosyalari: new DiskKutusu('ogreticiDosyalari'),
}

async function ac() {
  const yeni = await openDB('velmora', 1, {
    upgrade(db) {
      for (const { kutu } of Object.values(kutuTurleri))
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
