/*
 * Carries out what the Drive backup screen offers and words the time of the last backup. Each
 * action runs as a cancellable command under its own label, and the lasting state stays in
 * `googleDrive`, not here. Only the session check is held by the controller, to explain why a time
 * is missing.
 */
import { makeAutoObservable } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { Uyari } from '../../common/hatalar'
import { type Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { onayIste } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import { tarihMetni } from '../../i18n/tarih'
import { driveaYedekle, drivedanGeriYukle } from './driveYedekleri'
import { otomatikYedegiBildir } from './googleDriveAyar'
import { googleDrive } from './googleDriveBase'

const calis = (etiket: string, is: (calisma: Calisma) => Promise<void>): Promise<void> =>
  komut(`GoogleDriveYedekleme->${etiket}`, is, { iptalEdilebilir: true })

export class GoogleDriveYedeklemeController {
  readonly oturum = new Okuma(googleDrive.oturumKontrol)
  constructor() {
    // `autoBind` lets the screen pass methods such as `c.yedekle` as handlers without losing
    // `this`.
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  /** When the backup on Drive was made, or why that isn't known. */
  get sonYedekleme(): string {
    // The order matters: a known time wins even when offline, and no reason is given while the
    // check still runs. `Date.parse` gives milliseconds, so 1767225600000 becomes 1767225600
    // seconds.
    const { yedek, istemci } = googleDrive
    if (yedek?.modifiedTime) return tarihMetni(Date.parse(yedek.modifiedTime) / 1000, true, true)
    if (this.oturum.suruyor) return '-'
    if (!internetBaglantisiVarMi()) return yazi('internetBaglantisiYok')
    if (!istemci) return yazi('oturumAcmanizGerekiyor')
    return this.oturum.hata ? yazi('islemGerceklestirilemedi') : '-'
  }
  girisYap(): Promise<void> {
    return calis('girisYap', async calisma => {
      await googleDrive.girisYap(calisma)
      // Signing in can end without a client, and then there is nothing to tell.
      if (googleDrive.istemci) otomatikYedegiBildir()
    })
  }
  cikisYap(): Promise<void> {
    return calis('cikisYap', async () => {
      const onaylandi = await onayIste({
        mesaj: yazi('cikisYapmakIstediginizdenEminMisiniz'),
        onayMetni: yazi('cikisYap'),
      })
      if (onaylandi) await googleDrive.oturumuKapat()
    })
  }
  yedekle(): Promise<void> {
    return calis('yedekle', async calisma => {
      if (await driveaYedekle(calisma, true))
        olumluMesajGoster(yazi('verilerGoogleDriveYedeklendi'))
    })
  }
  geriYukle(): Promise<void> {
    return calis('geriYukle', async calisma => {
      // A false answer becomes a warning here, whereas `yedekle` just leaves out its message.
      if (!(await drivedanGeriYukle(calisma))) throw new Uyari(yazi('islemGerceklestirilemedi'))
    })
  }
}
