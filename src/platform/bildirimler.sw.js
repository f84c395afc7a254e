// @ts-check
// Runs in the service worker, also while the app is closed: shows that a message has come, and leads to it.

/**
 * @typedef {{ focus(): Promise<unknown>, postMessage(ileti: unknown): void }} Pencere
 * @typedef {{ waitUntil(is: Promise<unknown>): void }} Olay
 * @typedef {object} Isci
 * @property {{ showNotification(baslik: string, secenek: object): Promise<void> }} registration
 * @property {{ matchAll(secenek: object): Promise<Pencere[]>, openWindow(adres: string): Promise<unknown> }} clients
 */
const isci = /** @type {Isci} */ (/** @type {unknown} */ (self))

const pencereler = () => isci.clients.matchAll({ type: 'window', includeUncontrolled: true })

/** @param {{ json(): any } | null} veri */
function metni(veri) {
  try {
    return `${veri?.json().notification?.body ?? ''}`
  } catch {
    return ''
  }
}

self.addEventListener('push', gelen => {
  const olay = /** @type {Olay & { data: { json(): any } | null }} */ (
    /** @type {unknown} */ (gelen)
  )
  const goster = isci.registration.showNotification('Velmora', {
    body: metni(olay.data),
    tag: 'mesaj',
    icon: 'assets/icon/icon-192.png',
  })
  const haberVer = pencereler().then(acik => {
    for (const pencere of acik) pencere.postMessage({ bildirim: 'geldi' })
  })
  olay.waitUntil(Promise.all([goster, haberVer]))
})

self.addEventListener('notificationclick', gelen => {
  const olay = /** @type {Olay & { notification: { tag: string, close(): void } }} */ (
    /** @type {unknown} */ (gelen)
  )
  const { notification } = olay
  notification.close()
  const ac = async () => {
    const [pencere] = await pencereler()
    const mesajMi = notification.tag === 'mesaj'
    if (!pencere) return isci.clients.openWindow(mesajMi ? './#mesaj' : './')
    if (mesajMi) pencere.postMessage({ bildirim: 'dokunuldu' })
    return pencere.focus()
  }
  olay.waitUntil(ac())
})
