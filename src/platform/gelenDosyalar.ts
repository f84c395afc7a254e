interface AcilisKuyrugu {
  setConsumer(al: (acilis: { files?: readonly FileSystemFileHandle[] }) => void): void
}
declare global {
  interface Window {
    readonly launchQueue?: AcilisKuyrugu
  }
}

/** What the service worker has kept, in the order in which it came. Each file is given once. */
async function paylasilanlariAl(): Promise<File[]> {
  const depo = await caches.open('gelenDosyalar')
  const dosyalar: File[] = []
  for (const istek of await depo.keys()) {
    const cevap = await depo.match(istek)
    await depo.delete(istek)
    const ad = decodeURIComponent(new URL(istek.url).search.slice(1))
    if (cevap) dosyalar.push(new File([await cevap.blob()], ad))
  }
  return dosyalar
}

/** Files that other apps hand to this one. */
export const gelenDosyalar = {
  /** `al` gets those that were shared before the app opened, and each delivery after that. */
  async dinle(al: (dosyalar: readonly File[]) => Promise<unknown>): Promise<void> {
    // Computers open files with the app, and tell so here.
    window.launchQueue?.setConsumer(async ({ files = [] }) => {
      await al(await Promise.all(files.map(dosya => dosya.getFile())))
    })
    await al(await paylasilanlariAl())
  },
}
