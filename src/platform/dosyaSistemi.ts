/** Holds all files of the app. The database has a folder of its own beside it. */
const KOK = 'dosyalar'

/** A folder of the app's own, in the page as in a worker. A path may lead into folders below it; they come and go by themselves. */
export interface Klasor {
  oku(yol: string): Promise<File | undefined>
  /** Writes the file whole or leaves what was there. */
  yaz(yol: string, icerik: Blob | BufferSource | string): Promise<void>
  /** The paths of all files in it and below. */
  listele(): Promise<string[]>
  /** Removes a file, or a folder with all that is in it. */
  sil(yol: string): Promise<void>
  bosalt(): Promise<void>
}

async function yerBul(yol: string, create: boolean) {
  const adlar = [KOK, ...yol.split('/').filter(Boolean)]
  const ad = adlar.pop()!
  let klasor = await navigator.storage.getDirectory()
  for (const ust of adlar) klasor = await klasor.getDirectoryHandle(ust, { create })
  return { klasor, ad }
}

const yoksa =
  <T>(deger: T) =>
  (hata: Error): T => {
    if (hata.name !== 'NotFoundError') throw hata
    return deger
  }

async function dosyaOku(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  const dosya = await (await klasor.getFileHandle(ad)).getFile()
  // Empty is what a first write leaves when the phone dies in it.
  return dosya.size > 0 ? dosya : undefined
}

async function yollariBul(klasor: FileSystemDirectoryHandle, on: string): Promise<string[]> {
  const yollar: string[] = []
  for await (const [ad, oge] of klasor.entries()) {
    if (oge.kind === 'directory') yollar.push(...(await yollariBul(oge, `${on}${ad}/`)))
    // The browser's own, while a file is being written.
    else if (!ad.endsWith('.crswap')) yollar.push(on + ad)
  }
  return yollar
}

async function klasorListele(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  return yollariBul(await klasor.getDirectoryHandle(ad), '')
}

async function sil(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  await klasor.removeEntry(ad, { recursive: true })
}

export const uygulamaKlasoruGetir = (klasorAdi: string): Klasor => ({
  oku: yol => dosyaOku(`${klasorAdi}/${yol}`).catch(yoksa(undefined)),
  async yaz(yol, icerik) {
    const { klasor, ad } = await yerBul(`${klasorAdi}/${yol}`, true)
    // The new content takes the place of the old one when the stream is closed, not before.
    const yazici = await (await klasor.getFileHandle(ad, { create: true })).createWritable()
    await yazici.write(icerik as FileSystemWriteChunkType)
    await yazici.close()
  },
  listele: () => klasorListele(klasorAdi).catch(yoksa([])),
  sil: yol => sil(`${klasorAdi}/${yol}`).catch(yoksa(undefined)),
  bosalt: () => sil(klasorAdi).catch(yoksa(undefined)),
})

/** For files that are only needed for a while. */
export async function geciciKlasorGetir({ bosalt = false } = {}): Promise<Klasor> {
  const klasor = uygulamaKlasoruGetir('gecici')
  if (bosalt) await klasor.bosalt()
  return klasor
}
