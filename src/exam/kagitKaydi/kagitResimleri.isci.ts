/*
 * Copies a stored picture to another path inside a worker, so the page's thread does no reading or
 * writing.
 */
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { isciOl } from '../../platform/isci'

const dosyalar = uygulamaKlasoruGetir('')

export const islemler = {
  /** What isn't there is left out. */
  async kopyala(kaynak: string, hedef: string): Promise<void> {
    const resim = await dosyalar.oku(kaynak)
    if (resim) await dosyalar.yaz(hedef, resim)
  },
}
isciOl(islemler)
