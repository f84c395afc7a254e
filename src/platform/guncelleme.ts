import { sayfayiYenile } from './gecmis'

export interface Guncelleme {
  /** Keeps a copy of the app on the phone, so that it starts without a network. */
  cevrimdisiHazirla(): Promise<void>
  sunucudakiSurum(): Promise<string>
  /** Loads the newest version beside the running one, which on a slow network takes minutes. */
  indir(): Promise<void>
  /** Starts the app anew, in the version that was loaded. */
  gec(): Promise<void>
  /** Both at once, for an app that can't do anything else. */
  yukle(): Promise<void>
}

export const guncelleme: Guncelleme = {
  async cevrimdisiHazirla() {
    if (!import.meta.env.PROD) return
    const { serviceWorker } = navigator
    const kur = () => serviceWorker.register('sw.js')
    // Where the network has cut it short, the browser would wait for the next start, which needs the network again.
    const bitir = new AbortController()
    window.addEventListener('online', () => kur().catch(() => {}), { signal: bitir.signal })
    await kur().catch((hata: Error) => {
      if (hata.name !== 'TypeError') throw hata
    })
    await serviceWorker.ready
    bitir.abort()
    // What the page has loaded before there was a service worker.
    const depo = await caches.open('istenince')
    for (const { name } of performance.getEntriesByType('resource'))
      if (__ISTENINCE__.test(name) && !(await depo.match(name))) await depo.add(name)
  },
  async sunucudakiSurum() {
    const cevap = await fetch(`${import.meta.env.BASE_URL}surum.json`, { cache: 'no-store' })
    return (await cevap.json()).surum
  },
  async indir() {
    const kayit = await navigator.serviceWorker?.getRegistration()
    await kayit?.update()
    const yeni = kayit?.installing
    if (!yeni) return
    await new Promise<void>((tamam, olmadi) => {
      yeni.addEventListener('statechange', () => {
        if (yeni.state === 'redundant') olmadi(new Error('The new version could not be loaded'))
        else tamam()
      })
    })
  },
  async gec() {
    const kayit = await navigator.serviceWorker?.getRegistration()
    if (!kayit?.waiting) return sayfayiYenile()
    navigator.serviceWorker.addEventListener('controllerchange', sayfayiYenile)
    kayit.waiting.postMessage({ type: 'SKIP_WAITING' })
  },
  async yukle() {
    await guncelleme.indir()
    await guncelleme.gec()
  },
}
