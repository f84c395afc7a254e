const KANAL = 'velmora-giris'

let acik: BroadcastChannel | undefined

/** Sign-in at a service that doesn't let itself be shown inside the app. */
export const girisPenceresi = {
  /** The page to which the service leads back. It isn't the app: a second tab of it would ask for the records. */
  donusAdresi: (): string => new URL('giris.html', document.baseURI).href,
  /**
   * Opens the service's page in a window of its own, shortly after a tap. Answers what came back with this `state`.
   * A window that was closed doesn't tell: the service may have cut its link to the app.
   */
  ac(adres: string, state: string): Promise<URLSearchParams> {
    acik?.close()
    const kanal = new BroadcastChannel(KANAL)
    acik = kanal
    return new Promise(cevapla => {
      kanal.onmessage = ({ data }) => {
        const gelen = new URLSearchParams(data)
        if (gelen.get('state') !== state) return
        kanal.close()
        cevapla(gelen)
      }
      window.open(adres, '_blank', 'noopener')
    })
  },
}
