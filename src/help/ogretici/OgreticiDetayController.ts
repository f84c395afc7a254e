import { makeAutoObservable, observable, runInAction } from 'mobx'
import { gezgin } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { sesCal } from '../../common/sesler'
import type { Ogretici, OgreticiAdim } from '../../model/icerikTablolari'
import { ogreticiAdimlariniOku, ogreticiDosyasiGetir } from '../icerik/ogreticiKontrolServis'
import { type OgreticiYeri, ogreticiyeAraVer, yardimEkraniMi } from './asistan'

/** A tutorial as it is played. */
export class OgreticiDetayController {
  readonly ogretici: Ogretici
  adim: number
  aciklamaAcik = true
  readonly adimlar: Okuma<readonly OgreticiAdim[]>
  /** The pictures that were fetched, by step; nothing for one that can't be had. */
  readonly resimler = observable.map<number, Blob | undefined>({}, { deep: false })
  readonly #bitir = new AbortController()
  constructor({ ogretici, adim }: OgreticiYeri) {
    this.ogretici = ogretici
    this.adim = adim
    this.adimlar = new Okuma(async () => {
      const adimlar = await ogreticiAdimlariniOku(ogretici.id)
      void this.#resimleriGetir(adimlar)
      return adimlar
    })
    makeAutoObservable(
      this,
      { ogretici: false, adimlar: false, resimler: false },
      { deep: false, autoBind: true },
    )
  }
  /** One after the other, beginning with the step that is seen. */
  async #resimleriGetir(adimlar: readonly OgreticiAdim[]) {
    const { signal } = this.#bitir
    for (const { id } of [...adimlar.slice(this.adim), ...adimlar.slice(0, this.adim)]) {
      if (signal.aborted) return
      const resim = await ogreticiDosyasiGetir(id, signal)
      runInAction(() => this.resimler.set(id, resim))
    }
  }
  birak(): void {
    this.#bitir.abort()
  }
  adimaGec(adim: number): void {
    this.adim = adim
  }
  aciklamayiDegistir(): void {
    this.aciklamaAcik = !this.aciklamaAcik
  }
  /** Lets the teacher do the step. The floating button leads back to it. */
  uygulamadaDene(): void {
    ogreticiyeAraVer({ ogretici: this.ogretici, adim: this.adim })
    sesCal('yuzen_dugme')
    while (gezgin.katmanlar.length > 1 && yardimEkraniMi(gezgin.ust)) gezgin.ust!.kapat()
  }
}
