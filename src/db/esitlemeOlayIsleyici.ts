import { observable } from 'mobx'

/** What may start a sync: a request by hand, or one of the moments that the chosen sync mode waits for. */
export type EsitlemeOlayType = 'manuel' | 'uygulamaBasladi' | 'ekranKapatildi' | 'veriDegisti'

/** Set while a phone that has just signed in waits for its first sync: what it lacks may come with it. */
export const ilkEsitleme = observable.box(false)

/** While papers are stored one after the other, once in so many milliseconds is enough. */
const BILDIRIM_ARASI = 1000

let bildirilecek = false
let ekranKapaninca = false

/** The database tells what was stored, the app when a screen closes. Without a registered sync nothing follows. */
export const EsitlemeOlayIsleyici = {
  esitle: undefined as ((olay: EsitlemeOlayType) => void) | undefined,
  /**
   * Before all records are replaced or deleted: the service must not bring them back, unless they come in the place of
   * damaged ones. Answers whether it has any.
   */
  hepsiDegismeden: undefined as
    | ((nasil: { hepsiSilinir: boolean; hasarli: boolean }) => Promise<boolean>)
    | undefined,
  /** After all records were deleted: what comes now is somebody's own. */
  hepsiSilindi: undefined as (() => void) | undefined,
  olayIsle(olay: EsitlemeOlayType): void {
    this.esitle?.(olay)
  },
  veriDegisti(): void {
    ekranKapaninca = true
    if (bildirilecek) return
    bildirilecek = true
    setTimeout(() => {
      bildirilecek = false
      this.olayIsle('veriDegisti')
    }, BILDIRIM_ARASI)
  },
  /** Counts only after something was stored. */
  ekranKapatildi(): void {
    if (ekranKapaninca) this.olayIsle('ekranKapatildi')
    ekranKapaninca = false
  },
}
