import { makeAutoObservable, runInAction } from 'mobx'
import { hataKaydet } from '../common/hatalar'
import { hatayiGoster } from '../common/komut'
import { BEKLEYEN_ANAHTAR, yarimDeposu } from '../store/yarimIsDeposu'
import {
  type AnahtarDegisikligi,
  anahtarFarki,
  farkiUygula,
  type SoruFarki,
} from './anahtarDegisiklikleri'
import { anahtariDegistir } from './notlar'
import type { SinavFormSeti } from './sinavFormSeti'

const bekleyenDeposu = yarimDeposu<SoruFarki>(BEKLEYEN_ANAHTAR)

/** Until then the phone has shown what was tapped: storing needs the page as well. */
const GORUNME_SURESI = 50

/** An exam's key under the teacher's thumb: each change is seen at once and stored behind, with those made meanwhile. */
export class AnahtarDuzenleyici {
  formSeti: SinavFormSeti
  #kayitli: SinavFormSeti
  #kayit: Promise<void> | undefined
  constructor(formSeti: SinavFormSeti) {
    this.formSeti = formSeti
    this.#kayitli = formSeti
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  degistir(degisiklik: AnahtarDegisikligi): void {
    this.formSeti = { ...this.formSeti, anahtar: degisiklik(this.formSeti.anahtar) }
    this.#bekleyenleriNotEt()
    this.#kayit ??= this.#kaydet()
  }

  /** Answers when nothing waits any more. To be awaited before the screen closes, or shows another exam. */
  async bitir(): Promise<void> {
    await this.#kayit
  }

  /**
   * As the teacher sees it. The change itself would do something else to answers that another phone has sent
   * meanwhile: a tap that puts a letter here would take it away there.
   */
  get #bekleyenler() {
    return anahtarFarki(this.#kayitli.anahtar, this.formSeti.anahtar)
  }
  async #kaydet() {
    // Also after a tap that changed nothing: ended at once, it would never begin again.
    do {
      await new Promise(gorundu => setTimeout(gorundu, GORUNME_SURESI))
      const { formSeti } = this
      try {
        await anahtariDegistir(formSeti.sinav.id, farkiUygula(this.#bekleyenler))
        this.#kayitli = formSeti
      } catch (hata) {
        // What was tapped meanwhile builds on what couldn't be stored.
        runInAction(() => {
          this.formSeti = this.#kayitli
        })
        hatayiGoster(hata, 'AnahtarDuzenleyici->kaydet')
      }
      this.#bekleyenleriNotEt()
    } while (this.#bekleyenler.length > 0)
    this.#kayit = undefined
  }
  #bekleyenleriNotEt() {
    try {
      bekleyenDeposu.yaz(this.#bekleyenler)
    } catch (hata) {
      hataKaydet(hata, 'AnahtarDuzenleyici->bekleyenleriNotEt')
    }
  }
}

/** Stores what was tapped on the page before, when that ended too soon. */
export async function bekleyenAnahtariKaydet(): Promise<void> {
  const sorular = bekleyenDeposu.oku()
  if (!sorular[0]) return
  try {
    await anahtariDegistir(sorular[0].sinavId, farkiUygula(sorular))
  } finally {
    // Tried once: later it could undo a newer key.
    bekleyenDeposu.yaz([])
  }
}
