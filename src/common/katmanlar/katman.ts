import { makeAutoObservable, observable, reaction, when } from 'mobx'
import type { FunctionComponent } from 'react'
import { geriTusunuDinle } from '../../platform/gecmis'
import { isciCalisiyorMu } from '../../platform/isci'
import { yaziliyorMu, yazmalariBekle } from '../../store/yazmalar'
import { Iptal } from '../hatalar'
import type { Calisma } from '../komut'

export interface EkranOzellikleri<A, S> {
  arguman: A
  /** Closes the screen and answers whoever opened it. */
  cevapla: (sonuc: S | undefined) => void
  /** Closes the screen without an answer, whatever it is called with: no event passes as a yes. */
  kapat: () => void
}
export type Ekran<A = undefined, S = void> = FunctionComponent<EkranOzellikleri<A, S>>
/** A screen whose code is loaded when it is first opened. */
export interface TembelEkran<A = undefined, S = void> {
  /** Its name in `ekranlar`. */
  ad?: string
  yukle: () => Promise<{ default: Ekran<A, S> }>
  /** Leaves the screen below in sight. */
  pencere?: true
}
/** Seconds without any work of the app, after which a closed screen's command is given up. */
const SABIR = 3

/**
 * Goes on when no command of these layers is at work any more: at once if there is none. The app's own work is
 * waited for as long as it takes, but the phone may never answer, as a share sheet that was left.
 */
function bitince(katmanlar: readonly Katman[], devam: () => void) {
  const bitti = () => katmanlar.every(({ calismalar }) => calismalar.length === 0)
  if (bitti()) return devam()
  let sabir = SABIR
  const bitir = () => {
    clearInterval(bakis)
    izleme()
    devam()
  }
  const izleme = when(bitti, bitir)
  const bakis = setInterval(() => {
    sabir = isciCalisiyorMu() ? SABIR : sabir - 1
    if (sabir === 0) bitir()
  }, 1000)
}

// biome-ignore lint/suspicious/noExplicitAny: the stack holds screens of every kind
type HerEkran = Ekran<any, any>

export class Katman {
  static #sonNo = 0
  readonly no = ++Katman.#sonNo
  readonly Bilesen: HerEkran
  readonly arguman: unknown
  /** A window leaves the screen below in sight. */
  readonly pencere: boolean
  readonly cevapla: (sonuc: unknown) => void
  readonly kapat = (): void => this.cevapla(undefined)
  /** Commands at work on this layer; see `komut`. */
  readonly calismalar = observable.array<Calisma>([], { deep: false })
  /** What the back key does before it closes the layer, the innermost first; true when that was all. */
  readonly geriIsleyiciler: (() => boolean)[] = []

  constructor(Bilesen: HerEkran, arguman: unknown, pencere: boolean, cevap: (s: unknown) => void) {
    this.Bilesen = Bilesen
    this.arguman = arguman
    this.pencere = pencere
    this.cevapla = sonuc => {
      gezgin.cikar(this)
      // What its commands still ask for would pass for a wish of whoever opened it.
      bitince([this], () => cevap(sonuc))
    }
  }
}

class Gezgin {
  katmanlar: readonly Katman[] = []
  #kapananlar: readonly Katman[] = []
  /** Commands that have waited for those of closed screens. */
  readonly #bekleyenler = new WeakSet<Calisma>()
  #dokunusta = false
  #yazilinca: Katman | undefined
  constructor() {
    makeAutoObservable(this, {}, { deep: false })
  }
  get ust(): Katman | undefined {
    return this.katmanlar.at(-1)
  }
  /** Nothing is typed, stored or made: the first screen stands alone. */
  get bosta(): boolean {
    return this.katmanlar.length === 1 && this.ust!.calismalar.length === 0
  }
  /** How often the back key has something to do here. On the first screen that is to cancel what loads. */
  get derinlik(): number {
    const [ilk, ...ustundekiler] = this.katmanlar
    const iptalVar = ilk?.calismalar.some(c => c.iptalEdilebilir && !c.iptalEdildi)
    return ustundekiler.length || Number(iptalVar ?? false)
  }
  /** Layers below this index are covered by a whole screen. */
  get ilkGorunen(): number {
    return this.katmanlar.findLastIndex(katman => !katman.pencere)
  }
  ac(Bilesen: HerEkran, arguman: unknown, pencere: boolean): Promise<unknown> {
    return new Promise(cevap => {
      this.katmanlar = [...this.katmanlar, new Katman(Bilesen, arguman, pencere, cevap)]
    })
  }
  cikar(katman: Katman): void {
    for (const calisma of katman.calismalar) calisma.iptalEt()
    this.#kapananlar = [...this.#kapananlar, katman]
    this.katmanlar = this.katmanlar.filter(k => k !== katman)
  }
  /** To be called with each tap: what it opens at once is meant. */
  dokunuldu(): void {
    this.#dokunusta = true
    setTimeout(() => {
      this.#dokunusta = false
    })
  }
  /**
   * To be called when a command begins. One that a tap asked for waits for those of closed screens, so that these
   * alone can ask for anything meanwhile.
   */
  kapananlariBekle(calisma: Calisma): Promise<unknown> | undefined {
    const kapananlar = this.#calisanKapananlar()
    if (!this.#dokunusta || kapananlar.length === 0) return undefined
    const bittiler = new Promise<void>(devam => bitince(kapananlar, devam))
    return calisma.bekle(bittiler).then(() => this.#bekleyenler.add(calisma))
  }
  #calisanKapananlar() {
    this.#kapananlar = this.#kapananlar.filter(({ calismalar }) => calismalar.length > 0)
    return this.#kapananlar
  }
  /**
   * To be called before anything is put before the teacher: a window, a screen, the share sheet. Ends what a
   * closed screen still had under way: while that goes on, only a tap can ask for anything, or a command that has
   * waited in vain.
   */
  acmayiDenetle(): void {
    const sahipli = this.#dokunusta || this.ust?.calismalar.some(c => this.#bekleyenler.has(c))
    if (!sahipli && this.#calisanKapananlar().length > 0) throw new Iptal()
  }
  /**
   * The back key: cancels what can be cancelled, or else closes the topmost layer, which counts as no answer.
   * What is being stored is waited for, nothing else. The first screen stays.
   */
  geri(): void {
    const { ust } = this
    if (!ust) return
    const iptalEdilecek = ust.calismalar.findLast(c => c.iptalEdilebilir && !c.iptalEdildi)
    if (iptalEdilecek) iptalEdilecek.iptalEt()
    else if (ust.calismalar.length > 0 && yaziliyorMu()) void this.#yazilincaGeri(ust)
    else if (ust.geriIsleyiciler.some(isleyici => isleyici())) return
    else if (this.katmanlar.length > 1) ust.kapat()
  }
  async #yazilincaGeri(katman: Katman) {
    if (this.#yazilinca === katman) return
    this.#yazilinca = katman
    await yazmalariBekle()
    this.#yazilinca = undefined
    if (this.ust === katman) this.geri()
  }
  /** Closes all screens but the first. */
  ilkEkranaDon(): void {
    for (const katman of this.katmanlar.slice(1).toReversed()) katman.kapat()
  }
  /** Puts one screen in place of all others. */
  bastanBasla(ekran: Ekran): void {
    for (const katman of this.katmanlar.toReversed()) katman.kapat()
    void this.ac(ekran, undefined, false)
  }
  geriTusunuBaslat(): void {
    const { esitle } = geriTusunuDinle(
      () => this.derinlik,
      () => this.geri(),
    )
    reaction(() => this.derinlik, esitle, { fireImmediately: true })
  }
}
export const gezgin = new Gezgin()
