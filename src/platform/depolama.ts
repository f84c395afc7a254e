import { cihaz } from './cihaz'

const AD = 'velmora-depo'

let bizde = false
/** What the app's tabs tell each other. None hears itself. */
let hat: BroadcastChannel

/** For the next page of this tab: the teacher was at work here. */
const bizdeydiYaz = () => sessionStorage.setItem(AD, '')

interface TekSekme {
  /** Another tab holds the stores. It may have got them while this one, where the teacher is at work, was loaded anew. */
  bekleniyor: (bizdeydi: boolean) => void
  /** Another tab asks for them. When this is done, the page starts anew and waits in its turn. */
  istenince: () => Promise<void>
}

/** Waits until no other tab holds the app's stores, and holds them as long as this page lives. */
export function tekSekmeOl({ bekleniyor, istenince }: TekSekme): Promise<void> {
  return new Promise((hazir, hata) => {
    // A second try to start must not wait for its own tab.
    if (bizde) return hazir()
    hat = new BroadcastChannel(AD)
    const tut = () => {
      bizde = true
      sessionStorage.removeItem(AD)
      window.addEventListener('pagehide', bizdeydiYaz)
      hazir()
      hat.onmessage = () => {
        window.removeEventListener('pagehide', bizdeydiYaz)
        istenince().finally(() => location.reload())
      }
      return new Promise<never>(() => {})
    }
    const sirayaGir = () => {
      const birak = new AbortController()
      const { signal } = birak
      const yenidenBasla = () => {
        birak.abort()
        location.reload()
      }
      // Whoever asks comes first, not who has waited longest.
      hat.onmessage = yenidenBasla
      // Another tab has brought in a newer version: the files of this one are gone.
      const { serviceWorker } = navigator
      serviceWorker?.addEventListener('controllerchange', yenidenBasla, { signal })
      const sirasiGelince = () => {
        serviceWorker?.removeEventListener('controllerchange', yenidenBasla)
        return tut()
      }
      navigator.locks
        .request(AD, { signal }, sirasiGelince)
        .catch(neden => signal.aborted || hata(neden))
    }
    navigator.locks
      .request(AD, { ifAvailable: true }, kilit => {
        if (kilit) return tut()
        sirayaGir()
        bekleniyor(sessionStorage.getItem(AD) !== null)
        return undefined
      })
      .catch(hata)
  })
}

/** Asks the tab that holds the stores to let go of them. */
export const depolariIste = (): void => hat.postMessage('')

/** On iPhones what a tab keeps is deleted after seven days without a visit, unless the app is on the home screen. */
export const sekmedeSilinirMi = (): boolean =>
  cihaz.iPhoneMu() && !matchMedia('(display-mode: standalone)').matches

/** Without this the browser may throw the teacher's records away when the phone gets full. */
export const kaliciDepoIste = async (): Promise<boolean> => navigator.storage.persist()

/** How many bytes the app may still store; browsers that don't tell let it try. */
export async function bosYer(): Promise<number> {
  const { quota = Number.POSITIVE_INFINITY, usage = 0 } = await navigator.storage.estimate()
  return quota - usage
}
