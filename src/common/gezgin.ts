import { makeAutoObservable, observable } from 'mobx'
import type { FunctionComponent } from 'react'
import { yazi } from '../i18n/metinler'
import { geriTusunuDinle } from '../platform/gecmis'
import { bilgiMesajiGoster } from './bildirimler'
import type { Calisma } from './komut'

export interface EkranOzellikleri<A, S> {
  arguman: A
  /** Closes the screen and answers whoever opened it; without a value the answer is "nothing". */
  kapat: (sonuc?: S) => void
}
export type Ekran<A = undefined, S = void> = FunctionComponent<EkranOzellikleri<A, S>>
/** A screen whose code is loaded when it is first opened. */
export interface TembelEkran<A = undefined, S = void> {
  yukle: () => Promise<{ default: Ekran<A, S> }>
  /** Leaves the screen below in sight. */
  pencere?: true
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
  readonly kapat: (sonuc?: unknown) => void
  /** Commands at work on this layer; see `komut`. */
  readonly calismalar = observable.array<Calisma>([], { deep: false })
  /** What the back key does before it closes the layer; true when that was all. */
  readonly geriIsleyiciler: (() => boolean)[] = []

  constructor(Bilesen: HerEkran, arguman: unknown, pencere: boolean, cevap: (s: unknown) => void) {
    this.Bilesen = Bilesen
    this.arguman = arguman
    this.pencere = pencere
    this.kapat = sonuc => {
      gezgin.cikar(this)
      cevap(sonuc)
    }
  }
}

class Gezgin {
  katmanlar: readonly Katman[] = []
  #geriTusu: { esitle: () => void } | undefined
  constructor() {
    makeAutoObservable(this, {}, { deep: false })
  }
  get ust(): Katman | undefined {
    return this.katmanlar.at(-1)
  }
  /** Layers below this index are covered by a whole screen. */
  get ilkGorunen(): number {
    return this.katmanlar.findLastIndex(katman => !katman.pencere)
  }
  ac(Bilesen: HerEkran, arguman: unknown, pencere: boolean): Promise<unknown> {
    return new Promise(cevap => {
      this.#degistir([...this.katmanlar, new Katman(Bilesen, arguman, pencere, cevap)])
    })
  }
  cikar(katman: Katman): void {
    this.#degistir(this.katmanlar.filter(k => k !== katman))
  }
  #degistir(katmanlar: readonly Katman[]): void {
    this.katmanlar = katmanlar
    this.#geriTusu?.esitle()
  }
  /** The back key: closes the topmost layer, which counts as no answer. The first screen stays. */
  geri(): void {
    const { ust } = this
    if (!ust || ust.geriIsleyiciler.findLast(isleyici => isleyici())) return
    if (this.katmanlar.length > 1) ust.kapat()
  }
  /** Puts one screen in place of all others. */
  bastanBasla(ekran: Ekran): void {
    for (const katman of this.katmanlar.toReversed()) katman.kapat()
    void this.ac(ekran, undefined, false)
  }
  geriTusunuBaslat(): void {
    this.#geriTusu = geriTusunuDinle(
      () => Math.max(0, this.katmanlar.length - 1),
      () => this.geri(),
    )
    this.#geriTusu.esitle()
  }
}
export const gezgin = new Gezgin()

type Arguman<A> = undefined extends A ? [arguman?: A] : [arguman: A]

/** Stands in for a screen that comes with a later version. */
export const eksikEkran = { eksik: true } as const

/** The one notice for what isn't there yet. */
export const henuzYok = (): void => bilgiMesajiGoster(yazi('buOzellikIcinUygulamaGuncellenmeli'))

const aciliyor = new Set<unknown>()

/** Opens a screen and waits for its answer; undefined when it was left without one. */
export async function ekranAc<A, S>(
  ekran: Ekran<A, S> | TembelEkran<A, S> | typeof eksikEkran,
  ...[arguman]: Arguman<A>
): Promise<S | undefined> {
  if ('eksik' in ekran) {
    henuzYok()
    return undefined
  }
  if (aciliyor.has(ekran)) return undefined
  aciliyor.add(ekran)
  try {
    const Bilesen = 'yukle' in ekran ? (await ekran.yukle()).default : ekran
    // A double tap opens a screen once.
    if (gezgin.ust?.Bilesen === Bilesen) return undefined
    return gezgin.ac(Bilesen, arguman, 'pencere' in ekran) as Promise<S | undefined>
  } finally {
    aciliyor.delete(ekran)
  }
}

/** Opens a dialog or sheet over the current screen and waits for its answer. */
export const pencereAc = <A, S>(
  pencere: Ekran<A, S>,
  ...[arguman]: Arguman<A>
): Promise<S | undefined> => gezgin.ac(pencere, arguman, true) as Promise<S | undefined>
