import { makeAutoObservable, runInAction } from 'mobx'
import { hatayiGoster } from '../common/komut'
import type { AnahtarDegisikligi } from './anahtarDegisiklikleri'
import { anahtariDegistir } from './notlar'
import type { SinavFormSeti } from './sinavFormSeti'

/** Until then the phone has shown what was tapped: storing needs the page as well. */
const GORUNME_SURESI = 50

/** An exam's key under the teacher's thumb: each change is seen at once and stored behind, with those made meanwhile. */
export class AnahtarDuzenleyici {
  formSeti: SinavFormSeti
  #kayitli: SinavFormSeti
  #bekleyenler: AnahtarDegisikligi[] = []
  #kayit: Promise<void> | undefined
  constructor(formSeti: SinavFormSeti) {
    this.formSeti = formSeti
    this.#kayitli = formSeti
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  degistir(degisiklik: AnahtarDegisikligi): void {
    this.formSeti = uygula(this.formSeti, degisiklik)
    this.#bekleyenler.push(degisiklik)
    this.#kayit ??= this.#kaydet()
  }

  /** Answers when nothing waits any more. To be awaited before the screen closes, or shows another exam. */
  async bitir(): Promise<void> {
    await this.#kayit
  }

  async #kaydet() {
    while (this.#bekleyenler.length > 0) {
      await new Promise(gorundu => setTimeout(gorundu, GORUNME_SURESI))
      const degisiklikler = this.#bekleyenler.splice(0)
      const hepsi: AnahtarDegisikligi = anahtar =>
        degisiklikler.reduce((sonuc, degisiklik) => degisiklik(sonuc), anahtar)
      try {
        await anahtariDegistir(this.formSeti.sinav.id, hepsi)
        this.#kayitli = uygula(this.#kayitli, hepsi)
      } catch (hata) {
        // What was tapped meanwhile builds on what couldn't be stored.
        this.#bekleyenler = []
        runInAction(() => {
          this.formSeti = this.#kayitli
        })
        hatayiGoster(hata, 'AnahtarDuzenleyici->kaydet')
      }
    }
    this.#kayit = undefined
  }
}

const uygula = (formSeti: SinavFormSeti, degisiklik: AnahtarDegisikligi): SinavFormSeti => ({
  ...formSeti,
  anahtar: degisiklik(formSeti.anahtar),
})
