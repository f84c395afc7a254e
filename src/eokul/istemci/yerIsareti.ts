import { paket } from '../../platform/varliklar'
import { yanPencere } from '../../platform/yanPencere'
// Bundled into one file, since nothing can be loaded where it runs. `npm run dev` doesn't bundle.
import dugme from '../dugme/dugme.ts?worker&url'
import type { DugmeAyarlari } from '../dugme/protokol'
import { eokulSunuculari } from './eokulSayfasi'

/** The address of the bookmark: the whole program, for this app and this e-Okul alone. */
export async function yerIsaretiYap(): Promise<string> {
  const kod = new TextDecoder().decode(await paket.oku(dugme))
  const ayarlar: DugmeAyarlari = {
    aktarmaAdresi: yanPencere.aktarmaAdresi(),
    sunucular: eokulSunuculari(),
  }
  // Browsers take line breaks out of an address, and read % and # as signs of their own.
  const betik = `(velmoraDugmesi=>{${kod.trim()}\n})(${JSON.stringify(ayarlar)})`
  return `javascript:${betik.replace(/[%#\n\r\t]/g, encodeURIComponent)}`
}
