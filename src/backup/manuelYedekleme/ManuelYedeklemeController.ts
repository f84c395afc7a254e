import { makeAutoObservable } from 'mobx'
import { olumluMesajGoster } from '../../common/bildirimler'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { yazi } from '../../i18n/metinler'
import { dosyadanGeriYukle, yedekOlusturVePaylas } from '../yedek/yedeklemeHelper'
import { type YerelYedek, yerelYedekler } from '../yedek/yerelYedek'

export class ManuelYedeklemeController {
  kagitResimleriDahil = true
  readonly kopyalar = new Okuma(yerelYedekler)
  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  kagitResimleriniDahilEt(dahil: boolean): void {
    this.kagitResimleriDahil = dahil
  }
  yedekle(): Promise<void> {
    return komut(
      'ManuelYedekleme->yedekle',
      async calisma => {
        // A saved one has a notice of its own.
        if ((await yedekOlusturVePaylas(this.kagitResimleriDahil, calisma)) === 'paylasildi')
          olumluMesajGoster(yazi('yedekPaylasildi'))
      },
      { iptalEdilebilir: true },
    )
  }
  /** From a file that the teacher picks, or from a copy that the app has made. */
  geriYukle(kopya?: YerelYedek): Promise<void> {
    return komut(
      'ManuelYedekleme->geriYukle',
      async calisma => {
        if (!(await dosyadanGeriYukle(calisma, kopya?.dosya)))
          throw new Uyari(yazi('islemGerceklestirilemedi'))
      },
      { iptalEdilebilir: true },
    )
  }
}
