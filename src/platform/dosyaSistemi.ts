/** Holds all files of the app. The database has a folder of its own beside it. */
const KOK = 'dosyalar'
/** How browsers name a file that is being written, and how it is named here where they don't. */
const YARIM = '.crswap'

/** A folder of the app's own. A path may lead into folders below it; they come and go by themselves. */
export interface Klasor {
  oku(yol: string): Promise<File | undefined>
  /** Writes the file whole or leaves what was there. Only in a worker: on iPhones a page can't. */
  yaz(yol: string, icerik: Blob | BufferSource | string): Promise<void>
  /** For a file that isn't there yet, as its parts come; cut short a part may stay. */
  yeniYaz(yol: string): Promise<WritableStream<Uint8Array>>
  /** The paths of all files in it and below. */
  listele(): Promise<string[]>
  /** The names of the folders that lie right in it. */
  klasorler(): Promise<string[]>
  /** Removes a file, or a folder with all that is in it. */
  sil(yol: string): Promise<void>
  bosalt(): Promise<void>
}

type KlasorBul = (adlar: readonly string[], create: boolean) => Promise<FileSystemDirectoryHandle>

const klasorBul: KlasorBul = async (adlar, create) => {
  let klasor = await navigator.storage.getDirectory()
  for (const ad of adlar) klasor = await klasor.getDirectoryHandle(ad, { create })
  return klasor
}

/** Looks each folder up once. */
function hatirlayanBul(): KlasorBul {
  const bulunanlar = new Map<string, ReturnType<KlasorBul>>()
  return (adlar, create) => {
    const anahtar = [create, ...adlar].join('/')
    const bulunan = bulunanlar.get(anahtar)
    if (bulunan) return bulunan
    const klasor = klasorBul(adlar, create)
    bulunanlar.set(anahtar, klasor)
    // One that isn't there may be made later.
    klasor.catch(() => bulunanlar.delete(anahtar))
    return klasor
  }
}

async function yerBul(yol: string, create: boolean, bul = klasorBul) {
  const adlar = [KOK, ...yol.split('/').filter(Boolean)]
  const ad = adlar.pop()!
  return { klasor: await bul(adlar, create), ad }
}

const yoksa =
  <T>(deger: T) =>
  (hata: Error): T => {
    if (hata.name !== 'NotFoundError') throw hata
    return deger
  }

async function dosyaOku(yol: string, bul: KlasorBul) {
  const { klasor, ad } = await yerBul(yol, false, bul)
  const dosya = await (await klasor.getFileHandle(ad)).getFile()
  // Empty is what a first write leaves when the phone dies in it.
  return dosya.size > 0 ? dosya : undefined
}

async function yollariBul(klasor: FileSystemDirectoryHandle, on: string): Promise<string[]> {
  const yollar: string[] = []
  for await (const [ad, oge] of klasor.entries()) {
    if (oge.kind === 'directory') yollar.push(...(await yollariBul(oge, `${on}${ad}/`)))
    else if (!ad.endsWith(YARIM)) yollar.push(on + ad)
  }
  return yollar
}

async function klasorListele(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  return yollariBul(await klasor.getDirectoryHandle(ad), '')
}

async function klasorleriBul(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  const adlar: string[] = []
  for await (const [altAd, oge] of (await klasor.getDirectoryHandle(ad)).entries())
    if (oge.kind === 'directory') adlar.push(altAd)
  return adlar
}

async function sil(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  await klasor.removeEntry(ad, { recursive: true })
}

/** What the types leave out. */
interface Tasinir extends FileSystemFileHandle {
  move(klasor: FileSystemDirectoryHandle, ad: string): Promise<void>
}

async function akisAc(
  dosya: FileSystemFileHandle,
  kalici = false,
): Promise<WritableStream<Uint8Array>> {
  const yazici = await dosya.createSyncAccessHandle()
  /** After a failure nobody closes a stream. As long as the file is open, its folder can't be deleted. */
  const dene = (is: () => void) => {
    try {
      is()
    } catch (hata) {
      yazici.close()
      throw hata
    }
  }
  // Another try may have been broken off.
  dene(() => yazici.truncate(0))
  return new WritableStream({
    write: parca =>
      dene(() => {
        if (yazici.write(parca as Uint8Array<ArrayBuffer>) !== parca.length)
          throw new DOMException('The file was not written to its end', 'QuotaExceededError')
      }),
    close() {
      // Takes longer than the writing.
      if (kalici) dene(() => yazici.flush())
      yazici.close()
    },
    abort: () => yazici.close(),
  })
}

/**
 * Chromium forgets at its next start by how much a sync handle has let a file grow, and takes all of it off when the file
 * is deleted. Below zero it counts 4 GB, and the phone is full for good. So the file shrinks in the same way first.
 */
export async function kisaltipSil(klasor: FileSystemDirectoryHandle, ad: string): Promise<void> {
  const yazici = await (await klasor.getFileHandle(ad)).createSyncAccessHandle()
  try {
    yazici.truncate(0)
    yazici.flush()
  } finally {
    yazici.close()
  }
  await klasor.removeEntry(ad)
}

async function buyukleriSil(yol: string) {
  const { klasor, ad } = await yerBul(yol, false)
  const icinde = await klasor.getDirectoryHandle(ad)
  for (const dosya of await yollariBul(icinde, '')) await kisaltipSil(icinde, dosya)
  await klasor.removeEntry(ad, { recursive: true })
}

/** For Safari before version 26: the new content is written beside the old one, then takes its place. */
async function yaninaYaz(klasor: FileSystemDirectoryHandle, ad: string, icerik: Blob) {
  const yeni = (await klasor.getFileHandle(ad + YARIM, { create: true })) as Tasinir
  await icerik.stream().pipeTo(await akisAc(yeni, true))
  await yeni.move(klasor, ad)
}

const klasorYap = (klasorAdi: string, bul: KlasorBul): Klasor => ({
  oku: yol => dosyaOku(`${klasorAdi}/${yol}`, bul).catch(yoksa(undefined)),
  async yeniYaz(yol) {
    const { klasor, ad } = await yerBul(`${klasorAdi}/${yol}`, true, bul)
    const dosya = await klasor.getFileHandle(ad, { create: true })
    return 'createWritable' in dosya ? dosya.createWritable() : akisAc(dosya)
  },
  async yaz(yol, icerik) {
    if ('document' in globalThis) throw new Error('Files are written by workers')
    const { klasor, ad } = await yerBul(`${klasorAdi}/${yol}`, true, bul)
    const dosya = await klasor.getFileHandle(ad, { create: true })
    if (!('createWritable' in dosya)) return yaninaYaz(klasor, ad, new Blob([icerik as BlobPart]))
    // The new content takes the place of the old one when the stream is closed, not before.
    const yazici = await dosya.createWritable()
    await yazici.write(icerik as FileSystemWriteChunkType)
    await yazici.close()
  },
  listele: () => klasorListele(klasorAdi).catch(yoksa([])),
  klasorler: () => klasorleriBul(klasorAdi).catch(yoksa([])),
  sil: yol => sil(`${klasorAdi}/${yol}`).catch(yoksa(undefined)),
  bosalt: () => sil(klasorAdi).catch(yoksa(undefined)),
})

export const uygulamaKlasoruGetir = (klasorAdi: string): Klasor => klasorYap(klasorAdi, klasorBul)

/**
 * For one piece of work with thousands of files: to look for the folder of each takes as long as to write it. Nobody may
 * delete folders in it meanwhile.
 */
export const topluIsKlasoruGetir = (klasorAdi: string): Klasor =>
  klasorYap(klasorAdi, hatirlayanBul())

/**
 * For large files, each of which comes in thousands of parts: it is opened in a way that takes longer, and then each part is
 * written twenty times as quick. Only workers write and delete there.
 */
export const buyukDosyaKlasoruGetir = (
  klasorAdi: string,
): Pick<Klasor, 'oku' | 'yeniYaz' | 'bosalt'> => ({
  oku: uygulamaKlasoruGetir(klasorAdi).oku,
  async yeniYaz(yol) {
    const { klasor, ad } = await yerBul(`${klasorAdi}/${yol}`, true)
    return akisAc(await klasor.getFileHandle(ad, { create: true }))
  },
  bosalt: () => buyukleriSil(klasorAdi).catch(yoksa(undefined)),
})

/** For files that are only needed for a while. */
export async function geciciKlasorGetir({ bosalt = false } = {}): Promise<Klasor> {
  const klasor = uygulamaKlasoruGetir('gecici')
  if (bosalt) await klasor.bosalt()
  return klasor
}
