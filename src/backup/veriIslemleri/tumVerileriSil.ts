import { silindiMesajiGoster, uyariGoster } from '../../common/bildirimler'
import { komut } from '../../common/komut'
import { eminMisiniz, silmeOnayiIste } from '../../common/onayDialog'
import { anaVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { geciciKlasorGetir } from '../../platform/dosyaSistemi'
import { yarimIsDeposu } from '../../store/yarimIsDeposu'
import { arkaplaniDurdur } from '../arkaplan/arkaplandaYap'
import { googleDriveAyar } from '../googleDrive/googleDriveAyar'
import { artiklariSil } from '../yedek/artiklar'
import { eldekiler, TEKRAR_SAYISI } from '../yedek/yedeklemeHelper'
import { yerelYedekleriSil } from '../yedek/yerelYedek'

/** Ends when the children's papers are gone too. What a closed app leaves, the next start deletes. */
export async function hepsiniSil(): Promise<void> {
  arkaplaniDurdur()
  await anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: true })
  // What is entered from now on must not take the place of a backup that has all this.
  googleDriveAyar.taninanYedek.yaz('')
  yarimIsDeposu.yaz([])
  await artiklariSil()
  await yerelYedekleriSil()
  await geciciKlasorGetir({ bosalt: true })
}

export const tumVerileriSil = (): Promise<void> =>
  komut('VeriIslemleri->tumVerileriSil', async () => {
    const onaylandi = await silmeOnayiIste({
      mesaj: eminMisiniz(yazi('tumVerilerSilinecek')),
      kayitlar: await eldekiler(),
      tekrarSayisi: TEKRAR_SAYISI,
    })
    if (!onaylandi) return uyariGoster(yazi('iptalEdildi'))
    await hepsiniSil()
    silindiMesajiGoster()
  })
