import type { PointerEvent } from 'react'

const UZUN_BASMA_SURESI = 500
/** A finger never rests quite still. */
const TITREME = 10

/** How wide what lies beneath a card is, at the start of the line and at its end; in `rem`. */
export type PanelGenislikleri = Record<'bas' | 'son', number>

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
  /** How far the start of the line is uncovered; below 0 its end. In pixels: where the card rests, and where it is now. */
  #durak = 0
  #yer = 0
  #sinirlar = { bas: 0, son: 0 }
  #dokunus: { x: number; y: number; itiliyor?: true } | undefined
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

  oynadi(olay: PointerEvent, paneller: () => PanelGenislikleri): void {
    const { yuzey } = this
    const dokunus = this.#dokunus
    if (!dokunus || !yuzey) return
    const x = olay.clientX - dokunus.x
    const y = olay.clientY - dokunus.y
    if (!dokunus.itiliyor) {
      if (Math.hypot(x, y) < TITREME) return
      clearTimeout(this.#sayac)
      if (Math.abs(y) > Math.abs(x)) {
        this.#dokunus = undefined
        return
      }
      dokunus.itiliyor = true
      this.#sinirlariAl(paneller())
      olay.currentTarget.setPointerCapture(olay.pointerId)
      yuzey.style.transition = 'none'
    }
    const { bas, son } = this.#sinirlar
    this.#tasi(Math.min(bas, Math.max(-son, this.#durak + (this.#sagdanSola ? -x : x))))
  }
  get #sagdanSola() {
    return this.yuzey !== null && getComputedStyle(this.yuzey).direction === 'rtl'
  }
  #sinirlariAl({ bas, son }: PanelGenislikleri) {
    const rem = Number.parseFloat(getComputedStyle(document.documentElement).fontSize)
    this.#sinirlar = { bas: bas * rem, son: son * rem }
  }

  readonly bitti = (): void => {
    clearTimeout(this.#sayac)
    if (this.#dokunus?.itiliyor) {
      this.#tikSayilmaz = true
      const { bas, son } = this.#sinirlar
      this.#birak(this.#yer > bas / 2 ? bas : this.#yer < -son / 2 ? -son : 0)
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

  /** Uncovers one side. */
  ac(taraf: 'bas' | 'son', paneller: PanelGenislikleri): void {
    this.#sinirlariAl(paneller)
    this.#birak(taraf === 'bas' ? this.#sinirlar.bas : -this.#sinirlar.son)
  }
  readonly kapat = (): void => {
    if (this.#durak !== 0) this.#birak(0)
  }
  #birak(durak: number) {
    this.#durak = durak
    if (this.yuzey) this.yuzey.style.transition = ''
    this.#tasi(durak)
    if (durak !== 0) document.addEventListener('pointerdown', this.#disaridaBasildi)
  }

  readonly #disaridaBasildi = ({ target }: Event) => {
    if (this.yuzey?.parentElement?.contains(target as Node)) return
    document.removeEventListener('pointerdown', this.#disaridaBasildi)
    this.kapat()
  }
  /** Where the end is uncovered the card is cut off, not moved: its name, at the start, must stay in sight. */
  #tasi(yer: number) {
    this.#yer = yer
    if (!this.yuzey) return
    const { style } = this.yuzey
    const sagdanSola = this.#sagdanSola
    style.transform = yer > 0 ? `translateX(${sagdanSola ? -yer : yer}px)` : ''
    style.clipPath =
      yer < 0 ? `inset(0 ${sagdanSola ? 0 : -yer}px 0 ${sagdanSola ? -yer : 0}px)` : ''
  }
}
