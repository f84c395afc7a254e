import {
  BlobReader,
  configure,
  type FileEntry,
  ZipReader,
} from '@zip.js/zip.js/lib/zip-core-native.js'
import type { Klasor } from '../../platform/dosyaSistemi'

// An archive may come from anywhere. Only workers read it.

configure({ useWebWorkers: false, chunkSize: 1 << 20 })

export type Ilerleme = (yapilan: number, toplam: number) => Promise<void>

/** One by one, reading and writing files takes up to four times as long. */
const PARCA = 16

export async function parcalarla<T>(
  ogeler: readonly T[],
  ilerleme: Ilerleme,
  yap: (parca: readonly T[]) => Promise<unknown>,
): Promise<void> {
  for (let yer = 0; yer < ogeler.length; yer += PARCA) {
    // Ends here when it was cancelled.
    await ilerleme(yer, ogeler.length)
    await yap(ogeler.slice(yer, yer + PARCA))
  }
}

/** Also when one of them fails, the others end first: nobody may write on while their files are cleaned away. */
export async function hepsiBitince(isler: readonly Promise<unknown>[]): Promise<void> {
  const hatali = (await Promise.allSettled(isler)).find(({ status }) => status === 'rejected')
  if (hatali) throw (hatali as PromiseRejectedResult).reason
}

export const bozuk = (neden: string): DOMException => new DOMException(neden, 'DataError')

/** The files in it, without folders and links. */
export async function girdileriOku(arsiv: Blob): Promise<FileEntry[]> {
  const zip = new ZipReader(new BlobReader(arsiv), { filenameValidation: 'tolerant' })
  try {
    return (await zip.getEntries()).filter(
      (girdi): girdi is FileEntry => !girdi.directory && !girdi.symlink,
    )
  } catch (hata) {
    const basi = await arsiv.slice(0, 4).text()
    if (basi === 'PK\x03\x04') throw bozuk(`${hata}`)
    throw new DOMException(`${hata}`, 'NotFoundError')
  }
}

/** Writes the content, if it is what the archive says of it: a few bytes could unpack to more than the phone holds. */
export async function girdiyiYaz(girdi: FileEntry, klasor: Klasor, yol: string): Promise<void> {
  const dosya = (await klasor.yeniYaz(yol)).getWriter()
  let boy = 0
  let neden: unknown
  const alici = new WritableStream<Uint8Array>({
    async write(parca) {
      boy += parca.length
      if (boy > girdi.uncompressedSize) throw bozuk(`${girdi.filename} is larger than it says`)
      await dosya.write(parca).catch(hata => {
        neden = hata
        throw hata
      })
    },
  })
  try {
    await girdi.getData(alici, { checkSignature: true })
    if (boy < girdi.uncompressedSize) throw bozuk('It is cut short')
    await dosya.close()
  } catch (hata) {
    await dosya.abort().catch(() => {})
    // A full phone is no fault of the archive.
    throw neden ?? bozuk(`${girdi.filename}: ${hata}`)
  }
}
