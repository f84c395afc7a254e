import { observable, runInAction } from 'mobx'
import { hataKaydet } from '../../common/hatalar'
import { ogrenciler } from '../../db/kayitlar'

type Resim = Uint8Array<ArrayBuffer> | null

/** All of a large school would need some 25 MB. */
const EN_FAZLA = 500
/** Rows that only fly past while the list is scrolled are read together. */
const BEKLEME = 30

/** The photos of the rows that were in sight lately. */
export class OgrenciResimleri {
  readonly #resimler = observable.map<number, Resim>({}, { deep: false })
  #istenenler = new Set<number>()

  oku = (id: number): Resim | undefined => this.#resimler.get(id)

  iste(id: number): void {
    if (this.#resimler.has(id)) return
    if (this.#istenenler.size === 0) setTimeout(() => this.#getir(), BEKLEME)
    this.#istenenler.add(id)
  }
  async #getir() {
    const idler = [...this.#istenenler]
    this.#istenenler = new Set()
    try {
      const gelenler = await ogrenciler.resimleriGetir(idler)
      runInAction(() => {
        for (const id of idler) this.#resimler.set(id, gelenler.get(id) ?? null)
        const fazla = Math.max(0, this.#resimler.size - EN_FAZLA)
        for (const id of [...this.#resimler.keys()].slice(0, fazla)) this.#resimler.delete(id)
      })
    } catch (hata) {
      hataKaydet(hata, 'OgrenciResimleri')
    }
  }
  /** Photos may have changed since they were read. */
  unut(): void {
    runInAction(() => this.#resimler.clear())
  }
}
