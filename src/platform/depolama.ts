import { cihaz } from './cihaz'

const AD = 'velmora-depo'
const kanal = () => new BroadcastChannel(AD)

let bizde = false

interface TekSekme {
  /** Another tab holds the stores. */
  bekleniyor: () => void
  /** Another tab asks for them. When this is done, the page starts anew and waits in its turn. */
  istenince: () => Promise<void>
}

/** Waits until no other tab holds the app's stores, and holds them as long as this page lives. */
export function tekSekmeOl({ bekleniyor, istenince }: TekSekme): Promise<void> {
  return new Promise((hazir, hata) => {
    // A second try to start must not wait for its own tab.
    if (bizde) return hazir()
    const tut = () => {
      bizde = true
      hazir()
      kanal().onmessage = () => istenince().finally(() => location.reload())
      return new Promise<never>(() => {})
    }
    navigator.locks
      .request(AD, { ifAvailable: true }, kilit => {
        if (kilit) return tut()
        bekleniyor()
        navigator.locks.request(AD, tut).catch(hata)
        return undefined
      })
      .catch(hata)
  })
}

/** Asks the tab that holds the stores to let go of them. */
export function depolariIste(): void {
  const hat = kanal()
  hat.postMessage('')
  hat.close()
}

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
