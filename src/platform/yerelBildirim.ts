/** A new notification takes the place of the last one on its channel. */
export type BildirimKanali = 'mesaj' | 'drive_yedekleme'

export interface YerelBildirim {
  /** `default`: not asked yet. Nothing where there are none, as in a tab on an iPhone. */
  izin(): NotificationPermission | undefined
  /** Browsers ask only after a tap. */
  izinIste(): Promise<boolean>
  /** Answers whether it could be shown. */
  goster(baslik: string, kanal: BildirimKanali, metin: string): Promise<boolean>
  /** Where push messages for this phone go, as the service needs to know it; empty when there can't be any. */
  abonelik(acikAnahtar: string): Promise<string>
  /** Tells of push messages that come while the app is open, and of a tap on one, also on that which has opened it. */
  dinle(isleyiciler: { geldi: () => unknown; dokunuldu: () => unknown }): void
}

const MESAJDAN_ACILDI = '#mesaj'

const kayit = () => navigator.serviceWorker?.getRegistration()

export const yerelBildirim: YerelBildirim = {
  izin: () => globalThis.Notification?.permission,
  izinIste: async () => (await Notification.requestPermission()) === 'granted',
  async goster(baslik, kanal, metin) {
    const isci = yerelBildirim.izin() === 'granted' ? await kayit() : undefined
    // Android refuses those that the page itself shows.
    await isci?.showNotification(baslik, {
      body: metin,
      tag: kanal,
      icon: 'assets/icon/icon-192.png',
    })
    return isci !== undefined
  },
  async abonelik(acikAnahtar) {
    if (!acikAnahtar || yerelBildirim.izin() !== 'granted') return ''
    const abone = await (await kayit())?.pushManager?.subscribe({
      userVisibleOnly: true,
      applicationServerKey: acikAnahtar,
    })
    return abone ? JSON.stringify(abone) : ''
  },
  dinle({ geldi, dokunuldu }) {
    navigator.serviceWorker?.addEventListener('message', ({ data }) => {
      if (data?.bildirim === 'geldi') geldi()
      if (data?.bildirim === 'dokunuldu') dokunuldu()
    })
    if (location.hash !== MESAJDAN_ACILDI) return
    // Loaded again, the page begins as always.
    history.replaceState(history.state, '', location.pathname + location.search)
    dokunuldu()
  },
}
