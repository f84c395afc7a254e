import type { OkumaIstekTuru } from '../model/turler'
import { uygulamaKlasoruGetir } from '../platform/dosyaSistemi'
import { isciOl } from '../platform/isci'
import { type Kare, kareyiKopyala } from '../platform/kamera'
import { type GriResim, resimler } from '../platform/resimler'
import type { OkumaAyarlari } from './bellekDuzeni'
import { motorKur, type NativeSonucListesi, OptikOkuyucuNative } from './optikOkuyucuNative'

/** What the reader is asked for. Only the fields that belong to the kind are there. */
export interface OkumaIstegi {
  readonly tur: OkumaIstekTuru
  /** The answer comes here first, then an empty message; what has no answer gets the empty one alone. */
  readonly cevapPortu: MessagePort
  readonly kameraGoruntusu?: Kare
  readonly resimDosyalari?: readonly Blob[]
  readonly okumaAyarlari?: OkumaAyarlari
  readonly geciciKlasorYolu?: string
}

let okuyucu: OptikOkuyucuNative

/** Stores the pictures of sheets that were read. Without its picture a reading is still good. */
async function resimleriSakla(sonuclar: NativeSonucListesi): Promise<NativeSonucListesi> {
  const saklanamayanlar = new Set<string>()
  for (const { yol, ...resim } of okuyucu.kagitResimleriniAl())
    try {
      await uygulamaKlasoruGetir('').yaz(yol, await resimler.griJpegYap(resim))
    } catch (hata) {
      console.error(hata)
      saklanamayanlar.add(yol)
    }
  return sonuclar.map(sonuc =>
    saklanamayanlar.has(sonuc.resimYolu) ? { ...sonuc, resimYolu: '' } : sonuc,
  )
}

async function kameradanOku(goruntu: Kare) {
  const kare =
    'copyTo' in goruntu ? await kareyiKopyala(goruntu, boyut => okuyucu.kareYeri(boyut)) : goruntu
  const sonuclar = okuyucu.kameraGoruntusundenOku(kare)
  return sonuclar && resimleriSakla(sonuclar)
}

async function resimlerdenOku(dosyalar: readonly Blob[]) {
  const sonuclar: NativeSonucListesi[] = []
  // One at a time: a photograph takes sixty million bytes when it is open.
  for (const [i, dosya] of dosyalar.entries()) {
    const resim = await resimler.parlaklikOku(dosya)
    const acik = new Map<string, GriResim>(resim && [[`${i}`, resim]])
    sonuclar.push(await resimleriSakla(okuyucu.dosyalardanOku([`${i}`], acik)))
  }
  return sonuclar.flat()
}

const isle = async (istek: OkumaIstegi): Promise<NativeSonucListesi | undefined> => {
  const { tur, kameraGoruntusu, resimDosyalari, okumaAyarlari, geciciKlasorYolu } = istek
  switch (tur) {
    case 'cameradanOku':
      return kameraGoruntusu && kameradanOku(kameraGoruntusu)
    case 'resimlerdenOku':
      return resimDosyalari && resimlerdenOku(resimDosyalari)
    case 'sabitDatalariBaslat':
      if (geciciKlasorYolu !== undefined && okumaAyarlari)
        okuyucu.sabitDatalariYukle(geciciKlasorYolu, okumaAyarlari)
      return undefined
    default:
      okuyucu.sabitDatalariBosalt()
  }
}

export const islemler = {
  async baslat(motor: WebAssembly.Module): Promise<void> {
    okuyucu = new OptikOkuyucuNative(motorKur(motor))
  },
  async istek(istek: OkumaIstegi): Promise<void> {
    const cevap = await isle(istek)
    if (cevap) istek.cevapPortu.postMessage(cevap)
    istek.cevapPortu.postMessage(undefined)
  },
}
isciOl(islemler)
