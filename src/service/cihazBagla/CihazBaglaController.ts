import { makeAutoObservable, runInAction, when } from 'mobx'
import { ekranAc } from '../../common/gezgin'
import { gezgin, type Katman } from '../../common/katman'
import { komut } from '../../common/komut'
import { sifreCoz } from '../../common/metinSifresi'
import { uyariDialogGoster } from '../../common/onayDialog'
import { EsitlemeOlayIsleyici } from '../../db/esitlemeOlayIsleyici'
import { ekranlar } from '../../ekranlar'
import { ekranSistemi } from '../../platform/ekran'
import { type Kamera, kameralar } from '../../platform/kamera'
import { kayitliCihazNo } from '../cihaz/cihazServis'
import { islemler, kodUygulamayaAitDegilMetni } from '../istemci/islemler'
import { islemIstegi } from '../istemci/istemci'
import { kodOku } from './kodOku'

const COZUNURLUK = 720
const KARE_ARASI = 100
/** A code that was answered counts again when it was out of sight for so long. */
const UNUTMA_SURESI = 1500

const bekle = (sure: number) => new Promise(devam => setTimeout(devam, sure))

export class CihazBaglaController {
  kamera: Kamera | undefined
  kameraHatasi: unknown
  #acilis = 0
  #sonKod = { metin: '', an: 0 }
  readonly #katman: Katman
  constructor(katman: Katman) {
    this.#katman = katman
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }

  /** To be called when the screen stands. Answers how to end it. */
  baslat(): () => void {
    void this.kamerayiAc()
    const bitirilecekler = [
      ekranSistemi.uyanikTut(),
      // In the background the camera belongs to others.
      ekranSistemi.gorunurluguIzle(gorunur => (gorunur ? void this.kamerayiAc() : this.#kapat())),
    ]
    return () => {
      for (const bitir of bitirilecekler) bitir()
      this.#kapat()
    }
  }
  async kamerayiAc(): Promise<void> {
    this.#kapat()
    const acilis = this.#acilis
    this.kameraHatasi = undefined
    try {
      const kamera = await kameralar.ac(COZUNURLUK)
      if (acilis !== this.#acilis) return kamera.kapat()
      runInAction(() => {
        this.kamera = kamera
      })
      await this.#kodTarayiciDinle(kamera)
    } catch (hata) {
      if (acilis !== this.#acilis) return
      this.#kapat()
      runInAction(() => {
        this.kameraHatasi = hata
      })
    }
  }
  #kapat() {
    this.#acilis++
    this.kamera?.kapat()
    runInAction(() => {
      this.kamera = undefined
    })
  }

  async #kodTarayiciDinle(kamera: Kamera) {
    const acikMi = () => this.kamera === kamera
    while (acikMi()) {
      // Nothing is read behind a dialog.
      await when(() => gezgin.ust === this.#katman || !acikMi())
      const kare = acikMi() && (await kamera.kareAl())
      if (kare) await this.#kodGoruldu(await kodOku(kare))
      // A call or another app has taken it.
      else if (acikMi()) return this.kamerayiAc()
      await bekle(KARE_ARASI)
    }
  }
  async #kodGoruldu(metin: string | undefined) {
    if (!metin) return
    const { metin: onceki, an } = this.#sonKod
    if (metin !== onceki || performance.now() - an > UNUTMA_SURESI)
      await this.#kodTaramaSonucunuIsle(metin)
    this.#sonKod = { metin, an: performance.now() }
  }

  async #kodTaramaSonucunuIsle(metin: string) {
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
