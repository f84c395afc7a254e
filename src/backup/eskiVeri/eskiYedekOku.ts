import type { FileEntry } from '@zip.js/zip.js/lib/zip-core-native.js'
import { sifreCoz } from '../../common/metinSifresi'
import { eskiKayitOku } from '../../model/eskiKayit'
import { buyukDosyaKlasoruGetir, topluIsKlasoruGetir } from '../../platform/dosyaSistemi'
import {
  bozuk,
  girdileriOku,
  girdiyiYaz,
  hepsiBitince,
  type Ilerleme,
  parcalarla,
} from '../yedek/arsivOku'
import { YEDEK_KLASORU } from '../yedek/yedekKlasoru'
import { type EskiTabloAdi, type EskiVeriler, eskiVerileriOku } from './eskiTablolar'

// A backup of the app's first generation: an enciphered document, and the pictures of papers. Runs in a worker.

const BELGE = /\.dt$/i
const RESIM = /\.jpeg$/i
const arsivler = buyukDosyaKlasoruGetir(YEDEK_KLASORU)

/** The paper's old id: the last digits in the picture's name. */
const kagitIdsi = ({ filename }: FileEntry) =>
  Number(/(\d+)\D*$/.exec(filename.split('/').at(-1)!.replace(RESIM, ''))?.[1] ?? Number.NaN)

async function belgeyiOku(girdi: FileEntry): Promise<Record<string, unknown>> {
  await girdiyiYaz(girdi, arsivler, 'belge')
  const sifreli = (await (await arsivler.oku('belge'))?.text()) ?? ''
  try {
    return JSON.parse(await sifreCoz(sifreli))
  } catch (hata) {
    throw bozuk(`${girdi.filename}: ${hata}`)
  }
}

/** A section is a list of texts, each of them a record. One that isn't there adds nothing. */
function bolumuAc(belge: Record<string, unknown>, ad: EskiTabloAdi): unknown[] {
  if (belge[ad] == null) return []
  const liste: unknown = JSON.parse(`${belge[ad]}`)
  if (!Array.isArray(liste)) throw bozuk(`${ad} is no list`)
  return liste
}

export const eskiYedekIslemleri = {
  async eskiYedekOku(arsiv: Blob): Promise<EskiVeriler> {
    await arsivler.bosalt()
    const belgeler: Record<string, unknown>[] = []
    for await (const girdi of girdileriOku(arsiv, BELGE)) belgeler.push(await belgeyiOku(girdi))
    return eskiVerileriOku(
      ad => belgeler.flatMap(belge => bolumuAc(belge, ad)),
      (alanlar, ham) => eskiKayitOku(alanlar, JSON.parse(ham as string)),
    )
  },

  /** Unpacks the pictures of these papers, by their old ids, each to its new path. */
  async eskiResimleriAc(
    arsiv: Blob,
    yollar: ReadonlyMap<number, string>,
    ilerleme: Ilerleme,
  ): Promise<void> {
    const klasor = topluIsKlasoruGetir('')
    const kagitlarinki = new Map<string, FileEntry>()
    for await (const girdi of girdileriOku(arsiv, RESIM)) {
      const yol = yollar.get(kagitIdsi(girdi))
      if (yol) kagitlarinki.set(yol, girdi)
    }
    await parcalarla([...kagitlarinki], ilerleme, parca =>
      hepsiBitince(parca.map(([yol, girdi]) => girdiyiYaz(girdi, klasor, yol))),
    )
  },
}
