/*
 * Runs the two heavy actions of the user settings page, deleting the account and syncing by hand,
 * and words the time of the last sync. Both actions go through komut and ask their questions
 * first, so a declined question ends them before anything is deleted or synced.
 */
import { makeAutoObservable } from 'mobx'
import { gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { bilgiMesajiGoster, olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { eminMisiniz, onayIste, silmeOnayiIste } from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { tarihMetni } from '../../i18n/tarih'
import { type EsitlemeTuru, esitle, esitlemeTurleri } from '../esitleme/appEsitlemeServis'
import { esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { silmeleriSor } from '../esitleme/silmeleriSor'
import { hesabiSil } from './hesapIslemleri'

/** For what empties a phone or an account: so many more times it is asked. */
const TEKRAR_SAYISI = 10

export class KullaniciAyarlariController {
  constructor() {
    // autoBind lets the page hand over hesabimiSil and manuelEsitlemeBaslat as bare functions;
    // without it they would lose `this` when pressed.
    makeAutoObservable(this, {}, { autoBind: true })
  }
  /** Nothing before the first sync. */
  get sonEsitleme(): string {
    // A time of 0 gives an empty string, and the page then leaves the line out.
    const zaman = sonEsitlemeZamani.oku()
    return zaman > 0 ? `${yazi('sonEsitleme')} : ${tarihMetni(zaman)}` : ''
  }

  hesabimiSil(): Promise<void> {
    return komut('KullaniciAyarlari->hesabimiSil', async () => {
      const onaylandi = await silmeOnayiIste({
        mesaj: yazi('hesabimiSilAciklama'),
        tekrarSayisi: TEKRAR_SAYISI,
      })
      if (!onaylandi) return bilgiMesajiGoster(yazi('iptalEdildi'))
      // Must succeed before the screens close: if it throws, the user stays on this page and no
      // deletion is reported.
      await hesabiSil()
      gezgin.ilkEkranaDon()
      // Says what is gone: the records on the phone stay.
      uyariGoster(yazi('itemSilindi', 'hesap'))
    })
  }

  manuelEsitlemeBaslat(): Promise<void> {
    return komut(
      'KullaniciAyarlari->manuelEsitlemeBaslat',
      async calisma => {
        const tur = await this.#turSec()
        if (!tur) return
        // Only sunucudanIndir asks again, since it wipes the local data; tumVeriler goes straight
        // on to esitle.
        if (tur === esitlemeTurleri.sunucudanIndir && !(await this.#silipIndir())) return
        await esitle(tur, calisma)
        // Looked at after esitle has ended, and awaited, so the success message does not appear
        // while the question about deletions is still open.
        if (esitlemeEngeli.nedenler.includes('silmelerBekliyor')) await silmeleriSor()
        olumluMesajGoster(yazi('verilerEsitlendi'))
      },
      { iptalEdilebilir: true },
    )
  }
  #turSec = async () => {
    const secilen = await secenekSecDialogGoster<EsitlemeTuru>({
      baslik: yazi('esitlemeTuru'),
      secenekler: [
        { deger: esitlemeTurleri.guncelVeriler, metin: yazi('esitleGuncelVeriler') },
        { deger: esitlemeTurleri.tumVeriler, metin: yazi('esitleTumVeriler') },
        {
          deger: esitlemeTurleri.sunucudanIndir,
          metin: yazi('esitleTumVerilieriSilipSunucudanIndir'),
        },
      ],
      secili: esitlemeTurleri.guncelVeriler,
      onayMetni: yazi('tamam'),
      iptalMetni: yazi('iptal'),
    })
    // Undefined when the dialog ends without a choice, which makes manuelEsitlemeBaslat stop
    // silently.
    return secilen?.deger
  }
  #silipIndir = () =>
    onayIste({
      mesaj: eminMisiniz(yazi('sunucudanIndirYerelSilUyari')),
      onayMetni: yazi('devamEt'),
      kirmizi: true,
      tekrarSayisi: TEKRAR_SAYISI,
    })
}
