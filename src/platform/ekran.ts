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
  /** Calls back at each tap while the bars are shown, as they are again whenever the phone wants it. */
  cubuklarGorunurkenDokununca(yap: () => void): void
  ilkDokunusta(yap: () => void): void
  /** Calls back whenever the app comes to the front or leaves it. Answers how to end that. */
  gorunurluguIzle(bildir: (gorunur: boolean) => void): () => void
  /** Keeps the screen from going dark. Answers how to end that. */
  uyanikTut(): () => void
  /** Keeps an element where the keyboard leaves it free: Safari lays it over the page. Answers how to end that. */
  klavyedenKoru(oge: HTMLElement): () => void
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
  cubuklarGorunurkenDokununca(yap) {
    // Not at the click: hiding the bars takes from it the right to open another app.
    window.addEventListener('pointerup', () => {
      if (ekranSistemi.tamEkranVarMi() && !document.fullscreenElement) yap()
    })
  },
  ilkDokunusta(yap) {
    window.addEventListener('click', yap, { once: true, capture: true })
  },
  gorunurluguIzle(bildir) {
    const bitir = new AbortController()
    const { signal } = bitir
    document.addEventListener('visibilitychange', () => bildir(!document.hidden), { signal })
    return () => bitir.abort()
  },
  uyanikTut() {
    let kilit: Promise<WakeLockSentinel | undefined> | undefined
    // The phone takes it back when the app leaves the screen, and refuses it when its battery is low.
    const iste = () => {
      kilit = navigator.wakeLock?.request('screen').catch(() => undefined)
    }
    const bitir = ekranSistemi.gorunurluguIzle(gorunur => gorunur && iste())
    iste()
    return () => {
      bitir()
      void kilit?.then(alinan => alinan?.release())
    }
  },
  klavyedenKoru(oge) {
    const gorunen = window.visualViewport!
    const bitir = new AbortController()
    const sigdir = ({ type }: Event) => {
      // An enlarged page shows a part of itself, keyboard or not.
      const yukseklik = Math.round(gorunen.height * gorunen.scale)
      const ortulu = yukseklik < document.documentElement.clientHeight - 1
      oge.style.top = ortulu && gorunen.scale === 1 ? `${gorunen.offsetTop}px` : ''
      // Its safe area lies beneath the keyboard.
      oge.style.height = ortulu ? `calc(${yukseklik}px + env(safe-area-inset-bottom))` : ''
      if (ortulu && type === 'resize') document.activeElement?.scrollIntoView({ block: 'nearest' })
    }
    gorunen.addEventListener('resize', sigdir, { signal: bitir.signal })
    gorunen.addEventListener('scroll', sigdir, { signal: bitir.signal })
    return () => bitir.abort()
  },
}
