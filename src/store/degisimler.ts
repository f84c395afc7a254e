import { observable, runInAction } from 'mobx'

/** Which tables each write since the app was opened has changed; without a list it may be any. */
const yazmalar = observable.array<readonly string[] | undefined>([], { deep: false })

/** To be called with each change of stored records. */
export const tablolarDegisti = (tablolar?: readonly string[]): void =>
  runInAction(() => void yazmalar.push(tablolar))

const surenler = new Set<Kaynak>()
let baslayan: Kaynak | undefined

/** To be called with each question to the database. */
export function tabloOkunuyor(tablo: string): void {
  // What a reading asks later on can't be told from what others ask meanwhile.
  for (const kaynak of baslayan ? [baslayan] : surenler) kaynak.tablolar.add(tablo)
}

/** From which tables something was read. */
export class Kaynak {
  readonly tablolar = new Set<string>()
  #gorulen = yazmalar.length

  async oku<T>(oku: () => Promise<T>): Promise<T> {
    surenler.add(this)
    try {
      return await this.#baslat(oku)
    } finally {
      surenler.delete(this)
    }
  }
  #baslat<T>(oku: () => T): T {
    const disarida = baslayan
    baslayan = this
    try {
      return oku()
    } finally {
      baslayan = disarida
    }
  }
  /** How many writes have changed any of it since. */
  get degisimler(): number {
    if (this.tablolar.size === 0) return 0
    return yazmalar
      .slice(this.#gorulen)
      .filter(yazilan => yazilan?.some(tablo => this.tablolar.has(tablo)) ?? true).length
  }
  /** To be called when whoever has read it knows what one write has changed. */
  birDegisimAlindi(): void {
    if (this.degisimler === 1) this.#gorulen = yazmalar.length
  }
}
