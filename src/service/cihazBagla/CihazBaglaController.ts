/*
 * Turns camera frames into a sign-in on a computer. Each frame goes through kodOku; a text that
 * was not just answered is decrypted and sent to the server together with this device's number.
 * Only when that succeeds is the app told to synchronise, the scanning screen closed and the
 * notice page opened. Otherwise the screen stays and further codes can be read.
 */
import { EkranKamerasi } from '../../common/EkranKamerasi'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { gezgin, type Katman } from '../../common/katmanlar/katman'
import { komut } from '../../common/komut'
import { sifreCoz } from '../../common/metinSifresi'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { EsitlemeOlayIsleyici } from '../../db/esitlemeOlayIsleyici'
import { ekranlar } from '../../ekranlar'
import { kayitliCihazNo } from '../cihaz/cihazServis'
import { islemler, kodUygulamayaAitDegilMetni } from '../istemci/islemler'
import { islemIstegi } from '../istemci/istemci'
import { kodOku } from './kodOku'

const COZUNURLUK = 720
const KARE_ARASI = 100
/** A code that was answered counts again when it was out of sight for so long. */
const UNUTMA_SURESI = 1500

/** Looks for the code that a computer shows. */
export class CihazBaglaController {
  readonly kamera: EkranKamerasi
  #sonKod = { metin: '', an: 0 }
  readonly #katman: Katman
  constructor(katman: Katman) {
    this.#katman = katman
    this.kamera = new EkranKamerasi({
      yukseklik: () => COZUNURLUK,
      // Nothing is read behind a dialog.
      okunuyorMu: () => gezgin.ust === katman,
      // The promise ends only when a found code has been dealt with and a further 100 ms have
      // passed.
      kareyiIsle: async kare => {
        await this.#kodGoruldu(await kodOku(kare))
        await new Promise(devam => setTimeout(devam, KARE_ARASI))
      },
    })
  }
  /** To be called when the screen stands. Answers how to end it. */
  baslat(): () => void {
    void this.kamera.ac()
    return this.kamera.baslat()
  }

  async #kodGoruldu(metin: string | undefined) {
    if (!metin) return
    // A code held in view is handled once, as each sighting renews its time. Handled at 5000 and
    // seen at 5100, it is skipped and the time becomes 5100; seen next at 6700, the gap of 1600
    // exceeds 1500 and it counts again. Another text counts at once.
    const { metin: onceki, an } = this.#sonKod
    if (metin !== onceki || performance.now() - an > UNUTMA_SURESI)
      await this.#kodTaramaSonucunuIsle(metin)
    this.#sonKod = { metin, an: performance.now() }
  }

  async #kodTaramaSonucunuIsle(metin: string) {
    // A text that can't be decrypted is no error here: it becomes empty and gets the same dialog
    // as a foreign code.
    const kod = await sifreCoz(metin).catch(() => '')
    if (!kod) return uyariDialogGoster(kodUygulamayaAitDegilMetni())
    const baglandi = await komut(
      'CihazBagla->kodTaramaSonucunuIsle',
      async calisma => {
        const talep = { a: await kayitliCihazNo(), b: kod }
        await islemIstegi(islemler.kodlaGiris, talep, { iptal: calisma.sinyal })
        return true
      },
      { iptalEdilebilir: true },
    )
    if (!baglandi) return
    EsitlemeOlayIsleyici.olayIsle('uygulamaBasladi')
    this.#katman.kapat()
    await ekranAc(ekranlar.WebOturumUyariSayfasi)
  }
}
