// Not all browsers have it, and the types neither.
declare global {
  interface Navigator {
    connection?: { readonly type?: string }
  }
}

export interface Baglantilar {
  /** Hands an address to the browser or to the phone's own app for it. */
  ac(adres: string): void
  /**
   * The same where it matters whether the other app came up. No browser tells: it counts when the page goes to the
   * background soon after. Answers at that moment, since a cheap phone may end the page while the other app is open.
   */
  devret(adres: string): Promise<boolean>
  internetVarMi(): boolean
  /** A network that costs nothing by its bytes. False where the browser doesn't tell. */
  wifiBagliMi(): boolean
}

const BEKLEME = 5000

export const baglantilar: Baglantilar = {
  ac(adres) {
    // tel: and sms: must not leave an empty tab behind.
    if (/^https?:/.test(adres)) window.open(adres, '_blank', 'noopener')
    else location.href = adres
  },
  devret: adres =>
    new Promise(cevapla => {
      const bitir = (acildi: boolean) => {
        clearTimeout(sure)
        document.removeEventListener('visibilitychange', degisti)
        cevapla(acildi)
      }
      const degisti = () => document.visibilityState === 'hidden' && bitir(true)
      const sure = setTimeout(() => bitir(false), BEKLEME)
      document.addEventListener('visibilitychange', degisti)
      baglantilar.ac(adres)
    }),
  internetVarMi: () => navigator.onLine,
  wifiBagliMi: () => ['wifi', 'ethernet'].includes(`${navigator.connection?.type}`),
}
