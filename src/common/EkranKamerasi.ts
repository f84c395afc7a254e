import { makeAutoObservable, runInAction, when } from 'mobx'
import { yazi } from '../i18n/metinler'
import { ekranSistemi } from '../platform/ekran'
import { type Kamera, type Kare, kameralar } from '../platform/kamera'
import { hataKaydet } from './hatalar'

interface KareOkuyan {
  /** How high the pictures shall be. */
  yukseklik: () => number
  /** Frames are taken only while it is true. */
  okunuyorMu: () => boolean
  /** Closes the frame. */
  kareyiIsle: (kare: Kare) => Promise<void>
}

/** The camera of a screen that reads one frame after another. */
export class EkranKamerasi {
  acik: Kamera | undefined
  /** Why there is no camera; empty when that isn't known. */
  hata = ''
  #acilis = 0
  readonly #okuyan: KareOkuyan
  constructor(okuyan: KareOkuyan) {
    this.#okuyan = okuyan
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  /** To be called when the screen stands. Answers how to end it. */
  baslat(): () => void {
    const bitirilecekler = [
      ekranSistemi.uyanikTut(),
      // In the background the camera belongs to others.
      ekranSistemi.gorunurluguIzle(gorunur => (gorunur ? void this.ac() : this.#kapat())),
    ]
    return () => {
      for (const bitir of bitirilecekler) bitir()
      this.#kapat()
    }
  }
  /** Opens it, also anew. */
  async ac(): Promise<void> {
    this.#kapat()
    const acilis = this.#acilis
    this.hata = ''
    try {
      const kamera = await kameralar.ac(this.#okuyan.yukseklik())
      if (acilis !== this.#acilis) return kamera.kapat()
      runInAction(() => {
        this.acik = kamera
      })
      await this.#kareleriOku(kamera)
    } catch (hata) {
      if (acilis !== this.#acilis) return
      // The camera was there: its picture could not be dealt with.
      if (this.acik) hataKaydet(hata, 'EkranKamerasi')
      this.#kapat()
      const izinYok = (hata as Error).name === 'NotAllowedError'
      runInAction(() => {
        this.hata = `${yazi(izinYok ? 'kameraIzniYok' : 'kameraAcilamadi')}.`
      })
    }
  }
  #kapat() {
    this.#acilis++
    this.acik?.kapat()
    runInAction(() => {
      this.acik = undefined
    })
  }

  async #kareleriOku(kamera: Kamera) {
    const acikMi = () => this.acik === kamera
    while (acikMi()) {
      await when(() => this.#okuyan.okunuyorMu() || !acikMi())
      const kare = acikMi() && (await kamera.kareAl())
      if (kare) await this.#okuyan.kareyiIsle(kare)
      // A call or another app has taken it.
      else if (acikMi()) return this.ac()
    }
  }
}
