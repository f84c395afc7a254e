import { KAYIP } from './kayitDosyasi'

interface AcilisKuyrugu {
  setConsumer(al: (acilis: { files?: readonly FileSystemFileHandle[] }) => void): void
}
declare global {
  interface Window {
    readonly launchQueue?: AcilisKuyrugu
  }
}

export interface GelenDosya {
  readonly ad: string
  readonly oku: () => Promise<Blob>
  /** What isn't let go comes again at the next start: the phone may end the app while the teacher is asked about it. */
  readonly birak: () => Promise<unknown>
}

const DEPO = 'gelenDosyalar'

/** What the service worker has kept, in the order in which it came. */
async function paylasilanlariAl(): Promise<GelenDosya[]> {
  const depo = await caches.open(DEPO)
  const istekler = await depo.keys().catch(async hata => {
    // Once their names were too long, the browser would never list any again.
    await caches.delete(DEPO)
    throw new DOMException(`${hata}`, KAYIP)
  })
  return istekler.map(istek => ({
    ad: decodeURIComponent(new URL(istek.url).search.slice(1)),
    oku: async () => (await depo.match(istek))!.blob(),
    birak: () => depo.delete(istek),
  }))
}

/** As the service worker says it. */
const SAKLANAMADI = '#saklanamadi='

/** Files that other apps hand to this one. */
export const gelenDosyalar = {
  /** Why the service worker couldn't keep what was shared just now; a DataError for too large a file. Answers it once. */
  saklamaHatasi(): DOMException | undefined {
    const { hash, pathname, search } = location
    if (!hash.startsWith(SAKLANAMADI)) return undefined
    history.replaceState(history.state, '', pathname + search)
    return new DOMException('Shared files', hash.slice(SAKLANAMADI.length))
  },
  /**
   * `al` gets those that were shared before the app opened, and each delivery after that. When the former are lost, the
   * error has the name that tells it.
   */
  async dinle(al: (dosyalar: readonly GelenDosya[]) => Promise<unknown>): Promise<void> {
    // Computers open files with the app, and tell so here. They stay on the computer.
    window.launchQueue?.setConsumer(async ({ files = [] }) => {
      await al(
        files.map(dosya => ({ ad: dosya.name, oku: () => dosya.getFile(), birak: async () => {} })),
      )
    })
    await al(await paylasilanlariAl())
  },
}
