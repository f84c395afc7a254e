import { komut } from '../../common/komut'
import { silindiMesajiGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { eminMisiniz, silmeOnayiIste } from '../../common/sorular/onayDialog'
import { anaVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { geciciKlasorGetir, uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { HASARLI_KLASORU } from '../../platform/kayitDosyasi'
import { yarimIsDeposu } from '../../store/yarimIsDeposu'
import { arkaplaniDurdur } from '../arkaplan/arkaplandaYap'
import { driveYedeginiKoru } from '../googleDrive/googleDriveAyar'
import { arsivBitince, artiklariSil } from '../yedek/artiklar'
import { gidecekler, TEKRAR_SAYISI } from '../yedek/yedeklemeHelper'
import { yerelYedekleriSil } from '../yedek/yerelYedek'

/** Ends when the children's papers are gone too. What a closed app leaves, the next start deletes. */
export async function hepsiniSil(): Promise<void> {
  arkaplaniDurdur()
  // A copy that is just being made would come after all was deleted.
  await arsivBitince()
  driveYedeginiKoru()
  // First what the next start would not know of, should the phone die here.
  yarimIsDeposu.yaz([])
  await yerelYedekleriSil()
  await geciciKlasorGetir({ bosalt: true })
  await uygulamaKlasoruGetir(HASARLI_KLASORU).bosalt()
  await anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: true })
  await artiklariSil()
}

export const tumVerileriSil = (): Promise<void> =>
  komut('VeriIslemleri->tumVerileriSil', async () => {
    const onaylandi = await silmeOnayiIste({
      mesaj: eminMisiniz(yazi('tumVerilerSilinecek')),
      kayitlar: await gidecekler({ hepsiSilinir: true }),
      tekrarSayisi: TEKRAR_SAYISI,
    })
    if (!onaylandi) return uyariGoster(yazi('iptalEdildi'))
    await hepsiniSil()
    silindiMesajiGoster()
  })
