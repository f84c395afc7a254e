/*
 * Packs named blobs into a single zip blob, one entry after another, and hands that operation to
 * isciOl.
 */
import { BlobReader, BlobWriter, configure, ZipWriter } from '@zip.js/zip.js/lib/zip-core-native.js'
import { isciOl } from '../platform/isci'

configure({ useWebWorkers: false })

/** Packing these again costs time and saves nothing. */
const SIKISIK = /\.(png|jpe?g|zip|xlsx)$/i

export const islemler = {
  async paketle(dosyalar: readonly { ad: string; icerik: Blob }[]): Promise<Blob> {
    const zip = new ZipWriter(new BlobWriter('application/zip'))
    for (const { ad, icerik } of dosyalar)
      await zip.add(ad, new BlobReader(icerik), { level: SIKISIK.test(ad) ? 0 : 6 })
    // close() writes the archive's central directory; without it the blob couldn't be opened as a
    // zip.
    return zip.close()
  },
}
isciOl(islemler)
