import { type IDBPDatabase, openDB, unwrap } from 'idb'
import { createAtom } from 'mobx'
import { girdiOku, girdiYaz } from './bayt'
import { type Girdi, type KutuAdi, kutuTurleri } from './kutuTurleri'

type Anahtar = number | string

/** Told of what could not be read or written; the app sets it at its start. */
export const kutuHatasi: Record<'okunamadi' | 'yazilamadi', (hata: unknown, kutu: string) => void> =
  { okunamadi: console.error, yazilamadi: console.error }

/** How a browser says that it has closed the store, as it may while the app lies in the background. */
const KAPANDI = ['InvalidStateError', 'AbortError', 'UnknownError']

let acilis: Promise<IDBPDatabase> | undefined
/** Before the first start another tab may still be writing. */
let basladi = false

async function depoyla<T>(is: (depo: IDBPDatabase) => Promise<T>): Promise<T> {
  if (!basladi) throw new Error('The boxes are not open')
  const suren = depoAc()
  try {
    return await is(await suren)
  } catch (hata) {
    if (!KAPANDI.includes((hata as Error).name)) throw hata
    if (acilis === suren) acilis = undefined
    return is(await depoAc())
  }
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
    const baytlar: Uint8Array | undefined = await depoyla(depo => depo.get(this.#kutu, anahtar))
    return baytlar && girdiOku(this.#ad, baytlar)
  }
  async ekle(girdi: Girdi<A>): Promise<number> {
    const baytlar = girdiYaz(this.#ad, girdi)
    return (await depoyla(depo => depo.add(this.#kutu, baytlar))) as number
  }
  async koy(anahtar: Anahtar, girdi: Girdi<A>): Promise<void> {
    const baytlar = girdiYaz(this.#ad, girdi)
    await depoyla(depo => depo.put(this.#kutu, baytlar, anahtar))
  }
  /** Adds all or none. */
  ekleHepsi(girdiler: readonly Girdi<A>[]): Promise<void> {
    return depoyla(async depo => {
      const islem = depo.transaction(this.#kutu, 'readwrite')
      // Not a promise for each: there may be thousands.
      const kutu = unwrap(islem.store)
      for (const girdi of girdiler) kutu.add(girdiYaz(this.#ad, girdi))
      await islem.done
    })
  }
  async sil(anahtar: Anahtar | IDBKeyRange): Promise<void> {
    await depoyla(depo => depo.delete(this.#kutu, anahtar))
  }
  async liste(): Promise<Girdi<A>[]> {
    const baytlar: Uint8Array[] = await depoyla(depo => depo.getAll(this.#kutu))
    return baytlar.flatMap(girdi => oku(this.#ad, girdi) ?? [])
  }
  /** All entries with their keys, in steps: going through a long box must not hold up the page. */
  async *parcalar(): AsyncGenerator<[number, Girdi<A>][]> {
    for (let son = 0; ; ) {
      const parca = await depoyla(depo =>
        girdileriOku(depo, this.#ad, IDBKeyRange.lowerBound(son, true), 500),
      )
      if (parca.sonAnahtar === 0) return
      yield parca.girdiler
      son = parca.sonAnahtar
    }
  }
}

/** An entry that can't be read stays where it is and costs only itself. */
function oku<A extends KutuAdi>(ad: A, baytlar: Uint8Array): Girdi<A> | undefined {
  try {
    return girdiOku(ad, baytlar)
  } catch (hata) {
    kutuHatasi.okunamadi(hata, kutuTurleri[ad].kutu)
    return undefined
  }
}

async function girdileriOku<A extends KutuAdi>(
  depo: IDBPDatabase,
  ad: A,
  aralik?: IDBKeyRange,
  adet?: number,
) {
  const { store } = depo.transaction(kutuTurleri[ad].kutu)
  const [anahtarlar, degerler] = await Promise.all([
    store.getAllKeys(aralik, adet) as Promise<number[]>,
    store.getAll(aralik, adet),
  ])
  const girdiler = anahtarlar.flatMap((anahtar, i): [number, Girdi<A>][] => {
    const girdi = oku(ad, degerler[i])
    return girdi ? [[anahtar, girdi]] : []
  })
  return { girdiler, sonAnahtar: anahtarlar.at(-1) ?? 0 }
}

/** A box in memory: the next read sees what was just written, the disk follows. */
export class BellekKutusu<A extends KutuAdi> {
  readonly #ad: A
  readonly #kutu: string
  readonly #degisim
  #girdiler = new Map<number, Girdi<A>>()
  #sonAnahtar = 0
  readonly #yukleme
  #yuklemeNo = 0
  /** What the disk doesn't have yet, by key; nothing for what is deleted. */
  #yazilacaklar = new Map<number, Uint8Array | undefined>()

  constructor(ad: A) {
    this.#ad = ad
    this.#kutu = kutuTurleri[ad].kutu
    this.#degisim = createAtom(this.#kutu)
    this.#yukleme = createAtom(this.#kutu)
  }
  yukle(): Promise<void> {
    return depoyla(depo => this.doldur(depo))
  }
  async doldur(depo: IDBPDatabase): Promise<void> {
    const { girdiler, sonAnahtar } = await girdileriOku(depo, this.#ad)
    this.#girdiler = new Map(girdiler)
    this.#sonAnahtar = sonAnahtar
    this.#yuklemeNo++
    this.#yukleme.reportChanged()
    this.#degisim.reportChanged()
  }
  /** Brings the disk up to date, also with what could not be written before. */
  async diskeYaz(): Promise<void> {
    try {
      await depoyla(depo => this.#yaz(depo))
    } catch (hata) {
      kutuHatasi.yazilamadi(hata, this.#kutu)
    }
  }
  async #yaz(depo: IDBPDatabase) {
    const giden = this.#yazilacaklar
    if (giden.size === 0) return
    this.#yazilacaklar = new Map()
    try {
      const islem = depo.transaction(this.#kutu, 'readwrite')
      const kutu = unwrap(islem.store)
      for (const [anahtar, baytlar] of giden)
        if (baytlar) kutu.put(baytlar, anahtar)
        else kutu.delete(anahtar)
      await islem.done
    } catch (hata) {
      // Not what was sent: of two writes that failed, the older one may come back last.
      for (const anahtar of giden.keys()) this.#yazilacaklar.set(anahtar, this.#baytlari(anahtar))
      throw hata
    }
  }
  #baytlari(anahtar: number) {
    const girdi = this.#girdiler.get(anahtar)
    return girdi && girdiYaz(this.#ad, girdi)
  }
  #degisti(anahtar: number, baytlar?: Uint8Array) {
    this.#yazilacaklar.set(anahtar, baytlar)
    this.#degisim.reportChanged()
    void this.diskeYaz()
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
    const baytlar = girdiYaz(this.#ad, girdi)
    this.#girdiler.set(anahtar, girdi)
    this.#sonAnahtar = Math.max(this.#sonAnahtar, anahtar)
    this.#degisti(anahtar, baytlar)
  }
  sil(anahtar: number): void {
    if (this.#girdiler.delete(anahtar)) this.#degisti(anahtar)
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
  /** Read by whoever shows messages, see `MesajServis`. */
  mesajlar: new BellekKutusu('mesajlar'),
  silinenler: new DiskKutusu('silinenler'),
  cihaz: new DiskKutusu('cihaz'),
  kullanicilar: new DiskKutusu('kullanicilar'),
  dil: new BellekKutusu('dil'),
  gorulenler: new DiskKutusu('gorulenler'),
  raporFontu: new DiskKutusu('raporFontu'),
  mesajEkleri: new DiskKutusu('mesajEkleri'),
  ogreticiDosyalari: new DiskKutusu('ogreticiDosyalari'),
}
/** Read before home stands. */
const bellektekiler = [kutular.ayarlar, kutular.dil]

async function ac() {
  const depo = await openDB('velmora', 1, {
    upgrade(yeni) {
      for (const { kutu } of Object.values(kutuTurleri))
        yeni.createObjectStore(kutu, { autoIncrement: true })
    },
  })
  try {
    // Opened again, the disk is behind: what is in memory counts.
    for (const kutu of bellektekiler) if (kutu.yuklemeNo > 0) void kutu.diskeYaz()
    await Promise.all(bellektekiler.map(kutu => kutu.yuklemeNo === 0 && kutu.doldur(depo)))
  } catch (hata) {
    depo.close()
    throw hata
  }
  return depo
}

/** All callers share one opening; after a failure the next call tries again. */
function depoAc(): Promise<IDBPDatabase> {
  if (!acilis) {
    const yeni = ac().catch(hata => {
      if (acilis === yeni) acilis = undefined
      throw hata
    })
    acilis = yeni
  }
  return acilis
}

export async function kutuDeposunuBaslat(): Promise<void> {
  await depoAc()
  basladi = true
}

/** Answers when all that was written up to now is on the disk. */
export const kutularYazilinca = (): Promise<void> =>
  depoyla(depo => depo.transaction([...depo.objectStoreNames], 'readwrite').done)
