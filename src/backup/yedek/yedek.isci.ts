import {
  BlobReader,
  type FileEntry,
  Uint8ArrayReader,
  ZipWriter,
} from '@zip.js/zip.js/lib/zip-core-native.js'
import { bosYer } from '../../platform/depolama'
import {
  buyukDosyaKlasoruGetir,
  topluIsKlasoruGetir,
  uygulamaKlasoruGetir,
} from '../../platform/dosyaSistemi'
import { isciOl } from '../../platform/isci'
import { KAYIT_DOSYASI } from '../../platform/kayitDosyasi'
import { eskiYedekIslemleri } from '../eskiVeri/eskiYedekOku'
import {
  girdileriOku,
  girdiyiYaz,
  hepsiBitince,
  type Ilerleme,
  PARCA,
  parcalarla,
} from './arsivOku'
import { YEDEK_KLASORU } from './yedekKlasoru'

/** A picture in a folder. No dots: they could lead out of it. */
const RESIM_YOLU = /^(?:[\w-]+\/)+[\w-]+\.jpe?g$/i
const DOSYA_KIPI = 0o100644

/** A paper may be deleted while its picture is being packed. */
const silindiyse = (hata: Error) => {
  if (hata.name !== 'NotFoundError') throw hata
  return undefined
}

/** Has one archive at most. */
const arsivler = buyukDosyaKlasoruGetir(YEDEK_KLASORU)

async function resimleriEkle(zip: ZipWriter<unknown>, resimKoku: string, ilerleme: Ilerleme) {
  const klasor = topluIsKlasoruGetir(resimKoku)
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

async function arsivYaz(
  ad: string,
  veritabani: Blob,
  resimKoku: string | undefined,
  ilerleme: Ilerleme,
): Promise<File> {
  await arsivler.bosalt()
  const dosya = (await arsivler.yeniYaz(ad)).getWriter()
  try {
    const zip = new ZipWriter(new WritableStream({ write: parca => dosya.write(parca) }))
    if (resimKoku) await resimleriEkle(zip, resimKoku, ilerleme)
    await zip.add(KAYIT_DOSYASI, new BlobReader(veritabani), { unixMode: DOSYA_KIPI })
    await zip.close()
    await dosya.close()
  } catch (hata) {
    // An open file could not be deleted. On a full phone half an archive takes the room that was left.
    await dosya.abort().catch(() => {})
    await arsivler.bosalt()
    throw hata
  }
  return (await arsivler.oku(ad))!
}

export const islemler = {
  ...eskiYedekIslemleri,

  /** One archive of the pictures below `resimKoku`, if given, and of the database behind them. */
  arsivOlustur: arsivYaz,

  arsivleriSil: arsivler.bosalt,

  /** The paths of all files in a folder. In the page it would stand still for as long as thousands take. */
  listele: (klasor: string): Promise<string[]> => uygulamaKlasoruGetir(klasor).listele(),

  /** Keeps an archive of the database alone on the phone: whole, or nothing of it. */
  async arsivSakla(veritabani: Blob, yol: string): Promise<void> {
    const arsiv = await arsivYaz(KAYIT_DOSYASI, veritabani, undefined, async () => {})
    await uygulamaKlasoruGetir('').yaz(yol, arsiv)
    await arsivler.bosalt()
  },

  /** Copies files from path to path. What isn't there is left out. */
  async kopyala(
    yollar: readonly (readonly [kaynak: string, hedef: string])[],
    ilerleme: Ilerleme,
  ): Promise<void> {
    const dosyalar = topluIsKlasoruGetir('')
    await parcalarla(yollar, ilerleme, parca =>
      hepsiBitince(
        parca.map(async ([kaynak, hedef]) => {
          const dosya = await dosyalar.oku(kaynak)
          await dosya?.stream().pipeTo(await dosyalar.yeniYaz(hedef))
        }),
      ),
    )
  },

  /** Unpacks the pictures into an empty folder. Answers the database, and how many pictures there were. */
  async arsivAc(
    arsiv: Blob,
    resimKoku: string,
    ilerleme: Ilerleme,
  ): Promise<{ veritabani: Blob; resimSayisi: number }> {
    let veritabani: FileEntry | undefined
    let resimSayisi = 0
    let boy = 0
    for await (const girdi of girdileriOku(arsiv, /./))
      if (girdi.filename === KAYIT_DOSYASI) veritabani ??= girdi
      else if (RESIM_YOLU.test(girdi.filename)) {
        resimSayisi++
        boy += girdi.uncompressedSize
      }
    if (!veritabani) throw new DOMException('There is no database in it', 'NotFoundError')
    // The database stands there three times until it has replaced the old one.
    if (boy + 3 * veritabani.uncompressedSize > (await bosYer()))
      throw new DOMException('It is larger than the phone', 'QuotaExceededError')

    const klasor = topluIsKlasoruGetir(resimKoku)
    await klasor.bosalt()
    await arsivler.bosalt()
    await girdiyiYaz(veritabani, arsivler, KAYIT_DOSYASI)
    let acilan = 0
    let parca: FileEntry[] = []
    for await (const girdi of girdileriOku(arsiv, RESIM_YOLU)) {
      parca.push(girdi)
      if (parca.length < PARCA && acilan + parca.length < resimSayisi) continue
      await ilerleme(acilan, resimSayisi)
      await hepsiBitince(parca.map(girdi => girdiyiYaz(girdi, klasor, girdi.filename)))
      acilan += parca.length
      parca = []
    }
    return { veritabani: (await arsivler.oku(KAYIT_DOSYASI)) ?? new Blob(), resimSayisi }
  },
}
isciOl(islemler)
