let bizde = false

/** Waits until no other tab holds the app's stores, and holds them as long as this tab lives. */
export function tekSekmeOl(bekleniyor: () => void): Promise<void> {
  const ad = 'velmora-depo'
  return new Promise((hazir, hata) => {
    // A second try to start must not wait for its own tab.
    if (bizde) return hazir()
    const tut = () => {
      bizde = true
      hazir()
      return new Promise<never>(() => {})
    }
    navigator.locks
      .request(ad, { ifAvailable: true }, kilit => {
        if (kilit) return tut()
        bekleniyor()
        navigator.locks.request(ad, tut).catch(hata)
        return undefined
      })
      .catch(hata)
  })
}

/** Without this the browser may throw the teacher's records away when the phone gets full. */
export const kaliciDepoIste = async (): Promise<boolean> => navigator.storage.persist()
