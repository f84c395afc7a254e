import { Uyari } from '../common/hatalar'
import type { Calisma } from '../common/komut'
import { cokBuyuk, EN_FAZLA_BAYT } from '../common/resim/buyukDosya'
import { yazi } from '../i18n/metinler'
import { isci } from '../platform/isci'
import type { DosyaVerisi } from './dosyalar'
import type { islemler } from './excelOkuyucu.isci'
import type { TabloSayfasi } from './tablo'

const okuyucu = isci<typeof islemler>(
  () => new Worker(new URL('./excelOkuyucu.isci.ts', import.meta.url), { type: 'module' }),
)

/** Reads every file with a table in it: XLSX, XLS, ODS, CSV, and web pages that are only named so. */
export const ExcelOkuyucu = {
  /** The sheets in their order. A file without a table is refused by its name. */
  async sayfalariOku(dosya: DosyaVerisi, calisma: Calisma): Promise<readonly TabloSayfasi[]> {
    try {
      const sayfalar = await calisma.bekle(okuyucu.oku(dosya.icerik, EN_FAZLA_BAYT))
      if (sayfalar === 'cokBuyuk') throw cokBuyuk([dosya.tamAd])
      if (!sayfalar) throw new Uyari(yazi('itemGecersiz', { aynen: dosya.tamAd }))
      return sayfalar
    } finally {
      // A large file needs much memory, and one that was cancelled would keep the next waiting.
      okuyucu.durdur()
    }
  },
}
