export interface Baglantilar {
  /** Hands an address to the browser or to the phone's own app for it. */
  ac(adres: string): void
  internetVarMi(): boolean
}
export const baglantilar: Baglantilar = {
  ac(adres) {
    // tel: and sms: must not leave an empty tab behind.
    if (/^https?:/.test(adres)) window.open(adres, '_blank', 'noopener')
    else location.href = adres
  },
  internetVarMi: () => navigator.onLine,
}
