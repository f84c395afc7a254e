interface AcilisKuyrugu {
  setConsumer(al: (acilis: { files?: readonly FileSystemFileHandle[] }) => void): void
}
declare global {
  interface Window {
    readonly launchQueue?: AcilisKuyrugu
  }
}

export interface GelenDosya {
  readonly dosya: File
  /** What isn't let go comes again at the next start: the phone may end the app while the teacher is asked about it. */
  readonly birak: () => Promise<unknown>
}

/** What the service worker has kept, in the order in which it came. */
async function paylasilanlariAl(): Promise<GelenDosya[]> {
  const depo = await caches.open('gelenDosyalar')
  const dosyalar: GelenDosya[] = []
  for (const istek of await depo.keys()) {
    const cevap = await depo.match(istek)
    const ad = decodeURIComponent(new URL(istek.url).search.slice(1))
    if (cevap)
      dosyalar.push({
        dosya: new File([await cevap.blob()], ad),
        birak: () => depo.delete(istek),
      })
  }
  return dosyalar
}

/** As the service worker says it. */
const SAKLANAMADI = '#saklanamadi='

/** Files that other apps hand to this one. */
export const gelenDosyalar = {
  /** Why the service worker couldn't keep what was shared just now. Answers it once. */
  saklamaHatasi(): DOMException | undefined {
    const { hash, pathname, search } = location
    if (!hash.startsWith(SAKLANAMADI)) return undefined
    history.replaceState(history.state, '', pathname + search)
    return new DOMException('Shared files', hash.slice(SAKLANAMADI.length))
  },
  /** `al` gets those that were shared before the app opened, and each delivery after that. */
  async dinle(al: (dosyalar: readonly GelenDosya[]) => Promise<unknown>): Promise<void> {
    // Computers open files with the app, and tell so here. They stay on the computer.
    window.launchQueue?.setConsumer(async ({ files = [] }) => {
      const dosyalar = await Promise.all(files.map(dosya => dosya.getFile()))
      await al(dosyalar.map(dosya => ({ dosya, birak: async () => {} })))
    })
    await al(await paylasilanlariAl())
  },
}
