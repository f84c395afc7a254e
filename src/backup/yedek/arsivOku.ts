import { configure, type FileEntry, Reader, ZipReader } from '@zip.js/zip.js/lib/zip-core-native.js'
import type { Klasor } from '../../platform/dosyaSistemi'

// An archive may come from anywhere. Only workers read it.

configure({ useWebWorkers: false, chunkSize: 1 << 20 })

export type Ilerleme = (yapilan: number, toplam: number) => Promise<void>

/** One by one, reading and writing files takes up to four times as long. */
export const PARCA = 16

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

const PENCERE = 8 << 20
/** What is read of an archive in smaller pieces than this is mostly names. */
const BASLIK_SINIRI = 4096

/** Reads an archive in large pieces: a question to the disk for each of thousands of pictures takes three times as long. */
class ArsivOkuyucu extends Reader<Blob> {
  readonly #arsiv: Blob
  /** The two latest ones: pictures that are unpacked at once may lie on both sides of a border. */
  #pencereler: { bas: number; son: number; baytlar: Promise<Uint8Array> }[] = []
  constructor(arsiv: Blob) {
    super(arsiv)
    this.#arsiv = arsiv
    this.size = arsiv.size
  }
  override async readUint8Array(yer: number, boy: number): Promise<Uint8Array> {
    const bitis = Math.min(yer + boy, this.size)
    let pencere = this.#pencereler.find(({ bas, son }) => bas <= yer && bitis <= son)
    if (!pencere) {
      const son = Math.min(this.size, Math.max(bitis, yer + PENCERE))
      const baytlar = this.#arsiv.slice(yer, son).arrayBuffer()
      pencere = { bas: yer, son, baytlar: baytlar.then(icerik => new Uint8Array(icerik)) }
      this.#pencereler = [pencere, ...this.#pencereler].slice(0, 2)
    }
    const baytlar = (await pencere.baytlar).subarray(yer - pencere.bas, bitis - pencere.bas)
    // The zip library keeps the name in front of each picture, and with a view of it the whole window.
    return boy < BASLIK_SINIRI ? baytlar.slice() : baytlar
  }
}

/**
 * The files in it whose names are of this kind, without folders and links. One after the other: all entries of a large
 * archive would take more of a cheap phone's memory than its pictures.
 */
export async function* girdileriOku(arsiv: Blob, adi: RegExp): AsyncGenerator<FileEntry> {
  const zip = new ZipReader(new ArsivOkuyucu(arsiv), { filenameValidation: 'tolerant' })
  try {
    for await (const girdi of zip.getEntriesGenerator())
      if (!girdi.directory && !girdi.symlink && adi.test(girdi.filename)) yield girdi
  } catch (hata) {
    const basi = await arsiv.slice(0, 4).text()
    if (basi === 'PK\x03\x04') throw bozuk(`${hata}`)
    throw new DOMException(`${hata}`, 'NotFoundError')
  }
}

/** Writes the content, if it is what the archive says of it: a few bytes could unpack to more than the phone holds. */
export async function girdiyiYaz(
  girdi: FileEntry,
  klasor: Pick<Klasor, 'yeniYaz'>,
  yol: string,
): Promise<void> {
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
