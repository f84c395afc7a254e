import { silindiMesajiGoster, uyariGoster } from '../../common/bildirimler'
import { komut } from '../../common/komut'
import { eminMisiniz, silmeOnayiIste } from '../../common/onayDialog'
import { anaVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { geciciKlasorGetir } from '../../platform/dosyaSistemi'
import { yarimIsDeposu } from '../../store/yarimIsDeposu'
import { artiklariSil } from '../yedek/artiklar'
import { eldekiler, TEKRAR_SAYISI } from '../yedek/yedeklemeHelper'
import { yerelYedekleriSil } from '../yedek/yerelYedek'

export const tumVerileriSil = (): Promise<void> =>
  komut('VeriIslemleri->tumVerileriSil', async () => {
    const onaylandi = await silmeOnayiIste({
      mesaj: eminMisiniz(yazi('tumVerilerSilinecek')),
      kayitlar: await eldekiler(),
      tekrarSayisi: TEKRAR_SAYISI,
    })
    if (!onaylandi) return uyariGoster(yazi('iptalEdildi'))
    await anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: true })
    yarimIsDeposu.yaz([])
    // Told only when the children's papers are gone too. What a closed app leaves, the next start deletes.
    await artiklariSil()
    await yerelYedekleriSil()
    await geciciKlasorGetir({ bosalt: true })
    silindiMesajiGoster()
  })
