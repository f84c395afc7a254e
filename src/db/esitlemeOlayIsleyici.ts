/** What may start a sync: a request by hand, or one of the moments that the chosen sync mode waits for. */
export type EsitlemeOlayType = 'manuel' | 'uygulamaBasladi' | 'ekranKapatildi' | 'veriDegisti'

/** Screens say here what has happened. Without a registered sync nothing follows. */
export const EsitlemeOlayIsleyici = {
  esitle: undefined as ((olay: EsitlemeOlayType) => void) | undefined,
  olayIsle(olay: EsitlemeOlayType): void {
    this.esitle?.(olay)
  },
}
