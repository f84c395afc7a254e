import { makeAutoObservable, runInAction, when } from 'mobx'
import { hataKaydet, iptalHatasiMi } from './hatalar'

/**
 * What a screen reads: the value, or why there is none. Begins at once. Of two readings the later one wins, also
 * when the first one ends last.
 */
export class Okuma<T> {
  /** Undefined until it was read, and after a failure: what was read before may no longer be true. */
  deger: T | undefined
  hata: unknown
  suruyor = false
  /** How many readings have brought a value. */
  okunma = 0
  #sonNo = 0
  /** What `oku` hands to its argument is shown until the reading ends. */
  constructor(readonly oku: (goster: (ilkDeger: T) => void) => Promise<T>) {
    makeAutoObservable(this, { oku: false }, { deep: false, autoBind: true })
    void this.yenile()
  }

  get okundu(): boolean {
    return this.okunma > 0 && this.hata === undefined
  }

  /** Reads anew. A failure is logged and stands in `hata`. */
  async yenile(): Promise<void> {
    const no = ++this.#sonNo
    this.suruyor = true
    try {
      const deger = await this.oku(ilkDeger => this.#al(no, { deger: ilkDeger, suruyor: true }))
      this.#al(no, { deger, suruyor: false })
    } catch (hata) {
      if (!iptalHatasiMi(hata)) hataKaydet(hata, 'Okuma')
      this.#al(no, { deger: undefined, hata, suruyor: false })
    }
  }
  #al(no: number, sonuc: Pick<this, 'deger' | 'suruyor'> & { hata?: unknown }) {
    if (no !== this.#sonNo) return
    const okunma = 'hata' in sonuc ? this.okunma : this.okunma + 1
    runInAction(() => Object.assign(this, { hata: undefined, okunma }, sonuc))
  }

  /** The value, once it is there. A reading that has failed is tried once more. */
  async bekle(): Promise<T> {
    if (!this.suruyor && !this.okundu) void this.yenile()
    await when(() => !this.suruyor)
    if (!this.okundu) throw this.hata
    return this.deger as T
  }

  /** Takes up what was stored meanwhile, without reading all of it again. */
  degistir(degistir: (deger: T) => T): void {
    // A reading that is under way may have missed it.
    if (this.suruyor || !this.okundu) void this.yenile()
    if (this.okundu) this.deger = degistir(this.deger as T)
  }
}
