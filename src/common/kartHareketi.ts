import type { PointerEvent } from 'react'

const UZUN_BASMA_SURESI = 500
/** A finger never rests quite still. */
const TITREME = 10

/** How far a card can be pushed: at 1 the left half of what lies beneath is in sight, at -1 the right one. */
export type Sinirlar = readonly [enAz: number, enFazla: number]

/**
 * Tells a tap on a card from a hold and from a push aside, and moves the card along with the finger.
 * It does so by hand: a render for each step of the finger would lag behind.
 */
export class KartHareketi {
  yuzey: HTMLElement | null = null
  readonly yuzeyiAl = (yuzey: HTMLElement | null): void => {
    this.yuzey = yuzey
    if (!yuzey) clearTimeout(this.#sayac)
  }
  /** Where the card rests, and where it is under the finger. */
  #durak = 0
  #yer = 0
  #dokunus: { x: number; y: number; sinirlar?: Sinirlar } | undefined
  #sayac: ReturnType<typeof setTimeout> | undefined
  /** Browsers report a click after a hold and after a push too. */
  #tikSayilmaz = false

  basladi({ isPrimary, button, clientX: x, clientY: y }: PointerEvent, uzunBas?: () => void): void {
    if (!isPrimary || button !== 0) return
    this.#tikSayilmaz = false
    this.#dokunus = { x, y }
    this.#sayac = setTimeout(() => {
      this.#dokunus = undefined
      this.#tikSayilmaz = true
      uzunBas?.()
    }, UZUN_BASMA_SURESI)
  }

  oynadi(olay: PointerEvent, sinirlar: () => Sinirlar): void {
    const { yuzey } = this
    const dokunus = this.#dokunus
    if (!dokunus || !yuzey) return
    const x = olay.clientX - dokunus.x
    const y = olay.clientY - dokunus.y
    if (!dokunus.sinirlar) {
      if (Math.hypot(x, y) < TITREME) return
      clearTimeout(this.#sayac)
      if (Math.abs(y) > Math.abs(x)) {
        this.#dokunus = undefined
        return
      }
      dokunus.sinirlar = sinirlar()
      olay.currentTarget.setPointerCapture(olay.pointerId)
      yuzey.style.transition = 'none'
    }
    const [enAz, enFazla] = dokunus.sinirlar
    const yer = this.#durak + x / (yuzey.offsetWidth / 2)
    this.#tasi(Math.min(enFazla, Math.max(enAz, yer)))
  }

  readonly bitti = (): void => {
    clearTimeout(this.#sayac)
    if (this.#dokunus?.sinirlar) {
      this.#tikSayilmaz = true
      this.ac(Math.round(this.#yer))
    }
    this.#dokunus = undefined
  }

  /** Whether a click is a tap on the closed card. */
  tiklandi(): boolean {
    const dokunuldu = !this.#tikSayilmaz && this.#durak === 0
    if (!this.#tikSayilmaz) this.kapat()
    this.#tikSayilmaz = false
    return dokunuldu
  }

  ac(durak: number): void {
    this.#durak = durak
    if (this.yuzey) this.yuzey.style.transition = ''
    this.#tasi(durak)
    if (durak !== 0) document.addEventListener('pointerdown', this.#disaridaBasildi)
  }
  readonly kapat = (): void => {
    if (this.#durak !== 0) this.ac(0)
  }

  readonly #disaridaBasildi = ({ target }: Event) => {
    if (this.yuzey?.parentElement?.contains(target as Node)) return
    document.removeEventListener('pointerdown', this.#disaridaBasildi)
    this.kapat()
  }
  #tasi(yer: number) {
    this.#yer = yer
    if (this.yuzey) this.yuzey.style.transform = yer ? `translateX(${yer * 50}%)` : ''
  }
}
