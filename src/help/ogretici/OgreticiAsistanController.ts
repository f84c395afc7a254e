import { makeAutoObservable } from 'mobx'
import { hataKaydet } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { Arama } from '../../common/sayfa/AramaliUstCubuk'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { icerikleriIndir } from '../icerik/icerikleriIndir'
import { ogreticileriIndir, ogreticileriOku } from '../icerik/ogreticiKontrolServis'
import { aramayaHazirla, type Bolum, type Bolumleyici } from './ogreticiBolumleri'

/** The one list of tutorials with its search; each screen that shows it tells its sections. */
export class OgreticiAsistanController {
  readonly arama = new Arama()
  readonly icerik = new Okuma(async () => aramayaHazirla(await ogreticileriOku()))
  readonly #bolumle
  constructor(bolumle: Bolumleyici) {
    this.#bolumle = bolumle
    makeAutoObservable(this, { arama: false, icerik: false }, { deep: false, autoBind: true })
    void this.#tazele()
  }
  /** In a language that was just chosen, the service's tutorials may not be here yet. */
  async #tazele() {
    try {
      if (await icerikleriIndir()) await this.icerik.yenile()
    } catch (hata) {
      hataKaydet(hata, 'OgreticiKontrolServis->dosyaIndir')
    }
  }
  get bolumler(): readonly Bolum[] {
    const { deger } = this.icerik
    return deger ? this.#bolumle(deger, this.arama.metin) : []
  }
  /** Fetches all tutorials anew. */
  hepsiniIndir(): Promise<void> {
    return komut('OgreticiKontrolServis->dosyaIndir', async () => {
      await ogreticileriIndir({ hepsi: true, sessiz: false })
      await this.icerik.yenile()
      olumluMesajGoster(yazi('islemTamamlandi'))
    })
  }
}
