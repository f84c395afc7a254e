import { hataKaydet } from '../../common/hatalar'
import { dilEtiketi, uygulamaYereli } from '../../i18n/yerel'
import { bulut } from '../../platform/bulut'
import { cihaz } from '../../platform/cihaz'
import { cihazNo } from './cihazNo'

/** Tells how the app is used. Nobody waits for it, and a failure is only logged. */
export async function olayGonder(
  ad:
    | 'app_open'
    | 'screen_view'
    | 'degerlendirmeIstendi'
    | 'uygulamayiPaylasSoruldu'
    | 'dusukPuanVerildi'
    | 'tamPuanVerildi',
  ozellikler: Readonly<Record<string, number | string | boolean>> = {},
): Promise<void> {
  try {
    bulut.olay(ad, {
      id: await cihazNo.oku(),
      dil: dilEtiketi(uygulamaYereli()) ?? '',
      cihazType: 'web',
      cihazDetay: cihaz.tanim().detay,
      ...ozellikler,
    })
  } catch (hata) {
    hataKaydet(hata, `olayGonder->${ad}`)
  }
}
