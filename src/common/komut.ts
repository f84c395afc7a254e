import { makeAutoObservable, runInAction, when } from 'mobx'
import { yazi } from '../i18n/metinler'
import { hataKaydet, Iptal, iptalHatasiMi, Uyari } from './hatalar'
import { gezgin } from './katmanlar/katman'
import { sabitMetin } from './sabitMetinler'
import { hataMesajiGoster, uyariGoster } from './sorular/bildirimler'

/** A command at work: what its busy layer shows, and whether the teacher has cancelled it. */
export class Calisma {
  ilerleme = ''
  iptalEdildi = false
  readonly iptalEdilebilir: boolean
  constructor(
    readonly etiket: string,
    iptalEdilebilir: boolean,
  ) {
    this.iptalEdilebilir = iptalEdilebilir
    makeAutoObservable(this, { etiket: false, iptalEdilebilir: false }, { autoBind: true })
  }
  ilerlemeYaz(metin: string): void {
    this.ilerleme = metin
  }
  iptalEt(): void {
    this.iptalEdildi = true
    this.#denetci.abort()
  }
  readonly #denetci = new AbortController()
  /** For what can be broken off, such as a request. */
  get sinyal(): AbortSignal {
    return this.#denetci.signal
  }
  /** To be called between two steps of long work: ends it here if it was cancelled. */
  devam(): void {
    if (this.iptalEdildi) throw new Iptal()
  }
  #sonAra = 0
  /** The same for long work of the page itself: it also lets the screen be drawn. */
  async araVer(): Promise<void> {
    if (performance.now() - this.#sonAra > 50) {
      await new Promise(bitti => setTimeout(bitti))
      this.#sonAra = performance.now()
    }
    this.devam()
  }
  /** Waits for what may never answer; a cancel ends the waiting. */
  async bekle<T>(is: Promise<T>): Promise<T> {
    const iptal = when(() => this.iptalEdildi)
    await Promise.race([is, iptal]).finally(iptal.cancel)
    this.devam()
    return is
  }
}

type Is<T> = (calisma: Calisma) => Promise<T>

/**
 * Runs what a tap asked for. Shows that the app is busy and always ends that, logs an error once and
 * tells the teacher. Meanwhile no tap reaches the screen; see `dokunusSuzgeci`.
 */
export const komut = <T>(
  etiket: string,
  is: Is<T>,
  secenek?: { iptalEdilebilir?: boolean },
): Promise<T | undefined> =>
  calistir(
    etiket,
    calisma => gezgin.kapananlariBekle(calisma)?.then(() => is(calisma)) ?? is(calisma),
    secenek,
  )

/** The same for what puts nothing before the teacher: it waits for no closed screen. */
export async function calistir<T>(
  etiket: string,
  is: Is<T>,
  { iptalEdilebilir = false } = {},
): Promise<T | undefined> {
  const katman = gezgin.ust
  const calisma = new Calisma(etiket, iptalEdilebilir)
  runInAction(() => katman?.calismalar.push(calisma))
  try {
    return await is(calisma)
  } catch (hata) {
    hatayiGoster(hata, etiket)
    return undefined
  } finally {
    runInAction(() => katman?.calismalar.remove(calisma))
  }
}

/** What becomes of an error that ends a command, or other work that a tap has begun. */
export function hatayiGoster(hata: unknown, etiket: string): void {
  if (iptalHatasiMi(hata)) return
  if (hata instanceof Uyari) {
    const goster = hata.tur === 'hata' ? hataMesajiGoster : uyariGoster
    goster(hata.message)
    return
  }
  hataKaydet(hata, etiket)
  const name = (hata as Error)?.name
  if (name === 'NetworkError') uyariGoster(yazi('internetBaglantisiYok'))
  else if (name === 'QuotaExceededError') hataMesajiGoster(sabitMetin('telefonDolu'))
  else hataMesajiGoster(yazi('islemGerceklestirilemedi'))
}
