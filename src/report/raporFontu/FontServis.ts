import type { Calisma } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { type YaziTipi, yaziTipiniDenetle } from '../../document/belge'
import { uzakDosyalar } from '../../platform/varliklar'
import { kutular } from '../../store/kutular'
import type { IndirilebilirFont } from './fontKatalogu'

/** There is one font for all reports. */
const TEK = 1

let okuma: Okuma<YaziTipi | undefined> | undefined

export const FontServis = {
  /** The font that was chosen for reports; none while these have the built-in ones. */
  get secilen(): Okuma<YaziTipi | undefined> {
    okuma ??= new Okuma(async () => (await kutular.raporFontu.getir(TEK)) as YaziTipi | undefined)
    return okuma
  },
  /** When it can't be read, reports still have the built-in fonts. */
  fontVerisiniGetir: (): Promise<YaziTipi | undefined> =>
    FontServis.secilen.bekle().catch(() => undefined),

  /** Makes it the font of all reports. What can't be read as a font leaves the old one as it is. */
  async raporFontuIndir({ aile: ad, adres }: IndirilebilirFont, calisma: Calisma): Promise<void> {
    const yaziTipi = { ad, dosya: await calisma.bekle(uzakDosyalar.oku(adres)) }
    await calisma.bekle(yaziTipiniDenetle(yaziTipi))
    await kutular.raporFontu.koy(TEK, yaziTipi)
    await FontServis.secilen.yenile()
  },
}
