export interface Guncelleme {
  /** Keeps a copy of the app on the phone, so that it starts without a network. */
  cevrimdisiHazirla(): Promise<void>
  sunucudakiSurum(): Promise<string>
  /** Starts the app anew in the newest version. */
  yukle(): Promise<void>
}

export const guncelleme: Guncelleme = {
  async cevrimdisiHazirla() {
    if (import.meta.env.PROD) await navigator.serviceWorker.register('sw.js')
  },
  async sunucudakiSurum() {
    const cevap = await fetch(`${import.meta.env.BASE_URL}surum.json`, { cache: 'no-store' })
    return (await cevap.json()).surum
  },
  async yukle() {
    const kayit = await navigator.serviceWorker.getRegistration()
    await kayit?.update()
    const yeni = kayit?.waiting ?? kayit?.installing
    if (!yeni) return location.reload()
    navigator.serviceWorker.addEventListener('controllerchange', () => location.reload())
    const gec = () => yeni.state === 'installed' && yeni.postMessage({ type: 'SKIP_WAITING' })
    yeni.addEventListener('statechange', gec)
    gec()
  },
}
