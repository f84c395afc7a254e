import { makeAutoObservable } from 'mobx'
import { yazi } from '../../i18n/metinler'
import { type Ses, sesCal } from '../sesler'

/** Colour, title and icon of each kind stand with its view. */
export type BildirimTuru = 'basarili' | 'bilgi' | 'uyari' | 'hata'
export interface Bildirim {
  no: number
  tur: BildirimTuru
  mesaj: string
}
const SURE = 3000
const SESLER: Record<BildirimTuru, Ses> = {
  basarili: 'olumlu',
  bilgi: 'olumlu',
  uyari: 'uyari',
  hata: 'uyari',
}

/** One notice at a time, each for its full time. */
class BildirimKuyrugu {
  kuyruk: readonly Bildirim[] = []
  #sonNo = 0
  #sayac: ReturnType<typeof setTimeout> | undefined
  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  get gorunen(): Bildirim | undefined {
    return this.kuyruk[0]
  }
  ekle(tur: BildirimTuru, mesaj: string): void {
    const yeni = { no: ++this.#sonNo, tur, mesaj }
    // Of forty students saved one after the other, each is said to be saved, but not for two minutes.
    const ayni = this.kuyruk.findIndex(
      b => tur === 'basarili' && b.tur === tur && b.mesaj === mesaj,
    )
    this.kuyruk = ayni < 0 ? [...this.kuyruk, yeni] : this.kuyruk.with(ayni, yeni)
    if (this.gorunen === yeni) this.#say()
  }
  kapat(): void {
    clearTimeout(this.#sayac)
    this.kuyruk = this.kuyruk.slice(1)
    if (this.gorunen) this.#say()
  }
  /** For another screen: what was said about the one before goes. Errors keep their turn and their time. */
  yeniEkran(): void {
    const { gorunen } = this
    this.kuyruk = this.kuyruk.filter(({ tur }) => tur === 'hata')
    if (this.gorunen === gorunen) return
    clearTimeout(this.#sayac)
    if (this.gorunen) this.#say()
  }
  temizle(): void {
    this.kuyruk = []
    clearTimeout(this.#sayac)
  }
  #say(): void {
    clearTimeout(this.#sayac)
    this.#sayac = setTimeout(this.kapat, SURE)
  }
}
export const bildirimler = new BildirimKuyrugu()

/** What a window that opens leaves free above it: a notice that is seen comes to lie there. */
export const bildirimPayi = (): string => (bildirimler.gorunen ? '5.25rem' : '24px')

/** The sound comes when the notice is asked for, not when its turn comes. */
function mesajGoster(tur: BildirimTuru, mesaj: string, sesli = true): void {
  bildirimler.ekle(tur, mesaj)
  if (sesli) sesCal(SESLER[tur])
}
export const olumluMesajGoster = (mesaj: string, { sesli = true } = {}): void =>
  mesajGoster('basarili', mesaj, sesli)
export const bilgiMesajiGoster = (mesaj: string): void => mesajGoster('bilgi', mesaj)
export const uyariGoster = (mesaj: string): void => mesajGoster('uyari', mesaj)
export const hataMesajiGoster = (mesaj: string): void => mesajGoster('hata', mesaj)

/** Deleting has a sound of its own. */
export function silindiMesajiGoster(): void {
  olumluMesajGoster(yazi('silindi'), { sesli: false })
  sesCal('silindi')
}
