import { autorun, makeAutoObservable, runInAction, when } from 'mobx'
import { Kaynak } from '../store/degisimler'
import { hataKaydet, iptalHatasiMi } from './hatalar'
import { gezgin, type Katman } from './katmanlar/katman'

/**
 * What a screen reads: the value, or why there is none. Begins at once. Of two readings the later one wins, also
 * when the first one ends last. When records that it was read from change, it is read anew by itself: once its
 * screen lies on top and has no command at work.
 */
export class Okuma<T> {
  /** Undefined until it was read, and after a failure: what was read before may no longer be true. */
  deger: T | undefined
  hata: unknown
  suruyor = false
  /** How many readings have brought a value. */
  okunma = 0
  /** The last reading began by itself: whoever shows it leaves all in its place. */
  kendiliginden = false
  #sonNo = 0
  #kaynak = new Kaynak()
  /**
   * What `oku` hands to its argument is shown until the reading ends. One that begins something to be worked on, as
   * an editor does, must not be `tazelenir`.
   */
  constructor(
    readonly oku: (goster: (ilkDeger: T) => void) => Promise<T>,
    { tazelenir = true } = {},
  ) {
    makeAutoObservable(this, { oku: false }, { deep: false, autoBind: true })
    void this.yenile()
    const katman = gezgin.ust
    if (katman && tazelenir) this.#tazeTut(katman)
  }
  #tazeTut(katman: Katman) {
    autorun(
      izleme => {
        if (!gezgin.katmanlar.includes(katman)) izleme.dispose()
        else if (katman === gezgin.ust && katman.calismalar.length === 0 && this.#eskidi)
          runInAction(() => void this.#oku(true))
      },
      // Whoever has stored something takes it up first; see `degistir`.
      { scheduler: devam => setTimeout(devam) },
    )
  }

  get okundu(): boolean {
    return this.okunma > 0 && this.hata === undefined
  }

  get #eskidi() {
    return this.okundu && !this.suruyor && this.#kaynak.degisimler > 0
  }
  /** Reads anew. A failure is logged and stands in `hata`. */
  yenile(): Promise<void> {
    return this.#oku(false)
  }
  /** Reads anew only if what it was read from has changed. */
  async tazele(): Promise<void> {
    await when(() => !this.suruyor)
    if (this.#eskidi) await this.#oku(true)
  }
  async #oku(kendiliginden: boolean) {
    const no = ++this.#sonNo
    this.#kaynak = new Kaynak()
    runInAction(() => Object.assign(this, { suruyor: true, kendiliginden }))
    try {
      const deger = await this.#kaynak.oku(() =>
        this.oku(ilkDeger => this.#al(no, { deger: ilkDeger, suruyor: true })),
      )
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
    this.#kaynak.birDegisimAlindi()
  }
}
