import { makeAutoObservable } from 'mobx'
import { olumluMesajGoster } from '../../common/bildirimler'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { dosyadanGeriYukle, yedekOlusturVePaylas } from '../yedek/yedeklemeHelper'

export class ManuelYedeklemeController {
  kagitResimleriDahil = true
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
        if (await yedekOlusturVePaylas(this.kagitResimleriDahil, calisma))
          olumluMesajGoster(yazi('islemTamamlandi'))
      },
      { iptalEdilebilir: true },
    )
  }
  geriYukle(): Promise<void> {
    return komut(
      'ManuelYedekleme->geriYukle',
      async calisma => {
        if (!(await dosyadanGeriYukle(calisma))) throw new Uyari(yazi('islemGerceklestirilemedi'))
      },
      { iptalEdilebilir: true },
    )
  }
}
