import { makeAutoObservable } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { DosyaVerisi, dosyalariPaylas } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { HASARLI_KLASORU, KAYIT_DOSYASI } from '../../platform/kayitDosyasi'
import { dosyadanGeriYukle, yedekOlusturVePaylas } from '../yedek/yedeklemeHelper'
import { type YerelYedek, yerelYedekler } from '../yedek/yerelYedek'

export class ManuelYedeklemeController {
  kagitResimleriDahil = true
  readonly kopyalar = new Okuma(yerelYedekler)
  /** What was in the place of the records when they were last restored from damage. */
  readonly hasarliDosya = new Okuma(() => uygulamaKlasoruGetir(HASARLI_KLASORU).oku(KAYIT_DOSYASI))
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
  /** To somebody who can get more out of it than the app. */
  hasarliyiPaylas(dosya: File): Promise<unknown> {
    return komut('ManuelYedekleme->hasarliyiPaylas', () =>
      dosyalariPaylas([new DosyaVerisi('VelmoraHasarli', 'db', dosya)]),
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
