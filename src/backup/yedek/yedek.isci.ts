import {
  BlobReader,
  BlobWriter,
  configure,
  type FileEntry,
  Uint8ArrayReader,
  ZipReader,
  ZipWriter,
} from '@zip.js/zip.js/lib/zip-core-native.js'
import { bosYer } from '../../platform/depolama'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { isciOl } from '../../platform/isci'

configure({ useWebWorkers: false })

type Ilerleme = (yapilan: number, toplam: number) => Promise<void>

const VERITABANI = 'velmora2.db'
/** One by one, reading and writing files takes up to four times as long. */
const PARCA = 16
/** A picture in a folder. No dots: they could lead out of it. */
const RESIM_YOLU = /^(?:[\w-]+\/)+[\w-]+\.jpe?g$/i
const DOSYA_KIPI = 0o100644

async function parcalarla<T>(
  ogeler: readonly T[],
  ilerleme: Ilerleme,
  yap: (parca: readonly T[]) => Promise<unknown>,
) {
  for (let yer = 0; yer < ogeler.length; yer += PARCA) {
    // Ends here when it was cancelled.
    await ilerleme(yer, ogeler.length)
    await yap(ogeler.slice(yer, yer + PARCA))
  }
}

/** A paper may be deleted while its picture is being packed. */
const silindiyse = (hata: Error) => {
  if (hata.name !== 'NotFoundError') throw hata
  return undefined
}

const bozuk = (neden: string) => new DOMException(neden, 'DataError')

/** The content, if it is what the archive says of it: a few bytes could unpack to more than the phone holds. */
async function icerigiAl(girdi: FileEntry): Promise<Blob> {
  const parcalar: Uint8Array<ArrayBuffer>[] = []
  let boy = 0
  const alici = new WritableStream<Uint8Array<ArrayBuffer>>({
    write(parca) {
      boy += parca.length
      if (boy > girdi.uncompressedSize) throw bozuk(`${girdi.filename} is larger than it says`)
      parcalar.push(parca.slice())
    },
  })
  try {
    await girdi.getData(alici, { checkSignature: true })
  } catch (hata) {
    throw bozuk(`${girdi.filename}: ${hata}`)
  }
  if (boy < girdi.uncompressedSize) throw bozuk(`${girdi.filename} is cut short`)
  return new Blob(parcalar)
}

async function girdileriOku(arsiv: Blob): Promise<FileEntry[]> {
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

export const islemler = {
  /** One archive of the pictures below `resimKoku`, if given, and of the database behind them. */
  async arsivOlustur(
    veritabani: Blob,
    resimKoku: string | undefined,
    ilerleme: Ilerleme,
  ): Promise<Blob> {
    const zip = new ZipWriter(new BlobWriter('application/octet-stream'))
    if (resimKoku) {
      const klasor = uygulamaKlasoruGetir(resimKoku)
      await parcalarla((await klasor.listele()).sort(), ilerleme, async yollar => {
        const resimler = await Promise.all(
          yollar.map(async yol => {
            const dosya = await klasor.oku(yol)
            const icerik = await dosya?.arrayBuffer().catch(silindiyse)
            return icerik && { yol, icerik, tarih: new Date(dosya!.lastModified) }
          }),
        )
        for (const resim of resimler)
          if (resim)
            await zip.add(resim.yol, new Uint8ArrayReader(new Uint8Array(resim.icerik)), {
              // Packing pictures again costs time and saves nothing.
              level: 0,
              lastModDate: resim.tarih,
              unixMode: DOSYA_KIPI,
            })
      })
    }
    await zip.add(VERITABANI, new BlobReader(veritabani), { unixMode: DOSYA_KIPI })
    return zip.close()
  },

  /** Keeps an archive of the database alone on the phone. */
  async arsivSakla(veritabani: Blob, yol: string): Promise<void> {
    const arsiv = await islemler.arsivOlustur(veritabani, undefined, async () => {})
    await uygulamaKlasoruGetir('').yaz(yol, arsiv)
  },

  /** Unpacks the pictures into an empty folder. Answers the database, and how many pictures there were. */
  async arsivAc(
    arsiv: Blob,
    resimKoku: string,
    ilerleme: Ilerleme,
  ): Promise<{ veritabani: Blob; resimSayisi: number }> {
    const girdiler = await girdileriOku(arsiv)
    const veritabani = girdiler.find(({ filename }) => filename === VERITABANI)
    if (!veritabani) throw new DOMException('There is no database in it', 'NotFoundError')
    const resimler = girdiler.filter(({ filename }) => RESIM_YOLU.test(filename))
    const boy = resimler.reduce((toplam, { uncompressedSize }) => toplam + uncompressedSize, 0)
    // The database stands there twice until it has replaced the old one.
    if (boy + 2 * veritabani.uncompressedSize > (await bosYer()))
      throw new DOMException('It is larger than the phone', 'QuotaExceededError')

    const klasor = uygulamaKlasoruGetir(resimKoku)
    await klasor.bosalt()
    // Marks that a restore was under way: then the pictures that stay are looked through.
    if (resimler.length === 0) await klasor.yaz('yok', VERITABANI)
    const icerik = await icerigiAl(veritabani)
    await parcalarla(resimler, ilerleme, parca =>
      Promise.all(parca.map(async girdi => klasor.yaz(girdi.filename, await icerigiAl(girdi)))),
    )
    return { veritabani: icerik, resimSayisi: resimler.length }
  },
}
isciOl(islemler)
