/** Has another site's page talk to the app, both ways. */
export interface Kapi {
  gonder(veri: unknown): void
  kapat(): void
}
/** What such a page sends; the first message opens the door. */
type Karsila = (adres: string, kapi: Kapi) => ((veri: unknown) => void) | undefined

const KANAL = 'velmora-yan-pencere'
/** Comes from the page when it goes, or in its name when it couldn't tell. */
const GITTI = { tur: 'gitti' }

interface Aktarilan {
  readonly kimden?: string
  readonly adres: string
  readonly veri: unknown
}

/** A page of another site that stands in a window beside the app, at its own address. */
export const yanPencere = {
  /** Where a page goes whose link to the app was cut on the way: it passes all on. */
  aktarmaAdresi: (): string => new URL('baglanti.html', document.baseURI).href,
  /** Shortly after a tap. The page may find the app that has opened it. */
  ac(adres: string): void {
    window.open(adres, KANAL)
  },
  /**
   * Asks `karsila` whether the page at this address may talk to the app, and hands it what comes from there. Others get
   * no answer at all.
   */
  dinle(karsila: Karsila): void {
    window.addEventListener('message', ({ origin, data, ports: [port] }) => {
      if (!port || data !== KANAL) return
      const al = karsila(origin, {
        gonder: veri => port.postMessage(veri),
        kapat: () => port.close(),
      })
      if (!al) return port.close()
      port.onmessage = ({ data: veri }) => al(veri)
      port.addEventListener('close', () => al(GITTI))
    })

    const kanal = new BroadcastChannel(KANAL)
    const acikKapilar = new Map<string, (veri: unknown) => void>()
    kanal.onmessage = ({ data }: MessageEvent<Aktarilan>) => {
      const { kimden, adres, veri } = data
      if (!kimden) return
      const acik = acikKapilar.get(kimden)
      if (acik) return acik(veri)
      const al = karsila(adres, {
        gonder: giden => kanal.postMessage({ kime: kimden, veri: giden }),
        kapat: () => acikKapilar.delete(kimden),
      })
      if (!al) return
      acikKapilar.set(kimden, al)
      al(veri)
    }
  },
}
