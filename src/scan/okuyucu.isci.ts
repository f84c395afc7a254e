import { uygulamaKlasoruGetir } from '../platform/dosyaSistemi'
import { isciOl } from '../platform/isci'
import { type Kare, kareyiKopyala } from '../platform/kamera'
import { resimler } from '../platform/resimler'
import type { OkumaAyarlari } from './bellekDuzeni'
import { fotografOku } from './fotografOkuma'
import { motorKur, type NativeSonucListesi, OptikOkuyucuNative } from './optikOkuyucuNative'

let okuyucu: OptikOkuyucuNative

/** Stores the pictures of sheets that were read. Without its picture a reading is still good. */
async function resimleriSakla(sonuclar: NativeSonucListesi): Promise<NativeSonucListesi> {
  const saklanamayanlar = new Set<string>()
  const istenenler = new Set(sonuclar.map(({ resimYolu }) => resimYolu))
  for (const { yol, ...resim } of okuyucu.kagitResimleriniAl())
    try {
      if (!istenenler.has(yol)) continue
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
  return okuyucu.kameraGoruntusundenOku(kare)
}
/** Stores the picture of the sheet in the last frame. Answers where; nothing when there is none. */
async function kameraResminiSakla() {
  const [sonuc] = await resimleriSakla(okuyucu.sonKareyiResimliOku())
  return sonuc?.resimYolu ?? ''
}

async function resimlerdenOku(dosyalar: readonly Blob[]) {
  const sonuclar: NativeSonucListesi[] = []
  // One at a time: a photograph takes sixty million bytes when it is open.
  for (const dosya of dosyalar) {
    const resim = await resimler.parlaklikOku(dosya)
    sonuclar.push(await resimleriSakla([fotografOku(okuyucu, resim)]))
  }
  return sonuclar.flat()
}

export const islemler = {
  async baslat(motor: WebAssembly.Module): Promise<void> {
    okuyucu = new OptikOkuyucuNative(motorKur(motor))
  },
  /** Form and settings stay until the next ones. Pictures of sheets are left in this folder. */
  async ayarla(geciciKlasorYolu: string, ayarlar: OkumaAyarlari): Promise<void> {
    okuyucu.sabitDatalariYukle(geciciKlasorYolu, ayarlar)
  },
  kameradanOku,
  kameraResminiSakla,
  resimlerdenOku,
  async bosalt(): Promise<void> {
    okuyucu.sabitDatalariBosalt()
  },
}
isciOl(islemler)
