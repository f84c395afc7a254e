import { makeAutoObservable, runInAction } from 'mobx'
import { hataKaydet } from '../common/hatalar'
import { hatayiGoster } from '../common/komut'
import type { CevapAnahtariSoru } from '../model/tablolar'
import { BEKLEYEN_ANAHTAR, yarimDeposu } from '../store/yarimIsDeposu'
import { type AnahtarDegisikligi, sorulariKoy } from './anahtarDegisiklikleri'
import { anahtariDegistir, ayniMi } from './notlar'
import type { SinavFormSeti } from './sinavFormSeti'

const bekleyenDeposu = yarimDeposu<CevapAnahtariSoru>(BEKLEYEN_ANAHTAR)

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
    this.#bekleyenleriNotEt()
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
      this.#bekleyenleriNotEt()
    }
    this.#kayit = undefined
  }
  #bekleyenleriNotEt() {
    const kayitlilar = this.#kayitli.anahtar
    try {
      bekleyenDeposu.yaz(this.formSeti.anahtar.filter((soru, i) => !ayniMi(kayitlilar[i], soru)))
    } catch (hata) {
      hataKaydet(hata, 'AnahtarDuzenleyici->bekleyenleriNotEt')
    }
  }
}

const uygula = (formSeti: SinavFormSeti, degisiklik: AnahtarDegisikligi): SinavFormSeti => ({
  ...formSeti,
  anahtar: degisiklik(formSeti.anahtar),
})

/** Stores what was tapped on the page before, when that ended too soon. */
export async function bekleyenAnahtariKaydet(): Promise<void> {
  const sorular = bekleyenDeposu.oku()
  if (!sorular[0]) return
  try {
    await anahtariDegistir(sorular[0].sinavId, sorulariKoy(sorular))
  } finally {
    // Tried once: later it could undo a newer key.
    bekleyenDeposu.yaz([])
  }
}
