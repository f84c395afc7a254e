export interface EkranSistemi {
  /** Calls back now and whenever the phone turns dark or light. */
  karanligiIzle(bildir: (koyu: boolean) => void): void
  /** Calls back now and whenever the phone's language changes. The languages in the order of preference. */
  dilleriIzle(bildir: (diller: readonly string[]) => void): void
  genisligiIzle(bildir: (genislik: number) => void): void
  /** Waits until what was just rendered stands on the screen. */
  cizilince(): Promise<void>
  /** Whether the browser can hide the system bars at all. */
  tamEkranVarMi(): boolean
  /** Hides or shows the system bars. The browser refuses to hide them before the first tap. */
  tamEkran(acik: boolean): Promise<void>
  ilkDokunusta(yap: () => void): void
}

export const ekranSistemi: EkranSistemi = {
  karanligiIzle(bildir) {
    const sorgu = matchMedia('(prefers-color-scheme: dark)')
    sorgu.addEventListener('change', () => bildir(sorgu.matches))
    bildir(sorgu.matches)
  },
  dilleriIzle(bildir) {
    window.addEventListener('languagechange', () => bildir(navigator.languages))
    bildir(navigator.languages)
  },
  genisligiIzle(bildir) {
    window.addEventListener('resize', () => bildir(innerWidth))
    bildir(innerWidth)
  },
  cizilince: () =>
    new Promise(devam =>
      requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(devam))),
    ),
  tamEkranVarMi: () => document.fullscreenEnabled === true,
  async tamEkran(acik) {
    if (acik) await document.documentElement.requestFullscreen({ navigationUI: 'hide' })
    else if (document.fullscreenElement) await document.exitFullscreen()
  },
  ilkDokunusta(yap) {
    window.addEventListener('click', yap, { once: true })
  },
}
